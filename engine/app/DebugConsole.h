#pragma once
// Commands for testers, typed as a word and its arguments: "uw 3" unlocks weeks, "dst 20.5" skips time.
//
//   DebugConsole::Register("dst", "Debug Skip Time", this, [this](float seconds) { SkipTime(seconds); });
//
// A text as the last argument takes the rest of the line, spaces and all. What happens is written to the log.

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/core/Ref.h"

namespace DebugConsole {

// Its kind says what a command takes.
using Value = std::variant<int, float, std::string>;

struct Command {
  std::string word;
  std::string description;
  Ref<Referable> owner;
  std::vector<Value> parameters;
  std::function<void(const std::vector<Value>&)> run;
};

// Replaces an older command of that word. It is gone with its owner.
void Register(Command command);

// The function may take any number of int, float and std::string.
template <class Function>
void Register(std::string word, std::string description, Ref<Referable> owner, Function function) {
  [&]<class Result, class... A>(std::function<Result(A...)> call) {
    auto run = [call]<size_t... i>(const std::vector<Value>& values, std::index_sequence<i...>) {
      call(std::get<std::decay_t<A>>(values[i])...);
    };
    Register({std::move(word),
              std::move(description),
              owner,
              {Value(std::decay_t<A>())...},
              [run](const std::vector<Value>& values) { run(values, std::index_sequence_for<A...>()); }});
  }(std::function(std::move(function)));
}

// False, with the reason in the log, for an unknown word or arguments that do not fit.
bool Run(std::string_view line);

// By word.
std::vector<Command> Commands();

}  // namespace DebugConsole
