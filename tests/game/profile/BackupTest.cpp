/*
 * Moves a player's progress to a server and back through the two popups, and checks what leaves
 * the device, what returns and what stays. A backup is stored under the player's id and then
 * clears the progress here; a restore takes that id and merges the stored progress into what the
 * device has. The id must therefore be read before the backup is made. Answers come in real time,
 * so Wait runs frames until a visible sign, such as the player's name, has changed.
 */
#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/assets/Resources.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/InputField.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/online/PlayCounts.h"
#include "game/profile/BackupGameDataPopup.h"
#include "game/profile/RestoreGameDataPopup.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/AchievementStorage.h"
#include "game/save/CachedAssetStorage.h"
#include "game/save/ChallengeStorage.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/settings/PlayerProgress.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

class BackupTest : public MenuTest {
 protected:
  template <class Popup>
  Popup* Open() {
    // The popup is looked for among inactive objects too, since it is switched on just below; the
    // 30 frames let it open before anything is tapped.
    auto* popup = Scenes::FindFirst<Popup>(true);
    popup->Object()->SetActive(true);
    Step(30);
    return popup;
  }
  bool Wait(const std::function<bool()>& test) {
    // A round sleeps a millisecond of real time and runs a frame, so the server can answer and the
    // game can take it in. After 5000 rounds it gives up and returns false. The test is asked once
    // more at the end, so it must not change anything.
    for (int i = 0; i < 5000 && !test(); ++i, Step())
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return test();
  }

  FakeBackend server;
};

// The fake server exists but Connect isn't called, so the popup shows its message in place of the
// button.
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
  // Mirrors the writes above one by one. A new kind of progress needs a line in both places, or
  // its loss goes unnoticed.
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
  const std::string picture = "https://a.test/day_reward_3.png";
  // A record of a download is put beside the progress, under an address that reads like a reward.
  // Clearing must go by what an entry is and not by words in its name.
  CachedAssetStorage::SetCachedTime(DateTime::UtcNow(), picture);
  Level().currentWeek = 2;
  const std::string id = PlayerStorage::GetBackupDataId();
  Open<BackupGameDataPopup>();
  EXPECT_TRUE(IsShown(id));
  Tap("Go");
  // The name goes when the progress is cleared, which makes it the sign that the backup has gone
  // through; the checks after it rely on that.
  EXPECT_TRUE(Wait([] { return !PlayerStorage::HasPlayerName(); }));
  EXPECT_FALSE(SaveStore::IsCharacterUnlocked("OP-", "captain-pinch"));
  EXPECT_FALSE(Preferences::Has("unlock_song_FreePlay_harbourmix"));
  EXPECT_EQ(SaveStore::GetBoostItemCount(BoostItemType::Health), 0);
  EXPECT_FALSE(Level().GetSong("freshice")->IsNoteUpUnlocked(GameMode::FreePlayLandscape));
  EXPECT_EQ(Level().currentWeek, 0) << "it would be locked now";
  EXPECT_TRUE(CachedAssetStorage::IsKnown(picture)) << "downloads are the device's, whatever they are called";
  Step(5);

  Open<BackupGameDataPopup>();
  Tap("Go");
  EXPECT_TRUE(IsShown("There is a backup already")) << "it would be replaced by nothing";
  Tap("No");

  GoToHub();
  auto* restore = Open<RestoreGameDataPopup>();
  Tap("Go");  // there is no id yet
  restore->backupDataId->SetValue(id);
  // A reference to the manager's own field, so the check after the restore sees whether the chosen
  // notes were dropped. Without that the theme loaded before would outlive the restored choice.
  Ref<SceneObject>& notes = CustomObjectCacheManager::Instance()->noteTheme;
  notes = Resources::Load<SceneObject>("notes/night-catch");
  Tap("Go");
  EXPECT_TRUE(Wait(isThere));
  EXPECT_FALSE(notes) << "the next song shows those of the backup";
  EXPECT_EQ(Preferences::GetInt(kIsBackupKept), 0) << "all of it is here";

  PlayCounts::CountTimePlaySong("tide");
  std::filesystem::create_directory(Files::Home() + "/preferences.json.new");  // as if the disk were full
  Preferences::DeleteAll();
  ForgetProgress();
  EXPECT_EQ(PlayCounts::GetSongPlayMost().songId, "tide") << "the next start still has all else";
}

