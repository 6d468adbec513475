#pragma once

#include <vector>

#include "engine/scene/Component.h"

class CanvasGroup;

// Room on a screen for news that come by themselves, such as feats and what they give: there they lie on nothing
// that is read or pressed. What else stands in that room waits until they are told.
class NewsPlace : public Component {
 public:
  static inline Ref<NewsPlace> ins;  // of the scene, if it has one; in sight or not

  std::vector<Ref<CanvasGroup>> others;

  void Wake() override { ins = this; }
  void Enable() override { Expect(); }
  void Frame() override;
  // More may come in the next moment.
  void Expect();

  FIELDS(others)

 private:
  double freeFrom_ = 0;
};
