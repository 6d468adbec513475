/*
 * Takes the game from one scene to another, either at once or through LeaveFor, which turns the
 * screen, fires the exit triggers, loads in the background, covers the screen and only then lets
 * the new scene in. The cover is an overlay that outlives the old scene, so EndLoading has to be
 * called once the new one is ready. The open sub-screen is remembered in the preferences under the
 * scene's name. The two configurable scene names are settled at first use and kept until a reset.
 */
#include "game/foundation/scene/SceneController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/platform/Window.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Preferences.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/GameMode.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/SaveStore.h"

REGISTER(SceneController);

namespace {

// Empty means not settled yet, so after a reset the next call reads the configuration again.
std::string modeSelect, gameResult;
OnReset reset([] { modeSelect = gameResult = ""; });

constexpr char kDownloadFailed[] =
    "Download song fail, please turn on internet connection or use VPN to download again!\n\n"
    "Contact us via discord to request song and feature!";

template <size_t N>
bool IsOneOf(const std::string& scene, const std::string* const (&scenes)[N]) {
  return std::any_of(scenes, scenes + N, [&](const std::string* one) { return *one == scene; });
}

// Its last paragraph invites to the chat, if there is one.
std::string DownloadFailedText() {
  // The cut is made after translating, so a translation has to keep the blank line before its last
  // paragraph. Without one, rfind finds nothing and the text stays whole.
  const std::string text = Translated(kDownloadFailed);
  return GameConfig::DISCORD_URL.empty() ? text.substr(0, text.rfind("\n\n")) : text;
}

// A server may ask for one that this game doesn't have, and everybody has to pass there.
std::string Configured(const std::string& scene, const std::string& usual) {
  if (Scenes::Exists(scene)) return scene;
  Log::Warning("no scene is called \"" + scene + "\": it is " + usual);
  return usual;
}

// Each scene has its own key: for "Home" it is "HomesubScene".
std::string SubScreenKey() { return Scenes::ActiveName() + "subScene"; }

}  // namespace

// With MODE_SELECT_3 at 2 this is "ModeSelect2" if that scene exists, else "ModeSelect5". The
// returned reference is to the kept string, which a reset empties.
const std::string& SceneController::SCENE_MODE_SELECT() {
  if (modeSelect.empty())
    modeSelect = Configured("ModeSelect" + std::to_string(GameConfig::MODE_SELECT_3), "ModeSelect5");
  return modeSelect;
}

const std::string& SceneController::SCENE_GAME_RESULT() {
  // 0 or less stands for the plain "GameResult", while 2 gives "GameResult2".
  const int variant = GameConfig::GAME_RESULT;
  if (gameResult.empty())
    gameResult = Configured("GameResult" + (variant < 1 ? "" : std::to_string(variant)), "GameResult");
  return gameResult;
}

void SceneController::Start() { OpenSubScreen(""); }

// ---- To another scene --------------------------------------------------------------------------------

void SceneController::LoadScene(std::string scene) { StartRoutine(LeaveFor(std::move(scene))); }

Routine<> SceneController::LeaveFor(std::string scene) {
  // Drops further requests, such as a second tap, while the first is under way. The flag is
  // cleared only if the load can't begin.
  if (isLoadingScene) co_return;
  isLoadingScene = true;
  if (Scenes::Exists(scene)) SetScreenOrientation(scene);
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  FireExitTriggers();
  co_await NextFrame();  // the screen turns first
  // The load runs on behind the old scene, which stays until AllowActiveScene sets `allowed`.
  loadingOperation = Scenes::LoadInBackground(scene, true);
  // Nothing is covered yet, so clearing the flag is enough to let the player try again. The exit
  // triggers have fired by now and would fire once more.
  if (!loadingOperation) {
    isLoadingScene = false;
    co_return;
  }
  co_await RealSeconds(delayTimeBeforeLoading);
  SceneLoading::Instance()->StartLoading();
  co_await RealSeconds(GameConfig::ANIM_TIME);
  AllowActiveScene();
}

void SceneController::FireExitTriggers() {
  for (const Ref<DoTrigger>& trigger : listTrigger)
    if (trigger) trigger->Trigger();
}

void SceneController::AllowActiveScene() {
  // Holds its own share of the load, not this controller, so the interlude may call it as late as
  // it likes.
  const auto letIn = [load = loadingOperation] { load->allowed = true; };
  // With a threshold of 5, the interlude comes once 5 games are counted. If none is set, the scene
  // goes straight in.
  const bool isAdDue = SaveStore::GetPlayGameCount() >= GameConfig::TIME_PLAY_GAME_SHOW_CHANGE_SCREEN_ADS;
  isAdDue&& interlude ? interlude(letIn) : letIn();
}

