#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Tween.h"
#include "engine/scene/Needs.h"
#include "engine/ui/Pointer.h"
#include "game/foundation/dialog/DialogScript.h"

class Animator;
class AudioClip;
class Text;
class TextAsset;

// A box in which the singers talk, line by line. A tap finishes the line, and the next one goes on; so do
// Return and Space.
class Dialog : public Component, public ClickHandler, public HasNeeds {
 public:
  // ---- Who talks: by the name in the script, or only the player ("bf") and the opponent ----
  Ref<SceneObject> opPlayer, myPlayer;
  bool isUseCustomCharacter = false;
  std::vector<Ref<SceneObject>> listCustomPlayer;
  std::vector<Ref<SceneObject>> listCustomPlayerBefore;  // show who talked before
  Ref<Text> dialogText;
  Ref<Text> dialogTextBefore;

  // ---- What is said: a script by name in maps/, one for each language, or this one ----
  std::string dialogTextId;
  Ref<TextAsset> dialogTextAsset;
  std::vector<Ref<TextAsset>> listDialogTextAsset;
  bool isRandomText = false;  // one line of it

  // ---- How it sounds and moves ----
  std::vector<Ref<AudioClip>> listCustomSound;
  Ref<AudioClip> opPlayerSound, myPlayerSound, defaultPlayerSound;
  Ref<AudioClip> dialogCloseSound;  // as the box turns to another one
  bool hasSound = true;
  bool autoRun = false;  // goes on by itself after a second
  Ref<Animator> animBoxState;

  // `onFinished` is called once, however it ends.
  void Load(const std::string& name, std::function<void()> onFinished);
  void Load() { Load(dialogTextId, {}); }
  void ShowLine();
  void ShowNextLine();  // however much of this one is written
  void End();
  static inline std::function<bool()> isHeld;  // nothing goes on while a song around it is paused
  void OnSkip();
  SceneObject* GetCurrentPlayer();
  AudioClip* GetSound(const std::string& name) const;
  void AddSound(Ref<AudioClip> clip);

  void PointerClick(const Pointer&) override { OnSkip(); }
  void LateFrame() override;
  void Disable() override { End(); }
  void Destroy() override { End(); }

  FIELDS(opPlayer, myPlayer, isUseCustomCharacter, listCustomPlayer, listCustomPlayerBefore, dialogText,
         dialogTextBefore, dialogTextId, dialogTextAsset, listDialogTextAsset, isRandomText, listCustomSound,
         opPlayerSound, myPlayerSound, defaultPlayerSound, dialogCloseSound, hasSound, autoRun, animBoxState)
  NEEDS(dialogText)
  ACTIONS(Load, ShowLine, End, OnSkip)

 private:
  bool IsPlayerSpeaking() const { return line_.speaker == "bf"; }
  const TextAsset* FindScript(const std::string& name) const;
  void ShowPortraits();
  void ShowBox(bool isOtherSpeaker, bool isOtherState);
  void Type();
  void LineDone();
  void AnimateSpeaker(bool talks);
  AudioClip* Blip() const;
  Routine<> Babble(Ref<AudioClip> blip);

  std::vector<DialogLine> lines_;
  int lineIndex_ = -1;
  DialogLine line_;  // shown now
  std::function<void()> onFinished_;
  TweenHandle typing_;
  RoutineHandle<> voice_, next_;
};
