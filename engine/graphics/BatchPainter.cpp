/*
 * Collects quads and meshes into one vertex and one index array, split into batches, and draws
 * them with OpenGL. Begin resets the lists but keeps their memory; the calls after it change
 * state_ and append triangles, and End uploads both arrays and draws batch by batch. LookOf
 * decides for the triangles to come whether the last batch can take them or a new one must open,
 * so it runs before their indices are appended. What may differ inside a batch (tint, offset,
 * place of the texture, additive flag) travels in the vertices; what may not is in State.
 */
#include "engine/graphics/BatchPainter.h"

#include <epoxy/gl.h>

#include <chrono>
#include <cmath>
#include <utility>

#include "engine/graphics/Material.h"
#include "engine/graphics/Programs.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Window.h"

namespace {

double secondsInOpenGL = 0;

// A batch with more than one look takes no more once it would cover more pixels than this. One
// that keeps to a single texture has no such limit.
constexpr float kMostSharedPixels = 2000;

// Adding a half before the cut rounds to the nearest step: 0.5 gives 127.5, then 128.
uint32_t ToByte(float channel) { return uint32_t(Clamp01(channel) * 255 + 0.5f); }

// The determinant without its sign is the factor by which areas grow: scaling by 2 and by 3 gives
// 6.
float Growth(const Affine& affine) { return std::abs(affine.a * affine.d - affine.b * affine.c); }

// Room at least doubles, so that appending many small pieces seldom copies. From 4096, a wish for
// 5000 gives 8192, and one for 10000 gives 10000.
template <class T>
void Grow(std::unique_ptr<T[]>& array, uint32_t used, uint32_t& room, size_t wanted) {
  room = uint32_t(std::max<size_t>(wanted, std::max(room * 2, 4096u)));
  std::unique_ptr<T[]> larger(new T[room]);
  std::copy_n(array.get(), used, larger.get());
  array = std::move(larger);
}

// Callers give uv from 0 to 1; multiplied by this they span the part of the texture that Reach
// names.
Vec2 ReachOf(const Texture* texture) { return texture ? texture->Reach() : Vec2{1, 1}; }

// A single white pixel, made at first use. It stands in where a shader expects a texture and the
// caller gave none.
const Texture& White() {
  static const uint8_t pixel[] = {255, 255, 255, 255};
  static const Ref<Texture> white = Texture::Make(1, 1, pixel);
  return *white;
}

}  // namespace

// Red takes the lowest byte, so in little-endian memory the bytes lie as r, g, b, a, the order in
// which Submit's colour attribute reads them. Opaque red is 0xFF0000FF.
uint32_t PackColor(Color color) {
  return ToByte(color.r) | ToByte(color.g) << 8 | ToByte(color.b) << 16 | ToByte(color.a) << 24;
}

double BatchPainter::SecondsInOpenGL() { return secondsInOpenGL; }

void BatchPainter::Begin(const PaintTarget& target) {
  target_ = target;
  const Rect& area = target.area;
  state_ = {};
  state_.clip = {int(std::lround(area.x)), int(std::lround(area.y)), int(std::lround(area.width)),
                 int(std::lround(area.height))};
  state_.mask = 1;  // so that nothing is inside a mask that nobody drew
  maskUse_ = MaskUse::Ignore;
  additive_ = offset_ = 0;
  // Turns an area in the painter's space into pixels, for the estimates that steer batching.
  pixelsPerArea_ = Growth(target.toPixels);
  clips_.clear();
  batches_.clear();
  vertexCount_ = indexCount_ = 0;
  lastTexture_ = nullptr;
  // Makes the first LookOf open a batch; without it batches_.back() would be read from an empty
  // list.
  stateChanged_ = true;
  masksAreFull_ = false;
}

// ---- Gathering ---------------------------------------------------------------------------------------

void BatchPainter::Reserve(size_t vertices, size_t indices) {
  // Growing moves the array, so pointers into it must be taken after this call.
  if (vertexCount_ + vertices > vertexRoom_)
    Grow(vertices_, vertexCount_, vertexRoom_, vertexCount_ + vertices);
  if (indexCount_ + indices > indexRoom_) Grow(indices_, indexCount_, indexRoom_, indexCount_ + indices);
}

// Repeats the last answer while neither state nor texture changed. The additive flag is joined on
// afterwards and not kept in lastLook_, so a change of blending alone needs no new batch.
uint32_t BatchPainter::LookOf(const Texture* texture, float pixels) {
  if (stateChanged_ || texture != lastTexture_) {
    lastLook_ = PlaceInBatch(texture, pixels);
    lastTexture_ = texture;
    stateChanged_ = false;
  }
  batches_.back().pixels += pixels;
  return lastLook_ | additive_;
}

