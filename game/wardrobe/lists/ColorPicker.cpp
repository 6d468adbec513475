/*
 * Mixes a colour for each lane of a note theme and keeps it by theme, lane and slot. Opening picks
 * the theme, then the slot, then the lane, and the controls are filled from SaveStore. Sliders and
 * number fields come together in SetValue(), which stores the colour, repaints the icons and tells
 * the listeners. Each control is updated without notifying, so that the slider and the number
 * don't set each other off.
 */
#include "game/wardrobe/lists/ColorPicker.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/graphics/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/NoteSpriteList.h"
#include "game/play/notes/NoteThemeData.h"
#include "game/save/SaveStore.h"

REGISTER(ColorPicker);

void ColorPicker::OpenCustomNoteColorDetail(Ref<NoteThemeData> theme, const std::string& id) {
  const auto* note = theme->shortNote->Get<BoxBase>();
  if (!note) return;  // what a pack calls one may be none
  editedThemeId_ = id;
  container->SetActive(true);
  const auto* moving = note->Get<NoteSpriteList>();  // then the stills may be another skin's
  // Only lanes that have both an icon here and a sprite in the note are filled; later icons keep
  // what they had.
  for (size_t lane = 0; lane < std::min(listNotesIcon.size(), note->iconSpriteList.size()); ++lane) {
    const bool moves =
        moving && lane < moving->iconSpriteList.size() && !moving->iconSpriteList[lane].sprites.empty();
    listNotesIcon[lane]->sprite =
        moves ? moving->iconSpriteList[lane].sprites[0] : note->iconSpriteList[lane];
    listNotesIcon[lane]->material = Resources::Load<Material>("Effect/DyeMaterial");
  }
  // The slot goes first, because OnSelectNote() reads the colour from selectedSlot_. The lane
  // stays the one that was last selected.
  OnSelectSlot(SaveStore::GetNoteColorSlot(id));
  OnSelectNote(noteIndex_);
}

void ColorPicker::CloseCustomNoteColorDetail() { container->SetActive(false); }

// Lane 2 of theme "abc" is stored as "abc_2". Changing this form would lose touch with colours
// already saved.
std::string ColorPicker::NoteName(int lane) const { return editedThemeId_ + "_" + std::to_string(lane); }
Color ColorPicker::StoredColor(int lane) const {
  return SaveStore::GetNoteColor(NoteName(lane), selectedSlot_);
}

void ColorPicker::OnSelectNote(int lane) {
  noteIndex_ = lane;
  for (size_t i = 0; i < listNotesSelected.size(); ++i) listNotesSelected[i]->SetActive(int(i) == lane);
  ShowValues(StoredColor(lane));
}

void ColorPicker::OnSelectSlot(int slot) {
  selectedSlot_ = slot;
  int i = 0;
  for (const Ref<Image>& button : {imgSlot1, imgSlot2, imgSlot3, imgSlot4})
    button->color = i++ == slot ? Color{0, 1, 0, 1} : Color{1, 1, 1, 1};
  SaveStore::SetNoteColorSlot(editedThemeId_, slot);
  ShowValues(StoredColor(noteIndex_));
  RefreshNoteIcons();
}

void ColorPicker::RefreshNoteIcons() {
  for (size_t lane = 0; lane < listNotesIcon.size(); ++lane)
    listNotesIcon[lane]->color = StoredColor(int(lane));
  onColorChange.Invoke();
}

void ColorPicker::ShowValues(Color color) {
  const float shares[] = {color.r, color.g, color.b};
  for (int i = 0; i < 3; ++i) {
    // Cuts off the fraction: a share of 0.5 is 127.5 and becomes 127.
    values_[i] = TruncToInt(shares[i] * 255);
    Sliders()[i]->SetValueWithoutNotify(shares[i]);
    Numbers()[i]->SetValueWithoutNotify(std::to_string(values_[i]));
  }
}

// ---- Mixing ------------------------------------------------------------------------------------------

void ColorPicker::Mix(int channel, float share) {
  const int value = TruncToInt(share * 255);
  // Small slider moves within one whole step end here, without a save or a repaint: 0.5 and 0.501
  // both give 127.
  if (value == values_[channel]) return;
  Numbers()[channel]->SetValueWithoutNotify(std::to_string(value));
  SetValue(channel, value);
}

void ColorPicker::Type(int channel, const std::string& text) {
  // An empty field counts as 0. Text that is no number changes nothing, so the last colour stays.
  const std::optional<int> typed = ParseInt(text.empty() ? "0" : text);
  if (!typed) return;
  const int value = std::clamp(*typed, 0, 255);
  // Written back before the comparison, so that the field is corrected even if the colour stays:
  // with 255 set, typing 300 shows 255 again and stores nothing.
  Numbers()[channel]->SetValueWithoutNotify(std::to_string(value));
  if (value == values_[channel]) return;
  Sliders()[channel]->SetValueWithoutNotify(float(value) / 255);
  SetValue(channel, value);
}

void ColorPicker::SetValue(int channel, int value) {
  values_[channel] = value;
  // All three channels are stored together, since the saved value is a whole colour; it is always
  // opaque.
  const Color color{values_[0] / 255.f, values_[1] / 255.f, values_[2] / 255.f, 1};
  SaveStore::SetNoteColor(NoteName(noteIndex_), color, selectedSlot_);
  RefreshNoteIcons();
}
