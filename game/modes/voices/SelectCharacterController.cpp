/*
 * Puts the game into character test mode, ends the loading screen and fills the list of
 * characters. The way back leaves the event mode before it loads the mode selection, so that the
 * mode does not carry over into that scene.
 */
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/scene/SceneController.h"
#include "game/modes/voices/ListCharacterController.h"

// The scene in which the player picks a character to try out.
class SelectCharacterController : public SceneController {
 public:
  Ref<ListCharacterController> listCharacterController;

  void Start() override {
    SceneController::Start();
    LevelController::ins->SetGameMode(GameMode::CharacterTest);
    SceneLoading::Instance()->EndLoading();
    listCharacterController->LoadListCharacter();
  }

  void OnBackButtonClick() {
    LevelController::ins->QuitEventMode();
    LoadScene(SCENE_MODE_SELECT());
  }

  FIELDS_OF(SceneController, listCharacterController)
  ACTIONS_OF(SceneController, OnBackButtonClick)
};

REGISTER(SelectCharacterController);
