/*
 * Turns fed input into a picture of touches, keys and text that holds still for one frame. The
 * Feed functions queue events or add them up; on Stage::Input, NextFrame clears what counted for
 * the last frame, shows the queued events and then lets held keys play touches. A touch or key
 * shows one beginning or end per frame, so events that come too early stay queued. All of this
 * shares `now`, which the query functions read and a reset empties.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <ranges>
#include <utility>

#include "engine/core/Stage.h"
#include "engine/core/Time.h"

namespace Input {
namespace {

struct TouchEvent {
  int64_t device;
  TouchPhase phase;
  Vec2 position;
  double ago;
  std::optional<double> time;  // from the first frame on that hears of it
};

struct KeyEvent {
  std::string key;
  bool down;
  double ago;
  std::optional<double> time;
};

struct Key {
  std::string name;
  bool held = false;
  bool changed = false;  // in this frame
  double time = 0;       // of its last change
};

struct KeyTouch {
  Ref<Referable> owner;
  std::string key;
  std::function<std::optional<Vec2>()> place;
};

// Who plays a finger: one of a device, or else a key.
struct Source {
  // Stays 0 for a finger played by a key; a device's finger is told apart by its empty key, even
  // if its id is 0.
  int64_t device = 0;
  std::string key;
  bool operator==(const Source&) const = default;
};

struct State {
  std::vector<Touch> touches;
  std::array<Source, kMaxFingers> sources;  // by finger
  std::vector<Key> keys;
  std::vector<KeyTouch> keyTouches;
  Vec2 pointer, wheel;
  bool hasSeenFinger = false;
  std::string text;
  std::optional<std::string> composed;

  // Fed, but not shown yet.
  std::vector<TouchEvent> touchEvents;
  std::vector<KeyEvent> keyEvents;
  Vec2 nextWheel;
  std::string nextText;
  std::optional<std::string> nextComposed;
};

State now;

// ---- Touches -----------------------------------------------------------------------------------------

Touch* FindTouch(int finger) {
  const auto found = std::ranges::find(now.touches, finger, &Touch::finger);
  return found == now.touches.end() ? nullptr : &*found;
}

Touch* FindTouch(const Source& source) {
  for (Touch& touch : now.touches)
    if (now.sources[touch.finger] == source) return &touch;
  return nullptr;
}

// `phase`: Stationary for those that were down already, unheard of; they press nothing.
void Begin(const Source& source, Vec2 position, double time, TouchPhase phase = TouchPhase::Began) {
  // With all fingers in use the touch is not shown, though a later move of the same device finger
  // can still bring it in.
  for (int i = 0; i < kMaxFingers; ++i) {
    // Keys take fingers from the upper end, so that finger 0 stays the pointer.
    const int finger = source.key.empty() ? i : kMaxFingers - 1 - i;
    if (FindTouch(finger)) continue;
    now.sources[finger] = source;
    now.touches.push_back({finger, phase, position, {}, time});
    return;
  }
}

void Move(Touch& touch, Vec2 position) {
  // Moves within one frame add up: from x 10 to 12 and on to 15 gives a delta of 5. There and back
  // gives zero, which counts as Stationary.
  touch.delta += position - touch.position;
  touch.position = position;
  touch.phase = touch.delta == Vec2{} ? TouchPhase::Stationary : TouchPhase::Moved;
}

void End(Touch& touch, TouchPhase phase, double time) {
  touch.phase = phase;
  touch.time = time;
}

// False: the touch has begun or ended in this frame, so the rest of its story is for the next one.
bool Show(const TouchEvent& event) {
  Touch* touch = FindTouch(Source{event.device, ""});
  if (!touch) {
    // The mouse moves the pointer without being a touch; while finger 0 is listed, NextFrame puts
    // that finger's place over this.
    if (event.device == kMouse) now.pointer = event.position;
    if (event.phase == TouchPhase::Began) {
      Begin({event.device, ""}, event.position, *event.time);
    } else if (event.phase == TouchPhase::Moved && event.device != kMouse) {
      // A finger whose beginning was never shown, as when FeedFocusLost dropped it. Stationary
      // lets it be followed without counting as a press.
      Begin({event.device, ""}, event.position, *event.time, TouchPhase::Stationary);
    }
    return true;
  }
  // Press, release and press within one frame thus show as Began, Ended and Began in three frames.
  // Moves wait too, since Move would overwrite the phase.
  if (touch->phase == TouchPhase::Began || touch->IsOver()) return false;
  Move(*touch, event.position);
  if (event.phase == TouchPhase::Ended || event.phase == TouchPhase::Canceled)
    End(*touch, event.phase, *event.time);
  return true;
}

// ---- Keys --------------------------------------------------------------------------------------------

Key* FindKey(std::string_view name) {
  const auto found = std::ranges::find(now.keys, name, &Key::name);
  return found == now.keys.end() ? nullptr : &*found;
}

// False: the key has changed in this frame already.
bool Show(const KeyEvent& event) {
  Key* key = FindKey(event.key);
  if (!key) key = &now.keys.emplace_back(Key{event.key});
  // Has to come before the comparison with `held`: of down, up, down in one frame, the last would
  // else pass for a repeat and be dropped while the up still waits.
  if (key->changed) return false;
  if (key->held == event.down) return true;  // the keyboard repeats itself
  key->held = event.down;
  key->changed = true;
  key->time = *event.time;
  return true;
}

// Of several owners, that of the one who came last and wants it now.
std::optional<Vec2> PlaceOf(std::string_view key) {
  // An owner that gives no place leaves the answer to the one before it. `place` runs while this
  // list is walked, so it must not bind keys itself.
  for (const KeyTouch& binding : std::views::reverse(now.keyTouches))
    if (binding.key == key)
      if (const std::optional<Vec2> place = binding.place()) return place;
  return std::nullopt;
}

// A key stays down, as a finger does, also while nobody wants to know where.
void ShowKeysAsTouches() {
  // Goes first, so that a key whose owners are all gone counts as unbound below and its touch
  // ends.
  std::erase_if(now.keyTouches, [](const KeyTouch& binding) { return !binding.owner; });
  for (Touch& touch : now.touches) {
    const std::string& key = now.sources[touch.finger].key;
    if (key.empty()) continue;
    const bool isBound = std::ranges::find(now.keyTouches, key, &KeyTouch::key) != now.keyTouches.end();
    if (isBound) Move(touch, PlaceOf(key).value_or(touch.position));
    // FindKey can't come back empty here: such a touch began from a held key, and keys stay listed
    // until a reset. Without a binding the key may still be down, so the clock gives the time.
    if (!isBound || !IsKeyHeld(key)) End(touch, TouchPhase::Ended, isBound ? FindKey(key)->time : Time::real);
  }
  for (const KeyTouch& binding : now.keyTouches) {
    if (!IsKeyHeld(binding.key) || FindTouch({0, binding.key})) continue;
    // A key held since an earlier frame, when it had no place or no binding, comes in as
    // Stationary.
    if (const std::optional<Vec2> place = PlaceOf(binding.key))
      Begin({0, binding.key}, *place, FindKey(binding.key)->time,
            IsKeyDown(binding.key) ? TouchPhase::Began : TouchPhase::Stationary);
  }
}

// ---- Frames ------------------------------------------------------------------------------------------

// Shows what it can of the events; the others stay for the next frame, in their order.
template <class Event>
void ShowAll(std::vector<Event>& events) {
  // Fixed once, as an event may wait for frames: with the clock at 10 and `ago` 0.02 it keeps
  // 9.98, however late it shows.
  for (Event& event : events)
    if (!event.time) event.time = Time::real - event.ago;
  std::erase_if(events, [](const Event& event) { return Show(event); });
}

void NextFrame() {
  // These have had their one frame as ended; removing them before new events come also frees their
  // finger numbers.
  std::erase_if(now.touches, std::mem_fn(&Touch::IsOver));
  for (Touch& touch : now.touches) {
    touch.phase = TouchPhase::Stationary;
    touch.delta = {};
  }
  for (Key& key : now.keys) key.changed = false;

  // Keys must be up to date before they play touches, and the pointer is read after both, when
  // finger 0 has its place for this frame.
  ShowAll(now.touchEvents);
  ShowAll(now.keyEvents);
  ShowKeysAsTouches();
  if (const Touch* touch = FindTouch(0)) now.pointer = touch->position;
  now.wheel = std::exchange(now.nextWheel, {});
  now.text = std::exchange(now.nextText, {});
  now.composed = std::exchange(now.nextComposed, {});
}

OnStage step(Stage::Input, &NextFrame);
OnReset reset([] { now = {}; });

bool IsPointer(TouchPhase phase) {
  const Touch* touch = FindTouch(0);
  return touch && touch->phase == phase;
}

}  // namespace

const std::vector<Touch>& Touches() { return now.touches; }
bool IsBehind() { return !now.touchEvents.empty() || !now.keyEvents.empty(); }
bool IsPointerDown() { return IsPointer(TouchPhase::Began); }
bool IsPointerHeld() { return FindTouch(0) && !IsPointerUp(); }
bool IsPointerUp() { return IsPointer(TouchPhase::Ended) || IsPointer(TouchPhase::Canceled); }
bool WasTouched() { return now.hasSeenFinger; }
Vec2 PointerPosition() { return now.pointer; }
Vec2 Wheel() { return now.wheel; }

bool IsKeyHeld(std::string_view key) {
  const Key* found = FindKey(key);
  return found && found->held;
}

bool IsKeyDown(std::string_view key) {
  const Key* found = FindKey(key);
  return found && found->held && found->changed;
}

bool IsKeyUp(std::string_view key) {
  const Key* found = FindKey(key);
  return found && !found->held && found->changed;
}

// Capitals become small letters, so 65 and 97 both give "a"; control codes and those from 127 on
// give an empty name.
std::string KeyName(int code) {
  if (code == ' ') return "space";
  return code > ' ' && code < 127 ? std::string(1, char(std::tolower(code))) : "";
}

const std::string& TypedText() { return now.text; }
const std::optional<std::string>& ComposedText() { return now.composed; }

void BindKeyToTouch(Ref<Referable> owner, std::string_view key, std::function<std::optional<Vec2>()> place) {
  // Binding again replaces the owner's earlier binding and puts it at the end of the list, where
  // PlaceOf asks first.
  std::erase_if(now.keyTouches,
                [=](const KeyTouch& binding) { return binding.key == key && binding.owner == owner; });
  now.keyTouches.push_back({owner, std::string(key), std::move(place)});
}

void FeedTouch(int64_t device, TouchPhase phase, Vec2 position, double ago) {
  now.hasSeenFinger |= device != kMouse;
  now.touchEvents.push_back({device, phase, position, ago, {}});
}
void FeedKey(std::string_view key, bool down, double ago) {
  now.keyEvents.push_back({std::string(key), down, ago, {}});
}
void FeedText(std::string_view text) { now.nextText += text; }
// Replaces what was fed before in the same frame, where typed text adds up. An empty text still
// counts as a change.
void FeedComposedText(std::string_view text) { now.nextComposed = text; }
void FeedWheel(Vec2 position, Vec2 steps) {
  FeedTouch(kMouse, TouchPhase::Moved, position);
  now.nextWheel += steps;
}

void FeedFocusLost() {
  now.touchEvents.clear();
  now.keyEvents.clear();
  for (const Touch& touch : now.touches) {
    const Source& source = now.sources[touch.finger];
    // Touches played by keys need no cancel: their keys go up below, and ShowKeysAsTouches then
    // ends them.
    if (source.key.empty()) FeedTouch(source.device, TouchPhase::Canceled, touch.position);
  }
  for (const Key& key : now.keys) FeedKey(key.name, false);
}

}  // namespace Input
