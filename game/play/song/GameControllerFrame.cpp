// One frame of a song: the clock goes on, notes that are due take their places, and all of them move.

#include <cmath>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "game/basis/GameConfig.h"
#include "game/basis/Pool.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/Song.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/notes/TouchEffect.h"
#include "game/play/song/EventHandler.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/SettingController.h"
#include "game/stage/TutorialController.h"
#include "game/stage/maps/MapData.h"

// Drives a song from frame to frame and puts its notes on the stage. Frame reads where the tap
// areas stand, lets PlayFrame work while the song plays, and handles touches last, when the notes
// have moved. PlayFrame steps the clock by the music before it spawns, because what is due is read
// from that clock. A due note goes through SpawnNote, which may drop it, to PlaceNote, which takes
// an object from a pool and links it to the note before. Both count in notes.nextNoteIndex, which
// tells when the chart is used up. PrewarmPools fills the same pools beforehand.
void GameController::Frame() {
  FollowWindow();
  for (NoteSide* side : {&notes.first, &notes.second})
    if (side->tTapArea) side->tTapAreaPosition = side->tTapArea->Position();
  if (isPlaying()) PlayFrame();
  if (IsTakingTouches()) HandleTouch();
}

void GameController::PlayFrame() {
  clock.Step(Time::delta, musicController->GetCurrentTimePlay());
  SpawnDueNotes();
  MoveNoteContainer();
  if (musicController->CheckEndSong()) EndSong();

  camera.timeSinceFocusChange += Time::delta;
  // TruePressButton sets this time back to 0, so the camera turns to the other singer after a
  // stretch without hits. If it looks at neither of the two, it goes to myPlayer.
  if (camera.timeSinceFocusChange > camera.timeChangeFocus)
    FocusCharacter(camera.focusCharacter == mapData->myPlayer ? mapData->opPlayer : mapData->myPlayer);
}

void GameController::LateFrame() {
  // The camera goes on following while the tutorial holds the song, but not in an ordinary pause.
  if (isPlaying() || gameState == GameState::PAUSE_TUTORIAL) camera.FollowFocusObject();
}

// ---- Spawning ----------------------------------------------------------------------------------------

void GameController::SpawnDueNotes() {
  const int count = musicController->levelData->numNote;
  if (notes.nextNoteIndex >= count || !musicController->CanGenerateNextNote()) return;
  const float due = clock.noteClock() - GetSpawnTimeOffset();
  // Asked until nothing more is due, so notes that start together, or fell due during a slow
  // frame, are placed in the same one. A note marked isSkip is fetched and let go.
  while (const NotePtr note = musicController->GetNextNote(due))
    if (!note->isSkip) SpawnNote(note);
}

void GameController::SpawnNote(NotePtr note) {
  const NoteEvent event{note->note_id, note->note_tag, note->mustHitSection};
  // A handler that returns true has taken the note over, and nothing is placed. It is asked before
  // the check of the id, so it gets to see negative ones, too.
  if (EventHandler::ins && EventHandler::ins->HandleEvent(EventKind::GENERATE_NOTE, event)) return;
  if (note->note_id < 0) return Log::Warning("Anim index error " + std::to_string(note->note_id));

  // The chart stays as it is, for whoever seeks back.
  if (LevelController::ins->isSwapCharacter != isDataSwap) {
    // Flipping the shared note would turn it back the next time it is fetched. No flip is needed
    // when the level and the data are both swapped or both not.
    note = std::make_shared<BoxBaseData>(*note);
    note->mustHitSection = !note->mustHitSection;
  }
  if (!note->mustHitSection) {
    // An opponent's note is placed even when it isn't shown, so it still counts and takes its
    // place in the chain of notes. The check for closeness below is for the player's alone.
    PlaceNote(note, IsOpponentNoteShown(note->start_time));
    return;
  }
  // Special means that the map has a prefab of its own for this tag; such notes are held to a
  // minimum gap of their own.
  const bool isSpecial =
      !note->note_tag.empty() && mapData->noteMappingData &&
      mapData->noteMappingData->GetNotePrefab(note->note_id, note->note_tag, true, note->IsLongNote());
  if (notes.noteFeed.IsTooClose(*note, isSpecial, notes.minTimeBetweenTwoNote,
                                notes.minTimeBetweenTwoSpecialNote)) {
    // A dropped note counts as well, or the index would never reach numNote and no box would be
    // marked as the last.
    ++notes.nextNoteIndex;
    return;
  }
  const NoteFeed::Lane& lane = notes.noteFeed.lanes[LaneOf(note->note_id)];
  // Boxes are used again from the pools, so the start time noted for the lane shows whether the
  // box still stands for the same note. If so, a long note is cut to end where the new one starts:
  // from 11.5 to 12 at a boxSpeed of 4 leaves 2 units, before the scale ratio.
  if (lane.note && lane.note->noteStartTime == lane.start && notes.noteFeed.CutsPrevious(*note))
    lane.note->SetScaleBoxForLongNote((note->start_time - lane.start) * clock.boxSpeed *
                                      GameConfig::NOTE_SCALE_RATIO);
  // After the cut, which needs the lane's previous note. PlaceNote runs first, as its box is what
  // Placed is given.
  notes.noteFeed.Placed(*note, isSpecial, PlaceNote(note, true));
  ++run.playerPPSystem.noteCount;
}

