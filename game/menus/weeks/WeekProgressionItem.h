#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/ui/ScrollList.h"
#include "game/catalogue/songs/SongData.h"

class Image;
class LinePathUI;
class Text;

// A week on the map or in the list of mods, with lines to those that follow it.
class WeekProgressionItem : public ScrollCell {
 public:
  Ref<SceneObject> container;  // larger while chosen
  Ref<Image> weekIcon;
  Ref<Text> weekName;
  Ref<Image> lockIcon, clearIcon;
  Ref<SceneObject> border;  // of the chosen one
  // Lines begin at the first of these points. Those that go around a week bend at the point of their number.
  std::vector<Ref<SceneObject>> points;
  std::vector<Ref<LinePathUI>> linePaths;
  Vec3 toNext{1, 0, 0};  // the way that a list of these runs

  int week = 0;
  std::string weekId;
  bool isSelected = false;

  void SetInfo(const WeekInfo& info, bool unlocked, bool cleared);
  void SetState(bool unlocked, bool cleared);
  void SetWeekSelected(bool selected);
  void SetScale(float scale);
  void RefreshCellView() override { SetWeekSelected(isSelected); }
  void OnClickWeekItem();

  // ---- Lines ----
  void DisableAllLine();
  void DrawLine(const WeekProgressionItem& target, int slot, bool reachable);
  void DrawLine(float offset, int slot, bool reachable);

  FIELDS(container, weekIcon, weekName, lockIcon, clearIcon, border, points, linePaths, toNext)
  ACTIONS(OnClickWeekItem)

 private:
  void DrawLine(Vec3 offset, const std::vector<Ref<SceneObject>>& targetPoints, int slot, bool reachable);
};
