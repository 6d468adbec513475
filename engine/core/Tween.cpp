/*
 * Moves values over time, alone or in sequences, and cuts text for showing it letter by letter.
 * Tween and Sequence fill a shared TweenState; their destructor, or the handle asked of them, puts
 * it into the list `tweens`. From there StepTweens moves it once a frame through Advance, Apply
 * and ApplyPart, which hands the eased share to the maker's callback. Callbacks may start, kill or
 * complete tweens, so ending one only sets `ended`, and StepTweens takes it off the list later.
 */
#include "engine/core/Tween.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/core/Random.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace detail {

struct TweenState {
  // What it moves. Of a sequence there are several, each at its own time.
  struct Part {
    float at = 0, seconds = 0;
    AnyRef target;
    Ease ease = kDefaultEase;
    std::function<void(float)> apply;
    std::function<void()> begin, turned, done;
    bool goesBack = false;
    bool begun = false, ended = false;
  };
  std::vector<Part> parts;
  float length = 0;
  float lastStart = 0;  // of the part appended last

  AnyRef target;
  std::string id;
  float delay = 0;
  // Turns in all; negative goes on without end, and 0 ends after one turn as 1 does.
  int repeat = 1;
  bool thereAndBack = false;
  bool realTime = false;
  std::function<void()> onTurn, onDone;

  float time = 0;  // within this turn
  int turn = 0;
  bool running = false;
  bool ended = false;
};

}  // namespace detail

