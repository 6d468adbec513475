// Brings a song onto the stage: its map, who sings, its chart and music, and what the player has chosen.

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/DrawAhead.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoSitePlayer.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/play/skills/SkillContainerController.h"
#include "game/play/song/EventHandler.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SettingController.h"
#include "game/singers/SingersPose.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/AllModLoader.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/TestMap.h"

namespace {

// Stage or music of another song, chosen for the next play only.
struct Replacement {
  const char* key;
  const char* none;

  bool IsNone(const std::string& songId) const { return songId.empty() || songId == none; }
  std::string Chosen() const { return Preferences::GetText(key, none); }
  void Forget() const { Preferences::Delete(key); }
};
constexpr Replacement kStage{"MAP-InUseCharacter", "default-map"};
constexpr Replacement kMusic{"SONG-InUseCharacter", "default-song"};

std::string ChosenStage() {
  const int enabled = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
  return enabled == GameConfig::ENABLE_ALL || enabled == GameConfig::CUSTOM_MAP_ENABLE ? kStage.Chosen()
                                                                                       : kStage.none;
}
std::string ChosenMusic() {
  const int enabled = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
  const bool isEnabled = enabled == GameConfig::ENABLE_ALL || enabled == GameConfig::CUSTOM_SONG_ENABLE;
  return isEnabled && LevelController::ins->CanCustomMusicSong() ? kMusic.Chosen() : kMusic.none;
}

// The stage of a song that another one borrows from; none, and a message for the player, if it can't be had.
Routine<Ref<MapData>> LoadStageOf(std::string songId) {
  AssetDeliveryDownload* maps = AssetDeliveryDownload::Instance();
  Ref<MapData> stage;
  if (const SongPtr song = LevelController::ins->GetSong(songId)) {
    co_await maps->CheckAndDownloadMap(song);
    if (const Ref<SceneObject> map = maps->GetMap(*song)) stage = map->Get<MapData>();
  }
  if (!stage) ToastManager::Tell("Download failed");
  co_return stage;
}

SceneObject* ObjectOf(AnyRef target) {
  if (auto* component = dynamic_cast<Component*>(target.Object())) return component->Object();
  return dynamic_cast<SceneObject*>(target.Object());
}

// The events of a chart go with it. What they do to the stage that they were made for is left out.
void TakeEvents(MapData& to, const MapData& from) {
  for (auto* others : to.Object()->GetAllInChildren<DataEventHandler>(true)) DestroyNow(others);
  auto* events = from.Object()->GetInChildren<DataEventHandler>(true);
  if (!events) return;
  const bool standsAlone = events->Object() != from.Object();
  SceneObject* place =
      standsAlone ? Instantiate(events->Object(), to.Object()) : SceneObject::Make("Events", to.Object());
  auto* taken = place->GetOrAdd<DataEventHandler>();
  if (!standsAlone) CopyMatchingFields(FieldsOf(*events), FieldsOf(*taken));
  for (NoteEventItem& event : taken->listNoteEvents)
    std::erase_if(event.onTrigger.Authored(), [place](const AuthoredCall& call) {
      const SceneObject* target = ObjectOf(call.target);
      return !target || !target->IsBelow(place);
    });
}

// The music may be a film. Elsewhere it is only heard, and on its own stage only seen while another song plays.
void TakeFilm(MapData& to, const MapData& from) {
  const auto musicOf = [](const MapData& map) -> const YoutubeVideoPlayer* {
    return map.videoPlayer && !map.isYoutubeVideoOnly ? map.videoPlayer->Get<YoutubeVideoPlayer>() : nullptr;
  };
  const YoutubeVideoPlayer* music = musicOf(from);
  if (!music) {
    if (musicOf(to)) to.isYoutubeVideoOnly = true;
    return;
  }
  SceneObject* film = SceneObject::Make("Film", to.Object());
  to.videoPlayer = film->Add<VideoPlayer>();
  to.videoPlayer->volume = from.videoPlayer->volume;
  film->Add<VideoSitePlayer>();
  auto* taken = film->Add<YoutubeVideoPlayer>();
  taken->youtubeUrl = music->youtubeUrl.empty() ? from.youtubeUrl : music->youtubeUrl;
  taken->startTime = music->startTime;
  taken->endTime = music->endTime;
  to.isYoutubeVideoOnly = false;
}

void TakeMusic(MapData& to, const MapData& from) {
  TakeEvents(to, from);
  TakeFilm(to, from);
  to.musicInst = from.musicInst;
  to.musicVoice = from.musicVoice;
  to.noteDatas = from.noteDatas;
  to.voiceData = from.voiceData;
  to.noteMappingData = from.noteMappingData;
}

// An opening is destroyed when it is over: no singer is one, and whoever stands in one steps out of it.
void KeepSingers(MapData& map) {
  SceneObject* stage = map.Object();
  for (const Ref<Character>& one : {map.myPlayer, map.opPlayer, map.girlFriendPlayer}) {
    if (!one) continue;
    SceneObject* singer = one->Object();
    for (auto* scenes : {&map.listStartAnimation, &map.listEndAnimation, &map.listLoseAnimation})
      std::erase(*scenes, Ref(singer));
    const auto holds = [=](const Ref<SceneObject>& opening) {
      return singer->IsBelow(opening.Get()) && !stage->IsBelow(opening.Get());
    };
    if (std::ranges::any_of(map.listStartAnimation, holds)) singer->SetParent(stage);
  }
}

// What is told before and after a song is its own, wherever it is sung.
void TakeScenes(MapData& to, const MapData& from) {
  for (const auto scenes :
       {&MapData::listStartAnimation, &MapData::listEndAnimation, &MapData::listLoseAnimation}) {
    for (const Ref<SceneObject>& other : to.*scenes)
      if (other && !to.Object()->IsBelow(other.Get())) other->SetActive(false);
    (to.*scenes).clear();
    for (const Ref<SceneObject>& scene : from.*scenes) {
      if (!scene || from.Object()->IsBelow(scene.Get())) continue;
      scene->SetParent(to.Object(), false);
      (to.*scenes).push_back(scene);
    }
  }
  to.backgroundMusicStart = from.backgroundMusicStart;
  to.backgroundMusicEnd = from.backgroundMusicEnd;
}

}  // namespace

