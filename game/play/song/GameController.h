#pragma once
// Runs the play of one song, from loading its stage to its end. Other modes build on it and replace single
// steps: these are virtual, and its own code always calls them that way.
//
// Where a `bool upward` or `secondRow` is asked for, it means the notes that run upwards, and their row of
// arrows; scenes with one row pay no heed to it.

#include <array>
#include <cmath>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Tween.h"
#include "game/catalogue/characters/Skills.h"
#include "game/catalogue/songs/Song.h"
#include "game/chart/ChartRecords.h"
#include "game/foundation/activity/PlayRecord.h"
#include "game/foundation/scene/SceneController.h"
#include "game/play/notes/HitEffects.h"
#include "game/play/notes/NoteField.h"
#include "game/play/rules/NoteClock.h"
#include "game/play/rules/SongRun.h"
#include "game/play/song/LaneTouches.h"
#include "game/play/song/StageCamera.h"

class Animator;
class BoxBase;
class BoxCollider;
class Camera;
class Character;
enum class CharacterRole : int;
class ComboTextEffect;
class GameUI;
class HealthBar;
class ImageAnimate;
class LevelData;
class MapData;
class MusicController;
class MusicTimeBar;
class NoteThemeData;
class Pool;
class SkillContainerController;
struct SelectedCharacter;
class TapAreaController;
class TextScoreBonusEffect;
class TouchEffect;
class VideoPlayer;
struct NoteEventItem;
struct Touch;

// PRE_GAME_OVER: the song is over, or the scene is being left. PAUSE_TUTORIAL: the music waits, touches still
// count.
NAMED_ENUM(GameState, PREPARING, PLAYING, PAUSE, GAME_OVER, PRE_GAME_OVER, PAUSE_TUTORIAL)

// What the stage plays before the song or after it.
struct StageAnimations {
  bool isDone = false;
  std::vector<Ref<SceneObject>> start;
  std::vector<Ref<SceneObject>> playing;
  RoutineHandle<> routine;
  std::function<void()> onDone;  // also when they are skipped
};

class GameController : public SceneController, public IAutoPlaySkillObject {
 public:
  static constexpr int order = -1;  // after the clock of the song, before its notes

  static inline Ref<GameController> THIS;
  static GameController* RunningSong();  // that of the scene, once its stage stands
  static inline bool notDie = false;     // for tests of a song
  static constexpr int SCORE_TOUCHED_PERFECT = Judge::kPerfectPoints;
  static constexpr int SCORE_TOUCHED_GOOD = Judge::kGoodPoints;
  static constexpr int SCORE_TOUCHED_COOL = Judge::kCoolPoints;
  static inline bool debugChangeCharacter = false;
  static inline int debugCharacterIndex = 0;

  // ---- The scene ----
  Ref<SceneObject> boxsContainer;  // of all notes; it moves, they don't
  Ref<SceneObject> boxSquarePrefab, boxSquareLongPrefab;
  Ref<SceneObject> touchEffectPrefab;
  std::vector<Ref<SceneObject>> defaulBoxPos;  // where each lane begins
  Ref<Camera> mainCamera;                      // notes and HUD
  Ref<Camera> mapCamera;                       // stage
  Ref<MusicController> musicController;
  Ref<SceneObject> bottom1Transform;  // the miss line
  Ref<SceneObject> topTransform;      // where notes come into view
  Ref<SceneObject> gDefaultTapArea;
  Ref<TextScoreBonusEffect> defaultTextScoreBonusEffect;
  Ref<SceneObject> background;  // the stage stands below it
  Ref<HealthBar> healthBar;
  Ref<MusicTimeBar> timeBar;
  Ref<GameUI> gameUI;
  Ref<SkillContainerController> skillContainer;
  bool isOpNoteSameWithPlayer = false;
  bool isNoteDownToUp = false;
  bool isTwoVeskerMode = false;
  Event<> onGameStart;

  // ---- The song ----
  std::string songID;
  Ref<MapData> mapData;
  GameState gameState = GameState::PREPARING;
  bool isLoadDone = false;
  bool isDataSwap = false;    // the chart has the sides the other way round
  bool isCustomSong = false;  // another time range, or other music
  std::string customMapId;    // of another song's stage; "default-map": none
  bool isUseCustomMap = false;
  bool isCountDownLoaded = false;
  bool isSongEnded = false;                   // after the first tutorial: home, without a result
  std::shared_ptr<SceneLoad> asyncSceneLoad;  // the next song

