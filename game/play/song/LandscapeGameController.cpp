/*
 * Adapts the song's play to a wide window, with four ways to press that differ in lane positions
 * and in how a finger's x becomes a lane. The chosen mode picks the start positions, which are
 * spread by the camera zoom and to which the rows of markers are then aligned. Presses go through
 * GetLanePress, and for the quarters and the button pad ToJudgePoint moves them onto the real
 * lane, so the base class can judge them as usual. Camera size and button places are cached by
 * ReadButtons and must be read again when the screen changes. The rest fits cameras, stage and
 * texts to the width and decides when the banner may show.
 */
#include "game/play/song/LandscapeGameController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "game/ads/AdsManager.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/play/notes/TapAreaController.h"
#include "game/save/SettingController.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/TextAnimation.h"
#include "game/stage/scripting/OnTapSprite.h"

REGISTER(LandscapeGameController);

namespace {

constexpr int kQuarters = 3, kPad = 4;  // ways to press

int ControlMode() { return LevelController::ins->tapAreaControlMode; }

// The child of the row that the marker belongs to.
SceneObject* LaneOf(SceneObject* marker, const SceneObject* row) {
  while (marker->Parent() && marker->Parent() != row) marker = marker->Parent();
  return marker;
}

// Moves the whole child of the row, not just the marker in it, and keeps height and depth. Markers
// beyond the number of starts begin again: with 4 starts, marker 5 takes start 1. The starts must
// not be empty if there are markers.
void Align(const Ref<SceneObject>& row, const std::vector<Ref<SceneObject>>& starts) {
  const auto* controller = row ? row->Get<TapAreaController>() : nullptr;
  if (!controller) return DebugLog::Log("TapArea missing script TapAreaController, please add it");
  for (size_t i = 0; i < controller->sNotesLayer1.size(); ++i) {
    SceneObject* lane = LaneOf(controller->sNotesLayer1[i]->Object(), row.Get());
    const Vec3 place = lane->Position();
    lane->SetPosition({starts[i % starts.size()]->Position().x, place.y, place.z});
  }
  // The line was drawn for a narrow screen.
  const SceneObject* line = row->Find("Line");
  auto* picture = line ? line->Get<SpriteRenderer>() : nullptr;
  if (!picture || !picture->sprite) return;
  // Tiled, the picture repeats over the width instead of being stretched.
  picture->shape = SpriteShape::Tiled;
  picture->size = {28, picture->sprite->LocalRect().height};
}

}  // namespace

void LandscapeGameController::Destroy() {
  GameController::Destroy();
  AdsManager::SetBanner(true);
}

// ---- Ways to press -----------------------------------------------------------------------------------

void LandscapeGameController::ApplyTapAreaControlMode() {
  const std::pair<std::vector<Ref<SceneObject>>*, std::vector<Ref<SceneObject>>*> starts[] = {
      {&defaultBoxPos1_control1, &defaultBoxPos2_control1},
      {&defaultBoxPos1_control2, &defaultBoxPos2_control2},
      {&defaultBoxPos1_control3, &defaultBoxPos2_control3},
      {&defaultBoxPos1_control4, &defaultBoxPos2_control4}};
  const int mode = ControlMode();
  // Any other mode leaves the starts and both control areas as they were.
  if (mode < 1 || mode > kPad) return;
  // The lists are copied but the objects in them are shared, so moving a start moves it for the
  // mode's own list too.
  defaulBoxPos = *starts[mode - 1].first;
  defaultBoxPos2 = *starts[mode - 1].second;
  tapAreaControl3->SetActive(mode == kQuarters);
  tapAreaControl4->SetActive(mode == kPad);
  ReadButtons();
}

// The order is that of the lanes, 0 to 3; ReadButtons and DipButton index by it.
std::array<Ref<SceneObject>, 4> LandscapeGameController::Buttons() const {
  return {buttonLeftControl4, buttonDownControl4, buttonUpControl4, buttonRightControl4};
}

void LandscapeGameController::ReadButtons() {
  // Set before the early return, because the quarters need it as well as the pad.
  halfViewWidth = mainCamera->size * mainCamera->Aspect();
  if (ControlMode() != kPad) return;
  const auto buttons = Buttons();  // on the interface, whose world is the screen
  for (size_t lane = 0; lane < buttons.size(); ++lane)
    buttonX[lane] = mainCamera->ScreenToWorld(buttons[lane]->Position()).x;
  const Rect button = UiRect::Of(*buttons[0]).WorldRect();
  // The first button stands for all four. At 200 of 1000 pixels and a half view of 10, the button
  // is 4 wide in the world, and half of that is 2.
  controlButtonHalfWidth = button.width / float(Screen::Width()) * halfViewWidth;
}

