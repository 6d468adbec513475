/*
 * Loads the chosen boyfriend's object and, if it holds a Character, puts one of its three icons on
 * the Image of this object, by mood.
 */
#include "game/singers/SingerFace.h"

#include "engine/ui/Image.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/singers/CharacterGif.h"

REGISTER(SingerFace);

Routine<> SingerFace::Show() {
  const Ref<SceneObject> singer = co_await SelectedCharacterResource::Instance()->Boyfriend().LoadRoutine();
  const auto* character = singer ? singer->Get<Character>() : nullptr;
  if (!character) co_return;
  Ref<Sprite> calm = character->icon, losing = character->iconDie, winning = character->iconFull;
  if (const auto* gif = dynamic_cast<const CharacterGif*>(character)) {
    faces_ = co_await GifFaces::Load(gif->characterData);
    if (faces_->calm) calm = faces_->calm;
    losing = faces_->losing;
    winning = faces_->winning;
  }
  Ref<Sprite> face = mood == SingerMood::Glad ? winning : losing;
  // A missing glad or beaten face falls back to the calm one; without that too, the image keeps
  // its sprite.
  if (mood == SingerMood::Calm || !face) face = calm;
  if (face) Get<Image>()->sprite = face;
}
