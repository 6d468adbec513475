// Whoever writes a stage forgets something. That may cost a part of the stage, but never the player's game: a crash
// here is one in the middle of a song.

#include <csignal>
#include <cstdio>

#include "engine/assets/PackClasses.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/play/music/ITickable.h"
#include "game/wardrobe/lists/KeepMoving.h"
#include "tests/game/play/PlayTest.h"

namespace {

// A global, because the signal handler below is a plain function pointer and can capture nothing.
// Try sets it before anything of the pack is made.
std::string current;  // what is being tried

class IncompletePacksTest : public PlayTest {
 protected:
  void SetUp() override {
    PlayTest::SetUp();
    Play({{0, 0.3f}, {1, 0.5f, 0.4f}, {2, 0.6f, 0, true}, {0, 1000}});
    // Returning from this handler would run the faulty instruction again, so it prints the culprit
    // and leaves by _Exit, which skips destructors and exit handlers that would work on broken
    // memory.
    std::signal(SIGSEGV, [](int) {
      std::fprintf(stderr, "\nIt was over with %s\n", current.c_str());
      std::_Exit(1);
    });
  }
  void TearDown() override {
    std::signal(SIGSEGV, SIG_DFL);
    PlayTest::TearDown();
  }

  // Each call writes over the same file, which is why Try unloads its bundle before the next one
  // is packed.
  static Bundle* Pack(const std::map<std::string, std::string>& files) {
    const std::string file = Files::Data() + "/pack";
    Files::Write(file, PackBundle("pack", {}, files));
    return Bundle::Open(file);
  }

  // Part of the pack is put into the song, beaten, triggered, shown as in the wardrobe, switched off and on, and
  // taken away.
  void Try(const std::string& name, const std::string& path,
           const std::map<std::string, std::string>& files) {
    current = name;
    Bundle* pack = Pack(files);
    // A part that can not be loaded at all is an accepted outcome: the pack is then just unloaded
    // again.
    if (const auto* original = pack->Load<SceneObject>(path)) {
      const Ref<SceneObject> part = Instantiate(original);
      Step(8);
      for (auto* tick : part->GetAllInChildren<ITickable>()) tick->Tick(120);
      // Held by Ref and tested before the call, since a trigger may take away others that are
      // still to come in this list.
      for (const Ref<DoTrigger> trigger : part->GetAllInChildren<DoTrigger>())
        if (trigger) trigger->Trigger();
      auto moving = game->StartRoutine(KeepMoving(part));
      Step(4);
      moving.Stop();
      part->SetActive(false);
      Step();
      part->SetActive(true);
      Step(2);
      // The instance goes before the pack from which it was made, and the step after the unloading
      // shows whether something still reaches for either.
      DestroyNow(part.Get());
    }
    pack->Unload(true);
    Step();
  }

  // Takes out the nth member or item of the text; `n` counts down to it.
  static bool TakeOut(Json& json, int& n) {
    // Counts depth first, a member before what it holds, and `n` is shared by all levels of the
    // recursion. In {"a": {"b": 1}, "c": [5]}, 0 is "a", 1 is "b", 2 is "c" and 3 is the 5. False
    // means that `n` lies beyond the last one.
    const auto members = json.Members();
    for (const JsonMember& member : members) {
      if (n-- == 0) return json.Remove(member.name), true;
      if (TakeOut(*json.Find(member.name), n)) return true;
    }
    // This is a copy, so a shortened list has to be put back as a new value, while the descent
    // goes through Find to change the tree itself.
    auto items = json.Items();
    for (size_t i = 0; i < items.size(); ++i) {
      if (n-- == 0) return items.erase(items.begin() + i), json = Json::List(items), true;
      if (TakeOut(*json.Find(i), n)) return true;
    }
    return false;
  }
};

}  // namespace

TEST_F(IncompletePacksTest, AnyClassMayStandEmptyInASong) {
  // Ends within an open quote, to be completed by the class name: for Spinner the part ends in
  // "Spinner": {}}.
  const std::string start = R"({"name": "Part", "children": [{"name": "Child"}], ")";
  const ContentLibrary pack(Resources::Library().Source());  // not the game's own
  int count = 0;
  for (const ClassInfo* type : ClassInfo::All()) {
    if (!type->makeComponent || !PackClasses::MayUse(pack, *type)) continue;
    Try(type->name, "part", {{"part.json", start + type->name + "\": {}}"}});
    ++count;
  }
  // Without a lower bound, a filter that lets nothing through would make the test pass without
  // trying anything.
  EXPECT_GT(count, 100);
  EXPECT_TRUE(log.Has("Part(Clone) (Spinner) lacks its Progress, and is taken off"));
  EXPECT_TRUE(log.Has("(LoopCharacterSlot) lacks its MusicLoopGameController"));
}

