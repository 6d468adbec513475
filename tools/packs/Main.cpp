/*
 * Passes a folder and an address to MakePacks; exits with 1 when that fails.
 */
#include <cstdio>

#include "tools/packs/Packs.h"

int main(int count, char** words) {
  if (count == 3) return MakePacks(words[1], words[2]) ? 0 : 1;
  fprintf(stderr, "packs FOLDER ADDRESS: makes packs/ ready for the web server at that address\n");
  return 2;
}
