/*
 * Spreads the decimal digits of a number over a row of images, beginning with the first, and
 * switches off those that are left.
 */
#include "game/foundation/widgets/NumberSprite.h"

#include "engine/assets/PackClasses.h"
#include "engine/ui/Image.h"
#include "game/basis/DebugLog.h"

REGISTER_FOR_PACKS(NumberSprite);

void NumberSprite::SetNumber(int number) {
  if (numberImages.empty()) return DebugLog::LogError("NumberSprite: numberImages is empty");
  if (numberSprites.empty()) return DebugLog::LogError("NumberSprite: numberSprites is empty");
  std::string digits = number > 0 ? std::to_string(number) : "";
  // With three images, 1234 becomes 999.
  if (digits.size() > numberImages.size()) digits.assign(numberImages.size(), '9');
  for (size_t i = 0; i < numberImages.size(); ++i) {
    // An index past the sprites means that there is no digit here, and hides the image. A digit
    // without a sprite of its own is hidden the same way.
    const size_t digit = i < digits.size() ? digits[i] - '0' : numberSprites.size();
    numberImages[i]->Object()->SetActive(digit < numberSprites.size());
    if (digit < numberSprites.size()) numberImages[i]->sprite = numberSprites[digit];
  }
}
