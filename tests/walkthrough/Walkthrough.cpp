/*
 * Plays a script against the game and stops at the first line that fails. Run hands the lines
 * through Try to Do, which starts the engine if it isn't running, carries out the command and then
 * looks for logged errors and untranslated texts. Commands that let time pass do it through Frame,
 * in steps of 1 / frameRate_ seconds, and there the automatic player acts as well. A restart
 * replaces the process by a new one, which gets the script, the line to go on from, the data
 * folder and the settings that last.
 */
#include "tests/walkthrough/Walkthrough.h"

#include <SDL_keyboard.h>
#include <unistd.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <optional>
#include <sstream>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Capture.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/services/AdNetwork.h"
#include "engine/services/RemoteValues.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/DoubleClick.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollList.h"
#include "engine/ui/UiFinder.h"
#include "game/ads/TestAds.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/hud/bars/HealthBar.h"
#include "game/online/Backend.h"
#include "game/play/song/GameController.h"
#include "game/rewards/gacha/GachaMaster.h"
#include "game/save/SaveStore.h"
#include "game/stage/TutorialController.h"
#include "tests/walkthrough/ChartStage.h"

namespace {

constexpr float kPatience = 60;  // seconds that `until` waits when it isn't told otherwise

// Leaves the command from any depth. Try catches it and prints the reason with the line.
[[noreturn]] void Fail(const std::string& reason) { throw Failure{reason}; }

void Need(bool condition, const std::string& reason) {
  if (!condition) Fail(reason);
}

// Commands that may come before the game starts. All but `set`, which is stored, are said again to a new
// start.
constexpr const char* kSettings[] = {"set",  "config", "wheel",  "skill", "ads",
                                     "gift", "server", "screen", "speed"};

// What `state` prints, in this order; a member is null while there is nothing to tell.
constexpr const char* kMembers[] = {"scene",    "subScene",  "gameState",     "song",  "difficulty",
                                    "gameMode", "time",      "score",         "combo", "perfect",
                                    "good",     "cool",      "bad",           "miss",  "accuracy",
                                    "health",   "maxHealth", "notesOnScreen", "coins", "result"};

// Words of a line, up to a comment; "…" holds several together.
std::vector<std::string> Split(const std::string& line) {
  std::vector<std::string> words;
  std::istringstream in(line);
  std::string word;
  // A # begins a comment only at the start of a word: `tap a#1 #2` has the words "tap" and "a#1".
  while (in >> std::ws && !in.eof() && in.peek() != '#') {
    if (in.peek() == '"') {
      // Without a closing quote the rest of the line is one word. An empty pair of quotes gives an
      // empty word.
      in.get();
      std::getline(in, word, '"');
    } else {
      in >> word;
    }
    words.push_back(word);
  }
  return words;
}

// Puts single spaces between the words, so wider gaps last only inside quotes. A start beyond the
// last word gives an empty text, which Tap relies on when there is no "in".
std::string Join(const std::vector<std::string>& words, size_t from, size_t to) {
  std::string text;
  for (size_t i = from; i < to && i < words.size(); ++i) text += (i > from ? " " : "") + words[i];
  return text;
}

float Number(const std::string& text) {
  const auto number = ParseFloat(text);
  Need(number.has_value(), "\"" + text + "\" is no number");
  return *number;
}

int WholeNumber(const std::string& text) {
  const auto number = ParseInt(text);
  Need(number.has_value(), "\"" + text + "\" is no whole number");
  return *number;
}

// The value of an enumeration that word `i` names, if there is one.
template <class E>
E Named(const std::vector<std::string>& words, size_t i, E usual) {
  if (i >= words.size()) return usual;
  // Only a missing word means the usual value; a misspelt one fails the line.
  Need(NamesOf(usual).Value(words[i], false), "what is \"" + words[i] + "\"?");
  return EnumFrom(words[i], usual);
}

bool IsOn(const std::string& word) {
  Need(word == "on" || word == "off", "on or off?");
  return word == "on";
}

// Answers at once what the script asked for. There are no banners.
class AnsweringAds : public AdNetwork {
 public:
  // Static because the object itself is given away to AdNetwork, while SetAds has to change the
  // answer later on.
  static inline std::string answer = "on";

