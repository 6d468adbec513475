/*
 * Takes a toast from the pool for each message and adds a new one only when none is free, so
 * messages can overlap. The holder is made with the first toast and survives scene changes.
 */
#include "game/foundation/overlay/ToastManager.h"

#include "engine/assets/Resources.h"
#include "game/foundation/overlay/Toast.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(ToastManager);

void ToastManager::showToast(const std::string& text, std::function<void()> onDone) {
  if (!toastHolder_) {
    toastHolder_ = Instantiate(Resources::Load<SceneObject>("Prefabs/ToastHolder"));
    Scenes::KeepForever(toastHolder_.Get());
  }
  if (toastPool_->freeItems.empty())
    toastPool_->AddNew(Resources::Load<SceneObject>("Toast"), toastHolder_.Get());
  toastPool_->Get()->Get<Toast>()->showToast(text, std::move(onDone));
}

void ToastManager::Tell(const std::string& english) { Instance()->showToast(Translated(english)); }
