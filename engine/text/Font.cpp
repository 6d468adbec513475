/*
 * Finds for each character of a run a face that can show it, trying the faces in their listed
 * order. FacesFor asks FaceAt, which opens each file at its first use and remembers it in open_.
 */
#include "engine/text/Font.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/core/Stage.h"
#include "engine/text/Typeface.h"

REGISTER_FOR_PACKS(Font);

namespace {

Ref<Font> builtIn;
OnReset reset([] { delete builtIn.Get(); });

}  // namespace

const Font& Font::BuiltIn() {
  if (!builtIn) builtIn = Resources::Load<Font>("Fonts/Display");
  if (!builtIn) {
    builtIn = new Font;  // without the game's own files
    builtIn->name = "DejaVu";
    builtIn->faces = {{"DejaVuSans-Bold.ttf"}, {"wqy-microhei.ttc", true}};
  }
  return *builtIn;
}

const Font::Face& Font::FaceAt(size_t index) const {
  open_.resize(faces.size());
  // A file that can't be opened is remembered too, with a null typeface, and isn't tried again.
  if (!open_[index]) open_[index] = {Typeface::Open(faces[index].file), faces[index].bold};
  return *open_[index];
}

std::vector<Font::Face> Font::FacesFor(std::u32string_view run) const {
  const auto firstWith = [this](std::u32string_view characters) -> const Face* {
    for (size_t i = 0; i < faces.size(); ++i) {
      const Face& face = FaceAt(i);
      if (face.typeface && std::ranges::all_of(characters, [&](char32_t c) { return face.typeface->Has(c); }))
        return &face;
    }
    return nullptr;
  };
  if (const Face* face = firstWith(run)) return std::vector<Face>(run.size(), *face);
  // An empty run asks for nothing, so this is the first face that opened; it takes the characters
  // that all faces lack.
  const Face* const fallback = firstWith({});
  std::vector<Face> each;
  for (size_t i = 0; i < run.size(); ++i) {
    const Face* face = firstWith(run.substr(i, 1));
    each.push_back(face ? *face : fallback ? *fallback : Face{});
  }
  return each;
}