  void Load(AdKind kind) override {
    TellLater(kind, CanShow(kind) ? AdNews::Loaded : AdNews::LoadFailed, "no ads today");
  }
  bool CanShow(AdKind kind) const override {
    return answer != "off" && kind != AdKind::Banner && kind != AdKind::BannerNoRefresh;
  }
  // With "skip" an ad opens and closes but earns nothing, like one that the player leaves early.
  void Show(AdKind kind) override {
    TellLater(kind, AdNews::Opened);
    if (answer == "on") TellLater(kind, AdNews::Earned);
    TellLater(kind, AdNews::Closed);
  }
  void Hide(AdKind) override {}
  Vec2 Size(AdKind) const override { return {}; }
};

void SetAds(const std::string& answer) {
  // Puts TestAds in place of AnsweringAds, and replaces the "0" that StartEngine has set for
  // NROAAPD.
  if (answer == "full") {
    RemoteValues::Set("TESTADS", "2");
    RemoteValues::Set("NROAAPD", "3");
    return TestAds::Install();
  }
  // "skip" is tested first, as IsOn would refuse it. IsOn also fails the line for any word but
  // "on" and "off".
  AnsweringAds::answer = answer == "skip" || IsOn(answer) ? answer : "off";
}

GameController* Controller() { return GameController::THIS.Get(); }

int NotesOnScreen(const GameController& game) {
  int count = 0;
  if (game.boxsContainer)
    for (const SceneObject* note : game.boxsContainer->Children()) count += note->IsActive();
  return count;
}

void TellPlay(Json& state, const GameController& game) {
  state.Set("gameState", NameOf(game.gameState));
  state.Set("time", game.clock.Position());
  state.Set("score", game.run.score);
  state.Set("combo", game.run.comboInRow);
  state.Set("perfect", game.run.hits.perfectCount);
  state.Set("good", game.run.hits.goodCount);
  state.Set("cool", game.run.hits.coolCount);
  state.Set("bad", game.run.hits.badCount);
  state.Set("miss", game.run.hits.missCount);
  state.Set("accuracy", game.GetAccuracy());
  // Without a health bar both members keep the null that State has given them.
  if (game.healthBar) {
    state.Set("health", game.run.health.currentHealth);
    state.Set("maxHealth", game.run.health.MAX_HEALTH);
  }
  state.Set("notesOnScreen", NotesOnScreen(game));
}

// Of the song played last.
void TellResult(Json& state, const DataTransaction& last) {
  state.Set("score", last.songScore);
  state.Set("perfect", last.hits.perfectCount);
  state.Set("good", last.hits.goodCount);
  state.Set("cool", last.hits.coolCount);
  state.Set("bad", last.hits.badCount);
  state.Set("miss", last.hits.missCount);
  state.Set("accuracy", last.gameAccuracy);
  state.Set("result", NameOf(last.gameResult));
}

}  // namespace

// Members are initialized in the order of their declaration, so options_ has to be declared before
// line_, and line_ before isRestarted_. A first line above zero can only mean that BeginAgain has
// started this process or that the caller skips lines.
Walkthrough::Walkthrough(Options options)
    : options_(std::move(options)), line_(options_.firstLine), isRestarted_(line_ > 0) {
  std::ifstream file(options_.script);
  for (std::string line; std::getline(file, line);) lines_.push_back(line);
}

int Walkthrough::Run() {
  const bool good = RunLines();
  // The engine has to stop before its data folder may be removed.
  Engine::Stop();
  LeaveData();
  return good ? 0 : 1;
}

// The lines of `before` go first, without moving line_; if one fails, it is reported with the
// number of the script line that would come next.
bool Walkthrough::RunLines() {
  std::istringstream before(options_.before);
  for (std::string line; std::getline(before, line);)
    if (!Try(line)) return false;
  for (; line_ < lines_.size(); ++line_)
    if (!Try(lines_[line_])) return false;
  return true;
}

