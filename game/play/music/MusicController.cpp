/*
 * Takes a song from its chart to its end. Init loads the chart and settles which player gives the
 * sound, LoadMusic then loads the music, and OnMusicLoaded starts the game. From then on Frame
 * reads the music's time once and uses it to tick the beat, let the stage's singers sing and
 * follow tempo changes. Notes are handed out by start time through currentNoteIndex, which the
 * seeking methods must move along with the music. Before Init has loaded a chart, levelData may be
 * null, and Frame then leaves out tempo and counters.
 */
#include "game/play/music/MusicController.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/video/VideoPlayer.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/play/music/MusicVideoPlayer.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/singers/PianoSoundController.h"
#include "game/stage/maps/MapData.h"

REGISTER(MusicController);

namespace {

// Beats are shown that much after their time in the music, as notes are.
float BeatDelay() { return GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT; }

}  // namespace

// ---- Loading -----------------------------------------------------------------------------------------

bool MusicController::Init(SongPtr song, Ref<GameController> controller) {
  gameController = controller;
  currentSong = std::make_shared<Song>(*song);
  ApplySongTimeRange();
  resetData();
  if (!LoadLevelData(song)) return false;
  bpm = levelData->bpm;
  timePerBeat = TimePerBeat();
  // On a stage without a video, the player already in musicPlayer stays.
  if (const Ref<VideoPlayer> video = gameController->mapData->videoPlayer) {
    const Ref<YoutubeVideoPlayer> film = video->Get<YoutubeVideoPlayer>();
    const SceneObject* place = video->Object()->Parent();
    if (!film)
      musicPlayer = Object()->GetOrAdd<MusicVideoPlayer>();
    else if (place && place->IsActive())  // or it never wakes, and the song goes on without it
      musicPlayer = film;
  }
  return true;
}

// A start below 1 and an end not behind the start are ignored, and the song's own values stay. The
// start is set first because the end is checked against it: with 30 and 20 only the start is
// taken.
void MusicController::ApplySongTimeRange() {
  const int start = LevelController::ins->startTimeCustom, end = LevelController::ins->endTimeCustom;
  if (start >= 1) currentSong->startTime = float(start);
  if (end > 0 && currentSong->startTime < end) currentSong->endTime = float(end);
}

void MusicController::resetData() {
  currentNoteIndex = 0;
  canStartGame = false;
  canGenerateNextNote = true;
  Log::Info("Reset music controller");
}

// Only the main chart decides the result. If the voice chart can't be read, voiceData goes back to
// null and the song is played without singers.
bool MusicController::LoadLevelData(SongPtr song) {
  MapData& stage = *gameController->mapData;
  if (stage.noteMappingData) stage.noteMappingData->listRuntime.clear();  // of the play before
  levelData = Object()->GetOrAdd<LevelData>();
  if (!levelData->Init(song->GetFileIdOrId() + LevelController::ins->gameDifficultyText(), &stage))
    return false;

  voiceData = nullptr;
  if (stage.HasVoicePlayer()) {
    // Added, not got: GetOrAdd would find the LevelData that already holds the chart.
    voiceData = Object()->Add<LevelData>();
    if (voiceData->Init(stage.voiceData)) {
      voiceData->PrepareVoiceData(*levelData, stage.VoiceBpmBefore(), stage.VoiceBpmAfter());
      PianoSoundController::Instance()->Init();
      // A third of a beat: at 120 bpm about 0.17 s.
      PianoSoundController::Instance()->minLength = 20.f / float(levelData->bpm);
      if (stage.myPlayer) stage.myPlayer->InitSoundFont(voiceData, false);
      if (stage.opPlayer) stage.opPlayer->InitSoundFont(voiceData, false);
    } else {
      voiceData = nullptr;
    }
  }
  // hasVocal makes the player wait for a voice track, so it must match what the stage brings. With
  // singers on both sides it is off in any case, which is why that line comes last.
  if (stage.musicInst) currentSong->hasVocal = bool(stage.musicVoice);
  if (stage.HasBothVoicePlayer()) currentSong->hasVocal = false;
  return true;
}

