#pragma once

#include <vector>

#include "engine/scene/Component.h"

class TabHeader;
class Text;

// Stands above the tabs of which one is chosen.
class TabController : public Component {
 public:
  std::vector<Ref<TabHeader>> headers;

  void Start() override { Init(); }
  void Init();  // again when tabs came or went
  void DisableAllTab();

  ACTIONS(Init, DisableAllTab)
};

// A tab; its button calls setActive(true).
class TabHeader : public Component {
 public:
  bool active = false;
  std::vector<Ref<SceneObject>> listObjActive;  // seen while it is chosen
  Ref<SceneObject> objInActive;                 // seen while it isn't
  Ref<Text> text;
  Event<> onActive, onInActive;

  void Wake() override { ShowState(); }
  void setActive(bool selected);

  FIELDS(active, listObjActive, objInActive, text, onActive, onInActive)
  ACTIONS(setActive)

 private:
  void ShowState();
};