uint32_t BatchPainter::PlaceInBatch(const Texture* texture, float pixels) {
  // The states are compared as well, because a change may have been undone before anything was
  // drawn, such as a clip pushed and popped again. The old batch then goes on.
  if (stateChanged_ && (batches_.empty() || batches_.back().state != state_)) OpenBatch();
  // Plain colour needs no texture place, just a flag in the look. A material's shader does read a
  // texture, so there the white pixel takes a place.
  const bool isWhite = !texture && !state_.material;
  if (!texture && !isWhite) texture = &White();
  const auto find = [&](const Batch& batch) {
    const Texture* const* end = batch.textures + batch.textureCount;
    return uint32_t(std::find(batch.textures, end, texture) - batch.textures);
  };
  const Batch& last = batches_.back();
  uint32_t place = find(last);
  const bool isKnown = isWhite ? last.hasWhite : int(place) < last.textureCount;
  // Counts the looks the batch would hold afterwards. With one texture in it, the same texture
  // again gives 1, which is not shared; plain white or a second texture gives 2.
  const bool isShared = last.textureCount + last.hasWhite + !isKnown > 1;
  const bool isFull = !isWhite && place == kMaxTextures;
  // With 1500 pixels in the batch, a second texture covering 400 still joins, as 1900 is within
  // the limit; one covering 600 opens a new batch.
  if (isShared && (!MayShare() || isFull || last.pixels + pixels > kMostSharedPixels)) {
    OpenBatch();
    place = 0;
  }
  // Looked up again, since OpenBatch may have moved the list and left `last` dangling.
  Batch& batch = batches_.back();
  if (isWhite) {
    batch.hasWhite = true;
    return Programs::kWhite;
  }
  batch.textures[place] = texture;
  // A known texture leaves the count as it is; a new one sits at the old count and raises it by
  // one.
  batch.textureCount = std::max(batch.textureCount, int(place) + 1);
  return place;
}

// Each kind of program takes a driver as long as several frames, so there are few for several textures.
bool BatchPainter::MayShare() const {
  return !state_.material && !state_.hasOffsets && state_.stencil == Stencil::Off;
}

// A batch stores just its first index; it ends where the next one begins. A pending wish to clear
// the stencil goes to this batch alone, as the exchange resets it.
void BatchPainter::OpenBatch() {
  batches_.push_back({state_, indexCount_});
  batches_.back().clearsMasks = std::exchange(masksAreFull_, false);
}

void BatchPainter::Quad(const Texture* texture, const Affine& place, const Rect& rect, const Rect& uv,
                        Color tint) {
  const float pixels = rect.width * rect.height * Growth(place) * pixelsPerArea_;
  // LookOf comes before any index is written, because a new batch starts at the present
  // indexCount_.
  const uint32_t look = LookOf(texture, pixels), color = PackColor(tint);
  const Vec2 reach = ReachOf(texture), from = Vec2{uv.x, uv.y} * reach,
             to = Vec2{uv.Right(), uv.Top()} * reach;
  Reserve(4, 6);
  const Vec2 corner = place.Apply({rect.x, rect.y});
  const Vec2 right = place.ApplyVector({rect.width, 0}), up = place.ApplyVector({0, rect.height});
  Vertex* v = &vertices_[vertexCount_];
  v[0] = {corner, from, color, look, offset_};
  v[1] = {corner + right, {to.x, from.y}, color, look, offset_};
  v[2] = {corner + right + up, to, color, look, offset_};
  v[3] = {corner + up, {from.x, to.y}, color, look, offset_};
  uint32_t* i = &indices_[indexCount_];
  const uint32_t first = vertexCount_;
  // Two triangles share the diagonal from corner 0 to corner 2. Indices count from the start of
  // the common vertex array, not from the batch.
  i[0] = first, i[1] = first + 1, i[2] = first + 2;
  i[3] = first, i[4] = first + 2, i[5] = first + 3;
  vertexCount_ += 4;
  indexCount_ += 6;
}

