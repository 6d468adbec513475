/*
 * Shows one list of things to choose at a time, and beside the boyfriends or girlfriends a partner
 * character. Every list opens through OpenList, which first closes the one before it; open_ and
 * partner_ record what CloseList has to clear away. ComeFrom notes the screen to return to, and
 * Close either shows it again or invokes onClose.
 */
#include "game/wardrobe/hub/SelectCharacterViewUI.h"

#include <map>

#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/singers/Character.h"
#include "game/wardrobe/lists/CharacterResourceCollectionController.h"
#include "game/wardrobe/lists/CustomCharacterListController.h"
#include "game/wardrobe/lists/KeepMoving.h"

REGISTER(SelectCharacterViewUI);

void SelectCharacterViewUI::Open() {
  std::string& wanted = LevelController::ins->screenName;
  DebugLog::Log("SelectCharacterViewUI OnEnable " + wanted);
  const std::map<std::string, Ref<CharacterSelect>> lists = {{"Note", listNotes},
                                                             {"Map", listMaps},
                                                             {"Song", listSongs},
                                                             {"HealthBar", listHealthBars},
                                                             {"TouchEffect", listTouchEffect},
                                                             {"ComboText", listComboText},
                                                             {"ComboTextEachTurn", listComboTextEachTurn},
                                                             {"CountDownStartGame", countDownStartGame},
                                                             {"CustomCharacter", listCustomCharacter}};
  // Takes the name and blanks it in one step, so the request counts once and the next Open without
  // a name falls back to the boyfriends.
  const auto list = lists.find(std::exchange(wanted, ""));
  list == lists.end() ? OpenListBoyfriends() : OpenList(list->second);
}

void SelectCharacterViewUI::OpenList(const Ref<CharacterSelect>& list) {
  if (!list) return;
  Object()->SetActive(true);
  CloseList();
  open_ = list;
  open_->Open();
}

// Stops the routines before the references are cleared, so a ShowPartner still waiting for its
// load can't place a partner in a list that has been closed. Calling it with nothing open does no
// harm.
void SelectCharacterViewUI::CloseList() {
  if (partner_) DestroyLater(partner_.Get());
  if (open_) open_->Object()->SetActive(false);
  StopRoutines();
  partner_ = nullptr;
  open_ = nullptr;
}

// The player's character and the girlfriend are seen together.
void SelectCharacterViewUI::OpenListBoyfriends() {
  OpenList(Ref<CharacterSelect>(listBoyfriends.Get()));
  // Has to come after OpenList, whose CloseList stops the routines and would end this one too.
  StartRoutine(ShowPartner(listGirlfriends, SelectedCharacterResource::Instance()->Girlfriend()));
}
void SelectCharacterViewUI::OpenListGirlfriends() {
  OpenList(Ref<CharacterSelect>(listGirlfriends.Get()));
  StartRoutine(ShowPartner(listBoyfriends, SelectedCharacterResource::Instance()->Boyfriend()));
}

Routine<> SelectCharacterViewUI::ShowPartner(Ref<CharacterResourceCollectionController> place,
                                             SelectedCharacter partner) {
  const Ref<SceneObject> original = co_await partner.LoadRoutine();
  if (!original) co_return;
  // Stored before the next wait, so that CloseList can destroy the partner even while its
  // resources are still loading.
  partner_ = place->SetCharacter(original);
  if (auto* singer = partner_->Get<Character>()) co_await singer->LoadCharacterResource();
  co_await KeepMoving(partner_);
}

// ---- There and back ----------------------------------------------------------------------------------

void SelectCharacterViewUI::ComeFrom(Ref<SceneObject> screen) {
  cameFrom_ = screen;
  if (screen) screen->SetActive(false);
}

void SelectCharacterViewUI::Close() {
  Object()->SetActive(false);
  // Forgets the screen as it is taken, so a later Close without a new ComeFrom invokes onClose
  // instead of showing an old screen.
  const Ref<SceneObject> screen = std::exchange(cameFrom_, nullptr);
  screen ? screen->SetActive(true) : onClose.Invoke();
  AdsManager::ShowBetween(false, [] {});
}

void SelectCharacterViewUI::Enable() {
  tabCustomCharacter->SetActive(!CustomCharacterListController::IsEmpty());
}
// Hiding the hub by any path ends the open list, the partner and the routines, not just Close.
void SelectCharacterViewUI::Disable() { CloseList(); }
