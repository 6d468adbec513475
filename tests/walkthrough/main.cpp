/*
 * Turns the command line into Walkthrough options, checks that the script can be opened, and exits
 * with what the run returns.
 */
#include <fstream>
#include <iostream>
#include <iterator>
#include <sstream>

#include "tests/walkthrough/Walkthrough.h"

int main(int count, char** arguments) {
  if (count < 2) {
    std::cerr << "walkthrough FILE [DATAFOLDER]; - for standard input\n";
    return 2;
  }
  Walkthrough::Options options{.script = arguments[1]};
  if (count > 2) options.data = arguments[2];
  if (count > 4) {
    options.firstLine = std::stoul(arguments[3]);
    options.before = arguments[4];
    // A fifth argument, whatever its text, marks the data folder as the walkthrough's own.
    options.isFresh = count > 5;
  }
  if (options.script == "-") {
    options.script = "/dev/stdin";
  } else if (!std::ifstream(options.script)) {
    std::cerr << options.script << ": no such file\n";
    return 2;
  }
  return Walkthrough(options).Run();
}
