// How a loop mix comes up, on an upright screen or a wide one, and turns from one to the other.
#include <algorithm>
#include <cmath>
#include <set>

#include "engine/animation/AnimationGraph.h"
#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/RefVisitor.h"
#include "engine/graphics/Camera.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "game/ads/AdsManager.h"
#include "game/basis/CommonUtil.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/loopmixer/mix/FitCameras.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterIconDragAndDrop.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/LoopGameTopBarMenuUI.h"
#include "game/loopmixer/mix/LoopMusicController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/play/song/GameContainerController.h"

namespace {

// Looks for what leads out of a mix, and can be seen: now, or once something shows it.
class WayOut : public RefVisitor {
 public:
  // Works in two passes. First every component, hidden ones included, is searched for calls that
  // leave the mix and for references to other objects. Only then are the finds judged, because a
  // component late in the list may refer to an object found early.
  static bool IsIn(SceneObject& mix) {
    WayOut seen;
    for (auto* part : mix.GetAllInChildren<Component>(true)) {
      // Must be set before the fields are visited: Field notes this object as leading out, and
      // Visit resolves animation tracks from it.
      seen.object_ = part->Object();
      part->Fields(seen);
    }
    // Climbs from each find to the root; every step must be active or referred to by somebody. A
    // back button in a hidden panel counts if some component refers to that panel, and doesn't if
    // nobody does. Null at the top means that the climb succeeded.
    return std::ranges::any_of(seen.leading_, [&seen](const SceneObject* object) {
      while (object && (object->IsActiveSelf() || seen.named_.contains(object))) object = object->Parent();
      return !object;
    });
  }

 private:
  // Whoever knows it may show it, and so may an animation.
  void Visit(AnyRef& ref) override {
    // Empty references land here too, without effect: the climb stops at null before it asks this
    // set.
    named_.insert(ref.Object());
    // The graph's own fields are visited with the same visitor, which is how the clips inside it
    // are reached.
    if (auto* graph = dynamic_cast<AnimationGraph*>(ref.Object())) graph->Fields(*this);
    const auto* clip = dynamic_cast<const AnimationClip*>(ref.Object());
    if (!clip) return;
    // A key above 0.5 on an "active" track counts as switching the part on.
    const auto shows = [](const Keyframe& key) { return key.value.numbers[0] > 0.5f; };
    for (const Track& track : clip->Tracks())
      if (track.field == "active" && std::ranges::any_of(track.keys, shows))
        named_.insert(object_->Find(track.part));
  }
  void Field(const char* name, void* value, const FieldType& type) override {
    // Compared with what follows the first dot: "MusicLoopGameController.OnClickButtonBack" is
    // looked up as "OnClickButtonBack". Without a dot, find gives npos, and npos + 1 wraps to 0,
    // so the whole text is compared.
    static const std::set<std::string> kLeave = {"OnClickButtonBack", "OnClickBack",    "LoadScene",
                                                 "ChangeScene",       "GoToModeSelect", "GoToHome"};
    if (type.kind == FieldKind::Event)
      for (const AuthoredCall& call : static_cast<EventBase*>(value)->Authored())
        if (kLeave.contains(call.operation.substr(call.operation.find('.') + 1))) leading_.insert(object_);
    // The base still has to see the field, or the references in it would never come to Visit.
    RefVisitor::Field(name, value, type);
  }

  const SceneObject* object_ = nullptr;
  std::set<const SceneObject*> leading_;
  std::set<const Referable*> named_;
};

// Without a LevelController the screen counts as upright.
bool IsScreenWide() { return LevelController::ins && LevelController::ins->IsPCMode(); }

// Gives null if there is no such resource, and callers go on without that part. Scale and position
// are reset under the new parent.
SceneObject* Copy(const char* path, SceneObject* parent) {
  const auto* original = Resources::Load<SceneObject>(path);
  if (!original) return nullptr;
  SceneObject* copy = Instantiate(original, parent);
  copy->SetLocalScale(1);
  copy->SetLocalPosition({});
  return copy;
}

void FillParent(SceneObject& element) {
  element.SetLocalScale(1);
  if (element.Rect()) element.Rect()->Fill();
}

}  // namespace

SceneObject* MusicLoopGameController::Top() const {
  return Object()->Parent() ? Object()->Parent() : Object();
}

const Camera& MusicLoopGameController::StageView() const { return mapCamera ? *mapCamera : *mainCamera; }

void MusicLoopGameController::Wake() { instance = this; }

// Whoever hides the mix at once finds its places filled when it comes back.
void MusicLoopGameController::Enable() {
  // Until Start has found a camera this does nothing, and Start runs SetUpSlots itself; from then
  // on each Enable fills the places again.
  if (mainCamera) StartRoutine(SetUpSlots());
}

