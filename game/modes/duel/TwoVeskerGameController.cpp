/*
 * Runs a song for two players on one screen, one with the lower row of notes and one with the
 * upper, which is turned round. Once the base has loaded the song, a round with the statistics of
 * both is made. Hits and misses then go to the player whose row it is, while a shared run counts
 * them together. At the end the round decides the result and is left in DataTransaction. Touches
 * and misses use currentRound without a check, so BeginRound has to come before them.
 */
#include "game/modes/duel/TwoVeskerGameController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/services/Phone.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/TwoVeskerHealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/LevelData.h"
#include "game/singers/CharacterGif.h"
#include "game/stage/maps/MapData.h"

REGISTER(TwoVeskerGameController);

static bool HasBanner() { return GameConfig::ENABLE_BANNER_IN_TWO_VESKER >= 1; }
// True gives myPlayer the lower row, false the upper one. BeginRound passes 1 for whoever has the
// lower row.
static bool IsFirstSingingPlayer() { return LevelController::ins->isSelectPlayer1; }

void TwoVeskerGameController::Wake() {
  GameController::Wake();
  notes.first.late = notes.second.late = Judge::Late::Both;
  notes.first.takesOpponents = notes.second.takesOpponents = true;
  notes.second.container = boxsContainer2;
  notes.second.lanes = defaulBoxPos2;
}

PlayRecordPtr TwoVeskerGameController::CreatePlayRecord(const Song& song) {
  return std::make_shared<TwoPlayerPlayRecord>(song.id, song.week, song.weekId,
                                               LevelController::ins->gameDifficultMode);
}

// ---- Loading -----------------------------------------------------------------------------------------

void TwoVeskerGameController::LoadConfig() {
  GameController::LoadConfig();
  // Set after the base has loaded its config, so that this speed is the one that stays.
  clock.baseBoxSpeed =
      GameConfig::TWO_VESKER_DEFAULT_BOX_SPEED;  // notes are in sight for half the screen only
}

// The bar between the players is the same on every stage.
Routine<> TwoVeskerGameController::LoadCustomHealthBarRoutine(Ref<MapData>) { co_await NextFrame(); }

Routine<> TwoVeskerGameController::LoadGameRoutine(SongPtr song) {
  co_await GameController::LoadGameRoutine(song);
  // The round reads the level and the map, so it is begun only if the base got to the end of its
  // loading.
  if (isLoadDone) BeginRound();
}

void TwoVeskerGameController::BeginRound() {
  const ChartNoteTotals totals = ChartNoteTotals::Of(*musicController->levelData);
  // Two swaps cancel out: with both flags set, myPlayer keeps the player's notes. With just one
  // set, myPlayer gets the opponent's totals and multiplier, and the other singer gets the
  // player's.
  const bool isSwapped = LevelController::ins->isSwapCharacter != isDataSwap;
  const auto statisticsOf = [&](const Ref<Character>& singer, bool isPlayer) {
    const bool hasPlayersNotes = isPlayer != isSwapped;
    return PlayStatistics(isPlayer == IsFirstSingingPlayer() ? 1 : 2,
                          hasPlayersNotes ? totals.playerUnits : totals.opponentUnits,
                          hasPlayersNotes ? totals.playerNotes : totals.opponentNotes,
                          singer ? singer->icon : nullptr,
                          hasPlayersNotes ? totals.playerMultiplier : totals.opponentMultiplier);
  };
  currentRound = std::make_shared<TwoPlayerRound>(
      TwoPlayerRound{statisticsOf(mapData->myPlayer, true), statisticsOf(mapData->opPlayer, false)});
  // Only a CharacterGif has faces to add, so the list may get fewer than two entries, and an index
  // in it doesn't tell whose they are.
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer})
    if (const auto* gif = dynamic_cast<const CharacterGif*>(singer.Get()))
      currentRound->faces.push_back(gif->faces);
  if (auto* bar = dynamic_cast<TwoVeskerHealthBar*>(healthBar.Get()))
    bar->UpdateScoreRatioText(currentRound->firstPlayer.scoreMultiplier,
                              currentRound->secondPlayer.scoreMultiplier);
  UpdateRoundHealthBar();
}

// ---- Rows, and how they fit the screen ---------------------------------------------------------------

float TwoVeskerGameController::CalculateTapAreaPositionY() {
  return -(HasBanner() ? GameConfig::TWO_VESKER_HAS_BANNER_LINE_POS_Y : GameConfig::TWO_VESKER_LINE_POS_Y);
}

// The second row mirrors the first about the middle: a configured 4 puts them at -4 and 4. Both
// follow the banner setting, since only the first is calculated.
void TwoVeskerGameController::LoadTapAreaPositionConfig() {
  notes.first.tapAreaPositionY = CalculateTapAreaPositionY();
  notes.second.tapAreaPositionY = -notes.first.tapAreaPositionY;
}