  bool isGameStarted = false;
  float gameSpeed = 1;
  float timeNoteDelay = 0;  // ms
  RoutineHandle<> countDownRoutine;
  std::vector<std::pair<Ref<Animator>, float>> pausedAnimators;  // and their speeds

  // ---- What it is made of ----
  SongRun run;          // score, hits and health
  NoteClock clock;      // of notes and music: speed, way, lead-in, what is due
  NoteField notes;      // on the screen, and the sides that they run to
  LaneTouches touches;  // fingers, and what they hold
  HitEffects effects;
  StageCamera camera{*this};
  StageAnimations animations;

  Event<Ref<BoxBase>> onTouchBox;
  Event<Ref<BoxBase>> onMissOrWrongTapBox;  // none for a tap on nothing

  void Wake() override;
  void Start() override;
  void Frame() override;
  void LateFrame() override;
  void Destroy() override;

  virtual void initGame(SongPtr song);
  virtual PlayRecordPtr CreatePlayRecord(const Song& song);
  PlayRecordPtr CurrentPlayRecord() const { return playRecord_; }
  void SetPlayRecord(PlayRecordPtr record) { playRecord_ = std::move(record); }
  void OnAudioOutputChanged();
  void OnAudioChangeConfirmed();

  // ================ Loading ================
  virtual Routine<> LoadGameRoutine(SongPtr song);
  void UnloadUnusedMapAssets();
  void OnDownloadSongFail(SongPtr song);
  virtual void OnMapLoaded(MapData& map);
  virtual void OnLoadDone();
  Routine<> PreloadVideosRoutine();
  virtual void ApplySwapCharacter(const Song& song);

  // ---- What the player has chosen. `source`: the song's own stage when another one takes its place ----
  virtual Routine<SongPtr> ReplaceMusicRoutine(SongPtr song);
  Routine<> LoadSingers(Ref<MapData> source);
  virtual Routine<> LoadMyPlayer(Ref<MapData> source);
  virtual Routine<> LoadGFPlayer(Ref<MapData> source);
  virtual Routine<> LoadOPPlayer(Ref<MapData> source);
  virtual Routine<> LoadSelectedResourcesRoutine();  // note skin and rows of arrows
  Routine<> LoadCustomTouchEffectRoutine();
  virtual Routine<> LoadCustomHealthBarRoutine(Ref<MapData> map);
  void LoadCustomCharacterHealthBar(Ref<Character> player, Ref<Character> opponent);
  Routine<> LoadCustomComboTextRoutine(Ref<MapData> map);
  Routine<> LoadComboTextEachTurnRoutine();
  Routine<> LoadCountDownRoutine(Ref<MapData> map);
  virtual void SetupCustomTimeBar();

  // ---- Difficulty and timing ----
  virtual void LoadConfig();
  void LoadNoteTimeDelayConfig();
  virtual void ApplyDifficultyConfig(DifficultyMode difficulty);
  void PrepareNoteSortingOrder(LevelData& chart);
  float GetSongSpeedFactor() const;  // of the difficulty
  float GetStartSpeed() const;

  // ---- Lanes and rows ----
  virtual void LoadTapAreaPositionConfig();
  virtual float CalculateTapAreaPositionY();
  void RefreshTapAreaPosition();
  virtual void SetPerfectAreaFromTapArea();
  virtual bool HasSecondTapArea() const { return isNoteDownToUp || isTwoVeskerMode; }
  virtual bool IsHasNoteDownToUp() const { return isNoteDownToUp || isTwoVeskerMode; }
  void CalculateDistanceMoving();
  void UpdateTimeMoving();
  Ref<SceneObject> GetBoxsContainer(bool upward) const {
    return notes.Side(upward).container ? notes.Side(upward).container : boxsContainer;
  }
  Vec3 GetBoxesContainerPosition(bool upward) const { return GetBoxsContainer(upward)->Position(); }
  virtual const std::vector<Ref<SceneObject>>& GetDefaultBoxPos(bool upward, bool /*isOpponent*/) const {
    return notes.Side(upward).lanes.empty() ? defaulBoxPos : notes.Side(upward).lanes;
  }
  virtual void ResetTapAreaLayer();
  virtual void ChangeTapArea(Ref<SceneObject> original);

