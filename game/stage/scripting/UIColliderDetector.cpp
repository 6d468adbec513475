/*
 * Sets off triggers when one area starts to overlap another that it watches for. Detectors
 * register when enabled, and the manager's FixedStep compares them pair by pair. otherColliders
 * remembers the overlaps, so a pair has to part before it can set off the triggers again.
 */
#include "game/stage/scripting/UIColliderDetector.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/physics/BoxCollider.h"
#include "game/foundation/scene/DoTrigger.h"

REGISTER_FOR_PACKS(UIColliderDetector);
REGISTER(UIColliderDetectorManager);

void UIColliderDetector::Enable() {
  if (auto* manager = UIColliderDetectorManager::Instance()) manager->RegistorDetector(this);
}
void UIColliderDetector::Disable() {
  if (!Engine::IsRunning()) return;
  if (auto* manager = UIColliderDetectorManager::Instance()) manager->UnRegistorDetector(this);
}
void UIColliderDetector::Start() { boxCollider = Get<BoxCollider>(); }

void UIColliderDetector::OnTrigger() {
  // Goes through a copy, since a trigger may change the list during the loop.
  for (const Ref<DoTrigger>& trigger : std::vector(triggers))
    if (trigger) trigger->Trigger();
}

void UIColliderDetectorManager::RegistorDetector(Ref<UIColliderDetector> detector) {
  if (std::ranges::find(detectors, detector) == detectors.end()) detectors.push_back(detector);
}

bool UIColliderDetectorManager::IsOverlapping(const UIColliderDetector& a, const UIColliderDetector& b) {
  // The collider is only fetched in Start, after Enable has registered the detector; until then
  // nothing overlaps.
  if (!a.boxCollider || !b.boxCollider) return false;
  const Rect one = a.boxCollider->WorldBounds(), other = b.boxCollider->WorldBounds();
  // Touching edges don't count: 0 to 2 and 2 to 4 are apart.
  return one.x < other.Right() && other.x < one.Right() && one.y < other.Top() && other.y < one.Top();
}

void UIColliderDetectorManager::FixedStep() {
  const auto all = detectors;  // what is set off may take some of them away
  for (const Ref<UIColliderDetector>& a : all) {
    if (!a || a->triggers.empty()) continue;
    for (const Ref<UIColliderDetector>& b : all) {
      // Tests a again because its own triggers may have removed it. Watching is one-way: b reacts
      // only if it lists a's ID too.
      if (!a || !b || a == b || std::ranges::find(a->otherIDs, b->myID) == a->otherIDs.end()) continue;
      const bool isKnown = std::ranges::find(a->otherColliders, b) != a->otherColliders.end();
      if (!IsOverlapping(*a, *b)) {
        std::erase(a->otherColliders, b);
      } else if (!isKnown) {
        // Recorded before the triggers run, as they may destroy a.
        a->otherColliders.push_back(b);
        a->OnTrigger();
      }
    }
  }
}
