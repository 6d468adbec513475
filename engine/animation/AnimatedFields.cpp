/*
 * Connects the tracks of animation clips with the fields of an object and its parts, and moves
 * values between them. Bind comes first: it resolves each track to an index into the list of
 * fields, with a rest value at the same index. Evaluate then fills a pose, which is one value per
 * field in that same order, Blend mixes two poses, and Apply writes one to the objects. A new Bind
 * may change the order, so poses from before it no longer fit.
 */
#include "engine/animation/AnimatedFields.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/graphics/Sprite.h"

namespace {

// Of the number's field kinds, how many a value has; 0 for others.
int CountNumbers(FieldKind kind) {
  switch (kind) {
    case FieldKind::Float: return 1;
    case FieldKind::Vec2: return 2;
    case FieldKind::Vec3: return 3;
    case FieldKind::Color: return 4;
    case FieldKind::Rect: return 4;
    default: return 0;
  }
}

// Bits 1, 2 and 4 stand for x, y and z. With channels 5, x and z come from the value and y stays
// as it was.
Vec3 Mixed(Vec3 old, const FieldValue& value, unsigned channels) {
  return {channels & 1 ? value.numbers[0] : old.x, channels & 2 ? value.numbers[1] : old.y,
          channels & 4 ? value.numbers[2] : old.z};
}

FieldValue Numbers(Vec3 v) { return {{v.x, v.y, v.z}, {}}; }

}  // namespace

// The rest values belong to the caller and outlive a new Bind, so a field keeps the value it had
// when first bound, not one that an animation has left there. An empty clip still gets an entry,
// so that indices of clips stay those of the caller. A track that can't be bound gets -1, which
// Evaluate skips.
void AnimatedFields::Bind(SceneObject& object, const std::vector<Ref<AnimationClip>>& clips,
                          std::vector<RestValue>& rest) {
  fields_.clear();
  clips_.clear();
  rest_.clear();
  for (const Ref<AnimationClip>& clip : clips) {
    BoundClip& bound = clips_.emplace_back(BoundClip{clip, {}});
    if (!clip) continue;
    for (const Track& track : clip->Tracks()) {
      bound.fields.push_back(Find(object, track, rest));
      if (bound.fields.back() < 0)
        Log::Warning("Clip \"" + clip->path + "\": " + object.Path() + " has no " + track.part + " " +
                     track.field);
    }
  }
}

// Returns the index of the track's field and adds the field if no earlier track has named it.
// Tracks of several clips share one entry, so their values can be blended.
int AnimatedFields::Find(SceneObject& object, const Track& track, std::vector<RestValue>& rest) {
  const auto isSame = [&track](const auto& other) {
    return other.part == track.part && other.field == track.field;
  };
  auto found = std::find_if(fields_.begin(), fields_.end(), isSame);
  if (found == fields_.end()) {
    SceneObject* part = object.Find(track.part);
    Field field{track.part, track.field};
    if (!part || !LookUp(*part, field)) return -1;
    found = fields_.insert(fields_.end(), field);

    auto resting = std::find_if(rest.begin(), rest.end(), isSame);
    if (resting == rest.end()) {
      const FieldValue now = Read(field);
      const auto& n = now.numbers;
      resting = rest.insert(rest.end(), {track.part, track.field, {n[0], n[1], n[2], n[3]}, now.sprite});
    }
    const Color& n = resting->numbers;
    // Added together with the field, so that both lists keep the same indices.
    rest_.push_back({{n.r, n.g, n.b, n.a}, resting->sprite});
  }
  // A track without numbers fits only a sprite, and a sprite only such a track. The numbers must
  // also lie within the field: channel 2 with a count of 2 would need four, which a Vec3 doesn't
  // have.
  if ((found->kind == Kind::Sprite) != (track.count == 0) || track.channel + track.count > found->size)
    return -1;
  // Collects which numbers any clip drives. A count of 2 from channel 1 gives 3 << 1 = 6, which is
  // y and z.
  found->channels |= ((1u << track.count) - 1) << track.channel;
  return int(found - fields_.begin());
}

// Tries the names of the object's own properties first, then reads the name as a class and a field
// with a dot between them. The first matching component that has the field wins. The kind set here
// decides how Read and Apply cast the untyped pointer, so it must agree with the type of the slot.
bool AnimatedFields::LookUp(SceneObject& part, Field& field) {
  static constexpr std::pair<std::string_view, Kind> kOwn[] = {{"position", Kind::Position},
                                                               {"angles", Kind::Angles},
                                                               {"shear", Kind::Shear},
                                                               {"scale", Kind::Scale},
                                                               {"active", Kind::Active}};
  for (const auto& [name, kind] : kOwn) {
    if (field.field != name) continue;
    field.kind = kind;
    field.owner = part.Self();
    field.object = &part;
    field.size = kind == Kind::Active || kind == Kind::Shear ? 1 : 3;
    return true;
  }

  const size_t dot = field.field.find('.');
  const ClassInfo* type = dot == std::string::npos ? nullptr : ClassInfo::Find(field.field.substr(0, dot));
  if (!type) return false;
  for (Component* component : part.Components()) {
    if (!type->isA(component)) continue;
    for (const FieldSlot& slot : FieldsOf(*component)) {
      if (field.field.compare(dot + 1, std::string::npos, slot.name) != 0) continue;
      field.owner = component->Self();
      field.value = slot.value;
      if (slot.type->kind == FieldKind::Bool) {
        field.kind = Kind::Bool;
      } else if (slot.type->kind == FieldKind::Int) {
        field.kind = Kind::Int;
      } else if (slot.type->kind == FieldKind::Ref && slot.type->tag == TypeTag<::Sprite>()) {
        field.kind = Kind::Sprite;
        field.size = 0;
      } else {
        field.kind = Kind::Numbers;
        field.size = CountNumbers(slot.type->kind);
        // A type that has no numbers to animate counts 0 and is refused, as if the field weren't
        // there.
        return field.size > 0;
      }
      return true;
    }
  }
  return false;
}