void MusicLoopGameController::Start() {
  EndLoading();
  AudioManager2::Instance()->StopBGM();
  if (LevelController::ins) currentSong = LevelController::ins->GetCurrentSong();
  // Taken out, not copied, so that a mix handed over by a turn of the screen is used once and
  // doesn't turn up in the next one.
  turned = std::exchange(DataTransaction::Instance()->currentLoopGameState, nullptr);
  mainCamera = Top()->GetInChildren<Camera>();
  if (!mainCamera) mainCamera = Camera::Main();
  if (SceneObject* camera = Scenes::Find("MapCamera")) mapCamera = camera->Get<Camera>();
  loopMusicController->onLoop.Add([this](int loopIndex) {
    for (const auto& slot : loopCharacterSlots)
      if (slot->character) slot->character->PlayAnimationLoop(loopIndex);
  });
  FitCameras(*Object(), *mainCamera, mapCamera.Get());
  // The icons must be listed before PreparePartners walks them and before BuildGameUI strikes out
  // those it removes.
  FindIcons();
  PreparePartners();
  if (SceneObject* map = Object()->Find("Map")) CommonUtil::SetLayerRecursively(map, "Map");
  StartRoutine(SetUpSlots());
  BuildGameUI();
  Analytics::Design("Tunklet_Start:MusicLoopGame");
  // A pack may have hidden the bars, or brought some that lead nowhere.
  if (!Object()->GetInParents<GameContainerController>() || WayOut::IsIn(*Top())) return;
  Log::Error("nothing leads out of this mix");
  DestroyLater(this);  // and the container tells the player
}

// Those that only advertise are no part of the mix.
void MusicLoopGameController::FindIcons() {
  // A list that came filled is kept as it is. Otherwise the icons are gathered from the whole mix,
  // hidden ones too, except those anywhere below "IconsAds".
  if (!loopCharacterIcons.empty()) return;
  const auto isAd = [](const SceneObject* object) {
    for (; object; object = object->Parent())
      if (object->name == "IconsAds") return true;
    return false;
  };
  for (auto* icon : Top()->GetAllInChildren<LoopCharacterIcon>(true))
    if (!isAd(icon->Object())) loopCharacterIcons.push_back(icon);
}

// Singers who stand in the scene already get their dark selves beside them.
void MusicLoopGameController::PreparePartners() {
  for (const auto& icon : loopCharacterIcons) {
    const Ref<LoopCharacter> singer = icon->character;
    if (!singer || !singer->StandsInScene()) continue;
    // A partner already in the scene needs no copy. That also covers two icons with the same
    // singer: after the first one, his partner stands in the scene.
    if (!singer->swapCharacter || singer->swapCharacter->StandsInScene()) continue;
    const std::string name = singer->swapCharacter->Object()->name;
    LoopCharacter* partner = Instantiate(singer->swapCharacter, singer->Object()->Parent());
    partner->Object()->name = name;
    // The copy waits hidden, and the two point at each other, so that a swap can go both ways. The
    // original it was made from is left untouched.
    partner->Object()->SetActive(false);
    partner->swapCharacter = singer;
    singer->swapCharacter = partner;
  }
}

Routine<> MusicLoopGameController::SetUpSlots() {
  auto fromLeft = loopCharacterSlots;
  std::ranges::stable_sort(fromLeft, {}, [](const auto& slot) { return slot->Object()->Position().x; });
  // One slot after another, from the left; the mix counts as playing only when the last one is
  // ready.
  for (const auto& slot : fromLeft) co_await slot->Init();
  gameState = LoopGameState::PLAYING;
  auto* recorder = LoopGameActionTrackingController::Instance();
  recorder->Init();
  // Emptied here, so that a later Enable sets the slots up without replaying the old stage.
  const auto state = std::exchange(turned, nullptr);
  if (!state) co_return;
  UnSelectAllIcons();  // a quick player has called somebody already
  for (auto& action : state->stage) recorder->PlayAction(action);
  // The saved values come after the replay, because replayed actions can restart the clock through
  // SetHorror or the first singer. The recorder's fields are overwritten for the same reason: what
  // counts is the recording from before the turn.
  loopMusicController->loopIndex = state->loopIndex;
  recorder->isTracking = state->isRecording;
  recorder->actions = std::move(state->recorded);
  recorder->currentTime = state->seconds;
  recorder->isSaved = state->isSaved;
}

// ---- Bars and tray -----------------------------------------------------------------------------------

