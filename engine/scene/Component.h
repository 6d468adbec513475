#pragma once
// A piece of behaviour or looks on a scene object. The engine calls, in this order:
//
//   Wake       once, inside the call that creates or first activates it
//   Enable     each time it becomes active
//   Start      once, before its first frame and after all wakes of its batch
//   FixedStep  every 0.02 s of game time
//   Frame      once a frame, from the frame after it became active
//   LateFrame  after all frames, tweens, routines and animations
//   Disable    each time it stops being active, and before its end
//   Destroy    last
//
// A class that has a callback of its own replaces that of its base, unless it calls it.

#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Class.h"
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

class SceneObject;

class Component : public Referable {
 public:
  virtual void Wake() {}
  virtual void Enable() {}
  virtual void Start() {}
  virtual void FixedStep() {}
  virtual void Frame() {}
  virtual void LateFrame() {}
  virtual void Disable() {}
  virtual void Destroy() {}
  // Called when it was put on its object, also in templates, which never wake; and before it leaves it.
  virtual void Attach() {}
  virtual void Detach() {}
  // The window lost (true) or won back the player's attention.
  virtual void Away(bool /*isAway*/) {}

  virtual void Fields(FieldVisitor&) {}
  virtual bool Act(Action&) { return false; }

  SceneObject* Object() const { return object_; }
  const ClassInfo& Class() const { return *class_; }
  // Switched on, and the object active with all above it.
  bool IsActive() const { return running_; }
  bool IsEnabled() const { return enabled_; }
  bool IsAwake() const { return awake_; }  // from its first activation on
  void SetEnabled(bool enabled);

  // Short for Object()->…
  template <class T>
  T* Get() const;
  template <class T>
  T* GetInChildren(bool inactiveToo = false) const;

  // Fails, with an error in the log, while the object is not active.
  template <class T>
  RoutineHandle<T> StartRoutine(Routine<T> routine) {
    return detail::Start(*this, std::move(routine));
  }
  void StopRoutines() { detail::StopRoutinesOf(*this); }

  // A callback to give away: it does nothing once this component is gone.
  template <class F>
  auto Bind(F function) {
    return [self = Ref<Component>(this), function = std::move(function)](auto&&... arguments) mutable {
      if (self) function(std::forward<decltype(arguments)>(arguments)...);
    };
  }

 private:
  friend class SceneObject;
  friend struct World;
  friend struct detail::RoutineTask;

  SceneObject* object_ = nullptr;
  const ClassInfo* class_ = nullptr;
  bool enabled_ = true;
  bool awake_ = false;    // Wake was called
  bool running_ = false;  // between Enable and Disable
  bool started_ = false;
  bool listed_ = false;                      // stands in the world's lists of components to step
  int since_ = 0;                            // frame in which it became active
  detail::RoutineTask* routines_ = nullptr;  // first of those that it runs
};
