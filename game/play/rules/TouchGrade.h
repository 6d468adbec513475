#pragma once

#include "engine/core/Fields.h"

// How well a note was hit.
NAMED_ENUM(TouchGrade, PERFECT, GOOD, COOL, BAD)
