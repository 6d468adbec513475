/*
 * Fills the GameConfig table from values set remotely, using stored ones until the fetched ones
 * are ready. LoadNewConfig hands each field to the getter for its type, and these all get their
 * text from GetRemoteString. Wake makes the first pass and Frame one more after the fetch; both
 * then raise onRemoteConfigLoad, so listeners must cope with being called twice.
 */
#include "game/online/RemoteConfig.h"

#include <map>

#include "engine/assets/Resources.h"
#include "engine/core/ColorText.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Device.h"
#include "engine/services/RemoteValues.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"

REGISTER(RemoteConfig);

namespace {

const std::string kMultiConfig = "MULTI_CONFIG";  // an object with values for other keys

// These texts are the names under which values are fetched and stored, so changing one cuts it off
// from both. They keep to the 12 characters that GetRemoteString allows.
const std::map<RemoteKey, const char*> kKeyTexts = {
    {RemoteKey::DEFAULT, "ODEFAULT"},
    {RemoteKey::NOTE_UP_MODE, "ONOTEUP"},
    {RemoteKey::TWO_VESKER_MODE, "OTWOFK"},
    {RemoteKey::CHALLENGE_MODE, "OCHALLEGE"},
    {RemoteKey::TILES_HOP_MODE, "OTILESHOP"},
    {RemoteKey::SHOOTING_GAME_MODE, "OSHOOTINGG"},
    {RemoteKey::CHARACTER_TEST_MODE, "OCHARTEST"},
    {RemoteKey::LUCKY_STAR_BOOST_ITEM, "OLSBT"},
    {RemoteKey::IS_CALL_API_REQUEST, "ISCLLAPI"},
    {RemoteKey::FOOD_MODE, "FOOD_MODE"},
    {RemoteKey::CHARACTER_TEST_MODE2, "OCHARTEST2"},
    {RemoteKey::FREE_PLAY_LANDSCAPE_MODE, "OFPLMODE"},
    {RemoteKey::CUSTOM_MAP_OR_SONG, "CUSTOMMOS"},
    {RemoteKey::CUSTON_SONG_OPTION_ENABLE, "SONGOPTIONE"},
    {RemoteKey::CUSTOM_HEALTH_BAR_ENABLE, "CHEALTHBARE"},
    {RemoteKey::CUSTOM_TOUCH_EFFECT_ENABLE, "CTOUCHEFFE"},
    {RemoteKey::CUSTOM_COMBO_TEXT_ENABLE, "CCOMBOTE"},
    {RemoteKey::ADJUST_LACENTY_ENABLE, "ALACENTYE"},
    {RemoteKey::SETTING_LANGUAGE_ENABLE, "SLANGUAGEE"},
    {RemoteKey::COUNT_DOWN_START_GAME_ENABLE, "COUNTDOWNSGE"},
    {RemoteKey::PRACTICE_MODE_ENABLE, "PRACMODEE"},
    {RemoteKey::MULTI_NOTE_HIT_FADE_EFFECT_ENABLE, "MNHFEE"},
    {RemoteKey::PP_RANKING_ENABLE, "PPRANKINGE"},
    {RemoteKey::CUSTOM_SONG_OPTION_2_ENABLE, "CSONGOE2"},
    {RemoteKey::CUSTOM_TAP_AREA_POSITION_ENABLE, "CTAPAREAPE"},
    {RemoteKey::SONG_MUSIC_PREVIEW_ENABLE, "SONGMPE"},
    {RemoteKey::CUSTOM_COMBO_TEXT_EACH_TURN_ENABLE, "CCTETE"},
    {RemoteKey::TUNKLET_MOBILE_OR_HTML, "TUNKLETMOH"},
    {RemoteKey::CHARACTER_BUILDER_ENABLE, "CHARBUILDEN"},
};

void ReadList(const std::string& key, std::vector<float>& list) {
  std::vector<float> numbers;
  for (const std::string& part : Split(RemoteConfig::GetRemoteString(key), ","))
    if (const auto number = ParseFloat(part)) numbers.push_back(*number);
  // Parts that are no numbers are dropped, so "1,x,3" gives 1 and 3. When none is left the old
  // list stays, which means a remote value can't empty it.
  if (!numbers.empty()) list = numbers;
}

void Read(const GameConfig::Field& field) {
  const std::string key = field.remoteKey;
  if (key.empty()) return;
  // The variant holds pointers into GameConfig, so this writes the setting itself. Its present
  // value serves as the fallback: a missing or unreadable text leaves it unchanged.
  if (auto* const* number = std::get_if<int*>(&field.value)) {
    **number = RemoteConfig::GetRemoteInt(key, **number);
  } else if (auto* const* number = std::get_if<float*>(&field.value)) {
    **number = RemoteConfig::GetRemoteFloat(key, **number);
  } else if (auto* const* text = std::get_if<GameConfig::Text*>(&field.value)) {
    **text = RemoteConfig::GetRemoteString(key, **text);
  } else if (auto* const* color = std::get_if<Color*>(&field.value)) {
    **color = RemoteConfig::GetRemoteColor(key, **color);
  } else if (auto* const* list = std::get_if<GameConfig::FloatList*>(&field.value)) {
    ReadList(key, **list);
  }
}

// Sound is late by a time that depends on the device: texts like { "ThinkPad X220": 40 } say it.
void ReadLatency(const Json& known, const std::string& remoteKey, float& latency) {
  const std::string& model = Device().model;
  // A model that isn't listed leaves the latency as it was.
  if (const Json* own = known.Find(model)) latency = float(own->AsInt());
  const Json remote = Json::Parse(RemoteConfig::GetRemoteString(remoteKey));
  // Read last so that it wins: with 40 built in and 55 remote, the result is 55.
  if (const Json* own = remote.Find(model)) latency = own->AsFloat();
}

}  // namespace

