/*
 * Takes popup requests without displaying them. The choices passed to Show are dropped, so Choose
 * has nothing to run for any index.
 */
#include "game/menus/CommonPopup.h"

// Null, so callers must test the pointer before calling a member through it.
CommonPopup* CommonPopup::ins() { return nullptr; }
void CommonPopup::Wake() {}
void CommonPopup::Show(const std::string&, const std::string&, bool) {}
void CommonPopup::Show(const std::string&, const std::string&, std::vector<Choice>, bool) {}
void CommonPopup::ShowWithIcon(const std::string&, const std::string&, Ref<Sprite>, std::vector<Choice>,
                               bool) {}
void CommonPopup::Hide() {}
void CommonPopup::SetBGEnable(bool) {}
void CommonPopup::SetIcon(Ref<Sprite>) {}
void CommonPopup::SetSortingOrder(int) {}
void CommonPopup::ResetSortingOrder() {}
void CommonPopup::OnClickOutContainer() {}
void CommonPopup::Choose(size_t) {}
