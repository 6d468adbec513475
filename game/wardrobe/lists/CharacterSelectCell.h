#pragma once

#include <vector>

#include "engine/ui/ScrollList.h"
#include "game/wardrobe/lists/SelectEntry.h"

class CharacterSelect;
class Image;
class Text;

// The card of one thing to choose.
class CharacterSelectCell : public Component {
 public:
  Ref<Image> image;
  Ref<Text> txtName;
  Ref<SceneObject> gLock, gSelect, gInUse;
  Ref<SceneObject> priceTag;  // of what coins buy
  Ref<Text> txtPrice;
  Ref<SceneObject> downloadButton;  // fetches it, to be used offline
  Ref<SceneObject> iconLoading;     // turns meanwhile

  Ref<CharacterSelect> BGSelect;
  SelectEntryPtr entry;

  void Show(Ref<CharacterSelect> list, SelectEntryPtr shown);
  virtual void UpdateStatus();
  void OnClick();
  void OnClickDownloadButton();
  void OnUnlock();  // a little hop

  FIELDS(image, txtName, gLock, gSelect, gInUse, priceTag, txtPrice, downloadButton, iconLoading)
  ACTIONS(OnClick, OnClickDownloadButton)

 private:
  void ShowDownloadButton();
};

// A row of cards, as many as its template has.
class CharacterSelectCellMulti : public ScrollCell {
 public:
  std::vector<Ref<CharacterSelectCell>> cells;

  void RefreshCellView() override;

  FIELDS(cells)
};
