/*
 * Scrolls by shifting the content's anchored position within its window. The scrolled distance is
 * read back from the content each time, to the right and down, and all movement goes through
 * Place, which tells the subclass and then the listeners. Drag follows one finger and estimates
 * its speed; without a finger or a jump, LateFrame glides on at that speed and brings the content
 * back from beyond an end. LateFrame also reports when movement begins and stops.
 */
#include "engine/ui/ScrollView.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/ui/Canvas.h"

REGISTER_FOR_PACKS(ScrollView);

namespace {

// In units a second.
constexpr float kSlowest = 10;  // below it, it has come to rest
constexpr float kFast = 200;    // above it, nobody can aim at a row

// Content that fits its window has nothing hidden, and gives 0 instead of a division by zero.
float NormalizedOf(float scrolled, float hidden) { return hidden > 0 ? Clamp01(scrolled / hidden) : 0; }

// The further it is pulled over an end, the less it follows.
float Pulled(float scrolled, float hidden, float window) {
  const float beyond = scrolled < 0 ? -scrolled : scrolled - hidden;
  if (beyond <= 0 || window <= 0) return scrolled;
  // Comes near the window's length but never reaches it: with a window of 400, a pull of 100
  // beyond the end shows about 48.
  const float shown = window * (1 - 1 / (beyond * 0.55f / window + 1));
  return scrolled < 0 ? -shown : hidden + shown;
}

}  // namespace

// ---- Place -------------------------------------------------------------------------------------------

UiRect& ScrollView::Viewport() const {
  SceneObject* window = content && content->Object()->Parent() ? content->Object()->Parent() : Object();
  return UiRect::Of(*window);
}

Vec2 ScrollView::Hidden() const {
  if (!content) return {};
  const Vec2 rest = content->Size() - Viewport().Size();
  return {std::max(0.f, rest.x), std::max(0.f, rest.y)};
}

Vec2 ScrollView::Scrolled() const {
  if (!content) return {};
  const Rect window = Viewport().Local(), area = content->Local();
  const Vec2 at = content->Object()->LocalPosition();
  // Scrolling right moves the content's left edge left of the window's; scrolling down lifts its
  // top above the window's.
  return {window.x - (at.x + area.x), at.y + area.Top() - window.Top()};
}

void ScrollView::Place(Vec2 scrolled) {
  const Vec2 step = scrolled - Scrolled();
  // Without a change of place nobody is told, so a caller that needs Moved in any case must do
  // that work itself.
  if (!content || step == Vec2{}) return;
  content->SetAnchoredPosition(content->AnchoredPosition() + Vec2{-step.x, step.y});
  // Before onMove, so that listeners find a subclass already up to date.
  Moved();
  onMove.Invoke(NormalizedPosition());
}

Vec2 ScrollView::Limited(Vec2 scrolled) const {
  const Vec2 hidden = Hidden();
  return {std::clamp(scrolled.x, 0.f, hidden.x), std::clamp(scrolled.y, 0.f, hidden.y)};
}

void ScrollView::SetScrolled(Vec2 scrolled) { Place(Limited(scrolled)); }

Vec2 ScrollView::NormalizedPosition() const {
  const Vec2 scrolled = Scrolled(), hidden = Hidden();
  return {NormalizedOf(scrolled.x, hidden.x), 1 - NormalizedOf(scrolled.y, hidden.y)};
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
  SetScrolled(Hidden() * Vec2{Clamp01(position.x), 1 - Clamp01(position.y)});
}

// ---- Moving ------------------------------------------------------------------------------------------

Vec2 ScrollView::InUnits(Vec2 pixels) const {
  const Canvas* canvas = Canvas::Of(*Object());
  if (!canvas) return pixels;
  // The difference of two points, since a step must not contain the canvas's offset.
  const Vec2 world = canvas->ToWorld(pixels) - canvas->ToWorld({});
  return Viewport().Object()->ToWorld().Inverse().ApplyVector(world);
}

void ScrollView::Disable() {
  // Forgetting the finger makes the rest of its drag go unheard.
  finger_ = -1;
  velocity_ = {};
  isScrolling_ = false;
}

bool ScrollView::Catch(const Pointer&) {
  // Read before StopMoving clears it. At 300 units a second the touch only stops the content; at
  // 100 it stops it and still presses what lies beneath.
  const bool glides = velocity_.Length() > kFast;
  StopMoving();
  return glides;
}

