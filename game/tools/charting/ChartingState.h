/*
 * Keeps the editor's state in public members with ready defaults and joins the controls to the
 * operations. Start runs Create, Create runs WireControls, and from then on an event of a wired
 * control reaches the On... method that takes its value. The constructor adds the colours, which
 * depend on the order of the quantizations. Methods with an empty body can be called without
 * changing any state, and giving one a body needs no change to the wiring.
 */
#pragma once
// What the chart editor remembers: its grid, the events it offers, the history of changes, what is selected.
// The editing itself is not there yet: its operations stand at the end, named and without effect.

#include <any>
#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/tools/charting/MusicBeatState.h"

class SpriteRenderer;

NAMED_ENUM(EditorTheme, LIGHT, DARK, DEFAULT, CLASSIC)
NAMED_ENUM(WaveformTrack, INST, PLAYER, OPPONENT)
enum class UndoActionType { ADD_NOTE, DELETE_NOTE, MOVE_NOTE, SELECT_NOTE };

// One step of the history. Data can hold any type, so whoever reads it must ask std::any for
// exactly the type that was stored with that Action.
struct UndoStruct {
  UndoActionType Action;
  std::any Data;
};

// These types have no members yet; they let the signatures below name what they take and return.
struct EditorSubState {};
struct WaveformSound {};
struct ChartFile {};
struct EditorNote {};
struct EditorEvent {};
struct EditorAuxData {};
struct CharacterFile {};

class ChartingState : public MusicBeatState {
 public:
  using Waveform = std::vector<std::vector<std::vector<float>>>;  // by track, channel and sample

  // Two players with 4 columns each make 8 note columns, as many as keysArray has entries.
  static constexpr int GRID_COLUMNS_PER_PLAYER = 4;
  static constexpr int GRID_PLAYERS = 2;
  static constexpr float GRID_SIZE = 40;
  static constexpr bool SHOW_EVENT_COLUMN = true;
  // Stored as character codes, so '1' to '8' are 49 to 56 and not the numbers 1 to 8.
  static constexpr std::array<int, 8> keysArray{'1', '2', '3', '4', '5', '6', '7', '8'};
  static const std::vector<std::vector<std::string>> defaultEvents;  // name and description

  // ---- Notes snap to such parts of a section, each in its colour ----
  std::vector<int> quantizations{4, 8, 12, 16, 20, 24, 32, 48, 64, 96, 192};
  // Runs parallel to quantizations: the same index gives a step and its colour. It is empty until
  // the constructor body has run.
  std::vector<Color> quantColors;
  // A value out of quantizations, not an index into it; 16 stands at index 3.
  int CurQuant = 16;

  std::vector<std::vector<std::string>> eventsList;
  std::vector<std::string> noteTypes;
  EditorTheme editorTheme = EditorTheme::DEFAULT;
  WaveformTrack waveformTrack = WaveformTrack::INST;
  // Entries from undoPosition on are those undone. They stay until AddUndoAction cuts them off,
  // which is what lets Redo step forward again.
  std::vector<UndoStruct> undoHistory;
  // Always from 0 to undoHistory.size(): 0 when everything is undone, the size when nothing is.
  // After three additions and one Undo it is 2.
  int undoPosition = 0;  // behind the last change that isn't undone
  // SetPitch writes this together with Time::scale; setting it directly would let the two drift
  // apart.
  float playbackRate = 1;
  // Counts up from 0 and returns to 0 once it reaches cycleMinutes times 60.
  float cycleTimer = 0;  // seconds
  int cycleMinutes = 2;
  bool songComplete = false;
  std::vector<EditorNote> selectedNotes;
  // Starts with two tracks of two channels, each holding a single zero sample, so an index of 0 is
  // valid at every level before a waveform is loaded.
  Waveform wavData{{{0}, {0}}, {{0}, {0}}};
  EditorAuxData auxData;
  // Looked up in Create, so it is not set before Start.
  Ref<SpriteRenderer> spriteView;

  // ---- Controls: each may be missing ----
  Ref<Slider> playbackSlider;
  // WireControls tests each control that it connects, so a layout may leave it out; other code
  // that uses one has to make the same test.
  Ref<Toggle> mouseSnapToggle, ignoreProgressToggle;
  Ref<InputField> hitsoundPlayerInput, hitsoundOpponentInput, metronomeInput;
  Ref<InputField> instVolumeInput, playerVolumeInput, opponentVolumeInput;
  Ref<Toggle> instMuteToggle, playerMuteToggle, opponentMuteToggle;
  Ref<Dropdown> gameOverCharDropDown;
  Ref<InputField> gameOverSndInputText, gameOverLoopInputText, gameOverRetryInputText;
  Ref<Toggle> noRGBToggle;
  Ref<InputField> noteTextureInputText, noteSplashesInputText;
  Ref<Dropdown> eventDropDown;
  Ref<InputField> value1InputText, value2InputText;
  Ref<Text> selectedEventText, eventDescriptionText;
  Ref<InputField> susLengthInput, strumTimeInput;
  Ref<Dropdown> noteTypeDropDown;
  Ref<Toggle> mustHitToggle, gfSectionToggle, altAnimSectionToggle, changeBpmToggle;
  Ref<InputField> changeBpmInput, beatsPerSecInput;
  Ref<Dropdown> stageDropDown, playerDropDown, opponentDropDown, girlfriendDropDown;
  Ref<InputField> songNameInputText, bpmInput, scrollSpeedInput, audioOffsetInput;
  Ref<Toggle> allowVocalsToggle;
  // These four send no value when clicked, so their handlers take no parameters.
  Ref<Button> showLastGridButton, showNextGridButton, noteTypeLabelsButton, vortexEditorButton;