bool Walkthrough::Try(const std::string& line) {
  try {
    Do(line);
    return true;
  } catch (const Failure& failure) {
    std::cerr << "line " << line_ + 1 << ": " << line << "\n  " << failure.reason << "\n";
    return false;
  }
}

void Walkthrough::Do(const std::string& line) {
  const Words words = Split(line);
  if (words.empty()) return;
  const std::string& command = words[0];
  // Many commands call this only for its check, as in `word(2), Until(words)`, so that the methods
  // can use these places of `words` without asking again.
  const auto word = [&](size_t i) -> const std::string& {
    Need(i < words.size(), "\"" + command + "\" needs more");
    return words[i];
  };
  const std::string rest = Join(words, 1, words.size());
  const bool isSetting = std::ranges::find(kSettings, command) != std::end(kSettings);
  // Settings need it too: `set` writes to the preferences and `wheel` loads a resource.
  StartEngine();
  // After a restart the game waits for the first line that is no setting, so that whatever is set
  // before is in force when it loads.
  if (isRestarted_ && !isSetting) {
    isRestarted_ = false;
    StartGame();
    // This start has already done what `home` asks for. Going on to Home would find an active
    // scene and begin again, without end.
    if (command == "home") return;
  }

  if (command == "home")
    Home();
  else if (command == "restart")
    BeginAgain(line_ + 1);
  else if (command == "play")
    word(1), PlayChart(words);
  else if (command == "song")
    word(1), PlaySong(words);
  else if (command == "wait")
    PassUntil([] { return false; }, Number(word(1)));
  else if (command == "until")
    word(2), Until(words);
  else if (command == "tap")
    word(1), Tap(words);
  else if (command == "type")
    word(1), TypeText(rest);
  else if (command == "down" || command == "move" || command == "up")
    word(command == "up" ? 1 : 3), Finger(command, words);
  else if (command == "key")
    word(1), Key(words);
  else if (command == "set")
    word(3), SetStored(words);
  else if (command == "config")
    word(2), SetConfig(words);
  else if (command == "wheel")
    SetPrizes(int(Number(word(1))));
  else if (command == "bot")
    Levels().isBotPlay = IsOn(word(1));
  else if (command == "skill")
    SetSkill(word(1));
  else if (command == "ads")
    SetAds(word(1));
  else if (command == "gift")
    hasGift_ = IsOn(word(1));
  else if (command == "server")
    Backend().host = word(1), Http::UseNetwork();
  else if (command == "screen")
    word(2), SetScreen(words);
  else if (command == "shot")
    Need(CaptureScreenTo(word(1)), "the picture could not be saved");
  else if (command == "state")
    std::cout << State().Print() << std::endl;
  else if (command == "expect")
    word(2), Expect(words);
  else if (command == "speed")
    frameRate_ = std::max(1.f, Number(word(1)));
  else
    Fail("no such command");

  // Such as a scene that names a class which isn't there.
  for (const Log::Line& said : Log::Recent())
    if (said.level == Log::Level::Error) Fail("the game logs an error: " + said.text);
  // Not before labels have had a frame to be translated in, nor with a server, which has texts of its own.
  if (Time::sinceSceneLoad > 0 && Backend().host.empty())
    if (const auto text = untranslated_.Look()) Fail("nobody has translated \"" + *text + "\"");
  // Reached only if the command worked. The last line of each kind replaces the one before, but
  // each field of `config` has its own entry. `set` is left out because its values are on the
  // disk.
  if (isSetting && command != "set") lasting_[command == "config" ? command + word(1) : command] = line;
}

// ---- The game as a whole -----------------------------------------------------------------------------

void Walkthrough::LeaveData() {
  // Removes only a folder that StartEngine has made; one given by the caller stays. With the path
  // emptied, the next start makes a new folder.
  std::error_code ignored;
  if (options_.isFresh) std::filesystem::remove_all(options_.data, ignored);
  options_.data.clear();
  options_.isFresh = false;
}