bool GameController::IsOpponentNoteShown(float start) const {
  if (isTwoVeskerMode) return true;
  if (songID == Song::TutorialId) {
    const auto* lesson = Get<TutorialController>();
    // In the tutorial the opponent's notes stay hidden until the lesson has seen a tap; after that
    // the ordinary conditions below decide.
    if (GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL != 1 || (lesson && !lesson->hasTapped)) return false;
  }
  return notes.noteFeed.ShowsOpponentAt(start) && SettingController::isDisplayOpNote && mapData->isShowOpNote;
}

Ref<BoxBase> GameController::PlaceNote(NotePtr data, bool isShown) {
  const bool isOpponent = !data->mustHitSection;
  BoxBase* note = TakeNoteObject(*data)->Get<BoxBase>();
  // With two sides the notes run opposite ways: if player 1 is selected, the opponent's go from
  // down to up and the player's don't. This must be settled first, as the container, the lane's
  // place and the height all depend on it.
  note->isNoteDownToUp =
      isTwoVeskerMode ? isOpponent == LevelController::ins->isSelectPlayer1 : isNoteDownToUp;
  note->Object()->SetParent(GetBoxsContainer(note->isNoteDownToUp).Get(), false);

  Vec3 place = GetDefaultBoxPos(note->isNoteDownToUp, isOpponent)[LaneOf(data->note_id)]->Position();
  place.y = GetNoteHeight(data->start_time, note->isNoteDownToUp, isOpponent);
  // Counted before use, so the first note gets 1 and the last one numNote, which is what the test
  // for isLastBox relies on.
  note->initBox(data, ++notes.nextNoteIndex, place, isShown);

  // A length of 0.5 at a boxSpeed of 4 is 2 units; a short note has at least the default size.
  float size = std::max(GameConfig::DEFAULT_BOX_SIZE, data->length * clock.boxSpeed);
  const NoteMappingPrefab* prefab = mapData->noteMappingData ? mapData->noteMappingData->FindNotePrefab(
                                                                   data->note_id, data->note_tag, !isOpponent)
                                                             : nullptr;
  if (prefab && prefab->isShortNoteOnly) {
    // Whatever length the chart gives, such a note becomes a plain tap of fixed size.
    note->lengthNote = note->midiLengthNote = 0;
    size = 0.5f;
  }
  note->setScaleBox(size * GameConfig::NOTE_SCALE_RATIO);
  note->isLastBox = notes.nextNoteIndex == musicController->levelData->numNote;

  // The pool may hand back the very object that was placed last; linked to itself, the chain would
  // never end.
  if (notes.previousBox && notes.previousBox != note) {
    note->previousBox = notes.previousBox;
    notes.previousBox->nextBox = note;
  }
  notes.previousBox = note;
  return note;
}