  ChartingState();
  void Start() override { Create(); }
  void Frame() override;
  void Create();
  void WireControls();

  void UpdateChartingState(float elapsed);
  // Without an argument, the call changes nothing: an absent rate means keeping the present one,
  // not going back to 1.
  void SetPitch(std::optional<float> rate = {});             // speed of the song and everything else
  // The data is taken by value and moved into the history, so the caller may move it in as well.
  void AddUndoAction(UndoActionType action, std::any data);  // what was undone is forgotten
  void Undo();
  void Redo();
  // Empties the selection but leaves the undo history alone.
  void ResetSelectedNotes() { selectedNotes.clear(); }
  void ShowOutput(const std::string& message, bool isError);
  void OnSongComplete() { songComplete = true; }

  // ---- Without effect ----
  float GetMinNoteTime(int) const { return 0; }
  float GetMaxNoteTime(int) const { return 0; }
  // The result has no tracks at all, unlike the initial wavData, so its size has to be checked
  // before it is indexed.
  Waveform WaveformData(const WaveformSound&, const std::string&, float, float, float, const Waveform&,
                        float) {
    return {};
  }
  std::vector<std::string> LoadFileList(const std::string&, const std::string&,
                                        const std::vector<std::string>&) {
    return {};
  }
  CharacterFile LoadCharacterFile(const std::string&) { return {}; }

  void AddChartingTab() {}
  void AddDataTab() {}
  void AddEditTab() {}
  void AddEventsTab() {}
  void AddFileTab() {}
  void AddNoteTab() {}
  void AddSectionTab() {}
  void AddSongTab() {}
  void AddViewTab() {}

  // The parameter has to accept what the control's event sends, because WireControls passes it on
  // unchanged; a handler with another number of parameters would not compile there.
  void OnPlaybackSliderChanged(float) {}
  void OnMouseSnapToggleChanged(bool) {}
  void OnIgnoreProgressToggleChanged(bool) {}
  void OnShowLastGridButtonClicked() {}
  void OnShowNextGridButtonClicked() {}
  void OnNoteTypeLabelsButtonClicked() {}
  void OnVortexEditorButtonClicked() {}
  // Virtual, so a derived editor can handle named events with a payload of any type.
  virtual void UIEvent(const std::string&, const std::any&) {}

  void CreateGrids() {}
  void UpdateGridVisibility() {}
  void UpdateUpperBoxBg() {}
  void UpdateHeads() {}
  void UpdateScrollY() {}
  void UpdateWaveform() {}
  void UpdateSelectionBox() {}
  void UpdateSelectedEventText() {}

  // The optional argument tells "not given" from 0, which is a valid number in its own right.
  void CreateNote(const std::any&, std::optional<int> = {}) {}
  void CreateEvent(const std::any&) {}
  void OnSelectNote() {}
  void MoveSelectedNotes(int, float) {}
  void StopMovingNotes() {}
  void PositionNoteXByData(EditorNote&, std::optional<int> = {}) {}
  void PositionNoteYOnTime(EditorNote&, int) {}
  void AdaptNotesToNewTimes(const std::vector<float>&) {}
  void MakeNoteDataCopy(const std::vector<std::any>&, int) {}
  void PasteCopiedNotesToSection() {}
  void UpdateNotesRGB() {}
  void ReloadNotes() {}
  void SoftReloadNotes() {}
  void ReloadNotesDropdowns() {}
  void ActionPushNotes(const std::vector<EditorNote>&, const std::vector<EditorEvent>&) {}
  void ActionRemoveNotes(const std::vector<EditorNote>&, const std::vector<EditorEvent>&) {}
  void ActionReplaceNotes(const EditorNote&, const EditorNote&) {}

  void OpenNewChart() {}
  void LoadChart(const ChartFile&) {}
  void OnChartLoaded() {}
  void LoadSection(std::optional<int> = {}) {}
  void PrepareReload() {}
  void UpdateChartData() {}
  void UpdateJsonData() {}
  void SaveChart() {}
  // The callback is taken by value and is not called here, so nothing that depends on it happens.
  void OverwriteCheck(const std::string&, const std::string&, const std::string&, std::function<void()>,
                      bool) {}

  void LoadMusic() {}
  void SetSongPlaying() {}
  void UpdateAudioVolume() {}
  void OpenSubState(const EditorSubState&) {}
  void CloseSubState() {}
  void OpenEditorPlayState() {}
  void GoToPlayState() {}
  void Destroy() override {}

  // Names the controls and no others: state such as the history, the quantizations and the
  // selection is left out.
  FIELDS(playbackSlider, mouseSnapToggle, ignoreProgressToggle, hitsoundPlayerInput, hitsoundOpponentInput,
         metronomeInput, instVolumeInput, playerVolumeInput, opponentVolumeInput, instMuteToggle,
         playerMuteToggle, opponentMuteToggle, gameOverCharDropDown, gameOverSndInputText,
         gameOverLoopInputText, gameOverRetryInputText, noRGBToggle, noteTextureInputText,
         noteSplashesInputText, eventDropDown, value1InputText, value2InputText, selectedEventText,
         eventDescriptionText, susLengthInput, strumTimeInput, noteTypeDropDown, mustHitToggle,
         gfSectionToggle, altAnimSectionToggle, changeBpmToggle, changeBpmInput, beatsPerSecInput,
         stageDropDown, playerDropDown, opponentDropDown, girlfriendDropDown, songNameInputText, bpmInput,
         scrollSpeedInput, audioOffsetInput, allowVocalsToggle, showLastGridButton, showNextGridButton,
         noteTypeLabelsButton, vortexEditorButton)
};
