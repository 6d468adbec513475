// Asks the player to say what they think of the game.

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/AskForReview.h"
#include "game/foundation/widgets/Popup.h"

// A short conversation on a single panel. Each step calls Ask, which replaces the question, the
// captions and what the two buttons do. A yes to the first question leads to ShowLike, a yes there
// to RateNow, and a no to either hides the panel.
class RatePopup : public Popup {
 public:
  Ref<Text> status;
  Ref<Button> btnYes, btnNo;

  void Start() override { ShowLikeQuestion(); }

  // One time in three, until the player has rated.
  void RandomShow() {
    const bool isRated = Preferences::GetInt("Rated") == 1;
    Log::Info(" Is rate " + ToText(isRated));
    // Without a page to open there is no point in asking.
    if (isRated || GameConfig::GAME_URL.empty() || Random::Int(0, 3) != 0) return;
    // An earlier round may have left the panel at a later question.
    ShowLikeQuestion();
    showPopup();
  }
  void ShowLikeQuestion() {
    Ask("Bạn yêu quí có thích trò chơi này hay cần thêm bài hát không?", "Có chứ <3", &RatePopup::ShowLike,
        "Ghét vãi", &RatePopup::hidePopup);
  }
  void ShowLike() {
    Ask("Hãy bình luận trên trang ứng dụng giúp mình nhé?", "Ngay và luôn", &RatePopup::RateNow, "Biến !!!",
        &RatePopup::hidePopup);
    // Ask has changed the panel already; sliding out and in again sets the new question apart from
    // the last.
    ReShow();
  }
  void showUnlike() {
    Ask("Méo thích thì thôi :))", "Ok, sure", &RatePopup::RateNow, "No, thanks", &RatePopup::hidePopup);
    ReShow();
  }
  void RateNow() {
    hidePopup();
    Desktop::OpenLink(GameConfig::GAME_URL);
    // Going to the page counts as having rated, whether or not a review follows, and RandomShow
    // stays quiet from then on.
    Preferences::SetInt("Rated", 1);
  }

  FIELDS_OF(Popup, status, btnYes, btnNo)
  ACTIONS_OF(Popup, RandomShow, ShowLikeQuestion, ShowLike, showUnlike, RateNow)

 private:
  using Operation = void (RatePopup::*)();

  void Ask(const char* question, const char* yes, Operation onYes, const char* no, Operation onNo) {
    // The question and the captions are looked up just as they are written, so a new wording needs
    // its own entry in the text table.
    status->text = Translated(question);
    const auto set = [this](Button& button, const char* text, Operation operation) {
      button.GetInChildren<Text>()->text = Translated(text);
      // The same buttons serve every question; without this, a click would also run the operations
      // of the earlier ones.
      button.onClick.RemoveAll();
      button.onClick.Add(Bind([this, operation] { (this->*operation)(); }));
    };
    set(*btnYes, yes, onYes);
    set(*btnNo, no, onNo);
  }
};
REGISTER(RatePopup);

// Leaves opening the page to the popup's callback. "Rated" is not set on this way, so RandomShow
// may still ask later.
void AskForReview() {
  CommonPopup::Ask("",
                   Translated("Please rate 5 star and add your mod name in review. We will try to add "
                              "as soon as possible!"),
                   [] { Desktop::OpenLink(GameConfig::GAME_URL); });
}

// For buttons that ask for a review.
class UiUtil : public Component {
 public:
  // Goes through the popup first, where OpenStore leads straight to the page.
  void NoticeAndOpenStore() { AskForReview(); }
  void OpenStore() { Desktop::OpenLink(GameConfig::GAME_URL); }

  ACTIONS(NoticeAndOpenStore, OpenStore)
};
REGISTER(UiUtil);
