#pragma once
// Operations that content can call by name, and events that hold such calls.
//
//   class Door : public Component {
//    public:
//     Event<> onOpen;
//     void Open();
//     void SetWidth(float width);
//     FIELDS(onOpen)
//     ACTIONS(Open, SetWidth)
//   };
//
// A button, an animation or a map may call what ACTIONS names, and nothing else, with at most one argument.
// In JSON an event is a list of calls: "onOpen": [["Panel/Lamp", "Lamp.SetBrightness", 0.5]].

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/core/Class.h"
#include "engine/core/Fields.h"
#include "engine/core/Macros.h"
#include "engine/core/Ref.h"

// What a call by name brings along. Scene objects, components and assets come as a Ref, never as a pointer.
using Argument = std::variant<std::monostate, int, float, bool, std::string, AnyRef>;

namespace detail {

// Converts to exactly one kind of parameter, so that a call picks its overload by the kind of its argument.
template <class T>
struct Exactly {
  const T& value;
  template <class U>
  requires std::same_as<U, T>
  operator U() const { return value; }
};

// What it refers to, or that object's component of this class: content names objects. Else none.
AnyRef AsClass(AnyRef ref, const void* tag);

struct ExactlyRef {
  AnyRef value;
  template <class T>
  operator Ref<T>() const {
    return Ref<T>::Of(AsClass(value, TypeTag<T>()));
  }
};

}  // namespace detail

// One call by name on its way to the operation.
class Action {
 public:
  Action(std::string_view name, const Argument& argument) : name_(name), argument_(argument) {}

  // Calls `operation` when it has the wanted name and an overload that takes the argument.
  template <class Operation>
  bool Try(std::string_view name, Operation operation) {
    if (name != name_) return false;
    found_ = true;
    if (onlyLook_) return false;
    if (std::holds_alternative<std::monostate>(argument_)) {
      if constexpr (std::is_invocable_v<Operation>) return operation(), true;
    } else if (auto* i = std::get_if<int>(&argument_)) {
      if constexpr (std::is_invocable_v<Operation, detail::Exactly<int>>) {
        return operation(detail::Exactly<int>{*i}), true;
      } else if constexpr (std::is_invocable_v<Operation, detail::Exactly<float>>) {
        return operation(detail::Exactly<float>{float(*i)}), true;
      }
    } else if (auto* f = std::get_if<float>(&argument_)) {
      if constexpr (std::is_invocable_v<Operation, detail::Exactly<float>>)
        return operation(detail::Exactly<float>{*f}), true;
    } else if (auto* b = std::get_if<bool>(&argument_)) {
      if constexpr (std::is_invocable_v<Operation, detail::Exactly<bool>>)
        return operation(detail::Exactly<bool>{*b}), true;
    } else if (auto* text = std::get_if<std::string>(&argument_)) {
      if constexpr (std::is_invocable_v<Operation, detail::Exactly<std::string>>)
        return operation(detail::Exactly<std::string>{*text}), true;
    } else if (auto* ref = std::get_if<AnyRef>(&argument_)) {
      if constexpr (std::is_invocable_v<Operation, detail::ExactlyRef>)
        return operation(detail::ExactlyRef{*ref}), true;
    }
    return false;
  }

  // Calls nothing: only Found is of interest.
  static Action Look(std::string_view name) {
    static const Argument none;
    Action action(name, none);
    action.onlyLook_ = true;
    return action;
  }

  // Does the object know the name at all? (Then its argument was of the wrong kind.)
  bool Found() const { return found_; }
  std::string_view Name() const { return name_; }

 private:
  std::string_view name_;
  const Argument& argument_;
  bool found_ = false;
  bool onlyLook_ = false;
};

#define ENGINE_ACTION(operation)                                                                  \
  if (action.Try(#operation, [this](auto... argument) -> decltype(this->operation(argument...)) { \
        return this->operation(argument...);                                                      \
      }))                                                                                         \
    return true;

#define ACTIONS(...)                     \
  bool Act(Action& action) {             \
    FOR_EACH(ENGINE_ACTION, __VA_ARGS__) \
    return false;                        \
  }

// For a class below one that has actions of its own.
#define ACTIONS_OF(BaseClass, ...)       \
  bool Act(Action& action) {             \
    FOR_EACH(ENGINE_ACTION, __VA_ARGS__) \
    return BaseClass::Act(action);       \
  }

// Calls the operation on the object: a component, or a scene object's own or its components' first that has
// it. "Lamp.Switch" names the component's class. Failure is logged with `where`.
bool Call(AnyRef target, std::string_view operation, const Argument& argument, std::string_view where = {});

bool HasOperation(AnyRef target, std::string_view operation);

// A call that content has bound to an event.
struct AuthoredCall {
  AnyRef target;
  std::string operation;
  Argument argument;
  bool passOn = false;  // takes the event's own argument in place of the stored one ("$" in JSON)
};

class EventBase {
 public:
  EventBase() = default;
  // Authored calls are copied; whoever listened at run time listens to the original only.
  EventBase(const EventBase& other) : authored_(other.authored_) {}
  EventBase& operator=(const EventBase& other) {
    authored_ = other.authored_;
    return *this;
  }

  std::vector<AuthoredCall>& Authored() { return authored_; }
  const std::vector<AuthoredCall>& Authored() const { return authored_; }
  // Authored calls stay in the list, but are not made while switched off.
  void SetAuthoredOn(bool on) { authoredOn_ = on; }

 protected:
  void CallAuthored(const Argument& own);

  std::vector<AuthoredCall> authored_;
  bool authoredOn_ = true;
};

// Something that happened, with at most one argument. Authored calls come first, then the listeners, in the
// order of their adding. Listeners may come, go or destroy the owner while it runs: whoever was there when it
// began is told, unless removed since.
template <class... T>
class Event : public EventBase {
  static_assert(sizeof...(T) <= 1);

 public:
  using Listener = std::function<void(T...)>;

  Event() = default;
  Event(const Event& other) : EventBase(other) {}
  Event& operator=(const Event& other) {
    EventBase::operator=(other);
    return *this;
  }

  // Returns the number that Remove takes.
  int Add(Listener listener) {
    listeners_.push_back(std::make_shared<Entry>(Entry{++lastId_, std::move(listener)}));
    return lastId_;
  }
  void Remove(int id) {
    std::erase_if(listeners_, [id](const auto& entry) {
      if (entry->id != id) return false;
      entry->removed = true;
      return true;
    });
  }
  void RemoveAll() {
    for (auto& entry : listeners_) entry->removed = true;
    listeners_.clear();
  }
  bool HasListeners() const { return !listeners_.empty(); }

  void Invoke(T... argument) {
    const auto listeners = listeners_;  // the owner may be gone after any call
    if (authoredOn_ && !authored_.empty()) CallAuthored(ToArgument(argument...));
    for (const auto& entry : listeners)
      if (!entry->removed) entry->listener(argument...);
  }

 private:
  struct Entry {
    int id;
    Listener listener;
    bool removed = false;
  };

  static Argument ToArgument() { return {}; }
  template <class A>
  static Argument ToArgument(const A& argument) {
    if constexpr (std::is_convertible_v<A, AnyRef>) {
      return AnyRef(argument);
    } else if constexpr (std::is_constructible_v<Argument, A> && !std::is_pointer_v<A>) {
      return Argument(argument);
    } else {
      return {};
    }
  }

  std::vector<std::shared_ptr<Entry>> listeners_;
  int lastId_ = 0;
};
