/*
 * Turns a chart file into a song that can be played. The chart is read once for its length, then a
 * song list of one, a bare stage and silent music are built around its text, and the game is
 * entered. `stage` outlives the call, so that OfferChart can hand it out again.
 */
#include "tests/walkthrough/ChartStage.h"

#include <algorithm>

#include "engine/assets/Asset.h"
#include "engine/audio/AudioClip.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/foundation/scene/SceneController.h"
#include "game/play/song/LevelData.h"
#include "game/stage/maps/MapData.h"

namespace {

constexpr char kId[] = "chart";
constexpr float kTail = 3;  // seconds of music after the last note

Ref<SceneObject> stage;

float LengthOf(const NoteList& notes) {
  float end = 0;
  for (const NotePtr& note : notes) end = std::max(end, note->end_time());
  return end + kTail;
}

}  // namespace

std::string StartChart(LevelController& levels, const std::string& file, DifficultyMode difficulty) {
  const auto text = Files::Read(file);
  if (!text) return file + " can't be read";
  auto* chart = new TextAsset;
  chart->name = chart->path = file;
  chart->text = *text;

  LevelData* reader = SceneObject::Make("Chart")->Add<LevelData>();
  if (!reader->Init(Ref<TextAsset>(chart))) return file + " is no chart";
  // If the last note ends at 57 s, the silence lasts 60 s.
  const float length = LengthOf(reader->boxesOriginal);
  // This reader only served to check and measure the chart; the stage gets the text itself.
  DestroyNow(reader->Object());

  auto song = std::make_shared<Song>();
  song->id = song->songName = song->name = kId;
  song->gameType = GameType::Vesk;
  song->hasVocal = false;
  levels.listSong = {song};

  stage = World::MakeBare(kId, true);
  auto* map = static_cast<MapData*>(World::AddBare(*stage, ClassOf<MapData>()));
  // Whichever of the four is picked, it is the same chart.
  map->noteDatas = {chart, chart, chart, chart};
  map->musicInst = AudioClip::Silence(length);
  OfferChart(levels);

  auto* scene = Scenes::FindFirst<SceneController>();
  if (!scene) return "this scene leads nowhere";
  EnterGame(*scene, {.song = song, .difficulty = difficulty, .options = levels});
  return "";
}

void OfferChart(LevelController& levels) {
  const SongPtr song = levels.GetCurrentSong();
  // Any other song keeps the stage that it loads for itself.
  if (!stage || !song || song->id != kId) return;
  levels.mapPreload = stage;
  levels.mapPreloadId = kId;
}
