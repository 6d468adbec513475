#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/foundation/scene/SceneController.h"

// Of a scene that needs no controller of its own.
class PlainSceneController : public SceneController {
 public:
  void Start() override {
    SceneController::Start();
    SceneLoading::Instance()->EndLoading();
    SceneLoadingIcon::Instance()->EndLoading();
  }
};

REGISTER(PlainSceneController);
