/*
 * Translates only the part of the singer's name before the first ": ", or all of it when there is
 * none.
 */
#include "game/catalogue/songs/SingerName.h"

#include <algorithm>

#include "game/catalogue/songs/Song.h"
#include "game/foundation/text/Labels.h"

std::string SingerName(const Song& song) {
  const size_t end = std::min(song.singer.find(": "), song.singer.size());
  return TranslatedName(song.singer.substr(0, end)) + song.singer.substr(end);
}
