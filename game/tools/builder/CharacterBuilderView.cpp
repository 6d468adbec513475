/*
 * Edits one character record that is seen in three ways: as JSON text, as rows of a form and as
 * the character on show. The record in character->characterData stands between them. Text enters
 * through ReadRecord and SetRecord, which builds a new character, while an edit in the form
 * changes the record in place and writes the text anew. Take is for a record that is loaded or
 * saved: it also fills in the id and notes the text in textBefore_, by which unsaved work is
 * recognised. Saving and removing read the text first, so a faulty one stops them.
 */
#include "game/tools/builder/CharacterBuilderView.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/basis/DebugLog.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/characters/OwnCharacters.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/PlayerStorage.h"

REGISTER(CharacterBuilderView);

namespace {

using Singers = SelectedCharacterResource;

struct Role {
  const char* prefix;  // of stored keys
  const char* name;
  const SelectedCharacter& (Singers::*chosen)();
};
// In the order of roleIndex. The prefix makes the stored key: "GF-" gives "GF-InUseCharacter", the
// empty one plain "InUseCharacter".
constexpr Role kRoles[] = {{"", "BOYFRIEND", &Singers::Boyfriend},
                           {"GF-", "GIRLFRIEND", &Singers::Girlfriend},
                           {"OP-", "OPPONENT", &Singers::Opponent}};
// roleIndex runs as far as there are icons, so it is held within the three roles here.
const Role& RoleAt(int index) { return kRoles[std::clamp(index, 0, 2)]; }

// Whom the player has made for a part; none while somebody else has it.
std::optional<CharacterGifData> OwnSinger(const Role& role) {
  const Ref<CharacterResource> singer = (Singers::Instance()->*role.chosen)().resource;
  return singer && singer->IsGifCharacter() ? CharacterGifData::LoadById(singer->id) : std::nullopt;
}

// Others may need them, too: whoever was saved under a new name has those of the one before.
void DeletePictures(CharacterGifData data) {
  for (const Ref<CharacterResource>& other : OwnCharacters::LoadCharacterList()) {
    // `data` is a copy, so the record on show keeps its animations. If this one uses pictures A
    // and B and another character uses B, A alone is left to delete.
    std::erase_if(data.animations, [&](const GifAnimation& one) {
      return std::ranges::count(other->gifCharacterData.animations, one.url, &GifAnimation::url) > 0;
    });
    delete other.Get();
  }
  data.DeleteCachedGifs();
}

void Toast(const std::string& text) { ToastManager::Instance()->showToast(text); }

// Whoever ships with the game would never sing again.
bool WouldReplaceAnother(const std::string& id) {
  const auto* all = SelectedCharacterResource::Instance();
  const auto isThere = [&id](const auto& singers) { return singers && singers->Find(id); };
  // A record of the player's own under this id may be replaced, so it is asked for first.
  // Otherwise the id must be missing from all three lists; a list that isn't set counts as not
  // having it.
  return !CharacterGifData::LoadById(id) &&
         (isThere(all->boyfriends) || isThere(all->girlfriends) || isThere(all->opponents));
}

}  // namespace

// ---- The record --------------------------------------------------------------------------------------

void CharacterBuilderView::Start() {
  BPMTick::Start();
  inputFieldData->onEndEdit.Add(Bind([this](const std::string&) { OnTextEdited(); }));
  if (!spritesIcon.empty()) imgIconType->sprite = spritesIcon[size_t(roleIndex) % spritesIcon.size()];
  auto data = OwnSinger(RoleAt(roleIndex));
  // Without an own character in this role the sample is taken, and without a sample the record
  // that the character in the scene already has.
  if (!data) data = sampleData ? CharacterGifData::FromJson(sampleData->text) : character->characterData;
  Take(std::move(*data));
}

