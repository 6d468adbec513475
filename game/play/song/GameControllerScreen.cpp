// Whom the camera looks at, and how stage, notes and rows fit the screen.

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/foundation/widgets/OtherPlace.h"
#include "game/hud/ComboTextEffect.h"
#include "game/hud/GameUI.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/EventHandler.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/TextAnimation.h"
#include "game/stage/maps/WorldObjectPositionController.h"

// ---- Whom the camera looks at: the background moves the other way ------------------------------------

void GameController::FocusCharacter(Ref<Character> character) {
  if (camera.isFocusingObject) return;
  camera.timeSinceFocusChange = 0;
  Tweens::Kill(background);
  if (!character || camera.isFocusLocked) {
    Tweens::MoveX(background.Get(), 0, camera.cameraFocusDuration);
    return;
  }
  camera.focusCharacter = character;
  const Vec2 focus = GetFocusPoint(character);
  const Vec3 place = background->Position();
  Tweens::Move(background.Get(), {KeepInSight(place.x - focus.x), focus.y == 0 ? 0 : place.y - focus.y},
               camera.cameraFocusDuration);
}

// Where the background may go instead, so that neither singer is cut off, unless they stand too far apart. At the
// sides of a wide window both are in sight as it is, and sway up to its edges.
float GameController::KeepInSight(float x) const {
  if (camera.singersSpread > 1) return 0;
  const float way = x - background->Position().x, edge = camera.defaultMapCameraSize * mapCamera->Aspect();
  float left = edge, right = -edge;
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer})
    for (const auto* part :
         singer ? singer->Object()->GetAllInChildren<Renderer>() : std::vector<Renderer*>()) {
      left = std::min(left, part->WorldBounds().x + way);
      right = std::max(right, part->WorldBounds().Right() + way);
    }
  if (right - left > 2 * edge) return x;
  x = left < -edge ? x - edge - left : right > edge ? x + edge - right : x;
  if (mapCamera->Aspect() <= 1) return x;
  const float room = std::max(0.f, kStageWidth / 2 * mapData->Object()->WorldScale().x - edge);
  return std::clamp(x, -room, room);  // nor may the stage end beside them
}

Vec2 GameController::GetFocusPoint(const Ref<Character>& character) const {
  if (const Ref<SceneObject> point = character->GetFocusTransform()) return point->Position();
  // The side towards the other singer.
  const Ref<Character> player = mapData->myPlayer, opponent = mapData->opPlayer;
  const auto isRightOf = [](const Ref<Character>& a, const Ref<Character>& b) {
    return a && b && a->GetCenterPosition().x > b->GetCenterPosition().x;
  };
  const bool isLookedAtFromLeft = (character == player && isRightOf(player, opponent)) ||
                                  (character == opponent && isRightOf(opponent, player));
  return {(isLookedAtFromLeft ? character->GetLeftPosition() : character->GetRightPosition()).x, 0};
}

void GameController::CheckFocusCharacterChange(BoxBase& note) {
  const float now = float(Time::sinceSceneLoad);
  const auto first = [](const std::vector<Ref<Character>>& singers) {
    return singers.empty() ? Ref<Character>() : singers[0];
  };
  const auto focus = [&](const Ref<Character>& singer, bool isOnOpponent) {
    FocusCharacter(singer);
    camera.lastFocusChangeTime = now;
    camera.isFocusOnOpponent = isOnOpponent;
  };
  const BoxBaseData& data = *note.boxBaseData;
  if (mapData->isUseGfSection && data.gfSection && mapData->girlFriendPlayer)
    return focus(first(mapData->GetGirlFriendPlayer(data.note_tag)), data.mustHitSection);

  camera.isFocusOnOpponent =
      camera.focusCharacter &&
      (camera.focusCharacter == mapData->opPlayer ||
       std::ranges::find(mapData->opPlayers, camera.focusCharacter) != mapData->opPlayers.end());
  const Ref<Character> singer =
      first(note.isOpponent ? mapData->GetOpPlayer(note.noteTag) : mapData->GetMyPlayer(note.noteTag));
  const bool isOther = camera.focusCharacter && singer && camera.focusCharacter->tag != singer->tag;
  if (!isOther && camera.isFocusOnOpponent == note.isOpponent) return;
  if (now - camera.lastFocusChangeTime > GameConfig::MIN_TIME_CHANGE_FOCUS) focus(singer, note.isOpponent);
}

