/*
 * Loads PNG and JPEG files as textures or sprites, and tells which part of a texture a sprite
 * shows. Loading reads just the size; the pixels are made when the texture asks its source for
 * them. A sprite from a file owns its texture, while one from Sprite::Make merely refers to it. A
 * sheet turns its parts into sprites once it is loaded, and deletes them with itself.
 */
#include "engine/graphics/Sprite.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"

namespace {

// Decoded when first drawn.
Texture* MakeTexture(const std::string& path, std::string_view extension, std::string bytes) {
  std::string error;
  const std::optional<ImageSize> size = ReadImageSize(bytes, error);
  const std::string file = path + "." + std::string(extension);
  if (!size) {
    Log::Error(file + ": " + error);
    return nullptr;
  }
  // The file's bytes are shared, since a std::function may be copied, and they stay for as long as
  // it does: after a release of memory the picture is decoded from them again.
  return Texture::Make(size->width, size->height,
                       [file, bytes = std::make_shared<const std::string>(std::move(bytes))] {
                         std::string error;
                         std::optional<Bitmap> image = DecodeImage(*bytes, error);
                         if (!image) Log::Error(file + ": " + error);
                         // No pixels: the texture fills them up to its size with zeros, and so is
                         // transparent.
                         return std::move(image).value_or(Bitmap{});
                       });
}

Asset* LoadTexture(const std::string& path, std::string_view extension, std::string bytes) {
  return MakeTexture(path, extension, std::move(bytes));
}

Asset* LoadSprite(const std::string& path, std::string_view extension, std::string bytes) {
  std::unique_ptr<Texture> texture(MakeTexture(path, extension, std::move(bytes)));
  if (!texture) return nullptr;
  auto* sprite = new TextureSprite;
  sprite->Own(std::move(texture));
  return sprite;
}

AssetLoader textures(ClassOf<Texture>(), {"png", "jpg"}, &LoadTexture);
AssetLoader sprites(ClassOf<Sprite>(), {"png", "jpg"}, &LoadSprite);
REGISTER(TextureSprite);
REGISTER_FOR_PACKS(SpriteSheet);

}  // namespace

Sprite* Sprite::Make(Ref<Texture> texture, Rect part, Vec2 pivot, float pixelsPerUnit) {
  auto* sprite = new TextureSprite;
  sprite->texture = texture;
  sprite->part = part;
  sprite->pivot = pivot;
  sprite->pixelsPerUnit = pixelsPerUnit;
  return sprite;
}

// ---- Parts of textures -------------------------------------------------------------------------------

Vec2 TextureSprite::Size() const {
  // An empty part stands for the whole texture, as it does in At.
  if (part.width > 0 && part.height > 0) return part.Size();
  return texture ? Vec2{float(texture->Width()), float(texture->Height())} : Vec2{};
}

Sprite::Picture TextureSprite::At(float) const {
  if (!texture || part.width <= 0 || part.height <= 0) return {texture.Get(), {0, 0, 1, 1}};
  const float width = float(texture->Width()), height = float(texture->Height());
  // From pixels to shares of the picture: x 64 and width 32 in a texture 128 wide become 0.5 and
  // 0.25.
  return {texture.Get(), {part.x / width, part.y / height, part.width / width, part.height / height}};
}

void TextureSprite::ReleaseMemory() {
  // Only its own texture: one that it merely refers to may be in use elsewhere.
  if (own_) own_->ReleaseMemory();
}

void TextureSprite::Decode() {
  // Makes the pixels ahead, so that the first drawing just has to upload them. Does nothing when
  // they are there already.
  if (own_ && own_->WaitsForSource()) own_->Take(own_->Maker()());
}

void TextureSprite::Own(std::unique_ptr<Texture> newTexture) {
  own_ = std::move(newTexture);
  texture = own_.get();
}

// ---- Sheets ------------------------------------------------------------------------------------------

SpriteSheet::~SpriteSheet() {
  for (const Ref<Sprite>& sprite : sprites_) delete sprite.Get();
}

void SpriteSheet::Loaded() {
  for (const Part& part : parts) {
    Sprite* sprite = Sprite::Make(texture, part.part, part.pivot, pixelsPerUnit);
    sprite->name = part.name;
    sprite->path = path + "#" + part.name;
    sprite->border = part.border;
    sprites_.push_back(sprite);
  }
}

Asset* SpriteSheet::Inner(std::string_view name) const { return Find(name); }

Sprite* SpriteSheet::Find(std::string_view name) const {
  // Of several parts with the same name, the first is found.
  for (const Ref<Sprite>& sprite : sprites_)
    if (sprite && sprite->name == name) return sprite.Get();
  return nullptr;
}