TEST_F(IncompletePacksTest, EventsMayCallWhatIsIncomplete) {
  for (const auto& [call, component] :
       {std::pair{R"("RandomEnableSpriteInstant")",
                  R"("RandomEnableSprite": {"sprites": ["Ui/Icons/character"]})"},
        {R"("SetNumber", 97)",
         R"("NumberSprite": {"numberSprites": ["Ui/Icons/character"], "numberImages": ["Child"]})"},
        {R"("UpdateTransparent", 0.5)", R"("TapAreaController": {"sNotesLayer1": ["Child"]})"}})
    Try(call, "part",
        {{"part.json", std::string(R"({"name": "Part", "children": [{"name": "Child"}], )") +
                           R"("LogicTrigger": {"OnStart": [["/", )" + call + "]]}, " + component + "}"}});
}

TEST_F(IncompletePacksTest, AnyMemberOfAStageMayBeMissing) {
  constexpr int kStep = 5;  // all would take some seconds
  for (const auto& [stage, base] : {std::pair{"maps/harbourmix", "Mixes/Mix"},
                                    {"maps/quaybattle", "Battles/Battle"},
                                    {"maps/nightsignal", "Prefabs/Play/WordPuzzle"},
                                    {"maps/staticstorm", "Stages/Duet"}}) {
    std::map<std::string, std::string> files;
    for (const std::string path : {stage, base})
      files[path + ".json"] = *Files::Read("assets/" + path + ".json");
    // The whole stage comes first: if it already lost a component, the shortened ones would prove
    // nothing.
    log.Clear();
    Try(stage, stage, files);
    EXPECT_FALSE(log.Has("taken off")) << stage << " is whole";
    for (const auto& [path, text] : files) {
      // TakeOut uses up its counter and changes the tree, so each round parses afresh and passes a
      // copy of `n`. With 12 entries, 2 and 7 are taken out, and 12 finds nothing and ends the
      // loop.
      for (int n = 2;; n += kStep) {
        Json less = Json::Parse(text);
        int left = n;
        if (!TakeOut(less, left)) break;
        auto changed = files;
        changed[path] = less.Print();
        Try(path + " without member " + std::to_string(n), stage, changed);
      }
    }
  }
}

TEST_F(IncompletePacksTest, APartThatGoesLaterTakesAlongWhoeverNeedsIt) {
  Bundle* pack = Pack({{"part.json", R"({"name": "Part", "Spinner": {"Progress": "Wheel"},
    "children": [{"name": "Wheel"}]})"}});
  SceneObject* part = Instantiate(pack->Load<SceneObject>("part"));
  Step(2);
  EXPECT_NE(part->Child(0)->Rotation(), 0) << "whole, it turns";
  // Copied from the running part, not from the template: the copy must depend on its own wheel, so
  // it is checked after the first part has lost its one.
  SceneObject* copy = Instantiate(part);
  for (SceneObject* one : {part, copy}) {
    DestroyLater(one->Child(0));
    Step(2);
    EXPECT_TRUE(one->Components().empty());
  }
}

TEST_F(IncompletePacksTest, AMixOfTwoMayLoseTheOneThatLeads) {
  Bundle* pack =
      Pack({{"part.json", R"({"name": "Part", "MusicLoopGameController": {"loopMusicController": "Music"},
    "children": [{"name": "Music", "LoopMusicController": {}}, {"name": "Place", "LoopCharacterSlot": {}},
      {"name": "Second", "MusicLoopGameController": {"loopMusicController": "Music"}}]})"}});
  const SceneObject* part = Instantiate(pack->Load<SceneObject>("part"));
  Step(2);
  EXPECT_EQ(part->Child(1)->Components().size(), 1u);
  // The second controller stays, yet the slot goes: it belongs to the one that leads and does not
  // change over.
  DestroyLater(MusicLoopGameController::instance.Get());
  Step(2);
  EXPECT_TRUE(part->Child(1)->Components().empty());
}

// As a singer does whom the player has replaced, with all that the stage has put on them.
TEST_F(IncompletePacksTest, WhatIsNeededMayGoWithinAFrame) {
  Bundle* pack = Pack({{"words.txt", "the crab--sang"}, {"part.json", R"({"name": "Part",
    "ColorFromVideo": {"videoPlayer": "Singer", "Colors": ["#f00"], "ColorTimes": [9]},
    "SetUITextFromFile": {"uiText": "Singer", "textFile": "words", "textDisplayBeat": [0]},
    "children": [{"name": "Singer", "VideoPlayer": {}, "Text": {}}]})"}});
  SceneObject* part = Instantiate(pack->Load<SceneObject>("part"));
  Step();
  EXPECT_EQ(part->Components().size(), 2u);
  // At once and not by DestroyLater, so that both components meet the loss in their very next
  // step.
  DestroyNow(part->Child(0));
  Step();
  EXPECT_TRUE(part->Components().empty());
}