void SceneController::EndLoading() {
  SceneLoading::Instance()->EndLoading();
  SceneLoadingIcon::Instance()->EndLoading();
}

// The direct way: no exit triggers, no cover and no ad.
void SceneController::ChangeScene(std::string scene) {
  SetScreenOrientation(scene);
  Scenes::Load(scene);
}

void SceneController::ReloadScene() { Scenes::Load(Scenes::ActiveName()); }
void SceneController::GoToModeSelect() { Scenes::Load(SCENE_MODE_SELECT()); }
void SceneController::GoToHome() { Scenes::Load(SCENE_HOME); }

void SceneController::SetScreenOrientation(const std::string& scene) {
  const bool isLandscape =
      IsOneOf(scene, {&SCENE_GAME_LANDSCAPE, &SCENE_GAME_HTML5, &SCENE_GAME_CONTAINER_LANDSCAPE});
  Screen::SetOrientation(isLandscape ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait);
}

// ---- Parts of a scene --------------------------------------------------------------------------------

void SceneController::OpenSubScreen(std::string subScreen) {
  // An empty name reads the stored one, and another name replaces it, so the choice survives
  // leaving the scene.
  if (subScreen.empty()) {
    subScreen = Preferences::GetText(SubScreenKey());
  } else {
    Preferences::SetText(SubScreenKey(), subScreen);
  }
  currentSubScreen = subScreen;
  // Only the first match is switched on, and the others are left as they are. A name that matches
  // none opens nothing.
  for (const Ref<SceneObject>& screen : subScenes)
    if (screen && screen->name == subScreen) return screen->SetActive(true);
}

// Only forgets the name, so that the next Start doesn't reopen it; the object isn't switched off
// here.
void SceneController::OnCloseSubScreen() { Preferences::SetText(SubScreenKey(), ""); }

// ---- About scenes and songs --------------------------------------------------------------------------

bool SceneController::IsSongScene(const std::string& scene) {
  // The normal and the challenge scene of each mode count; the three below count whatever the mode
  // table holds.
  for (const auto& [name, mode] : NamesOf(GameMode{}).All())
    if (scene == InfoOf(GameMode(mode)).scene || scene == InfoOf(GameMode(mode)).challengeScene) return true;
  return IsOneOf(scene, {&SCENE_GAME_HTML5, &SCENE_GAME_CONTAINER, &SCENE_GAME_CONTAINER_LANDSCAPE});
}

bool SceneController::IsSceneCanGetRewardFromBannerAd(const std::string& scene) {
  return IsOneOf(scene,
                 {&SCENE_GAME, &SCENE_GAME_LANDSCAPE, &SCENE_GAME_NOTE_UP, &SCENE_GAME_NOTE_UP_LANDSCAPE,
                  &SCENE_GAME_CHALLENGE, &SCENE_GAME_TILES_HOP, &SCENE_GAME_SHOTTING_GAME,
                  &SCENE_GAME_CHARACTER_TEST, &SCENE_GAME_CHALLENGE_NOTE_UP, &SCENE_GAME_CHALLENGE_TILES_HOP,
                  &SCENE_GAME_CHALLENGE_SHOOTING_GAME, &SCENE_GAME_CHARACTER_TEST_V2});
}

void SceneController::DownloadSongFailPopup(const std::string& songId) {
  AnalyticsService::Instance().GameEvents.DesignEvent("DownloadSongFail:" + songId, 1);
  // Players send a picture of this when they ask for help.
  std::string facts = "gId: Tunefray\nsId: " + songId;
  if (const std::string country = SaveStore::GetCountryCode(); !country.empty()) facts += "\ncId: " + country;
  const std::string message = "<color=#f54900>" + facts + "</color>\n\n" + DownloadFailedText();

  std::vector<CommonPopup::Choice> choices = {{Translated("OK"), [] {
                                                 CommonPopup::ins()->Hide();
                                                 SetScreenOrientation(SCENE_HOME);  // it may be a wide one's
                                                 Scenes::Load(SCENE_HOME);
                                               }}};
  const std::pair<const char*, std::string> links[] = {{"Contact Us", GameConfig::DISCORD_URL},
                                                       {"Use VPN", GameConfig::GUIDE_USE_VPN_URL}};
  // A link without a configured address gets no button, so there are one to three with OK. The
  // link buttons leave the popup open, so that the player can come back and use another.
  for (const auto& [text, url] : links)
    if (!url.empty()) choices.push_back({Translated(text), [url] { Desktop::OpenLink(url); }});
  CommonPopup* popup = CommonPopup::ins();
  popup->ShowWithIcon("", message, popup->iconGame, std::move(choices), false);
}
