#pragma once
// What is worked out of a chart's notes before they are played.

#include "game/chart/ChartRecords.h"

class NoteMappingData;

// By the stage's rules. Runs again when these change: notes that have been handed out stay as they are.
void MapNotes(Chart& chart, const NoteMappingData& mapping);
// Of three or four notes of a kind that come nearly together, two stay: many fingers are for the harder
// difficulties.
void CombineNotes(Chart& chart, bool playersSide);
// Of notes at the same time one is the main one, which the singer itself sings; copies sing the others.
void FindMainNotes(NoteList& notes);
void FindTurns(NoteList& notes);
// So that notes which overlap in a lane at this speed are drawn in order.
void StackNotes(Chart& chart, float speed);

float BpmAt(const Chart& chart, float time);
float AverageGap(const NoteList& notes);  // in seconds; 0 for less than two notes
