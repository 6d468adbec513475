#pragma once
// The voices with which singers can sing any song: some notes of each, and a list of where they are.

#include <string>

void RenderVoices(const std::string& folder);
// What plays in the place of a voice: each key of a piano, and a music box.
void RenderInstruments(const std::string& folder);