FieldValue AnimatedFields::Read(const Field& field) {
  FieldValue value;
  switch (field.kind) {
    case Kind::Position: return Numbers(field.object->LocalPosition());
    case Kind::Angles: return Numbers(field.object->LocalAngles());
    case Kind::Shear: value.numbers[0] = field.object->LocalShear(); break;
    case Kind::Scale: return Numbers(field.object->LocalScale());
    case Kind::Active: value.numbers[0] = field.object->IsActiveSelf(); break;
    case Kind::Bool: value.numbers[0] = *static_cast<bool*>(field.value); break;
    case Kind::Int: value.numbers[0] = float(*static_cast<int*>(field.value)); break;
    case Kind::Numbers:
      // Relies on vectors, colours and rects being nothing but floats in a row.
      std::copy_n(static_cast<float*>(field.value), field.size, value.numbers.begin());
      break;
    case Kind::Sprite: value.sprite = *static_cast<Ref<::Sprite>*>(field.value); break;
  }
  return value;
}

void AnimatedFields::Evaluate(size_t clip, float time, Pose& pose) const {
  // Starting from rest brings back the fields that this clip doesn't touch, rather than leaving
  // them where another clip had them. An empty clip gives just the rest pose.
  pose = rest_;
  const BoundClip& bound = clips_[clip];
  if (!bound.clip) return;
  const auto& tracks = bound.clip->Tracks();
  for (size_t i = 0; i < tracks.size(); ++i) {
    if (bound.fields[i] < 0) continue;
    const FieldValue value = tracks[i].At(time, fields_[bound.fields[i]].IsStepped());
    FieldValue& target = pose[bound.fields[i]];
    target.sprite = value.sprite;
    // A track counts its own numbers from 0, and its channel shifts them to their place in the
    // field.
    for (int n = 0; n < tracks[i].count; ++n) target.numbers[tracks[i].channel + n] = value.numbers[n];
  }
}

// A share of 0 gives the old pose and 1 the new one. Stepped fields have nothing in between, so
// they keep the new value at once. Both poses must come from the same Bind.
void AnimatedFields::Blend(const Pose& from, float share, Pose& pose) const {
  for (size_t i = 0; i < fields_.size(); ++i) {
    if (fields_[i].IsStepped()) continue;
    for (int n = 0; n < fields_[i].size; ++n) {
      float way = pose[i].numbers[n] - from[i].numbers[n];
      // From 350 to 10 the plain difference is -340, which becomes 20; halfway is then 360 and not
      // 180.
      if (fields_[i].kind == Kind::Angles) way = std::remainder(way, 360.f);  // the shorter way round
      pose[i].numbers[n] = from[i].numbers[n] + way * share;
    }
  }
}

void AnimatedFields::Apply(const Pose& pose) const {
  // Last, since what wakes or goes may change anything, these fields included.
  std::vector<std::pair<Ref<SceneObject>, bool>> switches;
  for (size_t i = 0; i < fields_.size(); ++i) {
    const Field& field = fields_[i];
    const FieldValue& value = pose[i];
    // Once the owner is gone, the plain pointers in the field lead nowhere, so this has to come
    // before their use.
    if (!field.owner.Object()) continue;
    SceneObject* object = field.object;
    switch (field.kind) {
      case Kind::Position:
        object->SetLocalPosition(Mixed(object->LocalPosition(), value, field.channels));
        break;
      case Kind::Angles: object->SetLocalAngles(Mixed(object->LocalAngles(), value, field.channels)); break;
      case Kind::Shear: object->SetLocalShear(value.numbers[0]); break;
      case Kind::Scale: object->SetLocalScale(Mixed(object->LocalScale(), value, field.channels)); break;
      case Kind::Active:
        // Only real changes are noted, so an object that is already in the right state isn't
        // switched again in every frame.
        if (object->IsActiveSelf() != (value.numbers[0] > 0.5f))
          switches.emplace_back(object, value.numbers[0] > 0.5f);
        break;
      case Kind::Bool: *static_cast<bool*>(field.value) = value.numbers[0] > 0.5f; break;
      case Kind::Int: *static_cast<int*>(field.value) = int(std::lround(value.numbers[0])); break;
      case Kind::Numbers:
        // Numbers that no clip drives keep what other code has written to them, such as the alpha
        // of a colour when only its red is animated.
        for (int n = 0; n < field.size; ++n)
          if (field.channels & (1u << n)) static_cast<float*>(field.value)[n] = value.numbers[n];
        break;
      case Kind::Sprite: *static_cast<Ref<::Sprite>*>(field.value) = value.sprite; break;
    }
  }
  // Goes through its own list and not through the fields, which a switch may replace. Each
  // reference is tested again, since an earlier switch may have destroyed the object.
  for (const auto& [object, active] : switches)
    if (object) object->SetActive(active);
}
