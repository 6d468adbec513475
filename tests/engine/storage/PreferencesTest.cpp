/*
 * Checks that preferences outlive restarts, damaged or unreadable files, a full disk and a killed
 * game. The fixture keeps one data folder while the engine stops and starts, and the tests spoil
 * the main file and its backup in between. For the kills, the program starts itself again as a
 * child that runs just the disabled test below; the child reports its progress through a pipe, and
 * the parent compares that with what the files hold.
 */
#include "engine/storage/Preferences.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <functional>

#include "engine/storage/Files.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/EngineTest.h"

// A game that keeps its data, so that it can be started again.
class PreferencesTest : public EngineTest {
 protected:
  // The folder has to be in the options before the base class starts the engine with them.
  void SetUp() override {
    options.data = folder_.Path();
    EngineTest::SetUp();
  }
  // Runs no frame, so values set just before have to be saved by the stop itself.
  void StartAgain() {
    Engine::Stop();
    Engine::Start(options);
  }
  std::string MainFile() const { return options.data + "/preferences.json"; }
  std::string BackupFile() const { return options.data + "/preferences.backup.json"; }

 private:
  TemporaryFolder folder_;
};

TEST_F(PreferencesTest, KeepsEachKindUnderOneKeySpace) {
  Preferences::SetInt("a", 5);
  Preferences::SetFloat("volume", 0.1f);
  Preferences::SetFloat("whole", 1);
  Preferences::SetText("name", "Zoë \"x\"\n");
  Preferences::SetText("gone", "x");
  Preferences::Delete("gone");
  EXPECT_EQ(Preferences::GetInt("a"), 5);
  StartAgain();
  EXPECT_EQ(Preferences::GetInt("a"), 5);
  EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
  EXPECT_EQ(Preferences::GetFloat("whole"), 1);
  EXPECT_EQ(Preferences::GetText("name"), "Zoë \"x\"\n");
  EXPECT_FALSE(Preferences::Has("gone"));
  // A float stays a float even when it is whole, so asking for an int gives the default.
  EXPECT_EQ(Preferences::GetInt("whole", 7), 7);
  EXPECT_EQ(Preferences::GetText("a", "none"), "none");
  // A key holds one value whatever its kind: the text takes the place of the 5.
  Preferences::SetText("a", "now a text");
  EXPECT_EQ(Preferences::GetInt("a", -1), -1);
  Preferences::DeleteAll();
  StartAgain();
  EXPECT_FALSE(Preferences::Has("name"));
}

TEST_F(PreferencesTest, DamagedFileIsReportedAndReplacedByTheBackup) {
  // Cut in half, one digit changed, emptied, and overwritten with zeros at the same length. The
  // changed digit may leave valid Json, so parsing alone isn't enough to notice it.
  const std::function<std::string(std::string)> damages[] = {
      [](std::string text) { return text.substr(0, text.size() / 2); },
      [](std::string text) { return text[text.find("41")] = '9', text; },
      [](std::string) { return ""; },
      [](std::string text) { return std::string(text.size(), '\0'); },
  };
  for (const auto& damage : damages) {
    Preferences::SetInt("coins", 41);
    // The damage comes after the stop, which would otherwise save over it.
    Engine::Stop();
    Files::Write(MainFile(), damage(*Files::Read(MainFile())));
    // The message has to come from the start that follows, not from an earlier round.
    log.Clear();
    Engine::Start(options);
    EXPECT_EQ(Preferences::GetInt("coins"), 41);
    EXPECT_TRUE(log.Has("preferences.json is damaged"));
  }
  Engine::Stop();
  Files::Write(MainFile(), "x");
  Files::Write(BackupFile(), "y");
  Engine::Start(options);
  // With both files damaged the game starts without values instead of failing.
  EXPECT_FALSE(Preferences::Has("coins"));
  // The four rounds before have taken ".damaged" to ".damaged4".
  EXPECT_EQ(Files::Read(MainFile() + ".damaged5"), "x");
}

TEST_F(PreferencesTest, UnreadableFilesAreNotSavedOver) {
  // Changing a file's owner and switching users both need root.
  if (geteuid() != 0) GTEST_SKIP() << "takes files of another user";
  constexpr uid_t kNobody = 65534;
  Preferences::SetInt("coins", 5000);
  Engine::Stop();
  // The other user may create and rename files in the folder, so whatever holds back a save is the
  // unreadable files, not the folder.
  ASSERT_EQ(chown(options.data.c_str(), kNobody, -1), 0);
  // Plays one round as the other user. The stop comes before the switch back, so that its save has
  // that user's rights too. Saving counts as safe when an earlier value could be read.
  const auto playAsNobody = [this](int coinsBefore) {
    ASSERT_EQ(seteuid(kNobody), 0);
    Engine::Start(options);
    EXPECT_EQ(Preferences::GetInt("coins"), coinsBefore);
    Preferences::SetInt("coins", coinsBefore + 107);
    Step(100);
    EXPECT_EQ(Preferences::AreSafe(), coinsBefore > 0);
    Engine::Stop();
    ASSERT_EQ(seteuid(0), 0);
  };
  chmod(MainFile().c_str(), 0600);
  chmod(BackupFile().c_str(), 0600);
  // Neither file can be read, so the game sees no coins, and its 107 may not replace the 5000
  // checked below.
  playAsNobody(0);
  Engine::Start(options);
  EXPECT_EQ(Preferences::GetInt("coins"), 5000);
  Engine::Stop();
  chmod(BackupFile().c_str(), 0644);
  // Now the backup can be read: the round starts from its 5000 and saves 5107, and the unreadable
  // main file is set aside.
  playAsNobody(5000);
  Engine::Start(options);
  EXPECT_EQ(Preferences::GetInt("coins"), 5107);
  EXPECT_FALSE(Files::IsMissing(MainFile() + ".damaged"));
}

