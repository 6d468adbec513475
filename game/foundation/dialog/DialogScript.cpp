/*
 * Turns a dialogue script into a list of lines, from JSON if its first character is an opening
 * brace and from plain text otherwise. Plain text is gone through twice: first to learn whether
 * every line has room for an expression, then to cut each line at its colons by that answer.
 */
#include "game/foundation/dialog/DialogScript.h"

#include <algorithm>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/core/Unicode.h"
#include "engine/storage/Json.h"

namespace {

std::vector<DialogLine> ReadJson(const std::string& script) {
  std::string error;
  const Json json = Json::Parse(script, &error);
  if (!error.empty()) Log::Error("Dialogue: " + error);
  std::vector<DialogLine> lines;
  for (const Json& entry : json["dialogue"].Items())
    lines.push_back({entry["portrait"].AsText(), entry["expression"].AsText(), entry["text"].AsText(),
                     entry["boxState"].AsText(), entry["sound"].AsText()});
  return lines;
}

std::vector<std::string> TextLines(const std::string& script) {
  std::vector<std::string> lines;
  std::istringstream stream(script);
  for (std::string line; std::getline(stream, line);) {
    // Scripts saved with Windows line ends would otherwise carry a carriage return into the shown
    // text.
    if (line.ends_with('\r')) line.pop_back();
    if (line.find_first_not_of(" \t") != std::string::npos) lines.push_back(line);
  }
  return lines;
}

// Cuts off what stands before the next colon.
std::string TakePart(std::string& rest) {
  // Without a colon the whole rest becomes the part, and the rest is left empty.
  const size_t end = std::min(rest.find(':'), rest.size());
  const std::string part = rest.substr(0, end);
  rest.erase(0, end + 1);
  return part;
}

}  // namespace

std::vector<DialogLine> ReadDialogScript(const std::string& script) {
  if (script.starts_with('{')) return ReadJson(script);
  const std::vector<std::string> texts = TextLines(script);
  // One line with fewer than three colons settles it for the whole script: ":crab:angry:You are
  // late." is then spoken by "crab" with the text "angry:You are late."
  const bool hasExpressions =
      std::ranges::all_of(texts, [](const std::string& text) { return std::ranges::count(text, ':') >= 3; });
  std::vector<DialogLine> lines;
  for (const std::string& text : texts) {
    // Counted and cut in code points, since the first sign may take several bytes in UTF-8.
    const std::u32string characters = ToCodePoints(text);
    if (characters.size() <= (hasExpressions ? 3 : 2)) continue;
    std::string rest = ToUtf8(characters.substr(1));  // whatever sign it begins with
    DialogLine line;
    line.speaker = TakePart(rest);
    if (hasExpressions) line.expression = TakePart(rest);
    line.text = rest;
    lines.push_back(line);
  }
  return lines;
}
