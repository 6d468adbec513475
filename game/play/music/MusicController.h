#pragma once
// The clock of the song: it follows the music, hands out the notes that are due, and beats time.

#include <string>

#include "game/catalogue/songs/Song.h"
#include "game/chart/ChartRecords.h"
#include "game/play/music/BPMTick.h"

class GameController;
class LevelData;
class MusicPlayer;

class MusicController : public BPMTick {
 public:
  static constexpr int order = -2;  // before the song's controller, and that before its notes

  Ref<GameController> gameController;
  Ref<LevelData> levelData;
  Ref<LevelData> voiceData;  // none unless somebody sings aloud
  Ref<MusicPlayer> musicPlayer;
  SongPtr currentSong;       // a copy: its start and end may change
  int currentNoteIndex = 0;  // the next note to hand out
  bool canStartGame = false;
  bool canGenerateNextNote = false;
  float totalTimePlay = 0;  // length of the music
  float limitRound = 0;     // of the food game
  int idleBeatIndex = 0;    // before the music plays
  float currentTime = 0;    // of the music, this frame

  void Frame() override;

  // ---- Loading ----
  // False, with the reason in the log, if the song has no chart that can be played.
  virtual bool Init(SongPtr song, Ref<GameController> controller);
  bool LoadLevelData(SongPtr song);
  virtual void LoadMusic();  // then comes OnMusicLoaded or OnMusicLoadError
  virtual void OnMusicLoaded();
  void OnMusicLoadError();
  void ApplySongTimeRange();
  void resetData();
  bool CanStartGame() const { return canStartGame; }
  void SetCanStartGame(bool can) { canStartGame = can; }
  void Dispose();

  // ---- Music ----
  // At the end of the lead-in; so much before it as the sound takes to be heard.
  bool IsMusicDue() const;
  virtual void PlayMusic();
  virtual void PauseMusic();
  float GetCurrentTimePlay() const override;
  virtual void SetTimePlayMusic(float seconds);
  virtual float GetTotalTimePlay() const { return totalTimePlay; }
  virtual bool CheckEndSong();
  int GetGameStarByNotePass() const;
  void ChangeBPM(int newBpm);
  int GetStepAtTime(float seconds) const override;

  // ---- Notes ----
  bool CanGenerateNextNote() const { return canGenerateNextNote; }
  void SetCanGenerateNextNote(bool can) { canGenerateNextNote = can; }
  virtual NotePtr GetNextNote(float time);  // at most one that is due
  void SkipNoteToTime(float time);
  void DebugSeekNoteToTime(float time);
  // The first after the time. `side`: 0 any, 1 the opponent's, 2 the player's.
  NotePtr GetNoteByTime(float time, int side) const;
  NotePtr GetNextNoteSwap(float time, int side) const;  // where the other side takes over from it
  // How many of a tag can be on the screen together, when each stays for `gap` after its end. `kind`: 0 to
  // tap, 1 to hold, -1 any.
  int GetMaxNoteByTag(const std::string& tag, int kind, float gap) const;

  FIELDS_OF(BPMTick, gameController, levelData, musicPlayer)

 private:
  float TimePerBeat() const { return 60.f / bpm; }
  void TickOn(float time);
  void SingDueNotes();
  void FollowTempo();
  void SkipToStart();

  int loadedListener_ = 0, errorListener_ = 0;
  bool skipsToStart_ = false;  // once the stage stands
};
