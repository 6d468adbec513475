/*
 * Declares what the skin lists share, and one list class for each kind of skin. The shared code
 * reaches its skins through Keeper() alone, so a new kind needs a line with the macro and a
 * REGISTER, not new methods.
 */
#pragma once

#include "game/catalogue/skins/SelectedSkins.h"
#include "game/wardrobe/lists/CharacterSelect.h"

// The skins of one kind.
class BaseObjectListController : public CharacterSelect {
 public:
  bool isShowAvatarWhenLocked = true;  // only a picture of those that aren't unlocked

  void Enable() override;
  void OnPreviewTapped() override;

  FIELDS_OF(CharacterSelect, isShowAvatarWhenLocked)

 protected:
  virtual SelectedSkin& Keeper() const = 0;
  std::vector<SelectEntry> ListEntries() override;
  Routine<Ref<SceneObject>> ShowPreviewRoutine(SelectEntryPtr entry) override;

 private:
  Routine<> AddNewSkins();  // as they come from the cloud
};

// Instance() is dereferenced without a test, so the keeper has to exist before its list is
// enabled. The class ends without a semicolon, which each use below adds.
#define OBJECT_LIST(List, SkinKeeper)                                         \
  class List : public BaseObjectListController {                              \
   protected:                                                                 \
    SelectedSkin& Keeper() const override { return *SkinKeeper::Instance(); } \
  }

OBJECT_LIST(HealthBarListController, SelectedHealthBarResource);
OBJECT_LIST(TouchEffectListController, SelectedTouchEffectResource);
OBJECT_LIST(ComboTextListController, SelectedComboTextResource);
OBJECT_LIST(ComboTextEachTurnListController, SelectedComboTextEachTurnResource);
OBJECT_LIST(CountDownStartGameListController, SelectedCountDownStartGameResource);

#undef OBJECT_LIST
