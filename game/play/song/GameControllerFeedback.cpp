// What shows and sounds when a lane is pressed, hit, held or missed.

#include "engine/services/Phone.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/Pool.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/notes/TouchEffect.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

// ---- Rows of arrows ----------------------------------------------------------------------------------

namespace {

using Arrows = std::vector<Ref<ImageAnimate>>;

enum class Move { Touch, Miss, HoldStart, HoldEnd };

void MoveLane(TapAreaController& row, int lane, bool isSecondRow, Move move) {
  switch (move) {
    case Move::Touch: return row.PlayTouchAnim(lane, isSecondRow);
    case Move::Miss: return row.PlayMissAnim(lane, isSecondRow);
    case Move::HoldStart: return row.StartLongTouchAnim(lane, isSecondRow);
    case Move::HoldEnd: return row.EndLongTouchAnim(lane, isSecondRow);
  }
}

// In a row without a controller the arrow gives way to the note by itself.
void MoveArrow(ImageAnimate& arrow, bool isSecondRow, Move move) {
  const auto slide = [object = arrow.Object()](float height) {
    return Tweens::LocalMoveY(object, height, 0.1f);
  };
  const float depth = isSecondRow ? 0.18f : -0.18f;
  arrow.isLoop = move == Move::HoldStart;
  switch (move) {
    case Move::Touch:
      arrow.Play();
      slide(depth).OnDone([slide] { slide(0); });
      break;
    case Move::Miss: arrow.Play("press"); break;
    case Move::HoldStart:
      arrow.Play();
      slide(depth);
      break;
    case Move::HoldEnd:
      arrow.Stop();
      slide(0);
      break;
  }
}

void MoveIn(const Ref<TapAreaController>& row, const Arrows& arrows, int lane, bool isSecondRow, Move move) {
  if (row) {
    MoveLane(*row, lane, isSecondRow, move);
  } else if (lane >= 0 && lane < int(arrows.size()) && arrows[lane]) {
    MoveArrow(*arrows[lane], isSecondRow, move);
  }
}

// The second row answers only to notes that run up to it.
void MoveInRows(GameController& game, int lane, bool secondRow, Move move) {
  MoveIn(game.tapAreaController, game.listTouchEffect, lane, false, move);
  if (secondRow) MoveIn(game.tapAreaController2, game.listNoteTargetEffect, lane, true, move);
}

}  // namespace

void GameController::PlayTouchAnim(int lane, bool secondRow) {
  MoveInRows(*this, lane, secondRow, Move::Touch);
}

void GameController::PlayTouchAnimMiss(int lane, bool secondRow) {
  MoveInRows(*this, lane, secondRow, Move::Miss);
}

void GameController::StartLoopTouchAnim(int lane, bool secondRow) {
  MoveInRows(*this, lane, secondRow, Move::HoldStart);
  if (SettingController::IsTouchEffectRepeatingEnable) StartLoopTouchEffect(lane, secondRow);
}

void GameController::StopLoopTouchAnime(int lane, bool secondRow) {
  MoveInRows(*this, lane, secondRow, Move::HoldEnd);
  if (SettingController::IsTouchEffectRepeatingEnable) StopLoopTouchEffect(lane, secondRow);
}

// ---- Splashes ----------------------------------------------------------------------------------------

void GameController::StartLoopTouchEffect(int lane, bool secondRow) {
  const auto& effects = secondRow ? loopTouchEffects2 : loopTouchEffects;
  if (const Ref<TouchEffect> effect = effects[lane % 4]) effect->PlayLongStart(lane);
}

void GameController::StopLoopTouchEffect(int lane, bool secondRow) {
  const auto& effects = secondRow ? loopTouchEffects2 : loopTouchEffects;
  if (const Ref<TouchEffect> effect = effects[lane % 4]) effect->PlayLongEnd(lane);
}

void GameController::addTouchEffect(BoxBase& note, Vec3 position, int lane, Ref<SceneObject> original,
                                    bool keep) {
  if (!SettingController::IsShowNoteSplash) return;
  if (!original) original = mapData->tapEffect;
  if (!original) original = touchEffectPrefab;
  const std::shared_ptr<Pool> pool = GetTouchEffectPool(original);
  SceneObject* object = pool ? pool->Get() : nullptr;
  if (!object) return;

  const bool isFlipped = IsTouchEffectFlipped(note);
  auto* effect = object->Get<TouchEffect>();
  object->SetLocalPosition(position);
  effect->SetEffectDirection(isFlipped);
  effect->Play(lane);
  pool->ReleaseAfter(object, effect->time);
  if (keep) (isFlipped ? loopTouchEffects2 : loopTouchEffects)[lane % 4] = effect;
}

bool GameController::IsTouchEffectFlipped(const BoxBase&) const { return false; }

std::shared_ptr<Pool> GameController::GetTouchEffectPool(Ref<SceneObject> original) {
  const auto* effect = original ? original->Get<TouchEffect>() : nullptr;
  if (!effect) return nullptr;
  std::shared_ptr<Pool>& pool = touchEffectPoolHash[effect->id];
  if (!pool) {
    pool = Pool::Make();
    pool->AddNew(original, Object());
  }
  return pool;
}

// ---- Judgements --------------------------------------------------------------------------------------

std::shared_ptr<Pool> GameController::GetTextEffectPool(Ref<TextScoreBonusEffect> original) {
  if (!original) original = mapData->textScoreBonusEffect;
  if (!original) original = defaultTextScoreBonusEffect;
  if (!original) return nullptr;
  std::shared_ptr<Pool>& pool = textScoreBonusEffectPoolHash[original->id];
  if (!pool) {
    pool = Pool::Make([this](SceneObject* effect) { ResetTextEffect(effect); });
    pool->AddNew(original->Object(), Object());  // on the stage it would move with the camera's looks
  }
  return pool;
}

Ref<TextScoreBonusEffect> GameController::TakeTextEffect(Ref<TextScoreBonusEffect> original) {
  const std::shared_ptr<Pool> pool = GetTextEffectPool(original);
  SceneObject* object = pool ? pool->Get() : nullptr;
  if (!object) return nullptr;
  object->SetPosition(scoreTextPosition);
  return object->Get<TextScoreBonusEffect>();
}

void GameController::ResetTextEffect(SceneObject* effect) {
  effect->SetPosition(scoreTextPosition);
  effect->SetLocalScale(scoreTextScale);
}

// ---- Voices, and who plays ---------------------------------------------------------------------------

void GameController::TruePressButton(bool isOpponent) {
  if (!isOpponent) Phone::Vibrate(Pulse::Medium);
  timeSinceFocusChange = 0;
  const Ref<Character> singer = isOpponent ? mapData->opPlayer : mapData->myPlayer;
  const bool singsAloud = mapData->HasVoicePlayer() && singer && singer->IsVoiceEnabled();
  if (!singsAloud) musicController->musicPlayer->SetVolume(true, 1);
}

void GameController::AutoPlay() {
  DebugLog::Log("AUTO PLAY");
  GameConfig::AUTO_PLAY = AutoPlaySkill::TRIGGERED_AUTO_PLAY = true;
  gameUI->UpdateScoreInfo();
}

void GameController::StopAutoPlay() {
  GameConfig::AUTO_PLAY = AutoPlaySkill::TRIGGERED_AUTO_PLAY = false;
  gameUI->UpdateScoreInfo();
}
