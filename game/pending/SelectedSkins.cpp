/*
 * The collection is null and LoadInUse completes with an empty reference; check both before use.
 */
#include "game/content/SelectedSkins.h"

Ref<CustomObjectCollection> SelectedSkin::Collection() { return nullptr; }
Routine<Ref<SceneObject>> SelectedSkin::LoadInUse() { co_return Ref<SceneObject>{}; }
Routine<> SelectedSkin::DownloadCollectionCor() { co_return; }
void SelectedSkin::DeleteAllDownloadedAssetFiles() {}