int LandscapeGameController::GetLanePress(float x) const {
  // With a half view of 10 the quarters end at -5, 0, 5 and 10, so an x of 3 is lane 2. Points
  // beyond the screen fall to lane 0, so this mode never gives -1.
  if (ControlMode() == kQuarters) {
    for (int lane = 0; lane < 4; ++lane)
      if (std::abs(x) <= halfViewWidth && x <= halfViewWidth * float(lane - 1) / 2) return lane;
    return 0;
  }
  // In the other modes lanes have a width, and a press between or beside them gives -1.
  const float half = ControlMode() == kPad ? controlButtonHalfWidth : laneHalfWidth;
  for (int lane = 0; lane < 4; ++lane)
    if (std::abs(x - GetLaneTouchPoint(lane).x) <= half) return lane;
  return -1;
}

Vec3 LandscapeGameController::GetLaneTouchPoint(int lane) const {
  Vec3 point = GameController::GetLaneTouchPoint(lane);
  // The middle of the quarter: with a half view of 10 the lanes are pressed at -7.5, -2.5, 2.5 and
  // 7.5.
  if (ControlMode() == kQuarters) point.x = halfViewWidth * (float(lane) - 1.5f) / 2;
  if (ControlMode() == kPad) point.x = buttonX[lane];
  return point;
}

// In quarters the whole height of the screen counts. In the other modes the finger must be low
// enough and on a lane.
bool LandscapeGameController::IsPressLine(float x, float y) const {
  return (GameController::IsPressLine(x, y) || ControlMode() == kQuarters) && GetLanePress(x) >= 0;
}

// Where the lane is, not where it is pressed.
Vec3 LandscapeGameController::ToJudgePoint(Vec3 point) const {
  const Vec3 place = GameController::ToJudgePoint(point);
  if (ControlMode() < kQuarters) return place;
  const int lane = GetLanePress(point.x);
  // No lane was hit, so the point is put far outside the field, where it should meet no note.
  if (lane < 0) return {-999, -999, 0};
  return {defaulBoxPos[lane]->Position().x, place.y, place.z};
}

// ---- Rows --------------------------------------------------------------------------------------------

Routine<> LandscapeGameController::LoadSelectedResourcesRoutine() {
  // The mode comes first, so that the base class loads with the chosen starts already in place.
  ApplyTapAreaControlMode();
  co_await GameController::LoadSelectedResourcesRoutine();
  const float zoom = GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT;
  laneHalfWidth = zoom * 0.79f;
  // A start at 2 with a zoom of 1.5 goes to 3. This multiplies what is there, so running it again
  // on the same starts would spread them further. The rows are aligned afterwards, to the final
  // places.
  for (const auto* starts : {&defaulBoxPos, &defaultBoxPos2})
    for (const Ref<SceneObject>& start : *starts) {
      const Vec3 place = start->Position();
      start->SetPosition({place.x * zoom, place.y, place.z});
    }
  AlignRows();
}

void LandscapeGameController::AlignRows() {
  Align(notes.first.tTapArea, defaulBoxPos);
  Align(notes.second.tTapArea, defaultBoxPos2);
}

// The new row brings its own marker places, so it must be aligned again.
void LandscapeGameController::ChangeTapArea(Ref<SceneObject> original) {
  GameController::ChangeTapArea(original);
  AlignRows();
}

float LandscapeGameController::CalculateTapAreaPositionY() {
  const float size = camera.defaultMainCameraSize, foot = GameConfig::LANDSCAPE_LINE_POS_Y_OFFSET - size;
  // At setting 0 the row sits a fixed offset above the lower edge: with a camera size of 5 and an
  // offset of 1.5, the foot is at -3.5.
  if (SettingController::TapAreaPositionSetting == 0) {
    HideBannerUnlessAllowed();
    return foot / RowRatio();
  }
  if (IsBannerAllowed()) AdsManager::SetBanner(true);
  // Asked after the banner was requested; while none is displayed the fixed height is used.
  if (!AdsManager::ins || !AdsManager::ins->IsBannerDisplayed()) return GameConfig::LANDSCAPE_LINE_POS_Y;
  const float banner = AdsManager::ins->GetBannerHeight() / Screen::SafeArea().height;
  // The banner's share of the safe height is turned into world units: 0.1 of a screen with camera
  // size 5 is 1, which lifts a foot of -3.5 to -2.5.
  return (banner * size * 2 + foot) / RowRatio();
}

