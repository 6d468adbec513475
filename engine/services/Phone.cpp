/*
 * Answers requests for phone features without a phone: a headless run notes them in order, any
 * other lets them pass without a trace.
 */
#include "engine/services/Phone.h"

#include <utility>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"

namespace {

bool vibrates = true;
std::vector<std::string> done;

OnReset reset([] {
  vibrates = true;
  done.clear();
});

void TakeNote(std::string what) {
  if (Engine::IsHeadless()) done.push_back(std::move(what));
}

}  // namespace

void Phone::Vibrate(Pulse pulse) {
  // With vibration off, not even a note is made.
  if (vibrates) TakeNote("vibrate " + NameOf(pulse));
}
void Phone::SetVibration(bool on) { vibrates = on; }
void Phone::AskForReview() { TakeNote("review"); }

void Phone::AskForConsent(const std::function<void(bool given)>& answered) {
  TakeNote("consent");
  // Consent is refused at once, before this call returns.
  answered(false);
}

const std::vector<std::string>& Phone::Done() { return done; }
