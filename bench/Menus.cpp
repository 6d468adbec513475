/*
 * Times frames of the leaderboard scene while its list scrolls. The player's name, the host and
 * the prepared reply must be set before the scene is loaded, since the board fills itself from
 * them in the frames after that.
 */
#include <benchmark/benchmark.h>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/net/Http.h"
#include "engine/scene/Scenes.h"
#include "game/boards/LeaderboardController.h"
#include "game/online/Backend.h"
#include "game/save/PlayerStorage.h"

// A board of 500 players, scrolled by some two rows in each frame.
static void FrameOfAScrollingBoard(benchmark::State& state) {
  Engine::Start({});
  Scenes::Load("Home");
  Engine::Frame();
  std::string players;
  for (int i = 0; i < 500; ++i)
    players += (i ? "," : "") + std::string(R"({"playerId":"id)") + std::to_string(i) +
               R"(","name":"Player )" + std::to_string(i) + R"(","score":)" + std::to_string(90000 - i) + "}";
  PlayerStorage::SetPlayerName("Fennel");
  Backend().host = "https://boards.test";
  Http::Answer("*", HttpReply{.body = R"({"topPlayers":[)" + players + "]}"});
  Scenes::Load("Leaderboard");
  for (int i = 0; i < 60; ++i) Engine::Frame();
  auto* board = Scenes::FindFirst<LeaderboardController>();
  if (!board || board->scroller->RowCount() != 500) {
    state.SkipWithError("the board doesn't show");
    return Engine::Stop();
  }
  float place = 0;
  for (auto _ : state) {
    // Runs from 0 to 0.992 in 248 steps and then starts again, so a round takes 249 frames.
    board->scroller->SetVerticalPosition(1 - (place = place > 0.99f ? 0 : place + 0.004f));
    Engine::Frame();
  }
  // 2000 frames are eight rounds and eight steps, which end at 0.032, below the first row. A
  // number of iterations that 249 divides would end at 0 and look like a standstill.
  if (board->scroller->FirstVisibleRow() < 1) state.SkipWithError("it doesn't move");
  state.SetLabel("100 us");
  Engine::Stop();
}
BENCHMARK(FrameOfAScrollingBoard)->Iterations(2000)->Unit(benchmark::kMicrosecond);