void Walkthrough::StartEngine() {
  if (Engine::IsRunning()) return;
  if (options_.data.empty()) {
    // An array and no pointer to a literal, because mkdtemp writes the final name over the X's.
    char folder[] = "/tmp/tunefray-walkthrough-XXXXXX";
    Need(mkdtemp(folder), "no folder for the game's data");
    options_.data = folder;
    options_.isFresh = true;
  }
  Engine::Options engine;
  engine.data = options_.data;
  Engine::Start(engine);
  AdNetwork::Use(std::make_unique<AnsweringAds>());
  RemoteValues::Set("NROAAPD", "0");  // nothing waits for a tap before an ad
}

void Walkthrough::Frame() {
  // Done before each frame, so that the stage is there whenever the frame begins the song again.
  if (LevelController::ins) OfferChart(*LevelController::ins);
  Engine::Frame(1 / frameRate_);
  // Asked for after the frame, which may have begun or ended a song.
  GameController* game = Controller();
  if (skill_ == "off" || !game) return;
  if (game->isPlaying() && !game->run.IsPlayedByGame()) Sing(*game);
  // A finger that ReadOn has put down must be lifted in the next frame, even if the pause is over
  // by then; that is what readingAt_ stands for here.
  if (game->gameState == GameState::PAUSE_TUTORIAL || skill_ == "newcomer" || readingAt_) ReadOn();
}

void Walkthrough::Sing(GameController& game) {
  if (skill_ == "autoplay") return game.AutoPlay();
  constexpr float kError = 0.06f, kMissed = 0.2f;
  const SongPtr song = game.musicController->currentSong;  // a copy for this play alone
  // Each play has a song object of its own, so another pointer means another play and a fresh
  // newcomer. Holding on to the old song keeps its address from being used again for the next one.
  if (newcomersSong_ != song) newcomer_.emplace(game, kError, kMissed);
  newcomersSong_ = song;
  newcomer_->Play(1 / frameRate_);
}

// The first song waits until the player has read what it explains.
void Walkthrough::ReadOn() {
  // A tap takes two calls: the touch begins in one and ends in the next, with a frame of the game
  // between them.
  if (readingAt_) {
    Input::FeedTouch(0, TouchPhase::Ended, *readingAt_);
    return readingAt_.reset();
  }
  const auto* dialog = Scenes::FindFirst<Dialog>();
  const auto* lesson = Scenes::FindFirst<TutorialController>();
  // A dialog goes before the hand of a lesson. With neither on the screen there is nothing to tap.
  const SceneObject* hand = lesson && !lesson->hints.empty() ? lesson->hints[0].object.Get() : nullptr;
  if (!dialog && !hand) return;
  constexpr float kReading = 2.5f;  // seconds that a newcomer takes for a line
  // After a tap at 10 s the newcomer doesn't tap again before 12.5 s. The other skill goes on at
  // once.
  if (skill_ == "newcomer" && Time::real < lastRead_ + kReading) return;
  lastRead_ = Time::real;
  // The dialog is part of the interface and has a place on the screen already; the hand stands in
  // the world and goes through the camera.
  readingAt_ =
      dialog ? UiFinder::CenterOf(*dialog->Object()) : Vec2(Camera::Main()->WorldToScreen(hand->Position()));
  Input::FeedTouch(0, TouchPhase::Began, *readingAt_);
}

// Tests before the first frame, so a condition that already holds costs no time. `wait` gives a
// test that never holds and ignores the result.
bool Walkthrough::PassUntil(const std::function<bool()>& test, float seconds) {
  const double end = Time::real + seconds;
  while (!test()) {
    // Added up frame times may fall a hair short of the end; without the margin that would cost
    // one more frame.
    if (Time::real >= end - 1e-4) return false;
    Frame();
  }
  return true;
}

