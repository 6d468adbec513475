#include "game/foundation/scene/SceneController.h"

// Of a scene that needs no controller of its own.
class PlainSceneController : public SceneController {
 public:
  void Start() override {
    SceneController::Start();
    EndLoading();
  }
};

REGISTER(PlainSceneController);
