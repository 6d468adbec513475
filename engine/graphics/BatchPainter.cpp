#include "engine/graphics/BatchPainter.h"

#include <epoxy/gl.h>

#include <chrono>
#include <cmath>

#include "engine/graphics/Material.h"
#include "engine/graphics/Programs.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Window.h"

namespace {

BatchPainter::Counts total;

uint32_t ToByte(float channel) { return uint32_t(Clamp01(channel) * 255 + 0.5f); }

template <class T>
void Grow(std::unique_ptr<T[]>& array, uint32_t used, uint32_t& room, size_t wanted) {
  room = uint32_t(std::max<size_t>(wanted, std::max(room * 2, 4096u)));
  std::unique_ptr<T[]> larger(new T[room]);
  std::copy_n(array.get(), used, larger.get());
  array = std::move(larger);
}

const Texture& White() {
  static const uint8_t pixel[] = {255, 255, 255, 255};
  static const Ref<Texture> white = Texture::Make(1, 1, pixel);
  return *white;
}

}  // namespace

uint32_t PackColor(Color color) {
  return ToByte(color.r) | ToByte(color.g) << 8 | ToByte(color.b) << 16 | ToByte(color.a) << 24;
}

const BatchPainter::Counts& BatchPainter::Total() { return total; }

void BatchPainter::Begin(const PaintTarget& target) {
  target_ = target;
  const Rect& area = target.area;
  state_ = {};
  state_.clip = {int(std::lround(area.x)), int(std::lround(area.y)), int(std::lround(area.width)),
                 int(std::lround(area.height))};
  state_.mask = 1;  // so that nothing is inside a mask that nobody drew
  maskUse_ = MaskUse::Ignore;
  additive_ = 0;
  clips_.clear();
  batches_.clear();
  vertexCount_ = indexCount_ = 0;
  backgrounds_ = 0;
  lastTexture_ = nullptr;
  stateChanged_ = true;
}

// ---- Gathering ---------------------------------------------------------------------------------------

void BatchPainter::Reserve(size_t vertices, size_t indices) {
  if (vertexCount_ + vertices > vertexRoom_)
    Grow(vertices_, vertexCount_, vertexRoom_, vertexCount_ + vertices);
  if (indexCount_ + indices > indexRoom_) Grow(indices_, indexCount_, indexRoom_, indexCount_ + indices);
}

// Each texture of a batch costs every pixel of it. So the first few large pictures, which are backgrounds,
// are drawn by themselves.
bool BatchPainter::IsBackground(const Affine& place, const Rect& rect) const {
  if (backgrounds_ == kMostBackgrounds) return false;
  const auto growth = [](const Affine& affine) {
    return std::abs(affine.a * affine.d - affine.b * affine.c);
  };
  const float pixels = rect.width * rect.height * growth(place) * growth(target_.toPixels);
  return pixels > target_.size.x * target_.size.y / 8;
}

uint32_t BatchPainter::LookOf(const Texture* texture, bool alone) {
  if (!stateChanged_ && texture == lastTexture_) {
    if (texture) texture->OnGpu();  // it may have got new pixels since
    return lastLook_ | additive_;
  }
  if (stateChanged_ && (batches_.empty() || batches_.back().state != state_))
    batches_.push_back({state_, indexCount_});
  stateChanged_ = false;
  lastTexture_ = texture;
  if (!texture && !state_.material) return (lastLook_ = Programs::kWhite) | additive_;

  const unsigned name = (texture ? *texture : White()).OnGpu();
  const auto find = [name](const Batch& batch) {
    int i = 0;
    while (i < batch.textureCount && batch.textures[i] != name) ++i;
    return i;
  };
  const int room = state_.material || batches_.back().alone ? 1 : kMaxTextures;
  int place = find(batches_.back());
  if (place == room || (alone && batches_.back().textureCount > 0)) {
    batches_.push_back({state_, indexCount_});
    place = 0;
  }
  Batch& batch = batches_.back();
  batch.alone |= alone;
  backgrounds_ += alone;
  batch.textures[place] = name;
  batch.textureCount = std::max(batch.textureCount, place + 1);
  return (lastLook_ = uint32_t(place)) | additive_;
}

void BatchPainter::Quad(const Texture* texture, const Affine& place, const Rect& rect, const Rect& uv,
                        Color tint) {
  const bool alone = texture && texture != lastTexture_ && IsBackground(place, rect);
  const uint32_t look = LookOf(texture, alone), color = PackColor(tint);
  Reserve(4, 6);
  const Vec2 corner = place.Apply({rect.x, rect.y});
  const Vec2 right = place.ApplyVector({rect.width, 0}), up = place.ApplyVector({0, rect.height});
  Vertex* v = &vertices_[vertexCount_];
  v[0] = {corner, {uv.x, uv.y}, color, look};
  v[1] = {corner + right, {uv.Right(), uv.y}, color, look};
  v[2] = {corner + right + up, {uv.Right(), uv.Top()}, color, look};
  v[3] = {corner + up, {uv.x, uv.Top()}, color, look};
  uint32_t* i = &indices_[indexCount_];
  const uint32_t first = vertexCount_;
  i[0] = first, i[1] = first + 1, i[2] = first + 2;
  i[3] = first, i[4] = first + 2, i[5] = first + 3;
  vertexCount_ += 4;
  indexCount_ += 6;
}

void BatchPainter::Mesh(const Texture* texture, std::span<const PaintVertex> vertices,
                        std::span<const uint16_t> indices) {
  const uint32_t look = LookOf(texture);
  Reserve(vertices.size(), indices.size());
  for (size_t i = 0; i < indices.size(); ++i) indices_[indexCount_ + i] = vertexCount_ + indices[i];
  for (const PaintVertex& v : vertices) vertices_[vertexCount_++] = {v.position, v.uv, v.color, look};
  indexCount_ += uint32_t(indices.size());
}

