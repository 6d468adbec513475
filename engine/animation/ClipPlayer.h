#pragma once
// Plays one clip after the other on its object, when told to: for what needs no controller.

#include <string>
#include <vector>

#include "engine/animation/AnimatedFields.h"
#include "engine/scene/Component.h"

class ClipPlayer : public Component {
 public:
  std::vector<Ref<AnimationClip>> clips;
  float speed = 1;

  void Play();  // the first clip, from its start
  void Play(const std::string& clip);
  void Play(Ref<AnimationClip> clip);
  void Stop();    // stays as it is
  void Rewind();  // goes on from the first frame, or rests there
  bool IsPlaying() const { return isPlaying_; }
  void Step(float seconds);

  void Enable() override;
  void Disable() override;

  FIELDS(clips, speed)
  ACTIONS(Play, Stop, Rewind)

 private:
  void Show();

  Ref<AnimationClip> clip_;
  AnimatedFields fields_;
  AnimatedFields::Pose pose_;
  float time_ = 0, called_ = -1;
  bool isPlaying_ = false;
};
