#pragma once
// An atlas animation as its file has it: timelines of layers, these of keyframes, and in those pictures and
// symbols, which have timelines of their own. Files use long names, or short ones throughout.

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "game/singers/atlas/AtlasTransforms.h"

namespace Atlas {

enum class SymbolType { Other, MovieClip, Graphic };
enum class Loop { Other, Loop, PlayOnce, SingleFrame };

// A picture of the atlas, hung up at its upper left corner.
struct AtlasSprite {
  std::optional<std::string> name;
  Vec3 position;
};

// A symbol that was placed.
struct InstanceProperties {
  std::optional<std::string> symbolName;
  std::string instanceName;
  AtlasSprite bitmap;  // in place of a symbol
  SymbolType symbolType = SymbolType::Other;
  Loop loop = Loop::Other;
  int firstFrame = 0;  // of a graphic, from 1
  Matrix3 matrix;
  decomposedMat place;
  std::optional<ColourTransform> colour;
};

struct Element {
  AtlasSprite sprite;
  InstanceProperties instance;  // unless it is a sprite
};

struct KeyframeSpan {
  std::optional<std::string> name;  // a label
  int index = 0;
  int duration = 0;
  float zDepth = 0;
  std::vector<Element> elements;  // the first one lies at the back

  int End() const { return index + duration; }
};

struct Layer {
  std::string name;
  std::optional<std::string> layerType;  // "Clipper": it is a mask
  std::optional<std::string> clippedBy;  // the name of its mask
  std::vector<KeyframeSpan> frames;
  int duration = 0;
};

struct TimeLine {
  std::vector<Layer> layers;  // the first one lies in front
  int duration = 0;
};

struct ParsedAnimation {
  bool shortKeys = false;
  float framerate = 0;
  std::string name;     // of the symbol on the stage
  decomposedMat stage;  // where that is
  TimeLine MainTimeline;
  Matrix3 mainMatrix;  // short names only
  decomposedMat mainTransform;
  std::map<std::string, TimeLine> symbolTimelines;
};

// None, and why in `error`, when the file is no such animation.
std::optional<ParsedAnimation> AnimationParser(std::string_view json, std::string& error);

// Where the pictures are in the image.
struct SubSprite {
  std::string name;
  int x = 0, y = 0, w = 0, h = 0;  // from the upper left
  bool rotated = false;            // it lies there turned clockwise

  FIELDS(name, x, y, w, h, rotated)
};

std::optional<std::vector<SubSprite>> ParseSpriteMap(std::string_view json, std::string& error);

}  // namespace Atlas
