#pragma once
// A stored value that reads and writes like a field. T is bool, int, float, text or DateTime (a day). What is
// stored may come from a backup, or be damaged: a number reads as something between `lowest` and `highest`.

#include <algorithm>
#include <limits>
#include <string>

#include "engine/core/DateTime.h"

template <class T>
T Within(T stored, T lowest, T highest, T byDefault) {
  return stored == stored ? std::clamp(stored, lowest, highest) : byDefault;  // else it is no number
}

template <class T>
struct Setting {
  const char* key;
  T fallback{};
  T lowest = std::numeric_limits<T>::lowest(), highest = std::numeric_limits<T>::max();
  const T* configured = nullptr;  // takes the place of `fallback`

  operator T() const;
  void operator=(const T& value) const;
};
