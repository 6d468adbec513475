// Hits and misses: grades, score, combo and health.

#include "engine/core/Numbers.h"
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
#include "game/play/rules/ValueBands.h"
#include "game/play/song/GameController.h"
#include "game/save/BoostEffectState.h"
#include "game/stage/LuckyItemManager.h"
#include "game/stage/maps/MapData.h"

// ---- Grades and points -------------------------------------------------------------------------------

TouchGrade GameController::GetTouchGrade(const BoxBase& note) const {
  const float line = GetPerfectAreaPosition(note.isNoteDownToUp).y;
  return Judge::Grade(note.boxPosition().y, line, GetMultiTouchArea());
}

void GameController::CountHit(TouchGrade grade) {
  ++(grade == TouchGrade::PERFECT ? perfectCount
     : grade == TouchGrade::GOOD  ? goodCount
     : grade == TouchGrade::COOL  ? coolCount
                                  : badCount);
  ++comboInRow;
  playerPPSystem.maxCombo = std::max(playerPPSystem.maxCombo, comboInRow);
}

void GameController::ShowGrade(TouchGrade grade, Ref<TextScoreBonusEffect> original,
                               const std::string& timing) {
  if (shownGrade_) shownGrade_->Finish();  // words on top of each other can't be read
  shownGrade_ = TakeTextEffect(original);
  if (shownGrade_)
    shownGrade_->PlayEffectByState(grade, std::to_string(comboInRow), timing, ++touchTextOrder);
}

TouchGrade GameController::PlayBoxTouchedEffectText(BoxBase& note) {
  const TouchGrade grade = GetTouchGrade(note);
  CountHit(grade);
  PlayRecord& record = *CurrentPlayRecord();
  record.coolCount = coolCount;
  record.goodCount = goodCount;
  record.perfectCount = perfectCount;

  const float due = note.noteStartTime + GameConfig::DELAY_TIME_PLAY_MUSIC +
                    GameConfig::DELAY_TIME_CUSTOM_DEFAULT + timeNoteDelay / 1000;
  const float late = musicController->GetCurrentTimePlay() - due;
  ShowGrade(grade, note.textScoreBonusEffectPrefab, ToText(float(TruncToInt(late * 100000)) / 100) + "ms");
  return grade;
}

void GameController::PlayBoxTouchedEffectTextByState(TouchGrade grade) {
  CountHit(grade);
  ShowGrade(grade, nullptr, "");
}

int GameController::GetScoreTouchedBonus(TouchGrade grade) const { return Judge::Bonus(grade, comboInRow); }

void GameController::AddScore(int points) {
  if (LuckyItemManager::ins) points = TruncToInt(LuckyItemManager::ins->GetScoreBoost() * points);
  updateScore(score + points);
}

void GameController::updateScore(int total) {
  if (!IsPlayedForReal()) return;
  score = total;
  CurrentPlayRecord()->score = total;
  gameUI->UpdateScoreInfo();
}

void GameController::OnTouchedBox(Ref<BoxBase> note) {
  if (note) onTouchBox.Invoke(note);
}

void GameController::CheckAndShowComboInTurn(BoxBase& note) {
  if (!GameConfig::SHOW_COMBO_IN_TURN_ENABLE || !comboTextEffectEachTurn || note.isOpponent) return;
  const BoxBaseData& data = *note.boxBaseData;
  if (lastComboTurnIndex < data.turnIndex) {
    lastComboTurnIndex = data.turnIndex;
    isTurnWithoutMiss = true;
    comboInTurn = 0;
  }
  if (!isTurnWithoutMiss || !note.isTouched) return;
  ++comboInTurn;
  if (!data.isLastNoteOfTurn) return;
  comboTextEffectEachTurn->ShowComboText(comboInTurn);
  if (const Ref<Character> player = mapData->CurrentMyPlayer())
    player->PlayAnimationByName(player->animComboName);
}

// ---- Health ------------------------------------------------------------------------------------------

void GameController::HandleTouchSuccessNote(BoxBase& note) {
  if (!note.isOpponent) {
    lastTouchedBox = &note;
    healthBar->Increase(1);
  } else if (mapData->enemyDamage > 0) {
    healthBar->Decrease(mapData->enemyDamage * bfDamageReceivedRatio, mapData->minHPRemainWhenEnemyDamage);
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
  ApplyMissDamage(lane, TruncToInt(damageReceivedWhenPressWrongNote),
                  lastTouchedBox ? lastTouchedBox->noteTag : "");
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
  CurrentPlayRecord()->missCount = ++missCount;
  gameUI->UpdateScoreInfo();
  comboInRow = 0;
  isTurnWithoutMiss = false;
  onMissOrWrongTapBox.Invoke(nullptr);
  OnUpdateAccuracy();
}

void GameController::DecreaseHP(float amount, int floor) {
  LuckyItemManager* items = LuckyItemManager::ins.Get();
  if (notDie || IsUnDying() || (items && items->IsNotLoseHpWhenMissNote())) return;
  healthBar->Decrease(amount, floor);
  if (amount > 0 && items) items->GenerateLuckyItem(LuckyItemType::LuckyStar);
}

bool GameController::IsUnDying() const { return musicController->GetCurrentTimePlay() < unDyingUntilTime; }

void GameController::ResetHpReduceWhenMissNote(DifficultyMode difficulty) {
  const MapDataConfig& map = mapData->mapDataConfig;
  const float damages[] = {map.damageReceivedWhenMissNoteEasy, map.damageReceivedWhenMissNoteNormal,
                           map.damageReceivedWhenMissNoteHard, map.damageReceivedWhenMissNoteHell};
  const float damage = damages[int(difficulty)];
  damageReceivedWhenMissNote = damage == -1 ? GameConfig::HEALTH_DESCREASE_AMOUNT : damage;
}

void GameController::ResetHPReduceWhenPressWrongNote(DifficultyMode difficulty) {
  const MapDataConfig& map = mapData->mapDataConfig;
  const float damages[] = {
      map.damageReceivedWhenPressWrongNoteEasy, map.damageReceivedWhenPressWrongNoteNormal,
      map.damageReceivedWhenPressWrongNoteHard, map.damageReceivedWhenPressWrongNoteHell};
  float damage = damages[int(difficulty)];
  if (damage == -1) damage = mapData->hpReduceWhenPressWrong;
  damageReceivedWhenPressWrongNote = damage == -1 ? GameConfig::HEALTH_DESCREASE_AMOUNT : damage;
}

// ---- Who watches -------------------------------------------------------------------------------------

void GameController::OnUpdateHealthBar() {
  const float share = healthBar->currentHealth / healthBar->MAX_HEALTH;
  for (const auto& handler : mapData->listGameHealthChangeHandlers)
    if (handler && handler->IsActive()) handler->OnGameValueChange(share);
}

void GameController::OnUpdateAccuracy() {
  const float accuracy = GetAccuracy();
  for (const auto& handler : mapData->listGameAccuracyChangeHandlers)
    if (handler && handler->IsActive()) handler->OnGameValueChange(accuracy);
}
