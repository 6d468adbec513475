// What the chart, the stage and the play do to the picture: zooms, shakes, and whom the camera looks at.

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/GameUI.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/EventHandler.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"
#include "game/singers/StageRole.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/TextAnimation.h"
#include "game/stage/maps/WorldObjectPositionController.h"

// ---- Events of the chart -----------------------------------------------------------------------------

void GameController::HandleEvent(const NoteEventItem& event) {
  // Only onTrigger is held back when the player wants no splashes. The trigger type is still acted
  // on below, whatever the tag says.
  const bool isFlash =
      event.noteTag.find("Flash") != std::string::npos || event.noteTag.find("flash") != std::string::npos;
  if (!isFlash || SettingController::IsShowNoteSplash) Event<>(event.onTrigger).Invoke();

  // Text that can't be read as a number gives the fallback, and so does one that reads as infinite
  // or not a number, which would otherwise spread into sizes and tweens.
  const auto number = [](const std::string& text, float fallback) {
    const float value = ParseFloat(text).value_or(fallback);
    return std::isfinite(value) ? value : fallback;
  };
  const std::string &data1 = event.mappingEventData1, &data2 = event.mappingEventData2,
                    &data3 = event.mappingEventData3;
  const float beat = musicController->timePerBeat;
  switch (event.triggerType) {
    case TriggerType::Add_Camera_Zoom:
      return AddCameraZoom(number(data1, 0.015f), number(data2, 0), number(data3, beat));
    case TriggerType::Play_Animation: return PlayCharacterAnimation(data1, data2);
    case TriggerType::Change_Character: return ChangeCharacter(data1, data2);
    case TriggerType::Lyric: return ShowLyric(event);
    case TriggerType::Screen_Shake: {
      const DataEventHandler* events = DataEventHandler::ins.Get();
      return events ? ScreenShake(data1, data2, events->isShakePostion, events->isShakeRotation,
                                  events->isShakeScale)
                    : ScreenShakePosition(data1, data2);
    }
    case TriggerType::Change_Scroll_Speed: return ChangeScrollSpeed(number(data1, 1), number(data2, 0));
    case TriggerType::Add_Map_Zoom: {
      // SetMapZoom adds 1 again, so the scale becomes data1 + 1 / (1 + b). With the fallbacks that
      // is 0.015 + 1 / 1.03, about 0.986. A b of -1 divides by zero, and SetMapZoom turns the
      // infinite result away.
      const float b = number(data2, 0.03f);
      return SetMapZoom(number(data1, 0.015f) - b / (b + 1), beat);
    }
    case TriggerType::Set_Cam_Zoom:
      return SetCameraZoom(number(data1, 1), number(data2, beat), EaseFrom(data3));
    case TriggerType::None: return;
  }
}

namespace {

// Where the stage has whom a chart means: the sides may be swapped. A role by a number that there isn't is
// the opponent's.
StageRole RoleInSong(CharacterRole role) {
  if (role == CharacterRole::Girlfriend) return StageRole::Of(role);
  // The comparison works as an exclusive or. Unswapped, the boyfriend is on the player's side;
  // swapped, true != true gives false and he is found on the opponent's, while for the opponent
  // false != true gives the player's. The girlfriend has no side to swap.
  const bool isOnPlayersSide = (role == CharacterRole::Boyfriend) != LevelController::ins->isSwapCharacter;
  return StageRole::Of(isOnPlayersSide ? CharacterRole::Boyfriend : CharacterRole::Opponent);
}

// With all below it.
void AddTree(SceneObject* tree, std::vector<SceneObject*>& all) {
  all.push_back(tree);
  for (SceneObject* child : tree->Children()) AddTree(child, all);
}

}  // namespace

void GameController::PlayCharacterAnimation(const std::string& animation, const std::string& who) {
  DebugLog::Log("Anim to play: " + animation + " character " + who);
  const Ref<Character> character = mapData.Get()->*RoleInSong(Character::GetCharacterType(who)).singer;
  character ? character->PlayAnimationByName(animation)
            : Log::Warning("Can not find character to play animation");
}

