/*
 * Lays out a text, fetches a picture for each visible glyph and draws these as quads, outlines
 * beneath. Layout and pictures are kept between frames: the layout until text, style or area
 * changes, the pictures until the layout, scale, outline or glyph atlas does. Draw has to go
 * through Layout, MakePictures and DrawPictures in this order, as each uses what the one before
 * has stored.
 */
#include "engine/ui/Text.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/text/Typeface.h"

REGISTER_FOR_PACKS(Text);

namespace {

// Larger characters are drawn enlarged.
constexpr float kLargestPicture = 300;

bool IsUpright(const Affine& place) { return place.b == 0 && place.c == 0 && place.a > 0 && place.d > 0; }

}  // namespace

// ---- Layout ------------------------------------------------------------------------------------------

TextStyle Text::Style() const {
  return {font.Get(), fontSize, lineSpacing, ShareOf(alignment).x, wrap, richText};
}

const TextLayout& Text::Layout() {
  Source source{text, Style(), Area().Size()};
  if (source_ == source) return layout_;
  TextStyle style = source.style;
  // Only the copy gets the fitted size; `source` keeps the authored one, so the comparison above
  // still holds next time.
  if (bestFit) style.size = FittingSize(text, style, source.size, smallestSize);
  layout_ = LayOutText(text, style, std::max(source.size.x, 1.f));
  source_ = std::move(source);
  // Their boxes belong to the old layout, and an empty list makes MakePictures start anew.
  pictures_.clear();
  return layout_;
}

float Text::PreferredWidth() {
  // The area is left empty, so resizing the element does not cause a new measurement.
  Source source{text, Style(), {}};
  if (measured_ != source) {
    preferredWidth_ = LayOutText(text, source.style).size.x;
    measured_ = std::move(source);
  }
  return preferredWidth_;
}

float Text::PreferredHeight() {
  // With bestFit the layout is already shrunk, so the height is measured at the full font size.
  return bestFit ? LayOutText(text, Style(), Area().Size().x).size.y : Layout().size.y;
}

Vec2 Text::Corner() {
  const Rect area = Area().Local();
  // In an area 100 high, a text of 40 with a share of 0.5 has 30 below it, and its upper corner is
  // at 70.
  const float below = (area.height - Layout().size.y) * ShareOf(alignment).y;
  return {area.x, area.y + below + Layout().size.y};
}

// ---- Drawing -----------------------------------------------------------------------------------------

std::vector<Text::Picture> Text::PicturesOf(int outline) const {
  std::vector<Picture> pictures;
  for (const TextGlyph& glyph : layout_.glyphs) {
    if (!glyph.face.typeface || glyph.character <= ' ') continue;
    const float wanted = glyph.size * pictureScale_;
    // A glyph of size 200 at a scale of 2 would need 400 pixels; it gets a picture of 300, and its
    // box is divided by 1.5 instead of 2.
    const int size = std::max(1, int(std::lround(std::min(wanted, kLargestPicture))));
    // A unit has this many pixels of the picture.
    const float scale = wanted > kLargestPicture ? size / glyph.size : pictureScale_;
    const GlyphPicture& picture =
        glyph.face.typeface->Picture(glyph.character, size, glyph.face.bold, outline);
    if (!picture.texture) continue;
    const Rect box{glyph.pen.x + picture.box.x / scale, glyph.pen.y + picture.box.y / scale,
                   picture.box.width / scale, picture.box.height / scale};
    pictures.push_back({picture.texture, picture.uv, box, glyph.hasColor, glyph.color});
  }
  return pictures;
}

void Text::MakePictures(const Brush& brush) {
  // While the text grows or shrinks its pictures are stretched, and made anew once it rests.
  const float scale = brush.Scale();
  // Judged once a frame: a second Draw in the same frame would compare the scale with itself and
  // take a growing text for resting.
  if (drawnIn_ != Time::frame) {
    drawnIn_ = Time::frame;
    rests_ = scale == lastScale_;
    lastScale_ = scale;
  }
  // While the scale changes the old pictures stay in use; if there were none yet, they are made
  // for restScale.
  const float wanted = rests_ ? scale : pictureScale_ > 0 ? pictureScale_ : brush.restScale;
  if (!pictures_.empty() && wanted == pictureScale_ && madeOutline_ == outlineWidth &&
      generation_ == GlyphAtlas::Generation())
    return;
  pictureScale_ = wanted;
  madeOutline_ = outlineWidth;
  generation_ = GlyphAtlas::Generation();
  pictures_ = PicturesOf(0);
  outlines_.clear();
  // A thin outline still gets one whole pixel.
  if (outlineWidth > 0) outlines_ = PicturesOf(std::max(1, int(std::lround(outlineWidth * pictureScale_))));
}

void Text::DrawPictures(const Brush& brush, const std::vector<Picture>& pictures, Color color,
                        bool keepTags) {
  const Vec2 corner = Corner();
  const float scale = brush.Scale();
  // Snapping to pixels only makes sense if the pictures were made for exactly this scale and are
  // not turned or mirrored.
  const bool align = brush.inPixels && scale == pictureScale_ && IsUpright(brush.place);
  for (const Picture& picture : pictures) {
    Rect box{corner.x + picture.box.x, corner.y + picture.box.y, picture.box.width, picture.box.height};
    // A colour from a tag replaces the text's own but still fades with it: 0.5 and 0.5 give 0.25.
    const Color own =
        keepTags && picture.hasColor ? picture.color.WithAlpha(picture.color.a * color.a) : color;
    if (!align) {
      brush.painter.Quad(picture.texture, brush.place, box, picture.uv, brush.Ink(own));
      continue;
    }
    // One pixel of the picture on each of the screen.
    const Vec2 at = brush.place.Apply({box.x, box.y});
    // The corner is already on the screen here, so the quad is drawn with an empty transform.
    box = {std::round(at.x), std::round(at.y), std::round(box.width * scale), std::round(box.height * scale)};
    brush.painter.Quad(picture.texture, {}, box, picture.uv, brush.Ink(own));
  }
}

void Text::Draw(const Brush& brush) {
  Layout();
  if (text.empty() || brush.Scale() <= 0) return;
  MakePictures(brush);
  DrawPictures(brush, outlines_, outlineColor.WithAlpha(outlineColor.a * color.a), false);
  DrawPictures(brush, pictures_, color, true);
}
