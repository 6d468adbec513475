/*
 * Runs jobs one after another on a worker thread and hands each finished job's `then` back to the
 * game. There are two such workers with separate queues, so a slow job set aside never holds up
 * the ordinary ones. A job waits in `waiting_`, runs unlocked in Work, and leaves its `then` in
 * `done_`, which the Devices stage empties and calls. One mutex guards the state that both sides
 * share.
 */
#include "engine/core/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"

namespace {

thread_local bool isWorker = false;

class Worker {
 public:
  ~Worker() {
    {
      std::lock_guard lock(mutex_);
      ending_ = true;
    }
    changed_.notify_all();
    if (thread_.joinable()) thread_.join();
  }

  void Add(std::function<void()> work, std::function<void()> then) {
    {
      std::lock_guard lock(mutex_);
      waiting_.push_back({std::move(work), std::move(then)});
      // The thread starts with the first job. The lock is held, so two callers can't both start
      // one.
      if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
    }
    changed_.notify_all();
  }

  void Finish() {
    std::unique_lock lock(mutex_);
    // An empty queue isn't enough: the last job has left it while it still runs, and only `busy_`
    // tells of that.
    changed_.wait(lock, [this] { return waiting_.empty() && !busy_; });
  }

  // Forgets what was asked for, and waits for nobody.
  void Drop() {
    std::lock_guard lock(mutex_);
    waiting_.clear();
    done_.clear();
    ++drops_;
  }

  std::deque<std::function<void()>> TakeDone() {
    std::lock_guard lock(mutex_);
    // The list is taken whole, so the callbacks run without the lock and may ask for new work.
    return std::exchange(done_, {});
  }

 private:
  struct Job {
    std::function<void()> work, then;
  };

  // What was asked for is done even when the program ends: it may be a file to write.
  void Work() {
    isWorker = true;
    std::unique_lock lock(mutex_);
    while (true) {
      changed_.wait(lock, [this] { return !waiting_.empty() || ending_; });
      if (waiting_.empty()) return;
      Job job = std::move(waiting_.front());
      waiting_.pop_front();
      busy_ = true;
      // If Drop comes while the job runs, the count differs afterwards and its `then` is left out.
      const int drops = drops_;
      lock.unlock();
      job.work();
      // What the work captured is freed here, outside the lock and before Finish can see the job
      // as over.
      job.work = {};
      lock.lock();
      busy_ = false;
      if (job.then && drops == drops_) done_.push_back(std::move(job.then));
      changed_.notify_all();
    }
  }

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<Job> waiting_;
  std::deque<std::function<void()>> done_;
  bool busy_ = false, ending_ = false;
  int drops_ = 0;
  std::thread thread_;
};

Worker worker;
// Never freed: the program doesn't wait for it to end.
Worker& Aside() {
  static auto* aside = new Worker;
  return *aside;
}

OnStage tell(Stage::Devices, [] {
  for (Worker* one : {&worker, &Aside()}) {
    if (Engine::IsHeadless()) one->Finish();
    for (const auto& then : one->TakeDone()) then();
  }
});
OnReset reset([] {
  // Finish has to come first: a job still running would otherwise add its `then` after the list
  // was emptied.
  worker.Finish();
  worker.TakeDone();
  Aside().Drop();
});

}  // namespace

void Background::Run(std::function<void()> work, std::function<void()> then) {
  worker.Add(std::move(work), std::move(then));
}
void Background::Finish() { worker.Finish(); }
void Background::RunAside(std::function<void()> work, std::function<void()> then) {
  Aside().Add(std::move(work), std::move(then));
}
bool Background::IsHere() { return isWorker; }