void LandscapeGameController::UpdateTapAreaPosition(float duration) {
  GameController::UpdateTapAreaPosition(duration);
  const float y = HeightOfRow();
  if (notes.second.tTapArea) {
    // The second row has its own id, so a new move replaces only its own earlier one.
    Tweens::Kill("UpdateTapAreaPosition2");
    Tweens::LocalMoveY(notes.second.tTapArea.Get(), y, duration).Id("UpdateTapAreaPosition2").RealTime();
  }
  if (ControlMode() != kPad) return;
  const Vec3 pad = tapAreaControl4->Position();
  // The pad keeps 180 canvas units above the row; at a scale factor of 0.5 that is 90 pixels.
  const float above = 180 * Canvas::Of(*tapAreaControl4)->ScaleFactor();
  tapAreaControl4->SetPosition({pad.x, mainCamera->WorldToScreen({0, y}).y + above, pad.z});
}

void LandscapeGameController::SetTapAreaTransparent() {
  const auto show = [](const Ref<SceneObject>& row, float alpha, bool withSecondLayer) {
    auto* controller = row ? row->Get<TapAreaController>() : nullptr;
    if (!controller) return;
    controller->UpdateTransparent(alpha);
    for (const Ref<SpriteRenderer>& marker : controller->sNotesLayer2) marker->SetEnabled(withSecondLayer);
  };
  // The second row is always half transparent and lacks its second layer; only the first row
  // follows the player's setting.
  show(notes.second.tTapArea, 0.5f, false);
  show(notes.first.tTapArea, SettingController::TapAreaTransparentEnabled ? 155 / 255.f : 1, true);
}

// ---- What shows of touches ---------------------------------------------------------------------------

void LandscapeGameController::DipButton(int lane, float depth) {
  // Lanes 4 to 7 share the buttons of 0 to 3, and a press on no lane moves nothing.
  if (ControlMode() != kPad || lane < 0) return;
  SceneObject* button = Buttons()[lane % 4].Get();
  Tweens::LocalMoveY(button, depth, 0.1f).OnDone([button] { Tweens::LocalMoveY(button, 0, 0.1f); });
}

// The row asked for is ignored here and in the three methods below: touches show on the first row.
void LandscapeGameController::PlayTouchAnim(int lane, bool /*secondRow*/) {
  GameController::PlayTouchAnim(lane, false);
  DipButton(lane, -0.18f);
}

void LandscapeGameController::PlayTouchAnimMiss(int lane, bool /*secondRow*/) {
  GameController::PlayTouchAnimMiss(lane, false);
  DipButton(lane, -30);
}

void LandscapeGameController::StartLoopTouchAnim(int lane, bool /*secondRow*/) {
  GameController::StartLoopTouchAnim(lane, false);
}

void LandscapeGameController::StopLoopTouchAnime(int lane, bool /*secondRow*/) {
  GameController::StopLoopTouchAnime(lane, false);
}

Ref<TextScoreBonusEffect> LandscapeGameController::TakeTextEffect(Ref<TextScoreBonusEffect> original) {
  const Ref<TextScoreBonusEffect> text = GameController::TakeTextEffect(original);
  if (!text) return nullptr;
  Vec3 place = effects.scoreTextPosition;
  // A stage has drawn it below the row, where only an upright window has room.
  if (place.y < 0) place = DrawnPlace(*defaultTextScoreBonusEffect);
  text->Object()->SetLocalScale(effects.scoreTextScale);
  text->Object()->SetPosition(place - Vec3(0, 1.5f));
  return text;
}

// ---- Cameras -----------------------------------------------------------------------------------------

void LandscapeGameController::FitCamerasToScreen() {
  // Half a screen may be upright: there it shows no more ground than in other songs.
  constexpr float kStageHeight = 11.4f;
  // At an aspect of 1 the stage is shown 11.4 wide; wider windows show more, up to kStageWidth.
  FitCameras(16 / 9.f, GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT,
             std::min(kStageWidth, kStageHeight * mainCamera->Aspect()));
  // Singers move together only below 9 to 16: an aspect of 0.5 gives about 0.89.
  SpreadSingers(std::min(1.f, mainCamera->Aspect() * 16 / 9));  // a slim one would cut them off
  KeepCompanionInSight();
}

