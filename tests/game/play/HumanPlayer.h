#pragma once
// Plays the running song as people do: with keys, a little beside the beat, and without some of the notes.

#include <map>
#include <random>

#include "engine/input/Input.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"

class HumanPlayer {
 public:
  // `error`: of most hits, in seconds. `missed`: share of the notes.
  HumanPlayer(GameController& game, float error, float missed, unsigned seed = 1) : game_(game) {
    std::mt19937 random(seed);
    std::normal_distribution<float> beside(0, error);
    std::uniform_real_distribution<float> luck(0, 1);
    const bool isMine = LevelController::ins->isSwapCharacter == game.isDataSwap;  // or the rival's part
    float freeFrom[4] = {};  // each key goes up before it goes down again
    for (const NotePtr& note : game.musicController->levelData->boxes) {
      const bool isPast = note->start_time + game.GetSpawnTimeOffset() < game.clock.Position();
      if (note->mustHitSection != isMine || note->isSkip || note->note_tag == "hurt" ||
          luck(random) < missed || isPast)
        continue;
      const int lane = note->note_id % 4;
      const float down =
          std::max(freeFrom[lane], note->start_time + game.GetSpawnTimeOffset() + beside(random));
      freeFrom[lane] = down + std::max(0.05f, note->length + beside(random)) + 0.02f;
      moves_.emplace(down, Move{lane, true});
      moves_.emplace(freeFrom[lane] - 0.02f, Move{lane, false});
    }
  }
  // Before each frame of the game: what happens while that one waits to begin.
  void Play(float seconds = 1 / 60.f) {
    constexpr const char* keys[] = {"d", "f", "j", "k"};
    const float frame = game_.clock.Position() + seconds;
    for (; !moves_.empty() && moves_.begin()->first <= frame; moves_.erase(moves_.begin())) {
      const auto& [time, move] = *moves_.begin();
      Input::FeedKey(keys[move.lane], move.isDown, frame - time);
    }
  }

 private:
  struct Move {
    int lane;
    bool isDown;
  };
  GameController& game_;
  std::multimap<float, Move> moves_;  // by the time of the song
};
