/*
 * Decides which songs a dish can carry, how hard and how tough it is, which colour is nearest and
 * which part of a song is played. The functions keep no state; only a SongPool does, in the songs
 * it has yet to hand out.
 */
#include "game/modes/food/FoodRules.h"

#include <algorithm>
#include <cmath>

#include "engine/core/ColorText.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/SongLists.h"

SongList FoodRules::Servable(const SongList& offline, const SongList& listed) {
  return SongLists::Where(offline, [&](const SongPtr& song) {
    return song->gameType == GameType::Vesk && SongLists::Find(listed, song->id);
  });
}

SongPtr FoodRules::SongPool::Take(const SongList& all) {
  // `all` must hold a song, as one is taken without a check. The last song of one round may come
  // first in the next.
  if (left.empty()) left = all;
  const auto taken = left.begin() + Random::Int(0, int(left.size()));
  const SongPtr song = *taken;
  left.erase(taken);
  return song;
}

DifficultyMode FoodRules::DifficultyOf(int song) {
  constexpr int kCount = int(DifficultyMode::hard) + 1;
  return DifficultyMode(song % kCount);
}

int FoodRules::FoodHealth(DifficultyMode difficulty, float speedRate, int least) {
  // Only whole steps of speed count: a rate of 1.9 adds 1, as 1.0 does.
  return int(difficulty) + TruncToInt(speedRate) + least;
}

int FoodRules::FindClosestColor(const std::vector<Color>& colors, Color target) {
  const auto distance = [target](Color color) {
    return std::hypot(color.r - target.r, color.g - target.g, color.b - target.b);
  };
  const auto nearest = std::ranges::min_element(colors, {}, distance);
  if (nearest == colors.end()) return -1;
  DebugLog::Log("ClosestColor " + std::to_string(colors.size()) + " target " + ToText(target) +
                " colordiff " + ToText(distance(*nearest)));
  return int(nearest - colors.begin());
}

FoodRules::Window FoodRules::PlayedWindow(float length, float wanted, float from,
                                          const std::function<NotePtr(float, int)>& swap) {
  constexpr int kAnySide = 0, kPlayer = 2;
  if (length <= wanted) return {0, length};
  const NotePtr first = swap(from, kPlayer);
  const float start = first ? first->start_time : from;
  // The end is sought from the moved start: if `from` is 20 and the first note begins at 23, 30
  // wanted seconds look from 53 on.
  const NotePtr last = swap(start + wanted, kAnySide);
  return {start, std::min(last ? last->start_time : start + wanted, length)};
}
