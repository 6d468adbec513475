#pragma once
// Pictures that anybody may have made: faces of other players, banners, icons of singers. They are decoded beside
// the game, and all that there are at one time share a limit: the more they take, the smaller are later ones.

#include <memory>
#include <string>

#include "engine/core/Routine.h"
#include "engine/graphics/Sprite.h"

namespace GuestPicture {

constexpr int kLargestFile = 8 << 20;

// PNG, JPEG, or the first frame of a GIF. None, with the reason in the log, when the bytes are no such picture or
// ask for too much.
Routine<std::unique_ptr<TextureSprite>> Decode(std::string bytes);
Routine<std::unique_ptr<TextureSprite>> Read(std::string file);

}  // namespace GuestPicture
