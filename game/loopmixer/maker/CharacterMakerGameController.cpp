/*
 * Runs the scene of the character maker: three panels of which at most one shows, a scrolling list
 * of parts, and a character that changes as parts are picked. SelectTab cuts the parts of a tab
 * into rows and reloads the scroller, which gets its cells from GetCellView. A click on a cell
 * comes back through OnSelectCharacterPart, which updates both characterMakerData and the visible
 * character. Complete data can be saved with its pictures, and the saved characters can then be
 * loaded into the mix.
 */
#include "game/loopmixer/maker/CharacterMakerGameController.h"

#include "engine/graphics/Texture.h"
#include "engine/storage/Files.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/image/RenderUtil.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/widgets/Tabs.h"
#include "game/loopmixer/maker/CharacterMakerController.h"
#include "game/loopmixer/maker/ListCharacterMakerLoader.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/save/GameClock.h"

REGISTER(CharacterMakerGameController);

static void ShowAd() {
  AdsManager::ShowBetween(true, [] {});
}

void CharacterMakerGameController::Wake() { instance = this; }

void CharacterMakerGameController::Start() {
  SceneLoading::Instance()->EndLoading();
  if (LevelController::ins) LevelController::ins->SetGameMode(GameMode::FreePlay);
  // Has to come before the first SelectTab, whose reload makes the scroller ask its source for
  // rows.
  scroller->SetSource(this);
  ShowMain();
}

void CharacterMakerGameController::ShowPanel(const Ref<SceneObject>& panel) {
  // A null panel equals none of the three and so hides them all.
  for (const auto& one : {mainUI, gameUI, resultUI}) one->SetActive(one == panel);
}

void CharacterMakerGameController::CheckAndShowAds() {
  // With a limit of 3, two calls would return here and the third would show the ad and start again
  // from 0. Direct calls of ShowAd do not change the count.
  if (++adsCounter < GameConfig::NUM_LOOP_CHARACTER_SHOW_ADS) return;
  adsCounter = 0;
  ShowAd();
}

// ---- Choosing parts ----------------------------------------------------------------------------------

const CharacterPartData* CharacterMakerGameController::FindPart(CharacterPartType type,
                                                                const std::string& id) const {
  return partLists[int(type)]->Find(id);
}

void CharacterMakerGameController::SelectTab(CharacterPartType tab, bool force) {
  // Counted before the early return, so a tap on the tab that is already open counts as well.
  CheckAndShowAds();
  if (currentTab == tab && !force) return;
  currentTab = tab;
  // The rows must be ready before the reload below, since the scroller takes their number from
  // partRows.
  BuildRows();
  DebugLog::Log("currentTab: " + std::to_string(int(tab)) +
                " -- listCharacterPartData: " + std::to_string(partRows.size()));
  for (size_t i = 0; i < tabHeaders.size(); ++i) tabHeaders[i]->setActive(int(i) == int(tab));
  scroller->Reload();
}

void CharacterMakerGameController::BuildRows() {
  // The prefab decides how many parts fit in a row: 7 parts and a width of 3 give rows of 3, 3 and
  // 1. An empty list gives no rows.
  const size_t width = rowPrefab->listCharacterPartItemUIs.size();
  partRows.clear();
  for (const CharacterPartData& part : partLists[int(currentTab)]->listCharacterPartData) {
    if (partRows.empty() || partRows.back().size() == width) partRows.emplace_back();
    // Points into the part list, which must not change while these rows are in use.
    partRows.back().push_back(&part);
  }
}

ScrollCell* CharacterMakerGameController::GetCellView(ScrollList& list, int row, int) {
  CharacterPartItemRowUI* cell = list.TakeCell(rowPrefab);
  cell->SetData(partRows[row]);
  return cell;
}

void CharacterMakerGameController::OnSelectCharacterPart(CharacterPartItemUI* item) {
  CheckAndShowAds();
  // The item marks itself only after this method has returned, so a second click on the same item
  // ends with the mark on.
  if (currentSelectedCharacterPartItemUI) currentSelectedCharacterPartItemUI->iconSelected->SetActive(false);
  currentSelectedCharacterPartItemUI = item;
  const CharacterPartData& part = *item->characterPartData;
  DebugLog::Log("OnSelectCharacterPart characterPartData: " + part.id);
  // IdOf gives a reference here, so the new id replaces the earlier choice of the same type.
  characterMakerData.IdOf(part.type) = part.id;
  iconsSelected[int(part.type)]->SetActive(true);
  // The character is about to play its own loop, and the menu music would sound over it.
  if (part.type == CharacterPartType::Music) AudioManager2::Instance()->PauseBGM();
  characterMakerController->AddCharacterPart(part, true);
  btnMakeCharacter->SetActive(characterMakerData.IsCharacterComplete());
}

