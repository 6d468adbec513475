/*
 * Draws the map of challenges, shows what a goal asks for and starts its song. Refresh plans the
 * places and fills one container with houses, then roads, then challenges. Touching a goal stores
 * the scroll position and opens the detail, whose tabs write the chosen mode into LevelController.
 * The play button goes through an ad where the goal was passed by one, and then enters the game.
 * The goal is set as the one being played only once loading is done.
 */
#include "game/achievements/screens/ChallengeRoad.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Tween.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/save/SaveStore.h"

REGISTER(ChallengeAchievementDetail);
REGISTER(ChallengeAchievementItemController);
REGISTER(ChallengeItemController);
REGISTER(ChallengeController);

// ---- Before it is played -----------------------------------------------------------------------------

void ChallengeAchievementDetail::Show(Ref<BaseChallenge> challenge, ChallengeGoalPtr goal) {
  challenge_ = challenge;
  goal_ = std::move(goal);
  const SongPtr song = LevelController::ins->GetSong(goal_->SongId());
  txtTitle->text = goal_->Title();
  txtDescription->text = goal_->Description();
  adsIcon->SetActive(goal_->IsGotOverByAds(challenge_->id));
  // Without a song the icon keeps what it showed before.
  if (song) imgIcon->sprite = song->opCharacterIcon;
  ShowModes();
  // The order must follow the numeric values of difficultMode, since the index is compared with
  // them.
  const Ref<SceneObject> badges[] = {gameDificultModeEasy, gameDificultModeNormal, gameDificultModeHard,
                                     gameDificultModeHell};
  for (int i = 0; i < 4; ++i) badges[i]->SetActive(i == int(goal_->difficultMode));
  Object()->SetActive(true);
}

void ChallengeAchievementDetail::ShowModes() {
  // Must hold at least one mode: the first is marked and selected below, even if its tab is
  // missing.
  const std::vector<GameMode> modes = goal_->GameModes();
  const std::pair<Ref<TabHeader>, GameMode> tabs[] = {{noteDownButton, GameMode::FreePlay},
                                                      {noteUpButton, GameMode::FreePlayNoteUp},
                                                      {tilesHopButton, GameMode::TilesHopFreePlay},
                                                      {shootingGameButton, GameMode::FreePlayShottingGame}};
  for (const auto& [tab, mode] : tabs) {
    if (!tab) continue;
    tab->Object()->SetActive(std::ranges::find(modes, mode) != modes.end());
    tab->setActive(mode == modes[0]);
  }
  Select(modes[0]);
}

// The choice is kept in LevelController and not in the request, which always carries
// GameMode::Challenge.
void ChallengeAchievementDetail::Select(GameMode mode) { LevelController::ins->gameModeChallenge = mode; }
void ChallengeAchievementDetail::Hide() { Object()->SetActive(false); }

void ChallengeAchievementDetail::OnPlayButtonClicked() {
  // Keeps a second touch from starting the song again while a scene is loading.
  if (Scenes::FindFirst<SceneController>()->isLoadingScene) return;
  if (!goal_->IsGotOverByAds(challenge_->id)) return StartChallengeGame();
  DebugLog::Log("REQUIRE ADS!!!");
  AnalyticsService::Instance().ChallengeEvents.OnWatchAdsToPlay(challenge_->id, goal_->id);
  // The game starts only from this callback, so nothing happens here until AdsManager calls it.
  AdsManager::AskForReward(Bind([this] { StartChallengeGame(); }));
}

void ChallengeAchievementDetail::StartChallengeGame() {
  const SongPtr song = LevelController::ins->GetSong(goal_->SongId());
  if (!song) return DebugLog::LogError("Challenge without a song: " + challenge_->id);
  // The ad between scenes is asked for only where OnPlayButtonClicked did not already demand one;
  // both test the same condition.
  SongRequest request{.song = song,
                      .mode = GameMode::Challenge,
                      .difficulty = goal_->difficultMode,
                      .isShowShortAds = false,
                      .isShowSceneAds = !goal_->IsGotOverByAds(challenge_->id)};
  // Captures copies of challenge and goal instead of this, so the callback does not depend on the
  // detail still being there after the change of scene.
  request.onLoaded = [challenge = challenge_, goal = goal_] {
    challenge->SetPlaying(goal);
    AudioManager2::Instance()->StopBGM();
  };
  EnterGame(*Scenes::FindFirst<SceneController>(), std::move(request));
  AnalyticsService::Instance().ChallengeEvents.OnStartedChallenge(challenge_->id, goal_->id);
}

// ---- On the road -------------------------------------------------------------------------------------

void ChallengeAchievementItemController::Show(const ChallengeAchievement& goal,
                                              const std::string& challengeId) {
  const SongPtr song = LevelController::ins->GetSong(goal.SongId());
  // IsGotOver alone does not tell how a goal was passed, so the second flag chooses between the
  // two icons below. An open goal shows neither and is faded.
  const bool isPassed = goal.IsGotOver(challengeId), byAds = goal.IsGotOverByAds(challengeId);
  if (song) icon->sprite = song->opCharacterIcon;
  icon->color.a = isPassed ? 1 : 0.3f;
  collectedIcon->SetActive(isPassed && !byAds);
  byPassIcon->SetActive(isPassed && byAds);
  txtTitle->text = goal.Title();
}

