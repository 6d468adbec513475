/*
 * Draws a line between each two neighbouring points by stretching an image from a pool, to which
 * DeleteAllLines returns them.
 */
#include "game/foundation/widgets/LinePathUI.h"

#include <algorithm>

#include "engine/ui/Image.h"

REGISTER(LinePathUI);

void LinePathUI::DrawLines() {
  for (size_t i = 1; i < points.size(); ++i) DrawLine(points[i - 1], points[i]);
}

void LinePathUI::DrawLine(Vec3 from, Vec3 to) {
  SceneObject* line = segmentPool_->Get(false);
  // The pool had none to give. The new line is reported to it, so that SetColor and ReleaseAll
  // reach this one as well.
  if (!line) {
    line = Instantiate(linePrefab, container.Get())->Object();
    segmentPool_->MarkInUse(line);
  }
  // From (0, 0) to (100, 0) with a width of 5, the line is 100 by 5 and stands at (50, 0).
  UiRect::Of(*line).SetSizeDelta(
      {std::max(lineWidth, std::abs(to.x - from.x)), std::max(lineWidth, std::abs(to.y - from.y))});
  line->SetLocalPosition((from + to) * 0.5f);
}

void LinePathUI::SetColor(Color color) {
  for (const Ref<SceneObject>& line : segmentPool_->usedItems) line->Get<Image>()->color = color;
}

void LinePathUI::DeleteAllLines() {
  points.clear();
  segmentPool_->ReleaseAll();
}
