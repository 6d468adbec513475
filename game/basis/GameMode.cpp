#include "game/basis/GameMode.h"

std::string GetDifficultySuffix(DifficultyMode difficulty) {
  return difficulty == DifficultyMode::normal ? "" : "-" + NameOf(difficulty);
}

const GameModeInfo& InfoOf(GameMode mode) {
  using enum GameMode;
  constexpr unsigned kUsual = HasGhostTapping | HasLuckyStar | HasStageDamage;
  static const GameModeInfo modes[] = {
      {.mode = FreePlay,
       .scene = "Game",
       .traits = kUsual | IsFreePlay | HasSuggestions | HasSongOptions | HasPractice},
      {.mode = StoryMode,
       .scene = "Game",
       .songs = SongSource::Story,
       .traits = kUsual | IsStory | HasPractice},
      {.mode = EventMode, .scene = "Game", .songs = SongSource::Event, .traits = kUsual},
      {.mode = Challenge, .scene = "GameChallenge", .traits = kUsual},
      {.mode = TilesHopFreePlay,
       .scene = "TilesHopGame",
       .challengeScene = "GameChallengeTilesHop",
       .keyPrefix = "-2vesker",
       .traits = IsFreePlay | EndsEvent},
      {.mode = FreePlayShottingGame,
       .scene = "ShottingGame",
       .challengeScene = "GameChallengeShooting",
       .keyPrefix = "shotting-",
       .traits = HasLuckyStar | IsFreePlay | HasSuggestions | EndsEvent},
      {.mode = CharacterTest,
       .scene = "GameCharTestSimulator",
       .songs = SongSource::CharacterTest,
       .keyPrefix = "ctest-",
       .traits = HasGhostTapping | HasLuckyStar | EndsEvent},
      {.mode = FreePlayNoteUp,
       .scene = "GameDownToUp",
       .challengeScene = "GameChallengeDownToUp",
       .songs = SongSource::NoteUp,
       .traits = kUsual | IsFreePlay | HasSuggestions | HasSongOptions},
      {.mode = StoryModeNoteUp,
       .scene = "GameDownToUp",
       .songs = SongSource::NoteUp,
       .keyPrefix = "note-up",
       .traits = kUsual | IsStory},
      {.mode = TwoVesker,
       .scene = "GameTwoVesker",
       .keyPrefix = "-2vesker",
       .traits = HasGhostTapping | HasLuckyStar},
      {.mode = Food, .scene = "GameFood", .traits = HasGhostTapping | HasLuckyStar | EndsEvent},
      {.mode = CharacterTestV2,
       .scene = "GameCharTestSimulatorV2",
       .traits = HasGhostTapping | HasLuckyStar | EndsEvent},
      {.mode = FreePlayLandscape,
       .scene = "GameLandscape",
       .traits = kUsual | IsFreePlay | IsWide | HasSuggestions},
      {.mode = FreePlayNoteUpLandscape,
       .scene = "GameDownToUpLandscape",
       .traits = kUsual | IsFreePlay | IsWide},
      {.mode = PracticeFreePlay, .scene = "Game", .songs = SongSource::LastList, .traits = kUsual},
      {.mode = FreePlayHtml5, .scene = "Game", .songs = SongSource::Pages, .traits = kUsual},
  };
  for (const GameModeInfo& info : modes)
    if (info.mode == mode) return info;
  return modes[0];  // a stored number that no mode has any more
}
