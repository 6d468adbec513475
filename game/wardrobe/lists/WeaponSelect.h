#pragma once

#include "game/wardrobe/lists/CharacterSelect.h"

// On a weapon's template, whose name is its id: how it lies in the hand.
class WeaponProperty : public Component {
 public:
  float scale = 1;
  Vec3 offsetPosition, offsetRotation;
  Vec3 offsetScale{1, 1, 1};
  std::string description;

  std::string weaponName() const;

  FIELDS(scale, offsetPosition, offsetRotation, offsetScale, description)
};

// On the singer who shows the weapons.
class PlayerProperty : public Component {
 public:
  float scale = 1;
  Vec3 offsetPosition;
  Ref<SceneObject> weaponHolder;  // their hand

  FIELDS(scale, offsetPosition, weaponHolder)
};

// What to wield when singing is not enough. Ads unlock it.
class WeaponSelect : public CharacterSelect {
 public:
  std::vector<Ref<WeaponProperty>> weapons;
  Ref<PlayerProperty> player;

  bool IsUnlocked(const std::string& id) const override;
  std::string InUseId() const override;

  FIELDS_OF(CharacterSelect, weapons, player)

 protected:
  std::vector<SelectEntry> ListEntries() override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
  std::string GuideText(const SelectEntry& entry) const override;
  const char* Noun() const override { return "Weapon"; }
  void StoreUnlocked(const std::string& id) override;
  void StoreInUse(const SelectEntry& entry) override;

 private:
  const WeaponProperty* WeaponOf(const SelectEntry& entry) const;
};