bool CharacterBuilderView::ReadRecord() {
  std::string error;
  auto data = CharacterGifData::FromJson(inputFieldData->Value(), error);
  if (!data) {
    Toast(Translated("This is no character record") + ": " + error);
    return false;
  }
  // Reached with a readable record only, so a fault leaves the character, the form and the id as
  // they were. An id that is already typed stays; an empty field gets that of the record.
  SetRecord(std::move(*data));
  if (inputFieldId->Value().empty()) inputFieldId->SetValue(character->characterData.id);
  return true;
}

// Before the form writes over it.
void CharacterBuilderView::OnTextEdited() {
  if (inputFieldData->Value() == character->characterData.ToJson()) return;  // it was only looked at
  // Has to be asked before ReadRecord, which replaces the record. If field and record both say
  // "bob" and the pasted text says "tim", the field becomes "tim"; had the player typed "rob", it
  // would stay "rob".
  const bool isNamed = inputFieldId->Value() != character->characterData.id;
  if (ReadRecord() && !isNamed) inputFieldId->SetValue(character->characterData.id);
}

// The rows of the form are those of the record before, and so are a singer's face and whatever else a record may
// leave open: each has a new one.
void CharacterBuilderView::SetRecord(CharacterGifData data) {
  // The new character needs the parent of the old one, so the old one is destroyed after that.
  // `data` comes by value because a reference into the old character would be left dangling by
  // then.
  SceneObject* before = character->Object();
  character = Instantiate(Resources::Load<CharacterGif>("Prefabs/bf-gif-prefab"), before->Parent());
  Remove(before);
  Add(character->Object());
  DestroyNow(before);
  character->characterData = std::move(data);
  ClearForm();
  // Rows take their values from the record, so they are built after it is in place, and just while
  // the form is open.
  if (transformInputFieldHolder->IsActive()) LoadListCharacterDataIntoTextField();
  RefreshCharacter();
}

void CharacterBuilderView::ClearForm() {
  // Goes through a copy of the list, as destroying a row changes the children of the holder.
  for (SceneObject* row : std::vector(transformInputFieldHolder->Children())) DestroyNow(row);
}

void CharacterBuilderView::Take(CharacterGifData data) {
  SetRecord(std::move(data));
  inputFieldId->SetValue(character->characterData.id);
  CharacterDataToJson();
  // ReadRecord and edits in the form leave this alone, so any difference from the text means work
  // that isn't saved.
  textBefore_ = inputFieldData->Value();
}

void CharacterBuilderView::OnUpdateButtonClick() { ReadRecord(); }

void CharacterBuilderView::OnLoadButtonClick() {
  if (auto data = CharacterGifData::LoadById(inputFieldId->Value())) return Take(std::move(*data));
  Toast(Translated("There is no such character"));
}

bool CharacterBuilderView::Save() {
  if (!ReadRecord()) return false;
  CharacterGifData data = character->characterData;
  // The id field wins over the id in the text: a record of "bob" with "rob" in the field is saved
  // as "rob". This changes a copy, so if saving fails the character on show keeps its own id.
  const std::string id = data.id = inputFieldId->Value();
  if (WouldReplaceAnother(id) || !data.Save()) {
    Toast(Translated("It can't be saved under this name"));
    return false;
  }
  // Puts the new id into the text as well, and makes it the state that counts as saved.
  Take(std::move(data));
  OwnCharacters::AddNewCharacter(id);
  SelectedCharacterResource::Instance()->ResetSelectedCharacter();  // it may be in use
  Toast(Translated("Character saved") + ": " + id);
  return true;
}

