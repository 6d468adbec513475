#pragma once

#include <string>

// Keeps what a server sent among the preferences, unless it is too large for them: it may be of any size.
void StoreAnswer(const std::string& key, const std::string& json);
