/*
 * Keeps a dish's state in two active flags, the lid's and the food's, which the queries in the
 * header read. Clicks are passed on to whoever set the callback.
 */
#include "game/modes/food/Disk.h"

#include "engine/graphics/SpriteRenderer.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER(Disk);

void Disk::Wake() { foodRestPosition = sprFood->Object()->LocalPosition(); }

bool Disk::hasFood() const { return sprFood->Object()->IsActiveSelf(); }

void Disk::OnClick() {
  if (onClick) onClick(this);
}

void Disk::OpenAnim() {
  diskUp->SetActive(false);
  AudioManager2::Instance()->PlaySFX("confirmMenu");
}

void Disk::ShowFood() {
  if (food) sprFood->sprite = food->foodImage;
  sprFood->Object()->SetActive(true);
  foodRestPosition = sprFood->Object()->LocalPosition();
}

void Disk::Close() {
  diskUp->SetActive(true);
  sprFood->Object()->SetActive(false);
  // Eating moves the sprite to the mouth, so it goes back for the next serving.
  sprFood->Object()->SetLocalPosition(foodRestPosition);
}
