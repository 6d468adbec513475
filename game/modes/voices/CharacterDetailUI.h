#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/catalogue/characters/CharacterResource.h"
#include "game/singers/CharacterConfig.h"

class CharacterTestSongUI;
class CharacterVoiceButton;
class SelectMode;

// The songs with which a character can be tried out.
class CharacterDetailUI : public Component {
 public:
  static inline Ref<CharacterDetailUI> ins;

  int charId = -1;
  Ref<Image> icon;
  Ref<Text> nameText;
  Ref<CharacterVoiceButton> voiceButton;
  Ref<SceneObject> container;
  Ref<SceneObject> listSongContainer;
  Ref<CharacterTestSongUI> songUITemplate;
  Ref<SelectMode> selectMode;  // the difficulty for all songs; ratings are shown for it

  void Wake() override { ins = this; }
  void Start() override;
  void Show(int index, const CharacterData& data);
  void Hide();

  FIELDS(icon, nameText, voiceButton, container, listSongContainer, songUITemplate, selectMode)
  ACTIONS(Hide)

 private:
  std::unique_ptr<CharacterResource> shown_;
};
