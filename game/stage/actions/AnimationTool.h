#pragma once
// What a stage can do to its song by name: its events, triggers and animations call these. Those that change
// a song do nothing where none is played.
//
// Texts hold several values: "zoom:seconds:ease", "0.5,0.2:0,0". What they are stands beside each action.

#include <string>

#include "engine/scene/Component.h"

class ActionEvent;
class AnimationGraph;
class Animator;
class AudioClip;
class Character;
class GameController;
class HealthBar;
class MapData;
class NoteMappingData;
class TextScoreBonusEffect;

class AnimationTool : public Component {
 public:
  // ---- Camera, HUD and stage. Players can switch these off ----
  void AddCameraZoom55(const std::string& arguments);     // ratio:HUD ratio:seconds, and it springs back
  void SetCameraZoom(const std::string& arguments);       // zoom:seconds:ease
  void SetCameraHudZoom54(const std::string& arguments);  // zoom:seconds:ease
  void AddCameraHudZoom54(const std::string& arguments);  // amount::seconds:ease, and it springs back
  void SetMainCamZoom46(const std::string& arguments);    // size:seconds
  // To the marker's place and turn. Its scale says more: y the size, z the seconds.
  void SetMainCamZoom46(Ref<SceneObject> marker);
  void SetMapZoom(const std::string& arguments);  // zoom:seconds

  // ---- Shakes. seconds,strength of the stage:seconds,strength of the camera ----
  void ScreenShakePosition(const std::string& arguments);
  void ScreenShakeRotation(const std::string& arguments);
  void ScreenShakeScale(const std::string& arguments);

  // ---- Speed of the notes. ratio:seconds ----
  void ChangeScrollSpeed(const std::string& arguments);
  void AddScrollSpeed(const std::string& arguments);

  // ---- Whom the camera looks at ----
  void FocusCharacter(int who);  // 0 the companion, 1 the player, else the opponent
  void FocusSceneObject(Ref<SceneObject> object);
  void UnFocusSceneObjectIn(float seconds);  // -1: never
  void LockFocusCharacter();
  void UnlockFocusCharacter();
  void SetCameraSpeed55(float seconds);
  void AddCameraSpeed55(float seconds);
  void ResetCameraSpeed55();

  // ---- Health. `Bf`: of the boyfriend, whom the player does not play when sides are swapped ----
  void ChangeBfHealth(float change);
  void ChangeBfHealthHasMinHp(float change);  // the stage says how far down
  void ChangeBfHealthPercent(float share);
  void ChangeBfHealthPercentHasMinHp(float share);
  void ChangeMainPlayerHealth(float change);
  void ChangeMainPlayerHealth(int change);
  void ChangeMainPlayerHealthPercent(float share);  // that much is left
  void SetPlayerHealth(float health);
  void SetPlayerMaxHealth(float maximum);
  void ChangeHealthIncreaseRatio(float ratio);
  void ResetHealthIncreaseRatio();
  void ChangeHpBonusByLongNoteRatio(float ratio);
  void ResetHpBonusByLongNoteRatio();
  void ChangeHPReduceWhenMissNote(float damage);
  void ResetHPReduceWhenMissNote();
  void ChangeHPReduceWhenPressWrongNote(float damage);
  void ResetHPReduceWhenPressWrongNote();
  void ChangeEnemyDamage(float damage);
  void ChangeMinHPRemainWhenEnemyDamage(int health);
  void ChangePlayerHealth2(int change);
  void SetPlayerHealth2(int health);

  // ---- Score ----
  void AddGameScore(int points);
  void AddGameScore(float ratio);  // times that

  // ---- Singers, notes and HUD ----
  void ChangeMyPlayerInMap(Ref<SceneObject> character);
  void ChangeMyPlayerInMap(const std::string& path);  // below the stage
  void ChangeOpPlayerInMap(Ref<SceneObject> character);
  void ChangeOpPlayerInMap(const std::string& path);
  void ChangeGirlFriendInMap(Ref<SceneObject> character);
  void ChangeMyPlayer(Ref<AnimationGraph> moves);
  void ChangeOpponentPlayer(Ref<AnimationGraph> moves);
  void ChangeGirlfriendPlayer(Ref<AnimationGraph> moves);
  void ChangeTapArea(Ref<SceneObject> original);
  void ChangeCustomGameOver(Ref<Animator> animator);
  void ChangeTextScoreBonusEffect_48(Ref<TextScoreBonusEffect> effect);
  void MappingNote(Ref<NoteMappingData> rules);  // for the notes to come

  // ---- Songs and progress ----
  void GoToHome();
  void NextLevel();
  void GoToLevel(int index);
  void GoToLevel(const std::string& songId);
  void SetGameModeFreePlay();
  void ChangeListSongWeekStoryMode(const std::string& week);  // id:song,song,…
  void UnlockWeekStoryMode(const std::string& weekId);
  void UnlockWeekStoryModeNoteUp(const std::string& weekId);

  // ---- Other ----
  void FireActionEvent(Ref<ActionEvent> event);  // for achievements and challenges
  void ShowTextGameController(int seconds);
  void PlaySound(Ref<AudioClip> clip);
  void ShowAds(int isMain);
  void RandomRotation(const std::string& bounds);  // of this object; x,y,z:x,y,z
  void RandomPosition(const std::string& bounds);

  ACTIONS(AddCameraZoom55, SetCameraZoom, SetCameraHudZoom54, AddCameraHudZoom54, SetMainCamZoom46,
          SetMapZoom, ScreenShakePosition, ScreenShakeRotation, ScreenShakeScale, ChangeScrollSpeed,
          AddScrollSpeed, FocusCharacter, FocusSceneObject, UnFocusSceneObjectIn, LockFocusCharacter,
          UnlockFocusCharacter, SetCameraSpeed55, AddCameraSpeed55, ResetCameraSpeed55, ChangeBfHealth,
          ChangeBfHealthHasMinHp, ChangeBfHealthPercent, ChangeBfHealthPercentHasMinHp,
          ChangeMainPlayerHealth, ChangeMainPlayerHealthPercent, SetPlayerHealth, SetPlayerMaxHealth,
          ChangeHealthIncreaseRatio, ResetHealthIncreaseRatio, ChangeHpBonusByLongNoteRatio,
          ResetHpBonusByLongNoteRatio, ChangeHPReduceWhenMissNote, ResetHPReduceWhenMissNote,
          ChangeHPReduceWhenPressWrongNote, ResetHPReduceWhenPressWrongNote, ChangeEnemyDamage,
          ChangeMinHPRemainWhenEnemyDamage, ChangePlayerHealth2, SetPlayerHealth2, AddGameScore,
          ChangeMyPlayerInMap, ChangeOpPlayerInMap, ChangeGirlFriendInMap, ChangeMyPlayer,
          ChangeOpponentPlayer, ChangeGirlfriendPlayer, ChangeTapArea, ChangeCustomGameOver,
          ChangeTextScoreBonusEffect_48, MappingNote, GoToHome, NextLevel, GoToLevel, SetGameModeFreePlay,
          ChangeListSongWeekStoryMode, UnlockWeekStoryMode, UnlockWeekStoryModeNoteUp, FireActionEvent,
          ShowTextGameController, PlaySound, ShowAds, RandomRotation, RandomPosition)
};
