#pragma once
// The character that is being tried out, and what its notes sound like: its own voice, one clip a lane, or a
// piano while its voice is switched off.

#include "engine/core/Routine.h"
#include "game/singers/CharacterConfig.h"

class Character;
class LevelData;
class MapData;
class SceneObject;

namespace TestSinger {

// The one that was opened last in the list of characters; none without any.
const CharacterData* Current();
// On the stage in the player's place. `fallback`: when it has no template.
Routine<> Enter(CharacterData data, Ref<MapData> stage, Ref<SceneObject> fallback);
void PrepareVoice(const CharacterData& data, const std::string& songId, Ref<Character> singer,
                  Ref<LevelData> chart);

}  // namespace TestSinger