SceneObject* GameController::TakeNoteObject(const BoxBaseData& note) {
  const bool isLong = note.IsLongNote();
  Ref<SceneObject> original;
  if (mapData->noteMappingData)
    original =
        mapData->noteMappingData->GetNotePrefab(note.note_id, note.note_tag, note.mustHitSection, isLong);
  if (!original) original = isLong ? boxSquareLongPrefab : boxSquarePrefab;
  const std::shared_ptr<Pool> pool = GetPool(note.note_tag, isLong, original);
  // If the pool has nothing to give, one object is added and the pool is asked again.
  if (SceneObject* object = pool->Get()) return object;
  pool->AddNew(original, boxsContainer.Get());
  return pool->Get();
}

// ---- Pools -------------------------------------------------------------------------------------------

std::shared_ptr<Pool> GameController::GetPool(const std::string& tag, bool isLong,
                                              Ref<SceneObject> original) {
  // The pool may call this later, so whether the tag is empty is worked out now and kept by value,
  // not read from a reference that may be gone.
  return notes.GetPool(tag, isLong, original, [this, isPlain = tag.empty()](SceneObject* object) {
    auto* note = object->Get<BoxBase>();
    if (!note) return;
    note->SetInfo(this);
    if (boxsContainer) object->SetLayer(boxsContainer->Layer(), true);  // the original may stand on the stage
    // A splash the player has chosen replaces that of untagged notes; tagged ones keep their own.
    if (isPlain && effects.chosenTouchEffect) note->touchEffPrefab = effects.chosenTouchEffect;
  });
}

// So that no note or effect has to be made while the song plays.
void GameController::PrewarmPools() {
  const auto prewarm = [this](std::shared_ptr<Pool> pool, Ref<SceneObject> original, Ref<SceneObject> parent,
                              const std::string& tag, int kind, float seconds) {
    // The kind is 0 for short notes and 1 for long ones, which is why isLong can be passed for it
    // below.
    StartRoutine(pool->Prewarm(original, parent, musicController->GetMaxNoteByTag(tag, kind, seconds)));
  };
  const auto prewarmSplash = [&](Ref<SceneObject> splash, const std::string& tag, int kind) {
    const auto* effect = splash ? splash->Get<TouchEffect>() : nullptr;
    if (effect && SettingController::IsShowNoteSplash)
      prewarm(effects.GetTouchEffectPool(splash, Object()), splash, Object(), tag, kind, effect->time);
  };

  // The same order of choice as in addTouchEffect, so the pool that is filled is the one used
  // during play.
  prewarmSplash(mapData->tapEffect ? mapData->tapEffect : touchEffectPrefab, "", -1);
  // The seconds a note takes from where it appears to its exit: 12 units at a boxSpeed of 4 are 3
  // seconds, and the pools are sized for that span.
  const float onScreen =
      std::abs(defaulBoxPos[0]->Position().y - notes.Side(isNoteDownToUp).exit) / clock.boxSpeed;
  prewarm(notes.boxSquarePool, boxSquarePrefab, boxsContainer, "", 0, onScreen);
  prewarm(notes.boxSquareLongPool, boxSquareLongPrefab, boxsContainer, "", 1, onScreen);
  if (const Ref<TextScoreBonusEffect> text = mapData->textScoreBonusEffect)
    prewarm(GetTextEffectPool(text), text->Object(), Object(), "", -1, 1);

  if (!mapData->noteMappingData) return;
  std::set<std::string> tags;
  for (const NoteMappingPrefab& prefab : mapData->noteMappingData->listNotePrefab) {
    // One prefab per tag is enough. A prefab without a template is passed over before its tag is
    // noted, so a later one with the same tag still gets its turn.
    if (!prefab.noteTemplate || !tags.insert(prefab.tag).second) continue;
    for (const bool isLong : {false, true}) {
      const Ref<SceneObject> original = prefab.GetPrefab(isLong);
      if (!original || (isLong && prefab.isShortNoteOnly)) continue;
      prewarm(GetPool(prefab.tag, isLong, original), original, boxsContainer, prefab.tag, isLong, onScreen);
      prewarmSplash(original->Get<BoxBase>()->touchEffPrefab, prefab.tag, isLong);
    }
  }
}