void GameController::ChangeCharacter(const std::string& who, const std::string& text) {
  const CharacterRole role = Character::GetCharacterType(who);
  const std::string name = Character::GetCharacterName(text);
  DebugLog::Log("Auto Change_Character: " + who + " to " + name + " Char type " + NameOf(role));
  if (NameOf(role).empty()) return;
  const StageRole part = RoleInSong(role);
  const Ref<Character> current = mapData.Get()->*part.singer;
  if (!current || current->Object()->name == (role == CharacterRole::Boyfriend ? name : text)) return;

  auto& singers = mapData.Get()->*part.singers;
  // Whoever leaves is listed first, so that a later event can find him by name and bring him back.
  if (std::ranges::find(singers, current) == singers.end()) singers.push_back(current);
  const auto next = std::ranges::find_if(singers, [&name](const Ref<Character>& singer) {
    return singer && Character::GetCharacterName(singer->Object()->name) == name;
  });
  if (next == singers.end()) return DebugLog::Log("Can not find character name " + name);
  if (*next == current) return;
  const Ref<SceneObject> object = (*next)->Object();
  object->SetActive(true);
  (*next)->SetAlpha(current->GetAlpha());
  current->Object()->SetActive(false);
  switch (role) {
    case CharacterRole::Boyfriend: return mapData->ChangeMyPlayerInMap(object);
    case CharacterRole::Opponent: return mapData->ChangeOpPlayerInMap(object);
    case CharacterRole::Girlfriend: return mapData->ChangeGirlfriendInMap(object);
  }
}

void GameController::ShowLyric(const NoteEventItem& event) {
  std::string text = event.mappingEventData2;
  const auto& byLanguage = event.mappingEventData2List;
  // The language serves as an index into the translations. If the list is too short for it, or the
  // language setting is switched off, the plain text stays. A negative value becomes huge as
  // size_t and fails the same test.
  if (const size_t language = size_t(int(SettingController::CurrentLanguage));
      GameConfig::SETTING_LANGUAGE_ENABLE > 0 && language < byLanguage.size())
    text = byLanguage[language];

  const SceneObject* stage = mapData->Object();
  const SceneObject* named = event.mappingEventData1.empty() ? nullptr : stage->Find(event.mappingEventData1);
  auto* lyric = named ? named->Get<TextAnimation>() : nullptr;
  if (!lyric) lyric = stage->GetInChildren<TextAnimation>(true);
  if (!lyric) return Log::Warning("Can not find TextAnimation component InGameShowText");
  if (!lyric->textUI) lyric->textUI = gameUI->textLyrics;
  std::string color = event.mappingEventData3;
  // Quotes around the colour would end up inside the tag. A value of ff0000 in quotes gives
  // <color=#ff0000>text</color>, and an empty one leaves the text without a tag.
  std::erase(color, '"');
  lyric->Play(color.empty() ? text : "<color=#" + color + ">" + text + "</color>");
}

// ---- Shakes: "seconds, strength" for the stage and for the camera ------------------------------------

namespace {

struct Shake {
  float seconds = 0, strength = 0;

