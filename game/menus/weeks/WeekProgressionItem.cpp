/*
 * Shows a week with its icon, name, lock and clear marks, and draws the bent lines that lead from
 * it to other weeks. The marks are switched through their alpha, which lets an owner fade them and
 * read them back. Both public ways to draw a line reduce to a private one that works in this
 * item's local space, with the target's points moved there by an offset.
 */
#include "game/menus/weeks/WeekProgressionItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/text/Labels.h"
#include "game/foundation/widgets/LinePathUI.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/menus/weeks/ModListUI.h"

REGISTER(WeekProgressionItem);

void WeekProgressionItem::SetInfo(const WeekInfo& info, bool unlocked, bool cleared) {
  week = info.week;
  weekId = info.weekId;
  weekIcon->sprite = info.iconOP;
  // Without an icon there is no sprite whose shape the image could be fitted to.
  if (info.iconOP) UiUtils::FitImageHeightToSprite(*weekIcon);
  weekName->text = TranslatedName(info.weekName);
  SetState(unlocked, cleared);
}

void WeekProgressionItem::SetState(bool unlocked, bool cleared) {
  lockIcon->color.a = unlocked ? 0 : 1;
  clearIcon->color.a = cleared ? 1 : 0;
}

void WeekProgressionItem::SetWeekSelected(bool selected) {
  // Kept in the field because RefreshCellView applies it again when the cell is refreshed.
  isSelected = selected;
  border->SetActive(selected);
  SetScale(selected ? 1.1f : 1);
}

void WeekProgressionItem::SetScale(float scale) { container->SetLocalScale(scale); }

void WeekProgressionItem::OnClickWeekItem() {
  if (ModListUI::ins) ModListUI::ins->OnClickWeekItem(week);
}

// ---- Lines -------------------------------------------------------------------------------------------

void WeekProgressionItem::DisableAllLine() {
  for (const Ref<LinePathUI>& path : linePaths) path->DeleteAllLines();
}

// The target's points are local to the target, so the difference between the two positions carries
// them into this item's space. That holds while both items have the same parent.
void WeekProgressionItem::DrawLine(const WeekProgressionItem& target, int slot, bool reachable) {
  DrawLine(target.Object()->LocalPosition() - Object()->LocalPosition(), target.points, slot, reachable);
}

// In an evenly spaced list the target needn't be known: this item's own points stand for those of
// the target, offset units along toNext.
void WeekProgressionItem::DrawLine(float offset, int slot, bool reachable) {
  DrawLine(toNext * offset, points, slot, reachable);
}

// Slot 0 runs straight from points[0] to the target's points[0]. A higher slot, say 2, makes four
// points: out of points[0], over points[2] here and points[2] there, then into the target's
// points[0].
void WeekProgressionItem::DrawLine(Vec3 offset, const std::vector<Ref<SceneObject>>& targetPoints, int slot,
                                   bool reachable) {
  // A slot without a path or a bend on either side is skipped silently, so a week with more
  // followers than paths shows fewer lines.
  if (slot >= int(linePaths.size()) || slot >= int(points.size()) || slot >= int(targetPoints.size())) return;
  LinePathUI& path = *linePaths[slot];
  path.AddPoint(points[0]->LocalPosition());
  if (slot > 0) {
    path.AddPoint(points[slot]->LocalPosition());
    path.AddPoint(targetPoints[slot]->LocalPosition() + offset);
  }
  path.AddPoint(targetPoints[0]->LocalPosition() + offset);
  path.DrawLines();
  constexpr Color kReachable{0, 200 / 255.f, 1, 1}, kFarAway{0.5f, 0.5f, 0.5f, 1};
  path.SetColor(reachable ? kReachable : kFarAway);
}
