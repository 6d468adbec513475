#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

class Sprite;

// Stored by number, so the order stays. Songs can't be won yet: the first six give nothing.
NAMED_ENUM(RewardType, UNLOCK_SONG_FREE_PLAY, UNLOCK_SONG_TILES_HOP, UNLOCK_SONG_SHOOTING_GAME,
           UNLOCK_SONG_TWO_VESKER, UNLOCK_SONG_CHARACTER_TEST, UNLOCK_SONG_RANDOM_MODE, UNLOCK_CHARACTER_BF,
           UNLOCK_CHARACTER_GF, UNLOCK_CHARACTER_OP, UNLOCK_NOTE, UNLOCK_BACKGROUND, UNLOCK_MUSIC_SONG,
           GET_COIN, GET_ITEM, UNLOCK_TOUCH_EFFECT, UNLOCK_COMBO_TEXT, UNLOCK_HEALTH_BAR, UNLOCK_WEEK,
           UNLOCK_COMBO_TEXT_EACH_TURN)

// What content promises for an achievement, a login day, a prize … game/rewards gives it.
struct RewardData {
  std::string id;  // of a ticket also its item's, unless specialRewardId names one
  RewardType rewardType = RewardType::UNLOCK_SONG_FREE_PLAY;
  int num = 1;  // coins or tickets, or how many of the kind
  std::string title;
  std::string description;                // in English; {0} is the number
  std::vector<std::string> descriptions;  // by language; may be missing
  std::string specialRewardId;            // this one, in place of any
  Ref<Sprite> icon;

  std::string Description() const;  // in the player's language

  FIELDS(id, rewardType, num, title, description, descriptions, specialRewardId, icon)
};

// The one for the player's language, as chosen in the settings, else the English one, translated.
std::string InPlayersLanguage(const std::string& english, const std::vector<std::string>& byLanguage);
