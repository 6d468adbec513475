#include "game/profile/PlayerInfoController.h"

#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/image/ImageDownloader.h"
#include "game/online/Backend.h"

REGISTER(PlayerInfoController);

std::string PlayerInfoController::MakeCustomAvatarPath(const std::string& avatarId) {
  return Files::Data() + "/custom_avatars/" + avatarId + ".jpeg";
}

void PlayerInfoController::GetAvatarIcon(const std::string& avatarId,
                                         std::function<void(Ref<Sprite>)> onSuccess,
                                         std::function<void()> onFailed) {
  if (!avatarId.starts_with("custom"))
    return onSuccess(LevelController::ins->songData->GetCharacterIcon(avatarId));
  StartRoutine(DownloadAvatar(avatarId, std::move(onSuccess), std::move(onFailed)));
}

Routine<> PlayerInfoController::DownloadAvatar(std::string avatarId,
                                               std::function<void(Ref<Sprite>)> onSuccess,
                                               std::function<void()> onFailed) {
  Ref<TextureSprite> picture;
  if (Files::IsPlainName(avatarId) && !Backend().avatars.empty()) {
    const std::string url = Backend().avatars + "/avatars/" + Url::Escape(avatarId) + ".jpeg";
    auto download = ImageDownloader::DownloadImageCor(url, MakeCustomAvatarPath(avatarId));
    picture = co_await std::move(download);
  }
  if (picture) {
    onSuccess(picture);
  } else if (onFailed) {
    onFailed();
  }
}
