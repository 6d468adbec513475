// What shows and sounds when a lane is pressed, hit, held or missed.

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/services/Phone.h"
#include "engine/ui/Canvas.h"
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

// ---- Rows of arrows: the second one answers only to notes that run up to it --------------------------

void GameController::MoveArrows(int lane, bool secondRow, NoteSide::Move move) {
  notes.first.MoveArrow(lane, move);
  if (secondRow) notes.second.MoveArrow(lane, move);
}

void GameController::PlayTouchAnim(int lane, bool secondRow) {
  MoveArrows(lane, secondRow, NoteSide::Move::Touch);
}

void GameController::PlayTouchAnimMiss(int lane, bool secondRow) {
  MoveArrows(lane, secondRow, NoteSide::Move::Miss);
}

void GameController::StartLoopTouchAnim(int lane, bool secondRow) {
  MoveArrows(lane, secondRow, NoteSide::Move::HoldStart);
  if (SettingController::IsTouchEffectRepeatingEnable) StartLoopTouchEffect(lane, secondRow);
}

void GameController::StopLoopTouchAnime(int lane, bool secondRow) {
  MoveArrows(lane, secondRow, NoteSide::Move::HoldEnd);
  if (SettingController::IsTouchEffectRepeatingEnable) StopLoopTouchEffect(lane, secondRow);
}

// ---- Splashes ----------------------------------------------------------------------------------------

void GameController::StartLoopTouchEffect(int lane, bool secondRow) {
  if (const Ref<TouchEffect> effect = notes.Side(secondRow).loopTouchEffects[lane % 4])
    effect->PlayLongStart(lane);
}

void GameController::StopLoopTouchEffect(int lane, bool secondRow) {
  if (const Ref<TouchEffect> effect = notes.Side(secondRow).loopTouchEffects[lane % 4])
    effect->PlayLongEnd(lane);
}

void GameController::addTouchEffect(BoxBase& note, Vec3 position, int lane, Ref<SceneObject> original,
                                    bool keep) {
  if (!SettingController::IsShowNoteSplash) return;
  if (!original) original = mapData->tapEffect;
  if (!original) original = touchEffectPrefab;
  const std::shared_ptr<Pool> pool = effects.GetTouchEffectPool(original, Object());
  SceneObject* object = pool ? pool->Get() : nullptr;
  if (!object) return;

  const bool isFlipped = IsTouchEffectFlipped(note);
  auto* effect = object->Get<TouchEffect>();
  for (NoteSide* side : {&notes.first, &notes.second})  // it has left the lane where it was before
    std::replace(side->loopTouchEffects.begin(), side->loopTouchEffects.end(), Ref(effect), {});
  object->SetLocalPosition(position);
  effect->SetEffectDirection(isFlipped);
  effect->Play(lane);
  // One that shows that a note is held stays with that note.
  const bool isHeld = keep && note.IsLongNote() && effect->ShowsHolds();
  pool->ReleaseAfter(object, effect->time + (isHeld ? note.sizeY / clock.boxSpeed : 0));
  if (keep) notes.Side(isFlipped).loopTouchEffects[lane % 4] = effect;
}

bool GameController::IsTouchEffectFlipped(const BoxBase&) const { return false; }

// ---- Judgements --------------------------------------------------------------------------------------

// Judgements don't stand on the stage: there they would move with the camera's looks.
std::shared_ptr<Pool> GameController::GetTextEffectPool(Ref<TextScoreBonusEffect> original) {
  if (!original || original->Lacks()) original = mapData->textScoreBonusEffect;
  if (!original || original->Lacks()) original = defaultTextScoreBonusEffect;
  return effects.GetTextEffectPool(original, Object());
}

// Where its maker has put it, on a screen of this size.
Vec3 GameController::DrawnPlace(const TextScoreBonusEffect& judgement) const {
  const SceneObject& object = *judgement.Object();
  const bool hasFollowed = object.IsBelow(mapData->Object());  // with the stage
  return object.Position() * (hasFollowed ? 1 : camera.defaultMainCameraSize / camera.drawnMainSize);
}

// Judgements that belong below the row follow it, unless it leaves no room there: then they are at the top.
Vec3 GameController::PlaceOfJudgement() const {
  Vec3 place = effects.scoreTextPosition;
  const float belowRow = place.y / notes.tapAreaScaleRatio - GameConfig::LINE_POS_Y;
  if (belowRow >= 0) return place;
  constexpr float kArrow = 0.8f, kHalfWord = 0.2f;
  const float row = notes.first.tTapAreaPosition.y, size = mainCamera->size;
  const auto* hud = gameUI ? gameUI->Get<Canvas>() : nullptr;
  // Both are 228 high, as the HUD measures.
  const float healthAndScore = hud ? 228 * hud->ScaleFactor() / float(Screen::Height()) * 2 * size : 0;
  place.y = std::max(row + belowRow, healthAndScore + kHalfWord + BannerHeight() - size);
  if (place.y > row - kArrow) place.y = FootOfTop() * size - 2 * kHalfWord;  // from where it rises
  return place;
}

Ref<TextScoreBonusEffect> GameController::TakeTextEffect(Ref<TextScoreBonusEffect> original) {
  const std::shared_ptr<Pool> pool = GetTextEffectPool(original);
  SceneObject* object = pool ? pool->Get() : nullptr;
  if (!object) return nullptr;
  object->SetPosition(PlaceOfJudgement());
  return object->Get<TextScoreBonusEffect>();
}

// ---- Voices, and who plays ---------------------------------------------------------------------------

void GameController::TruePressButton(bool isOpponent) {
  if (!isOpponent) Phone::Vibrate(Pulse::Medium);
  camera.timeSinceFocusChange = 0;
  const Ref<Character> singer = isOpponent ? mapData->opPlayer : mapData->myPlayer;
  const bool singsAloud = mapData->HasVoicePlayer() && singer && singer->IsVoiceEnabled();
  if (!singsAloud) musicController->musicPlayer->SetVolume(true, 1);
}

void GameController::AutoPlay() {
  DebugLog::Log("AUTO PLAY");
  if (run.playedBy == PlayedBy::Player) run.playedBy = PlayedBy::Skill;
  gameUI->UpdateScoreInfo();
}

void GameController::StopAutoPlay() {
  if (run.playedBy == PlayedBy::Skill) run.playedBy = PlayedBy::Player;
  gameUI->UpdateScoreInfo();
}