void MusicController::LoadMusic() {
  Log::Info("StartLoadMusic :: " + ToText(float(Time::real)));
  // Listen before loading: with a clip of the player's own, LoadSongAudio reports completion
  // before it returns.
  loadedListener_ = musicPlayer->onLoadMusicCompleted.Add(Bind([this] { OnMusicLoaded(); }));
  errorListener_ = musicPlayer->onLoadMusicError.Add(Bind([this] { OnMusicLoadError(); }));
  if (const Ref<AudioClip>& own = LevelController::ins->customAudioClip) {
    musicPlayer->LoadSongAudio(currentSong, own);
  } else {
    musicPlayer->LoadSongAudio(currentSong, gameController->mapData);
  }
}

void MusicController::OnMusicLoaded() {
  totalTimePlay = musicPlayer->GetLength();
  if (totalTimePlay <= 0) return OnMusicLoadError();
  canStartGame = canGenerateNextNote = true;
  // A start at or behind the end of the music would leave nothing to play, so the song then begins
  // at 0, and the clock with it.
  if (totalTimePlay <= currentSong->startTime) gameController->clock.Begin(currentSong->startTime = 0);
  // An end of 0 stays 0 here, and CheckEndSong then takes the length of the music.
  currentSong->endTime = std::min(currentSong->endTime, totalTimePlay);
  // Only noted here; Frame makes the jump when isLoadDone is set.
  skipsToStart_ = currentSong->startTime > 0;
  Log::Info("SongAudioLoadFinished");
  Log::Info("totalTime :: " + ToText(totalTimePlay) + " -- startTime :: " + ToText(GetCurrentTimePlay()));
  gameController->startGame();
  idleBeatIndex = beatIndex = 0;
}

void MusicController::OnMusicLoadError() {
  Log::Error("SongAudioLoadError");
  gameController->OnDownloadSongFail(currentSong);
}

// Not before the stage stands: what it has done up to that time is caught up on.
void MusicController::SkipToStart() {
  skipsToStart_ = false;
  gameController->SkipTime(currentSong->startTime - GetCurrentTimePlay());
  gameController->clock.Begin(currentSong->startTime);
}

void MusicController::Dispose() {
  if (!musicPlayer) return;
  // The listeners point to this controller, so they are taken off by the numbers that LoadMusic
  // kept.
  musicPlayer->onLoadMusicCompleted.Remove(loadedListener_);
  musicPlayer->onLoadMusicError.Remove(errorListener_);
  musicPlayer->Dispose();
}

// ---- Music -------------------------------------------------------------------------------------------

bool MusicController::IsMusicDue() const {
  // With a delay of 0.2 s and a time scale of 0.5, the music is due when 0.1 s of the lead-in is
  // left. Without a lead-in 0 is left, and it is due at once.
  return gameController->clock.LeadInLeft() <= Audio::Delay() * Time::scale;
}

void MusicController::PlayMusic() {
  if (gameController) {
    const NoteClock& clock = gameController->clock;
    const float start = clock.MusicStart(Audio::Delay() * Time::scale);
    // Seeks only if the clock wants a point beyond where the music waits; otherwise the player
    // goes on from its own place.
    if (start > clock.MusicTime()) musicPlayer->ChangeTime(start);
  }
  musicPlayer->Play();
}

void MusicController::PauseMusic() {
  musicPlayer->Pause();
  // The singers' piano notes are not part of the music's tracks, so pausing the player doesn't
  // silence them.
  if (voiceData) PianoSoundController::Instance()->StopSound();
}

float MusicController::GetCurrentTimePlay() const { return musicPlayer ? musicPlayer->GetTime() : 0; }

void MusicController::SetTimePlayMusic(float seconds) {
  musicPlayer->ChangeTime(seconds);
  if (voiceData) voiceData->SkipVoicesTo(seconds);
  // The first beat whose delayed time is not yet past. If BeatDelay() were 0.2 s, a jump to 10.1 s
  // at 120 bpm gives 9.9 / 0.5 = 19.8, so beat 20, which ticks after 10.2 s. Near the start the
  // difference is negative, hence the 0.
  beatIndex = std::max(0, TruncToInt(std::ceil((seconds - BeatDelay()) / TimePerBeat())));
}