void ScrollView::DragBegin(const Pointer& pointer) {
  // While one finger drags, a second one is ignored.
  if (finger_ >= 0) return;
  finger_ = pointer.finger;
  pulled_ = Scrolled();
  StopMoving();
}

void ScrollView::Drag(const Pointer& pointer) {
  if (pointer.finger != finger_) return;
  const Vec2 step = InUnits(pointer.delta);
  const Vec2 before = Scrolled(), hidden = Hidden(), window = Viewport().Size();
  // pulled_ adds up the bare way of the finger, without the resistance at the ends, so pulling
  // back retraces the same places.
  if (horizontal) pulled_.x -= step.x;
  if (vertical) pulled_.y += step.y;
  const Vec2 elasticPlace{Pulled(pulled_.x, hidden.x, window.x), Pulled(pulled_.y, hidden.y, window.y)};
  Place(elastic ? elasticPlace : Limited(pulled_));
  // Over some frames, since fingers do not lift off at an even speed.
  const Vec2 speed = (Scrolled() - before) / Time::realDelta;
  // At 60 frames a second each frame counts for a quarter; the limit of 1 keeps a long frame from
  // overshooting. The speed is that of the content, so it falls to zero at an end that does not
  // give.
  velocity_ = Lerp(velocity_, speed, std::min(1.f, Time::realDelta * 15));
}

void ScrollView::DragEnd(const Pointer& pointer) {
  if (pointer.finger != finger_) return;
  finger_ = -1;
  // With inertia the speed is kept, and LateFrame glides on from the next time it runs without a
  // finger.
  if (!inertia) StopMoving();
}

void ScrollView::PointerWheel(const Pointer&, Vec2 steps) {
  StopMoving();
  // A plain wheel also moves what only goes sideways.
  const float sideways = vertical ? steps.x : steps.x - steps.y;
  // One step up with a wheelStep of 120 scrolls back by 120. The wheel never pulls beyond an end,
  // even if elastic.
  SetScrolled(Scrolled() + Vec2{horizontal ? sideways * wheelStep : 0, vertical ? -steps.y * wheelStep : 0});
}

void ScrollView::Glide(float seconds) {
  const Vec2 scrolled = Scrolled(), limited = Limited(scrolled);
  Vec2 next = scrolled + velocity_ * seconds;
  // About 13.5 percent of the speed is left after a second, whatever the frame rate: 1000 becomes
  // 135.
  velocity_ = velocity_ * std::pow(0.135f, seconds);
  const auto settle = [seconds](float& next, float& velocity, float now, float end) {
    // Judged by the place before this step, so a glide may pass an elastic end and is caught in
    // the next frame.
    if (now == end) return;
    // Back from beyond the end.
    velocity = 0;
    // At 60 frames a second this covers about a fifth of the rest each frame. The last half unit
    // is skipped, or it would approach the end without arriving.
    next = std::abs(now - end) < 0.5f ? end : Lerp(now, end, 1 - std::exp(-seconds * 14));
  };
  settle(next.x, velocity_.x, scrolled.x, limited.x);
  settle(next.y, velocity_.y, scrolled.y, limited.y);
  if (velocity_.Length() < kSlowest) velocity_ = {};
  Place(elastic ? next : Limited(next));
}

void ScrollView::LateFrame() {
  if (!content) return;
  // Runs without any speed too, since content that has become shorter may lie beyond its end.
  if (finger_ < 0 && !IsMovedByCode()) Glide(Time::realDelta);
  const Vec2 scrolled = Scrolled();
  // A finger that rests before it lifts off leaves it where it is.
  if (finger_ >= 0 && scrolled == lastScrolled_)
    velocity_ = Lerp(velocity_, {}, std::min(1.f, Time::realDelta * 15));
  // A finger that holds still while dragging counts as moving; below a hundredth of a unit, the
  // content counts as resting.
  const bool moves = finger_ >= 0 || IsMovedByCode() || (scrolled - lastScrolled_).Length() > 0.01f;
  lastScrolled_ = scrolled;
  if (moves == isScrolling_) return;
  isScrolling_ = moves;
  onScrollingChange.Invoke(moves);
}
