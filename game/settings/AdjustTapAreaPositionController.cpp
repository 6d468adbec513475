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
  Place(SettingController::HasCustomTapAreaPosition() ? SettingController::CustomTapAreaPosition()
                                                      : kFirstHeight * Scale());
}

// As a share of the screen, whose size may change, and isn't known to a canvas that has just been made.
void AdjustTapAreaPositionController::Place(float y) {
  const Vec2 place{0.5f, y / float(Screen::Height())};
  tapArea->SetAnchors(place, place);
  tapArea->SetAnchoredPosition({0, 0});
}

void AdjustTapAreaPositionController::Frame() {
  if (!Input::IsPointerHeld()) return;
  const float banner =
      BannerArea::heightDevideWidth > 0 && AdsManager::ins ? AdsManager::ins->GetBannerHeight() : 0;
  const float y = Input::PointerPosition().y;
  if (y < banner + kAboveFoot * Scale() || y > Screen::Height() * 0.5f - kBelowMiddle * Scale()) return;
  Place(y);
}

void AdjustTapAreaPositionController::OnClickApply() { Object()->SetActive(false); }

void AdjustTapAreaPositionController::Apply() {
  if (!settingController || !tapArea) return;
  constexpr float kRounding = 0.01f;  // a whole number stays what it was
  const float y = tapArea->AnchorMin().y * float(Screen::Height());
  settingController->OnUpdateCustomTapAreaPosition(float(TruncToInt(y + kRounding)));
}
