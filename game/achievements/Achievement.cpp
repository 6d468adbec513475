/*
 * Checks what the player did against the filters of an achievement and stores it as collected when
 * all of them hold. HandleActivity in the base class runs that path, and the subclasses decide
 * through Takes which kinds of activity get as far as the filters. Titles and contents are put
 * into the player's language first, and then the filters fill in their keywords. OfModes builds
 * further achievements in code, one for each mode in its table.
 */
#include "game/achievements/Achievement.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/graphics/Sprite.h"
#include "game/achievements/filters/ContextFilters.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/AchievementStorage.h"

REGISTER(BaseAchievement);
REGISTER(GeneralAchievement);
REGISTER(HiddenAchievement);
REGISTER(LostGameAchievement);

// ---- What it says ------------------------------------------------------------------------------------

bool BaseAchievement::Collected() const { return AchievementStorage::IsCollected(id); }
std::string BaseAchievement::Title() const { return ReplaceKeywords(Translated(title)); }
std::string BaseAchievement::Content() const { return ReplaceKeywords(InPlayersLanguage(content, contents)); }

bool BaseAchievement::UseAvatarAchievementFilter() const {
  return usedSongOrWeekSprite &&
         std::ranges::any_of(filters, [](const auto& filter) { return filter->IsAvatarAchievementFilter(); });
}
// Once one filter is of the avatar kind, the icon is looked for among all filters, not just in
// that one.
Ref<Sprite> BaseAchievement::SecondaryIcon() const {
  return UseAvatarAchievementFilter() ? FirstIcon(filters) : nullptr;
}

// Adds up all filters: 3 of 10 and 1 of 5 give 4 of 15. Without filters it is the sum's initial
// value.
FilterProgress BaseAchievement::Progress() const {
  FilterProgress sum;
  for (const FilterPtr& filter : filters) {
    filter->achievementId = id;
    const FilterProgress one = filter->Progress();
    sum.Current += one.Current;
    sum.Target += one.Target;
  }
  return sum;
}

// ---- Reaching it -------------------------------------------------------------------------------------

bool BaseAchievement::DoAllHold(const GameActivity& activity) {
  bool result = true;
  for (const FilterPtr& filter : filters) {
    filter->achievementId = id;
    // The call stands to the right of &=, so it is made even when result is false already; &&
    // would skip the filters behind the first that fails. Without filters the result is true.
    result &= filter->HandleActivity(activity);
  }
  return result;
}

bool BaseAchievement::HandleActivity(const GameActivity& activity) {
  // Takes comes first, so that activities of another kind don't move the counters. Whether it was
  // collected before is not checked here; AchievementCollection passes on only those that are not.
  if (!Takes(activity) || !DoAllHold(activity)) return false;
  AchievementStorage::SetCollected(id);
  return true;
}

static bool IsFinishedSong(const GameActivity& activity) {  // the first lesson is no feat
  const auto* finished = dynamic_cast<const FinishedSongActivity*>(&activity);
  return finished && finished->Record && finished->Record->songId != Song::TutorialId;
}

bool GeneralAchievement::Takes(const GameActivity& activity) const {
  return IsFinishedSong(activity) || dynamic_cast<const ActionEventActivity*>(&activity);
}
bool HiddenAchievement::Takes(const GameActivity& activity) const { return IsFinishedSong(activity); }
bool LostGameAchievement::Takes(const GameActivity& activity) const {
  return dynamic_cast<const GameOverActivity*>(&activity);
}

// ---- Modes that open ---------------------------------------------------------------------------------

std::vector<AchievementPtr> GeneralAchievement::OfModes() {
  struct Mode {
    const char *id, *name;
    int week;
  };
  // Collected looks in the storage by these ids, so a changed id makes its achievement count as
  // not reached.
  const Mode modes[] = {{"TwoVeskerModeAchievement", "Two Vesker", GameConfig::TWO_VESKER_MODE_UNLOCK_WEEK},
                        {"ShottingModeAchievement", "Shooting", GameConfig::SHOTTING_GAME_MODE_UNLOCK_WEEK},
                        {"TilesHopModeAchievement", "Dadad Ave", GameConfig::TILES_HOP_MODE_UNLOCK_WEEK},
                        {"ChallengeAchievement", "Challenge", GameConfig::CHALLENGE_UNLOCK_WEEK},
                        {"NodeUpModeAchievement", "Note Up", GameConfig::NODE_UP_MODE_UNLOCK_WEEk}};
  std::vector<AchievementPtr> all;
  for (const Mode& mode : modes) {
    // Each call makes new objects, so nothing can be kept in them from one call to the next; what
    // lasts is stored by id.
    auto achievement = std::make_shared<GeneralAchievement>();
    achievement->id = mode.id;
    achievement->title = std::string(mode.name) + " mode is unlocked";
    achievement->content = std::string("You unlock ") + mode.name + " mode! Let's enjoy!";
    achievement->icon = Resources::Load<Sprite>("achievements/unlock_mode_icon");
    // This only keeps it out of the list: HandleActivity doesn't look at show, so it is still
    // reached and announced.
    achievement->show = false;
    achievement->filters = {StoryModeWeekFilter::ForWeek(mode.week)};
    all.push_back(achievement);
  }
  return all;
}
