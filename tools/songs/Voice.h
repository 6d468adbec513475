#pragma once
// The voices with which singers can sing any song: some notes of each, and a list of where they are.

#include <string>

void RenderVoices(const std::string& folder);
