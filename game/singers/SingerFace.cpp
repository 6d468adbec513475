#include "game/singers/SingerFace.h"

#include "engine/ui/Image.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/singers/CharacterGif.h"

REGISTER(SingerFace);

Routine<> SingerFace::Show() {
  Ref<SceneObject> singer = co_await SelectedCharacterResource::Instance()->Boyfriend().LoadRoutine();
  if (!singer) co_return;
  if (Ref<CharacterGif> gif = singer->Get<CharacterGif>()) {
    gif = Instantiate(gif, Object());
    co_await gif->LoadFaces();
    icons_ = gif->TakeIcons();
    singer = gif->Object();
    DestroyLater(singer.Get());
  }
  const auto* character = singer->Get<Character>();
  if (!character) co_return;
  Ref<Sprite> face = mood == SingerMood::Glad ? character->iconFull : character->iconDie;
  if (mood == SingerMood::Calm || !face) face = character->icon;
  if (face) Get<Image>()->sprite = face;
}
