/*
 * Fills the achievement screen and leads from an open achievement to a place where it can be
 * reached. The center switches the screen on and calls the list, which loads the collection, drops
 * what is not to be shown and makes a row for each achievement left. A row copies the texts and
 * icons into its widgets and keeps the achievement for a later click. The click reads song, week
 * and mode from the filters, sets up LevelController and then opens a sub-screen of the current
 * scene.
 */
#include "game/achievements/screens/AchievementList.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/achievements/filters/CombiningFilters.h"
#include "game/achievements/filters/ContextFilters.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(AchievementItemController);
REGISTER(AchievementListController);
REGISTER(AchievementCenterController);

// ---- A row -------------------------------------------------------------------------------------------

void AchievementItemController::Show(AchievementPtr one) {
  achievement = std::move(one);
  const bool isCollected = achievement->Collected();
  txtTitle->text = achievement->Title();
  txtContent->text = achievement->Content();
  locked->SetActive(!isCollected);
  blur->SetActive(!isCollected);
  icon->sprite = achievement->icon;
  ShowProgress(isCollected);
  secondaryIcon->Object()->SetActive(achievement->UseAvatarAchievementFilter());
  secondaryIcon->sprite = achievement->SecondaryIcon();
  txtReward->text = RewardText();
  Object()->SetActive(true);
}

void AchievementItemController::ShowProgress(bool isCollected) {
  const FilterProgress now = achievement->Progress();
  progressContainer->SetActive(now.Target >= 1 && !isCollected);
  // A target of 0 is what filters without progress report. Leaving here keeps it out of the
  // division below.
  if (now.Target < 1) return;
  // The bar stops at full, but the text does not: 7 of 5 fills it to 1 and still reads "7 / 5".
  progress->fillAmount = std::clamp(float(now.Current) / float(now.Target), 0.f, 1.f);
  txtProgressDetail->text = std::to_string(now.Current) + " / " + std::to_string(now.Target);
}

std::string AchievementItemController::RewardText() const {
  if (GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED < 1) return "";
  std::string text;
  for (const RewardData& reward : achievement->rewards) {
    const bool isOfSong = reward.rewardType == RewardType::UNLOCK_BACKGROUND ||
                          reward.rewardType == RewardType::UNLOCK_MUSIC_SONG;
    // With custom maps and songs switched off, rewards that unlock a background or a song are not
    // mentioned.
    if (isOfSong && GameConfig::CUSTOM_MAP_OR_SONG_ENABLE == GameConfig::DISABLE_ALL) continue;
    std::string line = reward.Description();
    const size_t at = line.find("Background");
    if (at != std::string::npos && GameConfig::CUSTOM_MAP_OR_SONG_ENABLE == GameConfig::CUSTOM_SONG_ENABLE)
      line.replace(at, std::string("Background").size(), "custom music of song");
    text += "\n" + line;
  }
  // Each line brings its own line break in front, so the heading joins on directly, and without
  // any line there is no heading either.
  return text.empty() ? text : Translated("Reward:") + text;
}

// ---- To where it can be reached ----------------------------------------------------------------------

namespace {

template <class Filter>
const Filter* FirstOf(const Filters& filters) {
  // The result still belongs to the list, so the list must outlive it.
  for (const FilterPtr& filter : filters)
    if (const auto* found = dynamic_cast<const Filter*>(filter.get())) return found;
  return nullptr;
}

// Adds what counting filters count, one level deep. The targets go to the end, so FirstOf prefers
// a filter that stands in the achievement itself. The loop runs over the original list, because
// inserting into the one being walked would invalidate its iterators.
Filters WithTargets(const Filters& filters) {
  Filters all = filters;
  for (const FilterPtr& filter : filters)
    if (const auto* counting = dynamic_cast<const BaseCountableFilter*>(filter.get()))
      all.insert(all.end(), counting->targets.begin(), counting->targets.end());
  return all;
}

}  // namespace

void AchievementItemController::OnClick() {
  if (achievement->Collected()) return;
  const Filters filters = WithTargets(achievement->filters);
  const auto* song = FirstOf<SongFilter>(filters);
  const auto* week = FirstOf<WeekFilter>(filters);
  const auto* storyWeek = FirstOf<StoryModeWeekFilter>(filters);
  const auto* modeFilter = FirstOf<GameModeFilter>(filters);
  // A story week brings its own week filter, which takes precedence over a plain one.
  if (storyWeek) week = storyWeek->weekFilter.get();
  GameMode mode = storyWeek ? GameMode::StoryMode : GameMode::FreePlay;
  // A mode filter overrules the guess made from the story week. If it asks for a play outside its
  // mode, free play is chosen. Modes other than free play and story open nothing below.
  if (modeFilter) mode = modeFilter->playedInMode ? modeFilter->gameMode : GameMode::FreePlay;

  auto* hub = Scenes::FindFirst<SceneController>();
  LevelController& level = *LevelController::ins;
  if (mode == GameMode::FreePlay) {
    const SongPtr target = song ? song->TargetSong() : nullptr;
    level.SetGameMode(GameMode::FreePlay);
    // The song travels inside the name of the sub-screen; without one the plain free play screen
    // opens.
    if (hub) hub->OpenSubScreen(target ? "search_" + target->songName : "FreePlay");
  } else if (mode == GameMode::StoryMode) {
    level.currentWeek = week ? week->Week() : 0;
    if (hub) hub->OpenSubScreen("StoryMode");
  }
}

// ---- The list ----------------------------------------------------------------------------------------

void AchievementListController::Show() {
  collection = Resources::Load<AchievementCollection>(collectionResourcePath);
  // Rows of an earlier call go first, or each opening would add the whole list again.
  CommonUtil::DestroyChildren(achievementContainer.Get());
  std::vector<AchievementPtr> shown = collection->AllAchievements();
  std::erase_if(shown, [](const AchievementPtr& achievement) { return !achievement->Show(); });
  // Collected ones come first and both groups keep the order of the collection: open A, collected
  // B, open C, collected D become B, D, A, C.
  std::ranges::stable_partition(shown,
                                [](const AchievementPtr& achievement) { return achievement->Collected(); });
  for (const AchievementPtr& achievement : shown)
    Instantiate(achievementItemPrefab, achievementContainer)->Show(achievement);
}

void AchievementCenterController::ShowAchievementList() {
  Object()->SetActive(true);
  achievementListController->Show();
  AnalyticsService::Instance().NavigationMenuEvents.OnMenuClick("Achievement");
}
void AchievementCenterController::Hide() { Object()->SetActive(false); }
