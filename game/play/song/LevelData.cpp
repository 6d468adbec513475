/*
 * Turns chart text into the notes that are played. Both Init methods choose a source and set
 * mapData, then hand the text to Read, which parses it, fills the Chart base, copies the original
 * notes into boxes and ends with ProcessData. ProcessData adapts the notes to the stage and the
 * player's settings, so mapData must be set before Read runs.
 */
#include "game/play/song/LevelData.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/chart/ChartReader.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/rules/ChartProcess.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

REGISTER(LevelData);

namespace {

// Null when the stage has no charts, which sends Init on to the files. With fewer charts than
// difficulties the last one serves: two charts and difficulty 3 give index 1.
TextAsset* ChartOfStage(const MapData& stage) {
  if (stage.noteDatas.empty()) return nullptr;
  const int difficulty = LevelController::ins ? int(LevelController::ins->gameDifficultMode) : 0;
  return stage.noteDatas[std::clamp(difficulty, 0, int(stage.noteDatas.size()) - 1)].Get();
}

// A missing chart is logged and replaced by the tutorial, so null comes back only if that is
// missing too.
TextAsset* BuiltInChart(const std::string& fileName) {
  const bool isTest = LevelController::ins && LevelController::ins->gameMode == GameMode::CharacterTest;
  if (auto* chart = Resources::Load<TextAsset>((isTest ? "LevelCharacterTest/" : "Level/") + fileName))
    return chart;
  Log::Error("Khong tim thay Level " + fileName);
  return Resources::Load<TextAsset>("Level/tutorial");
}

}  // namespace

// ---- Reading -----------------------------------------------------------------------------------------

bool LevelData::Init(const std::string& fileName, Ref<MapData> stage) {
  mapData = stage;
  DebugLog::Log("Load file name " + fileName);
  if (TextAsset* chart = stage ? ChartOfStage(*stage) : nullptr) return Read(chart->text, chart->path);
  if (!Files::IsPlainName(fileName)) {
    Log::Error("no chart can be called " + fileName);
    return false;
  }
  const std::string file = Files::Data() + "/" + fileName + ".json";
  // The first source found decides: a file that is there but cannot be parsed makes Init fail,
  // without a try at the built-in chart.
  if (const auto text = Files::Read(file)) return Read(*text, file);
  const TextAsset* chart = BuiltInChart(fileName);
  return chart && Read(chart->text, chart->path);
}

bool LevelData::Init(Ref<TextAsset> chart) {
  mapData = nullptr;
  DebugLog::Log("Load file name " + chart->name);
  return Read(chart->text, chart->path);
}

bool LevelData::Read(const std::string& text, const std::string& file) {
  std::string error;
  auto chart = ReadChart(text, error);
  if (!chart) {
    Log::Error("Wrong format of level data in " + file + ": " + error);
    return false;
  }
  // Only the Chart part is replaced, so mapData stays for the loop below. A failed parse has
  // returned by now and leaves the old notes in place.
  static_cast<Chart&>(*this) = std::move(*chart);
  for (const NotePtr& note : boxesOriginal) {
    // Converted before the copy is made, so that boxesOriginal and boxes agree on the sides.
    if (mapData && mapData->noteMappingData) mapData->noteMappingData->ConvertNoteSide(*note);
    boxes.push_back(std::make_shared<BoxBaseData>(*note));
  }
  ProcessData();
  return true;
}

// ---- Notes for play ----------------------------------------------------------------------------------

void LevelData::ProcessData() {
  if (mapData && mapData->noteMappingData) MapNotes(*this, *mapData->noteMappingData);
  const LevelController* levels = LevelController::ins.Get();
  if (levels && SettingController::IsCombineNote && levels->gameDifficultMode <= DifficultyMode::normal)
    CombineNotes(*this, !levels->isSwapCharacter);
  SetupNoteMainOrSub();
  FindTurns(boxes);
}

void LevelData::SetupNoteMainOrSub() {
  // In these cases isMainNote keeps the value it had.
  if (!GameConfig::MULTI_NOTE_HIT_FADE_EFFECT_ENABLE || !LevelController::ins ||
      LevelController::ins->IsIgnnoreSubCharacterInMap())
    return;
  if (SettingController::MultiNoteHitEffectEnable) {
    FindMainNotes(boxes);
  } else {
    for (const NotePtr& note : boxes) note->isMainNote = true;
  }
}

void LevelData::CalculateOffsetSortingOrderForEachNote(float speed) { StackNotes(*this, speed); }

float LevelData::CalculateAvarageTimeBetweenTwoNote() const { return AverageGap(boxesOriginal); }
