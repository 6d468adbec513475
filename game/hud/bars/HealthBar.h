#pragma once
// The bar on which the two sides push each other back: it shows the player's health in the song.

#include <optional>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/catalogue/characters/Skills.h"
#include "game/play/rules/Health.h"

class Character;
class Image;
class ImageAnimate;
class MapData;
class Slider;
class Text;

class HealthBar : public Component, public IHealingSkillObject {
 public:
  Event<> onDie;

  Ref<Image> fillImage;    // the share that is lost
  Ref<Slider> iconSlider;  // the icons ride on its handle
  Ref<Image> myIcon, opIcon;
  Ref<ImageAnimate> myIconAnimate, opIconAnimate;
  Ref<Text> txtHealth;
  Ref<Image> myHealthImage, opHealthImage;          // the two halves …
  std::optional<Color> myDrawnColor, opDrawnColor;  // … as drawn, while they have the colour of a singer
  Ref<SceneObject> timeBarTransformPosition;        // where the song's time bar belongs
  Vec3 timeBarPosition;

  void Wake() override;
  void Start() override;

  void Reset(MapData& map);  // for a song
  void Init();               // to look at, without a song
  // That of the running song; without one, its own.
  Health& OfPlayer();
  void SetPlayerHealth(float health);
  void SetMaxHealth(float maximum);
  virtual void Increase(int amount);
  virtual void Decrease(float amount);
  virtual void Decrease(float amount, int floor);  // not below, unless it is already
  void RefillFull();
  void RefillHealth(int percent) override;
  void ChangeHealthIncreaseRatio(float ratio) { OfPlayer().healthIncreaseRatio = ratio; }
  void ResetHealthIncreaseRatio();
  virtual void UpdateBar();

  FIELDS(onDie, fillImage, iconSlider, myIcon, opIcon, myIconAnimate, opIconAnimate, txtHealth, myHealthImage,
         opHealthImage, timeBarTransformPosition)

 protected:
  void ShowShare(float kept);

 private:
  void TakeFlipbooks();
  void Lost();
  void Changed();
  void Notify();
  void UpdateIcons(const Ref<Character>& player, const Ref<Character>& opponent);

  Health own_;
};