namespace {

using detail::TweenState;
using StatePtr = std::shared_ptr<TweenState>;

std::vector<StatePtr> tweens;

void Call(const std::function<void()>& function) {
  if (function) function();
}

bool IsLost(const AnyRef& target) { return target.index != 0 && !target.Object(); }

// Whoever it belongs to is gone, or all that it moves.
bool HasLostTarget(const TweenState& state) {
  if (IsLost(state.target)) return true;
  bool moves = false;
  // One living target keeps the whole going. Parts without a target have no say, so calls and
  // intervals alone never count as lost.
  for (const auto& part : state.parts) {
    if (part.target.index == 0) continue;
    if (!IsLost(part.target)) return false;
    moves = true;
  }
  return moves;
}

// `time` counts from the start of the turn. Forwards, a part that isn't due yet is left alone;
// backwards it is held at share 0, so that it gets all the way back to its first value.
void ApplyPart(TweenState& state, TweenState::Part& part, float time, bool backwards) {
  if (part.ended || IsLost(part.target) || (!backwards && time < part.at)) return;
  // BeginTurn leaves `begun` set, so later turns start from the value read the first time.
  if (!part.begun) {
    part.begun = true;
    Call(part.begin);
  }
  // Content may have it start at no number, which is over at once.
  const float share = time < part.at + part.seconds ? Clamp01((time - part.at) / part.seconds) : 1;
  // Mirrored before easing, so that the way back retraces the way out: a share of 0.25 is eased as
  // 0.75.
  if (part.apply) part.apply(Eased(part.ease, part.goesBack ? 1 - share : share));
  if (backwards || share < 1 || state.ended) return;
  // For the rest of this turn the part neither writes nor calls again, which leaves its value free
  // for a later part.
  part.ended = true;
  Call(part.turned);
  if (!state.ended) Call(part.done);
}

// Puts every part to its place at this time of the turn.
void Apply(TweenState& state, float time) {
  const bool backwards = state.thereAndBack && state.turn % 2 == 1;
  const float shown = backwards ? state.length - time : time;
  // By index: a callback may not add parts, but it may end the tween.
  for (size_t i = 0; i < state.parts.size() && !state.ended; ++i)
    ApplyPart(state, state.parts[i], shown, backwards);
}

void BeginTurn(TweenState& state) {
  ++state.turn;
  for (auto& part : state.parts) part.ended = false;
}

// `ended` goes first, so that a Complete from within `onDone` returns at once instead of calling
// it again.
void End(TweenState& state) {
  if (state.ended) return;
  state.ended = true;
  Call(state.onDone);
}

// Moves it on by `seconds`; several turns may pass.
void Advance(TweenState& state, float seconds) {
  // What is left of the step after the delay counts: with 0.1 s to wait, a step of 0.25 s moves
  // the tween by 0.15 s.
  if (state.delay > 0) {
    state.delay -= seconds;
    if (state.delay > 0) return;
    seconds = -state.delay;
    state.delay = 0;
  }
  state.time += seconds;
  // Each turn is shown at its very end before the next begins. With length 0.5 and time 1.2, an
  // endless tween ends two turns and shows the third at 0.2. Targets are checked each time, as a
  // callback may have destroyed one.
  while (!state.ended && !HasLostTarget(state)) {
    const bool turnIsOver = state.time >= state.length;
    Apply(state, std::min(state.time, state.length));
    if (!turnIsOver || state.ended) return;
    Call(state.onTurn);
    if (state.ended) return;
    // `turn` counts from 0: with a repeat of 3, the turn numbered 2 is the last.
    if (state.repeat >= 0 && state.turn + 1 >= state.repeat) return End(state);
    // One without length, or as good as none, has one turn a frame: it may be endless.
    const bool hasLength = state.length > 1e-4f;
    state.time = hasLength ? state.time - state.length : 0;
    BeginTurn(state);
    if (!hasLength) return;
  }
}

// Jumps to the end. With two turns there and back the last is turn 1, a backward one, so the value
// ends where it began. An endless tween ends with its present turn.
void Complete(TweenState& state) {
  if (state.ended || HasLostTarget(state)) return;
  state.delay = 0;
  if (state.repeat > 0 && state.thereAndBack) state.turn = state.repeat - 1;
  Apply(state, state.length);
  End(state);
}

void StartState(const StatePtr& state) {
  // No state is left in a Tween that was moved or taken by a Sequence. `running` keeps out a
  // second start, such as that of ~Sequence after Start.
  if (!state || state->running) return;
  state->running = true;
  tweens.push_back(state);
  // The step of 0 reads and sets the first value right away and finishes a tween without length.
  if (state->delay <= 0) Advance(*state, 0);
}

void StepTweens() {
  // The count is taken beforehand, so a tween started by a callback waits for the next frame. The
  // pointer is copied, since the list may move in memory meanwhile.
  for (size_t i = 0, count = tweens.size(); i < count; ++i) {
    const StatePtr state = tweens[i];
    if (state->ended) continue;
    if (HasLostTarget(*state)) {
      state->ended = true;
      continue;
    }
    const float seconds = state->realTime ? Time::realDelta : Time::delta;
    if (seconds > 0) Advance(*state, seconds);
  }
  std::erase_if(tweens, [](const StatePtr& state) { return state->ended; });
}

OnStage step(Stage::Tweens, &StepTweens);
OnReset reset([] { Tweens::KillAll(); });

// ---- Eases -------------------------------------------------------------------------------------------

float BounceOut(float t) {
  // Four parabolas that meet at 1, each rebound lower. As n is d squared, the first reaches 1 just
  // at t = 1 / d.
  constexpr float n = 7.5625f, d = 2.75f;
  if (t < 1 / d) return n * t * t;
  if (t < 2 / d) return t -= 1.5f / d, n * t * t + 0.75f;
  if (t < 2.5f / d) return t -= 2.25f / d, n * t * t + 0.9375f;
  return t -= 2.625f / d, n * t * t + 0.984375f;
}

// The easing in; out and in-out are its mirror images.
float EasedIn(int family, float t) {
  switch (family) {
    case 0: return 1 - std::cos(t * kPi / 2);
    case 1: return t * t;
    case 2: return t * t * t;
    case 3: return t * t * t * t;
    case 4: return t * t * t * t * t;
    case 5: return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case 6: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
    case 7: return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f);
    case 8: return t * t * (2.70158f * t - 1.70158f);
    default: return 1 - BounceOut(1 - t);
  }
}

}  // namespace

float Eased(Ease ease, float t) {
  if (ease == Ease::Linear) return t;
  // Needs Linear at 0 and the others in threes of in, out and in-out. OutQuad is 5: family 1, kind
  // 1, so t = 0.5 gives 1 - 0.25 = 0.75.
  const int family = (int(ease) - 1) / 3;
  switch ((int(ease) - 1) % 3) {
    case 0: return EasedIn(family, t);
    case 1: return 1 - EasedIn(family, 1 - t);
    default: return t < 0.5f ? EasedIn(family, 2 * t) / 2 : 1 - EasedIn(family, 2 - 2 * t) / 2;
  }
}

