/*
 * Turns the JSON text of an atlas animation, or of the map of its pictures, into plain records.
 * Parser settles first whether the file uses long or short names, since lookups through Get depend
 * on it, then goes down from timelines to layers, keyframes and elements. A fault in the data does
 * not stop the reading: it is noted in the caller's error string, and AnimationParser looks there
 * at the end and drops the result.
 */
#include "game/singers/atlas/AtlasRecords.h"

#include <algorithm>
#include <set>

#include "engine/storage/JsonFields.h"

namespace Atlas {

namespace {

// Counts are cut down to this as they are read, so index + duration is at most 2097152 and cannot
// overflow an int.
constexpr int kMostFrames = 1 << 20;  // of a layer: nine hours

Vec3 ReadVector(const Json& json) { return {json["x"].AsFloat(), json["y"].AsFloat(), json["z"].AsFloat()}; }

decomposedMat ReadPlace(const Json& json) {
  return {ReadVector(json["Position"]), ReadVector(json["Rotation"]), ReadVector(json["Scaling"])};
}

Matrix3 ReadMatrix(const Json& json) {
  Matrix3 matrix;
  for (int row = 0; row < 4; ++row)
    for (int column = 0; column < 4; ++column)
      matrix.rows[row][column] = json["m" + std::to_string(row) + std::to_string(column)].AsFloat();
  return matrix;
}

class Parser {
 public:
  Parser(const Json& file, std::string& error) : file_(file), error_(error) {
    // Has to be set before the first Get, which picks its key by it. A file whose "ANIMATION" has
    // no "TIMELINE" counts as one with short names.
    animation_.shortKeys = !file["ANIMATION"].Has("TIMELINE");
  }

  ParsedAnimation Run() {
    const Json& stage = Get(file_, "ANIMATION", "AN");
    const Json& timeline = Get(stage, "TIMELINE", "TL");
    animation_.framerate = Get(Get(file_, "metadata", "MD"), "framerate", "FRT").AsFloat();
    animation_.name = Get(stage, "SYMBOL_name", "SN").AsText();
    const Json& placed = Get(Get(stage, "StageInstance", "STI"), "SYMBOL_Instance", "SI");
    // With short names the places are computed from matrices; with long ones they are read ready
    // made. The stage's matrix is a list of numbers, while that of the timeline has named cells,
    // hence two readers.
    if (animation_.shortKeys) {
      animation_.stage = ComputeDecomposedMat(Maxtrix_M3D(placed), "");
      animation_.mainMatrix = ReadMatrix(timeline["M3D"]);
      animation_.mainTransform = ComputeDecomposedMat(animation_.mainMatrix, "");
    } else {
      animation_.stage = ReadPlace(placed["DecomposedMatrix"]);
      animation_.mainTransform = ReadPlace(timeline["DecomposedMatrix"]);
    }
    animation_.MainTimeline = ReadTimeLine(timeline);
    // Keyed by name, so of two symbols with one name the later replaces the earlier.
    for (const Json& symbol : Get(Get(file_, "SYMBOL_DICTIONARY", "SD"), "Symbols", "S").Items())
      animation_.symbolTimelines[Get(symbol, "SYMBOL_name", "SN").AsText()] =
          ReadTimeLine(Get(symbol, "TIMELINE", "TL"));
    return std::move(animation_);
  }

 private:
  const Json& Get(const Json& json, const char* name, const char* shortName) const {
    return json[animation_.shortKeys ? shortName : name];
  }
  // Keeps a missing text apart from an empty one: ReadElement, ReadInstance and ReadColour take a
  // missing one to mean that the thing is not there.
  std::optional<std::string> GetText(const Json& json, const char* name, const char* shortName) const {
    const Json& text = Get(json, name, shortName);
    return text.IsNull() ? std::nullopt : std::optional(text.AsText());
  }

  TimeLine ReadTimeLine(const Json& json) {
    TimeLine timeline;
    timeline.duration = ReadCount(json["TimelineDuration"]);
    for (const Json& layer : Get(json, "LAYERS", "L").Items()) {
      timeline.layers.push_back(ReadLayer(layer));
      // The duration in the file is just a lower bound: with 10 stated and a layer that ends at
      // 24, the timeline lasts 24.
      timeline.duration = std::max(timeline.duration, timeline.layers.back().duration);
    }
    return timeline;
  }

  Layer ReadLayer(const Json& json) {
    Layer layer;
    layer.name = Get(json, "Layer_name", "LN").AsText();
    layer.layerType = GetText(json, "Layer_type", "LT");
    if (layer.layerType == "Clp") layer.layerType = "Clipper";
    layer.clippedBy = GetText(json, "Clipped_by", "Clipped_by");
    layer.duration = ReadCount(json["LayerDuration"]);
    int64_t played = 0;  // one after the other, wherever they say that they begin
    for (const Json& frame : Get(json, "Frames", "FR").Items()) {
      KeyframeSpan span;
      span.name = GetText(frame, "name", "N");
      span.index = ReadCount(Get(frame, "index", "I"));
      span.duration = ReadCount(Get(frame, "duration", "DU"));
      span.zDepth = frame["zDepth"].AsFloat();
      for (const Json& element : Get(frame, "elements", "E").Items())
        span.elements.push_back(ReadElement(element));
      layer.duration = std::max(layer.duration, span.End());
      played += span.duration;
      layer.frames.push_back(std::move(span));
    }
    // End() alone would miss frames that overlap: two of 600000 that both begin at 0 end at
    // 600000, yet played in turn they take 1200000, which is over the limit. The sum has 64 bits
    // so that it cannot overflow before this check.
    Limited(played);
    return layer;
  }

