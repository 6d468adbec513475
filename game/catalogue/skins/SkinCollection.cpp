/*
 * Describes each kind of skin by its paths, stored-key prefix, default and switches, and finds
 * single skins in a catalogue. The keepers in SelectedSkins.cpp read these descriptions and so
 * share one way of loading. The id in use comes from PlayerStorage, and Find turns such an id into
 * a catalogue entry.
 */
#include "game/catalogue/skins/SkinCollection.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Unicode.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/PlayerStorage.h"

REGISTER_FOR_PACKS(CustomObjectResource);
REGISTER_FOR_PACKS(CustomObjectCollection);

// Notes leave out the last member, the switch, so IsEnabled is always true for them.
const SkinKind SkinKind::Note{"notes/ListNoteResourceCollection",
                              "listnoteresourcecollection",
                              "notes/",
                              &GameConfig::NOTE_CLOUD_URL,
                              "NOTE-",
                              PlayerStorage::DEFAULT_NOTE};
// The values go by position, and most are plain strings, so two that are swapped would still
// compile. The address and the switch are pointers into GameConfig: a value that changes there
// later is seen at the next read. With a switch of 0, HasCustom is false even if the player has
// picked another skin.
const SkinKind SkinKind::HealthBar{"healthbars/HealthBarResourceCollection",
                                   "healthbarresourcecollection",
                                   "healthbars/items/",
                                   &GameConfig::HEALTHBAR_CLOUD_URL,
                                   "healthbar-",
                                   PlayerStorage::DEFAULT_HEALTH_BAR,
                                   &GameConfig::CUSTOM_HEALTH_BAR_ENABLE};
const SkinKind SkinKind::TouchEffect{"toucheffects/TouchEffectResourceCollection",
                                     "toucheffectresourcecollection",
                                     "toucheffects/items/",
                                     &GameConfig::TOUCH_EFFECT_CLOUD_URL,
                                     "toucheffect-",
                                     PlayerStorage::DEFAULT_TOUCH_EFFECT,
                                     &GameConfig::CUSTOM_TOUCH_EFFECT_ENABLE};
const SkinKind SkinKind::ComboText{"combotexts/ComboTextResourceCollection",
                                   "combotextresourcecollection",
                                   "combotexts/items/",
                                   &GameConfig::COMBO_TEXT_EFFECT_CLOUD_URL,
                                   "combotext-",
                                   PlayerStorage::DEFAULT_COMBO_TEXT,
                                   &GameConfig::CUSTOM_COMBO_TEXT_ENABLE};
// The hyphen keeps this prefix apart from the one of ComboText: "combotext-" is not the beginning
// of "combotexteachturn-".
const SkinKind SkinKind::ComboTextEachTurn{"ComboTextEachTurns/ComboTextEachTurnResourceCollection",
                                           "combotextresourcecollection",
                                           "ComboTextEachTurns/items/",
                                           &GameConfig::COMBO_TEXT_EACH_TURN_CLOUD_URL,
                                           "combotexteachturn-",
                                           PlayerStorage::DEFAULT_COMBO_TEXT_EACH_TURN,
                                           &GameConfig::CUSTOM_COMBO_TEXT_EACH_TURN_ENABLE};
const SkinKind SkinKind::CountDownStartGame{"countdownstartgame/CountDownStartGameResourceCollection",
                                            "countdownstartgameresourcecollection",
                                            "countdownstartgame/items/",
                                            &GameConfig::COUNT_DOWN_START_GAME_CLOUD_URL,
                                            "countdown-",
                                            PlayerStorage::DEFAULT_COUNT_DOWN_START_GAME,
                                            &GameConfig::COUNT_DOWN_START_GAME_ENABLE};

// The base class gives the name, which is translated anew at each call, so nothing is stored that
// a change of language would make stale.
std::string CustomObjectResource::GetDisplayName() const {
  return Translated(CharacterResource::GetDisplayName());
}

// Empty entries are skipped. If two ids differ only in case, such as "Neon" and "neon", the
// earlier entry wins for either spelling.
Ref<CustomObjectResource> CustomObjectCollection::Find(const std::string& id) const {
  for (const auto& skin : collection)
    if (skin && ToLower(skin->id) == ToLower(id)) return skin;
  return nullptr;
}

// HasCustom compares this result with `defaultId` exactly, case included, unlike Find. An id that
// equals the default means the game's own look, and LoadInUse then loads nothing.
std::string SkinKind::InUseId() const { return PlayerStorage::GetInUse(prefix, defaultId); }
