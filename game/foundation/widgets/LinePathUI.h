#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "game/basis/Pool.h"

class Image;

// A path of straight lines on the interface, an image for each. They run across or upright, never aslant.
class LinePathUI : public Component {
 public:
  Ref<Image> linePrefab;
  Ref<SceneObject> container;
  std::vector<Vec3> points;  // in units of the container
  float lineWidth = 5;

  void AddPoint(Vec3 point) { points.push_back(point); }
  void DrawLines();  // on top of those that are there
  void SetColor(Color color);
  void DeleteAllLines();

  FIELDS(linePrefab, container, lineWidth)
  ACTIONS(DrawLines, DeleteAllLines)

 private:
  void DrawLine(Vec3 from, Vec3 to);

  std::shared_ptr<Pool> segmentPool_ = Pool::Make();
};
