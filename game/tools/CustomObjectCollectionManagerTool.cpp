/*
 * Makes a PNG picture of each health bar skin in a collection. MakeListHealthBarAvatar makes the
 * folder and starts a routine that loads the skins one after another, sets each up under this
 * object, waits, captures it and removes it again. The HUD container is hidden during the run and
 * shown at the end.
 */
#include "game/tools/CustomObjectCollectionManagerTool.h"

#include "engine/core/Log.h"
#include "engine/graphics/Capture.h"
#include "engine/storage/Files.h"
#include "engine/ui/UiRect.h"
#include "game/catalogue/skins/SkinCollection.h"
#include "game/foundation/widgets/ShowAnimation.h"
#include "game/hud/bars/HealthBar.h"

REGISTER(CustomObjectCollectionManagerTool);

RoutineHandle<> CustomObjectCollectionManagerTool::MakeListHealthBarAvatar() {
  const std::string folder = "assets/healthbars/avatars/";
  Files::MakeFolder(folder);
  return StartRoutine(MakeAvatarsRoutine(listHealthBars, folder));
}

Routine<> CustomObjectCollectionManagerTool::MakeAvatarsRoutine(Ref<CustomObjectCollection> collection,
                                                                std::string subFolder) {
  constexpr float kUntilAtRest = 0.6f;
  if (hudContainer) hudContainer->SetActive(false);
  // Goes over a copy, because the loop waits across many frames and the collection could change in
  // that time.
  for (const Ref<CustomObjectResource>& skin : std::vector(collection->collection)) {
    Log::Info("Start make avatar for object :: " + skin->id);
    const Ref<SceneObject> original = co_await skin->Load();
    // A skin that does not load is left out, and the run goes on with the next.
    if (!original) continue;
    const Ref<SceneObject> bar = Instantiate(original, Object());
    // Taken off before scale and position are set, so that it cannot move the bar away from them
    // during the wait.
    if (auto* coming = bar->Get<ShowAnimation>()) DestroyNow(coming);
    bar->SetLocalScale(1);
    bar->SetLocalPosition({});
    bar->SetActive(true);
    if (auto* health = bar->Get<HealthBar>()) health->Init();
    co_await Seconds(kUntilAtRest);
    co_await Capture(bar, subFolder + skin->id + ".png", 900, 340);
    Log::Info("Make avatar for " + skin->id + " COMPLETED!");
    // Destroyed at once, so that it is gone before the next bar is set up in the same spot.
    DestroyNow(bar.Get());
  }
  if (hudContainer) hudContainer->SetActive(true);
}

Routine<> CustomObjectCollectionManagerTool::Capture(Ref<SceneObject> target, std::string savePath, int w,
                                                     int h) {
  // Waits until the frame has been drawn, since the picture is taken from the screen.
  co_await EndOfFrame();
  const Vec2 middle = UiRect::Of(*target).ScreenRect().Center();
  // 900 by 340 gives 450 and 170 to each side of the middle. Halves are whole numbers, so a width
  // of 901 would also give a picture 900 wide.
  const int halfWidth = w / 2, halfHeight = h / 2;
  CaptureScreenTo(savePath, {middle.x - float(halfWidth), middle.y - float(halfHeight), 2.f * halfWidth,
                             2.f * halfHeight});
}
