/*
 * Makes, moves and draws short-lived particles, each held by the system that made it. At the
 * Animate stage the active systems are first counted, then stepped: Step moves the particles,
 * drops those whose life is over, and has MakeDue make new ones from bursts and rate. A new
 * particle is moved on at once by the time since it was due, so a long frame doesn't bunch them
 * together. All systems draw on the shared `alive` and `made`, which HasRoom checks. Positions are
 * local to the object; Draw and WorldBounds apply its transform.
 */
#include "engine/particles/ParticleSystem.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/graphics/Sprite.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(ParticleSystem);

namespace {

ActiveList<ParticleSystem> active;

// Of all systems together. Each may ask for any number, but many of them must not stop the game.
constexpr int kMostAlive = 10'000;
constexpr int kMostMade = 10'000;  // in a frame, with those whose life is over by its end
int alive = 0, made = 0;

OnStage step(Stage::Animate, [] {
  // Counted anew because Step doesn't take the dead off `alive`; their room is free at the next
  // count.
  alive = made = 0;
  active.ForEach([](ParticleSystem& system) { alive += system.Count(); });
  active.ForEach([](ParticleSystem& system) { system.Step(Time::delta); });
});

// Each system gets a seed of its own, and in the next game the same again.
uint32_t seeds = 0;
OnReset reset([] { seeds = 0; });

// Moves one particle on.
template <class Particle>
void Move(Particle& particle, float gravity, float seconds) {
  particle.age += seconds;
  // Uses the velocity from before this step. With the half square of the time, one long move ends
  // where many short ones do, but for rounding, and Make relies on that for its age.
  particle.position += particle.velocity * seconds + Vec2{0, gravity * seconds * seconds / 2};
  particle.velocity.y += gravity * seconds;
  particle.angle += particle.spin * seconds;
}

// The value at a share of the way along evenly spaced ones; `none` when there are none.
template <class T>
T Along(const std::vector<T>& values, float share, T none) {
  if (values.empty()) return none;
  const float place = share * float(values.size() - 1);
  // Of three values, a share of 0.25 gives place 0.5, halfway between the first two. At a share of
  // 1 both indices stay on the last.
  const size_t from = std::min(size_t(place), values.size() - 1), to = std::min(from + 1, values.size() - 1);
  return Lerp(values[from], values[to], place - float(from));
}

}  // namespace

void ParticleSystem::Enable() {
  active.Add(this);
  if (playOnWake) Play();
}

void ParticleSystem::Disable() {
  active.Remove(this);
  isPlaying_ = false;
  particles_.clear();
}

void ParticleSystem::Play() {
  isPlaying_ = true;
  time_ = untilNext_ = 0;
}

void ParticleSystem::Stop() { isPlaying_ = false; }

void ParticleSystem::Step(float seconds) {
  for (Particle& particle : particles_) Move(particle, gravity, seconds);
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
  // Cuts the frame at the ends of turns. With a duration of 1, 0.9 of it gone and 0.3 seconds to
  // go, the first part is 0.1; the other 0.2 fall into the next turn if it loops. The least
  // duration of 0.01 keeps a duration of 0 from going round without using up time.
  while (isPlaying_ && seconds > 0 && made < kMostMade) {
    const float part = std::min(seconds, std::max(duration, 0.01f) - time_);
    seconds -= part;
    MakeDue(part, seconds);
    time_ += part;
    if (seconds <= 0) break;
    time_ = 0;
    isPlaying_ = loop;
  }
}

void ParticleSystem::MakeDue(float seconds, float after) {
  for (const ParticleBurst& burst : bursts) {
    // The start counts and the end doesn't, so a burst on the border of two parts comes once, in
    // the later one.
    if (burst.time < time_ || burst.time >= time_ + seconds) continue;
    for (int i = 0; i < burst.count && HasRoom(); ++i) Make(time_ + seconds - burst.time + after);
  }
  if (rate <= 0) return;
  // At a rate of 10, a part of 0.25 seconds with `untilNext_` at 0 and nothing after it makes
  // three, aged 0.25, 0.15 and 0.05. `untilNext_` is then 0.3, and 0.05 is carried into the next
  // part.
  for (; untilNext_ < seconds && HasRoom(); untilNext_ += 1 / rate) Make(seconds - untilNext_ + after);
  // Those for whom there was no room are left out.
  if (untilNext_ < seconds) untilNext_ += std::ceil((seconds - untilNext_) * rate) / rate;
  untilNext_ -= seconds;
}

