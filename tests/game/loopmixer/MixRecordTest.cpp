/*
 * Checks the text in which a mix is shared and the rule for which actions can be played. One test
 * writes two actions and reads the same text back, one offers texts that must be refused, and one
 * runs a table of actions through IsPlayable.
 */
#include "game/loopmixer/mix/MixRecord.h"

#include <gtest/gtest.h>

#include <limits>

using Type = LoopGameActionType;

TEST(MixRecordTest, TheSharedTextIsShortJsonAndReadsBack) {
  // The times have more decimals than the text keeps: 31.456 is written as 31.46, which is also
  // what comes back. The name loses its space.
  const MixActions actions{{Type::OnClick, 0.125f, 2, 11}, {Type::Finish, 31.456f, -1, -1}};
  const std::string text = MixRecord::CompressActionTrackingData("harbour mix", actions);
  EXPECT_EQ(text, R"({"a005":"harbourmix","a000":[{"a001":0,"a004":0.12,"a002":2,"a003":11},)"
                  R"({"a001":3,"a004":31.46,"a002":-1,"a003":-1}]})");
  LoopGameActionTrackingDataWrapper mix;
  ASSERT_TRUE(MixRecord::DecompressActionTrackingData(text, mix));
  EXPECT_EQ(mix.songId, "harbourmix");
  ASSERT_EQ(mix.actionTrackingDatas.size(), 2u);
  EXPECT_EQ(mix.actionTrackingDatas[0].characterIndex, 11);
  EXPECT_FLOAT_EQ(mix.actionTrackingDatas[1].time, 31.46f);
}

TEST(MixRecordTest, WhatIsNoMixChangesNothing) {
  // In turn: no JSON, a wrong root, a cut text, a number for the list, an object for a number.
  for (const char* text : {"hello", "[]", "{", R"({"a000":7})", R"({"a000":[{"a001":{}}]})"}) {
    LoopGameActionTrackingDataWrapper mix{"mine", {}};
    EXPECT_FALSE(MixRecord::DecompressActionTrackingData(text, mix)) << text;
    EXPECT_EQ(mix.songId, "mine");
  }
}

TEST(MixRecordTest, OnlyWhatAMixHasCanBePlayed) {
  constexpr float kNever = std::numeric_limits<float>::infinity();
  const struct {
    LoopGameActionTrackingData action;
    bool playable;
  } cases[] = {
      {{Type::OnClick, 0, 6, 15}, true},    {{Type::OnClick, 0, 7, 0}, false},
      {{Type::OnClick, 0, 0, 16}, false},   {{Type::OnClick, 0, -1, 0}, false},
      {{Type::ToggleMute, 0, 3, -1}, true}, {{Type::ToggleSolo, 0, 99, 0}, false},
      {{Type::OnHorror, 0, -1, -1}, true},  {{Type::OnHorror, kNever, -1, -1}, false},
      {{Type(6), 0, 0, 0}, false},          {{Type(-1), 0, 0, 0}, false},
  };
  // Both limits are exclusive: slot 6 of 7 and character 15 of 16 pass, 7 and 16 don't.
  for (const auto& [action, playable] : cases)
    EXPECT_EQ(MixRecord::IsPlayable(action, 7, 16), playable) << int(action.actionType) << action.slotIndex;
}
