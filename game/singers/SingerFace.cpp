#include "game/singers/SingerFace.h"

#include "engine/ui/Image.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/singers/Character.h"

REGISTER(SingerFace);

Routine<> SingerFace::Show() {
  auto loading = SelectedCharacterResource::Instance()->Boyfriend().LoadRoutine();
  const Ref<SceneObject> singer = co_await std::move(loading);
  const auto* character = singer ? singer->Get<Character>() : nullptr;
  if (!character) co_return;
  const Ref<Sprite> face = mood == SingerMood::Glad   ? character->iconFull
                           : mood == SingerMood::Calm ? character->icon
                                                      : character->iconDie;
  if (face) Get<Image>()->sprite = face;
}
