#pragma once
// The active components of one class, for the engine module that steps them.

#include <vector>

#include "engine/core/Ref.h"

template <class T>
class ActiveList {
 public:
  void Add(T* component) { components_.push_back(component); }
  void Remove(T* component) { std::erase(components_, Ref<T>(component)); }
  const std::vector<Ref<T>>& All() const { return components_; }

  // They may come and go meanwhile: the newcomers wait for the next time.
  template <class Step>
  void ForEach(Step step) {
    walked_ = components_;
    for (const Ref<T>& component : walked_)
      if (component && component->IsActive()) step(*component);
  }

 private:
  std::vector<Ref<T>> components_, walked_;
};