  // Reads 0.5,0.02 as half a second at strength 0.02. Without a comma, substr takes the whole text
  // as the seconds and the strength stays 0, so IsAny() is false and nothing shakes. Parts after a
  // second comma are left out, and unreadable ones count as 0.
  explicit Shake(const std::string& text) {
    const size_t comma = text.find(',');
    seconds = ParseFloat(text.substr(0, comma)).value_or(0);
    if (comma == std::string::npos) return;
    const std::string rest = text.substr(comma + 1);
    strength = ParseFloat(rest.substr(0, rest.find(','))).value_or(0);
  }
  bool IsAny() const { return seconds > 0 && strength != 0; }
};

// One at a time of each kind; it ends where the object was.
void StartShake(Tween tween, const std::string& id, std::function<void()> restore) {
  Sequence().Append(std::move(tween)).Id(id).OnDone(std::move(restore));
}

// The id is joined with the kind of shake, so position, rotation and scale of the stage and of the
// camera run side by side, and a new shake ends only the one of its own kind on its own object.
void ShakeObject(const Ref<SceneObject>& object, const Shake& shake, const std::string& id, bool position,
                 bool rotation, bool scale) {
  if (!object || !shake.IsAny()) return;
  const float seconds = shake.seconds, strength = shake.strength;
  if (position) {
    // A shake still running is completed first, so that its OnDone puts the object back before the
    // lambda below notes the place to return to. Otherwise a shaken place would be kept as the
    // resting one, and the object would drift with each overlap. The other two kinds do the same.
    Tweens::Complete(id + "position");
    StartShake(Tweens::ShakePosition(object.Get(), seconds, {strength, strength, 0}), id + "position",
               [object, before = object->LocalPosition()] { object->SetLocalPosition(before); });
  }
  if (rotation) {
    Tweens::Complete(id + "rotation");
    // The strength is scaled to degrees about the z axis: 0.1 gives 9.
    StartShake(Tweens::ShakeRotation(object.Get(), seconds, {0, 0, strength * 90}), id + "rotation",
               [object, before = object->LocalAngles()] { object->SetLocalAngles(before); });
  }
  if (scale) {
    Tweens::Complete(id + "scale");
    StartShake(Tweens::ShakeScale(object.Get(), seconds, {strength, strength, 0}), id + "scale",
               [object, before = object->LocalScale()] { object->SetLocalScale(before); });
  }
}

}  // namespace

void GameController::ScreenShake(const std::string& stage, const std::string& camera, bool position,
                                 bool rotation, bool scale) {
  ShakeObject(mapData->Object(), Shake(stage), "ScreenShake0", position, rotation, scale);
  ShakeObject(mainCamera->Object(), Shake(camera), "ScreenShake1", position, rotation, scale);
}
void GameController::ScreenShakePosition(const std::string& stage, const std::string& camera) {
  ScreenShake(stage, camera, true, false, false);
}
void GameController::ScreenShakeRotation(const std::string& stage, const std::string& camera) {
  ScreenShake(stage, camera, false, true, false);
}
void GameController::ScreenShakeScale(const std::string& stage, const std::string& camera) {
  ScreenShake(stage, camera, false, false, true);
}

// ---- Zooms: only for players who want them -----------------------------------------------------------

namespace {

constexpr float kSmallestView = 0.01f;  // charts ask for anything

void TweenSize(Camera& camera, float size, float seconds, Ease ease = kDefaultEase) {
  Tweens::Kill(camera.Self());
  Tweens::Float(
      camera.Self(), [&camera] { return camera.size; }, [&camera](float now) { camera.size = now; }, size,
      seconds)
      .Ease(ease);
}

}  // namespace

// A pulse: the view jumps closer and eases back to mapCameraSize, which isn't changed. With a size
// of 5 and a ratio of 0.015 it starts at 4.925. A ratio of 1 or more leaves no view, and then the
// HUD's part is skipped as well.
void GameController::AddCameraZoom(float ratio, float hudRatio, float duration) {
  const float size = mapCameraSize - mapCameraSize * ratio;
  if (size < kSmallestView || !SettingController::IsCameraEffectEnable) return;
  mapCamera->size = size;
  TweenSize(*mapCamera, mapCameraSize, duration);
  if (hudRatio != 0) AddCameraHudZoom55(hudRatio, duration, Ease::Linear);
}

// A lasting zoom, counted from the default size and not from the present one: with a default of 5,
// zoom 2 gives 2.5, however often it is called. mapCameraSize is set too, so later pulses return
// to the new size.
void GameController::SetCameraZoom(float zoom, float duration, Ease ease) {
  const float size = zoom > 0 ? defaultMapCameraSize / zoom : 0;
  if (size < kSmallestView || !SettingController::IsCameraEffectEnable) return;
  mapCameraSize = size;
  TweenSize(*mapCamera, size, duration, ease);
}

void GameController::SetMainCamZoom46(float size, float duration) {
  if (size >= kSmallestView && SettingController::IsCameraEffectEnable)
    TweenSize(*mainCamera, size, duration);
}

