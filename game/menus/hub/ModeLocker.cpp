/*
 * Keeps the button of a mode locked until the player is past a certain story week. Start checks
 * this once, and on a locked button it replaces the listeners with one that shows a warning. The
 * modes at the end differ only in the setting and the teaser they hand to LockerWithTeaser.
 */
#include "game/menus/hub/ModeLocker.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/title/SomethingWentWrong.h"

REGISTER(ModeLocker);

void ModeLocker::Start() {
  // The unlock week itself has to be cleared, not just open: with unlock week 3, a player whose
  // newest week is 3 is still locked out, and week 4 opens the mode.
  const bool isLocked = LevelController::ins->GetMaxWeekUnlocked(GameMode::StoryMode) <= GetUnlockWeek();
  if (lockIcon) lockIcon->SetActive(isLocked);
  if (!isLocked) return;
  auto* button = Get<Button>();
  button->normalColor = {0.5f, 0.5f, 0.5f, 1};
  // Without this, a tap would also run what the button did before and open the mode.
  CommonUtil::ClearButtonListeners(*button);
  button->onClick.Add([this] { ShowLockedWarning(); });
}

std::string ModeLocker::GetUnlockWeekName() const {
  const int week = GetUnlockWeek();
  const SongList songs = LevelController::ins->GetWeekSong(week);
  // The week is named after the singer of its first song, or by its number when it has no songs.
  return songs.empty() ? "Week " + CommonUtil::GetOrdinalText(week) : SingerName(*songs[0]);
}

void ModeLocker::ShowWarning(const std::string& english) {
  // Filled in after translating, so that the text to look up is the same for every week.
  modeWarning->ShowWarning(TextUtil::Fill(Translated(english), {GetUnlockWeekName()}));
}
void ModeLocker::ShowLockedWarning() { ShowWarning("Clear {0} in STORY MODE to unlock this mode"); }

namespace {

// Each has its own setting, and tells what the mode is like.
class LockerWithTeaser : public ModeLocker {
 public:
  LockerWithTeaser(const int& setting, const char* teaser) : setting_(setting), teaser_(teaser) {}

  // A setting beyond the last week is brought down to it: 12 with a last week of 8 gives 8, so the
  // warning names a week that exists.
  int GetUnlockWeek() const override { return std::min(setting_, LevelController::ins->GetMaxWeek()); }
  void ShowLockedWarning() override {
    ShowWarning("Clear {0} in STORY MODE to unlock.\n----------------\n<color=#1AA200>" + teaser_ +
                "</color>");
  }

 private:
  // A reference, read anew at each call, so a setting changed after construction still counts.
  // What is passed in must outlive the locker.
  const int& setting_;
  const std::string teaser_;
};

}  // namespace

// A further mode needs a struct like these and a REGISTER line below.
struct ChallengeModeLocker : LockerWithTeaser {
  ChallengeModeLocker()
      : LockerWithTeaser(GameConfig::CHALLENGE_UNLOCK_WEEK,
                         "Hard mode with multi target, dare you to play.") {}
};
struct CharacterTestModeLocker : LockerWithTeaser {
  CharacterTestModeLocker()
      : LockerWithTeaser(GameConfig::CHARACTER_TEST_MODE_UNLOCK_WEEK, "Play test your character") {}
};
struct NodeUpModeLocker : LockerWithTeaser {
  NodeUpModeLocker()
      : LockerWithTeaser(GameConfig::NODE_UP_MODE_UNLOCK_WEEk, "Notes rise from the bottom to the top.") {}
};
struct ShottingGameModeLocker : LockerWithTeaser {
  ShottingGameModeLocker()
      : LockerWithTeaser(GameConfig::SHOTTING_GAME_MODE_UNLOCK_WEEK,
                         "Hold and drag the Gun follow the rhythm (music)") {}
};
struct TilesHopModeLocker : LockerWithTeaser {
  TilesHopModeLocker()
      : LockerWithTeaser(GameConfig::TILES_HOP_MODE_UNLOCK_WEEK, "Hop the ball follow the music.") {}
};
struct TwoVeskerModeLocker : LockerWithTeaser {
  TwoVeskerModeLocker()
      : LockerWithTeaser(GameConfig::TWO_VESKER_MODE_UNLOCK_WEEK, "2 Player vs offline in single screen.") {}
};
REGISTER(ChallengeModeLocker);
REGISTER(CharacterTestModeLocker);
REGISTER(NodeUpModeLocker);
REGISTER(ShottingGameModeLocker);
REGISTER(TilesHopModeLocker);
REGISTER(TwoVeskerModeLocker);
