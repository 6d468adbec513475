/*
 * Threads draw indices from one shared counter until it passes count, so a slow item holds up only
 * its own thread; the jthreads join on return.
 */
#include "engine/core/Parallel.h"

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

void InParallel(size_t count, const std::function<void(size_t)>& work) {
  std::atomic<size_t> next = 0;
  const auto help = [&] {
    for (size_t i = next++; i < count; i = next++) work(i);
  };
  // hardware_concurrency may give 0.
  const size_t processors = std::max(1u, std::thread::hardware_concurrency());
  std::vector<std::jthread> helpers;
  for (size_t i = 1; i < std::min(count, processors); ++i) helpers.emplace_back(help);
  help();
}