void TwoVeskerGameController::ResetTapAreaLayer() {
  GameController::ResetTapAreaLayer();
  notes.second.tTapArea->SetLocalAngles({0, 0, 180});
  for (const NoteSide* side : {&notes.first, &notes.second}) {
    auto* row = side->tTapArea->Get<TapAreaController>();
    if (!row) continue;
    row->PrepareSortingOrderLayer();
    // The offset makes up the difference to a fixed layer: from 40 it is 59, which gives 99. The
    // second layer ends at 98, one lower, whatever both were before.
    row->ChangeSortingOrderLayer1ByOffset(99 - row->SortingOrderLayer1());
    row->ChangeSortingOrderLayer2ByOffset(98 - row->SortingOrderLayer2());
  }
}

// However wide it is, notes are in sight as long as on a phone; there is only more of the stage beside them.
void TwoVeskerGameController::FitCamerasToScreen() {
  // Half the visible height is stage / 2 / aspect. At 16 to 9 that is 5.5 / 1.78, about 3.09, so
  // the centre could be as high as 1.14 with the feet still in sight, and kMiddle stands. Only
  // where kStageWidth stops the stage from growing can a wider window pull the centre below it.
  // The clamp needs kStageWidth to be no less than kStage.
  constexpr float kPhone = 9 / 16.f, kStage = 11, kMiddle = 0.85f, kFeet = -1.95f;
  const float aspect = mainCamera->Aspect();
  // Were the singers larger in windows wider than 16 to 9, the bar would lie across their faces.
  const float stage = std::clamp(kStage * aspect * 9 / 16, kStage, kStageWidth);
  const float lowest = kFeet + stage / 2 / aspect;
  mapCamera->Object()->SetPosition({0, std::min(kMiddle, lowest)});  // the singers' feet stay in sight
  // Narrow screens take the base's fit, but only after the map camera has been placed, which is
  // done for every aspect.
  if (aspect <= kPhone) return GameController::FitCamerasToScreen();
  FitCameras(aspect, 1, stage);
  SpreadSingers(SingersSpread());
}

void TwoVeskerGameController::OnScreenSizeChanged(float oldSize, float newSize) {
  GameController::OnScreenSizeChanged(oldSize, newSize);
  // From 5 to 6 everything grows by 1.2. The factors build on what is already there, so oldSize
  // has to be the size last applied, and not zero.
  const float ratio = newSize / oldSize;
  bottom2Transform->SetLocalPosition(bottom2Transform->LocalPosition() * ratio);
  // Read after the move, since the exit is the height in the world where the object now stands.
  notes.second.exit = bottom2Transform->Position().y;
  spriteMask->SetLocalScale(spriteMask->LocalScale() * ratio);
  spriteMask->SetLocalPosition(spriteMask->LocalPosition() * ratio);
}

// ---- Touches -----------------------------------------------------------------------------------------

// Those that play the lanes alone are shared out. From left to right, wherever a lane is on the screen.
void TwoVeskerGameController::BindLaneKeys() {
  static constexpr const char *lower[] = {"d", "f", "j", "k"}, *upper[] = {"left", "down", "up", "right"};
  const auto bind = [this](const char* key, const std::vector<Ref<SceneObject>>& lanes, size_t lane,
                           bool upward) {
    // The point is worked out when it is asked for, not while binding, so a key still meets its
    // lane after the rows have moved.
    BindKey(key, [this, start = lanes[lane], upward] {
      return Vec3(start->Position().x, GetPerfectAreaPosition(upward).y);
    });
  };
  // The upper row is counted from its end: with four lanes, "left" gets index 3 and "right" index
  // 0. There are keys for four lanes at most, and the second row needs as many lanes as the first.
  for (size_t i = 0; i < defaulBoxPos.size(); ++i) {
    bind(lower[i], defaulBoxPos, i, false);
    bind(upper[i], defaulBoxPos2, defaulBoxPos2.size() - 1 - i, true);
  }
}

// Takes the lane nearest in x within the row on the point's side, so a touch between lanes still
// belongs to one: with lanes at 0 and 2, a touch at 1.4 gives the second. At equal distance the
// earlier in the list wins.
int TwoVeskerGameController::LaneAt(Vec3 point) const {
  const auto& lanes = GetDefaultBoxPos(IsOnUpperSide(point), false);
  const auto distance = [point](const Ref<SceneObject>& lane) {
    return std::abs(lane->Position().x - point.x);
  };
  return int(std::ranges::min_element(lanes, {}, distance) - lanes.begin());
}

