/*
 * Reads and writes a Setting in the preferences, with the form of storage picked by type at
 * compile time. Reading applies defaults and limits; assigning writes unchecked.
 */
#include "game/save/Setting.h"

#include "engine/storage/Preferences.h"
#include "game/save/GameClock.h"
#include "game/save/StoredDate.h"

template <class T>
Setting<T>::operator T() const {
  // The configured default wins over the fixed one and is looked up at each read.
  const T& byDefault = configured ? *configured : fallback;
  if constexpr (std::is_same_v<T, float>) {
    return Within(Preferences::GetFloat(key, byDefault), lowest, highest, byDefault);
  } else if constexpr (std::is_same_v<T, std::string>) {
    return Preferences::GetText(key, byDefault);
  } else if constexpr (std::is_same_v<T, DateTime>) {
    // What can't be read, as after a change of the system's date format, counts as never.
    const DateTime date = DateTime::Parse(Preferences::GetText(key)).value_or(byDefault);
    // Keeps a date set under a wrong clock from blocking things until that day comes.
    return IsFromClockAhead(date, GameClock::GetNow()) ? byDefault : date;
  } else if constexpr (std::is_same_v<T, bool>) {
    return Preferences::GetInt(key, byDefault) > 0;
  } else {
    return Within(Preferences::GetInt(key, byDefault), lowest, highest, byDefault);
  }
}

template <class T>
void Setting<T>::operator=(const T& value) const {
  if constexpr (std::is_same_v<T, float>) {
    Preferences::SetFloat(key, value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    Preferences::SetText(key, value);
  } else if constexpr (std::is_same_v<T, DateTime>) {
    Preferences::SetText(key, value.ShortDate());
  } else {
    // A bool lands here too, as 1 or 0.
    Preferences::SetInt(key, value);
  }
}

// The bodies are visible only here, so a further type needs its line, or linking fails.
template struct Setting<bool>;
template struct Setting<int>;
template struct Setting<float>;
template struct Setting<std::string>;
template struct Setting<DateTime>;
