#pragma once
// Hand out the skins in use: one keeper for each kind, all alike.
//
//   Ref<SceneObject> bar = co_await SelectedHealthBarResource::Instance()->LoadInUse();

#include "game/basis/Singleton.h"
#include "game/catalogue/skins/SkinCollection.h"

class SelectedSkin : public Component {
 public:
  virtual const SkinKind& Kind() const = 0;

  // The built-in catalogue, until a newer one has come.
  Ref<CustomObjectCollection> Collection();
  void ApplyDownloadedCollection(Ref<CustomObjectCollection> collection);

  // The template of the skin in use; none when that is the game's own look, or can't be had.
  Routine<Ref<SceneObject>> LoadInUse();

  // A newer catalogue, from the cloud or what came from there before. True if there was one.
  Routine<bool> DownloadCollectionCor();
  void DeleteAllDownloadedAssetFiles();

 private:
  std::string CloudUrl();  // of a newer catalogue
  Routine<bool> LoadCollection(bool mayDownload);

  Ref<CustomObjectCollection> collection_;
  bool isFromCloud_ = false;
  float patience_ = 3;  // seconds for which songs still wait for a newer catalogue
};

class SelectedNoteResource : public Singleton<SelectedNoteResource, SelectedSkin> {
 public:
  const SkinKind& Kind() const override { return SkinKind::Note; }
  // The entry in use, else the first one; none in an empty catalogue.
  Ref<CustomObjectResource> GetCustomNote();
};

#define SELECTED_SKIN(Keeper, kind)                                  \
  class Keeper : public Singleton<Keeper, SelectedSkin> {            \
   public:                                                           \
    const SkinKind& Kind() const override { return SkinKind::kind; } \
  }

SELECTED_SKIN(SelectedHealthBarResource, HealthBar);
SELECTED_SKIN(SelectedTouchEffectResource, TouchEffect);
SELECTED_SKIN(SelectedComboTextResource, ComboText);
SELECTED_SKIN(SelectedComboTextEachTurnResource, ComboTextEachTurn);
SELECTED_SKIN(SelectedCountDownStartGameResource, CountDownStartGame);

#undef SELECTED_SKIN

std::vector<SelectedSkin*> AllSelectedSkins();
