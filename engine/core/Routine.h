#pragma once
// Routines: functions that wait. They are stepped once a frame by the component that started them, and gone
// with it.
//
//   Routine<> Door::OpenSlowly(float seconds) {
//     co_await Seconds(seconds);
//     bool paid = co_await AskForCoin();   // another routine: its result
//     if (paid) Open();
//   }
//   ...
//   StartRoutine(OpenSlowly(2));
//
// Starting one runs it to its first wait at once. A routine that is a component's own function also ends with
// that component, whoever started it. Whoever waits for a routine that was stopped goes on, with an empty
// result. Pass arguments by value. One that is a lambda must capture nothing.
//
// With g++ 12, a line with `co_await` must build no lambda that captures strings or records, no `c ? a : b` of
// such values and no `{…}` record: they are freed twice. And where the condition of an `if` or a loop calls what
// it waits for, the whole function may do nothing. Name the routine first, then `co_await std::move(it)`.

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

#include "engine/core/Ref.h"

class Component;

namespace detail {

struct RoutineTask;

enum class WaitKind { None, Frame, Seconds, RealSeconds, EndOfFrame, FixedStep, Until, Task };

struct PromiseBase {
  RoutineTask* task = nullptr;
  PromiseBase* parent = nullptr;  // waits for this one
  std::coroutine_handle<> handle;
  AnyRef owner;  // whose function it is
  bool owned = false;
  bool finished = false;
  std::exception_ptr error;

  PromiseBase() = default;
  // The compiler hands over what the function was called with, its own object first.
  template <class First, class... Rest>
  explicit PromiseBase(First& first, Rest&...) {
    if constexpr (std::is_base_of_v<Referable, std::remove_cvref_t<First>>) {
      owner = first.Self();
      owned = true;
    }
  }

  std::suspend_always initial_suspend() noexcept { return {}; }
  // Back to the scheduler, which steps the parent.
  struct Final {
    bool await_ready() noexcept { return false; }
    template <class P>
    void await_suspend(std::coroutine_handle<P> handle) noexcept {
      Finish(handle.promise());
    }
    void await_resume() noexcept {}
  };
  Final final_suspend() noexcept { return {}; }
  void unhandled_exception() { error = std::current_exception(); }

  static void Finish(PromiseBase& promise) noexcept;
};

void Enter(PromiseBase& parent, PromiseBase& child);

template <class P>
auto HandleOf(P& promise) {
  const auto handle = std::coroutine_handle<P>::from_promise(promise);
  promise.handle = handle;
  return handle;
}

template <class T>
struct Promise : PromiseBase {
  using PromiseBase::PromiseBase;
  std::optional<T> result;

  auto get_return_object() { return HandleOf(*this); }
  template <class U>
  void return_value(U&& value) {
    result.emplace(std::forward<U>(value));
  }
  T Take() { return result ? std::move(*result) : T{}; }
};

template <>
struct Promise<void> : PromiseBase {
  using PromiseBase::PromiseBase;

  auto get_return_object() { return HandleOf(*this); }
  void return_void() {}
  void Take() {}
};

}  // namespace detail

template <class T = void>
class [[nodiscard]] Routine {
 public:
  using promise_type = detail::Promise<T>;
  using Handle = std::coroutine_handle<promise_type>;

  Routine() = default;
  Routine(Handle handle) : handle_(handle) {}
  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }

  explicit operator bool() const { return bool(handle_); }
  Handle Get() const { return handle_; }

  // Waiting for it steps it in the place of the waiting one.
  bool await_ready() const { return !handle_; }
  template <class P>
  void await_suspend(std::coroutine_handle<P> parent) {
    detail::Enter(parent.promise(), handle_.promise());
  }
  T await_resume() {
    if (!handle_) return T();
    auto& promise = handle_.promise();
    if (promise.error) std::rethrow_exception(promise.error);
    return promise.Take();
  }

 private:
  Handle handle_;
};

// ---- Waits -------------------------------------------------------------------------------------------

struct Wait {
  detail::WaitKind kind;
  float seconds = 0;
  std::function<bool()> test;
  std::shared_ptr<detail::RoutineTask> other;

  bool await_ready() const { return false; }
  template <class P>
  void await_suspend(std::coroutine_handle<P> handle) {
    Suspend(handle.promise());
  }
  void await_resume() const {}

 private:
  void Suspend(detail::PromiseBase& promise);
};

inline Wait NextFrame() { return {detail::WaitKind::Frame}; }
// Game time; 0 s is one frame.
inline Wait Seconds(float seconds) { return {detail::WaitKind::Seconds, seconds}; }
inline Wait RealSeconds(float seconds) { return {detail::WaitKind::RealSeconds, seconds}; }
// After this frame's picture is drawn.
inline Wait EndOfFrame() { return {detail::WaitKind::EndOfFrame}; }
inline Wait NextFixedStep() { return {detail::WaitKind::FixedStep}; }
// Tested once a frame, from the next one on.
inline Wait Until(std::function<bool()> test) { return {detail::WaitKind::Until, 0, std::move(test)}; }

// ---- Started routines --------------------------------------------------------------------------------

// A routine that runs by itself. The handle may be kept, dropped, or waited for.
template <class T = void>
class RoutineHandle;

template <>
class RoutineHandle<void> {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<detail::RoutineTask> task) : task_(std::move(task)) {}

  bool IsRunning() const;
  void Stop();

  bool await_ready() const { return !IsRunning(); }
  template <class P>
  void await_suspend(std::coroutine_handle<P> handle) {
    Wait{detail::WaitKind::Task, 0, {}, task_}.await_suspend(handle);
  }
  void await_resume() const {}

 protected:
  std::shared_ptr<detail::RoutineTask> task_;
};

template <class T>
class RoutineHandle : public RoutineHandle<void> {
 public:
  RoutineHandle() = default;
  RoutineHandle(RoutineHandle<void> task, std::shared_ptr<std::optional<T>> result)
      : RoutineHandle<void>(std::move(task)), result_(std::move(result)) {}

  // None until it has ended by itself.
  const std::optional<T>& Result() const {
    static const std::optional<T> none;
    return result_ ? *result_ : none;
  }
  T await_resume() const { return Result() ? *Result() : T{}; }

 private:
  std::shared_ptr<std::optional<T>> result_;
};

namespace detail {

RoutineHandle<> Start(Component& host, Routine<> routine);
void StopRoutinesOf(Component& host);

template <class T>
Routine<> KeepResult(Routine<T> routine, std::shared_ptr<std::optional<T>> result) {
  result->emplace(co_await std::move(routine));
}

template <class T>
RoutineHandle<T> Start(Component& host, Routine<T> routine) {
  auto result = std::make_shared<std::optional<T>>();
  return {Start(host, KeepResult(std::move(routine), result)), result};
}

}  // namespace detail
