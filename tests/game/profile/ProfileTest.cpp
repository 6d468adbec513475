/*
 * Opens the player's profile from the hub and checks the name, the picture and the statistics,
 * both as shown and as saved. The statistics are drawn from points and play counts kept on the
 * device; entering the hub completes them from older records and reports them to a server if one
 * is connected. Tests therefore write their records before they go to the hub.
 */
#include <chrono>
#include <thread>

#include "engine/assets/Resources.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/InputField.h"
#include "game/online/PlayCounts.h"
#include "game/profile/PlayerNamePopup.h"
#include "game/profile/PlayerStatisticsSummary.h"
#include "game/profile/PlayerStatisticsUI.h"
#include "game/profile/SelectPlayerAvatarPopup.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

class ProfileTest : public MenuTest {
 protected:
  void Open() {
    GoToHub();
    Tap("Player");
    Step(30);
  }
};

TEST_F(ProfileTest, ANameIsOfLettersDigitsAndBlanks) {
  Open();
  EXPECT_TRUE(IsShown("Nameless"));
  Tap("ChangeName");
  Step(30);
  InputField& field = *Scenes::FindFirst<PlayerNamePopup>()->nameField;
  // The field filters as the value is set, before anything is saved: signs and letters beyond the
  // plain alphabet are dropped, and 20 digits are cut to 15.
  const std::pair<const char*, const char*> cases[] = {
      {"Al_b-e!r 7", "Alber 7"}, {"12345678901234567890", "123456789012345"}, {"Đinh", "inh"}};
  for (const auto& [typed, kept] : cases) {
    field.SetValue(typed);
    EXPECT_EQ(field.Value(), kept);
  }
  // The field still holds "inh" from the last case, so that case has to stay one that is too
  // short. The popup remains open after the refusal, and field stays usable.
  Tap("Save");
  EXPECT_FALSE(PlayerStorage::HasPlayerName()) << "too short";
  field.SetValue("Fennel");
  Tap("Save");
  EXPECT_EQ(PlayerStorage::GetPlayerName(), "Fennel");
  EXPECT_FALSE(Scenes::FindFirst<PlayerNamePopup>());
  EXPECT_TRUE(IsShown("Fennel"));
}

TEST_F(ProfileTest, AFaceIsFoundAndChosen) {
  Open();
  Tap("Picture");
  Step(30);
  auto* faces = Scenes::FindFirst<SelectPlayerAvatarPopup>();
  ASSERT_TRUE(faces);
  EXPECT_GT(faces->scroller->RowCount(), 0);
  faces->searchInputField->SetValue("no such song");
  EXPECT_EQ(faces->scroller->RowCount(), 0);
  faces->searchInputField->SetValue("HERON");
  Step();
  Tap("First");
  EXPECT_EQ(PlayerStorage::GetAvatarId(), "heron");
  EXPECT_FALSE(faces->IsActive());
}

TEST_F(ProfileTest, StatisticsComeFromThisDevice) {
  PlayerPPStore::UpdateAllSongBest("freshice", 120);
  PlayerPPStore::UpdateAllSongBest("longwave", 80);
  PlayCounts::CountTimePlaySong("longwave");
  Open();
  // The total is 120 + 80 = 200, the best song is the one with 120 points, and the song played
  // most is the other one.
  for (const char* text : {"200", "Fresh Ice - 120", "Long Wave"}) EXPECT_TRUE(IsShown(text)) << text;
  EXPECT_EQ(PlayerStatisticsSummary::NameOfSong("odejoy"), "Ode to Joy") << "on which singers are tried out";
}

TEST_F(ProfileTest, StatisticsOfOthersTakeTheirTimeButNotTheOwn) {
  FakeBackend server;
  server.Connect();
  GoToHub();
  auto* panel = Instantiate(Resources::Load<PlayerStatisticsUI>("Prefabs/Profile/Statistics"));
  panel->Open("somebody", "Somebody", {});
  EXPECT_TRUE(panel->busy->IsActive());
  // Closed while the answer for somebody else is still due. Opened again with this device's id,
  // the panel must show no sign of waiting, neither for its own data nor for the earlier request.
  panel->Object()->SetActive(false);
  panel->Open(Device().id, "Fennel", {});
  EXPECT_FALSE(panel->busy->IsActive());
}

TEST_F(ProfileTest, StatisticsBeginWithWhatEarnedPointsBefore) {
  PlayerPPStore::UpdateTopList("freshice", 120);
  PlayerPPStore::UpdateTopList("longwave", 80);
  PlayerPPStore::UpdateAllSongBest("longwave", 90);
  for (int i = 0; i < 3; ++i) PlayCounts::CountTimePlaySong("longwave");
  GoToHub();
  // The higher value wins for a song known to both lists: 120 from the top list and 90, not 80,
  // for the other, which makes 210.
  EXPECT_EQ(PlayerPPStore::GetAllSongTotalPP(), 210);
  // The song without a count gets an entry of its own, while the other keeps its three plays; pp
  // holds the number of plays here.
  EXPECT_EQ(PlayCounts::GetNumTimePlaySongData().listPlayerPP.size(), 2u);
  EXPECT_EQ(PlayCounts::GetSongPlayMost().pp, 3) << "what was counted stays";
}

TEST_F(ProfileTest, TheServerHearsOfNewStatistics) {
  FakeBackend server;
  server.Connect();
  PlayerPPStore::UpdateAllSongBest("freshice", 120);
  PlayCounts::CountTimePlaySong("longwave");
  Preferences::SetText("ModeSelect5subScene", "FreePlay");  // whatever the hub opens with
  GoToHub();
  const auto isTaken = [] {
    return SaveStore::GetTotalPPAllTimeCloud() == 120 && SaveStore::GetMaxPPOfSongCloud() == 120 &&
           SaveStore::GetFavoriteSongCloud() == "longwave";
  };
  // The report is answered in real time, so frames alternate with short sleeps until the three
  // values have arrived, for 5000 rounds at most.
  for (int i = 0; i < 5000 && !isTaken(); ++i, Step())
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  EXPECT_TRUE(isTaken());
}

}  // namespace
