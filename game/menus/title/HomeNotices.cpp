/*
 * Decides which notices the home screen shows, from the configuration, the player's country and
 * the saved progress. The notices work apart from each other: two check their conditions once in
 * Start and switch on a panel, one puts a question before a song, and one writes the version text.
 * Country and week lists share the same lookup, IsListed.
 */
#include "game/menus/title/HomeNotices.h"

#include <algorithm>

#include "engine/core/Replace.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Desktop.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/online/GeoCountry.h"
#include "game/save/SaveStore.h"

REGISTER(NoticeContactAdmin);
REGISTER(NoticeForceUpdateController);
REGISTER(NoticeNewVersionController);
REGISTER(GameVersionInfo);

// In a configured list such as "CN,VN".
static bool IsListed(const std::string& list, const std::string& entry) {
  // The added commas make whole entries match: "week1" isn't found in "week10,week2". Spaces
  // count, so "CN, VN" doesn't contain "VN". An empty entry is refused first, because ",," would
  // be found in an empty list.
  return !entry.empty() && ("," + list + ",").find("," + entry + ",") != std::string::npos;
}

void NoticeContactAdmin::Start() {
  if (GameConfig::DISCORD_URL.empty()) return;  // nobody to write to
  StartRoutine(GeoCountry::GetCurrentGeoCountry(Bind([this](bool isKnown, std::string code) {
    if (isKnown && IsListed(GameConfig::COUNTRY_NEED_CONTACT_ADMIN, code)) bg->SetActive(true);
  })));
}

// ---- The story goes on in a newer version ------------------------------------------------------------

static bool AreWeeksCleared() {
  const std::vector<WeekInfo>& weeks = LevelController::ins->weeksInfo;
  const int configured = GameConfig::NUM_WEEK_CLEARED_WILL_SHOW_FORCE_UPDATE;
  // With 10 weeks, -1 asks for all 10 and 7 asks for the first 8. A setting of 12 asks for 13,
  // more than there are, and so gives false.
  const int needed = configured == -1 ? int(weeks.size()) : configured + 1;  // the first one is an extra
  if (needed > int(weeks.size())) return false;
  // The lower bound of 0 keeps the end of the range from falling before its beginning when the
  // setting is below -1.
  return std::all_of(weeks.begin(), weeks.begin() + std::max(needed, 0), [](const WeekInfo& week) {
    return SaveStore::IsWeekComplete(GameMode::StoryMode, week.weekId);
  });
}

void NoticeForceUpdateController::Start() {
  // Without an address the notice stays hidden, as OnUpdateNow would have no page to open.
  const bool isWanted = GameConfig::IS_SHOW_FORCE_UPDATE_WHEN_CLEAR_WEEK != 0 &&
                        !GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE.empty();
  if (isWanted && AreWeeksCleared()) container->SetActive(true);
}
void NoticeForceUpdateController::OnUpdateNow() {
  Desktop::OpenLink(GameConfig::NEW_VERSION_GAME_URL_FORCE_UPDATE);
}

// ---- Another version ---------------------------------------------------------------------------------

bool NoticeNewVersionController::HasNewVersionOfWeek(const std::string& weekId) {
  return IsListed(GameConfig::WEEK_ID_HAS_NEW_VERSION, weekId);
}
bool NoticeNewVersionController::HasNewVersionOfSong(const Song& song) {
  return HasNewVersionOfWeek(song.weekId);
}

void NoticeNewVersionController::CheckAndShowNewGameVersionPopup(SongPtr song, std::string newGameUrl,
                                                                 std::function<void()> done) {
  // Nothing to offer: the caller goes on at once, without a popup.
  if (!song || newGameUrl.empty() || !HasNewVersionOfSong(*song)) return done();
  const auto marked = [](const std::string& name) { return "<color=#FF8000>" + name + "</color>"; };
  std::string message = Translated(GameConfig::NEW_VERSION_GAME_DIALOG_MESSAGE);
  // The placeholders are filled in after the translation, so a translated message has to keep
  // {song_name} and {week_name} as they are.
  message = Replaced(std::move(message), "{song_name}", marked(song->songName));
  message = Replaced(std::move(message), "{week_name}", marked(SingerName(*song)));

  const auto open = [newGameUrl] { Desktop::OpenLink(newGameUrl); };
  // Only this answer calls done. The other one opens the link and doesn't carry on with what the
  // caller had planned.
  const auto goOn = [done] {
    CommonPopup::ins()->Hide();
    done();
  };
  CommonPopup::ins()->Show(Translated("New Version"), message,
                           {{Translated("Yes"), open}, {Translated("No"), goOn}}, false);
}

void GameVersionInfo::OnUpdateTextLandguage() {
  gameVersionText->text = Translated("version") + " " + GameConfig::GAME_VERSION_STR;
}
