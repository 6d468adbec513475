// Hits and misses: grades, score, combo and health.

#include "engine/core/Numbers.h"
#include "game/basis/ByDifficulty.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/ComboTextEffect.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/over/PreGameOverController.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/rules/Judge.h"
#include "game/play/song/EventHandler.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/stage/lucky/LuckyItemManager.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/ValueBands.h"

namespace {

// True means that the stage has taken the note over, and the caller then leaves out its own
// healing or damage. Without an EventHandler nothing is taken.
bool IsTakenByStage(EventKind kind, const BoxBase& note) {
  return EventHandler::ins &&
         EventHandler::ins->HandleEvent(kind, {note.animIndex, note.noteTag, !note.isOpponent});
}

std::vector<Ref<Character>> SingersOf(const BoxBase& note, MapData* stage) {
  if (!stage) return {};
  auto singers = stage->GetPlayers(*note.boxBaseData);
  std::erase(singers, nullptr);  // a stage may do without one
  return singers;
}

}  // namespace

// ---- What notes tell of: a touch, the end of a hold, a miss ------------------------------------------

// All that a hit is worth: its grade, health and points. Those of a hold come at its end.
void GameController::HandleTouchedNote(BoxBase& note) {
  TruePressButton(note.isOpponent);
  // A note taken by the stage neither heals nor hurts here, but it still goes through the grading,
  // singing and scoring below.
  if (!IsTakenByStage(EventKind::TOUCHED_NOTE, note)) {
    HandleTouchSuccessNote(note);
  } else if (PreGameOverController* end = PreGameOverController::Instance.Get()) {
    end->gameOverReason = GameOverReason::HURT_NOTE;
    end->touchNoteTarget = &note;
  }
  // isGraded lets a note be graded just once, however often it is touched. In two vesker mode
  // nothing is graded here.
  if (!isTwoVeskerMode && !note.isOpponent && !note.isGraded) {
    run.turn = note.boxBaseData->turnIndex;
    note.touchGrade = PlayBoxTouchedEffectText(note);
    note.isGraded = true;
    if (note.touchGrade == TouchGrade::PERFECT) note.PlayTouchEffect(true);
    OnUpdateAccuracy();
  }

  const bool isLong = note.IsLongNote();
  // A hold starts singing and a looped touch animation that HandleEndTouchSuccessNote has to end.
  for (const Ref<Character>& singer : SingersOf(note, mapData.Get()))
    isLong ? singer->SingLongStart(note.animIndex) : singer->Sing(note.animIndex);
  if (!note.isOpponent || isTwoVeskerMode)
    isLong ? StartLoopTouchAnim(note.lane, note.isNoteDownToUp)
           : PlayTouchAnim(note.lane, note.isNoteDownToUp);
  if (!note.isOpponent && !isLong) AddScore(note.calculateScore());
  OnTouchedBox(&note);
}

// Ends what HandleTouchedNote started for a hold, then gives points and health, for the player's
// notes only.
void GameController::HandleEndTouchSuccessNote(BoxBase& note) {
  if (!note.isOpponent || isTwoVeskerMode) StopLoopTouchAnime(note.lane, note.isNoteDownToUp);
  for (const Ref<Character>& singer : SingersOf(note, mapData.Get())) singer->SingLongEnd(note.animIndex);
  if (note.isOpponent) return;
  AddScore(note.calculateScore());
  // One point of health is normally given at the touch, so 1 is taken off. If a hold is worth 4
  // and the ratio is 1.5, 3 * 1.5 = 4.5 is cut to 4; the minus sign turns Decrease into healing.
  const int healing = Judge::HealthOfHold(note.maxHoldDistance) - 1;
  if (healing > 0 && HealsByLongNotes())
    healthBar->Decrease(-float(TruncToInt(run.health.hpBonusByLongNoteRatio * healing)),
                        mapData->minHPRemainWhenEnemyDamage);
}

void GameController::HandleMissNote(BoxBase& note) {
  // The opponent's notes are ruled out before the stage is asked, so they raise no miss event.
  if (note.isOpponent || IsTakenByStage(EventKind::MISS_NOTE, note)) return;
  run.turn = note.boxBaseData->turnIndex;
  int damage = note.IsLongNote() ? Judge::HealthOfHold(note.sizeY) : 1;
  const float ofStage = run.health.damageReceivedWhenMissNote;
  // A positive value set for the run replaces the note's own damage, whatever its length, and is
  // cut to a whole number: 2.7 takes 2. Otherwise a plain note takes 1 and a hold takes damage by
  // its size.
  if (ofStage > 0) damage = TruncToInt(ofStage);
  MissNote(note.lane, damage, note.noteTag);
  if (PreGameOverController::Instance) PreGameOverController::Instance->missNoteTarget = &note;
  note.onMiss.Invoke();
}

