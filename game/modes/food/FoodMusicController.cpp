/*
 * Picks a random stretch of the loaded song, lets FoodRules move its ends to notes where the
 * singing side changes, and writes them to currentSong. The base OnMusicLoaded runs last, so it
 * finds both ends set.
 */
#include "engine/core/Random.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"
#include "game/modes/food/FoodRules.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/song/LevelData.h"

// The clock of a dish: it plays a part of the song, another one each time.
class FoodMusicController : public MusicController {
 public:
  bool Init(SongPtr song, Ref<GameController> controller) override {
    if (voiceData) DestroyNow(voiceData.Get());  // of the dish before
    if (!MusicController::Init(song, controller)) return false;
    limitRound = 10;
    return true;
  }

  void OnMusicLoaded() override {
    const float length = musicPlayer->GetLength(), wanted = GameConfig::TIME_FOOD_SONG;
    // For 100 seconds of music and 30 wanted, the chance start lies between 0 and 70. Music
    // shorter than wanted gives 0, not a negative bound.
    const auto part =
        FoodRules::PlayedWindow(length, wanted, Random::Float(0, std::max(0.f, length - wanted)),
                                [this](float time, int side) { return GetNextNoteSwap(time, side); });
    currentSong->startTime = part.start;
    currentSong->endTime = part.end;
    MusicController::OnMusicLoaded();
  }
};
REGISTER(FoodMusicController);
