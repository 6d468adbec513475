/*
 * Switches what is seen of a battle: the status of the phase, the two counters and the closing
 * popup. Both phase methods work alike: they show their own status, hide the other and let their
 * clock image drain over the given seconds.
 */
#include "game/modes/battle/MusicBattleGameUI.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/modes/battle/MusicBattleGameController.h"

REGISTER_FOR_PACKS(MusicBattleGameUI);

static void RunOut(Image& clock, float seconds) {
  clock.fillAmount = 1;
  // A run still going on this image is ended first, or two tweens would write its fill at once.
  Tweens::Kill(clock.Self());
  Tweens::Fill(clock, 0, seconds).Ease(Ease::Linear);
}

void MusicBattleGameUI::ShowPreparePhase(float seconds) {
  preparePhaseStatus->SetActive(true);
  attackPhaseStatus->SetActive(false);
  RunOut(*preparePhaseImage, seconds);
}

void MusicBattleGameUI::ShowAttackPhase(float seconds) {
  attackPhaseStatus->SetActive(true);
  preparePhaseStatus->SetActive(false);
  RunOut(*attackPhaseImage, seconds);
}

void MusicBattleGameUI::UpdateNumPlayerCharacterAvailable(int count) {
  // Shown from 0 up: a count of -2 reads 0.
  numPlayerCharacterAvailableText->text = std::to_string(std::max(count, 0));
}
void MusicBattleGameUI::UpdateNumEnemyCharacterAvailable(int count) {
  numEnemyCharacterAvailableText->text = std::to_string(std::max(count, 0));
}

void MusicBattleGameUI::ShowGameOverPopup(bool win) {
  gameOverPopup->SetActive(true);
  (win ? winPopup : losePopup)->SetActive(true);
  // The sound is optional; the popup opens without it.
  if (const Ref<AudioClip> sound = win ? soundWin : soundLose) AudioManager2::Instance()->PlaySFX(sound);
}

void MusicBattleGameUI::OnClickButtonHome() {
  MusicBattleGameController::instance->LoadScene(SceneController::SCENE_MODE_SELECT());
}