Ease EaseFrom(std::string_view text) {
  int number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // Digits to the very end make it a number: "5" is OutQuad, while "5x" is looked up as a name.
  if (error == std::errc() && end == text.data() + text.size())
    return number >= 0 && number <= int(Ease::InOutBounce) ? Ease(number) : Ease::Linear;
  return EnumFrom(text, Ease::Linear, true);
}

// ---- Handles and makers ------------------------------------------------------------------------------

bool TweenHandle::IsRunning() const { return state_ && !state_->ended && !HasLostTarget(*state_); }
void TweenHandle::Kill() {
  if (state_) state_->ended = true;
}
void TweenHandle::Complete() {
  if (state_) ::Complete(*state_);
}

Tween::Tween(AnyRef target, float seconds, std::function<void(float)> apply, std::function<void()> begin)
    : state_(std::make_shared<TweenState>()) {
  state_->target = target;
  state_->length = std::max(0.f, seconds);
  state_->parts.push_back(
      {.seconds = state_->length, .target = target, .apply = std::move(apply), .begin = std::move(begin)});
}

Tween::~Tween() { StartState(state_); }

Tween&& Tween::Ease(::Ease ease) && {
  state_->parts[0].ease = ease;
  return std::move(*this);
}
Tween&& Tween::Delay(float seconds) && {
  state_->delay = seconds;
  return std::move(*this);
}
Tween&& Tween::RealTime() && {
  state_->realTime = true;
  return std::move(*this);
}
Tween&& Tween::Repeat(int times) && {
  state_->repeat = times;
  return std::move(*this);
}
Tween&& Tween::ThereAndBack() && {
  state_->thereAndBack = true;
  return std::move(*this);
}
// Changes the owner only; the part keeps the target it moves, and the loss of either ends the
// tween.
Tween&& Tween::Target(AnyRef target) && {
  state_->target = target;
  return std::move(*this);
}
Tween&& Tween::Id(std::string id) && {
  state_->id = std::move(id);
  return std::move(*this);
}
Tween&& Tween::OnTurn(std::function<void()> call) && {
  state_->onTurn = std::move(call);
  return std::move(*this);
}
Tween&& Tween::OnDone(std::function<void()> call) && {
  state_->onDone = std::move(call);
  return std::move(*this);
}
Tween::operator TweenHandle() && {
  // Taking the state out leaves the destructor nothing to start.
  const StatePtr state = std::move(state_);
  StartState(state);
  return TweenHandle(state);
}

// ---- Sequences ---------------------------------------------------------------------------------------

Sequence::Sequence() : state_(std::make_shared<TweenState>()) {}
Sequence::~Sequence() { StartState(state_); }

// Makes one part of each turn. At 1, with delay 0.5, length 2 and repeat 2, they start at 1.5 and
// 3.5, and the sequence lasts at least 5.5. The tween's id, owner and clock aren't taken over; the
// sequence has its own.
Sequence& Sequence::Insert(float at, Tween tween) {
  const StatePtr inner = std::move(tween.state_);
  // An endless tween gets one turn here.
  const int turns = std::max(1, inner->repeat);
  float start = at + inner->delay;
  for (int turn = 0; turn < turns; ++turn, start += inner->length) {
    auto part = inner->parts[0];
    part.at = start;
    if (turn > 0) part.begin = {};  // it goes from its first values again
    part.goesBack = inner->thereAndBack && turn % 2 == 1;
    part.turned = inner->onTurn;
    if (turn + 1 == turns) part.done = inner->onDone;
    state_->parts.push_back(std::move(part));
  }
  // `start` has become the end of the last turn. An insert in the middle never shortens the
  // sequence.
  state_->length = std::max(state_->length, start);
  return *this;
}