void CharacterBuilderView::OnRemoveButtonClick() {
  if (!ReadRecord()) return;
  const std::string id = inputFieldId->Value();
  // Goes before DeletePictures, which spares the pictures of everyone on the list: while this
  // character was still on it, its own would be spared too.
  OwnCharacters::RemoveCharacter(id);
  DeletePictures(character->characterData);
  // Where no record of the player's own has this id, the roles are left alone, for then the name
  // in use belongs to somebody else.
  const bool isOwn = CharacterGifData::LoadById(id).has_value();
  for (const Role& role : kRoles)  // the usual ones sing again
    if (isOwn && PlayerStorage::GetInUse(role.prefix, "") == id)
      Preferences::Delete(std::string(role.prefix) + "InUseCharacter");
  SelectedCharacterResource::Instance()->ResetSelectedCharacter();
  RefreshCharacter();  // from what is left
  Toast(Translated("Character removed") + ": " + id);
}

void CharacterBuilderView::CharacterDataToJson() {
  inputFieldData->SetValue(character->characterData.ToJson());
}

// ---- Who it plays ------------------------------------------------------------------------------------

void CharacterBuilderView::UseThisCharacter() {
  const std::string name = inputFieldId->Value();
  if (name.empty()) return Toast(Translated("Please input character id"));
  // A text equal to the record stored under its id needs no saving. Anything else is new or
  // changed: it is saved if its name is free, and otherwise the player is sent to Save, which may
  // replace.
  const auto kept = CharacterGifData::LoadById(character->characterData.id);
  if (!kept || kept->ToJson() != inputFieldData->Value()) {  // it was only tried out
    if (CharacterGifData::LoadById(name))
      return Toast(TextUtil::Fill(Translated("{0} exists already. Save replaces it"), {name}));
    if (!Save()) return;
  }
  // Read again from the record, since Save may have put another one in place.
  const std::string id = character->characterData.id;
  OwnCharacters::AddNewCharacter(id);  // they may have been removed before
  PlayerStorage::SetInUse(RoleAt(roleIndex).prefix, id);
  SelectedCharacterResource::Instance()->ResetSelectedCharacter();
  const std::string role = Translated(RoleAt(roleIndex).name);
  Toast(TextUtil::Fill(Translated("Character changed to {0} as {1}"), {id, role}));
}

void CharacterBuilderView::OnSwitchCharacterType() {
  // Goes round by the number of icons: with three, 0, 1, 2 and then 0 again.
  roleIndex = roleIndex + 1 < int(spritesIcon.size()) ? roleIndex + 1 : 0;
  imgIconType->sprite = spritesIcon[size_t(roleIndex)];
  if (inputFieldData->Value() != textBefore_) return;  // who isn't saved yet may be meant for it
  // If the new role has no character of the player's own, the one on show stays.
  if (auto data = OwnSinger(RoleAt(roleIndex))) Take(std::move(*data));
}

void CharacterBuilderView::ResetCharacter() {
  // Stores an empty id for each role, whereas OnRemoveButtonClick deletes the key.
  for (const Role& role : kRoles) PlayerStorage::SetInUse(role.prefix, "");
  SelectedCharacterResource::Instance()->ResetSelectedCharacter();
}

// ---- The character on show ---------------------------------------------------------------------------

void CharacterBuilderView::RefreshCharacter() {
  // Ends a ShowWhenLoaded that still waits for an earlier load or for its message, so that it
  // can't speak for a record that has been replaced.
  StopRoutines();
  StartRoutine(ShowWhenLoaded(character->RefreshGif()));
}

Routine<> CharacterBuilderView::ShowWhenLoaded(RoutineHandle<> loading) {
  co_await loading;
  const auto show = [](const Ref<Image>& image, const Ref<Sprite>& sprite) {
    if (!image) return;
    image->sprite = sprite;
    // A record without this picture hides the image, or the face of the character before would
    // stay.
    image->Object()->SetActive(bool(sprite));
  };
  show(imgIcon, character->icon);
  show(imgIconDie, character->iconDie);
  show(imgIconFull, character->iconFull);
  if (imgHealthBarColor) imgHealthBarColor->color = character->healthBarColor;
  character->Object()->SetLocalScale(previewScale * character->characterSelectionScale);
  character->SetPosition(tFloor->Position());
  // Step 0 plays the current animation again and brings the index into the range of the new
  // record.
  ShowAnimation(0);
  if (character->faults.empty()) co_return;
  co_await RealSeconds(2.5f);  // until it was read that the character is saved
  // One fault is told, the first, even if there are more.
  const auto& [address, fault] = *character->faults.begin();
  Toast(TextUtil::Fill(Translated(fault), {address}));
}

