#pragma once
// Reads the text of a shader. Packs bring shaders, too, and one that runs on stops the game and all else on the
// screen. So all of its loops ask `PaintGoesOn(int steps)` before each turn, which takes so many.

#include <string>
#include <vector>

struct ShaderText {
  explicit ShaderText(std::string text);

  std::vector<std::string> floats, colors;  // uniforms that it declares
  std::string bounded;                      // to be compiled
  std::string problem;                      // why it isn't to be; else empty
  // Words and signs that are gone through for a point: a measure of its work that needs no compiler.
  double steps = 0;  // without its loops
  double work = 0;   // with them, where plain numbers say how often they turn; else endless
};
