#pragma once
// Small values that the game remembers, by key: one whole number, number or text each. Reading a key as
// another kind gives the fallback. The changes of a frame reach the disk together, before that frame is
// drawn: after a kill either all of them are there or none.

#include <string>
#include <string_view>
#include <vector>

namespace Preferences {

int GetInt(std::string_view key, int fallback = 0);
float GetFloat(std::string_view key, float fallback = 0);
std::string GetText(std::string_view key, std::string_view fallback = "");
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string value);

bool Has(std::string_view key);
std::vector<std::string> KeysFrom(std::string_view start);  // those that begin so
void Delete(std::string_view key);
void DeleteAll();

// At once: splits the changes of this frame in two. What can't be saved is tried again each second.
void Save();
// False while the last changes aren't on the disk, for want of room or of the right to write; and in a whole run
// that couldn't read what was saved before, which then stays as it is.
bool AreSafe();

}  // namespace Preferences
