#pragma once
// The OpenGL programs of painters, compiled when first used.

#include "engine/core/Math.h"

class Material;

namespace Programs {

// What the vertex part takes as `look`.
constexpr unsigned kTextureBits = 15;
constexpr unsigned kWhite = 16;     // no texture: plain white
constexpr unsigned kAdditive = 32;  // adds its light to what is there

// Few programs do for any number of textures, since each takes time to compile: this many places has theirs.
int PlacesFor(int textures);

struct Plain {
  int textures;  // at most kTextureBits
  bool marks;    // a mask: leaves out what is more than half transparent
  bool hasOffsets;
};
// Makes the program current that does this and no more.
void UsePlain(Plain plain, Vec2 size, const Affine& toPixels);
// That of the material's shader, with the material's values, for so many pixels. One that doesn't compile is
// logged and gives way to the plain one, as all do after too much work for one frame.
void Use(const Material& material, Vec2 size, const Affine& toPixels, float pixels);

}  // namespace Programs
