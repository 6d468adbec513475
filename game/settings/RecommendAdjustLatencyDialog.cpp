/*
 * A yes leads from this dialog to the settings with the calibration opened, while the dialog
 * stays, says its next line and offers a button to continue in place of the two answers.
 */
#include "game/settings/RecommendAdjustLatencyDialog.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "game/settings/SettingAdjustLatencyAudioController.h"
#include "game/settings/SettingScreen.h"

REGISTER(RecommendAdjustLatencyDialog);

void RecommendAdjustLatencyDialog::OnClickYes() {
  auto* settings = Scenes::FindFirst<SettingScreen>(true);
  auto* calibration = Scenes::FindFirst<SettingAdjustLatencyAudioController>(true);
  // Both screens must be there before anything is changed.
  if (!settings || !calibration) return End();
  // Out of the pause screen, which is closed.
  if (const Canvas* canvas = Canvas::Of(*settings->Object()))
    settings->Object()->SetParent(canvas->Object(), false);
  settings->Object()->SetActive(true);
  calibration->Object()->SetActive(true);
  hasSound = false;
  ShowNextLine();
  buttonYes->SetActive(false);
  buttonNo->SetActive(false);
  buttonContinue->SetActive(true);
}
