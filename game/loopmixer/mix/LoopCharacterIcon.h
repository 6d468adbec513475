#pragma once

#include <functional>

#include "game/loopmixer/mix/DownloadAsset.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"

class Image;
class LoopCharacter;
class LoopCharacterSlot;

NAMED_ENUM(LoopIconState, UnSelected, Selected)

// One singer of the tray. A tap sends it to the chosen place on the stage, or takes it off.
class LoopCharacterIcon : public DownloadAsset, public HasNeeds {
 public:
  LoopIconState state = LoopIconState::UnSelected;
  Ref<LoopCharacter> character;
  Ref<Image> icon;
  Ref<LoopCharacterSlot> slot;      // where its singer stands
  Ref<LoopCharacterSlot> tempSlot;  // where the next tap sends it, once
  std::function<void()> onIconClick;
  Event<> onIconClickEvent, onSelectEvent, onUnSelectEvent;
  bool isLongTouch = false;  // the touch under way belongs to the drag overlay

  void Start() override;

  void OnClick();
  void OnSelect();
  void OnUnSelect();
  bool IsSelected() const { return state == LoopIconState::Selected; }
  void UpdateState();
  void SendTo(Ref<SceneObject> place);  // with the tap under way
  void SwapCharacter(bool glitch);
  void ChangeCharacter(Ref<LoopCharacter> other);
  void InvokeAllOnClickEvent();
  void OnDownloaded(Ref<SceneObject> loaded) override;

  FIELDS_OF(DownloadAsset, state, character, icon, onIconClickEvent, onSelectEvent, onUnSelectEvent)
  NEEDS(InstanceFor<MusicLoopGameController>(*this))
  ACTIONS_OF(DownloadAsset, OnClick, OnSelect, OnUnSelect, UpdateState, SendTo)

 private:
  Ref<LoopCharacterSlot> Target() const;
  void ShowPicture();
  void TakePlace(Ref<LoopCharacterSlot> place);
};