// While no scene is active, the game can start right here. Otherwise the data goes and a new
// process gets this same line again, where it finds no scene and only starts the game. Stored
// values are lost in this way, but lasting settings are not.
void Walkthrough::Home() {
  if (Scenes::ActiveName().empty()) return StartGame();
  Engine::Stop();
  LeaveData();
  BeginAgain(line_);
}

void Walkthrough::StartGame() {
  // Has to be set before the scene loads.
  SaveStore::isLoginBonusShown = !hasGift_;  // its popup lies over what scripts want to touch
  Need(Scenes::Load("Home"), "there is no home scene");
  Frame();
  Frame();
}

// A new process, as when the player closes the game and opens it again. What lasts is said to it again.
void Walkthrough::BeginAgain(size_t line) {
  // exec runs no destructors and no exit handlers, so the engine has to be stopped by hand.
  Engine::Stop();
  std::FILE* file = std::tmpfile();  // the script may have come from standard input
  Need(file, "no file for the rest of the script");
  for (const std::string& text : lines_) std::fputs((text + "\n").c_str(), file);
  // exec throws away what is still in the buffers of this process, so both the file and the output
  // below are flushed before it.
  std::fflush(file);
  // The file has no name, but its descriptor stays open across exec. Opening it by this path reads
  // from the start again, wherever `file` has stopped writing.
  const std::string script = "/proc/self/fd/" + std::to_string(fileno(file));
  std::string before;
  for (const auto& [name, text] : lasting_) before += text + "\n";
  std::cout.flush();
  const std::string next = std::to_string(line);
  // The new process takes over the duty to remove a fresh folder. If the folder isn't fresh, the
  // list simply ends one argument earlier.
  execl("/proc/self/exe", "walkthrough", script.c_str(), options_.data.c_str(), next.c_str(), before.c_str(),
        options_.isFresh ? "fresh" : nullptr, nullptr);
  // Only reached if execl has failed, since it doesn't return otherwise.
  Fail("the game could not be started again");
}

LevelController& Walkthrough::Levels() {
  // Lets `play`, `song` and `bot` work in a script that never says `home`.
  if (Scenes::ActiveName().empty()) StartGame();
  Need(PassUntil([] { return bool(LevelController::ins); }, 5), "the game has no songs yet");
  return *LevelController::ins;
}

// ---- Songs -------------------------------------------------------------------------------------------

void Walkthrough::PlayChart(const Words& words) {
  const auto difficulty = Named(words, 2, DifficultyMode::normal);
  // Levels() may start the game first, and StartChart needs the scene that comes with it.
  const std::string problem = StartChart(Levels(), words[1], difficulty);
  Need(problem.empty(), problem);
  Frame();
}

void Walkthrough::PlaySong(const Words& words) {
  // The words are the id, then the difficulty and the mode, which default to normal and FreePlay.
  const SongPtr song = Levels().GetSong(words[1]);
  Need(song != nullptr, "no song has this id");
  const auto difficulty = Named(words, 2, DifficultyMode::normal);
  const auto mode = Named(words, 3, GameMode::FreePlay);
  auto* scene = Scenes::FindFirst<SceneController>();
  Need(scene, "this scene leads nowhere");
  EnterGame(*scene, {.song = song, .mode = mode, .difficulty = difficulty, .options = Levels()});
  Frame();
}

// ---- What the player does ----------------------------------------------------------------------------

void Walkthrough::Until(const Words& words) {
  size_t end = words.size();
  float patience = kPatience;
  // The last word is the patience only if a value is left before it: `until score 100 30` waits 30
  // s for 100, while `until score 100` waits 60 s.
  if (end > 3 && ParseFloat(words.back())) patience = Number(words[--end]);
  const std::string value = Join(words, 2, end);
  // A number may leap over the value from one frame to the next.
  const auto isAbove = [&, wanted = ParseDouble(value)]() -> std::optional<bool> {
    const Json found = Find(words[1]);
    if (!wanted || !found.IsNumber()) return std::nullopt;
    return found.AsDouble() > *wanted;
  };
  auto before = isAbove();
  const auto hasPassed = [&] {
    const auto now = isAbove();
    // If the combo was 98 and is now 102, it has passed 100 although it never was 100; falling
    // from 102 to 98 counts as well. As long as a side is unknown, `before` is taken anew and
    // nothing has passed.
    return before && now ? *now != *before : (before = now, false);
  };
  const auto isReached = [&] {
    if (words[1] == "time") return isAbove().value_or(false);  // exactly: hits are judged by it
    return Holds(words[1], "", value) || hasPassed();
  };
  if (!PassUntil(isReached, patience))
    Fail(words[1] + " is " + Find(words[1]).Print() + " after " + ToText(patience) + " s");
}

