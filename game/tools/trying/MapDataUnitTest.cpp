/*
 * Walks through listMap and compares the clip names of each stage with the name of its object.
 * Missing instrumental music is an error, while a missing voice clip is accepted.
 */
#include "game/tools/trying/MapDataUnitTest.h"

#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/core/Unicode.h"
#include "game/stage/maps/MapData.h"

REGISTER(MapDataUnitTest);

namespace {

// "forest_inst" is for "Forest_Day".
bool Fits(const AudioClip& clip, const std::string& map) {
  // A name without an underscore is kept whole, as substr then runs to the end. "forest_inst"
  // gives "forest", which "forest_day" contains.
  const std::string song = ToLower(clip.name.substr(0, clip.name.find('_')));
  return ToLower(map).find(song) != std::string::npos;
}

}  // namespace

void MapDataUnitTest::CheckMapMusicFiles() const {
  Log::Info("TestAllMusicFileInMapData");
  for (const Ref<MapData>& map : listMap) {
    if (!map) continue;
    const std::string& name = map->Object()->name;
    if (!map->musicInst)
      Log::Error("Chua gan file nhac cho map " + name);
    else if (!Fits(*map->musicInst, name))
      Log::Error("File nhac inst gan vao map bi sai ten " + name);
    if (map->musicVoice && !Fits(*map->musicVoice, name))
      Log::Error("File nhac voice gan vao map bi sai ten " + name);
  }
}
