/*
 * Builds an icon and an inactive character for each saved character, one a frame so that the work
 * is spread. Each gets two pictures, read from the avatars folder or else rendered from the
 * character itself. What was made is remembered in lists, so that a reload can destroy it and
 * Destroy can unload the pictures.
 */
#include "game/loopmixer/maker/ListCharacterMakerLoader.h"

#include "engine/assets/Resources.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/storage/Files.h"
#include "game/basis/CommonUtil.h"
#include "game/foundation/image/RenderUtil.h"
#include "game/loopmixer/maker/CharacterMakerController.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"

REGISTER(ListCharacterMakerLoader);

// By its name alone: the player's folder may have moved since. What is lost or damaged is drawn anew.
static Sprite* PictureOf(const CharacterMakerController& singer, const std::string& path, bool isDark) {
  // Without a slash, rfind gives npos and npos + 1 wraps to 0, so "a/b.png" and "b.png" both give
  // "b.png".
  const auto kept = Files::Read(Files::Data() + "/avatars/" + path.substr(path.rfind('/') + 1));
  if (Sprite* picture = kept ? RenderUtil::DecodeSprite(*kept) : nullptr) return picture;
  constexpr int kSide = CharacterMakerController::kPictureSide;
  std::unique_ptr<Texture> drawn(RenderUtil::RenderToTexture(*singer.Object(), kSide, kSide));
  if (isDark) drawn = CharacterMakerController::Darker(*drawn);
  auto* picture = new TextureSprite;
  picture->Own(std::move(drawn));
  return picture;
}

void ListCharacterMakerLoader::Destroy() {
  for (const auto& picture : pictures_) Resources::Unload(picture.Get());
}

Routine<> ListCharacterMakerLoader::LoadListCharacterMaker(bool isDestroyOld,
                                                           std::function<void()> onComplete) {
  co_await NextFrame();
  // Without this step the old ones stay, and the whole saved list is added after them.
  if (isDestroyOld) {
    for (auto* made : {&icons_, &characters_}) {
      for (const auto& object : *made)
        if (object) DestroyNow(object.Get());
      made->clear();
    }
    for (const auto& picture : pictures_) Resources::Unload(picture.Get());
    pictures_.clear();
    co_await NextFrame();
  }
  for (const CharacterMakerData& data : CharacterMakerData::GetListCharacterMakerData()) {
    LoopCharacterIcon* icon = Instantiate(iconPrefab, container);
    CharacterMakerController* character = Instantiate(characterPrefab, Object());
    icon->character = character;
    // Comes before PictureOf, which may have to render this very object; it is switched off only
    // after both pictures exist.
    character->MakeCharacter(data);
    character->iconDie = PictureOf(*character, data.avatarPath, false);
    character->icon = PictureOf(*character, data.avatarSelectedPath, true);
    CommonUtil::SetLayerRecursively(character->Object(), "Map");
    character->customScale = {1.2f, 1.2f, 1.2f};
    character->Object()->SetActive(false);
    icons_.push_back(icon->Object());
    characters_.push_back(character->Object());
    pictures_.insert(pictures_.end(), {character->icon, character->iconDie});
    co_await NextFrame();
  }
  // Called even when nothing was saved, so it must hold a function: an empty one throws.
  onComplete();
}
