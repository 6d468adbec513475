#pragma once
// Sparks, smoke, confetti: many short-lived sprites with one sorting order. They move with the object, and
// are turned, scaled and mirrored with it.
//
//   "ParticleSystem": { "sprite": "Effects/spark", "bursts": [{ "count": 14 }], "life": [0.3, 0.6],
//                       "speed": [2, 5], "gravity": -6, "size": [0.1, 0.25], "sizeOverLife": [1, 0] }

#include <cstdint>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/graphics/Renderer.h"

class Sprite;

struct ParticleBurst {
  float time = 0;  // in the turn
  int count = 10;
  FIELDS(time, count)
};

// Where particles begin: at the object, anywhere in a box, or in the ellipse within it.
NAMED_ENUM(ParticleShape, Point, Box, Circle)

class ParticleSystem : public Renderer {
 public:
  Ref<Sprite> sprite;      // none: white squares
  bool playOnWake = true;  // whenever the object becomes active
  bool loop = false;
  float duration = 1;  // of one turn, in which particles are made
  float rate = 0;      // particles a second
  std::vector<ParticleBurst> bursts;
  int most = 200;  // alive at once

  ParticleShape shape = ParticleShape::Point;
  Vec2 shapeSize{1, 1};
  float direction = 90;  // in degrees; 90 is up
  float spread = 360;    // of the directions; 360 is all round

  // Each particle draws its own from the least to the most.
  Vec2 life{1, 1};  // seconds
  Vec2 speed{1, 1};
  Vec2 size{0.2f, 0.2f};  // height in units
  Vec2 angle;             // degrees at first
  Vec2 spin;              // degrees a second
  float gravity = 0;      // units a second, each second; below 0 is down
  Color startColor;

  // Factors over a particle's life, evenly spaced from birth to end.
  std::vector<float> sizeOverLife;
  std::vector<Color> colorOverLife;

  void Play();  // from the start of a turn; those alive live on
  void Stop();  // no new ones
  bool IsPlaying() const { return isPlaying_; }
  int Count() const { return int(particles_.size()); }
  void Step(float seconds);

  void Draw(Painter& painter, float pixelsPerUnit) override;
  Rect WorldBounds() const override;
  void Enable() override;
  void Disable() override;

  FIELDS_OF(Renderer, sprite, playOnWake, loop, duration, rate, bursts, most, shape, shapeSize, direction,
            spread, life, speed, size, angle, spin, gravity, startColor, sizeOverLife, colorOverLife)
  ACTIONS(Play, Stop)

 private:
  struct Particle {
    Vec2 position, velocity;
    float age, life, size, angle, spin;
    Color color;
  };

  // Those of the next `seconds` of this turn, as they are `after` seconds beyond.
  void MakeDue(float seconds, float after);
  bool HasRoom() const;
  void Make(float age);
  Vec2 SizeOf(const Particle& particle) const;
  // Not from the game's own source, which must not depend on what is seen.
  float Random(float low, float high);

  std::vector<Particle> particles_;
  uint32_t random_ = 0;
  float time_ = 0;       // in this turn
  float untilNext_ = 0;  // of those made by rate
  bool isPlaying_ = false;
};
