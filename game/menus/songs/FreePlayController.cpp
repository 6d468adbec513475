/*
 * Runs the screen of songs for whichever mode LevelController names, and brings back the tab and
 * row last seen in that mode. Enable sets up the look, the list and the strip of tabs, while the
 * choice of a tab waits for the end of the frame. Presses on the strip come back through
 * SelectListSong, which loads the list and lights the tab, so the two stay in step. What is
 * remembered lies in tabStates, outside the screen, and so outlives it.
 */
#include "game/menus/songs/FreePlayController.h"

#include <algorithm>

#include "engine/core/Stage.h"
#include "engine/ui/Text.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/songs/FreePlayTabHeaders.h"
#include "game/menus/songs/ListSongController.h"
#include "game/menus/songs/SelectMode.h"
#include "game/menus/songs/SongUI.h"

REGISTER(FreePlayController);

namespace {

constexpr std::string_view kSearch = "search_";

std::vector<FreePlayTabData> tabStates;  // for as long as the game runs
OnReset reset([] { tabStates.clear(); });

// Links from elsewhere lead to the mod of a week on one of these.
bool ShowsLinkedWeek(const std::string& screen) {
  return screen == "FreePlay" || screen == "FreePlayLandscape" || screen == "PracticeFreePlay" ||
         screen == "TwoVesker";
}

}  // namespace

void FreePlayController::Start() { EndLoading(); }

void FreePlayController::Enable() {
  LevelController& level = *LevelController::ins;
  const bool isOtherMode = gameMode != level.gameMode;
  listSongController->gameMode = gameMode = level.gameMode;
  UseSettings();
  // The songs are prepared again only when the mode has changed since the last visit.
  if (isOtherMode) {
    level.PrepareListSong(level.songData);
    listSongController->ResetData();
  }
  // On the first visit the strip isn't found yet at this point. That works because SelectLater
  // waits for the end of the frame before SelectListSong needs it.
  OpenSubScreen("");
  if (!tabHeaderController_) {
    tabHeaderController_ = Object()->GetInChildren<FreePlayTabHeaderControllerNew>(true);
    // The strip asks this controller for the mode, so the link has to be there before
    // LoadListTabHeader.
    tabHeaderController_->freePlayController = this;
  }
  tabHeaderController_->LoadListTabHeader(GetTabState().tab, GetTabState().id);
}

// A row that only half shows is left behind.
void FreePlayController::Disable() {
  GetTabState().scrollIndex = listSongController->scroller->FirstWholeRow();
}

void FreePlayController::UseSettings() {
  for (const FreePlaySetting& setting : freePlaySettings)
    if (setting.extra) setting.extra->SetActive(setting.gameMode == gameMode);
  // The other side is always as hard.
  if (const auto& difficulty = listSongController->selectMode)
    difficulty->Object()->SetActive(!InfoOf(gameMode).Has(IsAlwaysHard));
  const auto forMode = [this](GameMode mode) {
    return std::find_if(freePlaySettings.begin(), freePlaySettings.end(),
                        [mode](const FreePlaySetting& setting) { return setting.gameMode == mode; });
  };
  auto setting = forMode(gameMode);
  // A mode without a setting of its own takes that of FreePlay. If that is missing too, the title
  // and rows stay as they are.
  if (setting == freePlaySettings.end()) setting = forMode(GameMode::FreePlay);
  if (setting == freePlaySettings.end()) return;
  if (title) title->text = Translated(setting->title);
  ListSongController& list = *listSongController;
  const auto use = [](Ref<SongUI>& row, const Ref<SongUI>& other) {
    if (other) row = other;
  };
  use(list.songPrefab, setting->songPrefab);
  use(list.songPrefabNew, setting->songPrefabNew);
  use(list.songAdsPrefab, setting->songAdsPrefab);
  use(list.textNoticeSongPrefab, setting->textNoticeSongPrefab);
  use(list.songWithButtonPlayFullPrefab, setting->songWithButtonPlayFullPrefab);
}

// A mode's state is made when it is first asked for. The reference points into a vector, so it
// must not be kept while a state for another mode may be added.
FreePlayTabData& FreePlayController::GetTabState() {
  for (FreePlayTabData& state : tabStates)
    if (state.gameMode == gameMode) return state;
  return tabStates.emplace_back(FreePlayTabData{gameMode});
}

// ---- What it shows -----------------------------------------------------------------------------------

void FreePlayController::OpenSubScreen(std::string name) {
  SceneController::OpenSubScreen(std::move(name));
  if (currentSubScreen.starts_with(kSearch)) {
    // "search_abc" looks for "abc".
    StartRoutine(SearchSong(currentSubScreen.substr(kSearch.size())));
    return OnCloseSubScreen();
  }
  LevelController& level = *LevelController::ins;
  if (level.currentWeek > 0 && ShowsLinkedWeek(level.screenName)) {
    // The link is used up here, so the next opening goes back to the remembered tab. If the week
    // has no songs, the code goes on to that tab right away.
    level.screenName = "";
    if (const SongList week = level.GetWeekSong(level.currentWeek); !week.empty()) {
      StartRoutine(SelectLater(ListSongController::MOD_SONGS, week[0]->ModOrWeekId(), 0));
      return;
    }
  }
  const FreePlayTabData& state = GetTabState();
  StartRoutine(SelectLater(state.tab, state.id, state.scrollIndex));
}

// When the list has its place.
Routine<> FreePlayController::SelectLater(int tab, std::string id, int scrollIndex) {
  co_await EndOfFrame();
  // It has to be forced: tab and id usually equal the remembered ones, and without force that
  // would merely scroll the list.
  SelectListSong(tab, true, id, scrollIndex);
}

Routine<> FreePlayController::SearchSong(std::string searchKey) {
  co_await EndOfFrame();  // after the tab of the last visit
  listSongController->OnSearchSong(searchKey);
}

void FreePlayController::SelectListSong(int tab, bool force, const std::string& id, int scrollIndex) {
  FreePlayTabData& state = GetTabState();
  if (force || listSongController->IsSearching() || tab != state.tab || id != state.id) {
    scrolledToTop_ = false;
    state.tab = tab;
    state.id = id;
    listSongController->loadListSong(tab, id, scrollIndex);
    tabHeaderController_->SetTabEnable(tab, id);
  } else {
    // After a load the first press on the open tab goes to the top, the second to the end, and so
    // on in turn. A finished search counts as a reason to load instead.
    scrolledToTop_ ? listSongController->ScrollToBottom() : listSongController->ScrollToTop();
    scrolledToTop_ = !scrolledToTop_;
  }
}
