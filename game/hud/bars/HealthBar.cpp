/*
 * Changes the player's health and draws it as a share between two sides. The numbers live in the
 * controller's run, or in own_ when there is no controller, so each access goes through OfPlayer.
 * Gains and set values end in Changed, losses in Lost; both tell the controller after the bar was
 * dealt with. UpdateBar starts the tweens of fill and icons, and picks the icons by how the fight
 * stands.
 */
#include "game/hud/bars/HealthBar.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/stage/maps/MapData.h"

REGISTER_FOR_PACKS(HealthBar);

void HealthBar::Wake() {
  if (timeBarTransformPosition) timeBarPosition = timeBarTransformPosition->LocalPosition();
}

void HealthBar::Start() {
  if (!myIcon || !opIcon) return DebugLog::LogError("HealthBar: myIcon or opIcon is null");
  for (const Ref<Image>& icon : {myIcon, opIcon}) {
    UiRect::Of(*icon->Object()).SetSize({100, 100});
    icon->keepAspect = true;
  }
  TakeFlipbooks();
}

// Start and Reset both call this, so their order doesn't matter. A flipbook that is already set is
// kept.
void HealthBar::TakeFlipbooks() {
  if (!myIconAnimate && myIcon) myIconAnimate = myIcon->Get<ImageAnimate>();
  if (!opIconAnimate && opIcon) opIconAnimate = opIcon->Get<ImageAnimate>();
}

// ---- Set-up ------------------------------------------------------------------------------------------

void HealthBar::Reset(MapData& map) {
  TakeFlipbooks();
  const float ofDifficulty = OfPlayer().maxHealth;
  // The first maximum above 0 counts: the run's own, then the map's, then the general one. With 0
  // and 150 and a boost of 2, Begin gets 300.
  const float maximum = ofDifficulty > 0    ? ofDifficulty
                        : map.maxHealth > 0 ? float(map.maxHealth)
                                            : float(GameConfig::MAX_HEALTH);
  OfPlayer().Begin(BoostEffectState::GetHealthMultiplier() * maximum);
  // The icons are prepared before Changed, which draws them.
  for (const Ref<Character>& character :
       {map.CurrentMyPlayer(), map.CurrentOpPlayer(), map.CurrentGirlFriendPlayer()})
    if (character) character->PrepareCharacterIcon();
  Changed();
}

void HealthBar::Init() {
  OfPlayer().Begin(float(GameConfig::MAX_HEALTH));
  // Shows the middle whatever the health is, and tells no controller.
  ShowShare(0.5f);
}

// ---- Health ------------------------------------------------------------------------------------------

Health& HealthBar::OfPlayer() { return GameController::THIS ? GameController::THIS->run.health : own_; }

void HealthBar::SetPlayerHealth(float health) {
  OfPlayer().Set(health);
  Changed();
}

void HealthBar::SetMaxHealth(float maximum) {
  OfPlayer().SetMaximum(maximum);
  UpdateBar();
}

void HealthBar::Increase(int amount) {
  OfPlayer().Increase(amount);
  Changed();
}

void HealthBar::Decrease(float amount) {
  OfPlayer().Decrease(amount);
  Lost();
}

void HealthBar::Decrease(float amount, int floor) {
  OfPlayer().Decrease(amount, floor);
  Lost();
}

// A dead player's bar stays as it was: the end of the song draws it.
void HealthBar::Lost() {
  // onDie goes out before the controller is notified, on each loss that leaves no health.
  OfPlayer().currentHealth > 0 ? UpdateBar() : onDie.Invoke();
  Notify();
}

void HealthBar::RefillFull() { SetPlayerHealth(OfPlayer().MAX_HEALTH); }

void HealthBar::RefillHealth(int percent) {
  Log::Info("REFILL HEALTH");
  // Fractions are dropped: 25 percent of 150 adds 37. The share is of the maximum, not of what is
  // missing.
  Increase(TruncToInt(OfPlayer().MAX_HEALTH * float(percent) / 100));
}

