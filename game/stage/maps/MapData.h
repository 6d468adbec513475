#pragma once
// The stage of a song: who sings on it, what notes look like there, its music, its charts, and how hard it
// is.

#include <map>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/singers/Character.h"
#include "game/stage/maps/MapDataConfig.h"

class AllModLoader;
class Animator;
class AudioClip;
class ComboTextEffect;
class Food;
class GameAccuracyHandler;
class GameHealthChangeEventHandler;
class IntroData;
class NoteMappingData;
class TextAsset;
class TextScoreBonusEffect;
class VideoPlayer;

class MapData : public Component {
 public:
  static constexpr int order = -11;  // before all that may call the song as it wakes

  // ---- Characters: the main one of each side, and all whom notes can call by tag ----
  Ref<Character> myPlayer, opPlayer, girlFriendPlayer;  // the last one may be missing
  std::vector<Ref<Character>> myPlayers, opPlayers, girlFriendPlayers;
  bool isAllowChangeCharacter = true;  // the player's choices count here
  bool hasCharacterShadow = true;      // notes at the same time are sung by copies
  bool isUseGfSection = false;
  float singersReach =
      0;  // how far from the middle they can stand where the window is wide; 0: where they do

  // ---- Before and after the song ----
  std::vector<Ref<SceneObject>> listStartAnimation, listEndAnimation, listLoseAnimation;
  Ref<AudioClip> backgroundMusicStart, backgroundMusicEnd;
  Ref<IntroData> introAsset;
  Ref<Animator> animCustomGameOver;

  // ---- Look of the notes and the HUD: none leaves it to the player's skin or the game ----
  Ref<SceneObject> tapArea, perfectArea;
  Ref<SceneObject> shortNote, longNote;
  Ref<SceneObject> tapEffect;
  Ref<TextScoreBonusEffect> textScoreBonusEffect;
  Ref<ComboTextEffect> comboTextEachTurnEffect;
  Ref<SceneObject> healthBarCustom;
  Ref<SceneObject> timeBarCustom;
  std::vector<Ref<SceneObject>> listTick;  // what else moves to the beat
  bool isShowOpNote = true;
  float cameraWidth = -1;

  // ---- Song ----
  Ref<AudioClip> musicInst, musicVoice;
  std::vector<Ref<TextAsset>> noteDatas;  // charts: easy, normal, hard, hell
  Ref<TextAsset> voiceData;               // the chart of sung notes
  float voiceBpmDeltaBefore = -1;         // in beats
  float voiceBpmDeltaAfter = -1;
  float voiceBpmMaxTime = 2;
  Ref<NoteMappingData> noteMappingData;
  Ref<AllModLoader> allModLoader;  // of a medley
  Ref<VideoPlayer> videoPlayer;
  bool isYoutubeVideoOnly = false;
  std::string youtubeUrl;

  // ---- Health ----
  float enemyDamage = 0;               // by each note of the opponent
  int minHPRemainWhenEnemyDamage = 0;  // such damage stops there
  int hpReduceWhenPressWrong = 1;
  int maxHealth = 0;
  MapDataConfig mapDataConfig;
  MapDataConfigV2 mapDataConfigV2;
  Ref<Food> food;

  // ---- Now ----
  Ref<Character> activeMyPlayer, activeOpPlayer, activeGirlFriendPlayer;  // who sang last
  std::map<std::string, Ref<SceneObject>> subCharactersHash;              // copies that sing along, by name
  Vec3 videoPlayerDefaultPosition;
  std::vector<Ref<GameAccuracyHandler>> listGameAccuracyChangeHandlers;
  std::vector<Ref<GameHealthChangeEventHandler>> listGameHealthChangeHandlers;

  void Wake() override;
  void Start() override;

  // ---- Who sings ----
  struct Side {
    Ref<Character>& main;
    Ref<Character>& active;
    std::vector<Ref<Character>>& all;
  };
  Side SideOf(CharacterRole role);
  Ref<Character> CurrentMyPlayer() const { return activeMyPlayer ? activeMyPlayer : myPlayer; }
  Ref<Character> CurrentOpPlayer() const { return activeOpPlayer ? activeOpPlayer : opPlayer; }
  Ref<Character> CurrentGirlFriendPlayer() const {
    return activeGirlFriendPlayer ? activeGirlFriendPlayer : girlFriendPlayer;
  }
  // Those of a side with this tag, else its main one, who may be none.
  std::vector<Ref<Character>> GetMyPlayer(const std::string& tag) const;
  std::vector<Ref<Character>> GetOpPlayer(const std::string& tag) const;
  std::vector<Ref<Character>> GetGirlFriendPlayer(const std::string& tag) const;
  std::vector<Ref<Character>> GetPlayer(const std::string& tag) const;
  std::vector<Ref<Character>> GetPlayers(const BoxBaseData& note);

  // ---- Changing characters ----
  void ChangeMyPlayerInMap(Ref<SceneObject> character);
  void ChangeOpPlayerInMap(Ref<SceneObject> character);
  void ChangeGirlfriendInMap(Ref<SceneObject> character);
  void ChangeCharacterInfo(Ref<Character> current, Ref<Character> replacement, CharacterRole role);
  void SwapCharacter(Ref<Character> a, Ref<Character> b, bool keepScale);  // they change places
  // The sides change singers, each of whom stays in place and looks where they did.
  void SwapCharacter();
  static bool IsValidCharacterFormat(const Character& character);

  // ---- What the stage offers ----
  bool HasHellDifficulty() const { return noteDatas.size() > 3; }
  bool HasVoicePlayer() const;
  bool HasBothVoicePlayer() const;
  float VoiceBpmBefore() const;
  float VoiceBpmAfter() const;
  float CameraWidth() const;
  float DataOffsetTime() const;  // ms

  void ResetVideoPlayerPositionToDefault();
  void DisableAllInGameTextAnimation();

  FIELDS(myPlayer, opPlayer, girlFriendPlayer, myPlayers, opPlayers, girlFriendPlayers,
         isAllowChangeCharacter, hasCharacterShadow, isUseGfSection, singersReach, listStartAnimation,
         listEndAnimation, listLoseAnimation, backgroundMusicStart, backgroundMusicEnd, introAsset,
         animCustomGameOver, tapArea, perfectArea, shortNote, longNote, tapEffect, textScoreBonusEffect,
         comboTextEachTurnEffect, healthBarCustom, timeBarCustom, listTick, isShowOpNote, cameraWidth,
         musicInst, musicVoice, noteDatas, voiceData, voiceBpmDeltaBefore, voiceBpmDeltaAfter,
         voiceBpmMaxTime, noteMappingData, allModLoader, videoPlayer, isYoutubeVideoOnly, youtubeUrl,
         enemyDamage, minHPRemainWhenEnemyDamage, hpReduceWhenPressWrong, maxHealth, mapDataConfig,
         mapDataConfigV2, food)
  ACTIONS(ChangeMyPlayerInMap, ChangeOpPlayerInMap, ChangeGirlfriendInMap)

 private:
  void ChangeMain(const char* operation, Ref<SceneObject> character, CharacterRole role);
  // Faint copies, for singers who may have one.
  std::vector<Ref<Character>> GetSubPlayers(const std::vector<Ref<Character>>& singers);
};
