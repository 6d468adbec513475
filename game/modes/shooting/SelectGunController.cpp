/*
 * Builds one hidden preview for each gun of the config on the first Show, then shows one at a
 * time. Previews are added in the order of the config, so currentIndex serves both lists. The
 * gun's id travels as the name of its preview object, which the label compares with the saved id
 * and the reward callback writes to the save.
 */
#include "game/modes/shooting/SelectGunController.h"

#include "engine/graphics/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/modes/shooting/GunController.h"
#include "game/save/SaveStore.h"

REGISTER(GunsConfig);
REGISTER(SelectGunController);

void SelectGunController::Show() {
  if (!std::exchange(isLoaded, true)) LoadGuns();
  Object()->SetActive(true);
}

void SelectGunController::LoadGuns() {
  int inUse = 0;
  for (const Ref<GunController>& gun : gunsConfig->listGuns) {
    Image* picture = Instantiate(preview, container);
    picture->sprite = gun->gunTrans->GetInChildren<SpriteRenderer>(true)->sprite;
    picture->Object()->name = gun->gunID;
    picture->Object()->SetActive(false);
    // The size before the push is the index this preview will get. If no gun has the saved id, the
    // first one is shown.
    if (gun->gunID == SaveStore::currentGunId()) inUse = int(listGuns.size());
    listGuns.push_back(picture->Object());
  }
  ShowGun(inUse);
}

void SelectGunController::ShowGun(int index) {
  const int count = int(listGuns.size());
  if (count == 0) return;
  listGuns[currentIndex]->SetActive(false);
  // With 3 guns, a step back from 0 gives (-1 + 3) % 3 = 2, and a step on from 2 gives (3 + 3) % 3
  // = 0.
  currentIndex = (index + count) % count;
  listGuns[currentIndex]->SetActive(true);
  RefreshLabel();
}

void SelectGunController::RefreshLabel() {
  const bool isInUse = listGuns[currentIndex]->name == SaveStore::currentGunId();
  nameText->text = Translated(gunsConfig->listGuns[currentIndex]->title);
  btnSelectGun->SetActive(!isInUse);
  guideText->text = Translated(isInUse ? "You are selected this gun" : "Watch an ads to try this gun");
}

void SelectGunController::SelectGun() {
  if (listGuns.empty()) return;
  AdsManager::AskForReward(Bind([this] { ApplySelectedGun(); }), {}, [] {
    ToastManager::Tell("No ads or network is not available, please try again later");
  });
}

void SelectGunController::ApplySelectedGun() {
  SaveStore::SetCurrentGunId(listGuns[currentIndex]->name);
  RefreshLabel();
}
