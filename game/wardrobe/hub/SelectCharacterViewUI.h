#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"

class CharacterResourceCollectionController;
class CharacterSelect;

// Where players choose who sings, what notes and bars look like, and what the next song borrows from others.
class SelectCharacterViewUI : public Component {
 public:
  Ref<CharacterResourceCollectionController> listBoyfriends, listGirlfriends;
  Ref<CharacterSelect> listOpponents, listCustomCharacter, listNotes, listMaps, listSongs, listHealthBars,
      listTouchEffect, listComboText, listComboTextEachTurn, countDownStartGame, listWeapons;
  Ref<SceneObject> tabCustomCharacter;  // seen once there are any
  Event<> onClose;

  void Open();  // the list that a link asked for, else that of the player's characters
  void OpenListBoyfriends();
  void OpenListGirlfriends();
  void OpenListOpponents() { OpenList(listOpponents); }
  void OpenListCustomCharacter() { OpenList(listCustomCharacter); }
  void OpenListNotes() { OpenList(listNotes); }
  void OpenListMaps() { OpenList(listMaps); }
  void OpenListSongs() { OpenList(listSongs); }
  void OpenListHealthBars() { OpenList(listHealthBars); }
  void OpenListTouchEffect() { OpenList(listTouchEffect); }
  void OpenListComboText() { OpenList(listComboText); }
  void OpenListComboTextEachTurn() { OpenList(listComboTextEachTurn); }
  void OpenListCountDownStartGame() { OpenList(countDownStartGame); }

  void OpenListWeapons() { OpenList(listWeapons); }

  // From this screen, which comes back when the hub is closed.
  void ComeFrom(Ref<SceneObject> screen);
  void Close();
  void Enable() override;
  void Disable() override;

  FIELDS(listBoyfriends, listGirlfriends, listOpponents, listCustomCharacter, listNotes, listMaps, listSongs,
         listHealthBars, listTouchEffect, listComboText, listComboTextEachTurn, countDownStartGame,
         listWeapons, tabCustomCharacter, onClose)
  ACTIONS(Open, OpenListBoyfriends, OpenListGirlfriends, OpenListOpponents, OpenListCustomCharacter,
          OpenListNotes, OpenListMaps, OpenListSongs, OpenListHealthBars, OpenListTouchEffect,
          OpenListComboText, OpenListComboTextEachTurn, OpenListCountDownStartGame, OpenListWeapons, Close)

 private:
  void OpenList(const Ref<CharacterSelect>& list);
  void CloseList();
  Routine<> ShowPartner(Ref<CharacterResourceCollectionController> place, SelectedCharacter partner);

  Ref<CharacterSelect> open_;
  Ref<SceneObject> partner_;  // beside the one that is looked at
  Ref<SceneObject> cameFrom_;
};
