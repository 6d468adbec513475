#pragma once

#include <string>
#include <vector>

#include "game/basis/Singleton.h"

class BoxCollider;
class DoTrigger;

// An area that sets something off whenever one of certain other areas comes to overlap it.
class UIColliderDetector : public Component {
 public:
  Ref<BoxCollider> boxCollider;
  std::vector<Ref<DoTrigger>> triggers;
  std::string myID;
  std::vector<std::string> otherIDs;
  bool isCollided = false;
  std::vector<Ref<UIColliderDetector>> otherColliders;  // that overlap it now

  void Enable() override;
  void Disable() override;
  void Start() override;
  void OnTrigger();

  FIELDS(triggers, myID, otherIDs, isCollided)
  ACTIONS(OnTrigger)
};

class UIColliderDetectorManager : public Singleton<UIColliderDetectorManager> {
 public:
  std::vector<Ref<UIColliderDetector>> detectors;

  void FixedStep() override;
  void RegistorDetector(Ref<UIColliderDetector> detector);
  void UnRegistorDetector(Ref<UIColliderDetector> detector) { std::erase(detectors, detector); }

 private:
  static bool IsOverlapping(const UIColliderDetector& a, const UIColliderDetector& b);
};
