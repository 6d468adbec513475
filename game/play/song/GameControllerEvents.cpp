// What the events of a chart do: zooms, shakes, lyrics, other singers.

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/graphics/Camera.h"
#include "game/basis/CommonUtil.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/GameUI.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/EventHandler.h"
#include "game/play/song/GameController.h"
#include "game/save/SettingController.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/maps/TextAnimation.h"
#include "game/stage/maps/WorldObjectPositionController.h"

// ---- Events of the chart -----------------------------------------------------------------------------

void GameController::HandleEvent(const NoteEventItem& event) {
  const bool isFlash =
      event.noteTag.find("Flash") != std::string::npos || event.noteTag.find("flash") != std::string::npos;
  // With splashes switched off, an event whose tag has Flash or flash in it doesn't invoke its
  // onTrigger. The switch below runs all the same, so a zoom or a lyric under such a tag still
  // happens.
  if (!isFlash || SettingController::IsShowNoteSplash) Event<>(event.onTrigger).Invoke();

  // Text that can't be read as a number gives the fallback, and so does a value that is infinite
  // or not a number, so the camera and the scroll speed get finite values. A readable 0 stays 0.
  const auto number = [](const std::string& text, float fallback) {
    const float value = ParseFloat(text).value_or(fallback);
    return std::isfinite(value) ? value : fallback;
  };
  const std::string &data1 = event.mappingEventData1, &data2 = event.mappingEventData2,
                    &data3 = event.mappingEventData3;
  const float beat = musicController->timePerBeat;
  switch (event.triggerType) {
    case TriggerType::Add_Camera_Zoom:
      return camera.AddCameraZoom(number(data1, 0.015f), number(data2, 0), number(data3, beat));
    case TriggerType::Play_Animation: return PlayCharacterAnimation(data1, data2);
    case TriggerType::Change_Character: return ChangeCharacter(data1, data2);
    case TriggerType::Lyric: return ShowLyric(event);
    case TriggerType::Screen_Shake: {
      // Without a DataEventHandler the shake moves the position alone: rotation and scale are off.
      const DataEventHandler* events = DataEventHandler::ins.Get();
      return events ? camera.ScreenShake(data1, data2, events->isShakePostion, events->isShakeRotation,
                                         events->isShakeScale)
                    : camera.ScreenShake(data1, data2, true, false, false);
    }
    case TriggerType::Change_Scroll_Speed: return ChangeScrollSpeed(number(data1, 1), number(data2, 0));
    case TriggerType::Add_Map_Zoom: {
      // The second number is taken off as b / (b + 1). With both fallbacks that is 0.015 - 0.03 /
      // 1.03, about -0.014; a second number of 0 leaves the first as it is.
      const float b = number(data2, 0.03f);
      return camera.SetMapZoom(number(data1, 0.015f) - b / (b + 1), beat);
    }
    case TriggerType::Set_Cam_Zoom:
      return camera.SetCameraZoom(number(data1, 1), number(data2, beat), EaseFrom(data3));
    case TriggerType::None: return;
  }
}

namespace {

// Where the stage has whom a chart means: the sides may be swapped. A role by a number that there isn't is
// the opponent's.
CharacterRole RoleInSong(CharacterRole role) {
  if (role == CharacterRole::Girlfriend) return role;
  // The != turns the answer round when the sides are swapped. Boyfriend unswapped is true !=
  // false, the player's side; swapped it is true != true, the opponent's. The girlfriend has left
  // above, as she has no other side to go to.
  const bool isOnPlayersSide = (role == CharacterRole::Boyfriend) != LevelController::ins->isSwapCharacter;
  return isOnPlayersSide ? CharacterRole::Boyfriend : CharacterRole::Opponent;
}

}  // namespace

void GameController::PlayCharacterAnimation(const std::string& animation, const std::string& who) {
  DebugLog::Log("Anim to play: " + animation + " character " + who);
  const Ref<Character> character = mapData->SideOf(RoleInSong(Character::GetCharacterType(who))).main;
  character ? character->PlayAnimationByName(animation)
            : Log::Warning("Can not find character to play animation");
}

