#pragma once
// For developers: while one stands in a scene, or has stood there, every song is played on its stage.

#include <string>

#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

class AudioClip;
class MapData;
class YoutubeVideoPlayer;

class TestMap : public SceneController {
 public:
  static inline Ref<TestMap> Instance;

  std::string testSong;  // leaves the stage to that song
  Ref<MapData> mapData;  // none: the first one in the scene
  Ref<AudioClip> testMapInst;
  Ref<YoutubeVideoPlayer> youtubeVideoPlayer;
  DifficultyMode gameDifficultMode = DifficultyMode::normal;
  SongPtr song;
  Ref<SceneObject> testMap;  // what is shown

  // The stage to copy in place of a song's own, if one is tested.
  static Ref<SceneObject> Stage() { return Instance ? Instance->testMap : nullptr; }
  static bool IsMapActive(const MapData& map);

  void Wake() override;
  // Plays the song at once; none is no matter.
  void Test(SongPtr song);
  void Test(const std::string& songId);
  // The video that belongs to the stage comes into view; that of no stage goes.
  void ShowVideoOf(const MapData& stage);

  FIELDS_OF(SceneController, testSong, mapData, testMapInst, youtubeVideoPlayer, gameDifficultMode, testMap)

 private:
  void FindMap();
  Routine<> Enter(SongPtr song);
};
