/*
 * Runs the slow ending of a song for several reasons and checks how long it takes, whether a note
 * is shown, and that the time scale and the notes are as before when it is over.
 */
#include "game/hud/over/PreGameOverController.h"

#include "tests/game/play/PlayTest.h"

using PreGameOverTest = PlayTest;

TEST_F(PreGameOverTest, WhatEndedTheSongIsShownSlowly) {
  using enum GameOverReason;
  game->boxSquarePrefab = Instantiate(game->boxSquarePrefab, map->Object());  // a stage hides its originals
  game->boxSquarePrefab->SetActive(false);
  Play({{1, 1}});
  StepTo(0.5f);
  const Ref<BoxBase> note = game->notes.boxSquarePool->usedItems.front()->Get<BoxBase>();
  auto* end = game->Object()->Add<PreGameOverController>();
  game->gameState = GameState::GAME_OVER;

  const struct {
    GameOverReason reason;
    Ref<BoxBase> note;
    bool isShown;
    float seconds;
  } cases[] = {{NONE, note, false, 2.5f},         {OP_DAMAGE, note, false, 2.5f},
               {WRONG_NOTE, nullptr, true, 4.4f}, {HURT_NOTE, note, true, 4.4f},
               {MISS_NOTE, note, true, 4.8f},     {MISS_NOTE, nullptr, false, 2.5f}};
  // One controller plays all cases in turn, so anything that one leaves behind would spoil the
  // next.
  for (const auto& test : cases) {
    SCOPED_TRACE(&test - cases);
    const size_t notes = Scenes::FindAll<BoxBase>().size();
    end->gameOverReason = test.reason;
    end->missNoteTarget = end->touchNoteTarget = test.note;
    bool isOver = false;
    end->PreGameOver([&isOver] { isOver = true; });
    EXPECT_EQ(Time::scale, 0.5f);
    // The bool adds one note where one is to be shown, even for WRONG_NOTE, which has no target to
    // copy.
    EXPECT_EQ(Scenes::FindAll<BoxBase>().size(), notes + test.isShown);
    // At 60 frames a second, 2.5 s are 150 frames. The limit of 600 ends a sequence that does not
    // finish.
    int frames = 0;
    while (!isOver && frames++ < 600) Step();
    EXPECT_NEAR(frames / 60.f, test.seconds, 0.1f);
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(Scenes::FindAll<BoxBase>().size(), notes);
  }
}
