#pragma once
// Works out what an atlas animation shows in each frame of its stage: symbols are unfolded, with their own
// timelines, into a tree of nodes that have tables by frame.

#include <memory>
#include <set>

#include "game/singers/atlas/AtlasRecords.h"

class SceneObject;

namespace Atlas {

// A layer, a symbol that was placed, or a picture.
struct LayerStateObject {
  std::string name;  // no other node has it
  LayerStateObject* parent = nullptr;
  std::vector<std::string> children;

  std::optional<std::string> layerType;  // "Clipper": what lies on it masks others
  std::optional<std::string> clippedBy;
  bool clipMarker = false;                    // lies on a masked layer
  LayerStateObject* maskNode = nullptr;       // the layer that masks this one
  LayerStateObject* layerNode = nullptr;      // that it lies on
  LayerStateObject* ownerInstance = nullptr;  // the symbol whose colours it takes on
  std::string spriteKind;  // "atlas": placed on a layer; "bitmap": all there is of a symbol
  float zDepth = 0;

  // By frame of the stage. Places are those within the parent.
  std::map<int, std::string> spriteByFrame;
  std::map<int, std::string> maskSpriteByFrame;
  std::map<int, decomposedMat> transformByFrame;
  std::map<int, Matrix3> matrixByFrame;
  std::map<int, int> depthByFrame;  // smaller ones are in front
  std::map<int, ColourTransform> colourByFrame;

  bool IsMask() const { return layerType == "Clipper"; }
};

struct BakedAnimation {
  ParsedAnimation animation;
  std::map<std::string, std::unique_ptr<LayerStateObject>> LayerStateObjDICT;
  LayerStateObject* mainSceneObject = nullptr;  // the root
  std::map<std::string, int> labelFrames;       // where each label begins
  std::vector<std::string> FrameLevel;          // the labels, as they were met

  int Duration() const { return animation.MainTimeline.duration; }
};

// None, and why in `error`, when the animation can't be unfolded.
std::shared_ptr<const BakedAnimation> AnimationPreprocessor(ParsedAnimation animation, std::string& error);

}  // namespace Atlas
