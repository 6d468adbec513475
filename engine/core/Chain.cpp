/*
 * Counts how deeply links are nested and how many steps the frame has used, in counters that all
 * links share, and refuses a link beyond either limit. The first link of another frame starts the
 * steps afresh.
 */
#include "engine/core/Chain.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr int kDeepest = 60;
constexpr int kMostSteps = 100'000;

int depth = 0;
int steps = 0;        // of this frame
int frame = -1;       // to which they belong
bool isTold = false;  // in this frame

}  // namespace

ChainLink::ChainLink(const SceneObject* at, int cost, First first) {
  if (frame != Time::frame) {
    frame = Time::frame;
    steps = 0;
    isTold = false;
  }
  // Depth rises even for a link that is refused, because the destructor lowers it in any case.
  const bool isFree = ++depth == 1 && first == First::IsFree;
  if (!isFree) steps += cost;
  goesOn_ = isFree || (depth <= kDeepest && steps <= kMostSteps);
  if (goesOn_ || isTold) return;
  isTold = true;
  Log::Error((at ? at->Path() : "An event") + ": what this sets off never ends, and is left out");
}

ChainLink::~ChainLink() { --depth; }

void ChainLink::Spend(int more) {
  if (depth > 1) steps += more;
}
