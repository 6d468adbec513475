/*
 * Checks how a mod's script becomes a list of events, timed in steps or in beats. The helper
 * Translate preprocesses a script, translates it for one of the two and puts an error, if there is
 * one, on the last line, so that one comparison covers both events and error. The tests go from
 * conditions, which say when a block acts, through calls, which say what happens, to scripts that
 * are refused.
 */
#include "game/chart/ModScriptTranslator.h"

#include <gtest/gtest.h>

namespace {

// Steps or beats, and the event.
std::string Text(const NoteEventData& event) {
  // A negative curBeat marks an event that is timed in steps.
  return (event.curBeat >= 0 ? "beat " + std::to_string(event.curBeat)
                             : "step " + std::to_string(event.curStep)) +
         ": " + event.tag + " | " + event.eventName + " | " + event.eventData1 + " | " + event.eventData2 +
         " | " + event.eventData3;
}

using Lines = std::vector<std::string>;

Lines Translate(const std::string& script, bool byBeat) {
  std::string error;
  Lines lines;
  for (const NoteEventData& event :
       ModScriptTranslator::Translate(ModScriptTranslator::Preprocess(script), byBeat, error))
    lines.push_back(Text(event));
  if (!error.empty()) lines.push_back("error: " + error);
  return lines;
}

}  // namespace

TEST(ModScriptTranslator, BlocksSayWhen) {
  struct Case {
    const char* condition;
    Lines steps, beats;
  };
  // Equality goes to the beat pass, where step 64 becomes beat 16, at four steps to a beat. A
  // range of steps goes to the step pass and gives an event for each step in it: > 64 starts at
  // 65, and <= 66 includes 66. A beat named twice counts once. A remainder or a missing upper end
  // gives no events, and no error either.
  const Case cases[] = {
      {"if curStep == 64 or curStep  ==128 then", {}, {"beat 16", "beat 32"}},
      {"if curBeat == 3 or curBeat == 3 then", {}, {"beat 3"}},
      {"if curStep >= 64 and curStep < 67 then", {"step 64", "step 65", "step 66"}, {}},
      {"if  curStep > 64 and\tcurStep <= 66 then", {"step 65", "step 66"}, {}},
      {"if curStep % 8 == 0 then", {}, {}},
      {"if curStep > 64 then", {}, {}},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.condition);
    const std::string script =
        std::string("function onStepHit()\n  ") + test.condition + "\n    cut()\n  end\nend";
    for (const bool byBeat : {false, true}) {
      Lines wanted = byBeat ? test.beats : test.steps;
      for (std::string& line : wanted) line += ": cut() | cut |  |  | ";
      EXPECT_EQ(Translate(script, byBeat), wanted);
    }
  }
}

TEST(ModScriptTranslator, CallsSayWhat) {
  // Quotes are dropped, but a blank after a comma stays with its argument, which is why many
  // expected values start with one; Change Character has its values trimmed. Calls without a form
  // of their own keep their whole text as the tag, as does a Screen Shake with a single value.
  const std::pair<const char*, const char*> cases[] = {
      {"setTextString('line', 'Hello')", "makeLuaText-line- Hello | Lyric | line |  Hello | "},
      {"makeLuaText('sung', 'Hey', 40)", "makeLuaText- Hey | Lyric | sung |  Hey |  40"},
      {"makeLuaText('other','Hey')", "makeLuaText-Hey | Lyric |  | Hey | "},
      {"cameraShake('game', 0.1, 0.2)", "Screen Shake- 0.1- 0.2 | Screen Shake |  0.1 |  0.2 | "},
      {"doTweenZoom('a', 'camGame', 1.2, 0.5)", "doTweenZoom- camGame- 1.2 | Set Cam Zoom |  1.2 |  0.5 | "},
      {"doTweenX('a', 'b', 3, 4)", "doTweenX('a', 'b', 3, 4) | doTweenX |  b |  3 |  4"},
      {"triggerEvent('Lyric', 'Hi', 'there')", "makeLuaText- Hi- there | Lyric |  Hi |  there | "},
      {"triggerEvent('Change Character', 'dad', 'mom')",
       "Change Character- dad- mom | Change Character | dad | mom | "},
      {"triggerEvent('Screen Shake', '1')", "triggerEvent('Screen Shake', '1') | Screen Shake |  1 |  | "},
      {"playSound(\"bell\", 1)", "playSound(\"bell\", 1) | playSound | bell |  1 | "},
  };
  for (const auto& [call, event] : cases)
    EXPECT_EQ(Translate(std::string("if curBeat == 1 then\n") + call + "\nend", true),
              Lines{std::string("beat 1: ") + event});
}

// These calls have no condition to take a time from, so they are placed at step 0. They come out
// in the beat pass alone, after the events of the blocks, so running both passes does not double
// them.
TEST(ModScriptTranslator, TheStartOfTheSongIsStepZero) {
  const std::string script = "function onSongStart()\n  open()\nend\nif curBeat == 2 then\n  close()\nend";
  EXPECT_EQ(Translate(script, false), Lines{});
  EXPECT_EQ(Translate(script, true),
            (Lines{"beat 2: close() | close |  |  | ", "step 0: open() | open |  |  | "}));
}

TEST(ModScriptTranslator, OnlyCallsMustBeShort) {
  const std::string script = "if curBeat == 1 then\n  cut()\nend\nwords = {" + std::string(2000, 'x') + "}";
  EXPECT_EQ(Translate(script, true), Lines{"beat 1: cut() | cut |  |  | "});
}

TEST(ModScriptTranslator, WhatCannotBeReadIsNamed) {
  std::string manyBlocks;
  // The blocks are empty, so the limit has to count the beats they cover, two million together,
  // and not the events made.
  for (int i = 0; i < 10; ++i) manyBlocks += "if curBeat >= 0 and curBeat < 200000 then\nend\n";
  // A number beyond 32 bits, such as 99999999999, counts as no number, while 2000000000 is read
  // and then refused for its range.
  const std::pair<std::string, const char*> cases[] = {
      {manyBlocks, "too many steps"},
      {"if curBeat == 1 then\ncut(" + std::string(2000, 'x') + ")\nend", "too long"},
      {"if curBeat == 1\nend", "no \"then\""},
      {"if curBeat == x then\nend", "no number"},
      {"if curBeat == 99999999999 then\nend", "no number"},
      {"if curBeat > 0 and curBeat < 2000000000 then\ncut()\nend", "too many steps"},
      {"if curBeat == 1 then\ncameraShake('game')\nend", "too little"},
      {"if curBeat == 1 then\n)cut(\nend", "before"},
      {"if curBeat == 1 then\nfunction onSongStart()\n", "no end"},
  };
  for (const auto& [script, reason] : cases) {
    const Lines lines = Translate(script, true);
    // A single line means that no events are handed out beside the error.
    ASSERT_EQ(lines.size(), 1u) << script;
    EXPECT_NE(lines[0].find(reason), std::string::npos) << lines[0];
  }
}
