/*
 * Asks before the game is quit: yes ends it, no closes the question. Escape is left alone while a
 * text field has the focus or a dropdown is open.
 */
#include "game/menus/popups/ExitGamePopup.h"

#include "engine/app/Engine.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/UiFinder.h"

REGISTER(ExitGamePopup);

void ExitGamePopup::Wake() {
  btnYes->onClick.Add([] { Engine::Quit(); });
  btnNo->onClick.Add([this] { Hide(); });
}

// Whatever lies over the question, like a gift, is answered first.
void ExitGamePopup::Frame() {
  if (!Input::IsKeyDown("escape") || InputField::Focused() || Dropdown::Opened()) return;
  // Shown first, so that the test for a cover is made with the panel in place.
  Show();
  if (UiFinder::CoverOf(*gShow)) Hide();
}

void ExitGamePopup::Show() { gShow->SetActive(true); }
void ExitGamePopup::Hide() { gShow->SetActive(false); }
