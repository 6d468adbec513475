/*
 * Runs the support page against a fake server, both for letters and for following by e-mail. Where
 * answers are needed, the server is connected before Open, and Await steps the game until they
 * arrive. The forms have to stay open through errors and close once the server has accepted what
 * was sent.
 */
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "game/menus/support/CustomerSupport.h"
#include "game/save/SettingController.h"
#include "tests/game/menus/MenuTest.h"
#include "tests/game/online/FakeBackend.h"

namespace {

class SupportTest : public MenuTest {
 protected:
  void Open() {
    GoToHub();
    Scenes::FindFirst<CustomerSupportController>(true)->Object()->SetActive(true);
    Step(3);
  }

  bool Await(const std::function<bool()>& test) {
    // Step is handed over as the thing to do between checks, so the game goes on while the server
    // answers.
    return FakeBackend::Await([this] { Step(); }, test);
  }

  FakeBackend server;
};

}  // namespace

TEST_F(SupportTest, SaysThatItNeedsAServer) {
  Open();
  EXPECT_TRUE(IsShown("need a server"));
  EXPECT_FALSE(UiFinder::Control("Write"));
}

TEST_F(SupportTest, ALetterIsKeptUntilItIsTaken) {
  server.Connect();
  Open();
  Tap("Write");
  auto* form = Scenes::FindFirst<SubmitFeedbackUI>(true);
  ASSERT_TRUE(form && form->IsActive()) << "whether the server answers or not";
  EXPECT_TRUE(Await([&] { return form->emailInput->Value() == "a@b.c"; })) << "as the server knows it";

  const auto send = [&](FakeBackend::Fault fault, const std::string& answer) {
    // Set before the tap, so that this very request meets the fault.
    server.Set(fault);
    Tap("Send");
    EXPECT_TRUE(Await([&] { return IsShown(answer); })) << answer;
    // Five seconds for the message to go. The same text is awaited several times in a row, and an
    // old one would pass for the new.
    Step(300);
  };
  form->feedbackType->SetValue(1);
  Tap("Feedback/Frame/Close");
  // Language 0 is German here, so the kind chosen before closing, number 1, reads "Fehler" in the
  // reopened form.
  SettingController::CurrentLanguage = 0;
  Tap("Write");
  EXPECT_TRUE(IsShown("Fehler")) << "it is about one still";
  SettingController::CurrentLanguage = 1;

  using Fault = FakeBackend::Fault;
  form->emailInput->SetValue("a b");
  send(Fault::None, "This e-mail address doesn't look right!");
  form->emailInput->SetValue("a@b.c");
  send(Fault::None, "Write something first!");
  form->feedbackInput->SetValue("Mehr Wale ♪");
  // Whatever goes wrong, the form stays open with its text, ready to be sent again.
  for (const Fault fault : {Fault::ServerError, Fault::Refusal, Fault::CutConnection, Fault::WrongReply}) {
    send(fault, "please try again!");
    EXPECT_TRUE(form->IsActive());
    EXPECT_EQ(form->feedbackInput->Value(), "Mehr Wale ♪");
  }
  send(Fault::None, "Success!");
  EXPECT_FALSE(form->IsActive());
}

TEST_F(SupportTest, TheKeyThatClosesAListOfChoicesLeavesNothingElse) {
  server.Connect();
  Open();
  Tap("Write");
  Tap("Kind");
  ASSERT_TRUE(Dropdown::Opened());
  // The first press closes the list and must not raise the question; the second finds no list open
  // and does.
  for (const bool isAsked : {false, true}) {
    Input::FeedKey("escape", true);
    Step();
    EXPECT_FALSE(Dropdown::Opened());
    EXPECT_EQ(IsShown("Do you want to leave the game?"), isAsked);
    Input::FeedKey("escape", false);
    Step();
  }
}

TEST_F(SupportTest, FollowingTakesMoreThanAnAnswer) {
  server.Connect();
  Open();
  Tap("Follow");
  auto* form = Scenes::FindFirst<SubmitEmailUI>(true);
  ASSERT_TRUE(Await([&] { return form && form->emailInput->Value() == "a@b.c"; }));
  Tap("Send");
  // Checked right after the tap, without Await: the address already known is turned down without
  // waiting for an answer.
  EXPECT_TRUE(IsShown("already submitted"));
  form->emailInput->SetValue("new@b.c");
  Step(300);
  for (const auto fault : {FakeBackend::Fault::Refusal, FakeBackend::Fault::ServerError}) {
    server.Set(fault);
    Tap("Send");
    EXPECT_TRUE(Await([&] { return IsShown("please try again!"); }));
    Step(300);
  }
  server.Set(FakeBackend::Fault::None);
  Tap("Send");
  // Both faulty replies left the form open; it closes when the server accepts the new address.
  EXPECT_TRUE(Await([&] { return !form->IsActive(); }));
}
