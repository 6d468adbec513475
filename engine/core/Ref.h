#pragma once
// Ref<T> is how anything refers to a scene object, a component or an asset. Once that is destroyed, every
// Ref to it reads as none.

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>

class Referable;

namespace detail {

struct Slot {
  Referable* object;
  uint32_t age;
  uint32_t copy;  // while a tree is copied: the slot of this object's copy, else 0
};
// Never moves, so that a look-up is one load and one comparison. Slot 0 is none.
extern Slot* const slots;

}  // namespace detail

// A Ref without its type: what lists of mixed references and the field visitors work with.
struct AnyRef {
  uint32_t index = 0;
  uint32_t age = 0;

  Referable* Object() const {
    const detail::Slot& slot = detail::slots[index];
    return slot.age == age ? slot.object : nullptr;
  }
  bool operator==(const AnyRef& o) const { return Object() == o.Object(); }
};

// Base of everything that a Ref can refer to.
class Referable {
 public:
  Referable();
  virtual ~Referable();
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

  AnyRef Self() const { return self_; }
  // False once destroyed: the memory stays until the frame's end, but no Ref sees it any more.
  bool IsAlive() const { return self_.Object() == this; }
  static uint32_t CountAll();

 protected:
  // From here on every Ref to this reads as none.
  void Forget();

 private:
  AnyRef self_;
};

template <class T>
struct Ref : AnyRef {
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) {
    if (!object) return;
    if constexpr (std::is_base_of_v<Referable, std::remove_const_t<T>>) {
      AnyRef::operator=(object->Self());
    } else if (auto* referable = dynamic_cast<const Referable*>(object)) {  // T is an interface
      AnyRef::operator=(referable->Self());
    }
  }
  template <class U>
  requires(!std::same_as<U, T> && std::convertible_to<U*, T*>) Ref(const Ref<U>& other) : AnyRef(other) {}
  // The caller knows that the object is a T.
  static Ref Of(AnyRef any) {
    Ref ref;
    static_cast<AnyRef&>(ref) = any;
    return ref;
  }

  T* Get() const {
    Referable* object = Object();
    if constexpr (std::is_base_of_v<Referable, std::remove_const_t<T>>) {
      return static_cast<T*>(object);
    } else {
      return dynamic_cast<T*>(object);
    }
  }
  T* operator->() const { return Get(); }
  T& operator*() const { return *Get(); }
  explicit operator bool() const { return Object() != nullptr; }
  bool operator==(const Ref& o) const { return Object() == o.Object(); }
  bool operator==(std::nullptr_t) const { return Object() == nullptr; }
  bool operator==(const T* o) const { return Get() == o; }
};

template <class T>
Ref(T*) -> Ref<T>;

template <class T>
struct std::hash<Ref<T>> {
  size_t operator()(const Ref<T>& ref) const { return std::hash<const void*>()(ref.Object()); }
};