TEST_F(PreferencesTest, FullDiskKeepsWhatWasSavedBeforeAndIsTriedAgain) {
  Preferences::SetInt("coins", 41);
  // Saves the 41 before the disk becomes full.
  Step();
  // Writing past the limit raises this signal, which would end the program; ignored, it lets the
  // write fail with an error.
  signal(SIGXFSZ, SIG_IGN);
  rlimit before;
  getrlimit(RLIMIT_FSIZE, &before);
  // No file may grow past 100 bytes. The hard limit stays as it was, so that the old one can be
  // set again.
  const rlimit full{100, before.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  Preferences::SetText("long", std::string(1000, 'x'));
  Step(3);
  EXPECT_FALSE(Preferences::AreSafe());
  EXPECT_TRUE(log.Has("can't write " + MainFile()));
  // The failed save has left the earlier file whole.
  const std::string saved = Files::Read(MainFile()).value_or("");
  EXPECT_NE(saved.find("\"coins\":41"), saved.npos);
  setrlimit(RLIMIT_FSIZE, &before);
  Step(70);  // tries again by itself
  EXPECT_TRUE(Preferences::AreSafe());
  EXPECT_GT(Files::Read(MainFile())->size(), 1000u);
}

namespace {

constexpr const char* kChildFolder = "PREFERENCES_TEST_FOLDER";
constexpr int kNumbers = 3;  // the file that the child tells its numbers to

// As long as the number wants it to be.
std::string TextFor(int number) { return std::to_string(number) + std::string(number * 37 % 5000, '.'); }
std::string RecordFile() { return Files::Data() + "/record.dat"; }

// Counts up in its preferences and in a file, a step a frame, and tells each number once its frame is over.
TEST(PreferencesChild, DISABLED_CountsUntilItIsKilled) {
  Engine::Options options;
  options.data = std::getenv(kChildFolder);
  Engine::Start(options);
  // Goes on from the last saved number, so the count grows over all runs in the folder.
  for (int i = Preferences::GetInt("count") + 1;; ++i) {
    Preferences::SetInt("count", i);
    // Belongs to the count of the same frame: for 3 it is "3" and 111 dots. The changing length
    // makes a half-written or mixed file show.
    Preferences::SetText("twin", TextFor(i));
    Files::Write(RecordFile(), TextFor(i));
    Engine::Frame();
    // Told after the frame, so a number in the pipe is one that has to be found on the disk.
    if (write(kNumbers, &i, sizeof i) != sizeof i) return;
  }
}

// Runs the child for some frames, kills it somewhere in the next ones, and returns the last number it told.
int CountAndKill(const std::string& folder, int frames, int microseconds) {
  int numbers[2];
  EXPECT_EQ(pipe(numbers), 0);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  // The child can't know the parent's descriptors, so the writing end is given the agreed number.
  posix_spawn_file_actions_adddup2(&actions, numbers[1], kNumbers);
  posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
  setenv(kChildFolder, folder.c_str(), 1);
  for (const char* share : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(share);  // all of its tests
  char name[] = "child", filter[] = "--gtest_filter=PreferencesChild.*",
       all[] = "--gtest_also_run_disabled_tests";
  char* const arguments[] = {name, filter, all, nullptr};
  pid_t child = 0;
  // The path leads to the running program itself, here started with a filter for the child's test.
  EXPECT_EQ(posix_spawn(&child, "/proc/self/exe", &actions, nullptr, arguments, environ), 0);
  posix_spawn_file_actions_destroy(&actions);
  // With this end still open in the parent, the last loop of reading would never come to an end.
  close(numbers[1]);

  int last = 0;
  while (frames-- > 0 && read(numbers[0], &last, sizeof last) == sizeof last) continue;
  // Lets the kill fall at varying points of a frame.
  usleep(microseconds);
  // This signal can't be caught, so the child gets no chance to save. Numbers it told before are
  // still in the pipe and are read below.
  kill(child, SIGKILL);
  while (read(numbers[0], &last, sizeof last) == sizeof last) continue;
  close(numbers[0]);
  // Once this returns the child is gone, and the folder is free for the next start.
  waitpid(child, nullptr, 0);
  return last;
}

}  // namespace

TEST_F(PreferencesTest, KilledAtAnyMomentLosesNothingThatWasSaved) {
  // The child needs the data folder for itself.
  Engine::Stop();
  for (int run = 0; run < 25; ++run) {
    // Between 1 and 5 frames, then a wait of 0 to 888 microseconds.
    const int told = CountAndKill(options.data, 1 + run % 5, run * 37);
    Engine::Start(options);
    const int count = Preferences::GetInt("count");
    // The kill may fall between the save and the telling, which leaves the file one ahead.
    EXPECT_TRUE(count == told || count == told + 1) << count << " instead of " << told;
    EXPECT_EQ(Preferences::GetText("twin"), TextFor(count));
    const std::string record = Files::Read(RecordFile()).value_or("");
    // Checked against the told number and not the count, as the record is a file of its own and
    // may be ahead of the preferences.
    EXPECT_TRUE(record == TextFor(told) || record == TextFor(told + 1)) << record.substr(0, 20);
    Engine::Stop();
  }
  for (const Log::Line& line : log.Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}
