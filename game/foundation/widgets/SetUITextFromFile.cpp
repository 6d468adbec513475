/*
 * Splits a text asset into pages and types each out line by line in a coroutine. A click stops
 * that coroutine and starts it again one page on; page_ carries the position between the two.
 */
#include "game/foundation/widgets/SetUITextFromFile.h"

#include "engine/assets/Asset.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "engine/core/Split.h"
#include "engine/core/Unicode.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

REGISTER_FOR_PACKS(SetUITextFromFile);

void SetUITextFromFile::Start() {
  pages_ = Split(textFile->text, "\n--");
  reveal_ = StartRoutine(Reveal());
}

void SetUITextFromFile::OnClick() {
  reveal_.Stop();
  ++page_;
  reveal_ = StartRoutine(Reveal());
}

Routine<> SetUITextFromFile::Reveal() {
  for (size_t shown = 0; page_ < pages_.size(); ++page_) {
    std::vector<std::string> choices = Split(pages_[page_], "++");
    uiText->text.clear();
    for (const std::string& line : Split(Random::Pick(choices), "--")) {
      uiText->text += "\n" + ToUpper(line);
      // The beats repeat in a cycle that starts anew with each click. At bpm 103, 3 beats last 3 *
      // 60 / 103, about 1.75 seconds.
      const float beats = textDisplayBeat.empty() ? 1 : textDisplayBeat[shown++ % textDisplayBeat.size()];
      co_await Seconds(beats * 60 / bpm);
      if (!uiText) co_return;  // it went in this frame
    }
  }
  Object()->SetActive(false);  // only hidden: in a pack, it may be the stage itself
}
