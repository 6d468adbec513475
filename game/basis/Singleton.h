#pragma once
// Services that exist once and outlive every scene.
//
//   class ToastManager : public Singleton<ToastManager> { … };
//   ToastManager::Instance()->Show("Saved");

#include <mutex>

#include "engine/app/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

// Made on first use, or taken from the scene if one stands there. A class with a Wake of its own has to set
// `instance` there, or call this one's.
template <class T, class Base = Component>
class Singleton : public Base {
 public:
  // None only while the game ends, when nothing new may come up.
  static T* Instance();

  void Wake() override { instance = static_cast<T*>(this); }

 protected:
  // For one that Instance has made, before anybody uses it.
  virtual void OnInit() {}

  static inline Ref<T> instance;

 private:
  static inline std::recursive_mutex lock_;  // the new one may ask for itself while it wakes
};

// Placed in scenes. The first one stays; what later scenes bring along takes itself off.
template <class T>
class SingletonBehaviour : public Component {
 public:
  static T* Instance();

  void Wake() override { EnsureSingleInstance(); }

 protected:
  // False when there is another one already, and this one goes.
  bool EnsureSingleInstance() {
    if (Instance() == this) return true;
    DestroyLater(this);
    return false;
  }

  static inline Ref<T> instance;
};

template <class T, class Base>
T* Singleton<T, Base>::Instance() {
  const std::string& type = ClassOf<T>().name;
  if (!Engine::IsRunning()) {
    Log::Warning("[Singleton] Instance '" + type +
                 "' already destroyed on application quit. Won't create again - returning null.");
    return nullptr;
  }
  std::lock_guard guard(lock_);
  if (instance) return instance.Get();

  instance = Scenes::FindFirst<T>();
  if (Scenes::FindAll<T>().size() > 1) {
    Log::Error(
        "[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
        "Reopening the scene might fix it.");
    return instance.Get();
  }
  if (instance) {
    Log::Info("[Singleton] Using instance already created: " + instance->Object()->name);
    Scenes::KeepForever(instance->Object());
    return instance.Get();
  }
  SceneObject* object = SceneObject::Make("(singleton) " + type);
  instance = object->Add<T>();
  static_cast<Singleton*>(instance.Get())->OnInit();
  Scenes::KeepForever(object);
  Log::Info("[Singleton] Created " + type + ", which stays when scenes change.");
  return instance.Get();
}

template <class T>
T* SingletonBehaviour<T>::Instance() {
  if (instance) return instance.Get();
  instance = Scenes::FindFirst<T>();
  if (!instance) instance = SceneObject::Make(ClassOf<T>().name)->template Add<T>();
  Scenes::KeepForever(instance->Object());
  return instance.Get();
}