void GameController::LockFocusCharacter() {
  camera.isFocusLocked = true;
  FocusCharacter(nullptr);
}
void GameController::UnlockFocusCharacter() { camera.isFocusLocked = false; }

// ---- To the screen -----------------------------------------------------------------------------------

namespace {

// With all below it.
void AddTree(SceneObject* tree, std::vector<SceneObject*>& all) {
  all.push_back(tree);
  for (SceneObject* child : tree->Children()) AddTree(child, all);
}

}  // namespace

// Sizes are made for a screen of 9 to 16.
void GameController::FitCamerasToScreen() {
  FitCameras(9 / 16.f, 1);
  SpreadSingers(SingersSpread());
  KeepCompanionInSight();
}

// Where the lyrics end, and the health bar if it is at the top, too: as a share of the way from the middle of the
// screen to its edge.
float GameController::FootOfTop() const {
  float lowest = 0.95f;
  if (!gameUI || !gameUI->hudContainer) return lowest;
  const auto keepBelow = [&](SceneObject& piece, float beyond) {  // `beyond` its rectangle, of its height
    const Rect rect = UiRect::Of(piece).ScreenRect();
    const float share = (rect.y - rect.height * beyond) / (float(Screen::Height()) / 2) - 1;
    if (share > 0) lowest = std::min(lowest, share);
  };
  if (gameUI->textLyrics) keepBelow(*gameUI->textLyrics->Object(), 0);
  if (healthBar) keepBelow(*healthBar->Object(), 0.5f);  // its faces stick out
  return lowest;
}

// In wide windows the companion's head would be behind all that, or behind arrows at the top, and also that of
// whoever sings alone: there they stand nearer, and so lower.
void GameController::KeepCompanionInSight() {
  if (!mapData) return;
  const Ref<Character> alone = mapData->opPlayer ? nullptr : mapData->myPlayer;
  const Ref<Character> companion = mapData->girlFriendPlayer ? mapData->girlFriendPlayer : alone;
  if (!companion) return;
  SceneObject* object = companion->Object();
  const auto lower = [object](float by) { object->SetLocalPosition(object->LocalPosition() - Vec3(0, by)); };
  if (camera.loweredCompanion == companion) lower(-camera.loweredBy);
  Canvas::UpdateAll();  // the window may have changed in this frame
  if (gameUI && gameUI->hudContainer)
    for (auto* place : gameUI->hudContainer->GetAllInChildren<OtherPlace>(true)) place->Frame();
  float top = -INFINITY;
  for (const auto* part : object->GetAllInChildren<SpriteRenderer>(true))
    top = std::max(top, part->WorldBounds().Top());
  float highest = FootOfTop();
  const Ref<SceneObject> row = isNoteDownToUp ? GetPerfectArea(true) : nullptr;
  constexpr float kArrow = 0.8f;  // half of one
  if (row) highest = std::min(highest, (row->Position().y - kArrow) / camera.defaultMainCameraSize);
  const float beyond = top - mapCamera->Object()->Position().y - camera.defaultMapCameraSize * highest;
  camera.loweredCompanion = companion;
  const SceneObject* parent = object->Parent();  // none for one who also is the stage's own way to lose
  camera.loweredBy = std::max(0.f, beyond) / (parent ? parent->WorldScale().y : 1);
  lower(camera.loweredBy);
}