// Jumps to hudZoom + add and eases back to hudZoom, so 1 and 0.03 start at 1.03. The rows of
// arrows pulse along with the HUD. Older pulses are killed first, or two tweens would pull at the
// same scale.
void GameController::AddCameraHudZoom55(float add, float duration, Ease ease) {
  const float scale = hudZoom + add;
  if (!HasHudZoom() || scale <= 0) return;
  const auto pulse = [&](const Ref<SceneObject>& object, const std::string& id) {
    if (!object) return;
    object->SetLocalScale(scale);
    Tweens::Scale(object.Get(), hudZoom, duration).Ease(ease).Id(id);
  };
  Tweens::Kill(gameUI->hudContainer);
  pulse(gameUI->hudContainer, "");
  Tweens::Kill("AddHudZoom_TapArea1");
  Tweens::Kill("AddHudZoom_TapArea2");
  pulse(tTapArea, "AddHudZoom_TapArea1");
  pulse(tTapArea2, "AddHudZoom_TapArea2");
}

// Unlike the pulse above, this one grows gradually and then goes back in a second tween. The zoom
// to return to is copied at the start, so the way back ends there even if hudZoom is set
// meanwhile.
void GameController::AddCameraHudZoom54(float add, float duration, float timeBack, Ease ease) {
  if (!HasHudZoom()) return;
  const Ref<SceneObject> hud = gameUI->hudContainer;
  Tweens::Kill(hud);
  if (hudZoom <= 0) return;
  Tweens::Scale(hud.Get(), hudZoom + add, duration).Ease(ease).OnDone([hud, timeBack, zoom = hudZoom] {
    Tweens::Scale(hud.Get(), zoom, timeBack);
  });
}

// Zero is ignored. A negative zoom is stored but starts no tween, and AddCameraHudZoom54 then has
// no scale to work from until a positive one is set.
void GameController::SetCameraHudZoom54(float zoom, float duration, Ease ease) {
  if (zoom == 0 || !HasHudZoom()) return;
  Tweens::Kill(gameUI->hudContainer);
  hudZoom = zoom;
  if (zoom > 0) Tweens::Scale(gameUI->hudContainer.Get(), zoom, duration).Ease(ease);
}

bool GameController::HasHudZoom() const {
  return SettingController::IsCameraEffectEnable && gameUI->hudContainer;
}

// zoom is what is added to 1, so 0.2 gives 1.2 times the stage's size. A sum below 0 is read as a
// divisor: -3 makes mapZoom -2, and the scale is size / 2. The size itself already includes the
// player's setting for this song.
void GameController::SetMapZoom(float zoom, float duration) {
  if (!SettingController::IsCameraEffectEnable || !std::isfinite(zoom)) return;
  SceneObject* stage = mapData->Object();
  Tweens::Kill(stage->Self());
  mapZoom = zoom + 1;
  const float size = defaultMapScale * SettingController::GetMapZoomSetting(songID);
  Tweens::Scale(stage, mapZoom < 0 ? -size / mapZoom : mapZoom * size, duration);
}

void GameController::UpdateMapSize() {
  const float size = defaultMapScale * SettingController::GetMapZoomSetting(songID);
  mapData->Object()->SetLocalScale({size, size, 1});
}

// ---- Whom the camera looks at: the background moves the other way ------------------------------------

void GameController::FocusCharacter(Ref<Character> character) {
  // While an object is being looked at, singers don't draw the view away.
  if (isFocusingObject) return;
  timeSinceFocusChange = 0;
  Tweens::Kill(background);
  if (!character || isFocusLocked) {
    Tweens::MoveX(background.Get(), 0, cameraFocusDuration);
    return;
  }
  focusCharacter = character;
  const Vec2 focus = GetFocusPoint(character);
  const Vec3 place = background->Position();
  // The background moves by the focus point, the other way. With the background at x 2 and the
  // point at 5 it goes to -3, so whatever moves along with it from 5 ends at 0. A height of
  // exactly 0 means the point has none of its own, and the background returns to height 0.
  Tweens::Move(background.Get(), {place.x - focus.x, focus.y == 0 ? 0 : place.y - focus.y},
               cameraFocusDuration);
}