void MusicLoopGameController::BuildGameUI() {
  if (isUseCustomGameUI) return;
  portraitCanvas = Top()->GetInChildren<Canvas>(true);
  SceneObject* safeArea = portraitCanvas ? portraitCanvas->Object()->Find("SafeArea") : nullptr;
  if (!safeArea) return;
  // Walks a copy of the list, as the children are being removed meanwhile. The tray "Icons" and
  // whatever is tagged "LayerSkip" stay.
  for (SceneObject* child : std::vector(safeArea->Children())) {
    if (child->name == "Icons" || child->tag == "LayerSkip") continue;
    // Icons below a removed child must leave the list as well, or indexes and loops would still
    // meet them.
    std::erase_if(loopCharacterIcons, [child](const auto& icon) { return icon->Object()->IsBelow(child); });
    DestroyLater(child);
  }
  SceneObject* bars = Copy("Prefabs/Tunklet/TunkletGameUI", safeArea);
  // Without the bars topBarMenu stays empty, and KeepStageAboveTray then leaves the view alone.
  if (!bars) return;
  FillParent(*bars);
  topBarMenu = bars->GetInChildren<LoopGameTopBarMenuUI>(true);
  loopMusicController->timeBar = topBarMenu->timeBar;

  const bool wide = IsScreenWide();
  if (wide) BuildLandscape();
  // If the wide canvas couldn't be made, the upright one serves on a wide screen too.
  Canvas& canvas = wide && landscapeCanvas ? *landscapeCanvas : *portraitCanvas;
  listIconScrollRect = canvas.GetInChildren<ScrollView>(true);
  BuildDragOverlay(canvas);
  // Measured once, before KeepStageAboveTray begins to shrink the tray. On a wide screen it stays
  // 0, which tells that method not to touch the tray's size.
  if (listIconScrollRect && !wide) highestTray_ = UiRect::Of(*listIconScrollRect->Object()).SizeDelta().y;
  // The height that later raises are counted from; without it they would add up frame by frame.
  cameraHeight_ = StageView().Object()->Position().y;
  if (buttonRotate)
    buttonRotate->SetActive(currentSong && currentSong->IsGameModeAvailable(GameMode::FreePlayLandscape));
}

// However low the window is, both rows stay in sight above the tray, with the ring below whoever comes next.
void MusicLoopGameController::KeepStageAboveTray() {
  constexpr float kRing = 0.57f, kSinger = 3.57f;  // below the feet, and from there to the highest hat
  // A mix with bars of its own keeps its view.
  if (!topBarMenu || !listIconScrollRect || !listIconScrollRect->content) return;
  // Starts the wrong way round, so that a mix without any marked place is recognised below by
  // lowest > highest.
  float lowest = INFINITY, highest = -INFINITY;
  for (const auto& slot : loopCharacterSlots) {
    if (!slot->gSelected) continue;
    const float y = slot->Object()->Position().y, scale = slot->Object()->WorldScale().y;
    // A place at height 1 with scale 1 needs the view from 0.43 to 4.57.
    lowest = std::min(lowest, y - kRing * scale);
    highest = std::max(highest, y + kSinger * scale);
  }
  if (lowest > highest) return;
  const Camera& view = StageView();
  const float height = 2 * view.HalfHeight();
  UiRect& tray = UiRect::Of(*listIconScrollRect->Object());
  // The share of the view that the rows leave free, in units of the tray's parent: rows 6 high in
  // a view of 10 leave 0.4, which is 400 of a parent 1000 high.
  const float room = (1 - (highest - lowest) / height) * tray.Object()->Parent()->Rect()->Size().y;
  const float rows = listIconScrollRect->content->Size().y;
  // The tray takes the least of its authored height, its content and the room: of 500, 700 and 400
  // it gets 400.
  if (highestTray_ > 0) tray.SetSizeDelta({tray.SizeDelta().x, std::min({highestTray_, rows, room})});

  // Read after the resize, since it needs the new upper edge. Taken relative to the camera, it
  // doesn't depend on how far the camera is raised already.
  const float edge = view.ScreenToWorld({0, tray.ScreenRect().Top(), 0}).y - view.Object()->Position().y;
  // Raised by `below`, the camera has the lowest point just on the tray's edge; raised by `above`,
  // it has the highest point just at the top of the view. What lies between shows both.
  const float below = lowest - cameraHeight_ - edge, above = highest - cameraHeight_ - height / 2;
  const Vec3 place = view.Object()->Position();
  // The middle of the two, but not under 0 unless the tray demands it. From above 1 and below 2
  // comes 1.5; from -3 and 2 comes 0; from -4 and -1 comes -1, as `below` has the last word.
  const float raise = std::min(below, std::max((below + above) / 2, 0.f));
  view.Object()->SetPosition({place.x, cameraHeight_ + raise, place.z});
}

