/*
 * Checks a name while it is typed and again when it is saved. Typing drops forbidden letters and
 * cuts the rest; saving refuses what is too short, then stores the name, closes the popup and
 * tells the listeners.
 */
#include "game/profile/PlayerNamePopup.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/InputField.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/save/PlayerStorage.h"

REGISTER(PlayerNamePopup);

namespace {

constexpr size_t kShortest = 4, kLongest = 15;

bool IsAllowed(char letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
         (letter >= 'a' && letter <= 'z') || letter == ' ';
}

void SayWhatCounts() { ToastManager::Tell("Player name must be from 4 to 15 characters long"); }

}  // namespace

void PlayerNamePopup::Start() {
  if (PlayerStorage::HasPlayerName()) nameField->SetValueWithoutNotify(PlayerStorage::GetPlayerName());
}

void PlayerNamePopup::OnNameValueChanged(std::string typed) {
  std::string name = typed;
  if (std::erase_if(name, [](char letter) { return !IsAllowed(letter); }) > 0) SayWhatCounts();
  // min() keeps resize() from padding a short name with zero characters.
  name.resize(std::min(name.size(), kLongest));
  // Written without notice, or the correction would call this method again.
  if (name != typed) nameField->SetValueWithoutNotify(name);
}

void PlayerNamePopup::SaveName() {
  const std::string name = nameField->Value();
  if (name.size() < kShortest) return SayWhatCounts();
  // Stored before the event, so listeners that read the storage find the new name.
  PlayerStorage::SetPlayerName(name);
  Object()->SetActive(false);
  ChangePlayerNameEvent.Invoke(name);
}
