#pragma once
#include <string>

// 128 random bits as "0f8fad5b-d9cb-469f-a165-70867728950e", that nobody can guess: it may be the only key to
// something. Headless it comes from the game's own random source, so that a run repeats.
std::string NewUniqueId();