void Walkthrough::Tap(const Words& words) {
  // The search begins behind the first name, so a control may itself be called "in". `tap buy in
  // Rain City` looks for "buy" beside "Rain City".
  const size_t in = std::find(words.begin() + 2, words.end(), "in") - words.begin();
  const std::string what = Join(words, 1, in), text = Join(words, in + 1, words.size());
  SceneObject* control = nullptr;
  if (text.empty()) {
    control = UiFinder::Control(Join(words, 1, words.size()));
  } else {
    // Stops at the first list that has the text. The frame after it lets the list move before the
    // control is looked for.
    for (auto* list : Scenes::FindAll<ScrollList>())
      if (UiFinder::ScrollToText(*list, text) >= 0) break;
    Frame();
    control = UiFinder::ControlBeside(what, text);
  }
  if (!control) {
    // Things in the world can be touched as well.
    for (auto* collider : Scenes::FindAll<BoxCollider>())
      if (collider->Object()->name == what && Camera::Main())
        return TapAt(Camera::Main()->WorldToScreen(Vec3(collider->WorldBounds().Center())));
    Fail("nothing to touch is called so");
  }
  // Hides the 60 s of the same name above: a tap waits one second at most.
  constexpr float kPatience = 1;  // for what is about to clear the screen, or has just come
  // The control may be destroyed during the frames below. The reference then becomes empty, where
  // the plain pointer would dangle.
  const Ref<SceneObject> wanted = control;
  const auto isReady = [&] {
    // A tap too soon after the last one at this place would count as the second half of a double
    // click.
    return !UiFinder::CoverOf(*wanted) && !DoubleClick::IsSecond(0, UiFinder::CenterOf(*wanted));
  };
  PassUntil([&] { return !wanted || isReady(); }, kPatience);
  if (!wanted) Fail("it is gone again");
  // The wait may have run out, so the cover is looked for once more and named in the message.
  if (const SceneObject* cover = UiFinder::CoverOf(*wanted)) Fail("it is covered by " + cover->Path());
  TapAt(UiFinder::CenterOf(*control));
}

// The touch begins and ends in different frames, so that the game sees it held in between.
void Walkthrough::TapAt(Vec2 place) {
  Input::FeedTouch(0, TouchPhase::Began, place);
  Frame();
  Input::FeedTouch(0, TouchPhase::Ended, place);
  Frame();
  Frame();
}

void Walkthrough::TypeText(const std::string& text) {
  Need(InputField::Focused(), "no field was tapped");
  Input::FeedText(text);
  Frame();
}

// All of them in the same frame.
void Walkthrough::Finger(const std::string& command, const Words& words) {
  const size_t step = command == "up" ? 1 : 3;
  // For `down` and `move` the words come in threes, for `up` one by one. Do has made sure that
  // there is at least one finger.
  Need((words.size() - 1) % step == 0, "finger, x and y?");
  for (size_t i = 1; i < words.size(); i += step) {
    const int finger = WholeNumber(words[i]);
    const bool isDown = fingers_.contains(finger);
    // fingers_ holds the fingers that are down: `down` needs one that isn't there, `move` and `up`
    // one that is.
    Need(isDown || command == "down", "finger " + words[i] + " is not down");
    Need(!isDown || command != "down", "finger " + words[i] + " is down already");
    if (command == "up") {
      // `up` names no place, so the finger leaves where it was last.
      Input::FeedTouch(finger, TouchPhase::Ended, fingers_[finger]);
      fingers_.erase(finger);
      continue;
    }
    const float x = Number(words[i + 1]), y = Number(words[i + 2]);
    Need(std::min(x, y) >= 0 && std::max(x, y) <= 1, "places are from 0 to 1");
    // Scripts give shares of the screen, and y is turned over: 0.25 of a height of 800 becomes
    // 600.
    fingers_[finger] = {x * Screen::Width(), (1 - y) * Screen::Height()};
    Input::FeedTouch(finger, command == "down" ? TouchPhase::Began : TouchPhase::Moved, fingers_[finger]);
  }
  Frame();
}

