/*
 * Each load finishes with an empty reference, so a caller must test the result instead of relying
 * on completion.
 */
#include "game/content/ObjectSource.h"

Routine<Ref<Referable>> ResourcesObjectSource::Load() { co_return Ref<Referable>{}; }
Routine<Ref<Referable>> StreamingAssetsObjectSource::Load() { co_return Ref<Referable>{}; }
Routine<Ref<Referable>> UrlBundleObjectSource::Load() { co_return Ref<Referable>{}; }
bool UrlBundleObjectSource::IsCached() const { return false; }
// Does not call Load on any source.
Routine<Ref<Referable>> ObjectLoadChain::LoadRoutine() const { co_return Ref<Referable>{}; }
