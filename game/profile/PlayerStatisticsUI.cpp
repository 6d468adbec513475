/*
 * Shows the statistics of this player or of another one. One's own come straight from the device;
 * another's are asked from the server, with a sign of waiting until the reply is there.
 * currentUserKey_ says whom the screen is about, and a reply for somebody else is dropped.
 */
#include "game/profile/PlayerStatisticsUI.h"

#include "engine/graphics/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/online/services/PlayerInfoServiceClient.h"
#include "game/profile/PlayerStatisticsSummary.h"
#include "game/save/PlayerStorage.h"

REGISTER(PlayerStatisticsUI);

// An empty key means that Open() hasn't named anybody yet: the screen then belongs to this player.
bool PlayerStatisticsUI::IsMine() const { return currentUserKey_.empty() || currentUserKey_ == Device().id; }

void PlayerStatisticsUI::Enable() {
  if (IsMine()) Show(PlayerStatisticsSummary::OfThisDevice());
}

void PlayerStatisticsUI::Open(const std::string& userKey, const std::string& playerName, Ref<Sprite> avatar) {
  const bool isAnother = userKey != currentUserKey_;
  // Set before the object is activated, because Enable() asks IsMine() and would otherwise judge
  // by the player before.
  currentUserKey_ = userKey;
  Object()->SetActive(true);
  // The same player again: what is shown, or on its way, stays, and no second request goes out.
  if (!isAnother) return;
  // Players choose their names, so tags in them are shown as text and don't change the look.
  playerNameTxt->richText = false;
  playerNameTxt->text = playerName;
  if (avatar) playerAvatarImg->sprite = avatar;
  busy->SetActive(false);  // nobody waits for the one before
  if (userKey != Device().id) LoadPlayerInfo();
}

void PlayerStatisticsUI::LoadPlayerInfo() {
  // Empties the lines first, or the numbers of the player before would stand under the new name.
  Show(PlayerStatisticsSummary({}));
  busy->SetActive(true);
  // Keeps the key of its request. If A is opened, then B, A's late reply finds B's key and changes
  // nothing, not even the waiting sign that is now B's.
  const auto show = [this, userKey = currentUserKey_](const GetPlayerInfoResponse& reply) {
    if (userKey != currentUserKey_) return;  // another player is open by now
    busy->SetActive(false);
    Show(PlayerStatisticsSummary(reply.board));
  };
  const auto fail = [this, userKey = currentUserKey_] {
    if (userKey != currentUserKey_) return;
    // A blank isn't empty, so IsMine() stays false, and Open() for the same player sees a
    // different key and loads again.
    currentUserKey_ = " ";  // nobody: the next try asks again
    busy->SetActive(false);
    ToastManager::Tell("Could not load the leaderboard, please try again later!");
  };
  PlayerInfoServiceClient::GetPlayerInfo(GetPlayerInfoRequest(currentUserKey_), Bind(show), Bind(fail));
}

void PlayerStatisticsUI::Show(const PlayerStatisticsSummary& summary) {
  // The player reads how to get there; of others nobody knows.
  const auto notYet = [this](const char* way) { return IsMine() ? Translated(way) : "???"; };
  const char* toPoints =
      PlayerStorage::HasPlayerName() ? "Sing a song well" : "Choose a name, then sing well";
  // Names of songs may be bare ids from the server, so tags in them aren't obeyed either.
  for (const Ref<Text>& label : {maxPPOfSongTxt, favoriteSongTxt}) label->richText = false;
  totalPPTxt->text = summary.totalPP ? std::to_string(summary.totalPP) : notYet(toPoints);
  maxPPOfSongTxt->text = summary.maxPPOfSong > 0
                             ? summary.maxPPSongName + " - " + std::to_string(summary.maxPPOfSong)
                             : notYet(toPoints);
  favoriteSongTxt->text = summary.favoriteSongValue > 0 ? summary.favoriteSongName : notYet("Play a song");
}
