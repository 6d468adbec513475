#pragma once
// Pictures of scene objects, and sprites out of picture files.

#include <string>

#include "engine/core/Math.h"

class SceneObject;
class Texture;
class TextureSprite;

namespace RenderUtil {

// Around all sprites of the object that show.
Rect GetSpriteBounds(const SceneObject& object);
// The object alone, as large as it fits, on nothing.
Texture* RenderToTexture(const SceneObject& object, int width, int height);
Texture* RenderToPng(const SceneObject& object, int width, int height, const std::string& file);

// A PNG or JPEG from outside the game's content. None, with the reason in the log, if it can't be read.
TextureSprite* LoadSprite(const std::string& file);
TextureSprite* DecodeSprite(const std::string& bytes);

}  // namespace RenderUtil
