#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Needs.h"
#include "engine/ui/Canvas.h"
#include "game/stage/words/WordRules.h"

class ImageAnimate;
class OnTapSprite;
class Sprite;
class Text;
class TimeCountDown;

// A word to be put together from its letters, against the clock, in the middle of a song. The stage says what
// comes of it. The first child of its object is the panel.
class TextGameController : public Component, public HasNeeds {
 public:
  static inline Ref<TextGameController> ins;

  std::vector<TextGameTextList> dataConfig;
  Ref<TimeCountDown> timeCountDown;
  std::vector<Ref<Sprite>> missingAlphaBet;        // pictures of letters
  std::vector<Ref<ImageAnimate>> missingTextList;  // the word; the first child of each covers its letter
  std::vector<Ref<Text>> textList;                 // its letters in disorder; each on or below an OnTapSprite
  Event<> onCompleteText, onOutOfTime, onWrongText;
  Event<> onTrueText;  // for each letter
  Event<> onClose;
  int correctCount = 0;  // letters found
  int countdownSeconds = 0;
  std::string currentWord = "TEST";

  void Start() override;
  void Frame() override;
  void Play(int seconds);  // at most that long
  std::string RandomText(float maxTime);
  void OnTapSpriteDown(Ref<OnTapSprite> tapped);
  void OnTimeUp();
  void Close();

  FIELDS(dataConfig, timeCountDown, missingAlphaBet, missingTextList, textList, onCompleteText, onOutOfTime,
         onWrongText, onTrueText, onClose)
  NEEDS(Get<Canvas>(), Object()->Child(0), timeCountDown, missingAlphaBet, missingTextList, textList,
        PlacesForLetters())
  ACTIONS(Play, OnTapSpriteDown, Close)

 private:
  bool PlacesForLetters() const;  // are there any, for those of both lists?
  void ShowWord();
  void ShowLetters();

  std::vector<std::string> letters_;  // of the word
};