// Estimates the covered pixels from half the cross product of two sides of each triangle, then
// copies the vertices and shifts the indices behind those already gathered: with 100 vertices
// present, index 2 becomes 102.
void BatchPainter::Mesh(const Texture* texture, std::span<const PaintVertex> vertices,
                        std::span<const uint16_t> indices) {
  float pixels = 0;
  for (size_t i = 0; i + 2 < indices.size(); i += 3) {
    const Vec2 corner = vertices[indices[i]].position;
    const Vec2 p = vertices[indices[i + 1]].position - corner, q = vertices[indices[i + 2]].position - corner;
    pixels += std::abs(p.x * q.y - p.y * q.x) / 2 * pixelsPerArea_;
  }
  const uint32_t look = LookOf(texture, pixels);
  Reserve(vertices.size(), indices.size());
  // Must run before the vertices are appended, since that loop raises vertexCount_, the base used
  // here.
  for (size_t i = 0; i < indices.size(); ++i) indices_[indexCount_ + i] = vertexCount_ + indices[i];
  const Vec2 reach = ReachOf(texture);
  for (const PaintVertex& v : vertices)
    vertices_[vertexCount_++] = {v.position, v.uv * reach, v.color, look, offset_};
  indexCount_ += uint32_t(indices.size());
}

// A material without a shader matters for its blending alone, which goes into the vertices, so it
// doesn't split batches. One with a shader becomes part of the state.
void BatchPainter::Use(const Material* material) {
  additive_ = material && material->blend == Blend::Additive ? Programs::kAdditive : 0;
  const Material* shading = material && material->shader ? material : nullptr;
  if (shading == state_.material) return;
  state_.material = shading;
  stateChanged_ = true;
}

// Packs each channel as a signed byte, where 127 stands for 1: -0.5 becomes -64, stored as 192.
// The value travels in the vertices; just the switch between no offset and some offset changes the
// state.
void BatchPainter::Add(Color offset) {
  const auto toSigned = [](float channel) {
    return uint32_t(uint8_t(int8_t(std::lround(std::clamp(channel, -1.f, 1.f) * 127))));
  };
  offset_ = toSigned(offset.r) | toSigned(offset.g) << 8 | toSigned(offset.b) << 16;
  if (state_.hasOffsets == (offset_ != 0)) return;
  state_.hasOffsets = offset_ != 0;
  stateChanged_ = true;
}

// Cuts the new clip down to the old one by clamping its edges. An old clip from 0 to 100 and a
// wish from 80 to 150 leave 80 to 100. Where they don't meet, a side becomes 0 and Draw skips the
// batch.
void BatchPainter::PushClip(const Rect& rect) {
  clips_.push_back(state_.clip);
  const Rect wanted = target_.toPixels.Bounds(rect);
  const PixelRect old = state_.clip;
  const auto within = [](float value, int low, int length) {
    // The inner clamp keeps huge values within what an int can hold before they are rounded.
    return std::clamp(int(std::lround(std::clamp(value, -1e6f, 1e6f))), low, low + length);
  };
  const int left = within(wanted.x, old.x, old.width), right = within(wanted.Right(), old.x, old.width);
  const int bottom = within(wanted.y, old.y, old.height), top = within(wanted.Top(), old.y, old.height);
  state_.clip = {left, bottom, right - left, top - bottom};
  stateChanged_ = true;
}

// Needs a PushClip before it that is not yet undone, as the list must not be empty.
void BatchPainter::PopClip() {
  state_.clip = clips_.back();
  clips_.pop_back();
  stateChanged_ = true;
}

// Every mask gets a new number, so older marks stop counting without a clear. After 255 the byte
// wraps to 0, which is what a cleared stencil holds; numbering then restarts at 1, and the next
// batch clears the old marks first.
void BatchPainter::BeginMask() {
  if (++state_.mask == 0) {
    state_.mask = 1;
    masksAreFull_ = true;
  }
  state_.stencil = Stencil::Mark;
  stateChanged_ = true;
}

// Goes back to the use set before the mask. SetMaskUse doesn't return early here, because the
// stencil still stands at Mark.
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
  // What was gathered is dropped when the target is smaller than a pixel or OpenGL can't be used.
  if (target_.size.x < 1 || target_.size.y < 1 || !Window::UseOpenGL()) return;
  const auto start = std::chrono::steady_clock::now();
  AskSources();
  if (target_.texture) {
    target_.texture->BeginDrawingInto();
  } else {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
  }
  glEnable(GL_SCISSOR_TEST);
  if (target_.background) Clear(*target_.background);
  if (indexCount_ > 0) Submit();
  glDisable(GL_SCISSOR_TEST);
  secondsInOpenGL += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// All pictures that are seen for the first time are drawn at once: the first frame of a stage has many.
void BatchPainter::AskSources() const {
  std::vector<const Texture*> waiting;
  for (const Batch& batch : batches_)
    for (int i = 0; i < batch.textureCount; ++i)
      if (batch.textures[i]->WaitsForSource()) waiting.push_back(batch.textures[i]);
  // One texture may stand in several batches; sorting brings its repeats together for unique.
  std::ranges::sort(waiting);
  waiting.erase(std::unique(waiting.begin(), waiting.end()), waiting.end());
  if (!waiting.empty()) Texture::AskSources(waiting);
}

