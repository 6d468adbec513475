/*
 * Starts a program with one end of a socket pair as its standard input and output, and hands the
 * other end to the caller.
 */
#include "engine/platform/Companion.h"

#include <spawn.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>

extern char** environ;

std::optional<Companion> Companion::Start(const std::vector<std::string>& words, std::string& error) {
  int sockets[2];
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, sockets) != 0) {
    error = "can't talk with " + words[0] + ": " + strerror(errno);
    return {};
  }
  std::vector<char*> arguments;
  for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  // Both ends close when the program starts, but copies made by dup2 stay open.
  posix_spawn_file_actions_adddup2(&actions, sockets[1], STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&actions, sockets[1], STDOUT_FILENO);
  pid_t process;
  const int failure = posix_spawn(&process, arguments[0], &actions, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&actions);
  // Were this end kept open, the caller would never read an end of input after the program exits.
  close(sockets[1]);
  if (failure == 0) return Companion{process, sockets[0]};
  close(sockets[0]);
  error = "can't start " + words[0] + ": " + strerror(failure);
  return {};
}
