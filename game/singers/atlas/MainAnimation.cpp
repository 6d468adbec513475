/*
 * Shows a baked atlas animation as a tree of scene objects, one frame at a time. Init loads the
 * content, or shares that of another animation made from the same files, and MakeObjects walks the
 * baked nodes and lists each with its object in shown_. ShowFrame then goes through that list to
 * set places, pictures, colours and masks, and sorts the pictures last. From there on shownFrame
 * is the control: whoever writes a new number to it gets that frame at the next LateFrame.
 */
#include "game/singers/atlas/MainAnimation.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/graphics/SpriteMask.h"
#include "engine/graphics/SpriteRenderer.h"

REGISTER_FOR_PACKS(MainAnimation);

namespace {

using Atlas::LayerStateObject;

// By what they were made from. They are gone with the last one that shows them.
using Files = std::tuple<const void*, const void*, const void*>;
// Holds the content weakly, so the table keeps nothing alive. An entry that has run out stays and
// is filled again by the next Init with the same files.
std::map<Files, std::weak_ptr<MainAnimation::Content>> known;
OnReset forget([] { known.clear(); });

template <class T>
const T* At(const std::map<int, T>& table, int frame) {
  const auto found = table.find(frame);
  return found == table.end() ? nullptr : &found->second;
}

// In units, with y upwards.
Affine ToUnits(Affine pixels, float pixelsPerUnit) {
  // Turning y over on both sides changes the sign of b and c but not of a and d. A place of (200,
  // 50) pixels at 100 per unit becomes (2, -0.5).
  return {pixels.a, -pixels.b, -pixels.c, pixels.d, pixels.tx / pixelsPerUnit, -pixels.ty / pixelsPerUnit};
}

Affine PlaceOf(const Atlas::decomposedMat& place) {
  // The pictures are flat, so just the turn about z counts. Scaling comes before turning: with an
  // x scale of 2 and a quarter turn, the point (1, 0) goes to (0, 2).
  const float cosine = std::cos(place.Rotation.z), sine = std::sin(place.Rotation.z);
  return {cosine * place.Scaling.x, sine * place.Scaling.x, -sine * place.Scaling.y,
          cosine * place.Scaling.y, place.Position.x,       place.Position.y};
}

// The matrix knows more: it may lean.
Affine PlaceOf(const LayerStateObject& node, int frame) {
  if (const auto* matrix = At(node.matrixByFrame, frame)) {
    const auto& m = matrix->rows;
    // Four zeros would squash the picture to nothing, so such a matrix is passed over for the
    // decomposed place.
    if (m[0][0] != 0 || m[0][1] != 0 || m[1][0] != 0 || m[1][1] != 0)
      return {m[0][0], m[0][1], m[1][0], m[1][1], m[3][0], m[3][1]};
  }
  const auto* place = At(node.transformByFrame, frame);
  return place ? PlaceOf(*place) : Affine();
}

// Everything on one masking layer of the stage, or of a symbol on an open one, cuts together.
const LayerStateObject* MaskLayerOf(const LayerStateObject& picture) {
  const LayerStateObject* outermost = nullptr;
  for (const LayerStateObject* node = picture.parent; node; node = node->parent)
    if (node->IsMask()) outermost = node;
  return outermost;
}

const LayerStateObject* MaskOf(const LayerStateObject& picture) {
  // Takes the nearest mask going up, while MaskLayerOf goes on to the outermost.
  for (const LayerStateObject* node = picture.parent; node; node = node->parent)
    if (node->maskNode) return node->maskNode;
  return nullptr;
}

// An object is known by its name, so siblings need names of their own or they would share one.
SceneObject* ChildOf(SceneObject& parent, const std::string& name) {
  for (SceneObject* child : parent.Children())
    if (child->name == name) return child;
  return SceneObject::Make(name, &parent);
}

std::shared_ptr<MainAnimation::Content> Load(const MainAnimation& animation, std::string& error) {
  auto content = std::make_shared<MainAnimation::Content>();
  const auto places = animation.spritemapJson ? Atlas::ParseSpriteMap(animation.spritemapJson->text, error)
                                              : std::vector<Atlas::SubSprite>();
  if (!places) return nullptr;
  std::vector<Ref<Sprite>> sprites = animation.sprites;
  if (sprites.empty() && animation.spritemap) {
    content->cut = Atlas::CutPictures(*animation.spritemap, *places, error);
    // These point to sprites that content->cut owns, so they last as long as the content.
    for (const auto& sprite : content->cut) sprites.push_back(sprite.get());
  }
  // Skipped after a failed cut, so that the first error is the one reported.
  if (error.empty()) content->spritesByName = Atlas::SpriteSlice(sprites, *places, error);
  if (!error.empty()) return nullptr;
  auto parsed = Atlas::AnimationParser(animation.animationJson->text, error);
  if (parsed) content->baked = Atlas::AnimationPreprocessor(std::move(*parsed), error);
  return content->baked ? content : nullptr;
}

}  // namespace

