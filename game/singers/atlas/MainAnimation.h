#pragma once
// Shows an atlas animation, on objects of its own below this one: one for each layer, symbol and picture. The
// files say what is where in each frame; clips choose the frame, by `shownFrame`.

#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/scene/Component.h"
#include "game/singers/atlas/AtlasBaking.h"
#include "game/singers/atlas/AtlasPictures.h"

class SpriteMask;
class SpriteRenderer;
class TextAsset;

class MainAnimation : public Component {
 public:
  Ref<TextAsset> animationJson;
  Ref<TextAsset> spritemapJson;
  Ref<Texture> spritemap;
  std::vector<Ref<Sprite>> sprites;  // none: they are cut from the image
  int sortingOrder = 0;              // of what lies at the back
  int shownFrame = 0;

  // ---- To step through it, without clips ----
  int currentFrame = 0;
  int rangeStart = 0, rangeEnd = 0;

  // What all that show the same files share.
  struct Content {
    std::shared_ptr<const Atlas::BakedAnimation> baked;
    std::map<std::string, Atlas::SpriteEntry> spritesByName;
    std::vector<std::unique_ptr<Sprite>> cut;
    std::vector<std::unique_ptr<Asset>> made;  // clips and the like, by whoever needs them
  };
  const std::shared_ptr<Content>& Shared() const { return content_; }  // none if the files are no animation

  void Wake() override;
  void LateFrame() override;

  // Once, with what was assigned or is given.
  void Init();
  void Init(Ref<TextAsset> animation, Ref<TextAsset> map, Ref<Texture> image, std::vector<Ref<Sprite>> cut);
  void ShowFrame(int frame);
  void HideAllSceneObjects();  // until the next frame is shown

  // ---- A state of the animator here or below ----
  void PlayAnimation(std::string stateName);
  void PlayAnimationInChild(std::string stateName);

  // ---- Step by step ----
  void UpdateTimeline(float deltaTime);  // shows the current frame, and goes on by one whatever the time
  void PlayAnimation(std::string label, Ref<SceneObject> object);  // from the start of the range
  Vec3 GetScaling() const;
  void ApplyRootScale();

  FIELDS(animationJson, spritemapJson, spritemap, sprites, sortingOrder, shownFrame, currentFrame, rangeStart,
         rangeEnd)
  ACTIONS(Init, PlayAnimation, PlayAnimationInChild, HideAllSceneObjects, UpdateTimeline, ApplyRootScale,
          ShowFrame)

 private:
  // An object that shows a node.
  struct Shown {
    const Atlas::LayerStateObject* node;
    Ref<SceneObject> object;
    Ref<SpriteRenderer> renderer;  // of a picture …
    Ref<SpriteMask> mask;          // … or of one that cuts others
    int order = 0;                 // in this frame, from the back
  };

  void MakeObjects(const Atlas::LayerStateObject& node, SceneObject& parent);
  Ref<SceneObject> ObjectOf(const Atlas::LayerStateObject& node) const;
  void Place(const Shown& shown, int frame, bool isTurned) const;
  void ShowPicture(const Shown& shown, int frame) const;
  void OrderPictures(int frame);

  std::shared_ptr<Content> content_;
  std::vector<Shown> shown_;
  int seenFrame_ = -1;
  bool isHidden_ = false;
};