Routine<> GameController::LoadGameRoutine(SongPtr song) {
  isLoadDone = false;
  co_await LoadStageRoutine(song);
  if (!mapData) co_return OnDownloadSongFail(song);
  OnMapLoaded(*mapData);
  LogLoadTime("Load time mapdata");
  KeepSingers(*mapData);
  const Ref<MapData> source = co_await ReplaceStageRoutine();
  ShowStage();
  if (const Ref<AllModLoader> medley = mapData->allModLoader) {
    while (medley && medley->IsActive() && !medley->isLoadMapDone) co_await NextFrame();
    if (medley) medley->SetCurrentMap();
  }
  PlayStartAnimations();
  const bool hasOpening = !animations.start.empty();
  hasOpening ? EndLoading() : OnStartAnimationsDone();

  const SongPtr played = co_await ReplaceMusicRoutine(song);
  if (!hasOpening) StartRoutine(OfferWayOutRoutine());
  co_await LoadCountDownRoutine(mapData);
  co_await LoadSingers(source);
  LogLoadTime("Load time character");
  if (!musicController->Init(played, this)) co_return OnDownloadSongFail(song);
  musicController->LoadMusic();
  PrepareNoteSortingOrder(*musicController->levelData);
  const int beats = GameConfig::NUM_BPM_CHANGE_FOCUS_CHARACTER;
  camera.timeChangeFocus = float(beats) * musicController->timePerBeat;
  DebugLog::Log(" time change focus num " + std::to_string(beats) + " + bpm " +
                std::to_string(musicController->bpm) + " ");
  if (source) DestroyNow(source->Object());
  ApplySwapCharacter(*song);

  co_await LoadSelectedResourcesRoutine();
  co_await LoadCustomTouchEffectRoutine();
  AddTick(*mapData);
  co_await LoadCustomHealthBarRoutine(mapData);
  for (const Ref<Image>& icon : {healthBar->myIcon, healthBar->opIcon})
    if (icon) musicController->Add(icon->Object());
  co_await LoadCustomComboTextRoutine(mapData);
  co_await LoadComboTextEachTurnRoutine();
  LoadCustomCharacterHealthBar(mapData->myPlayer, mapData->opPlayer);
  healthBar->onDie.Add(Bind([this] { PreGameOver(); }));
  SetupCustomTimeBar();
  ListenToChartEvents();
  co_await PreloadVideosRoutine();
  GetReady();
  if (!hasOpening) EndLoading();  // nobody is to see how singers and cameras find their places
  OnLoadDone();
  ShowSkills();
  isLoadDone = true;
}

