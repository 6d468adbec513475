#pragma once
// What the guns of the fair sound like: water, a cork, a bubble.

#include <string>

#include "tools/songs/Sound.h"

bool IsToy(const std::string& name);
Sound Shoot(const std::string& toy, double seconds);