void Walkthrough::Key(Words words) {
  std::string how;
  // `key down` has only two words and presses the key of that name; `key a down` holds "a".
  if (words.size() > 2 && (words.back() == "down" || words.back() == "up")) {
    how = words.back();
    words.pop_back();
  }
  words.erase(words.begin());
  for (std::string& key : words) {
    // Checked as the script spells it, then put into lower case for the input.
    Need(SDL_GetKeyFromName(key.c_str()) != SDLK_UNKNOWN, "no key is called " + key);
    std::ranges::transform(key, key.begin(), [](unsigned char c) { return char(std::tolower(c)); });
  }
  // All keys change in one frame, so combinations work. With neither "down" nor "up" they are
  // pressed in one frame and let go in the next.
  const auto press = [&](bool isDown) {
    for (const std::string& key : words) Input::FeedKey(key, isDown);
    Frame();
  };
  if (how != "up") press(true);
  if (how != "down") press(false);
}

void Walkthrough::SetSkill(const std::string& skill) {
  constexpr const char* kSkills[] = {"autoplay", "newcomer", "off"};
  Need(std::ranges::find(kSkills, skill) != std::end(kSkills), "autoplay, newcomer or off?");
  skill_ = skill;
}

void Walkthrough::SetScreen(const Words& words) {
  const int width = WholeNumber(words[1]), height = WholeNumber(words[2]);
  Need(std::min(width, height) >= 1 && std::max(width, height) <= 8192, "no window has this size");
  Screen::Simulate(width, height);
  Frame();
}

void Walkthrough::SetStored(const Words& words) {
  const std::string value = Join(words, 3, words.size());
  if (words[2] == "int")
    Preferences::SetInt(words[1], WholeNumber(value));
  else if (words[2] == "float")
    Preferences::SetFloat(words[1], Number(value));
  else if (words[2] == "text")
    Preferences::SetText(words[1], value);
  else
    Fail("int, float or text?");
}

// Every prize becomes the same number of coins, so the outcome of a spin doesn't hang on chance.
// Only the loaded objects change and not the disk, so `wheel` has to be said again to a new
// process.
void Walkthrough::SetPrizes(int coins) {
  const auto* wheels = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection");
  for (const Ref<GachaMaster>& wheel : wheels->listGachaMaster)
    for (GachaRewardMaster& prize : wheel->listRewards)
      prize.reward = {.id = "coins", .rewardType = RewardType::GET_COIN, .num = coins};
}

void Walkthrough::SetConfig(const Words& words) {
  const GameConfig::Field* field = GameConfig::Find(words[1]);
  Need(field, "GameConfig has no such field");
  const std::string value = Join(words, 2, words.size());
  // The variant holds pointers to the fields themselves, so writing through them changes the
  // running game. For a flag, any word but "true" and "1" means false.
  if (auto* i = std::get_if<int*>(&field->value))
    **i = WholeNumber(value);
  else if (auto* f = std::get_if<float*>(&field->value))
    **f = Number(value);
  else if (auto* text = std::get_if<std::string*>(&field->value))
    **text = value;
  else if (auto* flag = std::get_if<bool*>(&field->value))
    **flag = value == "true" || value == "1";
  else
    Fail("this kind of field can't be set here");
}