// The floor moves with the window.
void CharacterBuilderView::LateFrame() {
  // Placed again when the floor has moved, not in every frame.
  if (tFloor->Position() == floor_) return;
  floor_ = tFloor->Position();
  character->SetPosition(floor_);
}

void CharacterBuilderView::ShowAnimation(int step) {
  const int count = int(character->characterData.animations.size());
  if (count == 0) return statusText->text.clear();
  // Adding count keeps the left side from going below zero, where % would give a negative index:
  // from 0 one step back among 5 is (0 - 1 + 5) % 5 = 4. An index left from a longer record wraps
  // as well: 6 among 4 becomes 2.
  animationIndex = (animationIndex + step + count) % count;
  const std::string& name = character->characterData.animations[size_t(animationIndex)].name;
  character->SetTrigger(name);
  statusText->text = std::to_string(animationIndex + 1) + ". " + Translated(name);
}

// ---- The form ----------------------------------------------------------------------------------------

void CharacterBuilderView::LoadListCharacterDataIntoTextField() {
  ClearForm();
  using Data = CharacterGifData;
  const auto pair = [](std::vector<float> Data::*list, size_t i) {
    return [list, i](Data& data) -> float& {
      // A list that hasn't exactly two numbers becomes 0, 0 as soon as it is asked for. Typing X
      // into an empty one therefore also sets Y to 0.
      if ((data.*list).size() != 2) (data.*list).assign(2, 0);
      return (data.*list)[i];
    };
  };
  OnEdit(*AddRow("Id", character->characterData.id), [this](Data& data, const std::string& typed) {
    // The id field follows when the id was really changed, so leaving this row untouched keeps a
    // name typed there.
    if (typed != data.id) inputFieldId->SetValue(data.id = typed);
  });
  AddText("Health Icon", [](Data& data) -> std::string& { return data.health_icon_url; });
  AddText("Health Die Icon", [](Data& data) -> std::string& { return data.health_icon_die_url; });
  AddHeading("Foot Position");
  AddNumber("X", pair(&Data::footPosition, 0));
  AddNumber("Y", pair(&Data::footPosition, 1));

  SceneObject* toggleRow = Instantiate(toggleRowTemplate, transformInputFieldHolder);
  toggleRow->GetInChildren<Text>(true)->text = Translated("Is Boyfriend");
  auto* toggle = toggleRow->GetInChildren<Toggle>(true);
  // The toggle takes the record's value silently, as this is no edit by the player.
  toggle->SetOnWithoutNotify(character->characterData.is_boyfriend);
  toggle->onChange.Add(Bind([this](bool isOn) {
    character->characterData.is_boyfriend = isOn;
    CharacterDataToJson();
  }));

  AddColors("Health Bar Colors", &Data::healthbar_colors);
  AddColors("Miss Colors", &Data::miss_colors);
  AddHeading("Camera Position");
  AddNumber("X", pair(&Data::camera_position, 0));
  AddNumber("Y", pair(&Data::camera_position, 1));
  AddNumber("Sing Duration", [](Data& data) -> float& { return data.sing_duration; });
  AddNumber("Scale", [](Data& data) -> float& { return data.scale; });
  AddNumber("Speed", [](Data& data) -> float& { return data.speed; });
  AddInteger("Dance Every Num Beats", [](Data& data) -> int& { return data.danceEveryNumBeats; });
  for (size_t i = 0; i < character->characterData.animations.size(); ++i) {
    // A hold that the game has added changes with the note that it is made from.
    if (character->characterData.animations[i].isAdded) continue;
    // Holds the index and the field rather than a reference, so each edit looks up the animation
    // in the record of that moment. The index stays right because SetRecord throws the rows away
    // with the old record.
    const auto of = [i](auto GifAnimation::*field) {
      return [ i, field ](Data & data) -> auto& { return data.animations[i].*field; };
    };
    AddText(character->characterData.animations[i].name, of(&GifAnimation::url));
    AddNumber("Speed", of(&GifAnimation::speed));
    AddNumber("Scale", of(&GifAnimation::scale));
    AddNumber("X Offset", of(&GifAnimation::xOffset));
    AddNumber("Y Offset", of(&GifAnimation::yOffset));
  }
}