// On the loading screen, for whoever waits for a slow server.
Routine<> GameController::OfferWayOutRoutine() {
  constexpr float kPatience = 3;
  co_await RealSeconds(kPatience);
  if (!loadingRoutine_.IsRunning()) co_return;
  const auto leave = Bind([this] {
    loadingRoutine_.Stop();
    GoToHome();  // a boost is still there for the next song
  });
  SceneLoading::Instance()->ShowCustomLoadingTextWithSkipButton(Translated("Loading..."), leave, true,
                                                                "Cancel");
}

// ---- The stage ---------------------------------------------------------------------------------------

// The song's own, or the one that is tested; none if it can't be had.
Routine<> GameController::LoadStageRoutine(SongPtr song) {
  if (const Ref<SceneObject> tested = TestMap::Stage(); tested && tested->Get<MapData>()) {
    mapData = Instantiate(tested, background)->Get<MapData>();
    TestMap::Instance->ShowVideoOf(*mapData);
    co_return;
  }
  const LevelController& level = *LevelController::ins;
  const Ref<SceneObject> preloaded = level.mapPreloadId == song->id ? level.mapPreload : nullptr;
  Ref<SceneObject> original;
  if (level.gameDifficultMode == DifficultyMode::normal) original = preloaded;
  if (original) {
    co_await DrawAhead::Await(original);  // only here it is known how large it will be seen
  } else {
    AssetDeliveryDownload* maps = AssetDeliveryDownload::Instance();
    co_await maps->CheckAndDownloadMap(song);
    LogLoadTime("Load time CheckAndDownloadMap in game");
    if (!song->isIncludeInBuild && !song->StartAnimationPrefabId.empty())
      PlayAnimationOfPack(song->StartAnimationPrefabId);
    original = maps->GetMap(*song);
  }
  if (!original) original = preloaded;  // no pack has one for this difficulty
  // An opening may be built on a stage, too, and isn't that of the song.
  const bool isStage = original && original->Get<MapData>();
  mapData = isStage ? Instantiate(original, background)->Get<MapData>() : nullptr;
}

// Puts the stage that the player has chosen in place of the song's own, and returns that: its singers come
// along.
Routine<Ref<MapData>> GameController::ReplaceStageRoutine() {
  customMapId = ChosenStage();
  if (kStage.IsNone(customMapId) || !mapData->isAllowChangeCharacter) co_return Ref<MapData>{};
  const Ref<MapData> chosen = co_await LoadStageOf(customMapId);
  kStage.Forget();
  if (!chosen) co_return Ref<MapData>{};
  const Ref<MapData> own = mapData;
  own->Object()->SetActive(false);
  mapData = Instantiate(chosen, background);
  TakeMusic(*mapData, *own);
  TakeScenes(*mapData, *own);
  isUseCustomMap = true;
  co_return own;
}

// Still without its singers.
void GameController::ShowStage() {
  SetStageLayer();  // first, or the notes' camera would have all of it drawn once more, in another size
  mapData->Object()->SetActive(true);
  // A row of arrows is taken off its stage, or makes way for another, so it can't be the stage itself.
  for (Ref<SceneObject>* row : {&mapData->tapArea, &mapData->perfectArea})
    if (mapData->Object()->IsBelow(row->Get())) *row = nullptr;
  // An animation is destroyed when it is over, so it can't be the stage itself, nor what the song goes on with.
  const Ref<IntroData> countIn = mapData->introAsset;
  const Ref<VideoPlayer> film = mapData->videoPlayer;
  const Ref<YoutubeVideoPlayer> music = film ? film->Get<YoutubeVideoPlayer>() : nullptr;
  const Ref<SceneObject> kept[] = {mapData->Object(),
                                   mapData->tapArea,
                                   mapData->perfectArea,
                                   mapData->healthBarCustom,
                                   countIn ? countIn->Object() : nullptr,
                                   music ? music->Object() : nullptr};
  const auto isNone = [&kept](const Ref<SceneObject>& animation) {
    const auto isPartOfIt = [&](const auto& one) { return one && one->IsBelow(animation.Get()); };
    return !animation || std::ranges::any_of(kept, isPartOfIt);
  };
  for (auto* animations :
       {&mapData->listStartAnimation, &mapData->listEndAnimation, &mapData->listLoseAnimation})
    std::erase_if(*animations, isNone);
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer, mapData->girlFriendPlayer})
    if (singer) singer->Object()->SetActive(false);
  if (!mapData->textScoreBonusEffect) mapData->textScoreBonusEffect = defaultTextScoreBonusEffect;
  effects.scoreTextPosition = DrawnPlace(*mapData->textScoreBonusEffect);
  effects.scoreTextScale = mapData->textScoreBonusEffect->Object()->LocalScale();
}

