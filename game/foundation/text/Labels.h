#pragma once
// Names and numbers, as the player's language writes them.

#include <string>

// Most names are the same everywhere; others say something, such as "Today's Rival".
std::string TranslatedName(const std::string& english);
// "Score: 33". French, for one, has a space before the colon.
std::string Labelled(const std::string& english, const std::string& value);
