#pragma once

#include <algorithm>

#include "engine/core/Random.h"

namespace RandomUtil {

// Up to `count` of them, each once, in any order.
template <class List>
List TakeRandom(List list, int count) {
  Random::Shuffle(list);
  list.resize(std::clamp(count, 0, int(list.size())));
  return list;
}

}  // namespace RandomUtil
