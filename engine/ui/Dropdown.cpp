/*
 * Keeps the chosen index and shows it in the caption, and opens a list to choose from. Open covers
 * the root canvas with a catcher, and moves the list onto a stand within it that copies the
 * control's place. Close takes the list back and removes the catcher, whose existence is also the
 * mark of being open.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

REGISTER(Dropdown);

static Ref<Dropdown> opened;

Dropdown* Dropdown::Opened() { return opened.Get(); }

// ---- Choice ------------------------------------------------------------------------------------------

void Dropdown::SetValue(int index) {
  const int before = value_;
  SetValueWithoutNotify(index);
  // Compared after clamping: with three options and the last one chosen, SetValue(7) notifies
  // nobody.
  if (value_ != before) onChange.Invoke(value_);
}

void Dropdown::SetValueWithoutNotify(int index) {
  // The inner max keeps the range valid without options, when the index becomes 0.
  value_ = std::clamp(index, 0, std::max(0, int(options.size()) - 1));
  ShowOption(options.empty() ? DropdownOption{} : options[value_], caption.Get(), captionPicture.Get());
}

void Dropdown::ShowOption(const DropdownOption& option, Text* text, Image* picture) const {
  if (text) text->text = option.text;
  if (!picture) return;
  picture->sprite = option.picture;
  picture->Object()->SetActive(bool(option.picture));
}

void Dropdown::AddOptions(const std::vector<std::string>& texts) {
  for (const std::string& text : texts) options.push_back({text, {}});
  // Shows the choice anew, since the first options may just have arrived.
  SetValueWithoutNotify(value_);
}

// ---- List --------------------------------------------------------------------------------------------

void Dropdown::Open() {
  Canvas* canvas = Canvas::Of(*Object());
  // Opening twice would leave a second catcher behind.
  if (IsOpen() || !list || !row || !canvas || !IsInteractable()) return;
  catcher_ = SceneObject::Make("Catcher", canvas->Object());
  UiRect::Of(*catcher_).Fill();
  // Invisible, but it still takes input: a tap beside the list lands here and closes it.
  catcher_->Add<Image>()->color = {0, 0, 0, 0};
  catcher_->Add<Button>()->onClick.Add(Bind([this] { Close(); }));

  // The row is only a pattern; AddRow switches its copies on one by one.
  row->SetActive(false);
  for (int i = 0; i < int(options.size()); ++i) AddRow(i);
  list->SetParent(MakeStand(), false);
  list->SetActive(true);
  opened = this;
}

SceneObject* Dropdown::MakeStand() {
  SceneObject* stand = SceneObject::Make("Stand", catcher_.Get());
  UiRect& rect = UiRect::Of(*stand);
  const UiRect& own = UiRect::Of(*Object());
  rect.SetPivot(own.Pivot());
  rect.SetSize(own.Size());
  stand->SetPosition(Object()->Position());
  return stand;
}

void Dropdown::AddRow(int index) {
  SceneObject* copy = Instantiate(row.Get(), row->Parent());
  rows_.push_back(copy);
  SceneObject* picture = copy->Find("Picture");
  ShowOption(options[index], copy->GetInChildren<Text>(true), picture ? picture->Get<Image>() : nullptr);
  copy->SetActive(true);
  copy->GetOrAdd<Button>()->onClick.Add(Bind([this, index] {
    // Closes first, so that listeners of onChange find the list closed and can open another.
    Close();
    SetValue(index);
  }));
}

void Dropdown::Close() {
  if (!IsOpen()) return;
  opened = nullptr;
  if (list) {
    list->SetActive(false);
    // The list hangs below the catcher and would be destroyed with it if it stayed there.
    list->SetParent(Object(), false);
  }
  for (const auto& copy : std::exchange(rows_, {})) DestroyLater(copy.Get());
  DestroyLater(std::exchange(catcher_, {}).Get());
}

// Last in the frame: to others with the same key it is still open.
void Dropdown::LateFrame() {
  if (Input::IsKeyDown("escape")) Close();
}

void Dropdown::Disable() {
  Control::Disable();
  // An open list hangs below the canvas, not the control, and so wouldn't vanish with it.
  Close();
}
