/*
 * Schedules coroutines. Start makes a task, links it to its host and runs it to its first wait;
 * after that the stage hooks call RunDue, which resumes the tasks whose wait is over. A task is a
 * chain of promises linked by parent, and current is the innermost one. Waiting for another
 * routine or finishing one only moves current, and Run's loop resumes whatever it points to, so
 * nested routines neither cost a frame nor deepen the call stack.
 */
#include "engine/core/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace detail {

// Shared by the task list and the handles. A handle may outlive the coroutine frame, as it needs
// only `ended`.
struct RoutineTask {
  Routine<> routine;               // the started one; those it waits for live in its frame
  PromiseBase* current = nullptr;  // the innermost: it is resumed next
  Ref<Component> host;
  RoutineTask* next = nullptr;  // of the same host
  bool running = false;         // on the call stack right now
  bool ended = false;

  WaitKind wait = WaitKind::None;
  int waitFrame = 0;
  double due = 0;
  std::function<bool()> test;
  std::shared_ptr<RoutineTask> other;

  void Join(Component& newHost) {
    host = &newHost;
    next = std::exchange(newHost.routines_, this);
  }
  void LeaveHost() {
    if (!host) return;
    RoutineTask** link = &host->routines_;
    while (*link != this) link = &(*link)->next;
    *link = next;
    host = nullptr;
  }
  static RoutineTask* FirstOf(const Component& host) { return host.routines_; }
};

namespace {

using TaskPtr = std::shared_ptr<RoutineTask>;

std::vector<TaskPtr> tasks;

// Can be called twice for one task. If the task is on the call stack, the first call only marks
// and unlinks it, because a coroutine frame must not be destroyed while it runs; Run calls again
// once the step is back.
void Free(RoutineTask& task) {
  task.ended = true;
  task.LeaveHost();
  if (task.running) return;  // its own step frees it
  task.current = nullptr;
  task.test = {};
  task.other.reset();
  task.routine = {};
}

bool IsDue(const RoutineTask& task) {
  switch (task.wait) {
    case WaitKind::None: return true;
    case WaitKind::Frame: return Time::frame > task.waitFrame;
    case WaitKind::Seconds: return Time::frame > task.waitFrame && Time::now >= task.due;
    case WaitKind::RealSeconds: return Time::frame > task.waitFrame && Time::real >= task.due;
    case WaitKind::Until: return Time::frame > task.waitFrame && task.test();
    case WaitKind::Task: return task.other->ended;
    case WaitKind::EndOfFrame:
    case WaitKind::FixedStep: return false;  // these have their own moment
  }
  return true;
}

// A routine whose object is gone ends, and whoever waits for it goes on with an empty result.
PromiseBase* FirstAlive(RoutineTask& task) {
  PromiseBase* next = task.current;
  for (PromiseBase* promise = task.current; promise; promise = promise->parent)
    if (promise->owned && !promise->owner.Object()) next = promise->parent;
  return next;
}

// Runs the task until it waits again or ends.
void Run(const TaskPtr& task) {
  if (task->running || task->ended) return;
  task->running = true;
  task->wait = WaitKind::None;
  // A step that sets no wait has entered a child or finished, so the loop goes on at once with the
  // new current.
  while (!task->ended && task->wait == WaitKind::None) {
    task->current = FirstAlive(*task);
    if (!task->current) break;
    task->current->handle.resume();
  }
  task->running = false;
  if (task->current && !task->ended) return;
  // An error in an inner routine is thrown again in its parent by await_resume. Only one that
  // leaves the outermost gets here.
  if (task->routine && task->routine.Get().promise().error) {
    try {
      std::rethrow_exception(task->routine.Get().promise().error);
    } catch (const std::exception& error) {
      Log::Error(std::string("a routine ended with an error: ") + error.what());
    } catch (...) {
      Log::Error("a routine ended with an error");
    }
  }
  Free(*task);
}

void RunDue(bool (*isDue)(const RoutineTask&)) {
  // By index: routines start others, which have had their first step.
  for (size_t i = 0, count = tasks.size(); i < count; ++i) {
    // A copy, since a routine started during the step can make the vector reallocate.
    const TaskPtr task = tasks[i];
    // A changed FirstAlive runs the task even if its wait isn't over.
    if (!task->ended && (FirstAlive(*task) != task->current || isDue(*task))) Run(task);
  }
  std::erase_if(tasks, [](const TaskPtr& task) { return task->ended && !task->running; });
}

OnStage step(Stage::Routines, [] { RunDue(&IsDue); });
OnStage fixedStep(Stage::Fixed,
                  [] { RunDue([](const RoutineTask& task) { return task.wait == WaitKind::FixedStep; }); });
OnStage frameEnd(Stage::FrameEnd,
                 [] { RunDue([](const RoutineTask& task) { return task.wait == WaitKind::EndOfFrame; }); });
OnReset reset([] {
  for (const TaskPtr& task : std::vector<TaskPtr>(tasks)) Free(*task);
  tasks.clear();
});

}  // namespace

void PromiseBase::Finish(PromiseBase& promise) noexcept {
  promise.finished = true;
  // Null after the outermost, which ends Run's loop.
  promise.task->current = promise.parent;
}

void Enter(PromiseBase& parent, PromiseBase& child) {
  child.parent = &parent;
  child.task = parent.task;
  parent.task->current = &child;
}

RoutineHandle<> Start(Component& host, Routine<> routine) {
  if (!routine) return {};
  if (!host.Object()->IsActive()) {
    Log::Error("a routine can't start on " + host.Object()->Path() + ", which is not active");
    return {};
  }
  auto task = std::make_shared<RoutineTask>();
  PromiseBase& promise = routine.Get().promise();
  promise.task = task.get();
  task->current = &promise;
  // Joined and listed before the first step, so that this step can already stop the host's
  // routines, its own included.
  task->Join(host);
  task->routine = std::move(routine);
  tasks.push_back(task);
  Run(task);
  return RoutineHandle<>(task);
}

// The host must still be alive: LeaveHost unlinks nothing once the Ref reads as none, and this
// loop would not end.
void StopRoutinesOf(Component& host) {
  while (RoutineTask* task = RoutineTask::FirstOf(host)) Free(*task);
}

}  // namespace detail

void Wait::Suspend(detail::PromiseBase& promise) {
  detail::RoutineTask& task = *promise.task;
  task.wait = kind;
  // Frame-based waits need a later frame than this one, so Seconds(0) lasts until the next frame.
  task.waitFrame = Time::frame;
  task.due = (kind == detail::WaitKind::RealSeconds ? Time::real : Time::now) + seconds;
  task.test = std::move(test);
  task.other = std::move(other);
}

bool RoutineHandle<void>::IsRunning() const { return task_ && !task_->ended; }

// A routine may stop itself: it runs on to its next suspension and is freed then.
void RoutineHandle<void>::Stop() {
  if (IsRunning()) detail::Free(*task_);
}
