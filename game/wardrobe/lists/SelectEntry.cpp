/*
 * Holds the rules that lists share for their entries: how one is made from a character, how a
 * search finds it, what it costs and which buttons it gets. None of it changes any state, so the
 * results depend only on the entry, the arguments and GameConfig.
 */
#include "game/wardrobe/lists/SelectEntry.h"

#include <algorithm>

#include "engine/core/Unicode.h"
#include "engine/graphics/Sprite.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/CharacterResource.h"

SelectEntry SelectEntry::Of(const Ref<CharacterResource>& resource) {
  return {.id = resource->id,
          .name = resource->GetDisplayName(),
          .sprite = resource->Icon(),
          .coin = resource->coin,
          .canUnlockByAds = resource->canUnlockByAds,
          .resource = resource};
}

// The entry's own sprite wins. Without one the resource is asked each time, so an icon that is
// loaded after the entry was made still shows up.
Ref<Sprite> SelectEntry::Picture() const { return sprite || !resource ? sprite : resource->Icon(); }

// The search text must already be in lower case, as only the entry's texts are converted here. An
// empty search matches every entry.
bool SelectEntry::Matches(const std::string& lowerCaseSearch) const {
  for (const std::string* text : {&name, &by, &id})
    if (ToLower(*text).find(lowerCaseSearch) != std::string::npos) return true;
  return false;
}

// Every few characters one costs coins, more and more; an ad unlocks those between.
int CharacterPrice(int place, bool canUnlockByAds) {
  const int step = GameConfig::NUM_CHARACTER_BEFORE_CHARACTER_MUST_UNLOCK_BY_COIN;
  const bool isForCoins =
      GameConfig::IS_COIN_SYSTEM_ENABLED > 0 && canUnlockByAds && step > 0 && place > 0 && place % step == 0;
  if (!isForCoins) return 0;
  // With a step of 5, a first price of 100 and an increase of 50, place 5 costs 100, place 10
  // costs 150 and place 15 costs 200. Places between them, and place 0, cost nothing.
  const int price = GameConfig::NUM_COIN_UNLOCK_CHARACTER_DEFAULT +
                    GameConfig::NUM_COIN_INCREASE_FOR_EACH_CHARACTER_NEED_UNLOCK * (place - step) / step;
  const int most = GameConfig::MAX_COIN_NEED_TO_UNLOCK_CHARACTER;
  // A maximum below 1 means that there is no limit.
  return most < 1 ? price : std::min(price, most);
}

// At most one button is set. Coins go before ads, and ads before the event; something unlocked
// gets only the use button, and not even that while it is in use.
SelectButtons SelectButtons::For(const SelectEntry& entry, bool isUnlocked, bool isInUse) {
  if (isUnlocked) return {.use = !isInUse};
  return {.coin = entry.coin > 0,
          .ads = entry.coin < 1 && entry.canUnlockByAds,
          .event = entry.coin < 1 && !entry.canUnlockByAds && entry.resource && entry.resource->isEventPrize};
}