// ---- Grades and points -------------------------------------------------------------------------------

TouchGrade GameController::GetTouchGrade(const BoxBase& note) const {
  const float line = GetPerfectAreaPosition(note.isNoteDownToUp).y;
  return Judge::Grade(note.boxPosition().y, line, GetMultiTouchArea());
}

void GameController::ShowGrade(TouchGrade grade, Ref<TextScoreBonusEffect> original,
                               const std::string& timing) {
  if (effects.shownGrade) effects.shownGrade->Finish();  // words on top of each other can't be read
  effects.shownGrade = TakeTextEffect(original);
  if (effects.shownGrade)
    effects.shownGrade->PlayEffectByState(grade, std::to_string(run.comboInRow), timing,
                                          ++effects.touchTextOrder);
}

TouchGrade GameController::PlayBoxTouchedEffectText(BoxBase& note) {
  const TouchGrade grade = GetTouchGrade(note);
  // Counted before ShowGrade, which prints run.comboInRow, so the number on screen is read after
  // this hit.
  run.Hit(grade);
  const float late = clock.Position() - note.noteStartTime - GetSpawnTimeOffset();
  // Seconds become milliseconds with two decimals, the rest cut off: 0.0123456 gives 1234, then
  // 12.34ms. A touch before the due time comes out negative.
  ShowGrade(grade, note.textScoreBonusEffectPrefab, ToText(float(TruncToInt(late * 100000)) / 100) + "ms");
  return grade;
}

void GameController::PlayBoxTouchedEffectTextByState(TouchGrade grade) {
  run.Hit(grade);
  ShowGrade(grade, nullptr, "");
}

int GameController::GetScoreTouchedBonus(TouchGrade grade) const {
  return Judge::Bonus(grade, run.comboInRow);
}

// A boost from lucky items is applied before the points are added, and the product is cut: 25
// points with a boost of 1.5 add 37.
void GameController::AddScore(int points) {
  if (LuckyItemManager::ins) points = TruncToInt(LuckyItemManager::ins->GetScoreBoost() * points);
  updateScore(run.score + points);
}

// Takes the new total, not the points to add. In a play not for real the score and its display
// stay as they are.
void GameController::updateScore(int total) {
  if (!LevelController::ins->IsPlayedForReal()) return;
  run.score = total;
  gameUI->UpdateScoreInfo();
}

void GameController::OnTouchedBox(Ref<BoxBase> note) {
  if (note) onTouchBox.Invoke(note);
}

void GameController::CheckAndShowComboInTurn(BoxBase& note) {
  if (!GameConfig::SHOW_COMBO_IN_TURN_ENABLE || !effects.comboTextEffectEachTurn || note.isOpponent) return;
  // CountInTurn has to be told of each of the player's notes, touched or not, so it stands before
  // the check for the last note of the turn.
  const int combo = run.CountInTurn(note.boxBaseData->turnIndex, note.isTouched);
  if (combo == 0 || !note.boxBaseData->isLastNoteOfTurn) return;
  effects.comboTextEffectEachTurn->ShowComboText(combo);
  if (const Ref<Character> player = mapData->CurrentMyPlayer())
    player->PlayAnimationByName(player->animComboName);
}

// ---- Health ------------------------------------------------------------------------------------------

void GameController::HandleTouchSuccessNote(BoxBase& note) {
  if (!note.isOpponent) {
    // Remembered for MissPressButton, which has no note of its own and takes the tag from this
    // one.
    touches.lastTouchedBox = &note;
    healthBar->Increase(1);
  } else if (mapData->enemyDamage > 0) {
    // Goes straight to the health bar, so what holds off damage in DecreaseHP, such as notDie, has
    // no effect here; minHPRemainWhenEnemyDamage is the floor instead.
    healthBar->Decrease(mapData->enemyDamage * run.health.bfDamageReceivedRatio,
                        mapData->minHPRemainWhenEnemyDamage);
  }
}

void GameController::MissNote(int lane, int damage, const std::string& tag) {
  if (PreGameOverController::Instance)
    PreGameOverController::Instance->gameOverReason = GameOverReason::MISS_NOTE;
  ApplyMissDamage(lane, damage, tag);
}

