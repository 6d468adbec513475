#pragma once
// Parts of web addresses.

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Url {

// For a value in an address: letters, digits and -._~ stay, any other byte is %XX.
std::string Escape(std::string_view text);
std::string Unescape(std::string_view text);
// A whole address as it may be sent: blanks, letters beyond ASCII and the like are %XX; escapes stay.
std::string Sendable(std::string_view url);

bool IsWeb(std::string_view url);        // http or https, with a host
std::string Host(std::string_view url);  // without user and port, in small letters
std::string Path(std::string_view url);  // from its slash on, as it is sent
// "?a=1&b=2" as pairs, unescaped; parts that are no pair are left out.
std::vector<std::pair<std::string, std::string>> Query(std::string_view url);

}  // namespace Url
