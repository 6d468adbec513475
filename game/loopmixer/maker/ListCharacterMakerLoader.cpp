#include "game/loopmixer/maker/ListCharacterMakerLoader.h"

#include "engine/assets/Resources.h"
#include "engine/graphics/Sprite.h"
#include "engine/storage/Files.h"
#include "game/basis/CommonUtil.h"
#include "game/foundation/image/RenderUtil.h"
#include "game/loopmixer/maker/CharacterMakerController.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"

REGISTER(ListCharacterMakerLoader);

// By its name alone: the player's folder may have moved since.
static Sprite* LoadPicture(const std::string& path) {
  return RenderUtil::LoadSprite(Files::Data() + "/avatars/" + path.substr(path.rfind('/') + 1));
}

void ListCharacterMakerLoader::Destroy() {
  for (const auto& picture : pictures_) Resources::Unload(picture.Get());
}

Routine<> ListCharacterMakerLoader::LoadListCharacterMaker(bool isDestroyOld,
                                                           std::function<void()> onComplete) {
  co_await NextFrame();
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
    character->MakeCharacter(data);
    CommonUtil::SetLayerRecursively(character->Object(), "Map");
    character->iconDie = LoadPicture(data.avatarPath);
    character->icon = LoadPicture(data.avatarSelectedPath);
    character->customScale = {1.2f, 1.2f, 1.2f};
    character->Object()->SetActive(false);
    icons_.push_back(icon->Object());
    characters_.push_back(character->Object());
    pictures_.insert(pictures_.end(), {character->icon, character->iconDie});
    co_await NextFrame();
  }
  onComplete();
}
