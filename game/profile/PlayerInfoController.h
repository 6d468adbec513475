#pragma once

#include <functional>
#include <string>

#include "engine/graphics/Sprite.h"
#include "game/basis/Singleton.h"

// Finds the pictures of players.
class PlayerInfoController : public Singleton<PlayerInfoController> {
 public:
  // An id that begins with "custom" is a picture of the player's own, which is downloaded once. Any other is
  // the face of a singer; without an id the first one.
  void GetAvatarIcon(const std::string& avatarId, std::function<void(Ref<Sprite>)> onSuccess,
                     std::function<void()> onFailed = {});
  static std::string MakeCustomAvatarPath(const std::string& avatarId);

 private:
  Routine<> DownloadAvatar(std::string avatarId, std::function<void(Ref<Sprite>)> onSuccess,
                           std::function<void()> onFailed);
};
