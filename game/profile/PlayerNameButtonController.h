/*
 * Declares the component between the player's stored name and picture and the two popups that
 * change them. It reads the name at each enabling and asks for the picture once, in Start().
 */
#pragma once

#include <memory>

#include "engine/scene/Component.h"

class Image;
class PlayerNamePopup;
class SelectPlayerAvatarPopup;
class Sprite;
class Text;

// The player's name and picture; each opens what changes it.
class PlayerNameButtonController : public Component {
 public:
  Ref<PlayerNamePopup> playerNamePopup;
  Ref<Text> playerName;
  Ref<SelectPlayerAvatarPopup> selectPlayerAvatarPopup;
  Ref<Image> playerAvatarImg;  // may be missing

  void Enable() override;
  void Start() override;
  void OnPlayerNameEdittingButtonClicked();
  void OpenSelectPlayerAvatarPopup();

  FIELDS(playerNamePopup, playerName, selectPlayerAvatarPopup, playerAvatarImg)
  ACTIONS(OnPlayerNameEdittingButtonClicked, OpenSelectPlayerAvatarPopup)

 private:
  // Keeps a downloaded picture alive while playerAvatarImg shows it.
  std::shared_ptr<Sprite> avatar_;
};
