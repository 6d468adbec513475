#pragma once

#include <map>
#include <string>
#include <vector>

// Lines that a song shows, by their English text, in the order of the game's languages.
using Lyrics = std::map<std::string, std::vector<std::string>>;

// None where there is no such file.
Lyrics ReadLyrics(const std::string& path);
