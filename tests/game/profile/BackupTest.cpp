#include <chrono>
#include <thread>

#include "engine/assets/Resources.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/InputField.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/profile/BackupGameDataPopup.h"
#include "game/profile/RestoreGameDataPopup.h"
#include "game/save/AchievementStorage.h"
#include "game/save/ChallengeStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

class BackupTest : public MenuTest {
 protected:
  template <class Popup>
  Popup* Open() {
    auto* popup = Scenes::FindFirst<Popup>(true);
    popup->Object()->SetActive(true);
    Step(30);
    return popup;
  }
  bool Wait(const std::function<bool()>& test) {
    for (int i = 0; i < 5000 && !test(); ++i, Step())
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return test();
  }

  FakeBackend server;
};

TEST_F(BackupTest, ItSaysThatThereIsNoServer) {
  GoToHub();
  Open<BackupGameDataPopup>();
  EXPECT_TRUE(IsShown("Backups need a server"));
  EXPECT_FALSE(IsShown("Back up"));
}

TEST_F(BackupTest, ProgressLeavesAndComesBackWhole) {
  server.Connect();
  GoToHub();
  PlayerStorage::SetPlayerName("Fennel");
  SaveStore::SetCharacterUnlocked("OP-", "captain-pinch", 1);
  Preferences::SetInt("unlock_song_FreePlay_harbourmix", 1);  // no song of the story
  SaveStore::SetNoteColor("default-note_2", {0, 0.5f, 1}, 3);
  SaveStore::TrySetHighScore(GameMode::StoryMode, "mode-story", 900);
  SaveStore::TrySetRating("freshice", DifficultyMode::hard, 4, GameMode::FreePlay);
  SaveStore::SetBoostItemCount(BoostItemType::Health, 3);
  SaveStore::AddGachaItem("ticket", 9);
  Level().GetSong("freshice")->SetNoteUpUnlocked(GameMode::FreePlayLandscape);
  AchievementStorage::SetCollected("7");
  ChallengeStorage::SetGotOver("quay", "7");
  const auto isThere = [] {
    return PlayerStorage::HasPlayerName() && SaveStore::IsCharacterUnlocked("OP-", "captain-pinch") &&
           Preferences::GetInt("unlock_song_FreePlay_harbourmix") == 1 &&
           SaveStore::GetNoteColor("default-note_2", 3) == Color{0, 0.5f, 1} &&
           SaveStore::GetHighScore(GameMode::StoryMode, "mode-story") == 900 &&
           SaveStore::GetRating("freshice", DifficultyMode::hard, GameMode::FreePlay) == 4 &&
           SaveStore::GetBoostItemCount(BoostItemType::Health) == 3 &&
           SaveStore::GetGachaItemCount("ticket") == 9 &&
           Level().GetSong("freshice")->IsNoteUpUnlocked(GameMode::FreePlayLandscape) &&
           AchievementStorage::IsCollected("7") && ChallengeStorage::IsGotOver("quay", "7");
  };
  Level().currentWeek = 2;
  const std::string id = PlayerStorage::GetBackupDataId();
  Open<BackupGameDataPopup>();
  EXPECT_TRUE(IsShown(id));
  Tap("Go");
  EXPECT_TRUE(Wait([] { return !PlayerStorage::HasPlayerName(); }));
  EXPECT_FALSE(SaveStore::IsCharacterUnlocked("OP-", "captain-pinch"));
  EXPECT_FALSE(Preferences::Has("unlock_song_FreePlay_harbourmix"));
  EXPECT_EQ(SaveStore::GetBoostItemCount(BoostItemType::Health), 0);
  EXPECT_FALSE(Level().GetSong("freshice")->IsNoteUpUnlocked(GameMode::FreePlayLandscape));
  EXPECT_EQ(Level().currentWeek, 0) << "it would be locked now";
  Step(5);

  Open<BackupGameDataPopup>();
  Tap("Go");
  EXPECT_TRUE(IsShown("There is a backup already")) << "it would be replaced by nothing";
  Tap("No");

  GoToHub();
  auto* restore = Open<RestoreGameDataPopup>();
  Tap("Go");  // there is no id yet
  restore->backupDataId->SetValue(id);
  Ref<SceneObject>& notes = CustomObjectCacheManager::Instance()->noteTheme;
  notes = Resources::Load<SceneObject>("notes/night-catch");
  Tap("Go");
  EXPECT_TRUE(Wait(isThere));
  EXPECT_FALSE(notes) << "the next song shows those of the backup";
}

// What is won meanwhile would be in neither place.
TEST_F(BackupTest, NothingElseCanBePressedUntilTheAnswerComes) {
  server.Connect();
  server.Set(FakeBackend::Fault::Silence);
  GoToHub();
  const auto* popup = Open<BackupGameDataPopup>();
  Tap("Go");
  Tap("Backup/Frame/Close");
  EXPECT_TRUE(popup->Object()->IsActive());
}

}  // namespace