bool ParticleSystem::HasRoom() const { return Count() < most && alive < kMostAlive && made < kMostMade; }

float ParticleSystem::Random(float low, float high) {
  // 0 stands for no seed yet; the shifts below would never leave it. The factor is odd, so
  // different seeds give different states.
  if (random_ == 0) random_ = ++seeds * 2654435761u;
  random_ ^= random_ << 13;
  random_ ^= random_ >> 17;
  random_ ^= random_ << 5;
  // The upper 24 bits fit a float exactly, so the share is from 0 to just below 1.
  return Lerp(low, high, float(random_ >> 8) / float(1 << 24));
}

void ParticleSystem::Make(float age) {
  // Counted even if it turns out dead below, or a high rate with short lives could make any number
  // in one frame.
  ++made;
  Particle particle{};
  if (shape != ParticleShape::Point) {
    particle.position = {Random(-0.5f, 0.5f), Random(-0.5f, 0.5f)};
    // Points outside the circle are drawn again, which keeps them evenly spread. Scaling comes
    // after, and makes the ellipse.
    while (shape == ParticleShape::Circle && particle.position.Length() > 0.5f)
      particle.position = {Random(-0.5f, 0.5f), Random(-0.5f, 0.5f)};
    particle.position = particle.position * shapeSize;
  }
  const float way = Radians(direction + Random(-spread / 2, spread / 2));
  particle.velocity = Vec2{std::cos(way), std::sin(way)} * Random(speed.x, speed.y);
  particle.life = Random(life.x, life.y);
  particle.size = Random(size.x, size.y);
  particle.angle = Random(angle.x, angle.y);
  particle.spin = Random(spin.x, spin.y);
  particle.color = startColor;
  Move(particle, gravity, age);
  if (particle.age >= particle.life) return;
  particles_.push_back(particle);
  ++alive;
}

Vec2 ParticleSystem::SizeOf(const Particle& particle) const {
  const Vec2 source = sprite ? sprite->Size() : Vec2{1, 1};
  // Make and Step keep only particles younger than their life, so the share stays below 1. The
  // width follows the sprite: one of 2 by 1 at a height of 0.2 is 0.4 wide.
  const float height = particle.size * Along(sizeOverLife, particle.age / particle.life, 1.f);
  return {height * source.x / source.y, height};
}

void ParticleSystem::Draw(Painter& painter, float pixelsPerUnit) {
  if (particles_.empty()) return;
  const Affine& world = Object()->ToWorld();
  Sprite::Picture picture{nullptr, {0, 0, 1, 1}};
  if (sprite) {
    // One picture serves all particles, chosen for the greatest starting height in pixels. The
    // length of {c, d} is the object's scale along its own height.
    const float tallest = std::max(size.x, size.y) * Vec2{world.c, world.d}.Length();
    picture = sprite->At(tallest * pixelsPerUnit / sprite->Size().y);
  }
  for (const Particle& particle : particles_) {
    const Vec2 area = SizeOf(particle);
    const float turn = Radians(particle.angle), cosine = std::cos(turn), sine = std::sin(turn);
    const Affine place =
        world * Affine{cosine, sine, -sine, cosine, particle.position.x, particle.position.y};
    painter.Quad(picture.texture, place, {-area.x / 2, -area.y / 2, area.x, area.y}, picture.uv,
                 particle.color * Along(colorOverLife, particle.age / particle.life, Color{}));
  }
}

Rect ParticleSystem::WorldBounds() const {
  const Affine& world = Object()->ToWorld();
  // Starts as a point at the object's origin, which is the answer when there are no particles.
  Rect bounds{world.tx, world.ty, 0, 0};
  for (const Particle& particle : particles_) {
    const float reach = SizeOf(particle).Length() / 2;  // however it is turned
    const Vec2 corner = particle.position - Vec2{reach, reach};
    bounds = bounds.Union(world.Bounds({corner.x, corner.y, 2 * reach, 2 * reach}));
  }
  return bounds;
}
