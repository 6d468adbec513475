#pragma once

#include "game/catalogue/songs/EventDataMaster.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

class Button;
class Image;
class ScrollView;
class Text;
class WeekEventItem;
struct EventReward;

// How far an event is: LevelController::currentWeek is the number of weeks that are cleared.

// A week on the event's road.
class WeekEventRegularItemUI : public Component {
 public:
  Ref<Text> txtName;
  Ref<SceneObject> iconEasy, iconNormal, iconHard, iconHell;
  Ref<Image> bg;
  Ref<SceneObject> gFinished;
  Ref<SceneObject> gNext;  // the road goes on
  std::vector<Ref<Text>> listTxtTrackName;

  void SetData(int index, int count, const EventWeekData& week);

  FIELDS(txtName, iconEasy, iconNormal, iconHard, iconHell, bg, gFinished, gNext, listTxtTrackName)
};

// What clearing it brings.
class WeekEventRewardRegularItemUI : public Component {
 public:
  Ref<Image> bg;
  Ref<SceneObject> gFinished;
  Ref<SceneObject> gNext;
  Ref<SceneObject> tRewardHolder;
  Ref<SceneObject> gPrefabRewardItem;  // a picture, with its number below it

  void SetData(const std::string& eventId, int index, int count, const EventWeekData& week);
  void UpdateReceivedRewardStatus(bool isCleared, bool isReceived);

  FIELDS(bg, gFinished, gNext, tRewardHolder, gPrefabRewardItem)
};

// The scene of a limited-time event: its weeks and rewards from top to bottom.
class EventController : public SceneController {
 public:
  Ref<SceneObject> tListHolder;
  Ref<WeekEventRegularItemUI> gWeekItem;
  Ref<WeekEventRewardRegularItemUI> gRewardItem;
  Ref<Text> txtName;
  Ref<Button> btnNext, btnQuit;
  Ref<ScrollView> scrollbar;
  Ref<WeekEventItem> gEventItem;                            // what a week gives once, on the road …
  Ref<WeekEventItem> gRewardReceive;                        // … and after it was taken
  Ref<WeekEventRewardRegularItemUI> currentWeekRewardItem;  // of the week cleared last

  void Start() override;
  void OnClickNext();
  void OnClickQuit();
  void HandleReceiveReward(const std::string& eventId, const EventWeekData& week);
  void ReceiveReward(const std::vector<EventReward>& rewards, int week);

  FIELDS_OF(SceneController, tListHolder, gWeekItem, gRewardItem, txtName, btnNext, btnQuit, scrollbar,
            gEventItem, gRewardReceive)

 private:
  void BuildWeekList();
  std::vector<EventReward> OnceGiven(int week) const;
  void AddOnceGiven(int week);
  bool ClaimLastWeek();
  bool ClaimOnceGiven();
  Routine<> ReloadAfterReward();
  Routine<> EnterWeek(SongPtr first, DifficultyMode difficulty);

  Ref<EventDataMaster> event_;
  bool isLeaving_ = false;
};

// In the hub: the way to the event that runs, if one does.
class RegularEventButtonController : public Component {
 public:
  Ref<Text> eventNameText, eventDescriptionText;  // both may be missing

  void Start() override;
  void Destroy() override;
  void OnClick();

  FIELDS(eventNameText, eventDescriptionText)
  ACTIONS(OnClick)

 private:
  void UpdateInfo();

  int listening_ = 0;
};
