#pragma once
// The painter that draws with OpenGL. It first gathers triangles in main memory, joined into batches of
// several textures where that is quicker, and hands them over in one go when it ends.

#include <memory>
#include <optional>
#include <vector>

#include "engine/graphics/Painter.h"

// Where a painter draws.
struct PaintTarget {
  Texture* texture = nullptr;       // none: the window
  Vec2 size;                        // in pixels
  Rect area;                        // nothing outside it is touched
  Affine toPixels;                  // from the painter's space
  std::optional<Color> background;  // none: over what is there
};

class BatchPainter final : public Painter {
 public:
  void Begin(const PaintTarget& target);
  void End();

  void Quad(const Texture* texture, const Affine& place, const Rect& rect, const Rect& uv,
            Color tint) override;
  void Mesh(const Texture* texture, std::span<const PaintVertex> vertices,
            std::span<const uint16_t> indices) override;
  void Use(const Material* material) override;
  void Add(Color offset) override;
  void PushClip(const Rect& rect) override;
  void PopClip() override;
  void BeginMask() override;
  void EndMask() override;
  void SetMaskUse(MaskUse use) override;

  // Of all painters, since the process began.
  static double SecondsInOpenGL();

 private:
  static constexpr int kMaxTextures = 4;

  struct Vertex {
    Vec2 position, uv;
    uint32_t color;
    uint32_t look;    // which of the batch's textures, and flags: see the shader
    uint32_t offset;  // a signed byte a channel
  };
  struct PixelRect {
    int x, y, width, height;
    bool operator==(const PixelRect&) const = default;
  };
  enum class Stencil : uint8_t { Off, Mark, Inside, Outside };
  struct State {
    const Material* material = nullptr;  // only one with a shader
    PixelRect clip{};
    Stencil stencil = Stencil::Off;
    uint8_t mask = 0;         // number of the mask in the stencil
    bool hasOffsets = false;  // see Add
    bool operator==(const State&) const = default;
  };
  struct Batch {
    State state;
    uint32_t firstIndex;
    float pixels = 0;  // that it covers, roughly
    bool hasWhite = false;
    bool clearsMasks = false;
    int textureCount = 0;
    const Texture* textures[kMaxTextures];
  };

  // What the vertices to come, which cover so much, carry as `look`.
  uint32_t LookOf(const Texture* texture, float pixels);
  // Opens a new batch when the last one can't take the texture.
  uint32_t PlaceInBatch(const Texture* texture, float pixels);
  bool MayShare() const;
  void OpenBatch();
  void Reserve(size_t vertices, size_t indices);
  void AskSources() const;
  void Clear(Color color) const;
  void Submit();
  void Draw(const Batch& batch, uint32_t endIndex) const;
  void ClearMasks() const;
  void SetStencil(const State& state) const;

  PaintTarget target_;
  State state_;
  MaskUse maskUse_ = MaskUse::Ignore;
  bool masksAreFull_ = false;
  uint32_t additive_ = 0, offset_ = 0;
  float pixelsPerArea_ = 1;
  std::vector<PixelRect> clips_;

  std::vector<Batch> batches_;
  std::unique_ptr<Vertex[]> vertices_;
  std::unique_ptr<uint32_t[]> indices_;
  uint32_t vertexCount_ = 0, vertexRoom_ = 0;
  uint32_t indexCount_ = 0, indexRoom_ = 0;

  // The last answer of LookOf, which the next one mostly repeats.
  const Texture* lastTexture_ = nullptr;
  uint32_t lastLook_ = 0;
  bool stateChanged_ = true;
};
