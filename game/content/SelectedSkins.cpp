/*
 * Registers SelectedSkin, in the singular unlike the file, through REGISTER.
 */
#include "game/content/SelectedSkins.h"

REGISTER(SelectedSkin);
