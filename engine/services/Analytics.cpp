/*
 * Turns what players do into named events and appends each as a line to a log file. The typed
 * calls join their parts with colons, and all of them go through Send, which writes the line and,
 * headless, also remembers the event until the next reset.
 */
#include "engine/services/Analytics.h"

#include <filesystem>
#include <fstream>

#include "engine/app/Engine.h"
#include "engine/core/DateTime.h"
#include "engine/core/Numbers.h"
#include "engine/core/Stage.h"
#include "engine/storage/Files.h"

namespace {

constexpr uintmax_t kLargestLog = 1 << 20;  // then it becomes the old one

std::vector<AnalyticsEvent> sent;
OnReset reset([] { sent.clear(); });

void Write(const AnalyticsEvent& event) {
  const std::string path = Files::Home() + "/analytics.log";
  std::error_code error;
  // On failure file_size returns the largest number there is, which would pass the comparison; the
  // check of the error keeps a missing log from being renamed.
  if (std::filesystem::file_size(path, error) > kLargestLog && !error)
    std::filesystem::rename(path, path + ".old", error);
  std::ofstream file(path, std::ios::app);
  file << DateTime::UtcNow().Text("yyyy-MM-dd HH:mm:ss") << ' ' << event.name;
  // Tests whether there is a value, so 0 is written too.
  if (event.value) file << ' ' << ToText(*event.value);
  file << '\n';
}

void Send(AnalyticsEvent event) {
  Write(event);
  if (Engine::IsHeadless()) sent.push_back(std::move(event));
}

}  // namespace

void Analytics::Design(const std::string& name, std::optional<float> value) {
  Send({"design:" + name, value});
}

void Analytics::Progression(ProgressionStatus status, const std::string& name, std::optional<float> score) {
  Send({"progression:" + NameOf(status) + ":" + name, score});
}

void Analytics::Resource(const std::string& currency, float amount, const std::string& itemType,
                         const std::string& itemId) {
  // ("Coin", -50, "BonusCoin", "wheel") becomes "resource:Coin:BonusCoin:wheel" with the value
  // -50.
  Send({"resource:" + currency + ":" + itemType + ":" + itemId, amount});
}

void Analytics::Ad(const std::string& action, const std::string& type, const std::string& network,
                   const std::string& placement) {
  Send({"ad:" + action + ":" + type + ":" + network + ":" + placement, {}});
}

const std::vector<AnalyticsEvent>& Analytics::Sent() { return sent; }
