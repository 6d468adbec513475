#pragma once

#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <string>

// A display that nobody sees, for programs with a window of their own. None where it is not installed.
class HiddenScreen {
 public:
  explicit HiddenScreen(const char* size = "960x540x24") {
    int ends[2];
    if (pipe(ends) != 0) return;
    process_ = fork();
    if (process_ == 0) {
      prctl(PR_SET_PDEATHSIG, SIGTERM);  // also when the test ends at once
      dup2(ends[1], 3);
      execlp("Xvfb", "Xvfb", "-displayfd", "3", "-screen", "0", size, "-nolisten", "tcp", nullptr);
      _exit(1);
    }
    close(ends[1]);
    std::string number;  // ends with its line: the screen ends when nobody reads that
    for (char c = 0; c != '\n' && read(ends[0], &c, 1) > 0;) number += c;
    if (number.ends_with('\n'))
      setenv("DISPLAY", (":" + std::to_string(atoi(number.c_str()))).c_str(), 1);
    else
      process_ = (waitpid(process_, nullptr, 0), 0);
    close(ends[0]);
  }
  ~HiddenScreen() {
    if (process_ <= 0) return;
    unsetenv("DISPLAY");  // or later tests look for it, and the libraries below leak memory when it is gone
    kill(process_, SIGTERM);
    waitpid(process_, nullptr, 0);
  }
  bool IsThere() const { return process_ > 0; }

 private:
  pid_t process_ = 0;
};