// A high screen shows the stage larger, but no wider: the singers move together. In a wide window, where the row
// would lie across them, they stand beside it, as far as the stage has room.
float GameController::SingersSpread() const {
  if (!mapData) return 1;                    // it still loads
  constexpr float kRow = 3, kSinger = 1.3f;  // half of them
  constexpr float kSway = 1.6f;              // as far from the edge as in an upright window
  const float ratio = notes.tapAreaScaleRatio, aspect = mainCamera->Aspect();
  if (aspect <= 1) return std::min(1.f, 1 / ratio);
  float reach = 0;
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer})
    if (singer) reach = std::max(reach, std::abs(singer->Object()->LocalPosition().x) / camera.singersSpread);
  const float inSight = camera.defaultMapCameraSize * aspect / mapData->Object()->WorldScale().x;
  const float besideRow = kRow / (camera.defaultMainCameraSize * aspect) * inSight + kSinger;
  const float wanted = std::min({besideRow, inSight - kSway, mapData->singersReach});
  return reach > 0 ? std::max(1.f, wanted / reach) : 1;
}

// Windows that are wider than 16 to 9 show more beside the singers, as far as there is any, and not less above them.
void GameController::FitCameras(float drawnAspect, float zoomOut, float widestStage) {
  const float aspect = mainCamera->Aspect(), ratio = drawnAspect / aspect;
  const float before = camera.defaultMainCameraSize;
  Tweens::Kill(mainCamera);
  mainCamera->size = camera.defaultMainCameraSize = std::max(camera.drawnMainSize * ratio, 3.5f) * zoomOut;
  OnScreenSizeChanged(before, camera.defaultMainCameraSize);
  camera.FitStage(std::min(camera.drawnMapSize * drawnAspect / std::min(aspect, 16 / 9.f),
                           widestStage * background->LocalScale().x / 2 / aspect));
  constexpr float kHigh = 5.3f, kLow = 2.44f;  // how far up the stage both show
  const float top =
      (mapCamera->Object()->Position().y + camera.defaultMapCameraSize) / background->LocalScale().y;
  camera.lackOfSky = Clamp01((kHigh - top) / (kHigh - kLow));
}

void GameController::SpreadSingers(float spread) {
  if (!mapData) return;
  const float change = spread / std::exchange(camera.singersSpread, spread);
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer}) {
    if (!singer) continue;
    const Vec3 place = singer->Object()->LocalPosition();
    singer->Object()->SetLocalPosition({place.x * change, place.y, place.z});
  }
}

// Players maximise the window in mid-song.
void GameController::FollowWindow() {
  const Vec2 screen = Screen::Size();
  if (camera.fittedScreen == Vec2{} || camera.fittedScreen == screen) return;
  Tweens::Kill(background);
  background->SetPosition({});
  FitCamerasToScreen();
  PlacePinned();
  if (camera.isFocusingObject) camera.GlideToFocusObject();
  FocusCharacter(camera.focusCharacter);
}

void GameController::OnScreenSizeChanged(float oldSize, float newSize) {
  DebugLog::Log("onSizeChange " + ToText(oldSize) + " -> " + ToText(newSize));
  const float ratio = newSize / oldSize;
  camera.fittedScreen = Screen::Size();
  notes.tapAreaScaleRatio *= ratio;
  notes.first.tapAreaPositionY = CalculateTapAreaPositionY();
  for (const Ref<SceneObject>& line : {bottom1Transform, topTransform})
    line->SetLocalPosition(line->LocalPosition() * ratio);
  effects.scoreTextPosition = effects.scoreTextPosition * ratio;
  notes.Side(isNoteDownToUp).top = topTransform->Position().y;
  notes.Side(isNoteDownToUp).exit = bottom1Transform->Position().y;
  UpdateTapAreaPosition(0);
  if (background) background->SetLocalScale(background->LocalScale() * ratio);
}

void GameController::LayoutMap() {
  camera.UpdateMapSize();
  SetStageLayer();
  PlacePinned();
}

