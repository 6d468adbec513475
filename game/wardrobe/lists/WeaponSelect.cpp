/*
 * Lists the weapons in the wardrobe, previews one in a singer's hand, and keeps in Preferences
 * which are unlocked and which is in use. The name of a weapon's template is its id throughout:
 * ListEntries puts it in the entry, WeaponOf finds the template again by it, and the stored keys
 * and values are built from it. A renamed template therefore loses what was stored for it.
 */
#include "game/wardrobe/lists/WeaponSelect.h"

#include <algorithm>

#include "engine/graphics/SpriteRenderer.h"
#include "engine/storage/Preferences.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(WeaponProperty);
REGISTER(PlayerProperty);
REGISTER(WeaponSelect);

std::string WeaponProperty::weaponName() const {
  std::string name = Object()->name;
  // Works on a copy, so the id keeps its hyphens: "fire-axe" is shown as "fire axe" but stored as
  // "fire-axe".
  std::ranges::replace(name, '-', ' ');
  return name;
}

std::vector<SelectEntry> WeaponSelect::ListEntries() {
  std::vector<SelectEntry> entries;
  for (const Ref<WeaponProperty>& weapon : weapons)
    entries.push_back({.id = weapon->Object()->name,
                       .name = Translated(weapon->weaponName()),
                       .description = Translated(weapon->description),
                       .sprite = weapon->GetInChildren<SpriteRenderer>(true)->sprite});
  return entries;
}

const WeaponProperty* WeaponSelect::WeaponOf(const SelectEntry& entry) const {
  for (const Ref<WeaponProperty>& weapon : weapons)
    if (weapon->Object()->name == entry.id) return weapon.Get();
  return nullptr;
}

Routine<Ref<SceneObject>> WeaponSelect::ShowPreviewRoutine(SelectEntryPtr entry) {
  const Ref<SceneObject> bearer = PlacePreview(player->Object());
  // Read from the placed object, not from player, so that the weapon hangs on the hand that is on
  // show.
  const auto& hand = *bearer->Get<PlayerProperty>();
  bearer->SetLocalPosition(hand.offsetPosition);
  bearer->SetLocalScale(hand.scale);
  const WeaponProperty& weapon = *WeaponOf(*entry);
  SceneObject* held = Instantiate(weapon.Object(), hand.weaponHolder.Get());
  held->SetLocalPosition(weapon.offsetPosition);
  held->SetLocalAngles(weapon.offsetRotation);
  // An offsetScale of {1, 2, 1} and a scale of 0.5 give {0.5, 1, 0.5}, relative to the hand.
  held->SetLocalScale(weapon.offsetScale * weapon.scale);
  co_return bearer;
}

std::string WeaponSelect::GuideText(const SelectEntry&) const {
  return Translated("To show off with: songs are won by singing");
}

// ---- Stored ------------------------------------------------------------------------------------------

bool WeaponSelect::IsUnlocked(const std::string& id) const {
  return Preferences::GetInt("UnlockWeapon" + id) != 0;
}
void WeaponSelect::StoreUnlocked(const std::string& id) { Preferences::SetInt("UnlockWeapon" + id, 1); }

std::string WeaponSelect::InUseId() const {
  // Until a choice is stored, the first weapon counts as in use; an empty list gives an empty id.
  return Preferences::GetText("InUseWeapon", weapons.empty() ? "" : weapons[0]->Object()->name);
}
void WeaponSelect::StoreInUse(const SelectEntry& entry) { Preferences::SetText("InUseWeapon", entry.id); }
