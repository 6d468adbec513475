#pragma once
// Values that the makers can change without a new version of the game. Here they come from
// assets/settings/remote.json, an object of texts, and so are there from the start. What holds for a part of
// each year is written { "from": "12-01", "until": "01-07", "is": "1", "else": "0" }.

#include <string>
#include <string_view>

namespace RemoteValues {

bool AreFetched();
std::string Get(std::string_view key, std::string_view fallback = "");

// For tests, until the game ends.
void Set(std::string_view key, std::string value);
void SetFetched(bool fetched);

}  // namespace RemoteValues
