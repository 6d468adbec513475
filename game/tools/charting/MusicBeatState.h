#pragma once

#include "engine/scene/Component.h"

// What scenes of the chart editor have in common.
class MusicBeatState : public Component {};
