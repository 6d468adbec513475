#pragma once
// What texts are written in: a typeface, and others that stand in for characters that it lacks.
//   {"is": "Font", "faces": [{"file": "Baloo2-ExtraBold.ttf"}, {"file": "wqy-microhei.ttc", "bold": true}]}

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"

class Typeface;

struct FontFace {
  std::string file;   // in assets/Fonts, or of the system
  bool bold = false;  // thickened, to go with a heavy main face

  FIELDS(file, bold)
};

class Font : public Asset {
 public:
  std::vector<FontFace> faces;

  // The one for texts without a font. It covers every language of the game.
  static const Font& BuiltIn();

  struct Face {
    Typeface* typeface = nullptr;
    bool bold = false;
  };
  // One for each character. Those of a run share the first face that has them all, where there is one.
  std::vector<Face> FacesFor(std::u32string_view run) const;

  FIELDS(faces)

 private:
  // Files are opened when a character needs them: those for Chinese are large.
  const Face& FaceAt(size_t index) const;
  mutable std::vector<std::optional<Face>> open_;
};