bool MusicController::CheckEndSong() {
  const float end = currentSong->endTime > 0 ? currentSong->endTime : musicPlayer->GetLength();
  const float limit =
      end - 2 * Time::delta - 0.1f;  // a frame may take long, and there must be one before the end
  const float time = GetCurrentTimePlay();
  // With an end of 120 s and frames of 0.02 s the limit is 119.86: after 118.86 no new notes are
  // wanted, and at 119.86 the music is paused and the song is over.
  if (time > limit - 1) canGenerateNextNote = false;
  if (time < limit) return false;
  PauseMusic();
  return true;
}

int MusicController::GetGameStarByNotePass() const {
  // The added second makes up for CheckEndSong stopping short of the end: a song of 10 s that
  // stops at 9.86 would reach 98.6 % without it and miss the third star.
  const float percent = (GetCurrentTimePlay() + 1) / totalTimePlay * 100;
  return percent > 99 ? 3 : percent > 60 ? 2 : percent > 30 ? 1 : 0;
}

// ---- Beat --------------------------------------------------------------------------------------------

void MusicController::Frame() {
  if (!musicPlayer) return;
  if (skipsToStart_ && gameController->isLoadDone) SkipToStart();
  currentTime = musicPlayer->GetTime();
  const bool isIdle =
      currentTime < 0.1f || currentTime >= musicPlayer->GetLength() - GameConfig::DELAY_TIME_PLAY_MUSIC;
  // Idle beats run on the time since the scene was loaded, the others on the music's. TickOn knows
  // only beatIndex, so the idle count is put in before the call and taken out after it.
  if (isIdle) {
    // The stage also moves to the beat before the music, and after it.
    beatIndex = idleBeatIndex;
    TickOn(float(Time::sinceSceneLoad));
    idleBeatIndex = beatIndex;
  } else if (canStartGame) {
    // The first frame of music after idling: the idle count means nothing on the music's time, so
    // the beat is found anew.
    if (idleBeatIndex > 0) beatIndex = idleBeatIndex = 0;
    TickOn(currentTime);
    SingDueNotes();
  }
  // After the ticks, so a new tempo counts for them from the next frame on, but for the step
  // counters already in this one.
  FollowTempo();
  if (levelData) UpdateBeatCounters();
}

void MusicController::TickOn(float time) {
  // The negated form also covers a bpm of 0: the beat is then infinitely long, its product with
  // beat 0 is NaN, and no comparison with that holds, so nothing ticks.
  if (!(time - BeatDelay() > TimePerBeat() * beatIndex)) return;
  beatIndex = TruncToInt(time / TimePerBeat()) + 1;
  TickAll(bpm);
}

// In a pause nobody begins: time stands still there, and with it the end of what is sung.
void MusicController::SingDueNotes() {
  if (!voiceData || !gameController->isPlaying()) return;
  const MapData& stage = *gameController->mapData;
  for (const NotePtr& note : voiceData->GetNextNote(currentTime)) {
    note->isGenerate = true;
    // The limit is counted in beats: with voiceBpmMaxTime 2 at 120 bpm, a note of 3 s is cut to 1
    // s. This changes the note in voiceData itself.
    note->length = std::clamp(note->length, 0.f, TimePerBeat() * stage.voiceBpmMaxTime);
    const auto sing = [&](Ref<Character> singer, bool isTheirs, bool isOthers) {
      if (!isTheirs || !singer || !singer->IsVoiceEnabled()) return;
      // The voice track falls silent for a note that is this singer's alone; a note of both leaves
      // its volume as it is.
      if (!isOthers) musicPlayer->SetVolume(true, 0);
      singer->Sing(*note);
    };
    sing(stage.myPlayer, note->isBfVoice, note->isOpVoice);
    sing(stage.opPlayer, note->isOpVoice, note->isBfVoice);
  }
}

void MusicController::FollowTempo() {
  if (!levelData) return;
  // The first range that holds the time wins. Outside the ranges the last tempo stays.
  for (const BPMInfo& tempo : levelData->listBPMChanged)
    if (tempo.startTime <= currentTime && currentTime <= tempo.endTime) return ChangeBPM(tempo.toBpm);
}