// What can be tapped on the stage would take the touches of arrows near it.
void LandscapeGameController::RaiseWhatCanBeTapped() {
  const Vec3 clear{0, HeightOfRow() + 0.9f};
  // The height just above the row belongs to the main camera, so it is carried over the screen
  // into the map's world.
  const float least = mapCamera->ScreenToWorld(mainCamera->WorldToScreen(clear)).y;
  for (OnTapSprite* sprite : mapData->Object()->GetAllInChildren<OnTapSprite>(true)) {
    const auto* area = sprite->Get<BoxCollider>();
    // Sprites are only raised, never lowered: a lower edge at -3 with a least height of -1 goes up
    // by 2. Those without a collider stay.
    const float missing = area ? least - area->WorldBounds().y : 0;
    if (missing > 0) sprite->Object()->SetPosition(sprite->Object()->Position() + Vec3(0, missing));
  }
}

// What the stage says in words goes below the middle: the judgements are above it.
void LandscapeGameController::LayoutMap() {
  GameController::LayoutMap();
  RaiseWhatCanBeTapped();
  const auto texts = mapData->Object()->GetAllInChildren<TextAnimation>(true);
  if (texts.empty()) return;
  const auto heightOf = [](const TextAnimation* text) { return text->Object()->LocalPosition().y; };
  const float lowest = heightOf(*std::ranges::min_element(texts, {}, heightOf));
  for (TextAnimation* text : texts) {
    const Vec3 place = text->Object()->LocalPosition();
    // The lowest text lands at -100 and the others keep their distance from it: 50 and 200 become
    // -100 and 50. Doing it again changes nothing.
    text->Object()->SetLocalPosition({place.x, place.y - lowest - 100, place.z});
  }
}

void LandscapeGameController::OnScreenSizeChanged(float oldSize, float newSize) {
  Canvas::UpdateAll();  // the window may have changed in this frame
  const Vec3 scale = background->LocalScale();
  GameController::OnScreenSizeChanged(oldSize, newSize);
  background->SetLocalScale(scale);  // a wide screen shows more of the stage instead
  // Comes last, since the cached widths depend on the camera and canvas as they are after the
  // change.
  ReadButtons();
}

// On a wide screen the camera also goes up and down.
Vec2 LandscapeGameController::GetFocusPoint(const Ref<Character>& character) const {
  const Vec2 point = GameController::GetFocusPoint(character);
  return character->GetFocusTransform() ? point : Vec2{point.x, character->GetCenterPosition().y};
}

void LandscapeGameController::FocusCharacter(Ref<Character> character) {
  GameController::FocusCharacter(character);
  // With nobody to follow, or the focus locked, the stage glides back to height 0, unless an
  // object is in focus.
  if (!camera.isFocusingObject && (!character || camera.isFocusLocked))
    Tweens::MoveY(background.Get(), 0, camera.cameraFocusDuration);
}

// Overridden to end at once, so there is no zoom at the start in this layout.
Routine<> LandscapeGameController::IntroZoomRoutine() { co_return; }

// ---- The banner --------------------------------------------------------------------------------------

bool LandscapeGameController::IsBannerAllowed() const {
  // At setting 0 the row takes the foot of the screen, leaving no room for a banner.
  if (SettingController::TapAreaPositionSetting == 0) return false;
  return (ControlMode() == 2 && GameConfig::ENABLE_BANNER_IN_LANDSCAPE_CONTROL_2 > 0) ||
         (ControlMode() == kQuarters && GameConfig::ENABLE_BANNER_IN_LANDSCAPE_CONTROL_3 > 0);
}

// Only ever hides; showing is left to the places that ask for the banner.
void LandscapeGameController::HideBannerUnlessAllowed() {
  if (!IsBannerAllowed()) AdsManager::SetBanner(false);
}

void LandscapeGameController::OnStartAnimationsDone() {
  GameController::OnStartAnimationsDone();
  HideBannerUnlessAllowed();
}

void LandscapeGameController::ResumeGame() {
  GameController::ResumeGame();
  HideBannerUnlessAllowed();
}

void LandscapeGameController::Revival(bool half) {
  // Shown for the revival whatever the mode, then hidden half a second later unless the mode
  // allows it.
  AdsManager::SetBanner(true);
  GameController::Revival(half);
  StartRoutine(CoroutineUtil::WaitThenInvoke(0.5f, [this] { HideBannerUnlessAllowed(); }));
}

void LandscapeGameController::ShowGameOver() {
  GameController::ShowGameOver();
  AdsManager::SetBanner(false);
}
