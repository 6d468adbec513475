#include "game/singers/SingerFace.h"

#include "engine/ui/Image.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/singers/Character.h"

REGISTER(SingerFace);

Routine<> SingerFace::Show() {
  const Ref<SceneObject> singer = co_await SelectedCharacterResource::Instance()->Boyfriend().LoadRoutine();
  const auto* character = singer ? singer->Get<Character>() : nullptr;
  if (!character) co_return;
  const Ref<Sprite> face = mood == SingerMood::Glad   ? character->iconFull
                           : mood == SingerMood::Calm ? character->icon
                                                      : character->iconDie;
  if (face) Get<Image>()->sprite = face;
}