  // ---- Beat and pools ----
  virtual void AddTick(MapData& map);
  void RemoveTick(MapData& map);
  std::shared_ptr<Pool> GetPool(const std::string& tag, bool isLong, Ref<SceneObject> original = nullptr);
  void PrewarmPools();

  // ================ Each frame ================
  void SpawnDueNotes();
  Ref<BoxBase> PlaceNote(NotePtr data, bool isShown);
  // ---- Where the clock has the notes ----
  float GetSpawnTimeOffset() const;  // from a note's time in the chart until it is to be hit
  float GetNoteHeight(float startTime, bool upward, bool isOpponent) const;  // in the container
  void MoveNoteContainer();                                                  // and that of the other side
  void LookBack(float seconds);  // notes stand where they stood then, until the next call

  // ---- Touches ----
  virtual void HandleTouch();
  static constexpr std::array<std::array<const char*, 2>, 4> laneKeys{
      {{"d", "left"}, {"f", "down"}, {"j", "up"}, {"k", "right"}}};
  virtual void BindLaneKeys();                     // they press the lanes
  virtual Vec3 GetLaneTouchPoint(int lane) const;  // where a finger would press it
  virtual int GetLanePress(float x) const;         // -1: none
  // A touch there is for the notes that run upwards.
  virtual bool IsOnUpperSide(Vec3) const { return isNoteDownToUp; }
  virtual bool IsPressLine(float x, float y) const;
  virtual Vec3 GetPerfectAreaPosition(bool upward) const;
  virtual Ref<SceneObject> GetPerfectArea(bool upward) const;
  virtual Vec3 ToJudgePoint(Vec3 point) const;
  // The first one is meant. `hold`: those that are held, else those that wait. Good until the next call.
  const std::vector<Ref<BoxBase>>& FindTouchedNotes(Vec3 point, bool hold);
  bool IsPointOnNote(Vec3 point, const BoxBase& note) const;
  bool IsPointNearNote(Vec3 point, const BoxBase& note) const;
  bool IsPointInColliders(const std::vector<Ref<BoxCollider>>& colliders, Vec3 point) const;
  virtual void PressNote(BoxBase& note, int finger, Vec3 point);
  void HoldNote(BoxBase& note, int finger, Vec3 point);
  void ReleaseNote(BoxBase& note, int finger);
  virtual void HandlePressWithoutNote(Vec3 point, const std::vector<Ref<BoxBase>>& pressed, bool slide);
  bool HasPlayerNoteBetweenLines() const;
  bool HasPassedUntouchedNote(bool upward) const;
  bool IsOnEndedHold(Vec3 point) const;
  virtual bool CanSlideToLane() const { return true; }
  float GetMultiTouchArea() const;

  // ---- Where a note is ----
  float LineOf(const BoxBase& note) const;  // the height at which it is hit
  bool isTriggerEnterTop(const BoxBase& note) const;
  bool isTriggerPerfect(BoxBase& note);  // and what happens then
  bool isTriggerEnterBottom1(const BoxBase& note) const;
  bool isTriggerExitBottom1(const BoxBase& note) const;
  bool IsBoxPassTouchArea(const BoxBase& note) const;  // it is missed
  bool IsBoxOverLine(const BoxBase& note, float margin) const;
  bool IsBoxTouchLine(const BoxBase& note) const;
  virtual void OnNoteReachPerfectLine(BoxBase& note);
  void countBoxPass(bool isPlayers);
  void countBoxInScreen() { ++notes.boxInScreenCount; }

  // ================ Hits and misses ================
  void HandleTouchedNote(BoxBase& note);
  TouchGrade GetTouchGrade(const BoxBase& note) const;
  virtual TouchGrade PlayBoxTouchedEffectText(BoxBase& note);
  void PlayBoxTouchedEffectTextByState(TouchGrade grade);
  int GetScoreTouchedBonus(TouchGrade grade) const;
  void AddScore(int points);
  virtual void updateScore(int total);
  virtual void OnTouchedBox(Ref<BoxBase> note);
  virtual void CheckAndShowComboInTurn(BoxBase& note);

