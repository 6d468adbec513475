#include "game/play/notes/NoteThemeData.h"

#include "engine/assets/PackClasses.h"

// Registers a note skin, its row and its notes, for packs.
REGISTER_FOR_PACKS(NoteThemeData);
