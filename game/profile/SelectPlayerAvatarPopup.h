#pragma once

#include <string>
#include <vector>

#include "game/profile/PlayerAvatarRowItem.h"

class InputField;

// The faces of all singers, one of which the player takes as their picture. A search finds them by the songs
// in which they sing.
class SelectPlayerAvatarPopup : public Component, public ScrollSource {
 public:
  static inline Ref<SelectPlayerAvatarPopup> ins;

  Ref<Image> imgAvatar;  // shows the chosen one
  Ref<PlayerAvatarRowItem> playerAvatarRowItemPrefab;
  Ref<ScrollList> scroller;
  Ref<InputField> searchInputField;

  void Wake() override { ins = this; }
  void Start() override;
  void Open();
  void OnSearchValueChanged();
  void OnSelectAvatar(const PlayerAvatarItem& item);

  int GetNumberOfCells(ScrollList&) override { return int(shownAvatarRows_.size()); }
  float GetCellViewSize(ScrollList&, int) override { return 280; }
  ScrollCell* GetCellView(ScrollList& list, int row, int cellIndex) override;

  FIELDS(imgAvatar, playerAvatarRowItemPrefab, scroller, searchInputField)
  ACTIONS(Open, OnSearchValueChanged)

 private:
  void BuildAvatarRows(const std::string& key);

  std::vector<std::vector<PlayerAvatarData>> shownAvatarRows_;
};
