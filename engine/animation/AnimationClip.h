#pragma once
// Movements of an object and its parts over time, written as keyframes:
//
//   { "is": "AnimationClip", "loop": true,
//     "tracks": {
//       "Body":     { "position.y": "0: 1, 0.25: 1.1, 0.5: 1", "scale": "0: 1, 0.25: 1.04 0.96, 0.5: 1" },
//       "Body/Arm": { "rotation": "0: -10, 0.25: 30 OutBack, 0.5: -10" },
//       "Mouth":    { "SpriteRenderer.sprite": "0: open half shut" } },
//     "sprites": ["Singers/open", "Singers/half", "Singers/shut"],
//     "events": [{ "time": 0.25, "calls": [["", "Stomp"]] }] }
//
// - A track is named by the path of the part ("." is the object itself) and the field: position, rotation,
//   angles, shear, scale, active, or "Class.field" of a component, be it a number, bool, vector, colour or sprite.
//   One channel alone is "position.y" or "SpriteRenderer.color.a".
// - A key is "time: value", and may end in the ease with which that value is reached.
//   Colours may be "#f54900".
//   Several sprites in one key follow each other, `frameTime` apart.
// - An event calls operations of the animated object or its components.

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Event.h"
#include "engine/core/Tween.h"

class SceneObject;
class Sprite;

struct ClipEvent {
  float time = 0;
  Event<> calls;
  FIELDS(time, calls)
};

// What a field can be set to: up to four numbers, or a sprite.
struct FieldValue {
  std::array<float, 4> numbers{};
  Ref<Sprite> sprite;
};

struct Keyframe {
  float time = 0;
  FieldValue value;
  Ease ease = Ease::Linear;
};

// The keyframes of one field of one part.
struct Track {
  std::string part;
  std::string field;
  int channel = 0;  // of the field's numbers, the first that is set
  int count = 0;    // numbers that are set; none for sprites
  std::vector<Keyframe> keys;

  // `stepped`: each value stays until the next key, as it must for switches and sprites.
  FieldValue At(float time, bool stepped) const;
};

// Calls without a target go to the object.
void MakeCalls(SceneObject& object, const std::vector<AuthoredCall>& calls);

class AnimationClip : public Asset {
 public:
  float length = 0;  // in seconds; 0: up to its last key or event
  bool loop = false;
  Ease ease = Ease::InOutSine;  // of keys that name none
  float frameTime = 1 / 12.f;
  std::map<std::string, std::map<std::string, std::string>> tracks;
  std::vector<Ref<Sprite>> sprites;
  std::vector<ClipEvent> events;

  float Length() const { return length_; }
  const std::vector<Track>& Tracks() const { return tracks_; }
  // Where in the clip it is after this many seconds.
  float Wrapped(float seconds) const;
  // Puts the object as it is at that time, once.
  void Pose(SceneObject& object, float time) const;
  // Adds what is to be called between two times of play, the later one included; below 0 for those at 0 too.
  void AddCalls(float from, float to, std::vector<AuthoredCall>& calls) const;

  void Loaded() override;

  FIELDS(length, loop, ease, frameTime, tracks, sprites, events)

 private:
  std::vector<Track> tracks_;
  float length_ = 0;
};