std::string RemoteConfig::GetRemoteString(const std::string& key, const std::string& fallback) {
  // Only a report; the value is still looked up.
  if (key.size() > 12) Log::Error("ERROR : KEY IS NOT ALLOW THAN 12: " + key);
  std::string text = Preferences::GetText(key, fallback);
  if (IsRemoteConfigsReady()) {
    // The setting decides what stands in for a key that wasn't fetched. With "5" stored and a
    // fallback of "3", it gives "5" when on and "3" when off.
    text = RemoteValues::Get(key, GameConfig::LOAD_LAST_REMOTE_CONFIG_FROM_MEMORY >= 1 ? text : fallback);
    // Stored for the next start, before the fetch is done. This comes ahead of the MULTI_CONFIG
    // lookup, so a value from there isn't stored under the single key.
    Preferences::SetText(key, text);
  }
  // Ends the recursion, since the next line calls this same function for MULTI_CONFIG.
  if (key == kMultiConfig) return text;
  const std::string multi = GetRemoteString(kMultiConfig);
  if (multi.find('{') == std::string::npos) return text;
  const Json values = Json::Parse(multi);
  const Json* own = values.Find(key);
  // A key within MULTI_CONFIG beats the one fetched by itself.
  return own ? own->AsText() : text;
}

// Whoever runs the game hears of a slip in these values.
template <class T>
static std::optional<T> GetRemote(const std::string& key, std::optional<T> parse(std::string_view)) {
  // Read without a fallback, so a missing value comes as empty text and passes without a warning;
  // the caller then puts in its own fallback.
  const std::string text = RemoteConfig::GetRemoteString(key);
  const std::optional<T> value = parse(text);
  if (!value && !text.empty()) Log::Warning("remote value " + key + " can't be \"" + text + "\"");
  return value;
}

int RemoteConfig::GetRemoteInt(const std::string& key, int fallback) {
  return GetRemote<int>(key, &ParseInt).value_or(fallback);
}

float RemoteConfig::GetRemoteFloat(const std::string& key, float fallback) {
  const auto number = GetRemote<float>(key, &ParseFloat);
  if (!number) return fallback;
  DebugLog::Log(key + " = " + ToText(*number));
  return *number;
}

Color RemoteConfig::GetRemoteColor(const std::string& key, Color fallback) {
  return GetRemote<Color>(key, &ParseColor).value_or(fallback);
}

std::string RemoteConfig::KeyText(RemoteKey key) {
  // The two-player mode's switch has been given out under two names, and either may be the one that is set.
  static const std::string kTwoPlayers = "OTWOVK";
  // This name goes first when it has any text; otherwise the one in the table is used.
  if (key == RemoteKey::TWO_VESKER_MODE && !GetRemoteString(kTwoPlayers).empty()) return kTwoPlayers;
  const auto found = kKeyTexts.find(key);
  return found == kKeyTexts.end() ? "" : found->second;
}

bool RemoteConfig::IsRemoteConfigsReady() { return RemoteValues::AreFetched(); }

void RemoteConfig::LoadNewConfig() {
  // It says how the others are read.
  Read(*GameConfig::Find("LOAD_LAST_REMOTE_CONFIG_FROM_MEMORY"));
  for (const GameConfig::Field& field : GameConfig::Fields()) Read(field);

  const auto* asset = Resources::Load<TextAsset>("audio_latency_data");
  // Without the asset the remote texts can still set both times.
  const Json known = asset ? Json::Parse(asset->text) : Json();
  // Runs after the table, so a time given for this device model has the last word.
  ReadLatency(known["device"], "ADJLATIMED", GameConfig::DEFAULT_LATENCY_TIME);
  ReadLatency(known["bluetooth"], "ADJLABTIMED", GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME);
}

void RemoteConfig::Wake() {
  // A second instance leaves before it can load the settings again.
  if (ins) return DestroyLater(Object());
  ins = this;
  Scenes::KeepForever(Object());
  // Must come before LoadNewConfig, which falls back on whatever the fields hold at that moment.
  GameConfig::LoadSettings();
  LoadNewConfig();
  onRemoteConfigLoad.Invoke();
}

void RemoteConfig::Frame() {
  // Looks every frame until the fetch is done; isLoad then keeps the second pass from repeating.
  if (isLoad || !IsRemoteConfigsReady()) return;
  isLoad = true;
  LoadNewConfig();
  onRemoteConfigLoad.Invoke();
}