void GameController::SetStageLayer() {
  std::vector<SceneObject*> before;  // the notes' camera shows these, in front of it all
  if (mapData->animCustomGameOver) AddTree(mapData->animCustomGameOver->Object(), before);
  if (mapData->introAsset) AddTree(mapData->introAsset->Object(), before);
  CommonUtil::SetLayerRecursively(mapData->Object(), "Map", &before);
}

// What a turn was worth would be above the window where that is wide.
void GameController::PlaceComboOfTurn() {
  const Ref<ComboTextEffect> combo = effects.comboTextEffectEachTurn;
  if (!combo || !combo->container) return;
  constexpr float kHighest = 0.55f;  // of the way from the middle to the edge; bars and lyrics are above it
  combo->Object()->SetLocalPosition({0, 1, 0});
  const float highest = mapCamera->Object()->Position().y + camera.defaultMapCameraSize * kHighest;
  const float above = combo->container->Position().y - highest;
  if (above > 0) combo->Object()->SetPosition(combo->Object()->Position() - Vec3(0, above));
}

void GameController::PlacePinned() {
  if (!mapData) return;
  PlaceComboOfTurn();
  for (auto* pinned : mapData->Object()->GetAllInChildren<WorldObjectPositionController>(true))
    pinned->OnUpdatePosition();
}

static constexpr float kFoot = 1.75f;  // health and score, and half of an arrow above them

// Health and score need as much room below the row as ever, however low the window is.
float GameController::RowRatio() const {
  const float ratio = notes.tapAreaScaleRatio, size = camera.defaultMainCameraSize;
  const float foot = kFoot + BannerHeight();
  return ratio >= 1 ? ratio : (size - foot) / (size / ratio - foot);
}

float GameController::BannerHeight() const {
  return BannerArea::Height() / float(Screen::Height()) * 2 * camera.defaultMainCameraSize;
}

void GameController::UpdateTapAreaPosition(float duration) {
  if (!notes.first.tTapArea) return;
  const bool isLow = HeightOfRow() < kFoot + BannerHeight() - camera.defaultMainCameraSize - 0.01f;
  if (gameUI && gameUI->hudContainer)
    for (auto* part : gameUI->hudContainer->GetAllInChildren<LowRowPlace>(true)) part->Use(isLow);
  Tweens::Kill("UpdateTapAreaPosition1");
  Tweens::LocalMoveY(notes.first.tTapArea.Get(), HeightOfRow(), duration)
      .Id("UpdateTapAreaPosition1")
      .RealTime()  // the settings move it in a paused song
      .OnDone(Bind([this] { UpdateTimeMoving(); }));
  for (const Ref<SceneObject>& start : defaulBoxPos) {
    const Vec3 place = start->Position();
    start->SetPosition({place.x, place.y, notes.first.tTapArea->Position().z});
  }
  if (!HasSecondTapArea() || !notes.second.tTapArea) return;
  Tweens::Kill("UpdateTapAreaPosition2");
  Tweens::LocalMoveY(notes.second.tTapArea.Get(), notes.second.tapAreaPositionY * RowRatio(), duration)
      .Id("UpdateTapAreaPosition2")
      .RealTime()
      .OnDone(Bind([this] { UpdateTimeMoving(); }));  // rising notes go to this one
}

void GameController::SetTapAreaTransparent() {
  const float alpha = SettingController::TapAreaTransparentEnabled ? 155 / 255.f : 1;
  for (const Ref<SceneObject>& row : {notes.first.tTapArea, notes.second.tTapArea})
    if (auto* controller = row ? row->Get<TapAreaController>() : nullptr)
      controller->UpdateTransparent(alpha);
}

void GameController::DisableTouchAndMissNoteEvents() {
  if (!EventHandler::ins) return;
  for (NoteEventItem& event : EventHandler::ins->noteEvents) {
    if (event.eventType != EventKind::TOUCHED_NOTE && event.eventType != EventKind::MISS_NOTE) continue;
    event.ignoreGenerateNote = true;
    event.eventType = EventKind::NONE;
  }
}
