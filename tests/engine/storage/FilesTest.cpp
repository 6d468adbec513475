/*
 * Runs file storage against the data folder of a started engine: jobs queued for the next frame,
 * direct reads and writes, the lock on the home folder, deletion and path checks. The tests on the
 * FilesTest fixture put their files below Files::Data() and look in the log for messages, while
 * the last one starts no engine, as it asks about paths alone.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

#include "tests/engine/EngineTest.h"

class FilesTest : public EngineTest {};

TEST_F(FilesTest, BackgroundWorkIsDoneByTheNextFrameInItsOrder) {
  const std::string path = Files::Data() + "/maps/new/a.bin", bytes(3'000'000, '\0');
  const auto first = Files::WriteInBackground(path, "old");
  const auto second = Files::WriteInBackground(path, bytes);
  // Asked for after both writes to the same path, so it has to find the second one's 3,000,000
  // bytes, not "old".
  const auto read = Files::ReadInBackground(path);
  const auto missing = Files::ReadInBackground(path + "x");
  // No job is done before a frame has run; the single Step() below then finishes all four.
  EXPECT_FALSE(read->done);
  Step();
  EXPECT_TRUE(first->good && second->good && read->good);
  EXPECT_EQ(read->bytes, bytes);
  EXPECT_TRUE(missing->done);
  EXPECT_FALSE(missing->good);
  // The write made the folders "maps" and "new" itself, and left nothing beside the file.
  EXPECT_EQ(Files::List(Files::Data() + "/maps/new"), std::vector<std::string>{"a.bin"});
}

TEST_F(FilesTest, FailuresAreReportedAndLeaveTheOldFile) {
  const std::string path = Files::Data() + "/a";
  EXPECT_TRUE(Files::Write(path, "old"));
  // A plain file stands where this path needs a folder, so the write fails and the file keeps its
  // text.
  EXPECT_FALSE(Files::Write(path + "/b", "new"));
  EXPECT_TRUE(log.Has(path));
  EXPECT_EQ(Files::Read(path), "old");
  EXPECT_FALSE(Files::Read(Files::Data()));
  for (const char* place : {"", "/below"}) EXPECT_FALSE(Files::IsWritable(path + place));
  // Folders that are yet to be made don't count against a path.
  EXPECT_TRUE(Files::IsWritable(Files::Data() + "/not/yet/there"));
  EXPECT_TRUE(Files::Delete(path));
  // Deleting what is already gone is a success too.
  EXPECT_TRUE(Files::Delete(path));
  EXPECT_FALSE(Files::Exists(path));
}

TEST_F(FilesTest, WhatCannotBeReadIsNotMissing) {
  const std::string path = Files::Data() + "/a", loop = Files::Data() + "/loop";
  Files::Write(path, "12345");
  // The link leads to itself, so opening it fails for another reason than a missing file.
  std::filesystem::create_symlink("loop", loop);
  // The second argument is the largest size taken: five bytes pass at 5 and are refused at 4, not
  // cut short.
  EXPECT_EQ(Files::Read(path, 5), "12345");
  EXPECT_FALSE(Files::Read(path, 4));
  EXPECT_TRUE(log.Has("can't read " + path));
  EXPECT_FALSE(Files::Read(loop));
  EXPECT_FALSE(Files::IsMissing(loop));
  EXPECT_TRUE(Files::IsMissing(path + "/b"));
  EXPECT_TRUE(Files::SetAside(path));
  // A second damaged file may not replace the first, so it gets the next free number.
  Files::Write(path, "6");
  EXPECT_TRUE(Files::SetAside(path));
  EXPECT_EQ(Files::Read(path + ".damaged"), "12345");
  EXPECT_EQ(Files::Read(path + ".damaged2"), "6");
}

TEST_F(FilesTest, OneGameClaimsTheFolderAndClearsLeftovers) {
  Files::Write(Files::Unfinished(), "half");
  // A flock belongs to the opened file, so a second open in the same process holds out the claim
  // as another game would.
  const int other = open((Files::Home() + "/lock").c_str(), O_RDWR | O_CREAT, 0666);
  ASSERT_EQ(flock(other, LOCK_EX), 0);
  EXPECT_FALSE(Files::Claim());
  EXPECT_TRUE(Files::IsFolder(Files::Home() + "/unfinished"));
  // Closing the descriptor gives up the lock.
  close(other);
  EXPECT_TRUE(Files::Claim());
  EXPECT_FALSE(Files::IsFolder(Files::Home() + "/unfinished"));
}

TEST_F(FilesTest, OnlyDeletesFoldersOfItsOwn) {
  Files::Write(Files::Data() + "/songs/a/b", "x");
  EXPECT_FALSE(Files::DeleteFolder(Files::Data()));
  // Begins with the data folder's path, yet leads to the folder above it.
  EXPECT_FALSE(Files::DeleteFolder(Files::Data() + "/songs/../.."));
  EXPECT_FALSE(Files::DeleteFolder(std::filesystem::temp_directory_path()));
  EXPECT_TRUE(Files::Exists(Files::Data() + "/songs/a/b"));
  EXPECT_TRUE(Files::DeleteFolder(Files::Data() + "/songs"));
  EXPECT_FALSE(Files::IsFolder(Files::Data() + "/songs"));
}

TEST_F(FilesTest, TemporaryHomeGoesWithTheGame) {
  Files::Write(Files::Data() + "/a", "x");
  // Asked for while the engine still runs, to look for the folder after the stop.
  const std::string home = Files::Home();
  Engine::Stop();
  EXPECT_FALSE(Files::IsFolder(home));
}

TEST(Files, PathsFromOutsideStayInTheirFolder) {
  EXPECT_EQ(Files::Within("/data", "a/b.json"), "/data/a/b.json");
  EXPECT_EQ(Files::Within("/data", "/a//./b"), "/data/a/b");
  // The length 3 keeps the zero byte inside the last text, which would otherwise end at "a".
  for (const std::string& path :
       {std::string("../x"), std::string("a/../../x"), std::string("a/.."), std::string(), std::string("."),
        std::string("a\\..\\b"), std::string("a\0b", 3)})
    EXPECT_FALSE(Files::Within("/data", path)) << path;
  EXPECT_TRUE(Files::IsPlainName("Ünï..code.json"));
  EXPECT_FALSE(Files::IsPlainName("a/b"));
}
