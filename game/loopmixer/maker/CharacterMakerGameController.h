/*
 * Declares the scene's controller, which is also the source of its scroller. It holds the choice
 * in progress and the rows of the open tab, and others reach it through instance: the cells to
 * report clicks and read the choice, the character to look up its parts by id.
 */
#pragma once

#include <vector>

#include "game/foundation/scene/SceneController.h"
#include "game/loopmixer/maker/CharacterPartItemUI.h"

class CharacterMakerController;
class ListCharacterMakerLoader;
class TabHeader;

// The scene in which players make characters of their own, and have them all sing together.
class CharacterMakerGameController : public SceneController, public ScrollSource {
 public:
  // Set in Wake. The cells and CharacterMakerController use it without a null test, so they need
  // this controller awake first.
  static inline Ref<CharacterMakerGameController> instance;

  // By CharacterPartType.
  std::vector<Ref<TabHeader>> tabHeaders;
  std::vector<Ref<SceneObject>> iconsSelected;  // it has one of these
  // One list for every type including Music, since FindPart and BuildRows index it without a range
  // check.
  std::vector<Ref<ListCharacterPartData>> partLists;

  Ref<ScrollList> scroller;
  Ref<CharacterPartItemRowUI> rowPrefab;
  Ref<CharacterMakerController> characterMakerController;
  Ref<SceneObject> mainUI, gameUI, resultUI;
  Ref<ListCharacterMakerLoader> listCharacterMakerLoader;
  // Holds the mix; inactive while the main panel shows, and switched on when the characters are
  // loaded.
  Ref<SceneObject> mixBeatMap;
  Ref<SceneObject> btnMakeCharacter;
  Ref<SceneObject> btnMixBeat;  // in the main panel, once there is somebody
  CharacterPartType currentTab = CharacterPartType::Head;
  // Filled one id at a time by OnSelectCharacterPart and cleared before the next character is
  // begun.
  CharacterMakerData characterMakerData;  // in the making
  // The cell whose mark has to go when another is picked; a cell also enters itself here when it
  // is filled with the chosen part.
  Ref<CharacterPartItemUI> currentSelectedCharacterPartItemUI;
  // Rows of the open tab, pointing into partLists without owning anything.
  std::vector<std::vector<const CharacterPartData*>> partRows;
  int adsCounter = 0;

  void Wake() override;
  void Start() override;

  // May give null for an id that is not in the list; Assemble then skips the part.
  const CharacterPartData* FindPart(CharacterPartType type, const std::string& id) const;
  // The number comes from the button and is cast unchecked, so it must be a valid
  // CharacterPartType.
  void OnSelectTab(int tab) { SelectTab(CharacterPartType(tab), false); }
  void SelectTab(CharacterPartType tab, bool force);
  void OnSelectCharacterPart(CharacterPartItemUI* item);

  void OnClickMakeCharacter();
  void OnClickMakeOneMoreCharacter();
  void OnClickMixBeat();
  void OnClickHomeButton();
  void OnClickBackButton();

  int GetNumberOfCells(ScrollList&) override { return int(partRows.size()); }
  // All rows have the same height, whatever number of parts they hold.
  float GetCellViewSize(ScrollList&, int) override { return 150; }
  ScrollCell* GetCellView(ScrollList& list, int row, int) override;

  FIELDS_OF(SceneController, tabHeaders, iconsSelected, partLists, scroller, rowPrefab,
            characterMakerController, mainUI, gameUI, resultUI, listCharacterMakerLoader, mixBeatMap,
            btnMakeCharacter, btnMixBeat)
  ACTIONS_OF(SceneController, OnSelectTab, OnClickMakeCharacter, OnClickMakeOneMoreCharacter, OnClickMixBeat,
             OnClickHomeButton, OnClickBackButton)

 private:
  void ShowMain();
  void BuildRows();
  void CheckAndShowAds();
  void ShowPanel(const Ref<SceneObject>& panel);  // and no other; none: no panel
  // Also writes the paths into characterMakerData; false if a picture is not there afterwards.
  bool SavePictures();
};
