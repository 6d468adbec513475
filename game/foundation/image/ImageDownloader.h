#pragma once

#include <string>

#include "engine/core/Routine.h"

class TextureSprite;

namespace ImageDownloader {

// A picture from the web; none, with the reason in the log, when it can't be had. With a file it is kept
// there, and from then on, if allowed, taken from there.
Routine<Ref<TextureSprite>> DownloadImageCor(std::string imageUrl, std::string localFilePath,
                                             bool allowCache = true);

}  // namespace ImageDownloader
