/*
 * Gives the lists of skins a common base and defines five of them by macro. They differ only in
 * the collection they get from their keeper, while entries and previews come from the base.
 */
#pragma once

#include "game/catalogue/skins/SelectedSkins.h"
#include "game/selection/lists/CharacterSelect.h"

// The skins of one kind.
class BaseObjectListController : public CharacterSelect {
 public:
  bool isShowAvatarWhenLocked = true;  // only a picture of those that aren't unlocked

  void OnPreviewTapped() override;

  FIELDS_OF(CharacterSelect, isShowAvatarWhenLocked)

 protected:
  // The one thing a list must supply; a subclass without it can't be created.
  virtual Ref<CustomObjectCollection> GetCollection() const = 0;
  std::vector<SelectEntry> ListEntries() override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;
};

// Leaves out the last semicolon, which each use adds. The name is undefined again below, so it
// doesn't reach files that include this one.
#define OBJECT_LIST(List, Keeper)                                                                           \
  class List : public BaseObjectListController {                                                            \
   protected:                                                                                               \
    Ref<CustomObjectCollection> GetCollection() const override { return Keeper::Instance()->Collection(); } \
  }

OBJECT_LIST(HealthBarListController, SelectedHealthBarResource);
OBJECT_LIST(TouchEffectListController, SelectedTouchEffectResource);
OBJECT_LIST(ComboTextListController, SelectedComboTextResource);
OBJECT_LIST(ComboTextEachTurnListController, SelectedComboTextEachTurnResource);
OBJECT_LIST(CountDownStartGameListController, SelectedCountDownStartGameResource);

#undef OBJECT_LIST
