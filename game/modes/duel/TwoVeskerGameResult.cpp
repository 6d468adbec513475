/*
 * Fills the panel that ends a song for two and leads from it back into the same song. Show takes a
 * finished round, writes the verdict, faces and figures, picks which replay button is offered, and
 * then starts a routine that brings the parts into sight in turn. Both buttons end in the same
 * replay routine; the one for a locked song goes through a rewarded ad and a payment first.
 */
#include "game/modes/duel/TwoVeskerGameResult.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/Labels.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/menus/songs/SongUI.h"
#include "game/play/rules/TwoPlayerRound.h"
#include "game/result/GameResultSceneController.h"
#include "game/rewards/SongShop.h"

REGISTER(TwoVeskerGameResult);

namespace {

// Without a winner the pointer stays null, and that alone stands for a draw.
std::string Describe(const TwoPlayerRound& round) {
  const PlayStatistics* winner = round.result == TwoPlayerOutcome::FirstPlayerWin    ? &round.firstPlayer
                                 : round.result == TwoPlayerOutcome::SecondPlayerWin ? &round.secondPlayer
                                                                                     : nullptr;
  return winner ? Labelled("WIN", Translated(winner->shortName)) : Translated("DRAW");
}

std::string Describe(const PlayStatistics& player) {
  const std::pair<const char*, int> lines[] = {
      {"Score", player.score},         {"Perfect", player.hits.perfectCount},
      {"Good", player.hits.goodCount}, {"Cool", player.hits.coolCount},
      {"Bad", player.hits.badCount},   {"Miss", player.hits.missCount}};
  std::string text;
  for (const auto& [name, count] : lines) text += Labelled(name, std::to_string(count)) + "\n";
  return text;
}

// The sprite has to be set before the fitting, which measures it. In a draw neither player counts
// as the loser, so both faces keep the default colour.
void ShowFace(Image& image, const PlayStatistics& player, bool hasLost) {
  image.sprite = player.avatar;
  UiUtils::FitImageHeightToSprite(image);
  image.color = hasLost ? Color(0.5f, 0.5f, 0.5f) : Color();
}

}  // namespace

void TwoVeskerGameResult::Show(const TwoPlayerRound& round) {
  DebugLog::Log("FIRST PLAYER RESULT: " + round.firstPlayer.ToText());
  DebugLog::Log("SECOND PLAYER RESULT: " + round.secondPlayer.ToText());
  const SongPtr song = LevelController::ins->GetCurrentSong();
  // A missing song counts as locked, so exactly one of the two buttons is active in any case.
  const bool isUnlocked = song && SongUI::IsOpen(*song, GameMode::TwoVesker);
  btnReplay->Object()->SetActive(isUnlocked);
  btnUnlockAndReplay->Object()->SetActive(!isUnlocked);

  gameResult->text = Describe(round);
  ShowFace(*firstPlayerIcon, round.firstPlayer, round.result == TwoPlayerOutcome::SecondPlayerWin);
  ShowFace(*secondPlayerIcon, round.secondPlayer, round.result == TwoPlayerOutcome::FirstPlayerWin);
  txtFirstPlayerTag->text = Translated(round.firstPlayer.shortName);
  txtSecondPlayerTag->text = Translated(round.secondPlayer.shortName);
  firstPlayerGameInformation->text = Describe(round.firstPlayer);
  secondPlayerGameInformation->text = Describe(round.secondPlayer);

  Object()->SetActive(true);
  if (round.result != TwoPlayerOutcome::Draw) AudioManager2::Instance()->PlaySFX("cheeringppl");
  StartRoutine(RevealRoutine());
}

// Parts are switched on but not off here, so they have to be hidden beforehand for the effect to
// be seen. With the default of 0.5 seconds the verdict comes at once, the players at 0.5 and 1,
// the buttons at 1.5.
Routine<> TwoVeskerGameResult::RevealRoutine() {
  for (const Ref<SceneObject>& part : {Ref<SceneObject>(gameResult->Object()), firstPlayerContainer,
                                       secondPlayerContainer, buttonContainer}) {
    part->SetActive(true);
    AudioManager2::Instance()->PlaySFX("clickText");
    co_await Seconds(animTime);
  }
}

// ---- Again -------------------------------------------------------------------------------------------

void TwoVeskerGameResult::OnClickBtnReplay() {
  // The handle keeps a second click from starting a second replay during the wait.
  if (!replay_.IsRunning() && !GameResultSceneController::ins->IsLeaving())
    replay_ = StartRoutine(ReplayRoutine());
}

Routine<> TwoVeskerGameResult::ReplayRoutine() {
  GameResultSceneController::ins->StartLoadNextLevel();
  co_await Seconds(GameConfig::ANIM_TIME);
  GameResultSceneController::ins->ReplayLevel();
}

// Each ad buys one more play, and enough of them the song itself.
void TwoVeskerGameResult::OnClickBtnUnlockAndReplay() {
  const SongPtr song = LevelController::ins->GetCurrentSong();
  if (!song || GameResultSceneController::ins->IsLeaving()) return;
  // The song is captured at the click, so the payment goes to that one. Paying comes before the
  // replay, which makes its own checks again.
  AdsManager::AskForReward(Bind([this, song] {
    SongShop::PayWithAd(GameMode::TwoVesker, *song);
    OnClickBtnReplay();
  }));
}