// Needs portraitCanvas and topBarMenu from BuildGameUI, and moves the menu from the upright canvas
// to the wide one.
void MusicLoopGameController::BuildLandscape() {
  SceneObject* wide = Copy("Prefabs/TunkletCanvasLandscape", Top());
  if (!wide) return;
  landscapeCanvas = wide->Get<Canvas>();
  landscapeCanvas->sortingOrder = portraitCanvas->sortingOrder;
  SceneObject* safeArea = wide->Find("SafeArea");
  topBarMenu->Object()->SetParent(safeArea, false);
  FillParent(*topBarMenu->Object());

  SceneObject* tray = portraitCanvas->Object()->Find("SafeArea/Icons");
  if (tray) {
    // Only icons from the upright tray move over; the others leave the list, so it matches what
    // the player sees. The empty tray is then hidden.
    std::erase_if(loopCharacterIcons, [&](const auto& icon) { return !icon->Object()->IsBelow(tray); });
    tray->SetActive(false);
  }
  for (auto* rect : wide->GetAllInChildren<UiRect>(true))
    if (rect->Object()->name == "TunkletLandscapeIconContent")
      loopCharacterIconParentLandscape = rect->Object();
  for (const auto& icon : loopCharacterIcons) {
    icon->Object()->SetParent(loopCharacterIconParentLandscape.Get(), false);
    icon->Object()->SetLocalScale(1);
  }
  if (SceneObject* stage = Object()->Child(0)) {
    stage->SetLocalScale(2);
    stage->SetLocalPosition({0, -1.5f});
  }
  mainCamera->widest *= 2;  // there is as much more to see beside it
}

void MusicLoopGameController::BuildDragOverlay(Canvas& canvas) {
  SceneObject* overlay = Copy("Prefabs/Tunklet/LoopCharacterIconDragAndDrop", canvas.Object());
  if (!overlay) return;
  FillParent(*overlay);
  currentLoopCharacterIconDragAndDrop = overlay->Get<LoopCharacterIconDragAndDrop>();
}

// ---- Turning the screen ------------------------------------------------------------------------------

MixActions MusicLoopGameController::Snapshot() const {
  // The dark mix comes first, as switching to it resets the default characters and restarts the
  // clock. A mute follows the click that brings its singer: a dark mix with one muted singer gives
  // OnHorror, OnClick, ToggleMute.
  MixActions actions;
  if (isHorror) actions.push_back({LoopGameActionType::OnHorror});
  for (const auto& slot : loopCharacterSlots) {
    if (slot->IsDefaultCharacter() || !slot->icon) continue;
    const int at = IndexOfSlot(slot.Get()), icon = IndexOfIcon(slot->icon.Get());
    actions.push_back({LoopGameActionType::OnClick, 0, at, icon});
    if (slot->isMute) actions.push_back({LoopGameActionType::ToggleMute, 0, at, icon});
  }
  return actions;
}

void MusicLoopGameController::OnClickButtonRotateScreen() {
  // Once the other scene is loading, further presses do nothing.
  if (loadingOperation) return;
  const auto& recorder = *LoopGameActionTrackingController::Instance();
  const LoopMusicController& clock = *loopMusicController;
  // The time runs on to the end of the present loop: 10 seconds recorded, 1.8 into a loop of 4.8,
  // are handed over as 13.
  DataTransaction::Instance()->currentLoopGameState = std::make_shared<TurningMix>(
      TurningMix{Snapshot(), clock.loopIndex, recorder.isTracking, recorder.actions,
                 recorder.currentTime + clock.GetLoopTimeRemaining(), recorder.isSaved});
  // Set before the routine starts, which then asks LevelController for the name of the scene to
  // load.
  LevelController::ins->gameMode = IsScreenWide() ? GameMode::FreePlay : GameMode::FreePlayLandscape;
  StartRoutine(RotateRoutine());
}

Routine<> MusicLoopGameController::RotateRoutine() {
  SceneLoadingIcon::Instance()->StartLoading();
  gameSceneName = LevelController::GetSceneGameName();
  loadingOperation = Scenes::LoadInBackground(gameSceneName, true);
  // If the load can't begin, the loading icon goes away and the player stays in this mix.
  if (!loadingOperation) co_return SceneLoadingIcon::Instance()->EndLoading();
  co_await Seconds(SceneLoadingIcon::Instance()->animTime);
  // Shared with the callback, so the flag outlives whichever of the two ends first.
  const auto isAdOver = std::make_shared<bool>(false);
  AdsManager::ShowBetween(true, [isAdOver] { *isAdOver = true; });
  while (!*isAdOver) co_await NextFrame();
  SetScreenOrientation(gameSceneName);
  co_await Seconds(1);
  // The scene was loaded behind the icon and is let in only now, after the ad is over and the
  // screen has had a second to turn.
  loadingOperation->allowed = true;
}

void MusicLoopGameController::OnClickButtonBack() { LoadScene(SCENE_MODE_SELECT()); }