  // ---- Health ----
  virtual void HandleTouchSuccessNote(BoxBase& note);
  void HandleEndTouchSuccessNote(BoxBase& note);          // of one that was held
  virtual void HandleMissNote(BoxBase& note);             // it has passed untouched
  virtual bool HealsByLongNotes() const { return true; }  // each note held to its end gives some health
  virtual void MissNote(int lane, int damage, const std::string& tag);
  virtual void MissPressButton(int lane, bool upward);  // a tap on nothing
  void ApplyMissDamage(int lane, int damage, const std::string& tag);
  void DecreaseHP(float amount, int floor);  // unless the player is protected
  virtual bool IsUnDying() const;
  void ResetHpReduceWhenMissNote(DifficultyMode difficulty);
  void ResetHPReduceWhenPressWrongNote(DifficultyMode difficulty);
  virtual void OnUpdateHealthBar();

  // ---- What shows of it ----
  virtual void PlayTouchAnim(int lane, bool secondRow);
  virtual void PlayTouchAnimMiss(int lane, bool secondRow);
  virtual void StartLoopTouchAnim(int lane, bool secondRow);
  virtual void StopLoopTouchAnime(int lane, bool secondRow);
  void StartLoopTouchEffect(int lane, bool secondRow);
  void StopLoopTouchEffect(int lane, bool secondRow);
  void addTouchEffect(BoxBase& note, Vec3 position, int lane, Ref<SceneObject> original, bool keep);
  virtual bool IsTouchEffectFlipped(const BoxBase& note) const;
  std::shared_ptr<Pool> GetTextEffectPool(Ref<TextScoreBonusEffect> original);
  virtual Ref<TextScoreBonusEffect> TakeTextEffect(Ref<TextScoreBonusEffect> original);
  std::vector<Ref<ImageAnimate>> GetListTouchEffect() const { return notes.first.listTouchEffect; }
  virtual bool IsOpNoteSameWithPlayer() const { return isOpNoteSameWithPlayer; }
  virtual void TruePressButton(bool isOpponent);
  void AutoPlay() override;
  void StopAutoPlay() override;

  // ================ The result ================
  float GetAccuracy() const { return run.Accuracy(); }  // in percent
  float GetPerfectPercent() const {
    return Judge::PerfectPercent(run.hits.perfectCount, run.totalPassedNoteCount);
  }
  int GetTopPercent() const { return run.TopPercent(); }  // 1 to 99
  std::string GetRatingFC() const { return Judge::ComboRating(run.hits); }
  void OnUpdateAccuracy();
  void FillPlayRecord();
  void FinishPlayRecord();  // fills it and tells the achievements
  virtual void PushFinishedGameActivity();
  virtual void PushGameOverActivity();
  virtual void WriteSongResult(GameResultType result);
  virtual void GrantCoinBonus(GameResultType result);
  virtual int ComputeCoinBonus(GameResultType result);
  virtual int GetDefaultCoinBonus(DifficultyMode difficulty) const;
  virtual void GrantGachaItemBonus(GameResultType result);
  void SubmitPlayerPP(GameResultType result);
  float GetHellSpeedRate() const;

  // ================ The course of the song ================
  bool isPlaying() const { return gameState == GameState::PLAYING; }
  bool isPreparing() const { return gameState == GameState::PREPARING; }
  bool IsOver() const { return gameState == GameState::GAME_OVER || gameState == GameState::PRE_GAME_OVER; }
  // Once the music and the start animations are ready; `force` doesn't wait for the music.
  void startGame(bool force = false);
  void BeginCountDown(bool isPause);  // in place of one that runs
  virtual Routine<> IntroZoomRoutine();
  void OnPlayStarted();
  virtual void PauseGame();
  virtual void ResumeGame();
  void PauseTutorial();
  void ResumeTutorial();
  void ResetPlay();
  void ClearNotes(bool destroy);
  void replay();
  bool changeGameSpeed(float speed);
  void StartSlowMotion();
  void FinishSlowMotion();
  void SetSlowMotionInTime(float seconds);

  // ---- Animations before and after ----
  virtual void PlayStartAnimations();
  Routine<> StartAnimationRoutine();
  virtual void OnStartAnimationsDone();
  void ClearStoryAnimations();
  Routine<> PlayMapAnimationRoutine(Ref<SceneObject> animation);
  virtual void SkipAnimation();
  void SkipAnimationOld();  // all at once

