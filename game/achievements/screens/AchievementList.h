/*
 * Components of the achievement screen, from the screen itself through its list down to a single
 * row. Calls run in that direction: ShowAchievementList shows the list, and the list hands each
 * new row its achievement.
 */
#pragma once

#include "game/achievements/AchievementCollection.h"

class Image;
class Text;

// A row of the list. Touching one that is still open leads to where it can be reached.
class AchievementItemController : public Component {
 public:
  Ref<Text> txtTitle, txtContent;
  Ref<Image> icon, secondaryIcon;
  Ref<SceneObject> locked, blur;
  Ref<SceneObject> progressContainer;
  Ref<Image> progress;
  Ref<Text> txtProgressDetail;
  Ref<Text> txtReward;
  // Set by Show and read by OnClick, so a row must be shown before it can be touched. It is not
  // among the FIELDS.
  AchievementPtr achievement;

  void Show(AchievementPtr one);
  void OnClick();

  FIELDS(txtTitle, txtContent, icon, secondaryIcon, locked, blur, progressContainer, progress,
         txtProgressDetail, txtReward)
  ACTIONS(OnClick)

 private:
  void ShowProgress(bool isCollected);
  std::string RewardText() const;
};

class AchievementListController : public Component {
 public:
  Ref<AchievementItemController> achievementItemPrefab;
  Ref<SceneObject> achievementContainer;
  // Loaded from again on each Show, so a changed path takes effect the next time the list is
  // shown.
  std::string collectionResourcePath = "achievements/AchievementCollection";
  Ref<AchievementCollection> collection;

  void Show();

  FIELDS(achievementItemPrefab, achievementContainer, collectionResourcePath)
  ACTIONS(Show)
};

// The screen.
class AchievementCenterController : public Component {
 public:
  Ref<AchievementListController> achievementListController;

  void ShowAchievementList();
  void Hide();

  FIELDS(achievementListController)
  ACTIONS(ShowAchievementList, Hide)
};
