// Shows the newest lines of the log, for tools that have nothing else to say.
#include "engine/core/Log.h"
#include "engine/scene/Component.h"
#include "engine/ui/Text.h"

class LogView : public Component {
 public:
  int lines = 20;

  void Frame() override {
    const auto recent = Log::Recent();
    std::string text;
    for (size_t i = recent.size() > size_t(lines) ? recent.size() - size_t(lines) : 0; i < recent.size(); ++i)
      text += recent[i].text + "\n";
    Get<Text>()->text = text;
  }

  FIELDS(lines)
};

REGISTER(LogView);