// A singer's own focus point comes first. Otherwise it is the edge towards the partner: the left
// edge for whoever of player and opponent stands further right, the right edge for everybody else.
// The height is then 0, which FocusCharacter takes as none given.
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
    lastFocusChangeTime = now;
    isFocusOnOpponent = isOnOpponent;
  };
  const BoxBaseData& data = *note.boxBaseData;
  if (mapData->isUseGfSection && data.gfSection && mapData->girlFriendPlayer)
    return focus(first(mapData->GetGirlFriendPlayer(data.note_tag)), data.mustHitSection);

  // Worked out anew from the singer in focus, since FocusCharacter can be called from elsewhere
  // without setting this flag.
  isFocusOnOpponent =
      focusCharacter && (focusCharacter == mapData->opPlayer ||
                         std::ranges::find(mapData->opPlayers, focusCharacter) != mapData->opPlayers.end());
  const Ref<Character> singer =
      first(note.isOpponent ? mapData->GetOpPlayer(note.noteTag) : mapData->GetMyPlayer(note.noteTag));
  const bool isOther = focusCharacter && singer && focusCharacter->tag != singer->tag;
  // Nothing changes while side and tag stay the same. A change that comes too soon after the last
  // one is dropped, not kept for later; the next note checked asks again. This keeps the view from
  // swinging to and fro when both sides sing in quick turns.
  if (!isOther && isFocusOnOpponent == note.isOpponent) return;
  if (now - lastFocusChangeTime > GameConfig::MIN_TIME_CHANGE_FOCUS) focus(singer, note.isOpponent);
}

// The flag has to be set before the call. Unlocking moves nothing by itself; the view follows
// again with the next call of FocusCharacter.
void GameController::LockFocusCharacter() {
  isFocusLocked = true;
  FocusCharacter(nullptr);
}
void GameController::UnlockFocusCharacter() { isFocusLocked = false; }

// Moves the background so that the object comes to the middle, and shuts out FocusCharacter
// meanwhile. Start and target for what follows are noted only on arrival, when the background has
// come to rest, and only if the object still exists.
void GameController::FocusObject(Ref<SceneObject> object) {
  if (!object) return;
  focusObject = object;
  isFocusingObject = true;
  focusObjectElapsed = 0;
  Tweens::Kill(background);
  const Vec3 place = background->Position(), focus = object->Position();
  Tweens::Move(background.Get(), {place.x - focus.x, place.y - focus.y}, cameraFocusDuration).OnDone([this] {
    if (!focusObject) return;
    focusObjectStart = background->Position();
    focusObjectTarget = focusObject->LocalPosition();
    isFocusObjectReady = true;
  });
}

// ---- To the screen -----------------------------------------------------------------------------------

// Sizes are made for a screen of 9 to 16.
void GameController::FitCamerasToScreen() { FitCameras(9 / 16.f, 1); }

// A narrower screen needs a larger view to show the same width: drawn for 0.5625 and shown at 0.5,
// the ratio is 1.125 and a size of 5 becomes 5.625. zoomOut comes after the clamp and may pass its
// bounds. The present sizes are multiplied, so a second call on the same cameras would add to the
// first.
void GameController::FitCameras(float drawnAspect, float zoomOut) {
  const float ratio = drawnAspect / mainCamera->Aspect();
  const float before = mainCamera->size;
  mainCamera->size = defaultMainCameraSize = std::clamp(before * ratio, 3.5f, 10.f) * zoomOut;
  mapCamera->size = defaultMapCameraSize = mapCameraSize = mapCamera->size * ratio;
  // From here on all lanes stay in sight, however the window is pulled.
  mainCamera->narrowest = mapCamera->narrowest = mainCamera->Aspect();
  // Must be read before LayoutMap, whose UpdateMapSize writes a scale that already includes the
  // player's setting. Read afterwards, that setting would count twice.
  defaultMapScale = mapZoom = mapData->Object()->LocalScale().x;
  // Needs the camera size set above, and is needed by OnScreenSizeChanged, which places the rows.
  tapAreaPositionY = CalculateTapAreaPositionY();
  OnScreenSizeChanged(before, defaultMainCameraSize);
  ResetPlay();
  LayoutMap();
}

