#include "engine/text/Font.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Stage.h"
#include "engine/text/Typeface.h"

REGISTER(Font);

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

const std::vector<Font::Face>& Font::Open() const {
  if (open_.empty()) {
    for (const FontFace& face : faces)
      if (Typeface* typeface = Typeface::Open(face.file)) open_.push_back({typeface, face.bold});
  }
  return open_;
}

std::vector<Font::Face> Font::FacesFor(std::u32string_view run) const {
  const auto& all = Open();
  if (all.empty()) return std::vector<Face>(run.size());
  auto firstWith = [&all](std::u32string_view characters) {
    return std::find_if(all.begin(), all.end(), [characters](const Face& face) {
      return std::all_of(characters.begin(), characters.end(),
                         [&](char32_t c) { return face.typeface->Has(c); });
    });
  };
  if (auto face = firstWith(run); face != all.end()) return std::vector<Face>(run.size(), *face);
  std::vector<Face> each;
  for (size_t i = 0; i < run.size(); ++i) {
    auto face = firstWith(run.substr(i, 1));
    each.push_back(face != all.end() ? *face : all.front());
  }
  return each;
}
