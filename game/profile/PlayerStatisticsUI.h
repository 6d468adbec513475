#pragma once

#include <string>

#include "engine/scene/Component.h"

class Image;
class Sprite;
class Text;
struct PlayerStatisticsSummary;

// What a player has reached: this device's own, from what it knows itself, until another one is opened.
class PlayerStatisticsUI : public Component {
 public:
  Ref<Text> totalPPTxt, maxPPOfSongTxt, favoriteSongTxt;

  // ---- Where others are opened ----
  Ref<Text> playerNameTxt;
  Ref<Image> playerAvatarImg;
  Ref<SceneObject> busy;

  void Enable() override;
  void Open(const std::string& userKey, const std::string& playerName, Ref<Sprite> avatar);

  FIELDS(totalPPTxt, maxPPOfSongTxt, favoriteSongTxt, playerNameTxt, playerAvatarImg, busy)

 private:
  bool IsMine() const;
  void LoadPlayerInfo();
  void Show(const PlayerStatisticsSummary& summary);

  std::string currentUserKey_;
};
