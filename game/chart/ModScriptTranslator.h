#pragma once
// Mods bring scripts that say what happens at which step or beat. The game runs none of them: it reads the
// blocks whose conditions it knows, and turns the calls in them into events.
//
//   if curStep == 64 or curStep == 128 then
//     triggerEvent('Screen Shake', '0.2, 0.01', '')
//   end

#include <string>
#include <vector>

#include "game/chart/ChartEvents.h"

namespace ModScriptTranslator {

// Steps that are compared with a number become beats.
std::string Preprocess(const std::string& script);

// The events of all step blocks, or of all beat blocks, and those of the song's start if there is such a
// block. Without times. None, with the reason, when there is something that can't be read.
std::vector<NoteEventData> Translate(const std::string& script, bool byBeat, std::string& error);

}  // namespace ModScriptTranslator
