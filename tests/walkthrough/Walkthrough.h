#pragma once
// Plays the real game by a plain script, one command a line: what tests and checks of whole plays are written
// in. See README.md beside this file.

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Json.h"
#include "tests/game/play/HumanPlayer.h"
#include "tests/walkthrough/Untranslated.h"

class LevelController;

// Thrown by a command that did not come out as the script says.
struct Failure {
  std::string reason;
};

class Walkthrough {
 public:
  struct Options {
    std::string script;    // a file
    std::string data;      // the game's data folder, which stays; "": a fresh one
    size_t firstLine = 0;  // after `restart`: where to go on …
    std::string before;    // … and the lines to say first
    bool isFresh = false;  // `data` is a walkthrough's own, and goes with it
  };

  explicit Walkthrough(Options options);

  // 0 if every line came out as it says; else the first that did not is named on the error output.
  int Run();

  // What `state` prints.
  Json State() const;

 private:
  using Words = std::vector<std::string>;

  bool RunLines();
  bool Try(const std::string& line);
  void Do(const std::string& line);
  void LeaveData();
  void StartEngine();
  void Frame();
  void Sing(GameController& game);
  void ReadOn();
  // Lets frames pass until the test holds; false after `seconds` of clock time.
  bool PassUntil(const std::function<bool()>& test, float seconds);

  void Home();
  void StartGame();
  void BeginAgain(size_t line);
  LevelController& Levels();  // of the game, which is started if need be
  void PlayChart(const Words& words);
  void PlaySong(const Words& words);
  void Until(const Words& words);
  void Tap(const Words& words);
  void TapAt(Vec2 place);
  void TypeText(const std::string& text);
  void Finger(const std::string& command, const Words& words);
  void Key(Words words);
  void SetSkill(const std::string& skill);
  void SetScreen(const Words& words);
  void SetStored(const Words& words);
  void SetPrizes(int coins);
  void SetConfig(const Words& words);
  void Expect(const Words& words);

  Json Find(const std::string& member) const;  // of the state, or "stored:KEY"
  bool Holds(const std::string& member, const std::string& relation, const std::string& value) const;

  Options options_;
  std::vector<std::string> lines_;
  size_t line_;
  bool isRestarted_;  // and the game is to start with the next command that is no setting
  float frameRate_ = 60;
  std::string skill_ = "off";
  double lastRead_ = 0;            // when a line was tapped
  std::optional<Vec2> readingAt_;  // the finger that does so
  bool hasGift_ = false;
  std::optional<HumanPlayer> newcomer_;
  SongPtr newcomersSong_;
  std::map<int, Vec2> fingers_;  // that are down, and where
  // Commands whose effect a restart keeps, by name and first word.
  std::map<std::string, std::string> lasting_;
  Untranslated untranslated_;
};
