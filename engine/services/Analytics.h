#pragma once
// What players do, as events. They go no further than a file on this machine, analytics.log beside the game's
// data.

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Fields.h"

struct AnalyticsEvent {
  std::string name;  // parts with colons between: "design:Ads:FailedShow:Interstitial"
  std::optional<float> value;
  bool operator==(const AnalyticsEvent&) const = default;
};

NAMED_ENUM(ProgressionStatus, Start, Complete, Fail)

namespace Analytics {

void Design(const std::string& name, std::optional<float> value = {});
void Progression(ProgressionStatus status, const std::string& name, std::optional<float> score = {});
// Something that the player got, or spent: ("Coin", -50, "BonusCoin", "wheel").
void Resource(const std::string& currency, float amount, const std::string& itemType,
              const std::string& itemId);
void Ad(const std::string& action, const std::string& type, const std::string& network,
        const std::string& placement);

// Since the start, oldest first, headless.
const std::vector<AnalyticsEvent>& Sent();

}  // namespace Analytics
