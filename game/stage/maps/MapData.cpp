/*
 * Finds the singers for each note and answers what the stage offers. Wake makes real characters of
 * templates, and Start gathers the handlers for accuracy and health below the stage. For a note,
 * GetPlayers picks the side, looks up the tag there, remembers who sang last and, for notes beside
 * the main one, may hand over copies instead. The small getters fall back to GameConfig where the
 * stage sets nothing.
 */
#include "game/stage/maps/MapData.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/video/VideoPlayer.h"
#include "game/basis/GameConfig.h"
#include "game/chart/ChartRecords.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/song/GameController.h"
#include "game/stage/maps/TextAnimation.h"
#include "game/stage/triggers/ValueBands.h"

REGISTER_FOR_PACKS(MapData);

using Characters = std::vector<Ref<Character>>;

void MapData::Wake() {
  GameController* song = GameController::THIS.Get();
  // The first stage to wake becomes the song's own. A stage that a medley brings in later finds
  // the place taken and leaves it so.
  if (song && !song->mapData) song->mapData = this;
  // Who is named as a template, comes as a copy.
  const auto bring = [this](auto& part) {
    // The part comes by reference, so the field itself points to the copy afterwards and the
    // template stays untouched.
    if (part && part->Object()->IsTemplate()) part = Instantiate(part, Object());
  };
  for (Ref<Character>* singer : {&myPlayer, &opPlayer, &girlFriendPlayer}) bring(*singer);
  bring(videoPlayer);
}

void MapData::Start() {
  if (videoPlayer) videoPlayerDefaultPosition = videoPlayer->Object()->Position();
  const auto accuracy = Object()->GetAllInChildren<GameAccuracyHandler>(true);
  listGameAccuracyChangeHandlers.assign(accuracy.begin(), accuracy.end());
  const auto health = Object()->GetAllInChildren<GameHealthChangeEventHandler>(true);
  listGameHealthChangeHandlers.assign(health.begin(), health.end());
}

// ---- Who sings ----

static Characters WithTag(const Characters& side, Ref<Character> main, const std::string& tag) {
  Characters found;
  for (const auto& one : side) {
    // An empty tag matches nobody and so leads to the main singer. Those asleep are passed over
    // even if their tag fits.
    if (tag.empty() || !one || !one->Object()->IsActive()) continue;
    if (one->tag == tag || std::ranges::count(one->tags, tag) > 0) found.push_back(one);
  }
  // The result is never empty, which GetPlayers needs for front(). Where the side has no main
  // singer, it holds one empty Ref, so callers must check each entry.
  if (found.empty()) found.push_back(main);
  return found;
}

Characters MapData::GetMyPlayer(const std::string& tag) const { return WithTag(myPlayers, myPlayer, tag); }
Characters MapData::GetOpPlayer(const std::string& tag) const { return WithTag(opPlayers, opPlayer, tag); }
Characters MapData::GetGirlFriendPlayer(const std::string& tag) const {
  return WithTag(girlFriendPlayers, girlFriendPlayer, tag);
}
Characters MapData::GetPlayer(const std::string& tag) const {
  Characters all;
  // Each side falls back on its own, so a tag that nobody bears gives the three main singers.
  for (const Characters& some : {GetMyPlayer(tag), GetOpPlayer(tag), GetGirlFriendPlayer(tag)})
    all.insert(all.end(), some.begin(), some.end());
  return all;
}

Characters MapData::GetPlayers(const BoxBaseData& note) {
  Characters singers;
  // The girlfriend's section is asked first: a note with both gfSection and mustHitSection goes to
  // her. If the stage doesn't use such sections or has no girlfriend, mustHitSection decides.
  if (isUseGfSection && note.gfSection && girlFriendPlayer) {
    singers = GetGirlFriendPlayer(note.note_tag);
    activeGirlFriendPlayer = singers.front();
  } else if (note.mustHitSection) {
    singers = GetMyPlayer(note.note_tag);
    activeMyPlayer = singers.front();
  } else {
    singers = GetOpPlayer(note.note_tag);
    activeOpPlayer = singers.front();
  }
  // The main note is sung by the singers themselves, the others by their copies, unless the stage
  // has switched copies off.
  return note.isMainNote || !hasCharacterShadow ? singers : GetSubPlayers(singers);
}

// ---- What the stage offers ----

bool MapData::HasVoicePlayer() const {
  // Needs the chart of sung notes and at least one side whose voice is enabled; HasBothVoicePlayer
  // wants both sides.
  return voiceData && ((myPlayer && myPlayer->IsVoiceEnabled()) || (opPlayer && opPlayer->IsVoiceEnabled()));
}
bool MapData::HasBothVoicePlayer() const {
  return voiceData && myPlayer && myPlayer->IsVoiceEnabled() && opPlayer && opPlayer->IsVoiceEnabled();
}
float MapData::VoiceBpmBefore() const {
  // Zero counts as unset, just like the default of -1, so a stage can't ask for a span of 0 beats.
  // The getters below treat their values the same way.
  return voiceBpmDeltaBefore > 0 ? voiceBpmDeltaBefore : GameConfig::VOICE_BPM_BEFORE;
}
float MapData::VoiceBpmAfter() const {
  return voiceBpmDeltaAfter > 0 ? voiceBpmDeltaAfter : GameConfig::VOICE_BPM_AFTER;
}
float MapData::CameraWidth() const {
  return cameraWidth > 0 ? cameraWidth : GameConfig::CAMERA_DEFAULT_WIDTH;
}
float MapData::DataOffsetTime() const { return noteMappingData ? noteMappingData->dataOffsetTime : 0; }

void MapData::ResetVideoPlayerPositionToDefault() {
  if (videoPlayer) videoPlayer->Object()->SetPosition(videoPlayerDefaultPosition);
}
void MapData::DisableAllInGameTextAnimation() {
  for (TextAnimation* text : Object()->GetAllInChildren<TextAnimation>(true))
    text->Object()->SetActive(false);
}
