#pragma once

#include "game/basis/Singleton.h"

// Where requests to the backend run, from scene to scene.
class ApplicationClient : public Singleton<ApplicationClient> {};
