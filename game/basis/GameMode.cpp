/*
 * Describes each game mode by a row of constants and finds rows by mode or by hub screen. Nothing
 * here changes at run time: the lookups walk the table and hand out references or pointers into
 * it, which stay valid for the whole run.
 */
#include "game/basis/GameMode.h"

// The suffix is taken from the enum's own name, so renaming a value would change the file names.
std::string GetDifficultySuffix(DifficultyMode difficulty) {
  return difficulty == DifficultyMode::normal ? "" : "-" + NameOf(difficulty);
}

namespace {

using enum GameMode;

// 64 + 128 + 256 = 448. A row adds its own traits with |, so StoryMode has 448 + 1 + 32 = 481.
constexpr unsigned kUsual = HasGhostTapping | HasLuckyStar | HasStageDamage;

// What a row leaves out has the default from GameModeInfo: EventMode has no screen, and its song
// events count as "FreePlay". C++ demands that the entries of a row follow the order of the
// struct's members. Rows are found by their mode and may move, except the first, which is the
// fallback of InfoOf. The screen "CharacterTest" belongs to CharacterTestV2, while the mode
// CharacterTest has none.
constexpr GameModeInfo kModes[] = {
    {.mode = FreePlay,
     .scene = "Game",
     .traits = kUsual | IsFreePlay | HasSuggestions | HasSongOptions | HasPractice,
     .screen = "FreePlay",
     .label = "FreePlay"},
    {.mode = StoryMode,
     .scene = "Game",
     .songs = SongSource::Story,
     .traits = kUsual | IsStory | HasPractice,
     .screen = "StoryMode",
     .label = "StoryMode"},
    {.mode = EventMode, .scene = "Game", .songs = SongSource::Event, .traits = kUsual},
    {.mode = Challenge,
     .scene = "GameChallenge",
     .traits = kUsual,
     .screen = "Challenge",
     .label = "Challenge"},
    {.mode = TilesHopFreePlay,
     .scene = "TilesHopGame",
     .challengeScene = "GameChallengeTilesHop",
     .keyPrefix = "-2vesker",
     .traits = IsFreePlay,
     .screen = "TilesHopFreePlay",
     .label = "TilesHopFreePlay"},
    {.mode = FreePlayShottingGame,
     .scene = "ShottingGame",
     .challengeScene = "GameChallengeShooting",
     .keyPrefix = "shotting-",
     .traits = HasLuckyStar | IsFreePlay | HasSuggestions | IsOnFair,
     .screen = "FreePlayShotting",
     .label = "Shotting",
     .songEvent = "ShootingGameFreePlay",
     .adEvent = "ShottingGameFreePlay"},
    {.mode = CharacterTest,
     .scene = "GameCharTestSimulator",
     .songs = SongSource::CharacterTest,
     .keyPrefix = "ctest-",
     .traits = HasGhostTapping | HasLuckyStar,
     .songEvent = "CharacterTestFreePlay"},
    {.mode = FreePlayNoteUp,
     .scene = "GameDownToUp",
     .challengeScene = "GameChallengeDownToUp",
     .songs = SongSource::NoteUp,
     .traits = kUsual | IsFreePlay | HasSuggestions | HasSongOptions},
    {.mode = StoryModeNoteUp,
     .scene = "GameDownToUp",
     .songs = SongSource::NoteUp,
     .keyPrefix = "note-up",
     .traits = kUsual | IsStory | IsOnFair,
     .screen = "StoryModeNoteUp",
     .label = "NoteUp"},
    {.mode = TwoVesker,
     .scene = "GameTwoVesker",
     .keyPrefix = "-2vesker",
     .traits = HasGhostTapping | HasLuckyStar | IsOnFair,
     .screen = "TwoVesker",
     .label = "TwoVesker",
     .songEvent = "TwoVeskerFreePlay",
     .adEvent = "TwoVeskerFreePlay"},
    {.mode = Food, .scene = "GameFood", .traits = HasGhostTapping | HasLuckyStar},
    {.mode = CharacterTestV2,
     .scene = "GameCharTestSimulatorV2",
     .traits = HasGhostTapping | HasLuckyStar | IsOnFair | IsAlwaysHard,
     .screen = "CharacterTest",
     .label = "Character test V2",
     .songEvent = "ShootingGameFreePlay",
     .adEvent = "ShottingGameFreePlay"},
    {.mode = FreePlayLandscape,
     .scene = "GameLandscape",
     .traits = kUsual | IsFreePlay | IsWide | HasSuggestions,
     .screen = "FreePlayLandscape",
     .label = "FreePlayLandscape",
     .songEvent = "FreePlayLandscape"},
    {.mode = FreePlayNoteUpLandscape,
     .scene = "GameDownToUpLandscape",
     .traits = kUsual | IsFreePlay | IsWide},
    {.mode = PracticeFreePlay,
     .scene = "Game",
     .songs = SongSource::LastList,
     .traits = kUsual | IsOnFair,
     .screen = "PracticeFreePlay",
     .label = "PracticeFreePlay",
     .songEvent = "PracticeFreePlay"},
    {.mode = FreePlayHtml5,
     .scene = "Game",
     .songs = SongSource::Pages,
     .traits = kUsual,
     .screen = "FreePlayHtml5",
     .label = "FreePlayHtml5"},
};

}  // namespace

// There is a result for any number, so callers needn't test for a missing row.
const GameModeInfo& InfoOf(GameMode mode) {
  for (const GameModeInfo& info : kModes)
    if (info.mode == mode) return info;
  return kModes[0];  // a stored number that no mode has any more
}

// Null means that no mode is chosen with this screen. Without the test for empty, "" would find
// EventMode, the first row that has no screen.
const GameModeInfo* FindModeOfScreen(const std::string& screen) {
  for (const GameModeInfo& info : kModes)
    if (!screen.empty() && info.screen == screen) return &info;
  return nullptr;
}

// FreePlayNoteUp leads to FreePlay, and its landscape form to FreePlayLandscape. Other modes stay
// as they are, StoryModeNoteUp too.
GameMode ModeOfList(GameMode mode) {
  if (mode == FreePlayNoteUpLandscape) return FreePlayLandscape;
  return mode == FreePlayNoteUp ? FreePlay : mode;
}
