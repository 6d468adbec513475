/*
 * Rebuilds the list of rivals whenever it is enabled: it switches to free play, clears the old
 * entries and adds one for each battle song, in the order of listSong.
 */
#include "engine/scene/SceneObject.h"
#include "game/basis/CommonUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/menus/songs/SongUI.h"

// All rivals, the weakest first.
class BattleList : public Component {
 public:
  Ref<SongUI> rivalPrefab;

  void Enable() override {
    LevelController& level = *LevelController::ins;
    level.SetGameMode(GameMode::FreePlay);
    CommonUtil::DestroyChildren(Object());
    int number = 0;
    for (const SongPtr& song : level.listSong) {
      if (song->gameType != GameType::Tunklet_BATTLE) continue;
      // Only battles are counted: those at places 2 and 5 of listSong show 1 and 2.
      Instantiate(rivalPrefab, Object())->SetInfo(std::to_string(++number), song);
    }
  }

  FIELDS(rivalPrefab)
};
REGISTER(BattleList);