// Scales whatever is placed by world height along with the view. From 5 to 5.625 the ratio is
// 1.125, and a line at -4 moves to -4.5. The world positions are read only after both lines have
// moved.
void GameController::OnScreenSizeChanged(float oldSize, float newSize) {
  DebugLog::Log("onSizeChange " + ToText(oldSize) + " -> " + ToText(newSize));
  tapAreaScaleRatio = newSize / oldSize;
  for (const Ref<SceneObject>& line : {bottom1Transform, topTransform})
    line->SetLocalPosition(line->LocalPosition() * tapAreaScaleRatio);
  scoreTextPosition = scoreTextPosition * tapAreaScaleRatio;
  topPosition = topTransform->Position();
  bottom1Position = bottom1Transform->Position();
  UpdateTapAreaPosition(0);
  if (background) background->SetLocalScale(background->LocalScale() * tapAreaScaleRatio);
}

void GameController::LayoutMap() {
  UpdateMapSize();
  SceneObject* stage = mapData->Object();
  std::vector<SceneObject*> before;  // the notes' camera shows these, in front of it all
  if (mapData->animCustomGameOver) AddTree(mapData->animCustomGameOver->Object(), before);
  if (mapData->introAsset) AddTree(mapData->introAsset->Object(), before);
  CommonUtil::SetLayerRecursively(stage, "Map", &before);
  // Comes last, because positions depend on the scale that UpdateMapSize has set.
  for (auto* pinned : stage->GetAllInChildren<WorldObjectPositionController>(true))
    pinned->OnUpdatePosition();
}

// Moves the rows to their heights times the screen's ratio: -3.85 at 1.125 gives about -4.33. The
// ids let a new move replace one still under way. The time notes travel is worked out again only
// on arrival, and their starting points take the row's depth at once.
void GameController::UpdateTapAreaPosition(float duration) {
  if (!tTapArea) return;
  Tweens::Kill("UpdateTapAreaPosition1");
  Tweens::LocalMoveY(tTapArea.Get(), tapAreaPositionY * tapAreaScaleRatio, duration)
      .Id("UpdateTapAreaPosition1")
      .OnDone(Bind([this] { UpdateTimeMoving(); }));
  for (const Ref<SceneObject>& start : defaulBoxPos) {
    const Vec3 place = start->Position();
    start->SetPosition({place.x, place.y, tTapArea->Position().z});
  }
  if (!HasSecondTapArea() || !tTapArea2) return;
  Tweens::Kill("UpdateTapAreaPosition2");
  Tweens::LocalMoveY(tTapArea2.Get(), perfectLinePositionY * tapAreaScaleRatio, duration)
      .Id("UpdateTapAreaPosition2");
}

void GameController::SetTapAreaTransparent() {
  const float alpha = SettingController::TapAreaTransparentEnabled ? 155 / 255.f : 1;
  // A missing second row and rows that are plain pictures have no controller and are passed over.
  for (const Ref<SceneObject>& row : {tTapArea, tTapArea2})
    if (auto* controller = row ? row->Get<TapAreaController>() : nullptr)
      controller->UpdateTransparent(alpha);
}

// Changes the events in place, and nothing here keeps their old kind, so they can't be switched on
// again from this list. Other kinds of events stay as they are.
void GameController::DisableTouchAndMissNoteEvents() {
  if (!EventHandler::ins) return;
  for (NoteEventItem& event : EventHandler::ins->noteEvents) {
    if (event.eventType != EventKind::TOUCHED_NOTE && event.eventType != EventKind::MISS_NOTE) continue;
    event.ignoreGenerateNote = true;
    event.eventType = EventKind::NONE;
  }
}
