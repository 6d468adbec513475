#pragma once
// Where the player mixes colours for a skin's notes, one for each lane. There are four sets of them; the
// chosen one is what songs show. Each change is kept at once.

#include <array>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class Image;
class InputField;
class NoteThemeData;
class Slider;

class ColorPicker : public Component {
 public:
  Ref<Slider> rSlider, gSlider, bSlider;
  Ref<InputField> rValueText, gValueText, bValueText;
  Ref<SceneObject> container;
  std::vector<Ref<Image>> listNotesIcon;  // by lane
  std::vector<Ref<SceneObject>> listNotesSelected;
  Ref<Image> imgSlot1, imgSlot2, imgSlot3, imgSlot4;
  Event<> onColorChange;

  void OpenCustomNoteColorDetail(Ref<NoteThemeData> theme, const std::string& id);
  void CloseCustomNoteColorDetail();
  void OnSelectNote(int lane);
  void OnSelectSlot(int slot);

  void OnColorRChangedSlider(float share) { Mix(0, share); }
  void OnColorGChangedSlider(float share) { Mix(1, share); }
  void OnColorBChangedSlider(float share) { Mix(2, share); }
  void OnColorRChangedInputField(std::string text) { Type(0, text); }
  void OnColorGChangedInputField(std::string text) { Type(1, text); }
  void OnColorBChangedInputField(std::string text) { Type(2, text); }

  FIELDS(rSlider, gSlider, bSlider, rValueText, gValueText, bValueText, container, listNotesIcon,
         listNotesSelected, imgSlot1, imgSlot2, imgSlot3, imgSlot4, onColorChange)
  ACTIONS(CloseCustomNoteColorDetail, OnSelectNote, OnSelectSlot, OnColorRChangedSlider,
          OnColorGChangedSlider, OnColorBChangedSlider, OnColorRChangedInputField, OnColorGChangedInputField,
          OnColorBChangedInputField)

 private:
  // By channel: red, green and blue.
  std::array<Ref<Slider>, 3> Sliders() const { return {rSlider, gSlider, bSlider}; }
  std::array<Ref<InputField>, 3> Numbers() const { return {rValueText, gValueText, bValueText}; }

  std::string NoteName(int lane) const;
  Color StoredColor(int lane) const;
  void ShowValues(Color color);
  void RefreshNoteIcons();
  void Mix(int channel, float share);
  void Type(int channel, const std::string& text);
  void SetValue(int channel, int value);

  int noteIndex_ = 0;  // the lane whose colour is mixed
  int selectedSlot_ = -1;
  std::string editedThemeId_;
  int values_[3] = {};  // by channel, up to 255
};
