/*
 * Declares the component that switches the bar's views, with its scene objects listed in FIELDS
 * and its click handlers in ACTIONS. Start chooses the first view, the handlers move on from it,
 * and the private methods put each view together.
 */
#pragma once

#include <initializer_list>

#include "game/loopmixer/mix/MusicLoopGameController.h"

class Image;
class Text;

// The bar above a loop mix: time, recording, and a menu for the rest.
class LoopGameTopBarMenuUI : public Component, public HasNeeds {
 public:
  // Each may be unset, since they are only reached through a null check. ShowOnly goes through
  // these by name, so a new button has to be added there too.
  Ref<SceneObject> buttonRecord, buttonStopRecord, buttonPreviewRecord, buttonStopPreviewRecord,
      buttonSaveRecord, buttonDeleteRecord, buttonShareRecord;
  Ref<Text> timeRecordTxt;
  Ref<SceneObject> recordBarMenu, topBar, topBarMenu;
  Ref<SceneObject> listIconAds;
  Ref<Image> timeBar;
  Ref<SceneObject> buttonRotateScreen;

  void Start() override;
  void Frame() override;

  void ShowTopBarMenu();
  void HideTopBarMenu();

  // ---- Recording ----
  void OnClickStartRecord();
  void OnClickStopRecord();
  void OnClickPreviewRecord();
  void OnClickStopPreviewRecord();
  void OnClickSaveRecord();
  void OnClickDeleteRecord();
  void OnClickShareRecord();

  void OnClickRestart();
  void OnClickBack();
  void OnClickRotateScreen();

  FIELDS(buttonRecord, buttonStopRecord, buttonPreviewRecord, buttonStopPreviewRecord, buttonSaveRecord,
         buttonDeleteRecord, buttonShareRecord, timeRecordTxt, recordBarMenu, topBar, topBarMenu, listIconAds,
         timeBar, buttonRotateScreen)
  NEEDS(InstanceFor<MusicLoopGameController>(*this))
  ACTIONS(ShowTopBarMenu, HideTopBarMenu, OnClickStartRecord, OnClickStopRecord, OnClickPreviewRecord,
          OnClickStopPreviewRecord, OnClickSaveRecord, OnClickDeleteRecord, OnClickShareRecord,
          OnClickRestart, OnClickBack, OnClickRotateScreen)

 private:
  void OfferToRecord();
  void EndRecording();
  void ShowRecorded();
  void ShowSaved();
  // Recording buttons that are not named are hidden, and so is the time unless `time` is true.
  void ShowOnly(std::initializer_list<Ref<SceneObject>> buttons, bool time = false);
  void ShowTime(float limit);
};
