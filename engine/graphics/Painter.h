#pragma once
// What the scene's renderers and the interface draw with. It gathers triangles into as few draw calls as it
// can and knows nothing of scenes.

#include <cstdint>
#include <span>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"

class Texture;
class Material;

struct PaintVertex {
  Vec2 position;   // in the space that Begin set up
  Vec2 uv;         // 0 to 1, from the lower left of the texture
  uint32_t color;  // see PackColor
};

uint32_t PackColor(Color color);

// How drawing is cut by the stencil of sprite masks.
NAMED_ENUM(MaskUse, Ignore, Inside, Outside)

class Painter {
 public:
  virtual ~Painter() = default;

  // A rectangle of a texture, moved by `place`. A texture of none is plain white.
  virtual void Quad(const Texture* texture, const Affine& place, const Rect& rect, const Rect& uv,
                    Color tint) = 0;
  // Triangles: three indices each.
  virtual void Mesh(const Texture* texture, std::span<const PaintVertex> vertices,
                    std::span<const uint16_t> indices) = 0;

  // Everything until the next call is drawn with it; none is the plain one.
  virtual void Use(const Material* material) = 0;
  // Added to the colours of what is drawn until the next call, after their tint, from -1 to 1 a channel.
  // Shaders of materials leave it out.
  virtual void Add(Color offset) = 0;
  // Only inside this rectangle (in the painter's space, upright), and those pushed before.
  virtual void PushClip(const Rect& rect) = 0;
  virtual void PopClip() = 0;
  // Between BeginMask and EndMask, what is drawn is not seen: it marks where `Inside` will show. Each mask
  // takes the place of the one before.
  virtual void BeginMask() = 0;
  virtual void EndMask() = 0;
  virtual void SetMaskUse(MaskUse use) = 0;
};
