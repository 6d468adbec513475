#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class AudioClip;

// Pictures and sounds of the count-in: three, ready, set, go.
class IntroData : public Component {
 public:
  Ref<SceneObject> firstSprite;  // may be missing
  Ref<SceneObject> readySprite;
  Ref<SceneObject> setSprite;
  Ref<SceneObject> goSprite;
  Ref<AudioClip> intro3Clip, intro2Clip, intro1Clip, introGoClip;
  Vec3 originScale;

  void Wake() override;
  // Picture and sound of a step, 1 to 4; the picture fades in that time, or stays.
  void Show(int step, float fadeTime);
  void Preview();

  FIELDS(firstSprite, readySprite, setSprite, goSprite, intro3Clip, intro2Clip, intro1Clip, introGoClip)
  ACTIONS(Preview)

 private:
  Routine<> PreviewRoutine();
};
