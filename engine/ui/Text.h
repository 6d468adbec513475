#pragma once
// A text on the interface. Set its fields at any time; it is laid out again when one has changed.

#include <optional>
#include <string>
#include <vector>

#include "engine/text/Font.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Align.h"
#include "engine/ui/Graphic.h"

class Text : public Graphic {
 public:
  std::string text;
  Ref<Font> font;  // none: the built-in one
  float fontSize = 40;
  Align alignment = Align::MiddleCenter;
  float lineSpacing = 1;
  bool wrap = true;
  bool richText = true;     // <b>, <color=#RRGGBB> and <size=40> count as tags
  bool bestFit = false;     // shrinks the text until it fits the element
  float smallestSize = 12;  // but never below this
  float outlineWidth = 0;
  Color outlineColor{0, 0, 0, 1};

  Text() { takesInput = false; }
  void SetText(std::string newText) { text = std::move(newText); }

  // As it stands now, in units from the upper left corner of the element.
  const TextLayout& Layout();
  // What a reader sees: without tags.
  std::string Plain() const { return richText ? PlainText(text) : text; }

  void Draw(const Brush& brush) override;
  float PreferredWidth() override;   // in one line, where the text has no line feeds
  float PreferredHeight() override;  // at its present width

  FIELDS_OF(Graphic, text, font, fontSize, alignment, lineSpacing, wrap, richText, bestFit, smallestSize,
            outlineWidth, outlineColor)
  ACTIONS(SetText)

 private:
  // What a layout was made from.
  struct Source {
    std::string text;
    TextStyle style;
    Vec2 size;
    bool operator==(const Source&) const = default;
  };
  struct Picture {
    const Texture* texture;
    Rect uv, box;  // the box in units, like the layout
    bool hasColor;
    Color color;
  };

  TextStyle Style() const;
  // Where the layout's upper left corner stands, in units of the element.
  Vec2 Corner();
  void MakePictures(const Brush& brush);
  std::vector<Picture> PicturesOf(int outline) const;
  void DrawPictures(const Brush& brush, const std::vector<Picture>& pictures, Color color, bool keepTags);

  std::optional<Source> source_, measured_;
  TextLayout layout_;
  float preferredWidth_ = 0;

  std::vector<Picture> pictures_, outlines_;  // none: to be made
  float pictureScale_ = 0;                    // pixels for one unit that they were made for
  float lastScale_ = 0;                       // in the frame `drawnIn_`, the last in which it was drawn
  int drawnIn_ = -1;
  bool rests_ = false;
  float madeOutline_ = 0;
  int generation_ = 0;
};
