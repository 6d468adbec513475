#pragma once
// What a chart is made of.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Decimal.h"
#include "engine/core/Fields.h"

// One note. The chart, the song's controller and the note on the screen share it.
struct BoxBaseData {
  int note_id = 0;              // its lane is this modulo 4
  bool mustHitSection = false;  // the player's, else the opponent's
  bool gfSection = false;       // sung by the companion
  std::string note_tag;         // its kind; "" an ordinary one
  float length = 0;             // seconds to hold it; 0 to tap it
  float start_time = 0;         // when it reaches the perfect line
  int bpm = -1;                 // a new tempo from here on; -1: none
  int midi = 0;
  bool isGenerate = false;  // handed out, or skipped by a seek
  bool isSkip = false;      // dropped from play
  bool isMapped = false;    // the stage or the voice chart has changed it
  bool isBfVoice = false;   // sung aloud by the player's character
  bool isOpVoice = false;
  int offsetSortingOrder = 0;
  bool isMainNote = true;  // of notes at the same time
  bool isCombineNote = false;
  int turnIndex = 0;  // turns are runs of one side without a long pause
  bool isLastNoteOfTurn = false;

  float end_time() const { return start_time + length; }
  bool IsLongNote() const { return length > 0; }
};

using NotePtr = std::shared_ptr<BoxBaseData>;
using NoteList = std::vector<NotePtr>;

// A stretch of the song in one tempo. A step is a quarter of a beat.
struct BPMInfo {
  float startTime = 0;
  float endTime = 0;
  int fromBpm = 0;
  int toBpm = 0;
  int curStepAtStartTime = 0;
  int curBeatAtStartTime = 0;
  int curStepAtEndTime = 0;
  int curBeatAtEndTime = 0;

  FIELDS(startTime, endTime, fromBpm, toBpm, curStepAtStartTime, curBeatAtStartTime, curStepAtEndTime,
         curBeatAtEndTime)
};

// ---- Chart files that are made of sections ----

struct SectionNoteEntry {
  Decimal time;  // milliseconds
  int lane = 0;
  Decimal length;  // milliseconds to hold it; 0 to tap it
};

enum class SectionNoteKind { Normal, Long };

struct SectionNoteList {
  std::vector<SectionNoteEntry> entries;
  SectionNoteKind kind = SectionNoteKind::Normal;
};

struct Note {
  int sectionBeats = 0;  // 0: 4
  int typeOfSection = 0;
  bool gfSection = false;
  bool altAnim = false;
  bool mustHitSection = false;
  bool changeBPM = false;
  int bpm = 0;
  // Only ChartJsonReader and ChartJsonWriter know these two.
  Decimal lengthInSteps;
  SectionNoteList sectionNotes;

  FIELDS(sectionBeats, typeOfSection, gfSection, altAnim, mustHitSection, changeBPM, bpm)
};

struct Level {
  std::string player1, player2, player3, player4;
  std::string gfVersion, gf;
  std::vector<Note> notes;
  std::string splashSkin;
  std::string song;
  std::string needsVoices;
  std::string arrowSkin;
  std::string stage;
  std::string validScore;
  float bpm = 0;
  float speed = 0;

  FIELDS(player1, gfVersion, gf, notes, player2, player3, player4, splashSkin, song, needsVoices, arrowSkin,
         stage, validScore, bpm, speed)
};

struct LevelSong {
  Level song;

  FIELDS(song)
};

// ---- A whole chart, whatever its file looked like ----

struct Chart {
  NoteList boxes;          // what is played: copies of …
  NoteList boxesOriginal;  // … the notes as read, by time
  float offsetSpeed = 0;   // on top of the base speed
  int minLength = 0;
  int numNote = 0;
  int bpm = 120;  // at the start
  std::vector<BPMInfo> listBPMChanged;
  LevelSong level;  // empty for the short form

  float TimePerBeat() const { return 60.f / bpm; }
};
