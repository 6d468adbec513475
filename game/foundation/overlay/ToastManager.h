#pragma once

#include <functional>
#include <string>

#include "game/basis/Pool.h"
#include "game/basis/Singleton.h"

// Shows short messages that rise near the foot of the screen and go by themselves. They are in nobody's way.
class ToastManager : public Singleton<ToastManager> {
 public:
  void showToast(const std::string& text, std::function<void()> onDone = {});
  static void Tell(const std::string& english);  // in the player's language

 private:
  std::shared_ptr<Pool> toastPool_ = Pool::Make();
  Ref<SceneObject> toastHolder_;
};
