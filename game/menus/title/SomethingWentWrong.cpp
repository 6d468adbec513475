/*
 * Shows a message by setting its text before the panel is switched on; hiding leaves the text in
 * place.
 */
#include "game/menus/title/SomethingWentWrong.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

REGISTER(SomethingWentWrong);

void SomethingWentWrong::ShowWarning(std::string message) {
  txtContent->text = std::move(message);
  Object()->SetActive(true);
}
void SomethingWentWrong::Hide() { Object()->SetActive(false); }
