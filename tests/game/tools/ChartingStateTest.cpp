/*
 * Checks the editor's undo history and that it runs on a bare object with no controls attached.
 * AddUndoAction, Undo and Redo share a list and a position in it, where the position counts the
 * actions in force. The second test drives the timer and the pitch, which also sets the global
 * time scale.
 */
#include "game/tools/charting/ChartingState.h"

#include "engine/core/Time.h"
#include "tests/game/GameTest.h"

using ChartingStateTest = GameTest;

TEST_F(ChartingStateTest, WhatIsUndoneCanBeRedoneUntilSomethingNewIsDone) {
  auto* editor = SceneObject::Make("Editor")->Add<ChartingState>();
  editor->Undo();
  EXPECT_EQ(editor->undoPosition, 0);
  for (int i = 0; i < 3; ++i) editor->AddUndoAction(UndoActionType::ADD_NOTE, i);
  editor->Redo();
  EXPECT_EQ(editor->undoPosition, 3);
  editor->Undo();
  editor->Undo();
  // Three actions less two undone leave position 1. The new one cuts off what could be redone and
  // takes the second place, so the history is 0, 9.
  editor->AddUndoAction(UndoActionType::MOVE_NOTE, 9);
  EXPECT_EQ(editor->undoPosition, 2);
  ASSERT_EQ(editor->undoHistory.size(), 2u);
  EXPECT_EQ(std::any_cast<int>(editor->undoHistory[1].Data), 9);
}

TEST_F(ChartingStateTest, RunsWithoutControls) {
  auto* editor = SceneObject::Make("Editor")->Add<ChartingState>();
  editor->cycleTimer = 119.9f;
  // Two steps of 0.04 make 119.98, still below 120; the next two pass 120 and the timer starts
  // over.
  Step(2, 0.04f);
  EXPECT_GT(editor->cycleTimer, 119.9f);
  Step(2, 0.04f);
  EXPECT_LT(editor->cycleTimer, 1);

  editor->SetPitch(0.5f);
  editor->SetPitch();
  // Neither a call without a value nor a negative one changes the pitch of 0.5.
  editor->SetPitch(-1);
  EXPECT_EQ(editor->playbackRate, 0.5f);
  EXPECT_EQ(Time::scale, 0.5f);
  editor->ShowOutput("x", true);
  editor->ShowOutput("y", false);
  EXPECT_TRUE(log.Has("Error: x"));
  EXPECT_TRUE(log.Has("Info: y"));
  EXPECT_EQ(editor->quantizations.size(), editor->quantColors.size());
}