// ---- Done --------------------------------------------------------------------------------------------

void CharacterMakerGameController::OnClickMakeCharacter() {
  if (!characterMakerData.IsCharacterComplete()) return;
  DebugLog::Log("Ready to make character");
  auto characters = CharacterMakerData::GetListCharacterMakerData();
  // Must come before the push_back, which copies the data: SavePictures writes the two paths into
  // it.
  const bool hasPictures = SavePictures();
  characters.push_back(characterMakerData);
  // If a picture or the list fails, the panel and the data stay as they are, so the player can try
  // again.
  if (!hasPictures || !CharacterMakerData::SaveListCharacterMakerData(characters))
    return ToastManager::Tell("The character could not be saved");
  ShowPanel(resultUI);
  ShowAd();
}

// One for the tray, and a darker one for while it is on the stage.
bool CharacterMakerGameController::SavePictures() {
  constexpr int kSide = CharacterMakerController::kPictureSide;
  const auto nameNow = [] {
    return Files::Data() + "/avatars/" + std::to_string(GameClock::GetNowUnixMilliseconds());
  };
  characterMakerData.avatarPath = nameNow() + ".png";
  // The suffix keeps the two names apart even if both are taken in the same millisecond.
  characterMakerData.avatarSelectedPath = nameNow() + "_selected.png";
  // Writes the first picture and also returns it, so the darker one is made from memory.
  const std::unique_ptr<Texture> picture(RenderUtil::RenderToPng(*characterMakerController->Object(), kSide,
                                                                 kSide, characterMakerData.avatarPath));
  // True only if the darker picture was saved and the file of the first one exists.
  return CharacterMakerController::Darker(*picture)->SavePng(characterMakerData.avatarSelectedPath) &&
         Files::Exists(characterMakerData.avatarPath);
}

void CharacterMakerGameController::OnClickMakeOneMoreCharacter() {
  CheckAndShowAds();
  ShowPanel(gameUI);
  // Must come before SelectTab, because the cells compare their part with this data to decide
  // whether they are marked.
  characterMakerData.Clear();
  characterMakerController->ResetCharacter();
  AudioManager2::Instance()->ResumeMenuMusic();
  // Forced, since Head may still be the current tab and its cells would otherwise keep the old
  // mark.
  SelectTab(CharacterPartType::Head, true);
  for (const auto& mark : iconsSelected) mark->SetActive(false);
  btnMakeCharacter->SetActive(false);
}

// ---- All together ------------------------------------------------------------------------------------

void CharacterMakerGameController::OnClickMixBeat() {
  CheckAndShowAds();
  ShowPanel(nullptr);
  characterMakerController->ResetCharacter();
  characterMakerController->Object()->SetActive(false);
  const Ref<MusicLoopGameController> mix = mixBeatMap->GetInChildren<MusicLoopGameController>(true);
  // The instance is this mix only if it has been set up before; then it still holds its last state
  // and has to restart.
  if (MusicLoopGameController::instance == mix) mix->OnRestartAll();
  // The icons are gathered when the loader reports that it is done, inactive ones included, and
  // only then does the map appear with a complete list.
  auto onLoaded = [this, mix] {
    mix->loopCharacterIcons.clear();
    for (auto* icon : mixBeatMap->GetAllInChildren<LoopCharacterIcon>(true))
      mix->loopCharacterIcons.push_back(icon);
    mixBeatMap->SetActive(true);
  };
  listCharacterMakerLoader->StartRoutine(
      listCharacterMakerLoader->LoadListCharacterMaker(true, Bind(std::move(onLoaded))));
  AudioManager2::Instance()->StopBGM();
}

void CharacterMakerGameController::OnClickHomeButton() {
  ShowMain();
  ShowAd();
}

void CharacterMakerGameController::ShowMain() {
  ShowPanel(mainUI);
  characterMakerController->ResetCharacter();
  // OnClickMixBeat has hidden the character, so it is brought back here.
  characterMakerController->Object()->SetActive(true);
  mixBeatMap->SetActive(false);
  AudioManager2::Instance()->ResumeMenuMusic();
  // Asks the saved list each time, so the button appears after the first character has been saved.
  if (btnMixBeat) btnMixBeat->SetActive(!CharacterMakerData::GetListCharacterMakerData().empty());
}

void CharacterMakerGameController::OnClickBackButton() { LoadScene(SCENE_MODE_SELECT()); }
