#pragma once

#include "game/modes/food/Disk.h"
#include "game/modes/food/FoodRules.h"
#include "game/play/song/GameController.h"

class Text;

// The food game: a table of covered dishes, and beneath each lid a small rival with a part of some song.
// Whoever gets through it may eat the dish. Nothing else gives health, which lasts from one song to the next.
class FoodGameController : public GameController {
 public:
  // ---- The scene ----
  std::vector<Ref<Disk>> disks;
  Ref<Character> defaultPlayer;
  Ref<SceneObject> mouth;  // where food goes
  Ref<SceneObject> boxSquarePrefabDefault, boxSquareLongPrefabDefault;
  Ref<SceneObject> videoPlayerEnter, videoPlayerEat, videoPlayerEndGame;
  Ref<FoodList> listFoodDefault;  // for stages that name none
  // In a song there is one button, at the table the other; and a line that says what to do there.
  Ref<SceneObject> pauseButton, leaveButton;
  Ref<Text> hint;

  // ---- Now ----
  FoodRules::SongPool songPool;
  int diskCounter = 0;    // of songs handed out
  Ref<Disk> currentDisk;  // from lifting its lid until its song is over

  void Start() override;
  void initGame(SongPtr song) override;
  void RandomDisks();
  void DebugNextGame(int index) override;
  void LeaveTable();

  // ---- Dishes ----
  SongPtr AssignDiskSong(Disk& disk);
  void PrepareDisk(Disk& disk);
  void OnDiskClicked(Ref<Disk> disk);
  void OpenDisk(Disk& disk);
  void EatFood(Ref<Disk> disk);
  static Ref<Food> GetFood(const FoodList& foods, const MapData& map);

  // ---- Loading ----
  void OnMapLoaded(MapData& map) override;
  void PlayStartAnimations() override;
  Routine<> LoadMyPlayer(Ref<MapData>) override;
  Routine<> LoadGFPlayer(Ref<MapData>) override { return {}; }
  Routine<> LoadOPPlayer(Ref<MapData>) override;
  Routine<> LoadSelectedResourcesRoutine() override;
  void FitCamerasToScreen() override;
  void LayoutMap() override {}  // nobody sees the stage
  void ApplyDifficultyConfig(DifficultyMode difficulty) override;
  void OnLoadDone() override;

  // ---- The song ----
  void SkipAnimation() override;
  void ResumeGame() override;
  void FocusCharacter(Ref<Character>) override {}
  TouchGrade PlayBoxTouchedEffectText(BoxBase& note) override;
  void CheckAndShowComboInTurn(BoxBase&) override {}
  void HandleTouchSuccessNote(BoxBase&) override {}
  bool HealsByLongNotes() const override { return false; }
  bool IsUnDying() const override { return false; }
  void OnUpdateHealthBar() override;

  // ---- Its end ----
  void KeepWin() override {}  // what was eaten counts
  void ShowWinResult() override;
  void StartLoseRoad() override;
  void ShowGameOver() override;
  void Revival(bool half) override;
  void GoToResultScreen(GameResultType) override;
  void GrantCoinBonus(GameResultType) override {}
  void PushFinishedGameActivity() override {}
  void PushGameOverActivity() override {}

  FIELDS_OF(GameController, disks, defaultPlayer, mouth, boxSquarePrefabDefault, boxSquareLongPrefabDefault,
            videoPlayerEnter, videoPlayerEat, videoPlayerEndGame, listFoodDefault, pauseButton, leaveButton,
            hint)
  ACTIONS_OF(GameController, LeaveTable)

 private:
  Routine<> IntroRoutine();
  void BeginPlay();
  void WaitAtTable();
  void LightLids(bool lit);
  void LeaveSong();
  Routine<> OpenRoutine(SongPtr song);
  void Swallow(Ref<Disk> disk);
  Routine<> EatVideoRoutine();

  SongList songs_;            // that dishes can hold
  Ref<Food> food_;            // of the latest song
  float healthBefore_ = 0;    // the latest song
  size_t eventsOfScene_ = 0;  // those after them are of a stage
};
