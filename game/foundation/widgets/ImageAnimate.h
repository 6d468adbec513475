#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Image;
class Sprite;
class SpriteRenderer;

// Frames that it can play by name.
struct ImageAnimateData {
  std::string name;
  std::vector<Ref<Sprite>> spriteList;

  FIELDS(name, spriteList)
};

// Shows sprites one after the other on the image or sprite renderer of its object.
class ImageAnimate : public Component {
 public:
  std::vector<Ref<Sprite>> spriteList;
  std::vector<ImageAnimateData> dataList;
  float timeChange = 0;  // seconds of a frame; 0 stands still
  bool isLoop = true;
  bool autoPlay = true;
  int frameIndex = 0;  // the next one to show
  bool isPlaying = false;

  void Start() override;
  void Frame() override;

  void Play();
  void Play(const std::string& name);  // the usual frames when there are none of that name
  void UpdateSpriteList(const std::vector<Ref<Sprite>>& sprites);
  void Stop();  // on the last frame
  void UpdateSprite(int index);

  FIELDS(spriteList, dataList, timeChange, isLoop, autoPlay)
  ACTIONS(Play, Stop, UpdateSprite)

 private:
  void PlayFrames(const std::vector<Ref<Sprite>>& frames);

  std::vector<Ref<Sprite>> frames_;
  float elapsed_ = 0;
};