  int ReadCount(const Json& json) { return Limited(json.AsLong()); }
  // Notes the error but still returns a usable number, -5 becoming 0, so that the reading can go
  // on.
  int Limited(int64_t frames) {
    if (frames < 0 || frames > kMostFrames) error_ = "it has an impossible number of frames";
    return int(std::clamp<int64_t>(frames, 0, kMostFrames));
  }

  Element ReadElement(const Json& json) {
    Element element;
    element.sprite = ReadSprite(Get(json, "ATLAS_SPRITE_instance", "ASI"));
    if (!element.sprite.name) element.instance = ReadInstance(Get(json, "SYMBOL_Instance", "SI"));
    return element;
  }

  AtlasSprite ReadSprite(const Json& json) const {
    return {GetText(json, "name", "N"), ReadVector(Get(json, "Position", "POS"))};
  }

  InstanceProperties ReadInstance(const Json& json) {
    InstanceProperties instance;
    instance.symbolName = GetText(json, "SYMBOL_name", "SN");
    // Without a symbol name the rest keeps its defaults, so an element that is neither picture nor
    // symbol stays in the list with both names unset.
    if (!instance.symbolName) return instance;
    instance.instanceName = Get(json, "Instance_Name", "IN").AsText();
    instance.bitmap = ReadSprite(Get(json, "bitmap", "BM"));
    instance.firstFrame = Get(json, "firstFrame", "FF").AsInt();
    const std::string type = Get(json, "symbolType", "ST").AsText(), loop = Get(json, "loop", "LP").AsText();
    if (type == "movieclip" || type == "MC") instance.symbolType = SymbolType::MovieClip;
    if (type == "graphic" || type == "G") instance.symbolType = SymbolType::Graphic;
    if (loop == "loop" || loop == "LP") instance.loop = Loop::Loop;
    if (loop == "playonce" || loop == "PO") instance.loop = Loop::PlayOnce;
    if (loop == "singleframe" || loop == "SF") instance.loop = Loop::SingleFrame;
    if (animation_.shortKeys) {
      instance.matrix = Maxtrix_M3D(json);
      instance.place = ComputeDecomposedMat(instance.matrix, instance.instanceName,
                                            !saidOf_.insert(instance.instanceName).second);
    } else {
      instance.matrix = ReadMatrix(json["Matrix3D"]);
      instance.place = ReadPlace(json["DecomposedMatrix"]);
    }
    instance.colour = ReadColour(json["color"]);
    return instance;
  }

  // Row by row.
  Matrix3 Maxtrix_M3D(const Json& instance) {
    const Json& numbers = instance["M3D"];
    // Number 5 goes to rows[1][1], and 12 to 14 are the place. Too few numbers reject the whole
    // file in the end; those after the sixteenth are ignored.
    if (numbers.Size() < 16) error_ = "a matrix has " + std::to_string(numbers.Size()) + " numbers of 16";
    Matrix3 matrix;
    for (size_t i = 0; i < 16; ++i) matrix.rows[i / 4][i % 4] = numbers[i].AsFloat();
    return matrix;
  }

  std::optional<ColourTransform> ReadColour(const Json& json) {
    const auto mode = GetText(json, "mode", "M");
    if (!mode) return {};
    const auto channels = [&](const char* const(&names)[4], const char* const(&shortNames)[4]) {
      const auto channel = [&](int i) { return Get(json, names[i], shortNames[i]).AsFloat(); };
      return Color{channel(0), channel(1), channel(2), channel(3)};
    };
    const Colour colour{
        .mode = *mode,
        .tintColor = Get(json, "tintColor", "TC").AsText(),
        .tintMultiplier = Get(json, "tintMultiplier", "TM").AsFloat(),
        .multiplier = channels({"RedMultiplier", "greenMultiplier", "blueMultiplier", "alphaMultiplier"},
                               {"RM", "GM", "BM", "AM"}),
        .offset =
            channels({"redOffset", "greenOffset", "blueOffset", "AlphaOffset"}, {"RO", "GO", "BO", "AO"}),
        .brightness = Get(json, "brightness", "BRT").AsFloat()};
    const auto transform = ToAdvanced(colour);
    // ToAdvanced returns none just for a tint whose colour cannot be read, which is why the
    // message can quote it.
    if (!transform) error_ = "\"" + colour.tintColor + "\" is no colour";
    return transform;
  }

  const Json& file_;
  std::string& error_;
  ParsedAnimation animation_;
  std::set<std::string> saidOf_;  // one line for each will do: it may have thousands of places
};

}  // namespace

std::optional<ParsedAnimation> AnimationParser(std::string_view json, std::string& error) {
  // Cleared first because from here on an empty text means success. Should the Parser note several
  // errors, the last one is what the caller gets to read.
  error.clear();
  const Json file = Json::Parse(json, &error);
  if (error.empty() && !file.IsObject()) error = "it holds no animation";
  if (!error.empty()) return {};
  ParsedAnimation animation = Parser(file, error).Run();
  return error.empty() ? std::optional(std::move(animation)) : std::nullopt;
}

// Reports text that does not parse; whether the places fit the image is seen when it is cut.
std::optional<std::vector<SubSprite>> ParseSpriteMap(std::string_view json, std::string& error) {
  error.clear();
  const Json file = Json::Parse(json, &error);
  if (!error.empty()) return {};
  std::vector<SubSprite> sprites;
  for (const Json& entry : file["ATLAS"]["SPRITES"].Items())
    FromJson(entry["SPRITE"], sprites.emplace_back());
  return sprites;
}

}  // namespace Atlas
