/*
 * Looks up timing points by time and hands out copies, so callers hold nothing of the list. The
 * backward searches stop at the last entry whose Offset is not later than the time, which is the
 * latest such point as long as TimingPoints is sorted by Offset.
 */
#include "game/chart/beatmap/ubeatBeatMap.h"

#include <algorithm>

using Point = BeatmapTimingPoint;

std::optional<Point> ubeatBeatMap::TimingPointAt(int time) const {
  if (TimingPoints.empty()) return {};
  const auto found = std::find_if(TimingPoints.rbegin(), TimingPoints.rend(),
                                  [time](const Point& point) { return point.Offset <= time; });
  return found == TimingPoints.rend() ? TimingPoints.front() : *found;
}

std::optional<Point> ubeatBeatMap::TimingPointAfter(int time) const {
  const auto found = std::find_if(TimingPoints.rbegin(), TimingPoints.rend(),
                                  [time](const Point& point) { return point.Offset <= time; });
  // An empty list ends here too. With offsets 0, 1000 and 2000, time 1500 finds 1000 and returns
  // 2000; a time before 0 finds nothing and returns the first.
  if (found == TimingPoints.rbegin()) return {};
  return *std::prev(found);
}

std::optional<Point> ubeatBeatMap::InheritedPointFrom(int time) const {
  for (const Point& point : TimingPoints)
    if (point.BeatLength < 0 && point.Offset >= time) return point;
  return {};
}

std::optional<Point> ubeatBeatMap::BeatPointAt(int time, bool isInitial) const {
  if (TimingPoints.empty()) return {};
  const Point& first = TimingPoints.front();
  if (isInitial && time == 0)
    return Point{0, -100, first.Meter, first.SampleSet, first.SampleIndex, first.Volume, true};
  const auto found = std::find_if(TimingPoints.rbegin(), TimingPoints.rend(), [time](const Point& point) {
    return point.Offset <= time && point.BeatLength >= 0;
  });
  // The initial case passes over what the search found.
  return isInitial || found == TimingPoints.rend() ? first : *found;
}
