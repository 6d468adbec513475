/*
 * Walks the visible elements in drawing order, parents before their children, and hands each to a
 * visitor that tests it and keeps its finding in captured variables. Because of that order a later
 * match lies on top, which is how the searches for controls settle between several. ScrollToText
 * doesn't walk: it moves a list page by page and reads its cells.
 */
#include "engine/ui/UiFinder.h"

#include <functional>

#include "engine/platform/Window.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScrollList.h"
#include "engine/ui/Text.h"

namespace {

using Visitor = std::function<void(SceneObject&)>;

// All elements of which something is on the screen, in the order of their drawing.
void VisitVisible(SceneObject& object, Rect window, const Visitor& visit) {
  if (!object.IsActiveSelf()) return;
  if (const UiRect* rect = object.Rect()) {
    // A group at zero alpha hides its whole subtree, so the walk ends here instead of passing over
    // one element.
    if (rect->group && rect->group->alpha <= 0) return;
    const Rect seen = rect->ScreenRect().Intersection(window);
    if (seen.width > 0 && seen.height > 0) visit(object);
    // Only a mask narrows the window for the children. Without one they may stand outside their
    // parent, so they are visited even if the parent itself is out of view.
    if (rect->rectMask || rect->mask) window = seen;
  }
  for (SceneObject* child : object.Children()) VisitVisible(*child, window, visit);
}

void VisitVisible(const Visitor& visit) {
  const Rect screen{0, 0, float(Screen::Width()), float(Screen::Height())};
  for (Canvas* canvas : Canvas::All()) VisitVisible(*canvas->Object(), screen, visit);
}

bool IsTouchable(const SceneObject& object) {
  return object.Get<ClickHandler>() || object.Get<PressHandler>() || object.Get<DragHandler>();
}

bool Shows(const SceneObject& object, std::string_view text, bool whole) {
  for (const Text* label : object.GetAllInChildren<Text>()) {
    const std::string plain = label->Plain();
    if (whole ? plain == text : plain.find(text) != plain.npos) return true;
  }
  return false;
}

bool IsCalled(const SceneObject& object, std::string_view name) {
  if (object.name == name) return true;
  // The slash put before both sides makes whole names match: "Popup/Close" fits "Menu/Popup/Close"
  // but not "Menu/BigPopup/Close".
  return name.find('/') != name.npos && ("/" + object.Path()).ends_with("/" + std::string(name));
}

}  // namespace

SceneObject* UiFinder::Control(std::string_view nameOrText) {
  SceneObject *byName = nullptr, *byText = nullptr;
  VisitVisible([&](SceneObject& object) {
    if (!IsTouchable(object)) return;
    if (IsCalled(object, nameOrText)) byName = &object;
    // The innermost one: a scroll view shows the texts of its rows, too.
    if (Shows(object, nameOrText, true)) byText = &object;
  });
  // A name beats a text, even where the element with the text is drawn later.
  return byName ? byName : byText;
}

SceneObject* UiFinder::ControlBeside(std::string_view nameOrText, std::string_view text) {
  SceneObject* nearest = nullptr;
  int fewestSteps = 1 << 30;
  VisitVisible([&](SceneObject& object) {
    if (!IsTouchable(object) || !(IsCalled(object, nameOrText) || Shows(object, nameOrText, true))) return;
    int steps = 0;
    const SceneObject* around = &object;
    // Climbs until an ancestor shows the text. A button in the right row gets there in one step or
    // so, one in another row only at the list around them all.
    for (; around && !Shows(*around, text, false); around = around->Parent()) ++steps;
    // Equal distances pass, so of two equally near the later one, drawn on top, is kept.
    if (!around || steps > fewestSteps) return;
    fewestSteps = steps;
    nearest = &object;
  });
  return nearest;
}

Vec2 UiFinder::CenterOf(const SceneObject& element) {
  return element.Rect() ? element.Rect()->ScreenRect().Center() : Vec2(element.Position());
}

SceneObject* UiFinder::CoverOf(const SceneObject& element) {
  SceneObject* hit = UiPointer::ObjectAt(CenterOf(element));
  return hit && !hit->IsBelow(&element) ? hit : nullptr;
}

std::vector<std::string> UiFinder::VisibleTexts() {
  std::vector<std::string> texts;
  VisitVisible([&texts](SceneObject& object) {
    const Text* text = object.Get<Text>();
    if (text && text->IsActive() && text->color.a > 0 && !text->text.empty()) texts.push_back(text->Plain());
  });
  return texts;
}

int UiFinder::ScrollToText(ScrollList& list, std::string_view text) {
  // The next page begins after the last row now in view: rows 0 to 7 seen, go on at 8. The max
  // makes it advance by at least one row, whatever the list reports.
  for (int next = 0; next < list.RowCount(); next = std::max(next, list.LastVisibleRow()) + 1) {
    list.JumpTo(next);
    for (int row = next; row <= list.LastVisibleRow(); ++row) {
      const ScrollCell* cell = list.CellAt(row);
      if (!cell || !Shows(*cell->Object(), text, false)) continue;
      list.JumpTo(row, {.inWindow = 0.5f, .inCell = 0.5f});
      return row;
    }
  }
  return -1;
}