Sequence& Sequence::Append(Tween tween) {
  // For Join: the point where the appended tween was put, before its own delay.
  state_->lastStart = state_->length;
  return Insert(state_->length, std::move(tween));
}
Sequence& Sequence::Join(Tween tween) { return Insert(state_->lastStart, std::move(tween)); }
// At length 3, an interval of 0.5 has a following Join start at 3 and a following Append at 3.5.
Sequence& Sequence::Interval(float seconds) {
  state_->lastStart = state_->length;
  state_->length += seconds;
  return *this;
}
Sequence& Sequence::Call(std::function<void()> call) {
  // Without length the part is over as soon as its time comes, so `done` runs once in each turn.
  state_->parts.push_back({.at = state_->length, .done = std::move(call)});
  return *this;
}
Sequence& Sequence::RealTime() {
  state_->realTime = true;
  return *this;
}
Sequence& Sequence::Repeat(int times) {
  state_->repeat = times;
  return *this;
}
Sequence& Sequence::Target(AnyRef target) {
  state_->target = target;
  return *this;
}
Sequence& Sequence::Id(std::string id) {
  state_->id = std::move(id);
  return *this;
}
Sequence& Sequence::OnDone(std::function<void()> call) {
  state_->onDone = std::move(call);
  return *this;
}
TweenHandle Sequence::Start() {
  StartState(state_);
  return TweenHandle(state_);
}

// ---- Kinds -------------------------------------------------------------------------------------------

namespace {

using Getter = Vec3 (SceneObject::*)() const;
using Setter = void (SceneObject::*)(Vec3);

// `axes`: which of x, y, z it moves; the others stay free.
Tween Vector(SceneObject* object, Getter get, Setter set, Vec3 to, float seconds, int axes = 7) {
  auto from = std::make_shared<Vec3>();
  return Tween(
      object->Self(), seconds,
      [=](float t) {
        const Vec3 moved = Lerp(*from, to, t);
        // Free axes keep what they have now, so MoveX and MoveY can run on one object together.
        const Vec3 now = axes == 7 ? moved : (object->*get)();
        (object->*set)({axes & 1 ? moved.x : now.x, axes & 2 ? moved.y : now.y, axes & 4 ? moved.z : now.z});
      },
      [=] { *from = (object->*get)(); });
}

// The value keeps trembling around its place: `offset` gives how far, by the share of time.
Tween Around(SceneObject* object, Getter get, Setter set, float seconds, std::function<Vec3(float)> offset) {
  auto last = std::make_shared<Vec3>();
  return Tween(
             object->Self(), seconds,
             [=](float t) {
               const Vec3 now = t >= 1 ? Vec3{} : offset(t);
               (object->*set)((object->*get)() + now - *last);
               *last = now;
             },
             [=] { *last = {}; })
      .Ease(Ease::Linear);
}

Tween Shake(SceneObject* object, Getter get, Setter set, float seconds, Vec3 strength, int vibrato,
            float randomness, bool fadeOut) {
  // One way to go for each tremble, about opposite to the one before.
  const int count = std::max(2, int(std::ceil(vibrato * seconds)));
  // The first and last points stay zero, so it starts and ends at rest. Vibrato 10 for 0.5 s gives
  // 5 stretches between 6 points. They are drawn when the tween is made, so repeated turns tremble
  // alike.
  auto steps = std::make_shared<std::vector<Vec3>>(count + 1);
  float angle = Random::Float(0, 360);
  for (int i = 1; i < count; ++i) {
    angle += 180 + Random::Float(-randomness, randomness);
    const float fade = fadeOut ? 1 - float(i) / count : 1;
    const float c = std::cos(Radians(angle)), s = std::sin(Radians(angle));
    (*steps)[i] = Vec3(strength.x * c, strength.y * s, strength.z * c) * fade;
  }
  return Around(object, get, set, seconds, [steps, count](float t) {
    const float place = t * count;
    // Rounding may bring `place` up to `count` just before the end; i + 1 must stay within the
    // points.
    const int i = std::min(int(place), count - 1);
    return Lerp((*steps)[i], (*steps)[i + 1], place - i);
  });
}

constexpr Getter kPosition = &SceneObject::Position, kLocalPosition = &SceneObject::LocalPosition,
                 kLocalAngles = &SceneObject::LocalAngles, kLocalScale = &SceneObject::LocalScale;
constexpr Setter kSetPosition = &SceneObject::SetPosition, kSetLocalPosition = &SceneObject::SetLocalPosition,
                 kSetLocalAngles = &SceneObject::SetLocalAngles, kSetLocalScale = &SceneObject::SetLocalScale;

// The remainder lies within -180 and 180: from 350 to 10 it is 20, so the tween runs on to 370.
float ShorterWay(float from, float to) { return from + std::remainder(to - from, 360.f); }

}  // namespace