void ChallengeItemController::Show(Ref<BaseChallenge> challenge, Ref<ChallengeAchievementDetail> detail) {
  lockObject->SetActive(challenge->Locked());
  // Goals are added to the container without clearing it, so call this once for each new item, as
  // Refresh does.
  for (const ChallengeGoalPtr& goal : challenge->challengeAchievements) {
    ChallengeAchievementItemController* item =
        Instantiate(challengeAchievementPrefab, challengeAchievementContainer);
    item->Show(*goal, challenge->id);
    item->lockIcon->SetActive(challenge->Locked());
    item->openMark->SetActive(!challenge->Locked() && !goal->IsGotOver(challenge->id));
    // Holds its own copies of challenge and goal, since the loop variable is gone by the time of
    // the touch. The event goes out before the detail opens, which lets the map store its scroll
    // position first.
    item->onClick = [this, challenge, detail, goal] {
      OnChallengeItemClickedEvent.Invoke();
      detail->Show(challenge, goal);
    };
  }
}

void ChallengeController::Start() {
  SceneLoading::Instance()->EndLoading();
  RestoreScroll();
}
void ChallengeController::Enable() { Refresh(); }
void ChallengeController::Show() {
  // When it is hidden, Refresh is left to Enable, so that the road is not built twice.
  if (Object()->IsActive()) return Refresh();
  Object()->SetActive(true);
}
void ChallengeController::Hide() { Object()->SetActive(false); }

void ChallengeController::Refresh() {
  // Walks over a copy, because destroying a child changes the list of children.
  for (SceneObject* old : std::vector(rootContainer->Children())) DestroyNow(old);
  const std::vector<RoadPlace> places = PlanRoad(challengeRoadMap->start);
  BuildHouses(places);
  // The numbers in from are indices into places. A road is drawn as open once the challenge where
  // it begins is got over.
  for (const RoadPlace& place : places)
    for (const int from : place.from)
      LayRoad(PointOf(places[from]), PointOf(place), places[from].challenge->IsGotOver());
  for (const RoadPlace& place : places) {
    ChallengeItemController* item = Instantiate(singleChallengePrefab, rootContainer);
    UiRect::Of(*item->Object()).SetAnchoredPosition(PointOf(place));
    item->Show(place.challenge, challengeAchievementDetail);
    // RestoreScroll brings the map back to this height when the player returns.
    item->OnChallengeItemClickedEvent.Add(
        [this] { BaseChallenge::VerticalMapScrollValue = scrollContainer->NormalizedPosition().y; });
  }
  UiRect& content = *scrollContainer->content;
  // Relies on places not being empty and on the last one having the highest row. With the default
  // sizes, a last row of 5 gives 300 + 5 * 400 + 500 = 2800.
  content.SetSize({content.Size().x, firstRow + float(places.back().row) * rowHeight + endHeight});
}

Vec2 ChallengeController::PointOf(const RoadPlace& place) const {
  // An x of 1 lies half the width right of the middle: with the defaults, x 1 in row 2 becomes
  // (500, 1100).
  return {place.x * width / 2, firstRow + float(place.row) * rowHeight};
}

// Rows of them, with gaps for the roads and the places.
void ChallengeController::BuildHouses(const std::vector<RoadPlace>& places) {
  constexpr float kReach = 700;  // what is seen beside it has no roads
  constexpr float kRoadside = 40, kAbovePlaces = 70;
  // Tests points along the straight line between two places, about 3 percent of the way apart. On
  // a road 400 long that is 12 units, well below the margin of 40, so a road can't slip through
  // between two points.
  const auto isOnRoad = [&](const Rect& ground) {
    for (const RoadPlace& place : places)
      for (const int from : place.from)
        for (float way = 0; way <= 1; way += 0.03f)
          if (ground.Contains(Lerp(PointOf(places[from]), PointOf(place), way))) return true;
    return false;
  };
  // The counter next runs on across rows, so that they need not begin with the same house. It also
  // moves on when a spot is refused, so another house is tried a little further right. The list of
  // houses must not be empty, because its size is the divisor.
  for (int row = 0, next = 0; row < places.back().row; ++row) {
    const float base = firstRow + float(row) * rowHeight + kAbovePlaces;
    for (float x = -kReach; x < kReach; ++next) {
      const Ref<Sprite> house = houses[next % houses.size()];
      const Vec2 size = house->Size();
      if (isOnRoad({x - kRoadside, base - kRoadside, size.x + 2 * kRoadside, size.y + 2 * kRoadside})) {
        x += 20;
        continue;
      }
      Image* image = Instantiate(housePrefab, rootContainer);
      image->sprite = house;
      image->SetNativeSize();
      // Here x is the left edge of the house, while the position set is the middle of its lower
      // edge, hence half the width.
      UiRect::Of(*image->Object()).SetAnchoredPosition({x + size.x / 2, base});
      x += size.x;
    }
  }
}

void ChallengeController::LayRoad(Vec2 from, Vec2 to, bool isOpen) {
  UiRect& road = UiRect::Of(*Instantiate(isOpen ? openRoadPrefab : roadPrefab, rootContainer)->Object());
  // One stretched image makes the road. From (0, 300) to (300, 700) the way is (300, 400): the
  // middle lies at (150, 500), the length is 500 and the angle about 53 degrees. The thickness
  // stays that of the prefab.
  const Vec2 way = to - from;
  road.SetAnchoredPosition(from + way * 0.5f);
  road.SetSize({std::hypot(way.x, way.y), road.Size().y});
  road.Object()->SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
}

void ChallengeController::RestoreScroll() {
  scrollContainer->SetVerticalPosition(0);
  // The map starts at the bottom and glides up to the stored height only if a challenge has been
  // set as playing.
  if (BaseChallenge::PlayingChallenge)
    Tweens::Value(Self(), 0, BaseChallenge::VerticalMapScrollValue, 1,
                  [this](float y) { scrollContainer->SetVerticalPosition(y); });
}

void ChallengeController::OnBack() {
  Preferences::SetText(SCENE_MODE_SELECT() + "subScene", "");
  Scenes::Load(SCENE_MODE_SELECT());
}