void BatchPainter::Use(const Material* material) {
  additive_ = material && material->blend == Blend::Additive ? Programs::kAdditive : 0;
  const Material* shading = material && material->shader ? material : nullptr;
  if (shading == state_.material) return;
  state_.material = shading;
  stateChanged_ = true;
}

void BatchPainter::PushClip(const Rect& rect) {
  clips_.push_back(state_.clip);
  const Rect wanted = target_.toPixels.Bounds(rect);
  const PixelRect old = state_.clip;
  const auto within = [](float value, int low, int length) {
    return std::clamp(int(std::lround(std::clamp(value, -1e6f, 1e6f))), low, low + length);
  };
  const int left = within(wanted.x, old.x, old.width), right = within(wanted.Right(), old.x, old.width);
  const int bottom = within(wanted.y, old.y, old.height), top = within(wanted.Top(), old.y, old.height);
  state_.clip = {left, bottom, right - left, top - bottom};
  stateChanged_ = true;
}

void BatchPainter::PopClip() {
  state_.clip = clips_.back();
  clips_.pop_back();
  stateChanged_ = true;
}

void BatchPainter::BeginMask() {
  ++state_.mask;
  state_.stencil = Stencil::Mark;
  stateChanged_ = true;
}

void BatchPainter::EndMask() { SetMaskUse(maskUse_); }

void BatchPainter::SetMaskUse(MaskUse use) {
  if (use == maskUse_ && state_.stencil != Stencil::Mark) return;
  maskUse_ = use;
  state_.stencil = use == MaskUse::Ignore   ? Stencil::Off
                   : use == MaskUse::Inside ? Stencil::Inside
                                            : Stencil::Outside;
  stateChanged_ = true;
}

// ---- Drawing -----------------------------------------------------------------------------------------

void BatchPainter::End() {
  if (target_.size.x < 1 || target_.size.y < 1 || !Window::UseOpenGL()) return;
  const auto start = std::chrono::steady_clock::now();
  if (target_.texture) {
    target_.texture->BeginDrawingInto();
  } else {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
  }
  glEnable(GL_SCISSOR_TEST);
  if (target_.background) Clear(*target_.background);
  if (indexCount_ > 0) Submit();
  glDisable(GL_SCISSOR_TEST);
  total.secondsInOpenGL += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

void BatchPainter::Clear(Color color) const {
  const PixelRect& area = clips_.empty() ? state_.clip : clips_.front();
  glScissor(area.x, area.y, area.width, area.height);
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void BatchPainter::Submit() {
  static unsigned array = 0, buffers[2];
  if (!array) {
    glGenVertexArrays(1, &array);
    glGenBuffers(2, buffers);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribIPointer(3, 1, GL_UNSIGNED_INT, sizeof(Vertex), at(offsetof(Vertex, look)));
    for (int i = 0; i < 4; ++i) glEnableVertexAttribArray(i);
  }
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, vertexCount_ * sizeof(Vertex), vertices_.get(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexCount_ * sizeof(uint32_t), indices_.get(), GL_STREAM_DRAW);

  glViewport(0, 0, int(target_.size.x), int(target_.size.y));
  glEnable(GL_BLEND);
  for (const Batch& batch : batches_) {
    if (batch.state.stencil == Stencil::Off) continue;
    glDisable(GL_SCISSOR_TEST);
    glStencilMask(0xff);
    glClear(GL_STENCIL_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    break;
  }
  for (size_t i = 0; i < batches_.size(); ++i)
    Draw(batches_[i], i + 1 < batches_.size() ? batches_[i + 1].firstIndex : indexCount_);
  glDisable(GL_STENCIL_TEST);
  glColorMask(true, true, true, true);
}

void BatchPainter::Draw(const Batch& batch, uint32_t endIndex) const {
  const State& state = batch.state;
  if (endIndex == batch.firstIndex || state.clip.width == 0 || state.clip.height == 0) return;
  for (int i = 0; i < batch.textureCount; ++i) {
    glActiveTexture(GL_TEXTURE0 + i);
    glBindTexture(GL_TEXTURE_2D, batch.textures[i]);
  }
  glActiveTexture(GL_TEXTURE0);
  const bool marks = state.stencil == Stencil::Mark;
  if (state.material && !marks) {
    Programs::Use(*state.material, target_.size, target_.toPixels);
  } else {
    Programs::UsePlain(batch.textureCount, marks, target_.size, target_.toPixels);
  }
  const bool adds = state.material && state.material->blend == Blend::Additive;
  glBlendFunc(GL_ONE, adds ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
  glScissor(state.clip.x, state.clip.y, state.clip.width, state.clip.height);
  SetStencil(state);
  glDrawElements(GL_TRIANGLES, int(endIndex - batch.firstIndex), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
  ++total.draws;
}

// A mask's own number stands in the stencil wherever it was marked.
void BatchPainter::SetStencil(const State& state) const {
  const bool marks = state.stencil == Stencil::Mark;
  glColorMask(!marks, !marks, !marks, !marks);
  if (state.stencil == Stencil::Off) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  glStencilMask(marks ? 0xff : 0);
  glStencilFunc(marks                              ? GL_ALWAYS
                : state.stencil == Stencil::Inside ? GL_EQUAL
                                                   : GL_NOTEQUAL,
                state.mask, 0xff);
  glStencilOp(GL_KEEP, GL_KEEP, marks ? GL_REPLACE : GL_KEEP);
}
