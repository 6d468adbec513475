/*
 * Walks the main timeline layer by layer and writes place, depth, colour and picture into the
 * tables of nodes, by stage frame. PlaceElements is where the paths meet: it enters pictures
 * directly and hands symbols to ProcessSymbolInstance and Unfold, which play the symbol's timeline
 * and so come back to PlaceElements for what it holds. Nodes are found by name, so a thing that is
 * met again goes on filling the same tables. The first error makes the walk wind down, and the
 * result is dropped.
 */
#include "game/singers/atlas/AtlasBaking.h"

#include <algorithm>

namespace Atlas {

namespace {

// Of all tables together. A file of some lines could ask for any number.
constexpr int kMostEntries = 400'000;
constexpr size_t kDeepest = 64;  // symbols within symbols

// Names for what a keyframe places: each has a number, which goes on counting.
class UniqueNames {
 public:
  // The number moves on only when a name is taken, and all starts share it: X, X, Y give X1, X2,
  // Y2.
  std::string Next(const std::string& start) {
    std::string name = start + std::to_string(number_);
    while (!used_.insert(name).second) name = start + std::to_string(++number_);
    return name;
  }

 private:
  std::set<std::string> used_;
  int number_ = 1;
};

template <class T>
void AddOnce(std::vector<T>& list, const T& entry) {
  // The same child is met again in later keyframes and passes; the list keeps the order of first
  // meeting.
  if (std::ranges::find(list, entry) == list.end()) list.push_back(entry);
}

class Baker {
 public:
  Baker(BakedAnimation& baked, std::string& error) : baked_(baked), error_(error) {}

  void Run() {
    LayerStateObject& root = Add(baked_.animation.name);
    baked_.mainSceneObject = &root;
    root.ownerInstance = &root;
    // ProcessMainLayer adds the root's depth at frame 0 to that of each layer, so it has to be
    // there first.
    root.depthByFrame[0] = 0;
    root.transformByFrame[0] = baked_.animation.stage;
    int depth = 1;
    for (const Layer& layer : baked_.animation.MainTimeline.layers) {
      if (!error_.empty()) return;
      // Depth runs on through the keyframes of a layer: with 2 and then 1 elements, a layer that
      // starts at 1 ends at 4, and the next one starts at 5.
      depth = ProcessMainLayer(layer, 0, root, depth, root) + 1;
    }
  }

 private:
  // Where a symbol is played: for some frames of the stage, from a depth on.
  struct Span {
    int start, length;
    int End() const { return start + length; }
  };

  // ---- Nodes ----

  LayerStateObject* Find(const std::string& name) {
    const auto found = baked_.LayerStateObjDICT.find(name);
    return found == baked_.LayerStateObjDICT.end() ? nullptr : found->second.get();
  }

  // Puts a new node in place of one with the same name, which would leave pointers to the old one
  // dangling; so callers try Find first.
  LayerStateObject& Add(const std::string& name) {
    auto& node = baked_.LayerStateObjDICT[name];
    node = std::make_unique<LayerStateObject>();
    node->name = name;
    return *node;
  }

  bool Spend(int entries) {
    // Even a call for no entries costs 1, so that elements which fill no table still use up the
    // allowance; 24 frames cost 25. Any earlier error also makes this return false, which ends the
    // callers' loops.
    entries_ += std::max(entries, 0) + 1;
    if (entries_ > kMostEntries && error_.empty()) error_ = "it is too large";
    return error_.empty();
  }

  // ---- The stage ----

  int ProcessMainLayer(const Layer& layer, int start, LayerStateObject& parent, int depth,
                       LayerStateObject& owner) {
    LayerStateObject* node = LayerInitialize(parent, layer, parent.name, owner);
    if (!node) return depth;
    node->depthByFrame[start] = depth + parent.depthByFrame[start];
    int cursor = start;
    for (const KeyframeSpan& frame : layer.frames) {
      depth = ProcessMainFrame(frame, cursor, *node, depth);
      cursor += frame.duration;
      if (!error_.empty()) break;
    }
    return depth;
  }

  int ProcessMainFrame(const KeyframeSpan& frame, int start, LayerStateObject& layer, int depth) {
    if (frame.name) {
      // A label that comes twice keeps its last start here, while FrameLevel lists it both times.
      baked_.labelFrames[*frame.name] = start;
      baked_.FrameLevel.push_back(*frame.name);
    }
    PlaceElements(frame, {start, frame.duration}, layer, depth, false);
    return depth + int(frame.elements.size());
  }

