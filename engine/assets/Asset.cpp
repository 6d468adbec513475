#include "engine/assets/Asset.h"
