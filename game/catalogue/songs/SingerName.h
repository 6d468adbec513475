#pragma once

#include <string>

class Song;

// Who sings against the player. As far as there are words, in the player's language: "Loop mix", or that
// before "Band battle: Captain Pinch".
std::string SingerName(const Song& song);