void BatchPainter::Clear(Color color) const {
  // If a clip is still pushed, the first saved one is the whole area that Begin set.
  const PixelRect& area = clips_.empty() ? state_.clip : clips_.front();
  glScissor(area.x, area.y, area.width, area.height);
  // Colours in the target are premultiplied, as the blending in Draw expects: red at alpha 0.5 is
  // cleared as 0.5, 0, 0, 0.5.
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void BatchPainter::Submit() {
  // Shared by all painters and made at the first call. The vertex array object remembers the
  // attributes and the index buffer, so later calls bind just it and the vertex buffer.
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
    glVertexAttribPointer(4, 4, GL_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, offset)));
    for (int i = 0; i < 5; ++i) glEnableVertexAttribArray(i);
  }
  glBindVertexArray(array);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, vertexCount_ * sizeof(Vertex), vertices_.get(), GL_STREAM_DRAW);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, indexCount_ * sizeof(uint32_t), indices_.get(), GL_STREAM_DRAW);

  glViewport(0, 0, int(target_.size.x), int(target_.size.y));
  glEnable(GL_BLEND);
  // One clear before drawing is enough, and none is spent when no batch uses the stencil.
  for (const Batch& batch : batches_) {
    if (batch.state.stencil == Stencil::Off) continue;
    ClearMasks();
    break;
  }
  for (size_t i = 0; i < batches_.size(); ++i)
    Draw(batches_[i], i + 1 < batches_.size() ? batches_[i + 1].firstIndex : indexCount_);
  glDisable(GL_STENCIL_TEST);
  // The last batch may have been a mask, which leaves colour writing off; a later glClear would
  // then change nothing.
  glColorMask(true, true, true, true);
}

// glClear obeys both the scissor and the stencil write mask, and SetStencil may have left the
// latter at 0, so both are lifted first.
void BatchPainter::ClearMasks() const {
  glDisable(GL_SCISSOR_TEST);
  glStencilMask(0xff);
  glClear(GL_STENCIL_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
}

void BatchPainter::Draw(const Batch& batch, uint32_t endIndex) const {
  const State& state = batch.state;
  // Stands before the early return: even if this batch shows nothing, later ones rely on the old
  // marks being gone.
  if (batch.clearsMasks) ClearMasks();
  if (endIndex == batch.firstIndex || state.clip.width == 0 || state.clip.height == 0) return;
  unsigned names[kMaxTextures];  // all first, since new pixels go through the texture that is bound
  // A batch of plain white alone has no texture of its own, yet its places still need something to
  // bind.
  names[0] = batch.textureCount == 0 ? White().OnGpu() : 0;
  for (int i = 0; i < batch.textureCount; ++i) names[i] = batch.textures[i]->OnGpu();
  // All places are filled: a driver may compile a program once more for one that is empty.
  for (int i = 0; i < Programs::PlacesFor(batch.textureCount); ++i) {
    glActiveTexture(GL_TEXTURE0 + i);
    glBindTexture(GL_TEXTURE_2D, names[i < batch.textureCount ? i : 0]);
  }
  glActiveTexture(GL_TEXTURE0);
  const bool marks = state.stencil == Stencil::Mark;
  if (state.material && !marks) {
    const float quads = float(endIndex - batch.firstIndex) / 6;  // of each, what is within the clip
    // The gathered estimate ignores clipping, so it is capped: 2 quads in a clip of 100 x 50 cover
    // at most 10000 pixels.
    const float most = quads * float(state.clip.width) * float(state.clip.height);
    Programs::Use(*state.material, target_.size, target_.toPixels, std::min(batch.pixels, most));
  } else {
    Programs::UsePlain({batch.textureCount, marks, state.hasOffsets}, target_.size, target_.toPixels);
  }
  // Just batches with a shader switch the blend function. Plain ones keep this one and carry the
  // additive flag in their vertices, which lets both kinds share a batch.
  const bool adds = state.material && state.material->blend == Blend::Additive;
  glBlendFunc(GL_ONE, adds ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
  glScissor(state.clip.x, state.clip.y, state.clip.width, state.clip.height);
  SetStencil(state);
  glDrawElements(GL_TRIANGLES, int(endIndex - batch.firstIndex), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(batch.firstIndex * sizeof(uint32_t)));
}

// A mask's own number stands in the stencil wherever it was marked.
void BatchPainter::SetStencil(const State& state) const {
  // Marking writes the mask's number without touching colours; the other modes compare and write
  // nothing. With number 3, Inside draws where the stencil holds 3, and Outside everywhere else,
  // older marks included.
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