  // ---- Out of health ----
  virtual void PreGameOver();
  void ShowPreGameOverOffer();
  void OnPreGameOverDone();
  virtual void StartLoseRoad();
  Routine<> LoseAnimationRoutine();
  void FinishLose();
  virtual void ShowGameOver();
  void CheckAndShowRevivalPopup();
  virtual void Revival(bool half);
  void ContinueAfterRevival();
  void ResumeGameAndGetReward();  // after a tap on a banner
  void ContinueAfterReward();
  virtual void gameOver();
  void LogSongFail();

  // ---- The end, and on to the next ----
  void EndSong();
  Routine<> EndAnimationRoutine();
  virtual void KeepWin();  // at once: the game may be closed during the stage's last words
  void FinishWin();
  virtual void ShowWinResult();
  virtual void GoToResultScreen(GameResultType result);
  virtual void NextLevel();
  void SkipTutorial();  // leads on like a victory, but earns nothing
  void OnBtnNextClick();
  void OnBtnClearWeekClick();
  void LogSongComplete();
  void ReplayLevel();
  void PreviousLevel();
  Routine<> ReloadRoutine();
  void StartLoadNextLevel();
  void NextLevelCorFinish();  // lets the loaded scene in
  void GoToHome() override;
  virtual Routine<> GoToHomeRoutine();
  void ReloadScene() override;

  // ================ Time and speed ================
  virtual void SkipTime(float seconds);
  void SeekToTime(float seconds);
  void RollBackSong(float seconds);    // music and notes; a lead-in follows
  void GoToLine(const BoxBase& note);  // music and notes, to the moment when it is to be hit
  void ChangeScrollSpeed(float multiplier, float duration);
  void AddScrollSpeed(float add, float duration);
  void ChangeSpeed(float speed);
  void resetSpeed();
  float GetSpeedRate() const;
  void RelayoutNotes();

  // ================ Stage and cameras ================
  void HandleEvent(const NoteEventItem& event);  // of the chart
  virtual void FocusCharacter(Ref<Character> character);
  void CheckFocusCharacterChange(BoxBase& note);
  void LockFocusCharacter();
  void UnlockFocusCharacter();
  void FocusObject(Ref<SceneObject> object) { camera.FocusObject(object); }
  float KeepInSight(float x) const;
  virtual void FitCamerasToScreen();  // also again, when the window has another shape
  virtual Vec2 GetFocusPoint(const Ref<Character>& character) const;  // y 0: the height stays
  virtual void OnScreenSizeChanged(float oldSize, float newSize);
  virtual void LayoutMap();
  virtual void UpdateTapAreaPosition(float duration);
  float HeightOfRow() const { return notes.first.tapAreaPositionY * RowRatio(); }  // on this screen
  virtual float RowRatio() const;
  float BannerHeight() const;  // in units of the world; 0: there is none
  void UpdateBoxPosition(float distance);
  virtual void SetTapAreaTransparent();
  void DisableTouchAndMissNoteEvents();

  // ================ For developers ================
  void DebugGameOver();
  void DebugSkipTime(float seconds);
  static void DebugSkipTimeStatic(float seconds);
  void DebugSkipToNextEvent();
  virtual void DebugNextGame(int index);
  void DebugFreePlayGame();
  void DebugNoteUpGame();
  void DebugShootingGame();
  void DebugLandscapeGame();
  void DebugTwoVeskerGame();
  void DebugSwapCharacter();
  void DebugChangeCharacter();

  FIELDS_OF(SceneController, boxsContainer, boxSquarePrefab, boxSquareLongPrefab, touchEffectPrefab,
            defaulBoxPos, mainCamera, mapCamera, musicController, bottom1Transform, topTransform,
            gDefaultTapArea, defaultTextScoreBonusEffect, background, healthBar, timeBar, gameUI,
            skillContainer, isOpNoteSameWithPlayer, isNoteDownToUp, isTwoVeskerMode, onGameStart)
  ACTIONS_OF(SceneController, PauseGame, ResumeGame, PauseTutorial, ResumeTutorial, SkipAnimation,
             OnBtnNextClick, OnBtnClearWeekClick, SkipTutorial, PreviousLevel, ReplayLevel,
             StartLoadNextLevel, NextLevel, gameOver, Revival, StartSlowMotion, FinishSlowMotion,
             SetSlowMotionInTime, SkipTime, ChangeSpeed, resetSpeed, FocusCharacter, FocusObject,
             LockFocusCharacter, UnlockFocusCharacter, ChangeTapArea, DebugGameOver, DebugSkipTime,
             DebugSkipToNextEvent, DebugNextGame, DebugFreePlayGame, DebugNoteUpGame, DebugShootingGame,
             DebugLandscapeGame, DebugTwoVeskerGame, DebugSwapCharacter, DebugChangeCharacter)

