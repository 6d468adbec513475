#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/ui/ScrollList.h"

class Image;

struct PlayerAvatarData {
  std::string id;
  Ref<Sprite> sprite;
};

// A picture that the player can choose.
class PlayerAvatarItem : public Component {
 public:
  std::string id;
  Ref<Image> avatarImg;
  Ref<Image> borderImg;  // yellow around the chosen one
  Ref<SceneObject> selectButton;

  void SetInfo(const PlayerAvatarData& data);
  void OnClickSelectAvatar();

  FIELDS(avatarImg, borderImg, selectButton)
  ACTIONS(OnClickSelectAvatar)
};

// Some of them, side by side.
class PlayerAvatarRowItem : public ScrollCell {
 public:
  std::vector<Ref<PlayerAvatarItem>> playerAvatarItems;

  void SetData(std::vector<PlayerAvatarData> entries);
  void RefreshCellView() override;

  FIELDS(playerAvatarItems)

 private:
  std::vector<PlayerAvatarData> entries_;
};
