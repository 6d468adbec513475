#pragma once
// Characters in UTF-8 text. A byte that fits no character reads as U+FFFD.

#include <cstdint>
#include <string>
#include <string_view>

// Reads the character at `at` and moves behind it.
char32_t NextCharacter(std::string_view text, size_t& at);
void AppendCharacter(std::string& text, char32_t character);
// Where the character before `at` begins.
size_t CharacterBefore(std::string_view text, size_t at);
int CountCharacters(std::string_view text);