 protected:
  static constexpr float kStageWidth = 14;  // as they are drawn

  void BeginRun(const Song& song);  // its record, who plays, and places for notes
  // `drawnAspect`: of the screen that the scene was made for. `widestStage`: how much of it is ever shown.
  void FitCameras(float drawnAspect, float zoomOut, float widestStage = kStageWidth);
  void SpreadSingers(float spread);  // 1: they stand as the stage has them
  float SingersSpread() const;
  void KeepCompanionInSight();
  float FootOfTop() const;
  void BindKey(const char* key, std::function<Vec3()> place);  // to a touch there
  virtual void MoveArrows(int lane, bool secondRow, NoteSide::Move move);
  Vec3 DrawnPlace(const TextScoreBonusEffect& judgement) const;

 private:
  void PlayFrame();
  void SpawnNote(NotePtr note);
  void PlaceContainer(bool upward);
  bool IsOpponentNoteShown(float start) const;
  SceneObject* TakeNoteObject(const BoxBaseData& note);
  Vec3 PlaceOfJudgement() const;
  void ShowGrade(TouchGrade grade, Ref<TextScoreBonusEffect> original, const std::string& timing);
  bool IsTakingTouches() const;
  void JudgeTouch(const Touch& touch, bool isGoingOn);
  void Press(int finger, Vec3 point, bool slide);
  void Hold(int finger, Vec3 point);
  // ---- Loading ----
  Routine<> OfferWayOutRoutine();
  Routine<> LoadStageRoutine(SongPtr song);
  Routine<Ref<MapData>> ReplaceStageRoutine();
  void ShowStage();
  void GetReady();
  void ListenToChartEvents();
  void ShowSkills();
  void LogLoadTime(const std::string& what) const;
  void UseNoteTheme(const NoteThemeData& theme);
  void UseNotesOfStage();
  void UseNoteColors();
  Ref<SceneObject> MakeRow(const Ref<SceneObject>& original, float y);
  Ref<SceneObject> UseRow(const Ref<SceneObject>& row, float y);
  void ReplaceRow(Ref<SceneObject>& row, Ref<SceneObject> replacement);
  Routine<> LoadCharacter(CharacterRole role, SelectedCharacter choice, Ref<MapData> source);
  void TakeOver(CharacterRole role, Ref<Character> ofSong);

  // ---- The course of the song ----
  Routine<> CountDownRoutine(bool isPause);
  void Halt(GameState state);
  void PauseVideos();
  void WakeAnimators();
  void RemoveMissedNotes();
  void RollBackPlay();
  void EnterSong(SongPtr next);
  Routine<> EnterSongRoutine(SongPtr next);
  void Reload(const SongPtr& song);
  void PlayAgainAs(GameMode mode);
  std::string StatisticsName() const;
  bool ShouldRecommendLatency() const;

  // ---- Animations of the stage ----
  void PlayAnimationOfPack(const std::string& id);
  void AddStageAnimation(std::vector<Ref<SceneObject>>& list, const std::string& path);
  Routine<> PlayAnimationsRoutine(std::vector<Ref<SceneObject>> animations);
  Routine<> PlayVideoRoutine(Ref<VideoPlayer> video);
  Routine<> LastAnimationsRoutine();
  Routine<> FinishAnimationsRoutine();

  // ---- Stage and cameras ----
  void SetStageLayer();
  void FollowWindow();
  void PlacePinned();
  void PlaceComboOfTurn();
  void PlayCharacterAnimation(const std::string& animation, const std::string& who);
  void ChangeCharacter(const std::string& who, const std::string& text);
  void ShowLyric(const NoteEventItem& event);

  void SlideSpeed(float speed, float duration);
  float JumpTo(float time);  // within the song; returns the time
  void ReplayStage(float time);
  float sinceEvent_ = 0;  // how long ago an event was that only happens now, after a jump

  PlayRecordPtr playRecord_ = std::make_shared<PlayRecord>();
  RoutineHandle<> loadingRoutine_;
  int bannerListener_ = 0, audioListener_ = 0;
};
