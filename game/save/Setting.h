#pragma once
// A stored value that reads and writes like a field. T is bool, int, float, text or DateTime (a day).

#include <string>

#include "engine/core/DateTime.h"

template <class T>
struct Setting {
  const char* key;
  T fallback{};
  const T* configured = nullptr;  // takes the place of `fallback`

  operator T() const;
  void operator=(const T& value) const;
};
