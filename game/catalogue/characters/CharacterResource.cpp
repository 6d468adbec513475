/*
 * Answers questions about a catalogue character and gets its template from the right source. Load,
 * IsDownloaded and DeleteDownloadedAsset all test for a GIF character first and for a cloud
 * address second; they must keep that order to agree on where a character comes from. A GIF
 * template is built here, kept with the text it was made from, and unloaded by the destructor.
 */
#include "game/catalogue/characters/CharacterResource.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneFile.h"
#include "engine/storage/JsonFields.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/packs/ObjectSource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/Labels.h"
#include "game/save/SaveStore.h"

REGISTER_FOR_PACKS(CharacterResource);
REGISTER(EmptyCharacterResource);

// "default-bf" as "Default-bf".
static std::string Capitalized(const std::string& id) {
  // Cut by code points, since a first character of several UTF-8 bytes would be torn apart
  // otherwise. The empty id is handled separately because substr(1) throws on an empty string.
  const std::u32string letters = ToCodePoints(id);  // players also begin with a smiling face
  return id.empty() ? "" : ToUpper(ToUtf8(letters.substr(0, 1))) + ToUtf8(letters.substr(1));
}

std::string CharacterResource::GetDisplayName() const {
  return Name.empty() ? Capitalized(id) : TranslatedName(Name);
}

Ref<Sprite> CharacterResource::Icon() const {
  // The sprite wins; the renderer is asked only without one, and with neither the result is empty.
  return iconSprite || !iconRenderer ? iconSprite : iconRenderer->sprite;
}

bool CharacterResource::IsAvaiable() const {
  // While there is no LevelController, a character tied to an event counts as unavailable.
  return avaiableInEventId.empty() ||
         (LevelController::ins && LevelController::ins->eventService.FindActiveEvent(avaiableInEventId));
}

std::vector<Ref<BaseSkill>> CharacterResource::Skills() const {
  return GameConfig::ENABLE_CHARACTER_SKILL < 1 ? std::vector<Ref<BaseSkill>>{} : skills;
}

// Voices are on until the player turns them off, separately for each id.
bool CharacterResource::IsVoiceEnabled() const { return Preferences::GetInt("CharacterVoice" + id, 1) > 0; }
void CharacterResource::SetVoiceEnabled(bool enabled) const {
  Preferences::SetInt("CharacterVoice" + id, enabled ? 1 : 0);
}

// ---- Its template ----

static UrlBundleObjectSource InCloud(const CharacterResource& resource) {
  // IsDownloaded and Load both use this, so they look for the same bundle under the same expiry
  // hours.
  return {resource.cloudAssetUrl, resource.id, false, true, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA};
}

bool CharacterResource::IsDownloaded() const {
  if (IsGifCharacter()) return gifCharacterData.IsDownloaded();
  if (!cloudAssetUrl.empty()) return InCloud(*this).IsCached();
  return SaveStore::isDebugMode || Resources::Exists(prefabFolder + "/" + id);
}

Routine<Ref<SceneObject>> CharacterResource::Load() {
  DebugLog::Log("is gif character : " + ToText(IsGifCharacter()) + " id: " + gifCharacterData.id);
  if (IsGifCharacter()) co_return GifTemplate();
  ObjectLoadChain chain;
  if (!cloudAssetUrl.empty()) {
    // With a cloud address no shipped source joins the chain, so a failed download doesn't fall
    // back on one.
    chain.AddSource<UrlBundleObjectSource>(InCloud(*this));
  } else {
    if (SaveStore::isDebugMode)
      chain.AddSource<StreamingAssetsObjectSource>(
          StreamingAssetsObjectSource::FromAssetPath(assetBundleFilePath, id));
    chain.AddSource<DeliveryPackObjectSource>(assetBundleFilePath, id);
    chain.AddSource<ResourcesObjectSource>(prefabFolder + "/" + id);
  }
  const Ref<Referable> loaded = co_await chain.LoadRoutine();
  co_return Ref<SceneObject>(LoadedAs<SceneObject>(loaded));
}

// One of its own, since each has another record.
Ref<SceneObject> CharacterResource::GifTemplate() {
  DebugLog::Log("Load gif character: " + id);
  const Json record = Json::Object({{"characterData", ToJson(gifCharacterData)}});
  const std::string text =
      Json::Object({{"from", "Prefabs/bf-gif-prefab"}, {"name", id}, {"CharacterGif", record}}).Print();
  // The printed record serves as the key: an unchanged one returns the same template, while a new
  // scale, say, changes the text, and the old template is unloaded before another is made.
  if (gifTemplate_ && gifTemplateText_ == text) return gifTemplate_;
  if (gifTemplate_) Resources::Unload(gifTemplate_.Get());
  gifTemplateText_ = text;
  return gifTemplate_ = MakeTemplate(Resources::Library(), text, id);
}

CharacterResource::~CharacterResource() {
  if (gifTemplate_) Resources::Unload(gifTemplate_.Get());
}

void CharacterResource::DeleteDownloadedAsset() const {
  if (IsGifCharacter()) {
    gifCharacterData.DeleteCachedGifs();
  } else if (!cloudAssetUrl.empty()) {
    DeleteCachedFile();
  }
}

Ref<CharacterResource> CharacterResource::FromGifData(CharacterGifData data, bool isGirlfriendOnly) {
  if (isGirlfriendOnly)
    std::erase_if(data.animations, [](const GifAnimation& animation) {
      // Lower case lets "Sing0" and "singLeft" both match. "Idle" and "danceLeft" stay, and with
      // "Sing0" gone isGFOnly is true of the result.
      const std::string name = ToLower(animation.name);
      return name.find("sing") != name.npos || name.find("miss") != name.npos;
    });
  auto* resource = new CharacterResource;
  resource->id = data.id;
  resource->Name = Capitalized(data.id);
  // Moved last, since the id and the name are read from `data` above.
  resource->gifCharacterData = std::move(data);
  return resource;
}