  LayerStateObject* LayerInitialize(LayerStateObject& parent, const Layer& layer, const std::string& prefix,
                                    LayerStateObject& owner) {
    const auto keyOf = [&prefix](const std::string& name) {
      return prefix + (name.empty() ? "BlankLayer" : name);
    };
    const std::string key = keyOf(layer.name);
    AddOnce(parent.children, key);
    // A symbol's layers come by here on every pass and every time it is placed under the same
    // name; the first node is kept so that its tables go on growing.
    if (LayerStateObject* known = Find(key)) return known;

    LayerStateObject& node = Add(key);
    node.parent = &parent;
    node.layerNode = parent.layerNode;
    node.ownerInstance = &owner;
    node.clippedBy = layer.clippedBy;
    node.layerType = layer.layerType;
    node.clipMarker = !node.IsMask() && layer.clippedBy;
    // What a symbol lies on counts for all of its layers.
    if (const LayerStateObject* outer = parent.parent) {
      // For a layer within a symbol, parent is the symbol's node and outer the layer on which it
      // was placed. A main layer has the root as its parent, and so no outer one.
      if (outer->layerType) node.layerType = outer->layerType;
      if (outer->clipMarker) node.clipMarker = true;
    }
    if (!layer.clippedBy) return &node;
    // Only nodes made so far can be found, so the order of layers in a timeline matters. The null
    // that is returned on failure stops the callers.
    node.maskNode = Find(keyOf(*layer.clippedBy));
    if (!node.maskNode)
      error_ = "layer \"" + layer.name + "\" is cut by \"" + *layer.clippedBy +
               "\", which does not come before it";
    return node.maskNode ? &node : nullptr;
  }

  // ---- What a keyframe holds, from the front to the back ----

  int PlaceElements(const KeyframeSpan& frame, Span span, LayerStateObject& layer, int depth,
                    bool hasOwnSprites) {
    // Starts afresh for each keyframe, so that the same elements in the same order get the same
    // names again and their nodes are reused.
    UniqueNames names;
    // The last element is the frontmost. Three pictures from depth 5 on get 5 for the last, 6 and
    // 7 for the first, and 8 is returned. A symbol moves depth on by what it holds, so that the
    // next element lies behind all of it.
    for (size_t i = frame.elements.size(); i-- > 0 && Spend(0); ++depth) {
      const Element& element = frame.elements[i];
      if (element.sprite.name) {
        std::string prefix = layer.name;
        // With sprites of their own, two placements of one picture in a keyframe get a node each.
        // Otherwise the name is made of layer and picture alone, and one node serves for both.
        if (hasOwnSprites) {
          prefix = names.Next(layer.name + "_" + *element.sprite.name);
          AddOnce(layer.children, prefix);
        }
        AtlasSpriteInitialize(element.sprite, frame.zDepth, span, prefix, layer, depth, "atlas");
      } else if (const InstanceProperties& placed = element.instance; placed.symbolName) {
        const std::string name = names.Next(layer.name + "_" + *placed.symbolName + placed.instanceName);
        depth = ProcessSymbolInstance(placed, frame.zDepth, span, name, layer, depth);
        AddOnce(layer.children, name);
      }
    }
    return depth;
  }

  void AtlasSpriteInitialize(const AtlasSprite& sprite, float zDepth, Span span, const std::string& prefix,
                             LayerStateObject& parent, int depth, const std::string& kind) {
    const std::string name = prefix + *sprite.name;
    AddOnce(parent.children, name);
    LayerStateObject* node = Find(name);
    if (!node) {
      node = &Add(name);
      const bool isOnLayer = kind == "atlas";
      node->parent = &parent;
      node->zDepth = zDepth;
      node->spriteKind = kind;
      node->clippedBy = parent.clippedBy;
      // An "atlas" picture has a layer as its parent and shares that layer's owner. A "bitmap" has
      // the symbol's node as its parent, takes its colours from it, and lies on the layer of that
      // symbol.
      node->ownerInstance = isOnLayer ? parent.ownerInstance : &parent;
      node->layerNode = isOnLayer ? &parent : parent.layerNode;
    }
    if (!Spend(span.length)) return;
    const LayerStateObject& layer = *node->layerNode;
    const auto& colours = node->ownerInstance->colourByFrame;
    for (int frame = span.start; frame < span.End(); ++frame) {
      node->transformByFrame[frame] = {sprite.position, {}, {1, 1, 1}};
      node->depthByFrame[frame] = depth;
      if (const auto colour = colours.find(frame); colour != colours.end())
        node->colourByFrame[frame] = colour->second;
      (layer.IsMask() ? node->maskSpriteByFrame : node->spriteByFrame)[frame] = *sprite.name;
    }
    if (layer.clipMarker) node->clipMarker = true;
  }

  // ---- Symbols ----

