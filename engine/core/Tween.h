#pragma once
// Values that move over time.
//
//   Tweens::LocalMoveY(object, 3, 0.5f).Ease(Ease::OutBack).OnDone([=] { … });
//   TweenHandle fade = Tweens::Fade(*image, 0, 0.2f);
//
// A tween starts at the end of the line that makes it. One of zero length sets its value and calls back right
// there. It reads its first value when it begins, after its delay. It ends silently with its target.

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/core/Ref.h"

class SceneObject;

NAMED_ENUM(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
           InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo,
           InOutExpo, InCirc, OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack,
           InOutBack, InBounce, OutBounce, InOutBounce)

// Where nobody names an ease.
constexpr Ease kDefaultEase = Ease::OutQuad;

float Eased(Ease ease, float t);
// By name in any case, or by number; Linear when unknown.
Ease EaseFrom(std::string_view text);

namespace detail {
struct TweenState;
}

// A running tween, to be stopped or finished early. May be kept or dropped.
class TweenHandle {
 public:
  TweenHandle() = default;
  explicit TweenHandle(std::shared_ptr<detail::TweenState> state) : state_(std::move(state)) {}
  bool IsRunning() const;
  void Kill();      // stays where it is, calls nobody
  void Complete();  // jumps to its end and calls back

 private:
  std::shared_ptr<detail::TweenState> state_;
};

class Tween {
 public:
  // `apply` gets the eased share, 0 to 1 (beyond for some eases); `begin` runs once, after the delay.
  Tween(AnyRef target, float seconds, std::function<void(float)> apply, std::function<void()> begin = {});
  Tween(Tween&& other) noexcept = default;
  Tween& operator=(Tween&&) = delete;
  ~Tween();  // starts it

  Tween&& Ease(::Ease ease) &&;
  Tween&& Delay(float seconds) &&;
  Tween&& RealTime() &&;  // runs on while the game is paused
  // Runs `times` times in all, each from the first value again; -1 without end.
  Tween&& Repeat(int times) &&;
  // Every second turn runs backwards.
  Tween&& ThereAndBack() &&;
  Tween&& Target(AnyRef target) &&;  // whose end it shares, and whom Kill names
  Tween&& Id(std::string id) &&;
  Tween&& OnTurn(std::function<void()> call) &&;  // after every turn of a repeated one
  Tween&& OnDone(std::function<void()> call) &&;

  operator TweenHandle() &&;

 private:
  friend class Sequence;
  std::shared_ptr<detail::TweenState> state_;
};

// Tweens one after the other. It has the life of a tween itself, and all that a Tween can be told. One whose
// target is gone is passed over; with the last target it ends silently.
class Sequence {
 public:
  Sequence();
  Sequence(Sequence&&) noexcept = default;
  ~Sequence();

  Sequence& Append(Tween tween);
  Sequence& Join(Tween tween);  // starts with the one appended last
  Sequence& Insert(float at, Tween tween);
  Sequence& Interval(float seconds);
  Sequence& Call(std::function<void()> call);
  Sequence& RealTime();
  Sequence& Repeat(int times);
  Sequence& Target(AnyRef target);
  Sequence& Id(std::string id);
  Sequence& OnDone(std::function<void()> call);
  TweenHandle Start();  // else at the end of its life

 private:
  std::shared_ptr<detail::TweenState> state_;
};

namespace Tweens {

// ---- Any value ----
Tween Float(AnyRef target, std::function<float()> get, std::function<void(float)> set, float to,
            float seconds);
// From `from` to `to`, whatever stands there.
Tween Value(AnyRef target, float from, float to, float seconds, std::function<void(float)> set);
Tween Delayed(AnyRef target, float seconds, std::function<void()> call);

// ---- Scene objects ----
Tween Move(SceneObject* object, Vec3 to, float seconds);
Tween MoveX(SceneObject* object, float to, float seconds);
Tween MoveY(SceneObject* object, float to, float seconds);
Tween LocalMove(SceneObject* object, Vec3 to, float seconds);
Tween LocalMoveX(SceneObject* object, float to, float seconds);
Tween LocalMoveY(SceneObject* object, float to, float seconds);
Tween Scale(SceneObject* object, Vec3 to, float seconds);
Tween Scale(SceneObject* object, float to, float seconds);
Tween Rotate(SceneObject* object, Vec3 to, float seconds);         // the shorter way
Tween RotateBy(SceneObject* object, Vec3 degrees, float seconds);  // all of it, beyond 360 too
// There and back by `by`, swinging out; `elasticity` 0 never swings past the start.
Tween PunchScale(SceneObject* object, Vec3 by, float seconds, int vibrato = 10, float elasticity = 1);
// Trembles and comes to rest where it was. `randomness` in degrees, 0 to 180.
Tween ShakePosition(SceneObject* object, float seconds, Vec3 strength, int vibrato = 10,
                    float randomness = 90, bool fadeOut = true);
Tween ShakeRotation(SceneObject* object, float seconds, Vec3 strength, int vibrato = 10,
                    float randomness = 90, bool fadeOut = true);
Tween ShakeScale(SceneObject* object, float seconds, Vec3 strength, int vibrato = 10, float randomness = 90,
                 bool fadeOut = true);
Tween LocalJump(SceneObject* object, Vec3 to, float power, int jumps, float seconds);

// ---- Fields that many components have ----
template <class T>
requires requires(T& t) { t.color.a; }
Tween Fade(T& component, float to, float seconds) {
  return Float(
      component.Self(), [&component] { return component.color.a; },
      [&component](float a) { component.color.a = a; }, to, seconds);
}
template <class T>
requires requires(T& t) { t.color.a; }
Tween Tint(T& component, Color to, float seconds) {
  auto from = std::make_shared<Color>();
  return Tween(
      component.Self(), seconds, [&component, from, to](float t) { component.color = Lerp(*from, to, t); },
      [&component, from] { *from = component.color; });
}
template <class T>
requires requires(T& t) { t.fillAmount; }
Tween Fill(T& component, float to, float seconds) {
  return Float(
      component.Self(), [&component] { return component.fillAmount; },
      [&component](float v) { component.fillAmount = v; }, to, seconds);
}
// Letter by letter; colour tags are never shown half.
template <class T>
requires requires(T& t) { t.text = std::string(); }
Tween Type(T& component, std::string text, float seconds);

// How much of a rich text shows after `letters` letters, its tags whole and closed.
std::string TypedPart(const std::string& text, int letters);
int LetterCount(const std::string& text);

// ---- All that share a target or an id ----
int Kill(AnyRef target);
int Kill(std::string_view id);
int Complete(AnyRef target);
int Complete(std::string_view id);
bool IsTweening(AnyRef target);
void KillAll();

template <class T>
requires requires(T& t) { t.text = std::string(); }
Tween Type(T& component, std::string text, float seconds) {
  const int letters = LetterCount(text);
  return Value(component.Self(), 0, float(letters), seconds,
               [&component, text = std::move(text)](float shown) {
                 component.text = TypedPart(text, int(shown));
               })
      .Ease(Ease::Linear);
}

}  // namespace Tweens
