#pragma once

#include "game/wardrobe/lists/BaseObjectListController.h"

class ColorPicker;
class NoteThemeData;

// The looks of the notes, each with colours that the player can mix.
class ListNoteSelect : public BaseObjectListController {
 public:
  Ref<ColorPicker> colorPicker;
  Ref<SceneObject> buttonColors;    // opens it
  Ref<NoteThemeData> currentTheme;  // of the skin that is looked at

  void Disable() override;
  void OpenColorPicker();
  void CloseColorPicker();
  void ShowColors();  // those that the player has mixed

  FIELDS_OF(BaseObjectListController, colorPicker, buttonColors)
  ACTIONS_OF(BaseObjectListController, OpenColorPicker, CloseColorPicker, ShowColors)

 protected:
  SelectedSkin& Keeper() const override { return *SelectedNoteResource::Instance(); }
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
  void SetupPreview(SceneObject& object, const SelectEntry& entry) override;
  std::string GuideText(const SelectEntry& entry) const override;
};