// The miss animation plays in any case, but ghost tapping or a lucky item ends it there: no
// damage, and no miss counted in the run.
void GameController::MissPressButton(int lane, bool upward) {
  PlayTouchAnimMiss(lane, upward);
  if (BoostEffectState::isGhostTapActive) return;
  if (LuckyItemManager::ins && LuckyItemManager::ins->IsNotLoseHpWhenTouchWrong()) return;
  ApplyMissDamage(lane, TruncToInt(run.health.damageReceivedWhenPressWrongNote),
                  touches.lastTouchedBox ? touches.lastTouchedBox->noteTag : "");
  if (PreGameOverController* end = PreGameOverController::Instance.Get()) {
    end->wrongTouchedLane = lane;
    end->gameOverReason = GameOverReason::WRONG_NOTE;
  }
}

// Shared end of a missed note and a wrong press. The miss counts even when DecreaseHP refuses to
// take health, and run.Miss comes before the score display and the accuracy, so that both are
// refreshed with this miss included.
void GameController::ApplyMissDamage(int lane, int damage, const std::string& tag) {
  DecreaseHP(float(damage), 0);
  for (const Ref<Character>& player : mapData->GetMyPlayer(tag))
    if (player) player->MissNote(lane);
  musicController->musicPlayer->SetVolume(true, 0);
  run.Miss();
  gameUI->UpdateScoreInfo();
  // Listeners get null for a missed note as well as for a wrong press, so they must not expect a
  // note here.
  onMissOrWrongTapBox.Invoke(nullptr);
  OnUpdateAccuracy();
}

void GameController::DecreaseHP(float amount, int floor) {
  LuckyItemManager* items = LuckyItemManager::ins.Get();
  // Any one of these keeps the health as it is and also skips the lucky star below, which comes
  // only with damage that was passed on.
  if (notDie || IsUnDying() || (items && items->IsNotLoseHpWhenMissNote())) return;
  healthBar->Decrease(amount, floor);
  if (amount > 0 && items) items->GenerateLuckyItem(LuckyItemType::LuckyStar);
}

bool GameController::IsUnDying() const {
  return musicController->GetCurrentTimePlay() < run.health.unDyingUntilTime;
}

void GameController::ResetHpReduceWhenMissNote(DifficultyMode difficulty) {
  const MapDataConfig& map = mapData->mapDataConfig;
  const float damage =
      ByDifficulty(difficulty, map.damageReceivedWhenMissNoteEasy, map.damageReceivedWhenMissNoteNormal,
                   map.damageReceivedWhenMissNoteHard, map.damageReceivedWhenMissNoteHell);
  // -1 means not set for this difficulty. A 0 is kept, and HandleMissNote then falls back to the
  // note's own damage.
  run.health.damageReceivedWhenMissNote = damage == -1 ? GameConfig::HEALTH_DESCREASE_AMOUNT : damage;
}

void GameController::ResetHPReduceWhenPressWrongNote(DifficultyMode difficulty) {
  const MapDataConfig& map = mapData->mapDataConfig;
  float damage = ByDifficulty(
      difficulty, map.damageReceivedWhenPressWrongNoteEasy, map.damageReceivedWhenPressWrongNoteNormal,
      map.damageReceivedWhenPressWrongNoteHard, map.damageReceivedWhenPressWrongNoteHell);
  // There are two steps back from -1: first the stage's common value, then GameConfig. With -1 for
  // hard and 5 for the stage, a wrong press on hard costs 5.
  if (damage == -1) damage = mapData->hpReduceWhenPressWrong;
  run.health.damageReceivedWhenPressWrongNote = damage == -1 ? GameConfig::HEALTH_DESCREASE_AMOUNT : damage;
}

// ---- Who watches -------------------------------------------------------------------------------------

void GameController::OnUpdateHealthBar() {
  // Handlers that are empty or inactive are passed over, so one that wakes up later hears nothing
  // until the next call.
  const float share = run.health.Share();
  for (const auto& handler : mapData->listGameHealthChangeHandlers)
    if (handler && handler->IsActive()) handler->OnGameValueChange(share);
}

void GameController::OnUpdateAccuracy() {
  const float accuracy = GetAccuracy();
  for (const auto& handler : mapData->listGameAccuracyChangeHandlers)
    if (handler && handler->IsActive()) handler->OnGameValueChange(accuracy);
}
