#pragma once

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

// Something above all scenes: made from the template T::kTemplate when first asked for, and kept from then
// on.
template <class T>
class Overlay : public Component {
 public:
  // None only when there is no such template.
  static T* Instance() {
    if (instance_) return instance_.Get();
    const T* original = Resources::Load<T>(T::kTemplate);
    if (!original) {
      Log::Error(std::string("There is no template ") + T::kTemplate);
      return nullptr;
    }
    instance_ = Instantiate(original);
    Scenes::KeepForever(instance_->Object());
    return instance_.Get();
  }

 private:
  static inline Ref<T> instance_;
};
