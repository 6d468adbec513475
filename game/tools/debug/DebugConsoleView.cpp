/*
 * Shows the list of registered commands and passes the typed line to DebugConsole.
 * DebugConsoleButton asks for the shared instance and opens it; Open then builds the list anew, so
 * commands registered since the last time appear too. Return and the Run action both end in Run,
 * which ignores an empty line.
 */
#include "engine/app/DebugConsole.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/foundation/overlay/Overlay.h"
#include "game/save/SaveStore.h"

// Where testers type commands. It lies above all scenes, and opens in debug mode only.
class DebugConsoleView : public Overlay<DebugConsoleView> {
 public:
  static constexpr char kTemplate[] = "Prefabs/DebugConsole";

  Ref<InputField> line;
  Ref<Text> commands;

  void Open() {
    if (!SaveStore::isDebugMode) return;
    Object()->SetActive(true);
    std::string all;
    for (const DebugConsole::Command& command : DebugConsole::Commands())
      all += "<color=#ffb62e>" + command.word + "</color> " + command.description + "   ";
    commands->text = all;
  }
  void Run() {
    if (line->Value().empty()) return;
    DebugConsole::Run(line->Value());
    // Cleared after the command has run, so pressing return again finds an empty line and does not
    // repeat it.
    line->SetValue("");
  }
  void Frame() override {
    if (Input::IsKeyDown("return")) Run();
  }

  FIELDS(line, commands)
  ACTIONS(Run)
};

// On what opens it.
class DebugConsoleButton : public Component {
 public:
  void OpenConsole() {
    if (auto* console = DebugConsoleView::Instance()) console->Open();
  }

  ACTIONS(OpenConsole)
};

REGISTER(DebugConsoleView);
REGISTER(DebugConsoleButton);
