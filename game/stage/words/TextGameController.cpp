/*
 * Runs a word puzzle during a song. Play picks a word, splits it into letters_, starts the
 * countdown, and fills the places of the word and the shuffled tiles. Taps arrive in
 * OnTapSpriteDown, which takes the letters strictly in order. A wrong letter, the last right one
 * or the end of the time leads to Close. That empties letters_, and with it empty further taps do
 * nothing.
 */
#include "game/stage/words/TextGameController.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/foundation/widgets/TimeCountDown.h"
#include "game/play/song/GameController.h"
#include "game/stage/scripting/OnTapSprite.h"

REGISTER_FOR_PACKS(TextGameController);

namespace {

SceneObject* TileOf(const Text& letter) { return letter.Object()->GetInParents<OnTapSprite>()->Object(); }

}  // namespace

// Part of what the class needs, since ShowWord and ShowLetters follow these pointers without
// asking again.
bool TextGameController::PlacesForLetters() const {
  return std::ranges::all_of(missingTextList,
                             [](const auto& place) {
                               return place && place->Object()->Rect() && place->Object()->Child(0);
                             }) &&
         std::ranges::all_of(textList, [](const auto& letter) {
           return letter && letter->Object()->template GetInParents<OnTapSprite>();
         });
}

void TextGameController::Start() {
  ins = this;
  Get<Canvas>()->camera = Camera::Main();
  if (const GameController* song = GameController::RunningSong()) {
    Object()->SetParent(song->Object()->Parent(), false);
    Object()->SetLayer(song->Object()->Layer(), true);  // it leaves that of the stage, too
  }
  // Set after the change of parent, so that the scale of 1 is the one relative to the new parent.
  Object()->SetLocalScale(1);
}

// Its clock stands still with the song.
void TextGameController::Frame() {
  const GameController* song = GameController::THIS.Get();
  if (song && !song->isPlaying()) timeCountDown->SkipFrame();
}

std::string TextGameController::RandomText(float maxTime) {
  const TextGameTextList* list = PickList(dataConfig, maxTime, Random::Float(0, 1));
  // The list's time is cut to whole seconds, 7.5 giving 7. With no list to choose from, the word
  // is HAHA, with 12 seconds for it.
  countdownSeconds = list ? int(list->time) : 12;
  return list ? Random::Pick(list->listText) : "HAHA";
}

void TextGameController::Play(int seconds) {
  currentWord = RandomText(float(seconds));
  // Limited by the shorter list, so that each letter has both a place and a tile: with 6 places
  // and 5 tiles, a word of 8 letters keeps its first 5.
  letters_ = LettersOf(currentWord, std::min(missingTextList.size(), textList.size()));
  correctCount = 0;
  Object()->Child(0)->SetActive(true);
  timeCountDown->StartRun(countdownSeconds, Bind([this] { OnTimeUp(); }));
  ShowWord();
  ShowLetters();
}

void TextGameController::ShowWord() {
  for (size_t i = 0; i < missingTextList.size(); ++i) {
    SceneObject* place = missingTextList[i]->Object();
    place->SetActive(i < letters_.size());
    // Puts the cover back on, as an earlier round took it off the letters that were found.
    place->Child(0)->SetActive(true);
    if (i >= letters_.size()) continue;
    std::vector<Ref<Sprite>> pictures;
    for (const Ref<Sprite>& picture : missingAlphaBet)
      if (IsPictureOf(letters_[i], picture->name)) pictures.push_back(picture);
    if (pictures.empty()) continue;
    missingTextList[i]->UpdateSpriteList(pictures);
    const Vec2 picture = pictures[0]->Size();
    const float height = place->Rect()->Size().y;
    // Keeps the height of the place and fits the width to the first picture: one of 50 by 100 at a
    // height of 80 becomes 40 wide.
    place->Rect()->SetSize({picture.x * height / picture.y, height});
  }
}

void TextGameController::ShowLetters() {
  std::vector<std::string> shuffled = letters_;
  Random::Shuffle(shuffled);
  for (size_t i = 0; i < textList.size(); ++i) {
    SceneObject* tile = TileOf(*textList[i]);
    // Tiles beyond the length of the word are hidden, and those tapped away in an earlier round
    // come back.
    tile->SetActive(i < shuffled.size());
    if (i >= shuffled.size()) continue;
    textList[i]->text = shuffled[i];
    tile->Get<OnTapSprite>()->messageObject = Object();
  }
}

void TextGameController::OnTapSpriteDown(Ref<OnTapSprite> tapped) {
  if (size_t(correctCount) >= letters_.size()) return;  // two fingers at once
  const auto* touched = tapped ? tapped->GetInChildren<Text>() : nullptr;
  if (!touched) return;
  // Both are references, and `expected` points into letters_, so it must not be read once Close
  // has emptied that.
  const std::string &expected = letters_[correctCount], &letter = touched->text;
  DebugLog::Log("Letter " + letter + ", expected " + expected);
  // Texts are compared, not tiles, so in HELLO either L will do for either place.
  if (letter != expected) {
    onWrongText.Invoke();
    return Close();
  }
  // The old count is the index of the place to uncover; the new one points to the next letter
  // expected.
  missingTextList[correctCount++]->Object()->Child(0)->SetActive(false);
  AudioManager2::Instance()->PlaySFX("clickText");
  tapped->Object()->SetActive(false);
  onTrueText.Invoke();
  if (size_t(correctCount) < letters_.size()) return;
  // Comes before onCompleteText, so that a bound call may start another round with Play without
  // this Close ending it. In the other two endings Close comes last.
  Close();
  onCompleteText.Invoke();
}

void TextGameController::OnTimeUp() {
  onOutOfTime.Invoke();
  Close();
}

void TextGameController::Close() {
  timeCountDown->Stop();
  letters_.clear();
  Object()->Child(0)->SetActive(false);
  onClose.Invoke();
}