// The song whose music and chart are played here: the player may have chosen another one's.
Routine<SongPtr> GameController::ReplaceMusicRoutine(SongPtr song) {
  const std::string other = ChosenMusic();
  if (kMusic.IsNone(other)) co_return song;
  const Ref<MapData> stage = co_await LoadStageOf(other);
  kMusic.Forget();
  if (!stage) co_return song;
  TakeMusic(*mapData, *stage);
  isCustomSong = DataTransaction::Instance()->hasCustomSong = true;
  co_return std::make_shared<Song>(*LevelController::ins->GetSong(other));
}

// ---- Ready for the first note ------------------------------------------------------------------------

void GameController::GetReady() {
  camera.defaultMapScale = camera.mapZoom = mapData->Object()->LocalScale().x;
  FitCamerasToScreen();
  ResetPlay();
  LayoutMap();
  CalculateDistanceMoving();
  resetSpeed();
  RefreshTapAreaPosition();
  clock.LeadIn();  // the notes' way and speed are known only now
  MoveNoteContainer();
  PrewarmPools();
  LogLoadTime("Load time all level");
  LevelController& level = *LevelController::ins;
  level.mapPreload = nullptr;
  level.mapPreloadId.clear();
  ApplyDifficultyConfig(level.gameDifficultMode);
  healthBar->Reset(*mapData);
  gameUI->UpdateScoreInfo();
  if (!mapData->animCustomGameOver) return;
  SceneObject* gameOver = mapData->animCustomGameOver->Object();
  gameOver->SetParent(background->Parent());
  gameOver->SetLocalScale(gameOver->LocalScale() / SettingController::GetMapZoomSetting(songID));
}

void GameController::ListenToChartEvents() {
  if (!EventHandler::ins) return;
  if (auto* ofStage = mapData->Object()->GetInChildren<DataEventHandler>(true))
    DataEventHandler::ins = ofStage;
  if (DataEventHandler::ins)
    EventHandler::ins->AppendNoteEventListener(DataEventHandler::ins->listNoteEvents);
}

// The skills that the player sets off in the song.
void GameController::ShowSkills() {
  if (!skillContainer || !mapData->myPlayer) return;
  std::vector<Ref<BaseSkill>> skills;
  for (const Ref<BaseSkill>& skill : mapData->myPlayer->characterResource.GetSkills()) {
    auto* active = dynamic_cast<ActiveSkill*>(skill.Get());
    if (!active) continue;
    active->SetTarget(this);
    active->SetTarget(healthBar.Get());
    skills.push_back(skill);
  }
  skillContainer->Show(skills, true);
}

void GameController::ApplySwapCharacter(const Song&) {
  if (LevelController::ins->isSwapCharacter) mapData->SwapCharacter();
}

void GameController::OnMapLoaded(MapData&) {}
void GameController::OnLoadDone() {}

// Of the downloaded songs, only the one that is played and the music chosen for it stay in memory.
void GameController::UnloadUnusedMapAssets() {
  const std::string music = ChosenMusic();
  std::vector<std::string> kept = {LevelController::ins->GetCurrentSong()->id};
  if (!kMusic.IsNone(music)) kept.push_back(music);
  AssetDeliveryDownload::Instance()->UnloadAllCurrentAssets(kept);
}

// The one end of everything that can go wrong while a song loads.
void GameController::OnDownloadSongFail(SongPtr song) {
  Log::Error("Map is not found from downloaded asset " + song->id);
  loadingRoutine_.Stop();
  Halt(GameState::PRE_GAME_OVER);
  EndLoading();
  const bool tells = CommonPopup::ins() && !AssetDeliveryDownload::Instance()->isCancelled;
  tells ? DownloadSongFailPopup(song->id) : GoToHome();
}

