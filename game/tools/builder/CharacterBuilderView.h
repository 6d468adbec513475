#pragma once

#include <functional>

#include "engine/core/Routine.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/play/music/BPMTick.h"
#include "game/singers/CharacterGif.h"

// Makes characters out of GIFs. Their record can be written as text or in a form; the character shows what it
// says.
class CharacterBuilderView : public BPMTick {
 public:
  // A record is saved under the name that stands here. One that is typed in the form comes here, too, and so does
  // that of a pasted record, unless the player has typed another.
  Ref<InputField> inputFieldId;
  Ref<InputField> inputFieldData;  // the record as JSON; what is saved is what stands here
  Ref<Text> statusText;
  Ref<CharacterGif> character;
  Ref<TextAsset> sampleData;  // to begin with
  Ref<SceneObject> tFloor;    // the character stands there
  float previewScale = 1;
  int animationIndex = 0;  // that is shown

  // ---- Who it plays: 0 the player's character, 1 the girlfriend, 2 the opponent ----
  int roleIndex = 0;
  std::vector<Ref<Sprite>> spritesIcon;
  Ref<Image> imgIconType;

  Ref<Image> imgIcon, imgIconDie, imgIconFull;
  Ref<Image> imgHealthBarColor;

  // ---- The form ----
  Ref<SceneObject> textRowTemplate;         // a heading
  Ref<SceneObject> inputRowTemplate;        // a whole row to type in
  Ref<SceneObject> inlineInputRowTemplate;  // a label, and a field for a number
  Ref<SceneObject> toggleRowTemplate;
  Ref<SceneObject> transformInputFieldHolder;

  void Start() override;
  void LateFrame() override;

  // ---- Buttons ----
  void OnUpdateButtonClick();  // shows what the text says
  void OnLoadButtonClick();
  void OnSaveButtonClick() { Save(); }  // also in place of the one who had this name
  void OnRemoveButtonClick();
  void UseThisCharacter();  // saves whoever is new, but never in place of somebody
  void OnSwitchCharacterType();
  void ResetCharacter();  // nobody plays any part
  void CharacterDataToJson();
  void LoadListCharacterDataIntoTextField();
  void OnLeftButtonClick() { ShowAnimation(-1); }
  void OnRightButtonClick() { ShowAnimation(1); }
  void RefreshCharacter();

  FIELDS_OF(BPMTick, inputFieldId, inputFieldData, statusText, character, sampleData, tFloor, previewScale,
            spritesIcon, imgIconType, imgIcon, imgIconDie, imgIconFull, imgHealthBarColor, textRowTemplate,
            inputRowTemplate, inlineInputRowTemplate, toggleRowTemplate, transformInputFieldHolder)
  ACTIONS(OnUpdateButtonClick, OnLoadButtonClick, OnSaveButtonClick, OnRemoveButtonClick, UseThisCharacter,
          OnSwitchCharacterType, ResetCharacter, CharacterDataToJson, LoadListCharacterDataIntoTextField,
          OnLeftButtonClick, OnRightButtonClick, RefreshCharacter)

 private:
  Vec3 floor_;              // where the character was put
  std::string textBefore_;  // as it was loaded or saved

  // A field of whatever record is being edited by then.
  template <class T>
  using Field = std::function<T&(CharacterGifData&)>;

  bool ReadRecord();  // from the text; says what is wrong with it
  void OnTextEdited();
  bool Save();  // says why it can't
  void SetRecord(CharacterGifData data);
  void Take(CharacterGifData data);  // one that is kept, or the sample, with its id and text
  void ClearForm();
  void ShowAnimation(int step);
  Routine<> ShowWhenLoaded(RoutineHandle<> loading);

  void AddHeading(const std::string& text);
  InputField* AddRow(const std::string& heading, const std::string& value);
  void AddText(const std::string& heading, Field<std::string> field);
  void AddNumber(const std::string& label, Field<float> field);
  void AddInteger(const std::string& label, Field<int> field);
  void AddColors(const std::string& heading, std::vector<int> CharacterGifData::*colors);
  InputField* AddInline(const std::string& label, InputContent content, const std::string& value);
  template <class Change>
  void OnEdit(InputField& input, Change change);
};
