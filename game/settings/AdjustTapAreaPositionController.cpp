#include "game/settings/AdjustTapAreaPositionController.h"

#include "engine/core/Numbers.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "game/ads/AdsManager.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/settings/SettingScreen.h"

REGISTER(AdjustTapAreaPositionController);

namespace {

// In pixels of a screen as high as this one.
constexpr float kDrawnHeight = 1920, kFirstHeight = 300;
constexpr float kAboveFoot = 125, kBelowMiddle = 150;

float Scale() { return float(Screen::Height()) / kDrawnHeight; }

}  // namespace

void AdjustTapAreaPositionController::Show() {
  const float height = SettingController::HasCustomTapAreaPosition()
                           ? SettingController::CustomTapAreaPosition()
                           : kFirstHeight * Scale();
  tapArea->Object()->SetPosition({float(Screen::Width() / 2), height, 0});
}

void AdjustTapAreaPositionController::Frame() {
  if (!Input::IsPointerHeld()) return;
  const float banner =
      BannerArea::heightDevideWidth > 0 && AdsManager::ins ? AdsManager::ins->GetBannerHeight() : 0;
  const float y = Input::PointerPosition().y;
  if (y < banner + kAboveFoot * Scale() || y > Screen::Height() * 0.5f - kBelowMiddle * Scale()) return;
  tapArea->Object()->SetPosition({tapArea->Object()->Position().x, y, 0});
}

void AdjustTapAreaPositionController::OnClickApply() { Object()->SetActive(false); }

void AdjustTapAreaPositionController::Apply() {
  if (settingController && tapArea)
    settingController->OnUpdateCustomTapAreaPosition(float(TruncToInt(tapArea->Object()->Position().y)));
}