// ---- From its files ----------------------------------------------------------------------------------

void MainAnimation::Wake() {
  if (animationJson) Init();
}

void MainAnimation::Init(Ref<TextAsset> animation, Ref<TextAsset> map, Ref<Texture> image,
                         std::vector<Ref<Sprite>> cut) {
  animationJson = animation;
  spritemapJson = map;
  spritemap = image;
  sprites = std::move(cut);
  Init();
}

void MainAnimation::Init() {
  if (content_ || !animationJson) return;
  auto& shared = known[{animationJson.Get(), spritemapJson.Get(), spritemap.Get()}];
  // The key leaves out sprites that were given ready cut, so an animation with such sprites
  // neither takes shared content nor offers its own.
  if (sprites.empty()) content_ = shared.lock();
  if (!content_) {
    std::string error;
    content_ = Load(*this, error);
    if (!content_) return Log::Error("Atlas animation \"" + animationJson->path + "\": " + error);
    if (sprites.empty()) shared = content_;
  }
  MakeObjects(*content_->baked->mainSceneObject, *Object());
  ShowFrame(shownFrame);
}

// A copy of a singer has its objects already.
void MainAnimation::MakeObjects(const LayerStateObject& node, SceneObject& parent) {
  SceneObject* object = ChildOf(parent, node.name);
  // This reference is used only until the children are made, since they add to the same list.
  Shown& shown = shown_.emplace_back(Shown{&node, object});
  if (!node.maskSpriteByFrame.empty()) {
    shown.mask = object->GetOrAdd<SpriteMask>();
    if (const LayerStateObject* layer = MaskLayerOf(node)) shown.mask->group = ObjectOf(*layer);
  } else if (!node.spriteByFrame.empty()) {
    shown.renderer = object->GetOrAdd<SpriteRenderer>();
    shown.renderer->sortingOrder = sortingOrder;
    const LayerStateObject* mask = node.clipMarker ? MaskOf(node) : nullptr;
    shown.renderer->maskUse = mask ? MaskUse::Inside : MaskUse::Ignore;
    // ObjectOf finds only what is already in shown_, so the mask has to be made before the
    // pictures it cuts.
    if (mask) shown.renderer->maskGroup = ObjectOf(*mask);
  }
  for (const std::string& child : node.children) {
    const auto found = content_->baked->LayerStateObjDICT.find(child);
    // Names lead through one table for the whole animation; the check of the parent keeps a node
    // from being made under another one.
    if (found != content_->baked->LayerStateObjDICT.end() && found->second->parent == &node)
      MakeObjects(*found->second, *object);
  }
}

Ref<SceneObject> MainAnimation::ObjectOf(const LayerStateObject& node) const {
  const auto found = std::ranges::find(shown_, &node, &Shown::node);
  return found == shown_.end() ? nullptr : found->object;
}

// ---- One frame ---------------------------------------------------------------------------------------

void MainAnimation::LateFrame() {
  if (shownFrame >= 0 && shownFrame != seenFrame_) ShowFrame(shownFrame);
}

void MainAnimation::ShowFrame(int frame) {
  seenFrame_ = shownFrame = frame;
  if (!content_) return;
  for (Shown& shown : shown_) {
    // The object may be gone by now, though its entry is still in the list.
    if (!shown.object) continue;
    if (shown.renderer) {
      // Switched on just after HideAllSceneObjects, so that a renderer turned off by someone else
      // is not turned on at each frame.
      if (isHidden_) shown.renderer->SetEnabled(true);
      ShowPicture(shown, frame);
    } else if (shown.mask) {
      const std::string* name = At(shown.node->maskSpriteByFrame, frame);
      const auto found = name ? content_->spritesByName.find(*name) : content_->spritesByName.end();
      const bool isSeen = found != content_->spritesByName.end();
      shown.mask->sprite = isSeen ? found->second.sprite : nullptr;
      // A mask is not flipped as a renderer is, so a rotated picture gets its half turn through
      // the place instead.
      if (isSeen) Place(shown, frame, found->second.rotated);
    } else if (At(shown.node->transformByFrame, frame)) {
      Place(shown, frame, false);
    }
  }
  isHidden_ = false;
  OrderPictures(frame);
}

