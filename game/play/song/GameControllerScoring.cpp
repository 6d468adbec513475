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
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/stage/lucky/LuckyItemManager.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/ValueBands.h"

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
  run.Hit(grade);
  const float due = note.noteStartTime + GameConfig::DELAY_TIME_PLAY_MUSIC +
                    GameConfig::DELAY_TIME_CUSTOM_DEFAULT + timeNoteDelay / 1000;
  const float late = musicController->GetCurrentTimePlay() - due;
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

void GameController::AddScore(int points) {
  if (LuckyItemManager::ins) points = TruncToInt(LuckyItemManager::ins->GetScoreBoost() * points);
  updateScore(run.score + points);
}

void GameController::updateScore(int total) {
  if (!IsPlayedForReal()) return;
  run.score = total;
  gameUI->UpdateScoreInfo();
}

void GameController::OnTouchedBox(Ref<BoxBase> note) {
  if (note) onTouchBox.Invoke(note);
}

void GameController::CheckAndShowComboInTurn(BoxBase& note) {
  if (!GameConfig::SHOW_COMBO_IN_TURN_ENABLE || !effects.comboTextEffectEachTurn || note.isOpponent) return;
  const int combo = run.CountInTurn(note.boxBaseData->turnIndex, note.isTouched);
  if (combo == 0 || !note.boxBaseData->isLastNoteOfTurn) return;
  effects.comboTextEffectEachTurn->ShowComboText(combo);
  if (const Ref<Character> player = mapData->CurrentMyPlayer())
    player->PlayAnimationByName(player->animComboName);
}

// ---- Health ------------------------------------------------------------------------------------------

void GameController::HandleTouchSuccessNote(BoxBase& note) {
  if (!note.isOpponent) {
    touches.lastTouchedBox = &note;
    healthBar->Increase(1);
  } else if (mapData->enemyDamage > 0) {
    healthBar->Decrease(mapData->enemyDamage * run.health.bfDamageReceivedRatio,
                        mapData->minHPRemainWhenEnemyDamage);
  }
}

// For other modes.
void GameController::HandleEndTouchSuccessNote(BoxBase&) {}
void GameController::HandleMissNote(BoxBase&) {}

void GameController::MissNote(int lane, int damage, const std::string& tag) {
  if (PreGameOverController::Instance)
    PreGameOverController::Instance->gameOverReason = GameOverReason::MISS_NOTE;
  ApplyMissDamage(lane, damage, tag);
}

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

void GameController::ApplyMissDamage(int lane, int damage, const std::string& tag) {
  DecreaseHP(float(damage), 0);
  for (const Ref<Character>& player : mapData->GetMyPlayer(tag))
    if (player) player->MissNote(lane);
  musicController->musicPlayer->SetVolume(true, 0);
  run.Miss();
  gameUI->UpdateScoreInfo();
  onMissOrWrongTapBox.Invoke(nullptr);
  OnUpdateAccuracy();
}

void GameController::DecreaseHP(float amount, int floor) {
  LuckyItemManager* items = LuckyItemManager::ins.Get();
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
  run.health.damageReceivedWhenMissNote = damage == -1 ? GameConfig::HEALTH_DESCREASE_AMOUNT : damage;
}

void GameController::ResetHPReduceWhenPressWrongNote(DifficultyMode difficulty) {
  const MapDataConfig& map = mapData->mapDataConfig;
  float damage = ByDifficulty(
      difficulty, map.damageReceivedWhenPressWrongNoteEasy, map.damageReceivedWhenPressWrongNoteNormal,
      map.damageReceivedWhenPressWrongNoteHard, map.damageReceivedWhenPressWrongNoteHell);
  if (damage == -1) damage = mapData->hpReduceWhenPressWrong;
  run.health.damageReceivedWhenPressWrongNote = damage == -1 ? GameConfig::HEALTH_DESCREASE_AMOUNT : damage;
}

// ---- Who watches -------------------------------------------------------------------------------------

void GameController::OnUpdateHealthBar() {
  const float share = run.health.Share();
  for (const auto& handler : mapData->listGameHealthChangeHandlers)
    if (handler && handler->IsActive()) handler->OnGameValueChange(share);
}

void GameController::OnUpdateAccuracy() {
  const float accuracy = GetAccuracy();
  for (const auto& handler : mapData->listGameAccuracyChangeHandlers)
    if (handler && handler->IsActive()) handler->OnGameValueChange(accuracy);
}
