#include "engine/core/Ref.h"

#include <sys/mman.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <thread>
#include <vector>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

namespace detail {
namespace {

constexpr uint32_t kMaxSlots = 1u << 22;

// Address space only: pages come into being when a slot on them is first used.
Slot* ReserveSlots() {
  void* memory = mmap(nullptr, kMaxSlots * sizeof(Slot), PROT_READ | PROT_WRITE,
                      MAP_PRIVATE | MAP_ANONYMOUS | MAP_NORESERVE, -1, 0);
  if (memory == MAP_FAILED) {
    std::fputs("no address space for the object table\n", stderr);
    std::abort();
  }
#ifdef __SANITIZE_ADDRESS__
  __lsan_register_root_region(memory, kMaxSlots * sizeof(Slot));  // what a Ref can reach is no leak
#endif
  return static_cast<Slot*>(memory);
}

std::vector<uint32_t>& FreeSlots() {
  static auto* free = new std::vector<uint32_t>;  // outlives every static object
  return *free;
}

uint32_t slotsUsed = 1;

// Assets are made on other threads too. Held for some instructions only, so nobody sleeps over it.
std::atomic_flag busy;
struct Lock {
  Lock() {
    while (busy.test_and_set(std::memory_order_acquire)) std::this_thread::yield();
  }
  ~Lock() { busy.clear(std::memory_order_release); }
};

}  // namespace

Slot* const slots = ReserveSlots();

}  // namespace detail

Referable::Referable() {
  const detail::Lock lock;
  auto& free = detail::FreeSlots();
  uint32_t index;
  if (free.empty()) {
    if (detail::slotsUsed == detail::kMaxSlots) {
      std::fputs("too many objects\n", stderr);
      std::abort();
    }
    index = detail::slotsUsed++;
    detail::slots[index].age = 1;
  } else {
    index = free.back();
    free.pop_back();
  }
  detail::slots[index].object = this;
  self_ = {index, detail::slots[index].age};
}

Referable::~Referable() { Forget(); }

uint32_t Referable::CountAll() {
  const detail::Lock lock;
  return detail::slotsUsed - uint32_t(detail::FreeSlots().size());
}

void Referable::Forget() {
  if (!IsAlive()) return;
  const detail::Lock lock;
  detail::Slot& slot = detail::slots[self_.index];
  slot.object = nullptr;
  ++slot.age;
  detail::FreeSlots().push_back(self_.index);
}
