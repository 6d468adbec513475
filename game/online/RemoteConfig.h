#pragma once
// Values that retune the game from afar. It fills GameConfig at start, and again when the fetched ones are
// in.

#include <string>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

// Switches that scene content asks for; the number is stored there.
NAMED_ENUM(RemoteKey, DEFAULT = 0, NOTE_UP_MODE = 1, TWO_VESKER_MODE = 2, CHALLENGE_MODE = 3,
           TILES_HOP_MODE = 4, SHOOTING_GAME_MODE = 5, CHARACTER_TEST_MODE = 6, LUCKY_STAR_BOOST_ITEM = 7,
           IS_CALL_API_REQUEST = 8, FOOD_MODE = 9, CHARACTER_TEST_MODE2 = 10, FREE_PLAY_LANDSCAPE_MODE = 11,
           CUSTOM_MAP_OR_SONG = 12, CUSTON_SONG_OPTION_ENABLE = 13, CUSTOM_HEALTH_BAR_ENABLE = 14,
           CUSTOM_TOUCH_EFFECT_ENABLE = 15, CUSTOM_COMBO_TEXT_ENABLE = 16, ADJUST_LACENTY_ENABLE = 1000,
           SETTING_LANGUAGE_ENABLE = 1001, COUNT_DOWN_START_GAME_ENABLE = 1002, PRACTICE_MODE_ENABLE = 1003,
           MULTI_NOTE_HIT_FADE_EFFECT_ENABLE = 1004, PP_RANKING_ENABLE = 1005,
           CUSTOM_SONG_OPTION_2_ENABLE = 1006, CUSTOM_TAP_AREA_POSITION_ENABLE = 1007,
           SONG_MUSIC_PREVIEW_ENABLE = 1015, CUSTOM_COMBO_TEXT_EACH_TURN_ENABLE = 1016,
           TUNKLET_MOBILE_OR_HTML = 1017, CHARACTER_BUILDER_ENABLE = 2001)

class RemoteConfig : public Component {
 public:
  static constexpr int order = -100;  // others read their settings when they wake
  static inline Ref<RemoteConfig> ins;

  bool isLoad = false;         // the fetched values are in force
  Event<> onRemoteConfigLoad;  // after every pass: the first one has only what is built in or remembered

  // What MULTI_CONFIG says of the key, else the fetched value, else the last one that was, else the fallback;
  // this also stands in for a text that is no such value.
  static std::string GetRemoteString(const std::string& key, const std::string& fallback = "");
  static int GetRemoteInt(const std::string& key, int fallback);
  static float GetRemoteFloat(const std::string& key, float fallback);
  static Color GetRemoteColor(const std::string& key, Color fallback);
  static std::string KeyText(RemoteKey key);
  static bool IsRemoteConfigsReady();
  // Every value of the table into GameConfig.
  static void LoadNewConfig();

  void Wake() override;
  void Frame() override;
};
