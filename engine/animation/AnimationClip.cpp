/*
 * Turns the written keyframes of a clip into tracks ordered by time, and tells what they hold at a
 * given moment. Loaded parses the texts once and keeps only tracks that have a key, which
 * Track::At relies on; it also settles the length by which Wrapped folds the time of play. Pose
 * binds, evaluates and applies the clip through AnimatedFields that last for that one call. Events
 * go two steps: AddCalls collects what falls into a span of time, and MakeCalls carries it out, so
 * a player can finish its own work in between.
 */
#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/animation/AnimatedFields.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/ColorText.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Trim.h"
#include "engine/graphics/Sprite.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(AnimationClip);

namespace {

// Takes off what stands before the next `separator`.
std::string_view TakePart(std::string_view& text, char separator) {
  const size_t end = text.find(separator);
  const std::string_view part = Trim(text.substr(0, end));
  text = end == std::string_view::npos ? std::string_view{} : text.substr(end + 1);
  return part;
}

std::vector<std::string_view> Words(std::string_view text) {
  std::vector<std::string_view> words;
  while (!(text = Trim(text)).empty()) {
    const size_t end = std::min(text.find_first_of(kBlanks), text.size());
    words.push_back(text.substr(0, end));
    text.remove_prefix(end);
  }
  return words;
}

// Switches are kept as 1 and 0, so "true" and "false" go through the same keys as numbers do.
std::optional<float> Number(std::string_view text) {
  if (text == "true") return 1.f;
  if (text == "false") return 0.f;
  return ParseFloat(text);
}

// "position.y" is channel 1 of "position"; in "Class.field" nothing is a channel.
void SplitChannel(Track& track) {
  if (track.field == "rotation") track.field = "angles.z";
  const size_t dot = track.field.rfind('.');
  if (dot == std::string::npos || dot == 0 || dot + 2 != track.field.size()) return;
  const std::string_view owner = std::string_view(track.field).substr(0, dot);
  // A one-letter field of a component, as in "Class.x", keeps its whole name.
  // "SpriteRenderer.color.a" has another dot further in front, so it goes on to be split.
  if (std::isupper(owner[0]) && owner.find('.') == std::string_view::npos) return;
  static constexpr std::string_view kChannels = "xyzrgba";
  const size_t channel = kChannels.find(track.field.back());
  if (channel == std::string_view::npos) return;
  // The letters r, g, b, a share the numbers 0 to 3 with x, y, z: "a" is found at 6 and becomes 3.
  track.channel = int(channel < 3 ? channel : channel - 3);
  track.field.resize(dot);
}

// How many numbers stand at the front of the words; these are taken off.
int TakeNumbers(std::vector<std::string_view>& words, std::array<float, 4>& numbers) {
  // Looks at the first word unasked, so the list must not be empty; ReadKey has turned such keys
  // away.
  if (const auto color = words[0][0] == '#' ? ParseColor(words[0]) : std::nullopt) {
    numbers = {color->r, color->g, color->b, color->a};
    words.erase(words.begin());
    return 4;
  }
  int count = 0;
  for (; !words.empty() && count < 4; words.erase(words.begin())) {
    const auto number = Number(words[0]);
    if (!number) break;
    numbers[count++] = *number;
  }
  return count;
}

// Reads one "time: value" to the end of the track; says what is wrong with it, or nothing.
std::string ReadKey(const AnimationClip& clip, std::string_view text, bool isWholeScale, Track& track) {
  const auto time = Number(TakePart(text, ':'));
  auto words = Words(text);
  if (!time || *time < 0 || words.empty()) return "is no \"time: value\"";
  // Equal times may pass: two keys at one time make a jump, because Track::At goes on from the
  // later of them.
  if (!track.keys.empty() && *time < track.keys.back().time) return "is earlier than the key before it";

  Keyframe key{*time, {}, clip.ease};
  int count = TakeNumbers(words, key.value.numbers);
  if (count == 1 && isWholeScale) {  // the same in width and height
    key.value.numbers[1] = key.value.numbers[0];
    count = 2;
  }
  // Sprites count as 0 numbers, so this also keeps them from mixing with numbers in one track.
  if (!track.keys.empty() && count != track.count)
    return "has another number of values than the key before it";
  track.count = count;
  if (count > 0) {
    const int* ease = words.size() == 1 ? NamesOf(Ease{}).Value(words[0]) : nullptr;
    if (!words.empty() && !ease) return "ends in what is no ease";
    if (ease) key.ease = Ease(*ease);
    track.keys.push_back(key);
    return {};
  }
  // Each name becomes a key of its own: "0: open half shut" with a frameTime of 1/12 gives keys at
  // 0, 1/12 and 2/12. Those before an unknown name stay in the track.
  for (std::string_view word : words) {
    const auto isNamed = [word](const Ref<Sprite>& sprite) { return sprite && sprite->name == word; };
    const auto sprite = std::find_if(clip.sprites.begin(), clip.sprites.end(), isNamed);
    if (sprite == clip.sprites.end())
      return "names \"" + std::string(word) + "\", which is not in \"sprites\"";
    key.value.sprite = *sprite;
    track.keys.push_back(key);
    key.time += clip.frameTime;
  }
  return {};
}

Track ReadTrack(const AnimationClip& clip, const std::string& part, const std::string& field,
                std::string_view keys) {
  Track track{part, field};
  SplitChannel(track);
  while (!Trim(keys).empty()) {
    const std::string_view key = TakePart(keys, ',');
    // A faulty key costs only itself. The field is compared as it was written, since SplitChannel
    // has made "scale" of "scale.x" too, where one number must stay one.
    if (const std::string fault = ReadKey(clip, key, field == "scale", track); !fault.empty())
      Log::Error("Clip \"" + clip.path + "\", " + part + " " + field + ": \"" + std::string(key) + "\" " +
                 fault);
  }
  return track;
}

}  // namespace

