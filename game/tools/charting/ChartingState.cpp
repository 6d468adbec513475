/*
 * Builds the colour table and the table of default events, connects the controls to their
 * operations, and keeps the undo history, the playback speed and a cycle timer. Start, in the
 * header, leads to Create, which looks up the sprite renderer and then wires the controls; after
 * that each Frame hands the time passed to UpdateChartingState. AddUndoAction, Undo and Redo share
 * undoHistory and undoPosition and keep the position between 0 and the length of the history.
 */
#include "game/tools/charting/ChartingState.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/graphics/SpriteRenderer.h"

REGISTER(ChartingState);

// Every row is a pair, the name at index 0 and the description at index 1. The first row has a
// blank name and stands for no event.
const std::vector<std::vector<std::string>> ChartingState::defaultEvents{
    {"", "No event."},
    {"Stage Spotlight",
     "Only for the song with the spotlight.\n\nValue 1: 0 or 1 for ON or OFF, 2 to target Dad, 3 to target "
     "BF"},
    {"Hey!",
     "Plays the \"Hey!\" animation.\n\nValue 1: BF = only the player's character, GF = only the girlfriend, "
     "anything else = both\nValue 2: how long it lasts; 0.6 s when blank"},
    {"Set GF Speed",
     "Sets how fast the girlfriend bops her head.\n\nValue 1: 1 = normal speed, 2 = 1/2 speed, 4 = 1/4 speed "
     "and so on\n\nIt must be an integer!"},
    {"Stage Glow", "Only for the week with the glowing stage.\n\nValue 1: 0/1/2 = OFF/ON/Reset Gradient"},
    {"Clear Bystanders", "Please leave this one to the songs that have bystanders."},
    {"Add Camera Zoom",
     "Value 1: what is added to the camera's zoom (0.015 when blank)\nValue 2: what is added to that of the "
     "UI (0.03 when blank)"},
    {"BG Crowd Expression", "Only for the stage with the crowd."},
    {"Trigger BG Shades", "Only for the stage with the shades."},
    {"Play Animation",
     "Plays one animation of a character, then goes back to idle.\n\nValue 1: animation name\nValue 2: "
     "character (Dad, BF or GF)"},
    {"Camera Follow Pos",
     "Moves the point that the camera follows.\n\nValue 1: X\nValue 2: Y\n\nThe point stays until an event "
     "comes with both values blank."},
    {"Alt Idle Animation",
     "Adds a suffix to the name of the idle animation.\n\nValue 1: character (Dad, BF or GF)\nValue 2: "
     "suffix, such as -alt; blank for none"},
    {"Screen Shake",
     "Value 1: shake of the camera\nValue 2: shake of the HUD\n\nEach is a duration and an intensity with a "
     "comma between, such as 1, 0.05."},
    {"Change Character", "Value 1: which character (Dad, BF or GF)\nValue 2: name of the new character"},
    {"Change Scroll Speed",
     "Value 1: factor of the scroll speed, 1 when blank\nValue 2: seconds that the change takes"},
    {"Set Property", "Value 1: Variable name\nValue 2: New value"},
    {"Play Sound", "Value 1: name of the sound\nValue 2: volume from 0 to 1, 1 when blank"},
};

ChartingState::ChartingState() {
  // One row for each entry of quantizations, in the same order, so a new step there needs a colour
  // at the same index here. Step 16 is the fourth entry and gets {255, 175, 0}, which becomes
  // about (1, 0.69, 0) with alpha 1.
  constexpr int kColors[][3] = {{223, 0, 0},     {64, 64, 207},   {175, 0, 175}, {255, 175, 0},
                                {255, 255, 255}, {255, 160, 255}, {255, 96, 48}, {0, 207, 207},
                                {0, 207, 0},     {159, 159, 159}, {63, 63, 63}};
  for (const auto& [red, green, blue] : kColors)
    quantColors.push_back({float(red) / 255, float(green) / 255, float(blue) / 255, 1});
}

void ChartingState::Create() {
  spriteView = Get<SpriteRenderer>();
  WireControls();
}

void ChartingState::WireControls() {
  // Forwards whatever the event sends to the member function given: a float from the slider, a
  // bool from a toggle, nothing from a button. The compiler deduces the arguments, so one helper
  // serves all three kinds of control.
  const auto listen = [this](auto& event, auto operation) {
    event.Add(Bind([this, operation](auto... value) { (this->*operation)(value...); }));
  };
  if (playbackSlider) listen(playbackSlider->onChange, &ChartingState::OnPlaybackSliderChanged);
  if (mouseSnapToggle) listen(mouseSnapToggle->onChange, &ChartingState::OnMouseSnapToggleChanged);
  if (ignoreProgressToggle)
    listen(ignoreProgressToggle->onChange, &ChartingState::OnIgnoreProgressToggleChanged);
  if (showLastGridButton) listen(showLastGridButton->onClick, &ChartingState::OnShowLastGridButtonClicked);
  if (showNextGridButton) listen(showNextGridButton->onClick, &ChartingState::OnShowNextGridButtonClicked);
  if (noteTypeLabelsButton)
    listen(noteTypeLabelsButton->onClick, &ChartingState::OnNoteTypeLabelsButtonClicked);
  if (vortexEditorButton) listen(vortexEditorButton->onClick, &ChartingState::OnVortexEditorButtonClicked);
}

void ChartingState::Frame() { UpdateChartingState(Time::delta); }

void ChartingState::UpdateChartingState(float elapsed) {
  cycleTimer += elapsed;
  // With the default of 2 minutes the timer starts again at 120 seconds. It goes back to exactly
  // 0, so what the last frame ran over is dropped.
  if (cycleTimer >= float(cycleMinutes) * 60) cycleTimer = 0;
}

void ChartingState::SetPitch(std::optional<float> rate) {
  // The comparison is negated so that NaN is refused along with negative rates. Zero passes. A
  // refused or absent rate leaves both the old playbackRate and Time::scale as they were.
  if (!rate || !(*rate >= 0)) return;  // time doesn't run backwards
  playbackRate = Time::scale = *rate;
}

void ChartingState::AddUndoAction(UndoActionType action, std::any data) {
  // Cuts off the undone entries before the new one is added, since they would no longer follow
  // from it. With 5 entries and position 3, the last 2 go, the new one becomes the fourth, and the
  // position moves to 4.
  undoHistory.resize(size_t(undoPosition));
  undoHistory.push_back({action, std::move(data)});
  ++undoPosition;
}

void ChartingState::Undo() {
  if (undoPosition > 0) --undoPosition;
}

// The position may equal the size of the history, which means that nothing is undone; Redo stops
// there, as Undo stops at 0.
void ChartingState::Redo() {
  if (undoPosition < int(undoHistory.size())) ++undoPosition;
}

void ChartingState::ShowOutput(const std::string& message, bool isError) {
  isError ? Log::Error("Error: " + message) : Log::Info("Info: " + message);
}
