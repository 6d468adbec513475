// What is left of a meal: how many dishes, and the score.

#include <algorithm>

#include "engine/ui/Text.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/result/GameResultSceneController.h"
#include "game/result/VeskGameResult.h"
#include "game/save/SaveStore.h"

// Achievements hear nothing of it.
class FoodGameResultController : public GameResultSceneController {
 public:
  // Goes straight to the result screen, whose text is written by the class below.
  void OpenResult() override { ShowResultScreen(); }
};
REGISTER(FoodGameResultController);

class VeskGameResultFood : public VeskGameResult {
 protected:
  // The three hidden buttons may be missing from the scene, but replay and home have to be there.
  void SetupButtons() override {
    for (const Ref<SceneObject>& button : {btnUnlockAndNext, btnUnlockAndReplay, btnNext})
      if (button) button->SetActive(false);
    btnReplay->SetActive(true);
    btnHome->SetActive(true);
  }

  Routine<> ShowResultCor() override {
    const int score = LevelController::ins->currentScore, disks = DataTransaction::Instance()->totalDisk;
    // The stored best may lie below the score just made: with 1200 now and 900 stored, 1200 is
    // shown as both. Dishes need no such step, since each one was offered to the store as it was
    // eaten.
    const int bestScore = std::max(score, SaveStore::GetHighScore(GameMode::Food, "mode-story"));
    const int bestDisks = SaveStore::GetHighScore(GameMode::Food, "disk");
    const std::string lines[] = {
        TextUtil::Fill(Translated("\nDisk:{0} - <color=#FBEF73>Best : {1}</color>"),
                       {std::to_string(disks), TextUtil::FormatThousands(bestDisks)}),
        TextUtil::Fill(Translated("\nScore:{0} - <color=#FBEF73>High score: {1}</color>"),
                       {TextUtil::FormatThousands(score), TextUtil::FormatThousands(bestScore)})};
    txtResult->text.clear();
    // One line per second, each with a sound. The texts begin with a line break, so they can
    // simply be appended.
    for (const std::string& line : lines) {
      co_await Seconds(1);
      AudioManager2::Instance()->PlaySFX("confirmMenu");
      txtResult->text += line;
    }
    co_await Seconds(1);
    // Set a second after the last line, about three seconds in all, so the result does not count
    // as shown before it can be read.
    isShown = true;
  }
};
REGISTER(VeskGameResultFood);
