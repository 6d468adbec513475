#include "game/catalogue/songs/DataTransaction.h"
#include "game/modes/duel/TwoVeskerGameResult.h"
#include "game/play/rules/TwoPlayerRound.h"
#include "game/result/GameResultSceneController.h"

// Runs the scene after a song for two. It has a panel of its own, and achievements hear nothing of it.
class TwoVeskerGameResultController : public GameResultSceneController {
 public:
  Ref<TwoVeskerGameResult> twoVeskerGameResult;

  void OpenResult() override {
    if (const auto& round = DataTransaction::Instance()->twoVeskerGamePlay) twoVeskerGameResult->Show(*round);
  }

  FIELDS_OF(GameResultSceneController, twoVeskerGameResult)
};

REGISTER(TwoVeskerGameResultController);
