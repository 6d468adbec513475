#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/graphics/Sprite.h"
#include "game/basis/Singleton.h"

// Finds the pictures of players, and tells the server what this one has reached.
class PlayerInfoController : public Singleton<PlayerInfoController> {
 public:
  // An id that begins with "custom" is a picture of the player's own, which is downloaded once, and there as long
  // as somebody holds it. Any other is the face of a singer; without an id the first one.
  using OnAvatar = std::function<void(std::shared_ptr<Sprite>)>;
  void GetAvatarIcon(const std::string& avatarId, OnAvatar onSuccess, std::function<void()> onFailed = {});
  static std::string MakeCustomAvatarPath(const std::string& avatarId);

  // The statistics are younger than performance points. Once, they begin with the songs that earned some.
  void CheckAndUpdatePlayerStatisticsDataFromSongPPLeadeboard();
  // Once in each run, and only what is new. What the server didn't take goes out in the next one.
  void CheckAndUpdatePlayerInfoCloud();

 private:
  Routine<> DownloadAvatar(std::string avatarId, OnAvatar onSuccess, std::function<void()> onFailed);

  bool isUpdatePlayerInfoToCloud_ = false;
};

// On the hub.
class PlayerInfoUpdate : public Component {
 public:
  void Start() override { PlayerInfoController::Instance()->CheckAndUpdatePlayerInfoCloud(); }
};
