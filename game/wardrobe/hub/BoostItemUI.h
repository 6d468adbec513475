#pragma once

#include <vector>

#include "engine/scene/Component.h"

class BoostItem;
class SelectCharacterViewUI;
class UiRect;

// The strip beside the songs: ways to all that can be chosen for them, and boosts.
class BoostItemUI : public Component {
 public:
  std::vector<Ref<BoostItem>> boostItems;
  Ref<SceneObject> freePlay;  // the screen that it belongs to
  Ref<SceneObject> choices;   // all of the strip
  Ref<UiRect> songs;

  void Enable() override;

  void OnClickListBoyfriends();
  void OnClickListNotes();
  void OnClickListMaps();
  void OnClickListSongs();
  void OnClickListHealthBars();
  void OnClickTouchEffectButton();
  void OnClickComboTextButton();
  void OnClickComboTextEachTurnButton();
  void OnClickCountDownButton();

  FIELDS(boostItems, freePlay, choices, songs)
  ACTIONS(OnClickListBoyfriends, OnClickListNotes, OnClickListMaps, OnClickListSongs, OnClickListHealthBars,
          OnClickTouchEffectButton, OnClickComboTextButton, OnClickComboTextEachTurnButton,
          OnClickCountDownButton)

 private:
  void GoTo(void (SelectCharacterViewUI::*open)());
};
