/*
 * Splits web addresses into their parts and turns bytes into %XX escapes and back. PartsOf does
 * the splitting with views into the caller's text, and IsWeb, Host, Path and Query copy out what
 * they need. Escape and Sendable share one loop and differ only in the bytes they let through.
 */
#include "engine/net/Url.h"

#include <algorithm>
#include <charconv>

#include "engine/core/Split.h"
#include "engine/core/Unicode.h"

namespace {

struct Parts {
  std::string_view scheme, host, path, query;
};

Parts PartsOf(std::string_view url) {
  Parts parts;
  // The fragment goes first and the query next, so that a '/', ':' or "://" within them isn't
  // taken for a border of scheme, host or path.
  url = url.substr(0, url.find('#'));
  if (const size_t question = url.find('?'); question != url.npos) {
    parts.query = url.substr(question + 1);
    url = url.substr(0, question);
  }
  if (const size_t start = url.find("://"); start != url.npos) {
    parts.scheme = url.substr(0, start);
    url.remove_prefix(start + 3);
  }
  const size_t slash = std::min(url.find('/'), url.size());
  parts.path = url.substr(slash);
  parts.host = url.substr(0, slash);
  if (const size_t user = parts.host.rfind('@'); user != url.npos) parts.host.remove_prefix(user + 1);
  // In "[::1]:80" the search for the port starts at the bracket, or the host would end at the
  // first colon of the address.
  const size_t numbersEnd = parts.host.starts_with('[') ? parts.host.find(']') : 0;  // of an IPv6 address
  parts.host = parts.host.substr(0, parts.host.find(':', numbersEnd));
  return parts;
}

std::string EscapeUnless(std::string_view text, bool (*isPlain)(unsigned char)) {
  constexpr char kHex[] = "0123456789ABCDEF";
  std::string result;
  for (unsigned char c : text) {
    if (isPlain(c)) {
      result += char(c);
    } else {
      result += {'%', kHex[c >> 4], kHex[c & 15]};
    }
  }
  return result;
}

}  // namespace

std::string Url::Escape(std::string_view text) {
  return EscapeUnless(text, [](unsigned char c) {
    return IsAsciiLetterOrDigit(c) || c == '-' || c == '.' || c == '_' || c == '~';
  });
}

std::string Url::Sendable(std::string_view url) {
  // '%' passes, or escapes already there would be escaped again.
  return EscapeUnless(url, [](unsigned char c) {
    return c > ' ' && c < 127 && std::string_view("\"<>\\^`{|}").find(c) == std::string_view::npos;
  });
}

std::string Url::Unescape(std::string_view text) {
  std::string result;
  for (size_t i = 0; i < text.size(); ++i) {
    const char* digits = text.data() + i + 1;
    unsigned char value = 0;
    // Both digits must be there and be hexadecimal: "%4g" and a '%' at the end stay as they are.
    const bool isEscape = text[i] == '%' && i + 2 < text.size() &&
                          std::from_chars(digits, digits + 2, value, 16).ptr == digits + 2;
    result += isEscape ? char(value) : text[i];
    if (isEscape) i += 2;
  }
  return result;
}

bool Url::IsWeb(std::string_view url) {
  const Parts parts = PartsOf(url);
  const std::string scheme = ToLower(parts.scheme);
  return (scheme == "http" || scheme == "https") && !parts.host.empty();
}

std::string Url::Host(std::string_view url) { return ToLower(PartsOf(url).host); }
std::string Url::Path(std::string_view url) { return Sendable(PartsOf(url).path); }

std::vector<std::pair<std::string, std::string>> Url::Query(std::string_view url) {
  std::vector<std::pair<std::string, std::string>> pairs;
  // Split before unescaping, so that %26 and %3D within a value don't divide it.
  for (const std::string& part : Split(PartsOf(url).query, "&"))
    if (const auto pair = Split(part, "="); pair.size() == 2)
      pairs.emplace_back(Unescape(pair[0]), Unescape(pair[1]));
  return pairs;
}
