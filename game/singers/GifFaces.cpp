/*
 * Turns one or two picture files into the calm, losing and winning faces of a singer; Load fetches
 * the files first, while Read takes them as they are.
 */
#include "game/singers/GifFaces.h"

#include <algorithm>

#include "game/catalogue/characters/CharacterGifData.h"
#include "game/foundation/image/GuestPicture.h"

using FacesPtr = std::shared_ptr<const GifFaces>;

Routine<FacesPtr> GifFaces::Load(CharacterGifData record) {
  const std::string all = co_await CharacterGifData::Fetch(record.health_icon_url);
  const std::string losing = co_await CharacterGifData::Fetch(record.health_icon_die_url);
  co_return co_await Read(all, losing);
}

Routine<FacesPtr> GifFaces::Read(std::string all, std::string losing) {
  const auto faces = std::make_shared<GifFaces>();
  std::unique_ptr<TextureSprite> image;
  if (!all.empty()) {
    image = co_await GuestPicture::Read(all);
    if (!image) faces->broken.push_back(all);
  }
  if (image) {
    const Ref<Texture> texture = image->texture;
    // The shape tells how many faces there are: 450 by 150 holds three, 300 by 150 two, and
    // anything narrower than its height still counts as one.
    const int count = std::clamp(texture->Width() / texture->Height(), 1, 3);
    const int width = texture->Width() / count;
    const auto cut = [&](int place) {
      const Rect part{float(place * width), 0, float(width), float(texture->Height())};
      Sprite* face = Sprite::Make(texture, part, {0.5f, 0.5f}, image->pixelsPerUnit);
      faces->pictures.emplace_back(face);
      return face;
    };
    faces->calm = faces->losing = faces->winning = cut(0);
    if (count > 1) faces->losing = cut(1);
    if (count > 2) faces->winning = cut(2);
    // The faces are cut from this picture's texture, so it is kept along with them. The move
    // leaves image empty, and the check further down then speaks for the second file alone.
    faces->pictures.push_back(std::move(image));
  }
  if (!losing.empty()) {
    image = co_await GuestPicture::Read(losing);
    if (!image) faces->broken.push_back(losing);
  }
  if (image) {
    faces->losing = image.get();
    faces->pictures.push_back(std::move(image));
  }
  co_return faces;
}
