#pragma once
// A program that stands beside the game and does what must not hold it up, in a process of its own.

#include <sys/types.h>

#include <optional>
#include <string>
#include <vector>

struct Companion {
  pid_t process;
  int socket;  // its input and its output; the caller's to close

  // `words`: the program's path, and what it is told. None, with the reason, when it can't be started.
  static std::optional<Companion> Start(const std::vector<std::string>& words, std::string& error);
};