void GameController::ChangeCharacter(const std::string& who, const std::string& text) {
  const CharacterRole role = Character::GetCharacterType(who);
  const std::string name = Character::GetCharacterName(text);
  DebugLog::Log("Auto Change_Character: " + who + " to " + name + " Char type " + NameOf(role));
  // A role that has no name ends here, before anything on the stage has changed.
  if (NameOf(role).empty()) return;
  const MapData::Side side = mapData->SideOf(RoleInSong(role));
  const Ref<Character> current = side.main;
  // Nobody to replace, or the right one is there already. The boyfriend's object is compared with
  // the derived name, the others with the text as the chart has it; a match that slips through is
  // caught below, when the search finds the current singer.
  if (!current || current->Object()->name == (role == CharacterRole::Boyfriend ? name : text)) return;

  auto& singers = side.all;
  // The one who leaves must be in the list, or a later event couldn't find them to bring them
  // back. The search before it keeps them from being listed twice.
  if (std::ranges::find(singers, current) == singers.end()) singers.push_back(current);
  const auto next = std::ranges::find_if(singers, [&name](const Ref<Character>& singer) {
    // The list may hold empty entries. Both names go through GetCharacterName, so they are
    // compared in the same form.
    return singer && Character::GetCharacterName(singer->Object()->name) == name;
  });
  if (next == singers.end()) return DebugLog::Log("Can not find character name " + name);
  if (*next == current) return;
  const Ref<SceneObject> object = (*next)->Object();
  // The newcomer takes over the alpha of the one who leaves, so a singer who was faded out doesn't
  // come back in full by being changed.
  object->SetActive(true);
  (*next)->SetAlpha(current->GetAlpha());
  current->Object()->SetActive(false);
  // Read before the spread is set to 1, as the map changes its singer with the row unspread and
  // the last line needs the old value to spread it again.
  const float spread = camera.singersSpread;
  SpreadSingers(1);
  switch (role) {
    case CharacterRole::Boyfriend: mapData->ChangeMyPlayerInMap(object); break;
    case CharacterRole::Opponent: mapData->ChangeOpPlayerInMap(object); break;
    case CharacterRole::Girlfriend: mapData->ChangeGirlfriendInMap(object); break;
  }
  SpreadSingers(spread);  // the newcomer stands beside the row, too
}

void GameController::ShowLyric(const NoteEventItem& event) {
  std::string text = event.mappingEventData2;
  const auto& byLanguage = event.mappingEventData2List;
  // A negative language turns into a huge size_t and fails the check against the list's size. With
  // three texts, language 3 fails as well, and the lyric stays the one from mappingEventData2.
  if (const size_t language = size_t(int(SettingController::CurrentLanguage));
      GameConfig::SETTING_LANGUAGE_ENABLE > 0 && language < byLanguage.size())
    text = byLanguage[language];

  const SceneObject* stage = mapData->Object();
  // The chart may name the object that shows the lyric. If it names none, or that one isn't found
  // or has no TextAnimation, the first TextAnimation under the stage is used.
  const SceneObject* named = event.mappingEventData1.empty() ? nullptr : stage->Find(event.mappingEventData1);
  auto* lyric = named ? named->Get<TextAnimation>() : nullptr;
  if (!lyric) lyric = stage->GetInChildren<TextAnimation>(true);
  if (!lyric) return Log::Warning("Can not find TextAnimation component InGameShowText");
  // Filled in just where the stage hasn't set a text of its own; it stays set for the lyrics that
  // follow.
  if (!lyric->textUI) lyric->textUI = gameUI->textLyrics;
  std::string color = event.mappingEventData3;
  // Quotes around the colour would break the tag: "FF0000" with its quotes becomes
  // <color=#FF0000>. If nothing is left, the text goes out without a tag.
  std::erase(color, '"');
  lyric->Play(color.empty() ? text : "<color=#" + color + ">" + text + "</color>");
}
