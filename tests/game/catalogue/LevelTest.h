#pragma once
// A level controller with a small catalogue: songs a1 and a2 of week "a", b1 and b2 of week "b", c1 of "c".

#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongData.h"
#include "tests/game/GameTest.h"

inline SongPtr MakeSong(const std::string& id, const std::string& weekId = "", const std::string& date = "") {
  auto song = std::make_shared<Song>();
  song->id = id;
  song->songName = "Song " + id;
  song->singer = "Singer " + weekId;
  song->weekId = weekId;
  song->createdDate = date;
  song->gameType = GameType::Vesk;
  return song;
}

class LevelTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    level = SceneObject::Make("levels")->Add<LevelController>();
    catalogue = new SongData;
    for (const char* id : {"a1", "a2", "b1", "b2", "c1"})
      catalogue->listSong.push_back(MakeSong(id, std::string(1, id[0])));
    level->PrepareListSong(catalogue);
  }
  void TearDown() override {
    delete catalogue;
    GameTest::TearDown();
  }

  LevelController* level = nullptr;
  SongData* catalogue = nullptr;
};