// What one player hits doesn't excuse the other.
void TwoVeskerGameController::HandlePressWithoutNote(Vec3 point, const std::vector<Ref<BoxBase>>& pressed,
                                                     bool slide) {
  if (slide) return;  // down before the song went on
  const bool upward = IsOnUpperSide(point);
  const bool hasHit = std::ranges::any_of(
      pressed, [upward](const Ref<BoxBase>& note) { return note->isNoteDownToUp == upward; });
  // An empty press is forgiven for a hit on the same side, for an untouched note that has passed
  // there, or on a hold that has ended. Otherwise it costs a miss in the nearest lane.
  if (!hasHit && !HasPassedUntouchedNote(upward) && !IsOnEndedHold(point))
    MissPressButton(LaneAt(point), upward);
}

// ---- Hits and misses ---------------------------------------------------------------------------------

PlayStatistics& TwoVeskerGameController::PlayerOf(bool upward) {
  // The lower row is firstPlayer's while IsFirstSingingPlayer() holds, otherwise the upper one is.
  // Miss() chooses the singer by the same test, so the two have to change together, or one
  // player's miss would show on the other's singer.
  return upward == IsFirstSingingPlayer() ? currentRound->secondPlayer : currentRound->firstPlayer;
}

void TwoVeskerGameController::HandleTouchSuccessNote(BoxBase& note) {
  const bool upward = note.isNoteDownToUp;
  touches.lastTouchedBox = &note;
  if (!note.isMustTouch) {  // it was to be let past
    PlayBoxTouchedEffectTextByState(note, TouchGrade::BAD, upward, 0);
    return Miss(note.lane, upward);
  }
  PlayStatistics& player = PlayerOf(upward);
  note.touchGrade = GetTouchGrade(note);
  // Registered before the text is shown, so that the combo in it already takes this hit into
  // account.
  player.RegisterHit(note.TotalTouchedNotes(), note.touchGrade);
  run.Hit(note.touchGrade);  // the record of the play is about both of them
  PlayBoxTouchedEffectTextByState(note, note.touchGrade, upward, player.combo);
  if (note.touchGrade == TouchGrade::PERFECT)
    addTouchEffect(note, {note.boxPosition().x, LineOf(note)}, note.lane, note.touchEffPrefab, true);
  UpdateRoundHealthBar();
}

void TwoVeskerGameController::PlayBoxTouchedEffectTextByState(BoxBase& note, TouchGrade grade, bool upward,
                                                              int combo) {
  // Each side has its own slot, so a new word ends only the one before it in the same row, not the
  // other player's.
  Ref<TextScoreBonusEffect>& shown = shownGrades_[upward];
  if (shown) shown->Finish();  // words on top of each other can't be read
  shown = TakeTextEffect(note.textScoreBonusEffectPrefab);
  if (!shown) return;
  constexpr float kBeyondRow = 1.2f;  // before it are notes, and on it arrows
  constexpr float kHalfWord = 0.3f;
  // Keeps the lower word above the banner and the screen's edge: a banner of 1 and a camera size
  // of 5 give -3.7, so for a line at -3 the word moves up from -4.2 to -3.7.
  const float lowest = BannerHeight() - camera.defaultMainCameraSize + kHalfWord;
  shown->Object()->SetPosition({0, std::max(LineOf(note) + (upward ? kBeyondRow : -kBeyondRow), lowest)});
  // Minus one on both axes is half a turn: the word stands upright for the player at the upper
  // end.
  shown->Object()->SetLocalScale(upward ? Vec3(-1, -1, 1) : Vec3(1, 1, 1));
  shown->PlayEffectByState(grade, std::to_string(combo), "", ++effects.touchTextOrder);
}

// A note that went by turns the volume down as well as counting as a miss. A press on nothing goes
// through MissPressButton() and leaves the volume as it is.
void TwoVeskerGameController::HandleMissNote(BoxBase& note) {
  musicController->musicPlayer->SetVolume(true, 0);  // until somebody hits again
  Miss(note.lane, note.isNoteDownToUp);
}

void TwoVeskerGameController::MissPressButton(int lane, bool upward) {
  PlayTouchAnim(lane, upward);
  Miss(lane, upward);
}

// The common end of a note touched that shouldn't be, a note let by and a press on nothing. It
// charges the row's player and the shared run, then lets that player's singer show it.
void TwoVeskerGameController::Miss(int lane, bool upward) {
  PlayerOf(upward).RegisterMiss();
  run.Miss();
  const Ref<Character> singer = upward == IsFirstSingingPlayer() ? mapData->opPlayer : mapData->myPlayer;
  if (singer) singer->MissNote(lane);
  UpdateRoundHealthBar();
}

void TwoVeskerGameController::TruePressButton(bool isOpponent) {
  GameController::TruePressButton(isOpponent);
  if (isOpponent) Phone::Vibrate(Pulse::Medium);
}

