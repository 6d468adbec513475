#include "engine/services/Phone.h"

#include "engine/core/Stage.h"

namespace {

bool vibrates = true;
std::vector<std::string> done;

OnReset reset([] {
  vibrates = true;
  done.clear();
});

}  // namespace

void Phone::Vibrate(Pulse pulse) {
  if (vibrates) done.push_back("vibrate " + NameOf(pulse));
}
void Phone::SetVibration(bool on) { vibrates = on; }
void Phone::AskForReview() { done.push_back("review"); }

void Phone::AskForConsent(const std::function<void(bool given)>& answered) {
  done.push_back("consent");
  answered(false);
}

const std::vector<std::string>& Phone::Done() { return done; }
