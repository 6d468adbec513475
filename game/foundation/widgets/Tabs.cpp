/*
 * Keeps one tab chosen among the headers below a controller. A header that is chosen has its
 * controller turn the listed ones off, then shows its own state and fires its event.
 */
#include "game/foundation/widgets/Tabs.h"

#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"

REGISTER(TabController);
REGISTER(TabHeader);

void TabController::Init() {
  headers.clear();
  for (TabHeader* header : Object()->GetAllInChildren<TabHeader>(true)) headers.push_back(header);
}

void TabController::DisableAllTab() {
  for (const Ref<TabHeader>& header : headers)
    if (header) header->setActive(false);
}

void TabHeader::setActive(bool selected) {
  auto* group = Object()->GetInParents<TabController>();
  // The others go first: the list holds this header too, and a later sweep would turn it off
  // again.
  if (selected && !active && group) group->DisableAllTab();
  active = selected;
  ShowState();
  (selected ? onActive : onInActive).Invoke();
}

void TabHeader::ShowState() {
  for (const Ref<SceneObject>& object : listObjActive)
    if (object) object->SetActive(active);
  if (objInActive) objInActive->SetActive(!active);
  if (text) text->color = active ? GameConfig::mainColor : Color{1, 1, 1, 1};
}
