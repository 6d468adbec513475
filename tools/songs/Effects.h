#pragma once
// The short sounds of menus and play.

#include <string>
#include <vector>

// Writes those with these names to a folder, all without any.
void RenderEffects(const std::string& folder, const std::vector<std::string>& names);