// Depths go into the thousands, so they only say who is in front of whom. The stage may have moved all of
// them to the front or the back.
void MainAnimation::OrderPictures(int frame) {
  std::vector<std::pair<int, Shown*>> seen;
  for (Shown& shown : shown_)
    if (shown.renderer && shown.renderer->sprite)
      if (const int* depth = At(shown.node->depthByFrame, frame)) seen.emplace_back(-*depth, &shown);
  // Depths were negated, so the greatest comes first and lies at the back. Equal ones keep the
  // order of shown_, which stops them from swapping between frames.
  std::ranges::stable_sort(seen, {}, &std::pair<int, Shown*>::first);
  for (int i = 0; i < int(seen.size()); ++i) {
    Shown& shown = *seen[i].second;
    // Adds just the change in rank, which keeps what others have added: a picture of rank 2 that
    // was moved to 102 goes to 105 when its rank becomes 5.
    shown.renderer->sortingOrder += i - shown.order;
    shown.order = i;
  }
}

void MainAnimation::Place(const Shown& shown, int frame, bool isTurned) const {
  constexpr float kPixelsPerUnit = 100;
  const Affine place = ToUnits(PlaceOf(*shown.node, frame), kPixelsPerUnit);
  shown.object->SetLocalTransform(isTurned ? place * Affine{-1, 0, 0, -1} : place);
}

void MainAnimation::ShowPicture(const Shown& shown, int frame) const {
  SpriteRenderer& renderer = *shown.renderer;
  const std::string* name = At(shown.node->spriteByFrame, frame);
  // Without a sprite the picture is also left out by OrderPictures, and it keeps its last rank.
  if (!name) {
    renderer.sprite = nullptr;
    return;
  }
  Place(shown, frame, false);
  if (const auto found = content_->spritesByName.find(*name); found != content_->spritesByName.end()) {
    renderer.sprite = found->second.sprite;
    renderer.flipX = renderer.flipY = found->second.rotated;
  }
  const auto* colour = At(shown.node->colourByFrame, frame);
  // Set even when there is no colour, or the effect of an earlier frame would stay.
  renderer.shade = colour ? colour->multiplier : Color();
  renderer.colorOffset = colour ? colour->offset : Color{0, 0, 0, 0};
}

void MainAnimation::HideAllSceneObjects() {
  isHidden_ = true;
  // A negative number keeps LateFrame from drawing in the meantime; the renderers stay off until
  // ShowFrame runs.
  shownFrame = -1;
  for (const Shown& shown : shown_)
    if (shown.renderer) shown.renderer->SetEnabled(false);
}

// ---- States of an animator ---------------------------------------------------------------------------

void MainAnimation::PlayAnimation(std::string stateName) {
  auto* animator = Get<Animator>();
  if (!animator) return PlayAnimationInChild(stateName);
  // Hidden before the new state starts, so that the old pose does not stand there until its first
  // frame.
  HideAllSceneObjects();
  animator->Play(stateName);
}

void MainAnimation::PlayAnimationInChild(std::string stateName) {
  if (auto* animation = GetInChildren<MainAnimation>()) animation->HideAllSceneObjects();
  if (auto* animator = GetInChildren<Animator>()) animator->Play(stateName);
}

// ---- Step by step ------------------------------------------------------------------------------------

void MainAnimation::UpdateTimeline(float /*deltaTime*/) {
  if (!content_) return;
  ShowFrame(currentFrame);
  // One call is one frame, however much time has passed. With 20 frames and a range of 5 to 9, 9
  // is followed by 5. The max avoids a division by 0 when the animation is empty.
  currentFrame = (currentFrame + 1) % std::max(1, content_->baked->Duration());
  if (currentFrame > rangeEnd) currentFrame = rangeStart;
}

void MainAnimation::PlayAnimation(std::string /*label*/, Ref<SceneObject> /*object*/) {
  ApplyRootScale();
  currentFrame = rangeStart;
}

Vec3 MainAnimation::GetScaling() const {
  return content_ ? content_->baked->animation.mainTransform.Scaling : Vec3();
}

void MainAnimation::ApplyRootScale() {
  const Vec3 by = GetScaling();
  // Without content shown_ may be empty, and front() needs an entry. One part that is no number
  // makes the sum none, so this finds it in any of the three.
  if (!content_ || by == Vec3(1, 1, 1) || std::isnan(by.x + by.y + by.z)) return;
  SceneObject* root = shown_.front().object.Get();
  const Vec3 scale = root->LocalScale();
  // A factor of 0 leaves the scale alone, as it would flatten the singer: a matrix of zeros
  // decomposes to an x scale of 0, with 1 for y and z.
  const auto times = [](float part, float factor) { return factor == 0 ? part : part * factor; };
  root->SetLocalScale({times(scale.x, by.x), times(scale.y, by.y), times(scale.z, by.z)});
}