void TwoVeskerGameController::UpdateRoundHealthBar() {
  // The run carries the better of the two scores, not their sum: 300 and 450 give 450.
  run.score = std::max(currentRound->firstPlayer.score, currentRound->secondPlayer.score);
  if (auto* bar = dynamic_cast<TwoVeskerHealthBar*>(healthBar.Get())) bar->UpdateBar(*currentRound);
}

bool TwoVeskerGameController::IsTouchEffectFlipped(const BoxBase& note) const { return note.isNoteDownToUp; }

void TwoVeskerGameController::MoveArrows(int lane, bool upward, NoteSide::Move move) {
  notes.Side(upward).MoveArrow(lane, move);
}

// ---- Whom the camera looks at ------------------------------------------------------------------------

// Whoever sings, or as soon as a part is over, whoever is next.
void TwoVeskerGameController::OnNoteReachPerfectLine(BoxBase& note) {
  if (note.isTriggerPerfect) return;
  const float now = float(Time::sinceSceneLoad);
  const bool isDue = now - camera.lastFocusChangeTime > GameConfig::TWO_VESKER_MIN_TIME_CHANGE_FOCUS;
  const auto lookAt = [&](bool isOpponent) {
    const auto singers = isOpponent ? mapData->GetOpPlayer(note.noteTag) : mapData->GetMyPlayer(note.noteTag);
    camera.isFocusOnOpponent = isOpponent;
    // Stamped at every look, even at a side already in view, so the minimum wait starts anew each
    // time.
    camera.lastFocusChangeTime = now;
    FocusCharacter(singers.empty() ? nullptr : singers[0]);
  };
  const BoxBase* next = note.nextBox.Get();
  // The pause is measured as the distance between the notes, not in seconds: half a second at a
  // speed of 8 is 4 units. The same pause can therefore be long enough in a fast song and too
  // short in a slow one.
  const bool isPartOver = next && next->isOpponent != note.isOpponent &&
                          (next->noteStartTime - note.noteStartTime) * clock.boxSpeed >
                              GameConfig::TWO_VESKER_MIN_DIS_CHANGE_FOCUS;
  // The first note sets the view without waiting for the minimum time. It too looks to the side of
  // the note after it, and to its own only if there is none.
  if (!note.previousBox || (isPartOver && isDue)) {
    lookAt(next ? next->isOpponent : note.isOpponent);
  } else if (note.isOpponent != camera.isFocusOnOpponent && isDue) {
    lookAt(note.isOpponent);
  }
  note.OnTriggerPerfect();
}

// ---- The course of the song --------------------------------------------------------------------------

void TwoVeskerGameController::OnStartAnimationsDone() {
  GameController::OnStartAnimationsDone();
  if (AdsManager::ins)
    HasBanner() ? AdsManager::ins->showBannerView() : AdsManager::ins->hideBannerView(true);
  if (BannerArea::ins) HasBanner() ? BannerArea::ins->Show() : BannerArea::ins->Hide();
}

void TwoVeskerGameController::ResumeGame() {
  GameController::ResumeGame();
  if (AdsManager::ins) AdsManager::ins->hideBannerView(!HasBanner());
}

// There is nothing to keep, but the stage has to know who cheers: its last scenes are about its own player.
void TwoVeskerGameController::KeepWin() {
  // The result has to be decided before it is read. A win of the first player leaves the closing
  // scenes as they are, a win of the second replaces them with those for a loss, and a draw leaves
  // none.
  currentRound->DecideResult();
  if (currentRound->result == TwoPlayerOutcome::SecondPlayerWin)
    mapData->listEndAnimation = mapData->listLoseAnimation;
  if (currentRound->result == TwoPlayerOutcome::Draw) mapData->listEndAnimation.clear();
}

void TwoVeskerGameController::ShowWinResult() {
  if (CurrentPlayRecord()->GetPressedLaneCount() > 0) FinishPlayRecord();  // or nobody has played
  // Handed over before the base goes on, so the round is already there when the result screen is
  // opened.
  DataTransaction::Instance()->twoVeskerGamePlay = currentRound;
  GameController::ShowWinResult();
}

void TwoVeskerGameController::GoToResultScreen(GameResultType result) {
  // Written while this scene is still there, before the next one is loaded.
  WriteSongResult(result);
  LoadScene(SCENE_TWO_VESKER_GAME_RESULT);
}

void TwoVeskerGameController::OnReplayButtonClicked() {
  Time::scale = 1;                           // it was paused
  SceneLoading::Instance()->StartLoading();  // at once: another tap would be for the play that ends
  AudioManager2::Instance()->StopBGM();
  LoadScene(SCENE_GAME_TWO_VESKER);
}