  int ProcessSymbolInstance(const InstanceProperties& placed, float zDepth, Span span,
                            const std::string& name, LayerStateObject& layer, int depth) {
    LayerStateObject* node = Find(name);
    if (!node) {
      node = &Add(name);
      node->parent = node->layerNode = &layer;
      node->ownerInstance = layer.ownerInstance;
      node->clippedBy = layer.clippedBy;
    }
    if (!Spend(span.length)) return depth;
    // These tables are filled before the symbol is unfolded, because what lies in it looks up the
    // colours of this node for the same frames.
    for (int frame = span.start; frame < span.End(); ++frame) {
      node->transformByFrame[frame] = placed.place;
      node->matrixByFrame[frame] = placed.matrix;
      node->depthByFrame[frame] = depth;
      if (const auto colour = ColourOf(placed, node->ownerInstance->colourByFrame, frame))
        node->colourByFrame[frame] = *colour;
    }
    // A placement with a bitmap shows just that picture, at the symbol's own depth; no timeline is
    // looked up for it.
    if (placed.bitmap.name) {
      node->layerType = layer.layerType;
      AtlasSpriteInitialize(placed.bitmap, zDepth, span, name, *node, depth, "bitmap");
      return depth;
    }
    return Unfold(placed, span, *node, depth);
  }

  static std::optional<ColourTransform> ColourOf(const InstanceProperties& placed,
                                                 const std::map<int, ColourTransform>& owners, int frame) {
    // An owner without any colours, such as the root, leaves the placed colour or a default one,
    // so each frame gets an entry. If the owner has colours but none for this frame, only a placed
    // colour counts, and there may be none.
    if (owners.empty()) return placed.colour.value_or(ColourTransform());
    const auto owner = owners.find(frame);
    if (owner == owners.end()) return placed.colour;
    return placed.colour ? BlendColor(*placed.colour, owner->second) : owner->second;
  }

  int Unfold(const InstanceProperties& placed, Span span, LayerStateObject& node, int depth) {
    const auto symbol = baked_.animation.symbolTimelines.find(*placed.symbolName);
    if (symbol == baked_.animation.symbolTimelines.end()) {
      error_ = "it has no symbol \"" + *placed.symbolName + "\"";
      return depth;
    }
    // The list holds just the timelines being unfolded at the moment, so a symbol may be placed
    // many times side by side but not within itself. Nesting beyond kDeepest ends with the same
    // message.
    if (std::ranges::find(unfolding_, &symbol->second) != unfolding_.end() || unfolding_.size() == kDeepest) {
      error_ = "symbol \"" + *placed.symbolName + "\" holds itself";
      return depth;
    }
    unfolding_.push_back(&symbol->second);
    const TimeLine& timeline = symbol->second;
    // Counts from 1 in the placement and from 0 in the timeline: 5 becomes 4, and 0 becomes 0
    // rather than -1.
    const int first = std::max(0, placed.firstFrame - 1);
    if (placed.symbolType == SymbolType::MovieClip) {
      depth = ProcessMovieClip(timeline, span, node, depth);
    } else if (placed.symbolType == SymbolType::Graphic) {
      if (placed.loop == Loop::Loop) depth = ProcessGraphicLoop(timeline, first, span, node, depth);
      if (placed.loop == Loop::PlayOnce) depth = ProcessGraphicPlayOnce(timeline, first, span, node, depth);
      if (placed.loop == Loop::SingleFrame)
        depth = ProcessGraphicSingleFrame(timeline, first, span, node, depth);
    }
    unfolding_.pop_back();
    return depth;
  }

  // Goes on where it stopped when the instance was last seen, and starts over until the span is full.
  int ProcessMovieClip(const TimeLine& timeline, Span span, LayerStateObject& node, int depth) {
    std::map<std::string, int> playheads;
    const auto start = [&](const Layer& layer) {
      const auto saved = savedPlayheads_.find(node.name + layer.name);
      return saved == savedPlayheads_.end() ? 0 : saved->second;
    };
    const auto end = [&](const Layer& layer, int cursor) {
      // A timeline of no length has no playhead to keep, and the remainder would divide by zero.
      if (timeline.duration > 0) playheads[node.name + layer.name] = cursor % timeline.duration;
    };
    depth = PlayRepeatedly(timeline, span, node, depth, false, start, end);
    // Written back only after the whole span, so that each layer starts from what an earlier span
    // left.
    for (const auto& [name, playhead] : playheads) savedPlayheads_[name] = playhead;
    return depth;
  }

  // Keeps nothing between spans. With 10 frames, a first of 7 and a span of 12 from stage frame
  // 20, frames 20 to 22 show 7 to 9, and 23 to 31 show 0 to 8.
  int ProcessGraphicLoop(const TimeLine& timeline, int first, Span span, LayerStateObject& node, int depth) {
    return PlayRepeatedly(
        timeline, span, node, depth, true, [first](const Layer&) { return first; }, [](const Layer&, int) {});
  }

