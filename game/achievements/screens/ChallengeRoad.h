#pragma once

#include "game/achievements/challenges/RoadPlan.h"
#include "game/foundation/scene/SceneController.h"

class Image;
class ScrollView;
class TabHeader;
class Text;

// Before a challenge is played: what it asks for, and how to play it.
class ChallengeAchievementDetail : public Component {
 public:
  Ref<Text> txtDescription, txtTitle;
  Ref<SceneObject> adsIcon;  // each try costs an ad, since one has passed it
  Ref<Image> imgIcon;
  // One for each mode that the goal may be played in; all but the first may be missing.
  Ref<TabHeader> noteDownButton, noteUpButton, tilesHopButton, shootingGameButton;
  Ref<SceneObject> gameDificultModeEasy, gameDificultModeNormal, gameDificultModeHard, gameDificultModeHell;

  void Show(Ref<BaseChallenge> challenge, ChallengeGoalPtr goal);
  void Hide();
  void OnPlayButtonClicked();
  void SelectNoteDownMode() { Select(GameMode::FreePlay); }
  void SelectNoteUpMode() { Select(GameMode::FreePlayNoteUp); }
  void SelectTilesHopMode() { Select(GameMode::TilesHopFreePlay); }
  void SelectShootingGameMode() { Select(GameMode::FreePlayShottingGame); }

  FIELDS(txtDescription, txtTitle, adsIcon, imgIcon, noteDownButton, noteUpButton, tilesHopButton,
         shootingGameButton, gameDificultModeEasy, gameDificultModeNormal, gameDificultModeHard,
         gameDificultModeHell)
  ACTIONS(Hide, OnPlayButtonClicked, SelectNoteDownMode, SelectNoteUpMode, SelectTilesHopMode,
          SelectShootingGameMode)

 private:
  static void Select(GameMode mode);
  void ShowModes();
  void StartChallengeGame();

  Ref<BaseChallenge> challenge_;
  ChallengeGoalPtr goal_;
};

// A goal on the road: who sings there, and whether it is passed.
class ChallengeAchievementItemController : public Component {
 public:
  Ref<Image> icon;
  Ref<Text> txtTitle;
  Ref<SceneObject> byPassIcon;     // by an ad
  Ref<SceneObject> collectedIcon;  // by playing
  Ref<SceneObject> lockIcon;       // no way leads here yet
  Ref<SceneObject> openMark;       // it waits to be played
  std::function<void()> onClick;

  void Show(const ChallengeAchievement& goal, const std::string& challengeId);
  void OnClick() { onClick(); }

  FIELDS(icon, txtTitle, byPassIcon, collectedIcon, lockIcon, openMark)
  ACTIONS(OnClick)
};

class ChallengeItemController : public Component {
 public:
  Ref<SceneObject> challengeAchievementContainer;
  Ref<ChallengeAchievementItemController> challengeAchievementPrefab;
  Ref<SceneObject> lockObject;  // takes all touches
  Event<> OnChallengeItemClickedEvent;

  void Show(Ref<BaseChallenge> challenge, Ref<ChallengeAchievementDetail> detail);

  FIELDS(challengeAchievementContainer, challengeAchievementPrefab, lockObject)
};

// The road of challenges, through the town from the quay up to the lighthouse.
class ChallengeController : public SceneController {
 public:
  Ref<ChallengeRoadMap> challengeRoadMap;
  Ref<SceneObject> rootContainer;
  Ref<ChallengeItemController> singleChallengePrefab;
  Ref<Image> roadPrefab;      // between two of them: as long as need be
  Ref<Image> openRoadPrefab;  // the same, once it is open
  Ref<Image> housePrefab;
  std::vector<Ref<Sprite>> houses;
  Ref<ChallengeAchievementDetail> challengeAchievementDetail;
  Ref<ScrollView> scrollContainer;
  float firstRow = 300, rowHeight = 400, width = 1000, endHeight = 500;  // in units, from the lower edge

  void Wake() override {}
  void Start() override;
  void Enable() override;
  void Show();
  void Hide();
  void OnBack();

  FIELDS(challengeRoadMap, rootContainer, singleChallengePrefab, roadPrefab, openRoadPrefab, housePrefab,
         houses, challengeAchievementDetail, scrollContainer, firstRow, rowHeight, width, endHeight)
  ACTIONS(Show, Hide, OnBack)

 private:
  void Refresh();
  Vec2 PointOf(const RoadPlace& place) const;
  void BuildHouses(const std::vector<RoadPlace>& places);
  void LayRoad(Vec2 from, Vec2 to, bool isOpen);
  void RestoreScroll();
};
