#pragma once

#include <vector>

#include "engine/scene/Needs.h"
#include "game/foundation/scene/SceneController.h"
#include "game/loopmixer/mix/MixRecord.h"

class Camera;
class Canvas;
class LoopCharacter;
class LoopCharacterIcon;
class LoopCharacterIconDragAndDrop;
class LoopCharacterSlot;
class LoopGameTopBarMenuUI;
class LoopMusicController;
class ScrollView;
class Song;
class UiRect;

NAMED_ENUM(LoopGameState, PREPARING, PLAYING)

// A loop mix: singers from the tray take their places on a stage, and each sings its loop in time with the
// others. It stands on the map of a loop song, which brings its stage, places, tray and singers.
class MusicLoopGameController : public SceneController, public HasNeeds {
 public:
  static constexpr int order = -1;  // its places and icons look for it when they wake
  static inline Ref<MusicLoopGameController> instance;

  LoopGameState gameState = LoopGameState::PREPARING;
  bool isUseCustomGameUI = false;  // the map brings its own bars
  bool isHorror = false;           // the dark mix
  Ref<Camera> mainCamera, mapCamera;
  Ref<LoopMusicController> loopMusicController;
  std::vector<Ref<LoopCharacterIcon>> loopCharacterIcons;
  std::vector<Ref<LoopCharacterSlot>> loopCharacterSlots;
  Event<> onHorror, onNormal, onRestart;
  Event<> onCharacterChangeEvent, onCharacterAddEvent, onRemoveCharacterEvent;
  Ref<LoopCharacterSlot> selectedSlot;
  Ref<LoopCharacterIconDragAndDrop> currentLoopCharacterIconDragAndDrop;
  Ref<SceneObject> loopCharacterIconParentLandscape;
  Ref<Canvas> portraitCanvas, landscapeCanvas;
  Ref<ScrollView> listIconScrollRect;
  Ref<SceneObject> buttonRotate;
  std::shared_ptr<Song> currentSong;
  Ref<LoopGameTopBarMenuUI> topBarMenu;
  std::shared_ptr<TurningMix> turned;  // what it goes on with, until its places are taken
  int addedCharacterCount = 0;         // since the last ad
  std::string gameSceneName;           // that it turns into

  void Wake() override;
  void Enable() override;
  void Start() override;
  void Frame() override { KeepStageAboveTray(); }

  void PauseGame() { gameState = LoopGameState::PREPARING; }
  void ResumeGame();
  bool IsPlaying() const { return gameState == LoopGameState::PLAYING; }
  bool IsPreviewing() const;  // a recorded mix is played back

  // ---- Singers come and go ----
  void OnAddCharacter(Ref<LoopCharacter> character, LoopCharacterSlot* slot);
  void OnRemoveCharacter(Ref<LoopCharacter> character, LoopCharacterSlot* slot);
  void OnTapCharacter(Ref<LoopCharacter> character);
  void OnTapCharacterIcon(LoopCharacterIcon*) {}
  int GetNumCharacterOnSlot() const;
  void UpdateLoopCharacterLayer();
  void HighlightCharacterSlot(const LoopCharacterSlot* slot);
  void UnHighlightAllCharacterSlot();

  // ---- Buttons ----
  void OnButtonSoloClick();
  void OnButtonMuteClick();
  void OnButtonRemoveClick();
  void SetCharacterSoloState(LoopCharacterSlot* slot, bool solo);
  void OnHorror();
  void OnNormal();
  void SwapCharacter();
  void OnRestartAll();
  void OnClickButtonRestart();
  void OnClickButtonBack();
  void OnClickButtonRotateScreen();

  // ---- Places and icons ----
  void SelectSlot(LoopCharacterSlot* slot);
  void OnSelectSlot(LoopCharacterSlot* slot);
  void SelectNextSlot();
  Ref<LoopCharacterSlot> GetEmptySlot() const;
  Ref<LoopCharacterSlot> GetSelectedSlot() const;
  void UnSelectAll();
  void UnSelectAllIcons();
  int IndexOfIcon(const LoopCharacterIcon* icon) const;
  int IndexOfSlot(const LoopCharacterSlot* slot) const;
  void EnableAllIconClick() { SetIconsClickable(true); }
  void DisableAllIconClick() { SetIconsClickable(false); }
  // Beneath a dragged picture; none when there is none.
  Ref<LoopCharacterSlot> GetLoopCharacterSlotByPosition(const UiRect& picture) const;

  FIELDS_OF(SceneController, isUseCustomGameUI, loopMusicController, loopCharacterIcons, loopCharacterSlots,
            onHorror, onNormal, onRestart, onCharacterChangeEvent, onCharacterAddEvent,
            onRemoveCharacterEvent, listIconScrollRect, buttonRotate, currentLoopCharacterIconDragAndDrop)
  NEEDS(loopMusicController, loopCharacterIcons, loopCharacterSlots)
  ACTIONS_OF(SceneController, OnButtonSoloClick, OnButtonMuteClick, OnButtonRemoveClick, OnHorror, OnNormal,
             SwapCharacter, OnClickButtonRestart, OnClickButtonBack, OnClickButtonRotateScreen, PauseGame,
             ResumeGame)

 private:
  void SetHorror(bool horror);
  void CharacterChanged(bool isAdded);
  void ApplySolo(const LoopCharacterSlot& slot);
  void SetIconsClickable(bool clickable);

  // ---- Coming up ----
  SceneObject* Top() const;  // has all of the mix below it
  const Camera& StageView() const;
  void FindIcons();
  void PreparePartners();
  Routine<> SetUpSlots();
  void BuildGameUI();
  void BuildLandscape();
  void BuildDragOverlay(Canvas& canvas);
  void KeepStageAboveTray();

  // ---- Turning the screen ----
  MixActions Snapshot() const;
  Routine<> RotateRoutine();

  float highestTray_ = 0, cameraHeight_ = 0;  // as the scene has them
};
