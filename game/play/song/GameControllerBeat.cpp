/*
 * Gathers the objects of a stage that move to the beat and hands them to the music controller to
 * be added or removed, reading the map as it stands at the call, so RemoveTick must run before a
 * character in it is replaced.
 */
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/stage/maps/MapData.h"

namespace {

// Who moves to the beat on a stage; some of them may be listed twice.
std::vector<SceneObject*> TickingOn(const MapData& map) {
  std::vector<SceneObject*> all;
  const auto add = [&all](const Ref<Character>& character) {
    // A stage may lack a character; an empty reference is left out.
    if (character) all.push_back(character->Object());
  };
  add(map.myPlayer);
  add(map.opPlayer);
  for (const auto& character : map.myPlayers) add(character);
  for (const auto& character : map.opPlayers) add(character);
  all.push_back(map.Object());
  for (const Ref<SceneObject>& object : map.listTick) all.push_back(object.Get());
  add(map.girlFriendPlayer);
  return all;
}

}  // namespace

void GameController::AddTick(MapData& map) {
  for (SceneObject* object : TickingOn(map)) musicController->Add(object);
  for (const Ref<Character>& companion : map.girlFriendPlayers)
    if (companion) musicController->Add(companion->Object());
}

void GameController::RemoveTick(MapData& map) {
  for (SceneObject* object : TickingOn(map)) musicController->Remove(object);
}