void CharacterBuilderView::AddHeading(const std::string& text) {
  Instantiate(textRowTemplate, transformInputFieldHolder)->GetInChildren<Text>(true)->text = Translated(text);
}

// What was typed goes into the record, and from there into the text that is saved.
template <class Change>
void CharacterBuilderView::OnEdit(InputField& input, Change change) {
  // `change` is copied into the listener, which lives on after this call. The text is updated but
  // the character isn't loaded again; that waits for the next RefreshCharacter.
  input.onEndEdit.Add(Bind([this, change](const std::string& typed) {
    change(character->characterData, typed);
    CharacterDataToJson();
  }));
}

InputField* CharacterBuilderView::AddRow(const std::string& heading, const std::string& value) {
  AddHeading(heading);
  auto* input = Instantiate(inputRowTemplate, transformInputFieldHolder)->GetInChildren<InputField>(true);
  // Set before the caller adds its listener with OnEdit, so filling the row doesn't count as
  // typing. AddInline keeps the same order.
  input->SetValue(value);
  return input;
}

void CharacterBuilderView::AddText(const std::string& heading, Field<std::string> field) {
  OnEdit(*AddRow(heading, field(character->characterData)),
         [field](CharacterGifData& data, const std::string& typed) { field(data) = typed; });
}

InputField* CharacterBuilderView::AddInline(const std::string& label, InputContent content,
                                            const std::string& value) {
  SceneObject* row = Instantiate(inlineInputRowTemplate, transformInputFieldHolder);
  row->GetInChildren<Text>(true)->text = Translated(label);
  auto* input = row->GetInChildren<InputField>(true);
  input->contentType = content;
  input->SetValue(value);
  return input;
}

void CharacterBuilderView::AddNumber(const std::string& label, Field<float> field) {
  CharacterGifData shown = character->characterData;  // a copy: the field adds what the record leaves open
  InputField* input = AddInline(label, InputContent::Decimal, ToText(field(shown)));
  OnEdit(*input, [field](CharacterGifData& data, const std::string& typed) {
    // Text that is no number leaves the record as it was. AddInteger does likewise.
    if (const auto number = ParseFloat(typed)) field(data) = *number;
  });
}

void CharacterBuilderView::AddInteger(const std::string& label, Field<int> field) {
  InputField* input =
      AddInline(label, InputContent::Integer, std::to_string(field(character->characterData)));
  OnEdit(*input, [field](CharacterGifData& data, const std::string& typed) {
    if (const auto number = ParseInt(typed)) field(data) = *number;
  });
}

void CharacterBuilderView::AddColors(const std::string& heading, std::vector<int> CharacterGifData::*colors) {
  AddHeading(heading);
  // There are as many rows as the list has numbers, so an empty list shows its heading alone and
  // can't be filled from the form. Each row changes the number at its own place.
  for (size_t i = 0; i < (character->characterData.*colors).size(); ++i)
    AddInteger(i == 0   ? "Red"
               : i == 1 ? "Green"
                        : "Blue",
               [colors, i](CharacterGifData& data) -> int& { return (data.*colors)[i]; });
}
