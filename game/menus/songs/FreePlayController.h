#pragma once

#include <vector>

#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"

class FreePlayTabHeaderControllerNew;
class ListSongController;
class SongUI;
class Text;

// How rows look in a mode; what is none stays as it is.
struct FreePlaySetting {
  GameMode gameMode = GameMode::FreePlay;
  std::string title;       // of the screen
  Ref<SceneObject> extra;  // only this mode has it
  Ref<SongUI> songPrefab, songPrefabNew, songAdsPrefab, textNoticeSongPrefab, songWithButtonPlayFullPrefab;

  FIELDS(gameMode, title, extra, songPrefab, songPrefabNew, songAdsPrefab, textNoticeSongPrefab,
         songWithButtonPlayFullPrefab)
};

// What the player last looked at in a mode.
struct FreePlayTabData {
  GameMode gameMode;
  int tab = 1;
  std::string id;  // of the mod
  int scrollIndex = 0;
};

// The screen on which songs are chosen, for all modes that play them one by one.
class FreePlayController : public SceneController {
 public:
  Ref<ListSongController> listSongController;
  Ref<Text> title;
  std::vector<FreePlaySetting> freePlaySettings;
  GameMode gameMode = GameMode::FreePlay;

  void Start() override;
  void Enable() override;
  void Disable() override;

  // The tab that is open already goes to the top of its list, then to the end. `force` opens it anew.
  void SelectListSong(int tab, bool force, const std::string& id, int scrollIndex);
  // "search_" and a name looks for a song.
  void OpenSubScreen(std::string name) override;
  Routine<> SearchSong(std::string searchKey);

  FIELDS_OF(SceneController, listSongController, title, freePlaySettings)

 private:
  void UseSettings();
  FreePlayTabData& GetTabState();
  Routine<> SelectLater(int tab, std::string id, int scrollIndex);

  Ref<FreePlayTabHeaderControllerNew> tabHeaderController_;
  bool scrolledToTop_ = false;
};
