#pragma once

#include "engine/scene/Component.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"

class Image;
class LoopCharacterIcon;
class LoopCharacterSlot;

// Carries a singer's picture from the tray to a place on the stage. Held on a singer who stands there
// already, a finger shows who it is instead.
class LoopCharacterIconDragAndDrop : public Component, public HasNeeds {
 public:
  Ref<Image> image;
  Ref<LoopCharacterIcon> icon;  // touched, held or dragged

  bool IsDragging() const { return isDragging_; }

  void Start() override;
  void Frame() override;

  FIELDS(image)
  NEEDS(image, InstanceFor<MusicLoopGameController>(*this))

 private:
  bool IsScrolling() const;
  void Hold();
  void Follow();
  void Drop();
  void LetGo();

  Vec2 start_;  // of the touch
  float holdTime_ = 0;
  bool isDragging_ = false, isHighlighting_ = false;
  std::pair<bool, bool> trayMoves_;  // sideways, and up and down
  Ref<LoopCharacterSlot> over_;
};
