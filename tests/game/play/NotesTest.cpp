/*
 * Plays small made-up songs and checks which notes appear, on whose side, how they look, and what
 * hits, misses and listeners do to the score. A test first arranges the game, the stage or an
 * event bus, then calls Play to fill the chart and start the clock, then steps to a time and looks
 * at the live notes or at the counters in game->run. Single chart entries can only be altered
 * after Play, because Play creates them.
 */
#include "engine/graphics/Sprite.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/catalogue/characters/Skills.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/notes/NoteSpriteList.h"
#include "game/play/song/EventHandler.h"
#include "tests/game/play/PlayTest.h"

namespace {

class NotesTest : public PlayTest {
 protected:
  // Those on the screen by start time: "1 player, 1.5 hidden, 2 opponent".
  std::string OnScreen() {
    // The key is the start time, so the text comes out sorted, but two notes with the same start
    // would show as one. Charts read this way need distinct times.
    std::map<float, std::string> notes;
    game->notes.ForEach([&](const BoxBase& note) {
      notes[note.noteStartTime] = !note.isOpponent ? "player" : note.isShowNote ? "opponent" : "hidden";
    });
    std::string text;
    for (const auto& [start, who] : notes)
      text += (text.empty() ? "" : ", ") + WithDecimals(start, 1) + " " + who;
    return text;
  }
};

TEST_F(NotesTest, ComeOnTheirSideUnlessSomethingTakesThem) {
  EventHandler* bus = SceneObject::Make("Bus")->Add<EventHandler>();
  bus->noteEvents.emplace_back(EventHandler::ID_FOR_ALL_NOTE, "ghost", "", "", "", "", true,
                               EventKind::GENERATE_NOTE, 0, 0, 0);
  bus->noteEvents[0].ignoreGenerateNote = true;
  // The base fixture turns this limit off with -1. At 0.2 s the second note of lane 0, only 0.1 s
  // after the first, is too close and is left out.
  game->notes.minTimeBetweenTwoNote = 0.2f;
  Play({{0, 0.1f},
        {0, 0.2f},
        {1, 0.5f, 0, false, "ghost"},
        {-3, 0.6f},
        {2, 0.7f, 0, true},
        {5, 0.8f, 0, true},
        {7, 0.9f}});
  // Entry 5 is the opponent's note at 0.8 s. It has to be marked before the first step, while it
  // is still waiting in the chart.
  music->levelData->boxes[5]->isSkip = true;
  StepTo(0);
  EXPECT_EQ(OnScreen(), "0.1 player, 0.7 opponent, 0.9 player");
  EXPECT_TRUE(log.Has("Anim index error -3"));
  EXPECT_EQ(game->run.playerPPSystem.noteCount, 2);
  // The four are those at 0.1, 0.2, 0.7 and 0.9 s. The ghost, the bad index and the skipped one
  // don't move the index on.
  EXPECT_EQ(game->notes.nextNoteIndex, 4) << "the one that was too close counts, the others don't";
}

TEST_F(NotesTest, AStageMayDrawThemDifferentlyByLaneAndSide) {
  auto* looks = new NoteMappingData;
  map->noteMappingData = looks;
  const auto nameOf = [](const std::string& tag, int lane, bool isOpponents) {
    return tag + std::to_string(lane) + (isOpponents ? " rival" : "");
  };
  for (const char* tag : {"", "lamp"})
    for (const int lane : {0, 1})
      for (const bool isOpponents : {false, true}) {
        // The originals hang under the stage, not under boxsContainer, so that the count of the
        // container's children below is of notes alone.
        SceneObject* original = Instantiate(game->boxSquarePrefab, map->Object());
        original->name = nameOf(tag, lane, isOpponents);
        looks->listNotePrefab.push_back(
            {.id = lane, .tag = tag, .noteTemplate = original, .noteType = isOpponents ? 1 : 2});
      }
  for (const auto& [time, tag] : {std::pair(1.f, ""), {1.3f, "lamp"}, {5.f, ""}, {5.3f, "lamp"}})
    for (const int lane : {0, 1}) Play({{lane, time, 0, false, tag}, {lane, time, 0, true, tag}});
  // Two tags, two lanes and two sides make 8 notes for each of the two moments. The second 8 must
  // find the objects of the first 8, each with its own look: one taken from the wrong pool would
  // carry the wrong name.
  for (const float time : {0.5f, 4.5f}) {
    StepTo(time);
    game->notes.ForEach([&](const BoxBase& note) {
      EXPECT_EQ(note.Object()->name, nameOf(note.noteTag, note.lane, note.isOpponent) + "(Clone)");
    });
    EXPECT_EQ(CountNotes(), 8);
    EXPECT_EQ(game->boxsContainer->Children().size(), 8u) << "used again";
  }
}

TEST_F(NotesTest, SidesChangeOnScreenButNotInTheChart) {
  LevelController::ins->isSwapCharacter = true;
  Play({{0, 0.1f}, {1, 0.9f, 0, true}});
  StepTo(0);
  EXPECT_EQ(OnScreen(), "0.1 opponent, 0.9 player");
  // The swap is applied to the note on the screen. The chart entry keeps the side it was written
  // with.
  EXPECT_TRUE(music->levelData->boxes[0]->mustHitSection);
}

TEST_F(NotesTest, AMissedNoteCostsHealthOnceAndTheNextIsFresh) {
  game->run.health.damageReceivedWhenMissNote = 3;
  game->run.comboInRow = 5;
  Play({{0, 0.5f}, {1, 0.5f}, {0, 4}, {1, 4}});
  // This must not add to the price of a miss: two misses at 3 each take exactly 6 below.
  map->enemyDamage = 2;
  const float health = game->run.health.currentHealth;
  StepTo(3);
  EXPECT_EQ(game->run.hits.missCount, 2);
  EXPECT_EQ(game->run.comboInRow, 0);
  EXPECT_EQ(game->run.health.currentHealth, health - 6);
  EXPECT_EQ(game->GetAccuracy(), 0);
  EXPECT_EQ(game->run.totalPassedNoteCount, 2);

  // Four notes have been asked for but only two objects exist in all, used and free together, so
  // the later pair has to live in the objects of the missed pair.
  EXPECT_EQ(game->notes.boxSquarePool->usedItems.size() + game->notes.boxSquarePool->freeItems.size(), 2u)
      << "used again";
  // Whatever the miss left on the object, its flags, its fading or its hidden icon, has to be
  // undone before it serves again.
  game->notes.ForEach([](const BoxBase& note) {
    EXPECT_FALSE(note.isTouched || note.isTriggerMissed);
    EXPECT_EQ(note.icon->color.a, 1);
    EXPECT_TRUE(note.icon->Object()->IsActive());
  });
  StepTo(4);
  Tap(0);
  EXPECT_EQ(game->run.hits.perfectCount, 1);
}

// At full speed it comes back before it has faded.
TEST_F(NotesTest, ANoteUsedAgainIsAsBrightAsANewOne) {
  game->clock.boxSpeed = 25;
  Play({{0, 0.5f}, {0, 1.2f}});
  // From 6.6 down to the line at -2.9 is 9.5 units, 0.38 s at this speed. The second note is thus
  // needed from about 0.82 s, when the first has gone, and at 1.15 s it is still on its way.
  StepTo(1.15f);
  EXPECT_EQ(game->notes.boxSquarePool->usedItems.size() + game->notes.boxSquarePool->freeItems.size(), 1u);
  game->notes.ForEach([](const BoxBase& note) { EXPECT_EQ(note.icon->color.a, 1); });
}

// The same note is used again for another lane.
TEST_F(NotesTest, PicturesMoveOnlyInLanesThatHaveThem) {
  const auto picture = [](const char* name) { return Ref(Resources::Load<Sprite>(name)); };
  SceneObject* original = Instantiate(game->boxSquarePrefab.Get());
  original->SetActive(false);
  // With a change every 0.05 s, an animation left running from lane 1 would put its picture back
  // long before the next check.
  original->Get<BoxBase>()->icon->Object()->Add<ImageAnimate>()->timeChange = 0.05f;
  // Lane 0 has an empty entry, lane 1 has one picture and lane 2 lies past the end of the list.
  // The notes visit 1, 2 and 0, so both ways of having no pictures follow a lane that has some.
  original->Add<NoteSpriteList>()->iconSpriteList = {{}, {{picture("Play/Notes/Urchin")}}};
  game->boxSquarePrefab = original;
  Play({{1, 0.5f}, {2, 4}, {0, 8}});
  for (const auto& [time, name] :
       {std::pair(0.f, "Play/Notes/Urchin"), {3.5f, "Play/Notes/Moon"}, {7.5f, "Play/Notes/Shell"}}) {
    StepTo(time);
    game->notes.ForEach([&](const BoxBase& note) { EXPECT_EQ(note.icon->sprite, picture(name)); });
    // Without this the loop above would also pass with no note on the screen.
    EXPECT_EQ(CountNotes(), 1);
  }
}

TEST_F(NotesTest, WhatAListenerTakesCostsNothing) {
  EventHandler* bus = SceneObject::Make("Bus")->Add<EventHandler>();
  for (const EventKind kind : {EventKind::MISS_NOTE, EventKind::TOUCHED_NOTE})
    bus->noteEvents.emplace_back(EventHandler::ID_FOR_ALL_NOTE, "urchin", "", "", "", "", true, kind, 0, 0,
                                 0);
  // The first note is left to go by and the second is tapped, so that each of the two events gets
  // its turn.
  Play({{0, 0.5f, 0, false, "urchin"}, {1, 3, 0, false, "urchin"}});
  const float health = game->run.health.currentHealth;
  StepTo(3);
  EXPECT_EQ(game->run.hits.missCount, 0);
  Tap(1);
  EXPECT_EQ(game->run.health.currentHealth, health) << "no hit, no healing";
  EXPECT_EQ(game->run.hits.perfectCount, 1) << "but judged";
}

TEST_F(NotesTest, ALongNoteHealsByWhatWasHeldOfIt) {
  // Length in seconds, then the healing expected for holding. It levels off: 1.3 s earns 2, and 3
  // s earns no more.
  const std::pair<float, int> cases[] = {{0.4f, 0}, {0.7f, 1}, {1.3f, 2}, {3, 2}};
  for (const auto& [seconds, healing] : cases) {
    Play({{0, 0.5f, seconds}});
    // Far enough below the maximum of 30 that no healing is cut off. The 11 below is this 10 and 1
    // for the hit itself.
    game->run.health.currentHealth = 10;
    StepTo(0.5f);
    Touch(0, TouchPhase::Began, 0);
    StepTo(0.6f + seconds);
    EXPECT_EQ(game->run.health.currentHealth, 11 + healing) << seconds;
    // Each length gets a new game. The calls stay paired, since the framework runs SetUp before
    // the first case and TearDown after the last.
    TearDown();
    SetUp();
  }
}

TEST_F(NotesTest, TheGamePlaysByItselfWithoutAFault) {
  game->run.playedBy = PlayedBy::Skill;
  Play({{0, 0.5f},
        {1, 0.6f},
        {2, 0.7f, 1},
        {3, 0.7f},
        {0, 1, 0.5f, true},
        {1, 1.2f},
        {2, 2.5f},
        {3, 2.5f, 0.4f}});
  StepTo(0.4f);
  // One frame that lasts a whole second. Begun at 0.4 s, it spans the notes due from 0.5 to 1.2 s,
  // which must all be played although no frame falls near them.
  Step(1, 1);  // it hangs
  StepTo(4);
  // Eight notes less the opponent's one at 1 s.
  EXPECT_EQ(game->run.hits.perfectCount, 7);
  EXPECT_EQ(game->run.hits.missCount, 0);
  EXPECT_EQ(game->GetRatingFC(), "SFC");
  EXPECT_EQ(CountNotes(), 0);
  for (const Log::Line& line : log.Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}

TEST_F(NotesTest, ASkillThatBeginsToPlayDoesntMakeUpForMisses) {
  Play({{0, 0.5f}, {1, 1}});
  while (game->run.hits.missCount == 0) Step();
  // Called between the two notes: the one at 0.5 s is already lost and must stay so, the one at 1
  // s is still to come.
  game->AutoPlay();
  StepTo(2);
  EXPECT_EQ(game->run.hits.missCount, 1);
  EXPECT_EQ(game->run.hits.perfectCount, 1);
}

// After a jump notes appear in mid-way; one that is hit at once stays hit.
TEST_F(NotesTest, ANoteThatIsHitAsItAppearsCountsOnce) {
  Play({{0, 5}});
  game->clock.Begin(5);
  game->clock.SeekTo(5);
  // Only the clock is moved here, not the game, so no note is made on the way. The next frame of
  // the game finds one that is due in 0.1 s.
  while (game->clock.Position() < 4.9f) {
    game->clock.Step(1 / 60.f, 5);
  }
  // Fed before the step, so that the finger is already down in the frame that creates the note.
  Touch(0, TouchPhase::Began, 0);
  Step();
  Touch(0, TouchPhase::Ended, 0);
  Step(2);
  // A second tap at the same place must find nothing left to hit.
  Tap(0);
  EXPECT_EQ(game->run.hits.perfectCount + game->run.hits.goodCount, 1);
}

}  // namespace
