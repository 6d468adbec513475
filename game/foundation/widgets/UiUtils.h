#pragma once

class Image;

namespace UiUtils {

// As high as its picture is at the width that the element has.
void FitImageHeightToSprite(Image& image);

}  // namespace UiUtils
