#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/foundation/scene/SceneController.h"

// Of scenes for people who make things for the game: they are there at once.
class ToolSceneController : public SceneController {
 public:
  void Start() override {
    SceneController::Start();
    SceneLoading::Instance()->EndLoading();
    SceneLoadingIcon::Instance()->EndLoading();
  }
};

REGISTER(ToolSceneController);
