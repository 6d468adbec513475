/*
 * Keeps the testers' commands by word and runs typed lines. Run cuts off the first word, finds its
 * command, reads the rest into values of the kinds its parameters have, and calls it with them.
 * Commands whose owner is gone are dropped before each run and each listing, not at the moment the
 * owner goes.
 */
#include "engine/app/DebugConsole.h"

#include <map>
#include <optional>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Stage.h"
#include "engine/core/Trim.h"

namespace DebugConsole {
namespace {

std::map<std::string, Command, std::less<>> commands;
OnReset reset([] { commands.clear(); });

// Cuts the first word off the text.
std::string_view TakeWord(std::string_view& text) {
  const std::string_view word = text.substr(0, text.find_first_of(kBlanks));
  text = Trim(text.substr(word.size()));
  return word;
}

bool Read(std::string_view text, int& value) {
  const std::optional<int> number = ParseInt(text);
  value = number.value_or(0);
  return number.has_value();
}

bool Read(std::string_view text, float& value) {
  const std::optional<float> number = ParseFloat(text);
  value = number.value_or(0);
  return number.has_value();
}

bool Read(std::string_view text, std::string& value) {
  value = text;
  return !text.empty();
}

// None when the text does not fit the parameters.
std::optional<std::vector<Value>> ReadArguments(std::string_view text, std::vector<Value> values) {
  for (Value& value : values) {
    // For a whole number and a text, "3 good night" gives 3 and "good night". A text that isn't
    // last gets one word.
    const bool takesRest = &value == &values.back() && std::holds_alternative<std::string>(value);
    const std::string_view part = takesRest ? std::exchange(text, {}) : TakeWord(text);
    // The variant's present kind picks the Read overload, so the parameters serve as both pattern
    // and storage.
    if (!std::visit([&](auto& typed) { return Read(part, typed); }, value)) return {};
  }
  // Words left over count as a misfit, as missing ones do.
  if (!text.empty()) return {};
  return values;
}

std::string Usage(const Command& command) {
  // In the order of the kinds in Value, whose index picks from here.
  static const char* const kinds[] = {" <whole number>", " <number>", " <text>"};
  std::string usage = command.word;
  for (const Value& value : command.parameters) usage += kinds[value.index()];
  return usage;
}

void ForgetOrphans() {
  std::erase_if(commands, [](const auto& entry) { return !entry.second.owner; });
}

}  // namespace

void Register(Command command) {
  // Copied beforehand, because the command itself is moved away in the next call.
  std::string word = command.word;
  commands.insert_or_assign(std::move(word), std::move(command));
}

bool Run(std::string_view line) {
  std::string_view text = Trim(line);
  Log::Info("> " + std::string(text));
  ForgetOrphans();
  const std::string_view word = TakeWord(text);
  const auto found = commands.find(word);
  if (found == commands.end()) {
    Log::Error("no command \"" + std::string(word) + "\"");
    return false;
  }
  const Command command = found->second;  // it may replace itself
  const auto arguments = ReadArguments(text, command.parameters);
  if (!arguments) {
    Log::Error("usage: " + Usage(command));
    return false;
  }
  command.run(*arguments);
  return true;
}

std::vector<Command> Commands() {
  ForgetOrphans();
  std::vector<Command> all;
  for (const auto& [word, command] : commands) all.push_back(command);
  return all;
}

}  // namespace DebugConsole
