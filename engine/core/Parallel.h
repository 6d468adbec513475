#pragma once
// The same work on many things, on all processors at once. The caller helps, and goes on when all is done.

#include <cstddef>
#include <functional>

// Calls work(0) … work(count - 1), in any order and on any thread. It must not throw.
void InParallel(size_t count, const std::function<void(size_t)>& work);
