/*
 * Registers the NoteThemeData class and does nothing else.
 */
#include "game/stage/NoteThemeData.h"

REGISTER(NoteThemeData);
