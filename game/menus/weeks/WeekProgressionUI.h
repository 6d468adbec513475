#pragma once

#include <vector>

#include "engine/scene/Component.h"

class ScrollView;
class WeekProgressionItem;
struct WeekRelationship;

// The way through the story: the present week and those after it, side by side, with lines between them.
class WeekProgressionUI : public Component {
 public:
  static inline Ref<WeekProgressionUI> ins;

  Ref<WeekProgressionItem> weekItemPrefab;
  Ref<SceneObject> weekContainer;
  Ref<ScrollView> scrollRect;
  std::vector<Ref<WeekProgressionItem>> weekItems;

  void Start() override;
  void Enable() override { UpdateState(); }

  void UpdateState();
  void ScrollToWeek(int week, float seconds);
  void ScrollToCurrent(float seconds);
  // The present week is done, and those that it opens open before the player's eyes.
  void PlayAnimUnlockNextWeek();
  void PlayAnimClearWeek(int week);

  FIELDS(weekItemPrefab, weekContainer, scrollRect)
  ACTIONS(UpdateState, ScrollToCurrent, PlayAnimUnlockNextWeek, PlayAnimClearWeek)

 private:
  void LoadWeekProgression();
  void CloseNextWeeks();
  Routine<> DrawLinksLater();
  void DrawLinks(WeekProgressionItem& item);
  void ScrollTo(float share, float seconds);
  WeekProgressionItem* Find(int week) const;
};