// ---- Videos: ready before they are needed ------------------------------------------------------------

Routine<> GameController::PreloadVideosRoutine() {
  const auto found = mapData->Object()->GetAllInChildren<VideoPlayer>(true);
  const std::vector<Ref<VideoPlayer>> videos(found.begin(), found.end());  // some may go meanwhile
  const double latest = Time::real + GameConfig::TIME_WAIT_YOUTUBE_LOAD;   // for that of the web
  for (const Ref<VideoPlayer>& video : videos) {
    if (!video || video->IsPlaying()) continue;
    // From the web, only the one that goes with the song is waited for: others load when they are shown.
    const bool isOfWeb = !video->clip;
    const bool isOfSong = video == mapData->videoPlayer && !video->Get<YoutubeVideoPlayer>();
    if (isOfWeb && (!isOfSong || video->address.empty())) continue;
    // It loads only while it is active, and its stage may not be.
    const Ref<SceneObject> object = video->Object(), parent = object->Parent();
    const bool wasActive = object->IsActiveSelf(), playedOnWake = video->playOnWake;
    video->playOnWake = false;
    object->SetParent(Object());
    object->SetActive(true);
    const std::string name = isOfWeb ? video->address : video->clip->name;
    DebugLog::Log("Preload video : " + name);
    const auto isOver = std::make_shared<bool>(false);
    const int error = video->onError.Add([isOver](const std::string&) { *isOver = true; });
    video->Prepare();
    while (video && !*isOver && !video->IsPrepared() && (!isOfWeb || Time::real < latest))
      co_await NextFrame();
    if (!video) continue;
    video->onError.Remove(error);
    DebugLog::Log("Preload video finished : " + name);
    video->playOnWake = playedOnWake;
    object->SetActive(wasActive);
    object->SetParent(parent.Get());
  }
}

// ---- Animations before the song ----------------------------------------------------------------------

void GameController::PlayAnimationOfPack(const std::string& id) {
  const Ref<SceneObject> original = AssetDeliveryDownload::Instance()->GetMapAssetFromBunlde(id);
  if (!original) return;
  animations.start = {Instantiate(original, background)};
  mapData = nullptr;  // until that of the song is there
  LogLoadTime("Load time startAnimation - " + id);
  PlayStartAnimations();
}

void GameController::PlayStartAnimations() {
  if (mapData) {
    if (!animations.start.empty()) return;  // those of the pack play already
    animations.start = mapData->listStartAnimation;
  }
  if (!GameConfig::IS_SHOW_ANIMATION_START_END_IN_FREEPLAY && !LevelController::ins->IsStoryMode())
    ClearStoryAnimations();
  if (animations.start.empty()) return;
  animations.isDone = false;
  animations.playing = animations.start;
  animations.routine = StartRoutine(StartAnimationRoutine());
}

// How the singers take the end is part of every song, and stays.
void GameController::ClearStoryAnimations() {
  for (const Ref<SceneObject>& animation : animations.start) animation->SetActive(false);
  animations.start.clear();
  if (!mapData) return;
  mapData->listStartAnimation.clear();
  for (auto* animations : {&mapData->listEndAnimation, &mapData->listLoseAnimation})
    std::erase_if(*animations,
                  [](const Ref<SceneObject>& animation) { return !animation->Get<SingersPose>(); });
}

Routine<> GameController::StartAnimationRoutine() {
  gameUI->StartAnimation();
  animations.onDone = [this] { OnStartAnimationsDone(); };
  if (mapData && mapData->backgroundMusicStart)
    AudioManager2::Instance()->PlayBGMusicTemp(mapData->backgroundMusicStart, false);
  co_await PlayAnimationsRoutine(animations.playing);
  gameUI->EndAnimation();
  OnStartAnimationsDone();
}

void GameController::OnStartAnimationsDone() {
  AudioManager2::Instance()->StopBGM();
  animations.isDone = true;
  for (const Ref<SceneObject>& animation : animations.start)
    if (animation) DestroyLater(animation.Get());
  animations.start.clear();
  if (mapData) mapData->listStartAnimation.clear();
  if (!isGameStarted) startGame();
}