// Of each two things the one device has the first, and the other the second.
TEST_F(BackupTest, AnotherDeviceHasAllOfThePlayerBesideWhatWasWonThere) {
  const GameMode mode = GameMode::FreePlay;
  // For each thing, win writes it and has tells whether it is there. The boost must stay last,
  // because the final check picks it out by its place as the one thing that isn't carried over.
  const struct {
    const char* what;
    std::function<void()> win;
    std::function<bool()> has;
  } things[] = {{"options of a song", [=] { SaveStore::SetSongOption(mode, "tide", 1); },
                 [=] { return SaveStore::GetSongOption(mode, "tide"); }},
                {"ads for a song", [=] { SaveStore::SetSongAdsWatched(mode, "tide", 2); },
                 [=] { return SaveStore::GetSongAdsWatched(mode, "tide") == 2; }},
                {"a favourite", [=] { SaveStore::SetSongFavorite(mode, "tide", 1); },
                 [=] { return SaveStore::IsSongFavorite(mode, "tide"); }},
                {"a singer from elsewhere", [] { SaveStore::SetCharacterUnlocked("GF-", "duck", 1); },
                 [] { return SaveStore::IsCharacterUnlocked("GF-", "duck"); }},
                {"a day's gift", [] { SaveStore::SetLoginBonusRewardClaimed("harbour-week", 2, 1); },
                 [] { return SaveStore::IsLoginBonusRewardClaimed("harbour-week", 2); }},
                {"an event's gift", [] { SaveStore::SetEventRewardReceived("regatta-2026", "market", 1); },
                 [] { return SaveStore::IsEventRewardReceived("regatta-2026", "market"); }},
                {"a yearly event's gift", [] { EventReward{.weekIndex = 1}.MarkReceived("regatta"); },
                 [] { return EventReward{.weekIndex = 1}.IsReceived("regatta"); }},
                {"a week of an event", [] { PlayerStorage::SetCurrentWeekUnlock(3, "regatta-2026"); },
                 [] { return PlayerStorage::GetCurrentWeekUnlock("regatta-2026") == 3; }},
                {"points that count", [] { PlayerPPStore::UpdateTopList("tide", 70); },
                 [] { return PlayerPPStore::GetWeightedTotalPP() == 70; }},
                {"points of all songs", [] { PlayerPPStore::UpdateAllSongBest("tide", 70); },
                 [] { return PlayerPPStore::GetAllSongTotalPP() == 70; }},
                {"the song played most", [] { PlayCounts::CountTimePlaySong("tide"); },
                 [] { return PlayCounts::GetSongPlayMost().songId == "tide"; }},
                {"a boost that is switched on", [] { BoostEffectState::isHealthActive = true; },
                 [] { return BoostEffectState::isHealthActive; }}};
  // Starts a device under the given name and wins every other thing there: those at 0, 2, 4 and so
  // on for the first, those at 1, 3, 5 and so on for the second. Between them the two devices have
  // the whole list once.
  const auto play = [&](const std::string& name, bool isSecond) {
    server.Play(options, name);
    GoToHub();
    PlayerStorage::SetPlayerName(name);
    // This is static and outlives the test, which is why GameConfig::Reset is called at the end.
    GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT = 0;
    bool isTheirs = !isSecond;
    for (const auto& thing : things) {
      if (isTheirs) thing.win();
      isTheirs = !isTheirs;
    }
  };
  // Both rounds are needed: things of even place are carried by the backup in the first and are
  // already on the other device in the second, so every entry is tested in both roles.
  for (const bool isSecond : {false, true}) {
    const std::string name = isSecond ? "Ann" : "Ben";
    play(name, isSecond);
    const std::string id = PlayerStorage::GetBackupDataId();
    Open<BackupGameDataPopup>();
    Tap("Go");
    EXPECT_TRUE(Wait([] { return Preferences::Has(kIsBackupKept); }));
    for (const auto& thing : things) EXPECT_FALSE(thing.has()) << thing.what << " is left behind";

    play(name + "'s other device", !isSecond);
    if (isSecond) PlayerStorage::GetBackupDataId();  // as of a backup that an earlier version has restored
    Open<RestoreGameDataPopup>()->backupDataId->SetValue(id);
    Tap("Go");
    // The other device has a name of its own, so the name changing to that of the backup shows
    // that the restore is done.
    EXPECT_TRUE(Wait([&] { return PlayerStorage::GetPlayerName() == name; }));
    // Expected is 0 in the first round and 1 in the second, where the device had asked for an id
    // of its own before restoring.
    EXPECT_EQ(Preferences::GetInt(kIsBackupKept), isSecond) << "the next backup asks if it replaces another";
    for (const auto& thing : things)
      EXPECT_EQ(thing.has(), thing.what != things[std::size(things) - 1].what) << thing.what;
  }
  GameConfig::Reset();
}

// What is won meanwhile would be in neither place.
TEST_F(BackupTest, NothingElseCanBePressedUntilTheAnswerComes) {
  server.Connect();
  // The server takes the request and never answers, so the backup stays under way. The tap on
  // Close then has to be without effect, and the popup still open.
  server.Set(FakeBackend::Fault::Silence);
  GoToHub();
  const auto* popup = Open<BackupGameDataPopup>();
  Tap("Go");
  Tap("Backup/Frame/Close");
  EXPECT_TRUE(popup->Object()->IsActive());
}

}  // namespace