void MusicController::ChangeBPM(int newBpm) {
  // A tempo below 1 is refused, as TimePerBeat() divides by it.
  if (newBpm < 1 || newBpm == bpm) return;
  Log::Info(">>>> Change BPM from " + std::to_string(bpm) + " to " + std::to_string(newBpm) + " at time " +
            ToText(GetCurrentTimePlay()));
  // Beat numbers of the old tempo don't fit the new one. From 0, TickOn ticks once and finds its
  // place: at 150 bpm and 10.1 s it goes to 26.
  beatIndex = 0;
  bpm = newBpm;
  timePerBeat = TimePerBeat();
}

int MusicController::GetStepAtTime(float seconds) const {
  // Steps before a tempo change keep the length they had, so a range counts on from its own first
  // step. If one begins at 10 s with step 80, then at 150 bpm 10.55 s gives 80 + 5 = 85.
  for (const BPMInfo& tempo : levelData->listBPMChanged)
    if (tempo.startTime <= seconds && seconds < tempo.endTime)
      return tempo.curStepAtStartTime + TruncToInt((seconds - tempo.startTime) * bpm / 15);
  return TruncToInt(seconds * bpm / 15);
}

// ---- Notes -------------------------------------------------------------------------------------------

NotePtr MusicController::GetNextNote(float time) {
  // Looks at one note only, so the boxes must be in order of start_time. To get everything that is
  // due, call it until it returns nothing.
  if (currentNoteIndex >= int(levelData->boxes.size())) return {};
  const NotePtr& note = levelData->boxes[currentNoteIndex];
  if (note->isGenerate || time < note->start_time) return {};
  note->isGenerate = true;
  ++currentNoteIndex;
  return note;
}

void MusicController::SkipNoteToTime(float time) {
  // Takes the due notes and drops them, which marks them as handed out. This goes forward only;
  // DebugSeekNoteToTime also goes back.
  while (GetNextNote(time)) {
  }
  if (voiceData) voiceData->SkipVoicesTo(time);
}

void MusicController::DebugSeekNoteToTime(float time) {
  currentNoteIndex = 0;
  for (const NotePtr& note : levelData->boxes) {
    // Marks the whole chart anew. The count of notes up to the time is also the index of the next
    // one, given the order by start_time.
    note->isGenerate = note->start_time <= time;
    currentNoteIndex += note->isGenerate;
  }
  if (voiceData) voiceData->SkipVoicesTo(time);
}

NotePtr MusicController::GetNoteByTime(float time, int side) const {
  for (const NotePtr& note : levelData->boxes)
    if (note->start_time > time && (side == 0 || side == (note->mustHitSection ? 2 : 1))) return note;
  return {};
}

// Looks for the first note, then for the next of the other side. With the player's notes at 1 and
// 2 s and the opponent's at 3 s, time 0 and side 0 give the one at 3 s.
NotePtr MusicController::GetNextNoteSwap(float time, int side) const {
  const NotePtr note = GetNoteByTime(time, side);
  return note ? GetNoteByTime(note->start_time, note->mustHitSection ? 1 : 2) : nullptr;
}

// For each matching note, counts it and those that follow before it is gone, and takes the highest
// count plus one to spare. Taps at 0, 0.3 and 0.6 s with a gap of 0.5 overlap in twos, which gives
// 3. Without a match the result is 2.
int MusicController::GetMaxNoteByTag(const std::string& tag, int kind, float gap) const {
  std::vector<const BoxBaseData*> notes;
  for (const NotePtr& note : levelData->boxes)
    if (note->note_tag == tag && (kind == -1 || kind == int(note->IsLongNote()))) notes.push_back(note.get());
  size_t most = 1;
  for (size_t i = 0; i < notes.size(); ++i) {
    size_t next = i + 1;
    while (next < notes.size() && notes[next]->start_time - notes[i]->start_time - notes[i]->length < gap)
      ++next;
    most = std::max(most, next - i);
  }
  return int(most) + 1;
}