void HealthBar::ResetHealthIncreaseRatio() {
  OfPlayer().healthIncreaseRatio = float(GameConfig::HEALTH_INCREASE_AMOUNT);
}

void HealthBar::Changed() {
  UpdateBar();
  Notify();
}
void HealthBar::Notify() {
  if (GameController::THIS) GameController::THIS->OnUpdateHealthBar();
}

// ---- Picture -----------------------------------------------------------------------------------------

void HealthBar::UpdateBar() {
  ShowShare(OfPlayer().Share());
  const Ref<MapData> map = GameController::THIS ? GameController::THIS->mapData : nullptr;
  // Without a map there are no singers, so only the share and the number are drawn.
  if (!map) return;
  UpdateIcons(map->CurrentMyPlayer(), map->CurrentOpPlayer());
  GameController::THIS->LoadCustomCharacterHealthBar(map->CurrentMyPlayer(), map->CurrentOpPlayer());
}

void HealthBar::ShowShare(float kept) {
  constexpr float kSeconds = 0.5f;
  if (fillImage) {
    // Another hit may come within the half second. The running tween is killed so that two don't
    // pull at the same value, and the new one sets out from where the bar stands.
    Tweens::Kill(fillImage);
    // The fill is the lost side, the slider the kept one: 0.75 kept fills 0.25 and puts the icons
    // at 0.75.
    Tweens::Fill(*fillImage, 1 - kept, kSeconds);
  }
  if (iconSlider) {
    Tweens::Kill(iconSlider);
    Tweens::Float(
        iconSlider, [this] { return iconSlider->Value(); }, [this](float now) { iconSlider->SetValue(now); },
        kept, kSeconds);
  }
  const float health = OfPlayer().currentHealth;
  // The number jumps at once, without a tween. It is cut to a whole one, 7.9 to 7, but 0.4 reads
  // 1, so that a living player never sees 0.
  if (txtHealth) txtHealth->text = std::to_string(health > 0 && health < 1 ? 1 : TruncToInt(health));
}

void HealthBar::UpdateIcons(const Ref<Character>& player, const Ref<Character>& opponent) {
  // Names two fields of Character, the still icon and its frames, so one function can draw either
  // side in any mood.
  struct Mood {
    Ref<Sprite> Character::*icon;
    std::vector<Ref<Sprite>> Character::*frames;
  };
  constexpr Mood kCalm{&Character::icon, &Character::iconAnimated},
      kLosing{&Character::iconDie, &Character::iconDieAnimated},
      kWinning{&Character::iconFull, &Character::iconFullAnimated};
  const auto show = [](const Ref<Character>& character, const Mood& mood, const Ref<Image>& image,
                       const Ref<ImageAnimate>& flipbook) {
    if (!character || !image) return;
    const Ref<Sprite> icon = character.Get()->*mood.icon;
    const auto& frames = character.Get()->*mood.frames;
    // Without a flipbook the still icon is used, and a missing one leaves the picture as it was.
    // With a flipbook only frames count.
    if (!flipbook) {
      if (icon) image->sprite = icon;
    } else if (!frames.empty() && (!flipbook->isPlaying || flipbook->spriteList != frames)) {
      flipbook->UpdateSpriteList(frames);  // not at each hit: it would never get past its first frame
    }
  };
  const float share = OfPlayer().Share();
  // Both bounds belong to the extreme moods. The opponent mirrors the player: at a share of 0.25
  // the player shows the losing icon and the opponent the winning one.
  const bool isLosing = share <= 0.25f, isWinning = share >= 0.75f;
  show(player, isLosing ? kLosing : isWinning ? kWinning : kCalm, myIcon, myIconAnimate);
  show(opponent, isLosing ? kWinning : isWinning ? kLosing : kCalm, opIcon, opIconAnimate);
}