  int ProcessGraphicPlayOnce(const TimeLine& timeline, int first, Span span, LayerStateObject& node,
                             int depth) {
    size_t most = 0;
    for (const Layer& layer : timeline.layers) {
      LayerStateObject* layerNode = LayerInitialize(node, layer, node.name, node);
      if (!layerNode) break;
      PlayLayer(layer, first, span.start, span.End(), *layerNode, depth, true, most);
      // most is the largest keyframe of all layers so far and never shrinks: layers with at most
      // 2, 1 and 3 elements move depth on by 2, 2 and 3.
      depth += int(most);
    }
    return depth;
  }

  int ProcessGraphicSingleFrame(const TimeLine& timeline, int first, Span span, LayerStateObject& node,
                                int depth) {
    size_t most = 0;
    for (const Layer& layer : timeline.layers) {
      LayerStateObject* layerNode = LayerInitialize(node, layer, node.name, node);
      if (!layerNode) break;
      // FrameAt returns 0 for an empty layer too, and the access below would then read past the
      // end.
      if (layer.frames.empty()) {
        error_ = "layer \"" + layer.name + "\" has no picture to show";
        break;
      }
      const KeyframeSpan& frame = layer.frames[FrameAt(layer, first)];
      // The one keyframe is held for the whole span, yet movie clips placed in it still play on.
      PlaceElements(frame, span, *layerNode, depth, false);
      most = std::max(most, frame.elements.size());
      depth += int(most);
    }
    return depth;
  }

  template <class Start, class End>
  int PlayRepeatedly(const TimeLine& timeline, Span span, LayerStateObject& node, int depth,
                     bool hasOwnSprites, const Start& start, const End& end) {
    size_t most = 0;
    bool isFirst = true;
    // Each pass begins where the longest layer of the last one ended, so a shorter layer has
    // nothing to show until then.
    for (int from = span.start, furthest = from; from < span.End() && error_.empty(); from = furthest) {
      for (const Layer& layer : timeline.layers) {
        LayerStateObject* layerNode = LayerInitialize(node, layer, node.name, node);
        if (!layerNode) return depth;
        if (isFirst) layerNode->depthByFrame[span.start] = depth;
        const int playhead = isFirst ? start(layer) : 0;
        const int cursor =
            PlayLayer(layer, playhead, from, span.End(), *layerNode, depth, hasOwnSprites, most);
        end(layer, cursor);
        furthest = std::max(furthest, cursor);
        depth += int(most);
      }
      // A first pass may gain nothing because of where its playhead stood; the second starts from
      // 0, and if that gains nothing either, the loop would never end.
      if (furthest == from && !isFirst) break;  // nothing in it takes any time
      isFirst = false;
    }
    return depth;
  }

  static size_t FrameAt(const Layer& layer, int playhead) {
    const auto found = std::ranges::find_if(layer.frames, [playhead](const KeyframeSpan& frame) {
      return frame.index <= playhead && playhead < frame.End();
    });
    // A playhead that no keyframe covers leads to the first one.
    return found == layer.frames.end() ? 0 : size_t(found - layer.frames.begin());
  }

  // Once, from the playhead on; returns the frame of the stage that it reaches.
  int PlayLayer(const Layer& layer, int playhead, int cursor, int end, LayerStateObject& node, int depth,
                bool hasOwnSprites, size_t& most) {
    const size_t first = FrameAt(layer, playhead);
    for (size_t i = first; i < layer.frames.size() && cursor < end && error_.empty(); ++i) {
      const KeyframeSpan& frame = layer.frames[i];
      // The first keyframe is shortened by what lies before the playhead: one that ends at 10 has
      // 3 frames left from 7 on. The end of the span cuts any of them.
      const int length = std::min(i == first ? frame.End() - playhead : frame.duration, end - cursor);
      PlaceElements(frame, {cursor, length}, node, depth, hasOwnSprites);
      most = std::max(most, frame.elements.size());
      // A negative length must not take the cursor back.
      cursor += std::max(0, length);
    }
    return cursor;
  }

  BakedAnimation& baked_;
  std::string& error_;
  int64_t entries_ = 0;
  std::vector<const TimeLine*> unfolding_;
  std::map<std::string, int> savedPlayheads_;
};

}  // namespace

std::shared_ptr<const BakedAnimation> AnimationPreprocessor(ParsedAnimation animation, std::string& error) {
  // The baker takes any text in error as a sign to stop, so what an earlier call left has to go
  // first.
  error.clear();
  auto baked = std::make_shared<BakedAnimation>();
  baked->animation = std::move(animation);
  Baker(*baked, error).Run();
  return error.empty() ? baked : nullptr;
}

}  // namespace Atlas