// ---- What can be seen --------------------------------------------------------------------------------

Json Walkthrough::State() const {
  Json state;
  // Sets all members to null first, which fixes their order and keeps each one present even if
  // nothing below fills it.
  for (const char* member : kMembers) state.Set(member, {});
  state.Set("scene", Scenes::ActiveName());
  if (auto* scene = Scenes::FindFirst<SceneController>()) state.Set("subScene", scene->currentSubScreen);
  if (const LevelController* levels = LevelController::ins.Get()) {
    const SongPtr song = levels->GetCurrentSong();
    state.Set("song", song ? song->id : "");
    state.Set("difficulty", NameOf(levels->gameDifficultMode));
    state.Set("gameMode", NameOf(levels->gameMode));
    state.Set("coins", SaveStore::GetCoins());
  }
  // A running song goes before the result of the last one, which is told only if a song has been
  // played.
  if (const GameController* game = Controller()) {
    TellPlay(state, *game);
  } else if (const auto* last = Scenes::FindFirst<DataTransaction>(); last && !last->IsDefault()) {
    TellResult(state, *last);
  }
  return state;
}

Json Walkthrough::Find(const std::string& member) const {
  if (member == "text") {
    std::vector<Json> texts;
    for (const std::string& text : UiFinder::VisibleTexts()) texts.push_back(text);
    return Json::List(std::move(texts));
  }
  if (member == "music") {
    const auto* sounds = Scenes::FindFirst<AudioManager2>();
    return sounds && sounds->IsPlayingBGM() ? Json(sounds->GetBgmClip()->name) : Json();
  }
  if (!member.starts_with("stored:")) {
    // A misspelt member fails the line here, as it would otherwise look like one that is null.
    Need(std::ranges::find(kMembers, member) != std::end(kMembers), "`state` has no " + member);
    return State()[member];
  }
  // 7 is the length of "stored:".
  const std::string key = member.substr(7);
  if (!Preferences::Has(key)) return {};
  // Of the three kinds only its own gives the value in place of the fallback.
  constexpr int kNoInt = -2000000011;
  // For a stored float of 2.5 this gives the fallback, and the next line finds the number. NAN has
  // to be tested with isnan, since it equals nothing, not even itself.
  if (const int i = Preferences::GetInt(key, kNoInt); i != kNoInt) return i;
  if (const float f = Preferences::GetFloat(key, NAN); !std::isnan(f)) return f;
  return Preferences::GetText(key);
}

bool Walkthrough::Holds(const std::string& member, const std::string& relation,
                        const std::string& value) const {
  const Json found = Find(member);
  bool equal = false;
  if (member == "text") {
    // For texts, holding means that any visible one contains the value, so `not` means that none
    // does.
    for (const Json& text : found.Items()) equal |= text.AsText().find(value) != std::string::npos;
  } else {
    const auto number = ParseDouble(value);
    if (number && (found.IsNumber() || ParseDouble(found.AsText()))) {
      if (relation == "<") return found.AsDouble() < *number;
      if (relation == ">") return found.AsDouble() > *number;
      // Allows for values written with two decimals: 97.46 holds for 97.458, as they are 0.002
      // apart.
      equal = std::abs(found.AsDouble() - *number) <= 0.005;
    } else {
      equal = found.AsText() == value;
    }
  }
  // With numbers both relations have returned above, so getting here with one of them means that
  // there was nothing to compare.
  Need(relation != "<" && relation != ">", member + " is no number: " + found.Print());
  return equal != (relation == "not");
}

void Walkthrough::Expect(const Words& words) {
  // A relation needs a value behind it: `expect combo < 5` compares, while `expect song not` looks
  // for the value "not".
  const bool hasRelation = words.size() > 3 && (words[2] == "not" || words[2] == "<" || words[2] == ">");
  const std::string relation = hasRelation ? words[2] : "";
  if (!Holds(words[1], relation, Join(words, hasRelation ? 3 : 2, words.size())))
    Fail(words[1] + " is " + Find(words[1]).Print());
}
