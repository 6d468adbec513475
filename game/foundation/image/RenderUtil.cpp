/*
 * Draws scene objects into textures and makes sprites out of picture files. For a drawing, the
 * bounds of the object's sprites are joined, and a camera made just for this is set at their
 * center, draws the object and is destroyed. The textures and sprites are returned as plain
 * pointers, which the caller has to free.
 */
#include "game/foundation/image/RenderUtil.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"

Rect RenderUtil::GetSpriteBounds(const SceneObject& object) {
  // Starts as a point at the object's position, which is also the answer when it has no sprites.
  Rect bounds{object.Position().x, object.Position().y, 0, 0};
  for (const SpriteRenderer* sprite : object.GetAllInChildren<SpriteRenderer>())
    bounds = bounds.Union(sprite->WorldBounds());
  return bounds;
}

Texture* RenderUtil::RenderToTexture(const SceneObject& object, int width, int height) {
  const Rect bounds = GetSpriteBounds(object);
  const Vec2 center = bounds.Center();
  SceneObject* stand = SceneObject::Make("Portrait camera");
  stand->SetPosition({center.x, center.y, 0});
  auto* camera = stand->Add<Camera>();
  // Half of the longer side, so bounds of 4 by 6 give 3. Taking the longer one keeps a wide object
  // from being cut off in a square picture.
  camera->size = std::max(bounds.width, bounds.height) / 2;
  camera->background = {0, 0, 0, 0};
  Texture* picture = Texture::Make(width, height);
  camera->RenderTo(picture, &object);
  DestroyNow(stand);
  return picture;
}

Texture* RenderUtil::RenderToPng(const SceneObject& object, int width, int height, const std::string& file) {
  Texture* picture = RenderToTexture(object, width, height);
  // The picture is returned even if it couldn't be saved; only the message depends on that.
  if (picture->SavePng(file)) Log::Info("Avatar saved at: " + file);
  return picture;
}

TextureSprite* RenderUtil::LoadSprite(const std::string& file) {
  const auto bytes = Files::Read(file);
  if (bytes) return DecodeSprite(*bytes);
  Log::Error(file + ": there is no such picture");
  return nullptr;
}

TextureSprite* RenderUtil::DecodeSprite(const std::string& bytes) {
  std::unique_ptr<Texture> texture(Texture::FromBytes(bytes.data(), bytes.size()));
  if (!texture) return nullptr;
  auto* sprite = new TextureSprite;
  sprite->Own(std::move(texture));
  return sprite;
}