// Needs at least one key. Before the first key its value holds, after the last key that one's. In
// between, the ease of the key ahead shapes the way: from 1 at 0 s to 1.1 at 0.25 s, a Linear key
// gives 1.05 at 0.125 s. That blend fills in numbers alone, so sprites have to be asked for as
// stepped.
FieldValue Track::At(float time, bool stepped) const {
  size_t next = 0;
  while (next < keys.size() && keys[next].time <= time) ++next;
  if (next == 0) return keys.front().value;
  const Keyframe& from = keys[next - 1];
  if (stepped || next == keys.size()) return from.value;
  const Keyframe& to = keys[next];
  // The key ahead is later than `time` and the one behind is not, so the divisor is above 0 even
  // where keys share a time.
  const float share = Eased(to.ease, (time - from.time) / (to.time - from.time));
  FieldValue value;
  for (int i = 0; i < count; ++i) value.numbers[i] = Lerp(from.value.numbers[i], to.value.numbers[i], share);
  return value;
}

void AnimationClip::Loaded() {
  tracks_.clear();
  float last = 0;
  for (const auto& [part, fields] : tracks) {
    for (const auto& [field, keys] : fields) {
      Track track = ReadTrack(*this, part, field, keys);
      if (track.keys.empty()) continue;
      // The last sprite gets its frameTime as well, else a loop would start over the moment it
      // appears: keys at 0, 1/12 and 2/12 make 3/12.
      last = std::max(last, track.keys.back().time + (track.count == 0 ? frameTime : 0));
      tracks_.push_back(std::move(track));
    }
  }
  for (const ClipEvent& event : events) last = std::max(last, event.time);
  length_ = length > 0 ? length : last;
}

float AnimationClip::Wrapped(float seconds) const {
  if (!loop || length_ <= 0) return std::clamp(seconds, 0.f, length_);
  // Rounds down, so times below 0 fold in from the end: in a clip of 1 s, 2.25 becomes 0.25 and
  // -0.25 becomes 0.75.
  return seconds - std::floor(seconds / length_) * length_;
}

void AnimationClip::Pose(SceneObject& object, float time) const {
  AnimatedFields fields;
  std::vector<RestValue> rest;
  // With an empty `rest`, the object as it stands now counts as its resting state.
  fields.Bind(object, {Ref<AnimationClip>(const_cast<AnimationClip*>(this))}, rest);
  AnimatedFields::Pose pose;
  fields.Evaluate(0, Wrapped(time), pose);
  fields.Apply(pose);
}

void AnimationClip::AddCalls(float from, float to, std::vector<AuthoredCall>& calls) const {
  // Of one step: a clip may be as short as it likes.
  constexpr int kMostTurns = 100;
  constexpr size_t kMostCalls = 10'000;
  if (events.empty()) return;
  const bool turns = loop && length_ > 0;
  int turn = 0;
  // Starts with the turn that `from` lies in. For a loop of 1 s with an event at 0.25, the span
  // from 0.9 to 2.3 finds nothing in turn 0, then 1.25 and 2.25. The limit on calls is looked at
  // between turns, so a turn is added whole.
  for (float start = turns ? std::max(0.f, std::floor(from / length_)) * length_ : 0;
       start <= to && turn < kMostTurns && calls.size() < kMostCalls; start += length_, ++turn) {
    for (const ClipEvent& event : events)
      if (start + event.time > from && start + event.time <= to)
        calls.insert(calls.end(), event.calls.Authored().begin(), event.calls.Authored().end());
    if (!turns) break;
  }
}

void MakeCalls(SceneObject& object, const std::vector<AuthoredCall>& calls) {
  // Tested again before each call, as the one before may have done away with the object; the
  // remaining calls are then dropped, even those with a target of their own.
  const Ref<SceneObject> self = &object;
  for (const AuthoredCall& call : calls)
    if (self)
      Call(call.target.Object() ? call.target : self, call.operation, call.argument, "Animation event");
}