namespace Tweens {

Tween Float(AnyRef target, std::function<float()> get, std::function<void(float)> set, float to,
            float seconds) {
  auto from = std::make_shared<float>();
  return Tween(
      target, seconds, [set = std::move(set), from, to](float t) { set(Lerp(*from, to, t)); },
      [get = std::move(get), from] { *from = get(); });
}

Tween Value(AnyRef target, float from, float to, float seconds, std::function<void(float)> set) {
  return Tween(target, seconds, [=](float t) { set(Lerp(from, to, t)); });
}

// The wait is the length itself, with nothing to apply. An OnDone added later replaces `call`.
Tween Delayed(AnyRef target, float seconds, std::function<void()> call) {
  return Tween(target, seconds, {}).OnDone(std::move(call));
}

Tween Move(SceneObject* o, Vec3 to, float s) { return Vector(o, kPosition, kSetPosition, to, s); }
Tween MoveX(SceneObject* o, float to, float s) { return Vector(o, kPosition, kSetPosition, {to, 0}, s, 1); }
Tween MoveY(SceneObject* o, float to, float s) { return Vector(o, kPosition, kSetPosition, {0, to}, s, 2); }
Tween LocalMove(SceneObject* o, Vec3 to, float s) {
  return Vector(o, kLocalPosition, kSetLocalPosition, to, s);
}
Tween LocalMoveX(SceneObject* o, float to, float s) {
  return Vector(o, kLocalPosition, kSetLocalPosition, {to, 0}, s, 1);
}
Tween LocalMoveY(SceneObject* o, float to, float s) {
  return Vector(o, kLocalPosition, kSetLocalPosition, {0, to}, s, 2);
}
Tween Scale(SceneObject* o, Vec3 to, float s) { return Vector(o, kLocalScale, kSetLocalScale, to, s); }
Tween Scale(SceneObject* o, float to, float s) { return Scale(o, Vec3(to, to, to), s); }

Tween Rotate(SceneObject* object, Vec3 to, float seconds) {
  auto from = std::make_shared<Vec3>();
  // Found in `begin`, since the shorter way depends on the angles at that time.
  auto end = std::make_shared<Vec3>();
  return Tween(
      object->Self(), seconds, [=](float t) { object->SetLocalAngles(Lerp(*from, *end, t)); },
      [=] {
        *from = object->LocalAngles();
        *end = {ShorterWay(from->x, to.x), ShorterWay(from->y, to.y), ShorterWay(from->z, to.z)};
      });
}

Tween RotateBy(SceneObject* object, Vec3 degrees, float seconds) {
  auto from = std::make_shared<Vec3>();
  return Tween(
      object->Self(), seconds, [=](float t) { object->SetLocalAngles(*from + degrees * t); },
      [=] { *from = object->LocalAngles(); });
}

Tween PunchScale(SceneObject* o, Vec3 by, float s, int vibrato, float elasticity) {
  return Around(o, kLocalScale, kSetLocalScale, s, [=](float t) {
    // With vibrato 10 and 0.5 s this makes 5 half swings that fade out. Those below zero go past
    // the start and are scaled by `elasticity`.
    const float swing = std::sin(t * vibrato * kPi * s) * (1 - t);
    return by * (swing < 0 ? swing * elasticity : swing);
  });
}
Tween ShakePosition(SceneObject* o, float s, Vec3 strength, int vibrato, float randomness, bool fadeOut) {
  return Shake(o, kLocalPosition, kSetLocalPosition, s, strength, vibrato, randomness, fadeOut);
}
Tween ShakeRotation(SceneObject* o, float s, Vec3 strength, int vibrato, float randomness, bool fadeOut) {
  return Shake(o, kLocalAngles, kSetLocalAngles, s, strength, vibrato, randomness, fadeOut);
}
Tween ShakeScale(SceneObject* o, float s, Vec3 strength, int vibrato, float randomness, bool fadeOut) {
  return Shake(o, kLocalScale, kSetLocalScale, s, strength, vibrato, randomness, fadeOut);
}

Tween LocalJump(SceneObject* object, Vec3 to, float power, int jumps, float seconds) {
  auto from = std::make_shared<Vec3>();
  return Tween(
             object->Self(), seconds,
             [=](float t) {
               // The share within the present jump: with 2 jumps, t = 0.25 is the middle of the
               // first, where 4 * 0.5 * 0.5 gives the full `power`. Less than one jump counts as
               // one.
               const float step = t * std::max(1, jumps) - std::floor(t * std::max(1, jumps));
               Vec3 place = Lerp(*from, to, t);
               if (t < 1) place.y += power * 4 * step * (1 - step);
               object->SetLocalPosition(place);
             },
             [=] { *from = object->LocalPosition(); })
      .Ease(Ease::Linear);
}

// ---- By target or id ---------------------------------------------------------------------------------

namespace {

// Runs over a copy, since an action may call back into the game and start tweens. `ended` is
// checked each time, as an earlier action may have ended a later tween.
template <class Test, class Do>
int ForEach(Test test, Do action) {
  int count = 0;
  const auto all = tweens;
  for (const StatePtr& state : all) {
    if (state->ended || !test(*state)) continue;
    action(*state);
    ++count;
  }
  return count;
}

// Compares the owner, not what the parts move: a sequence is found only by what its Target names.
auto Has(AnyRef target) {
  return [target](const TweenState& s) { return s.target.Object() && s.target == target; };
}
auto Has(std::string_view id) {
  return [id](const TweenState& state) { return state.id == id; };
}
void Stop(TweenState& state) { state.ended = true; }

}  // namespace

int Kill(AnyRef target) { return ForEach(Has(target), &Stop); }
int Kill(std::string_view id) { return ForEach(Has(id), &Stop); }
int Complete(AnyRef target) {
  return ForEach(Has(target), [](TweenState& state) { ::Complete(state); });
}
int Complete(std::string_view id) {
  return ForEach(Has(id), [](TweenState& state) { ::Complete(state); });
}
bool IsTweening(AnyRef target) {
  return ForEach(Has(target), [](TweenState&) {}) > 0;
}
// Marks without calling back; the next StepTweens clears the list.
void KillAll() {
  ForEach([](const TweenState&) { return true; }, &Stop);
}

// ---- Typewriter --------------------------------------------------------------------------------------

namespace {

bool StartsLetter(char c) { return (c & 0xC0) != 0x80; }  // not inside a UTF-8 sequence

// Length of the tag at `at`, or 0. A lone "<" is a letter.
size_t TagLength(const std::string& text, size_t at) {
  if (text[at] != '<') return 0;
  const size_t end = text.find('>', at);
  return end == std::string::npos || end == at + 1 ? 0 : end + 1 - at;
}

}  // namespace

// Must count by the same rules as TypedPart, so that the full count shows the full text.
int LetterCount(const std::string& text) {
  int count = 0;
  for (size_t i = 0; i < text.size();) {
    const size_t tag = TagLength(text, i);
    if (!tag) count += StartsLetter(text[i]);
    i += tag ? tag : 1;
  }
  return count;
}

// "<b>Hi</b>" with 1 letter gives "<b>H</b>": the tag is noted, H uses up the letter, i stops the
// loop, and the open tag is closed. Tags right behind the last letter still belong to the part.
std::string TypedPart(const std::string& text, int letters) {
  std::vector<std::string> open;  // names of the tags that wait for their end
  size_t i = 0;
  while (i < text.size()) {
    if (const size_t tag = TagLength(text, i)) {
      const std::string inside = text.substr(i + 1, tag - 2);
      if (inside[0] == '/') {
        if (!open.empty()) open.pop_back();
      } else {
        // The end tag takes the name only: "color=red" is closed by "/color".
        open.push_back(inside.substr(0, inside.find('=')));
      }
      i += tag;
      continue;
    }
    // Later bytes of a letter pass without counting, so that it is never cut in two.
    if (StartsLetter(text[i]) && letters-- <= 0) break;
    ++i;
  }
  std::string part = text.substr(0, i);
  for (; !open.empty(); open.pop_back()) part += "</" + open.back() + ">";
  return part;
}

}  // namespace Tweens
