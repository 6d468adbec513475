#include "game/play/notes/NoteThemeData.h"

REGISTER(NoteThemeData);
