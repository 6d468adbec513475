/*
 * A component that sets off one list of triggers when its box collider meets that of a fitting
 * detector, and another when they part. The check goes one way: a detector reacts to those whose
 * myID is among its own otherIDs, whether or not they list it in turn.
 */
#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/DoTrigger.h"

// Sets off triggers when another detector with one of the given ids touches its object, or leaves it.
class ColliderDetector : public Component {
 public:
  std::vector<Ref<DoTrigger>> triggers, triggersExit;
  std::string myID;
  std::vector<std::string> otherIDs;

  void Start() override {
    // An object without a collider gets one here, so there is always something to listen to.
    auto* collider = Object()->GetOrAdd<BoxCollider>();
    collider->onEnter.Add(Bind([this](const Ref<BoxCollider>& other) {
      if (IsMeant(other)) Trigger(triggers);
    }));
    collider->onExit.Add(Bind([this](const Ref<BoxCollider>& other) {
      if (IsMeant(other)) OnTriggerExit();
    }));
  }
  void OnTriggerExit() { Trigger(triggersExit); }

  FIELDS(triggers, triggersExit, myID, otherIDs)
  ACTIONS(OnTriggerExit)

 private:
  bool IsMeant(const Ref<BoxCollider>& other) const {
    // A collider that is gone, or whose object has no detector, sets off nothing.
    const auto* detector = other ? other->Get<ColliderDetector>() : nullptr;
    return detector && std::ranges::find(otherIDs, detector->myID) != otherIDs.end();
  }
  static void Trigger(const std::vector<Ref<DoTrigger>>& triggers) {
    for (const Ref<DoTrigger>& trigger : triggers)
      if (trigger) trigger->Trigger();
  }
};
REGISTER_FOR_PACKS(ColliderDetector);
