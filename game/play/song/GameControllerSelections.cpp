// What the player has chosen for all songs: characters, the look of the notes, and pieces of the HUD.

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/graphics/DrawAhead.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/widgets/OtherPlace.h"
#include "game/foundation/widgets/ShowAnimation.h"
#include "game/hud/ComboTextEffect.h"
#include "game/hud/GameUI.h"
#include "game/hud/TextScoreBonusEffect.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/bars/MusicTimeBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/NoteThemeData.h"
#include "game/play/notes/TapAreaController.h"
#include "game/play/song/GameController.h"
#include "game/save/SaveStore.h"
#include "game/singers/CharacterGif.h"
#include "game/stage/maps/IntroData.h"
#include "game/stage/maps/MapData.h"
#include "game/stage/triggers/ValueBands.h"

namespace {

// The template of the skin in use; none when that is the game's own look, or can't be had.
Routine<Ref<SceneObject>> LoadSkin(SelectedSkin& keeper) {
  // Null is the ordinary answer for the game's own look, and callers take it as the sign to fall
  // back on the stage or the defaults. The keeper is held by reference across the wait, so it has
  // to outlive the routine.
  if (!keeper.Kind().HasCustom()) co_return Ref<SceneObject>{};
  const Ref<SceneObject>* cached = CustomObjectCacheManager::Instance()->Slot(keeper.Kind().prefix);
  if (cached && *cached) co_return *cached;
  const auto chosen = keeper.Collection() ? keeper.Collection()->Find(keeper.Kind().InUseId()) : nullptr;
  // Shown when the item is unknown or still has to be downloaded. Being a local, the wheel lives
  // through the co_await below and goes when the routine ends.
  const Wheel wheel(!chosen || !chosen->IsDownloaded());
  co_return co_await keeper.LoadInUse();
}

// Can it be used as one? Stages and skins from elsewhere may name anything, and lack parts.
template <class T>
bool IsA(const Ref<SceneObject>& piece) {
  if (!piece) return false;
  const T* part = piece->Get<T>();
  // Stays empty only if the component is there and, where T has HasNeeds, reports nothing missing.
  // That question is settled at compile time, because other types may have no Missing() to call.
  std::string missing = part ? "" : ClassOf<T>().name;
  if constexpr (std::is_base_of_v<HasNeeds, T>)
    if (part) missing = part->Missing();
  if (!missing.empty()) Log::Error(piece->name + " can't be used: it lacks its " + missing);
  return missing.empty();
}

// The same, as the component on its top.
template <class T>
Routine<Ref<T>> LoadSkinAs(SelectedSkin& keeper) {
  const Ref<SceneObject> skin = co_await LoadSkin(keeper);
  co_return Ref<T>(IsA<T>(skin) ? skin->Get<T>() : nullptr);
}

bool IsNote(const Ref<SceneObject>& piece, bool isLong) {
  if (!piece || BoxBase::IsNote(*piece, isLong)) return bool(piece);
  Log::Error(piece->name + " can't be used: it is no whole note");
  return false;
}
// A row without a controller may be any picture, such as a line.
bool IsRow(const Ref<SceneObject>& piece) {
  // The picture test comes before IsA so that a plain line isn't reported as lacking its
  // TapAreaController. A piece that does have the controller must also have what the controller
  // needs.
  const bool isPicture =
      piece && !piece->Get<TapAreaController>() && piece->GetInChildren<SpriteRenderer>(true);
  return isPicture || IsA<TapAreaController>(piece);
}

}  // namespace

// ---- Notes and rows of arrows ------------------------------------------------------------------------

Routine<> GameController::LoadSelectedResourcesRoutine() {
  Ref<NoteThemeData> theme = co_await LoadSkinAs<NoteThemeData>(*SelectedNoteResource::Instance());
  // A theme is taken whole or not at all: with a good row and short note but no usable long one it
  // is dropped, and the row and notes come from the stage or the defaults instead.
  const bool isWhole =
      theme && IsRow(theme->tapArea) && IsNote(theme->shortNote, false) && IsNote(theme->longNote, true);
  if (!isWhole) theme = nullptr;
  if (!theme && SkinKind::Note.HasCustom())
    Log::Error(
        "Character selection khong ton tai trong Resources/notes. Kiem tra lai id cua nhan vat trong "
        "CharacterSelectCell->characterModel");
  // row is a reference to the map's own field, so both branches below see it cleared:
  // UseNotesOfStage then puts the default row there, UseNoteTheme the theme's.
  if (Ref<SceneObject>& row = mapData->tapArea; row && !IsRow(row)) {
    // Another takes its place, and isn't to be seen beside it.
    if (!row->IsTemplate() && !mapData->Object()->IsBelow(row.Get())) row->SetActive(false);
    row = nullptr;
  }
  theme ? UseNoteTheme(*theme) : UseNotesOfStage();
  notes.first.TakeUpRow();
  notes.second.TakeUpRow();
  // The colours are stored under the skin's id, so notes of the stage don't get them. Rows and
  // prefabs must be in place first, as both are changed here.
  if (theme) UseNoteColors();
  notes.first.tTapArea->SetActive(isGameStarted);
  musicController->Add(notes.first.tTapArea.Get());
  if (notes.second.tTapArea) {
    notes.second.tTapArea->SetActive(isGameStarted);
    musicController->Add(notes.second.tTapArea.Get());
  }
  SetTapAreaTransparent();
  ResetTapAreaLayer();
  SetPerfectAreaFromTapArea();
}

void GameController::UseNotesOfStage() {
  MapData& map = *mapData;
  if (!map.tapArea) map.tapArea = gDefaultTapArea;
  if (IsNote(map.shortNote, false)) boxSquarePrefab = map.shortNote;
  if (IsNote(map.longNote, true)) boxSquareLongPrefab = map.longNote;

  notes.first.tTapArea = UseRow(map.tapArea, notes.first.tapAreaPositionY);
  if (!HasSecondTapArea()) return;
  // An unusable second row falls back on the first one's. Both fields then name the same object,
  // so hasItsOwn is false and a copy is made, because one standing object can't serve as two rows.
  if (!IsRow(map.perfectArea)) map.perfectArea = map.tapArea;
  const bool hasItsOwn = !map.perfectArea->IsTemplate() && map.perfectArea != map.tapArea;
  notes.second.tTapArea = hasItsOwn ? UseRow(map.perfectArea, notes.second.tapAreaPositionY)
                                    : MakeRow(map.perfectArea, notes.second.tapAreaPositionY);
  // UseRow leaves a standing row where the stage put it, so the height of the second one is set
  // here for both cases. A standing first row keeps its own place.
  notes.second.tTapArea->SetPosition({0, notes.second.tapAreaPositionY, 0});
}

// Joins the theme to what the stage has. A stage row with a controller is exchanged for the
// theme's but keeps its decoration; a plain picture stays and only the notes change; with no row,
// the theme's is made.
void GameController::UseNoteTheme(const NoteThemeData& theme) {
  MapData& map = *mapData;
  if (map.tapArea) {
    notes.first.tTapArea = UseRow(map.tapArea, notes.first.tapAreaPositionY);
    if (notes.first.tTapArea->Get<TapAreaController>())
      ReplaceRow(notes.first.tTapArea, MakeRow(theme.tapArea, notes.first.tapAreaPositionY));
  } else {
    notes.first.tTapArea = MakeRow(theme.tapArea, notes.first.tapAreaPositionY);
    map.tapArea = theme.tapArea;
  }
  notes.first.tTapArea->SetLocalScale(1);
  map.perfectArea = map.tapArea;
  boxSquarePrefab = map.shortNote = theme.shortNote;
  boxSquareLongPrefab = map.longNote = theme.longNote;
  // Copied from the finished first row, not from the theme, so that it has the same decoration and
  // scale. It must therefore stay behind ReplaceRow and SetLocalScale.
  if (HasSecondTapArea())
    notes.second.tTapArea = MakeRow(notes.first.tTapArea, notes.second.tapAreaPositionY);
}

// The colours that the player has given to the lanes of this skin; white is as it was drawn.
void GameController::UseNoteColors() {
  // One saved colour for each lane, under the skin's id and the lane's number: lane 2 of a skin
  // with the id neon is read from neon_2.
  std::array<Color, 4> colors;
  for (int lane = 0; lane < 4; ++lane)
    colors[lane] = SaveStore::GetNoteColor(SkinKind::Note.InUseId() + "_" + std::to_string(lane));
  if (std::ranges::all_of(colors, [](Color color) { return color == Color(); })) return;
  for (const Ref<SceneObject>& row : {notes.first.tTapArea, notes.second.tTapArea})
    if (auto* arrows = row ? row->Get<TapAreaController>() : nullptr) arrows->SetLaneColors(colors);

  auto* dye = Resources::Load<Material>("Effect/DyeMaterial");
  if (dye) DrawAhead::Rehearse(*dye);
  // Copies: the skin stays as it is, for other songs.
  for (Ref<SceneObject>* original : {&boxSquarePrefab, &boxSquareLongPrefab}) {
    // The copy hangs below the stage's object and so goes with it. It is switched off because it
    // is a pattern for notes, not one to be seen. Lanes left white are not written to
    // customColors.
    SceneObject* note = Instantiate(*original, mapData->Object());
    note->SetActive(false);
    for (size_t lane = 0; lane < colors.size(); ++lane)
      if (colors[lane] != Color()) note->Get<BoxBase>()->customColors[lane] = colors[lane];
    for (SpriteRenderer* part : note->GetAllInChildren<SpriteRenderer>(true)) part->material = dye;
    *original = note;
  }
}

Ref<SceneObject> GameController::MakeRow(const Ref<SceneObject>& original, float y) {
  SceneObject* row = Instantiate(original, Object());
  row->SetPosition({0, y, 0});
  return row;
}

// A row that stands on the stage already is taken as it is.
Ref<SceneObject> GameController::UseRow(const Ref<SceneObject>& row, float y) {
  if (row->IsTemplate()) return MakeRow(row, y);
  row->SetParent(Object());
  row->SetLocalScale(1);
  return row;
}

// What decorates the old row goes along; its arrows don't.
void GameController::ReplaceRow(Ref<SceneObject>& row, Ref<SceneObject> replacement) {
  if (const auto* old = row->Get<TapAreaController>()) {
    // A direct child counts as an arrow if a sprite of either note layer lies below it. Such a
    // child stays behind and is destroyed with the old row.
    const auto isArrow = [old](const SceneObject* part) {
      const auto isOn = [part](const Ref<SpriteRenderer>& note) { return note->Object()->IsBelow(part); };
      return std::ranges::any_of(old->sNotesLayer1, isOn) || std::ranges::any_of(old->sNotesLayer2, isOn);
    };
    // The loop runs over a copy of the list, since SetParent takes children out of the original
    // while it goes.
    for (SceneObject* part : std::vector<SceneObject*>(row->Children()))
      if (!isArrow(part)) part->SetParent(replacement.Get());
  }
  DestroyNow(row.Get());
  row = replacement;
}

// Exchanges the rows for copies of another one, at the same parent and position. The steps that
// followed the first loading are then done again, because they were applied to rows that no longer
// exist.
void GameController::ChangeTapArea(Ref<SceneObject> original) {
  const auto change = [&](Ref<SceneObject>& row) {
    if (!row) return;
    SceneObject* changed = Instantiate(original, row->Parent());
    changed->SetPosition(row->Position());
    // The old row must leave the music controller before ReplaceRow destroys it.
    musicController->Remove(row.Get());
    ReplaceRow(row, changed);
    musicController->Add(changed);
    changed->SetActive(true);
  };
  if (!IsRow(original)) return;
  change(notes.first.tTapArea);
  if (HasSecondTapArea()) change(notes.second.tTapArea);
  notes.first.TakeUpRow();
  notes.second.TakeUpRow();
  SetPerfectAreaFromTapArea();
  SetTapAreaTransparent();
  ResetTapAreaLayer();
}

Routine<> GameController::LoadCustomTouchEffectRoutine() {
  const Ref<SceneObject> effect = co_await LoadSkin(*SelectedTouchEffectResource::Instance());
  if (!effect) co_return;
  mapData->tapEffect = effects.chosenTouchEffect = effect;
}

// ---- Texts and count-in ------------------------------------------------------------------------------

Routine<> GameController::LoadCustomComboTextRoutine(Ref<MapData> map) {
  const Ref<TextScoreBonusEffect> text =
      co_await LoadSkinAs<TextScoreBonusEffect>(*SelectedComboTextResource::Instance());
  const Ref<TextScoreBonusEffect> ofStage = map->textScoreBonusEffect;
  // Three candidates in order: the player's choice, the stage's own text, the default. A text of
  // the stage that lacks something it needs counts as absent.
  if (text) {
    map->textScoreBonusEffect = text;
  } else if (!ofStage || !IsA<TextScoreBonusEffect>(ofStage->Object())) {
    map->textScoreBonusEffect = defaultTextScoreBonusEffect;
  }
}

Routine<> GameController::LoadComboTextEachTurnRoutine() {
  Ref<ComboTextEffect> text =
      co_await LoadSkinAs<ComboTextEffect>(*SelectedComboTextEachTurnResource::Instance());
  if (const Ref<ComboTextEffect> ofStage = mapData->comboTextEachTurnEffect; !text && ofStage)
    if (IsA<ComboTextEffect>(ofStage->Object())) text = ofStage;
  if (!text) text = Resources::Load<ComboTextEffect>("Prefabs/ComboTextEffectEachTurn");
  if (!text) co_return;
  mapData->comboTextEachTurnEffect = text;
  effects.comboTextEffectEachTurn = Instantiate(text, mapData->Object());
  effects.comboTextEffectEachTurn->Object()->SetActive(true);  // the stage may have hidden the original
  effects.comboTextEffectEachTurn->Object()->SetLocalPosition({0, 1, 0});
  effects.comboTextEffectEachTurn->Object()->SetLocalScale(1);
  // The copy is active, but its container has no size, so nothing in it is seen until the
  // container is scaled up.
  effects.comboTextEffectEachTurn->container->SetLocalScale(0);
}

Routine<> GameController::LoadCountDownRoutine(Ref<MapData> map) {
  // The flag is set only once a choice has been taken over, so calls after a success do nothing,
  // while calls after a null result try again.
  if (isCountDownLoaded) co_return;
  const Ref<IntroData> countIn =
      co_await LoadSkinAs<IntroData>(*SelectedCountDownStartGameResource::Instance());
  if (!countIn) co_return;
  map->introAsset = countIn;
  isCountDownLoaded = true;
}

// ---- Bars of the HUD ---------------------------------------------------------------------------------

namespace {

// Puts a piece of the HUD where another one is.
void TakePlaceOf(SceneObject& old, SceneObject& piece) {
  // The piece loses its own OtherPlace components and gets copies of the old one's. Use(false) is
  // called on both sides before the anchors and positions are read below.
  for (OtherPlace* own : piece.GetAll<OtherPlace>()) {
    own->Use(false);
    DestroyNow(own);
  }
  for (OtherPlace* other : old.GetAll<OtherPlace>()) {
    other->Use(false);
    other->CopyTo(piece);
  }
  piece.SetParent(old.Parent(), false);
  UiRect& rect = UiRect::Of(piece);
  const UiRect& place = UiRect::Of(old);
  rect.SetAnchors(place.AnchorMin(), place.AnchorMax());
  rect.SetAnchoredPosition(place.AnchoredPosition());
  if (auto* coming = piece.Get<ShowAnimationTranform>()) coming->defaultPosition = place.AnchoredPosition();
  piece.SetLocalScale(old.LocalScale());
  // The index counts within the parent, so this has to follow SetParent. The old object still
  // stands there; destroying it is left to the caller.
  piece.SetSiblingIndex(old.SiblingIndex());
}

// Returns the address of the list's entry, so that the caller can put another object in it. It
// holds only until the list grows or shrinks, and is null if no entry has a T.
template <class T>
Ref<SceneObject>* FirstWith(std::vector<Ref<SceneObject>>& objects) {
  for (Ref<SceneObject>& object : objects)
    if (object && object->Get<T>()) return &object;
  return nullptr;
}

}  // namespace

Routine<> GameController::LoadCustomHealthBarRoutine(Ref<MapData> map) {
  const Ref<SceneObject> skin = co_await LoadSkin(*SelectedHealthBarResource::Instance());
  if (skin) map->healthBarCustom = skin;
  const Ref<SceneObject> chosen = map->healthBarCustom;
  if (!IsA<HealthBar>(chosen)) co_return;

  SceneObject* bar = chosen->IsTemplate() ? Instantiate(chosen, healthBar->Object()->Parent()) : chosen.Get();
  SceneObject* old = healthBar->Object();
  TakePlaceOf(*old, *bar);
  bar->SetActive(isGameStarted);
  // The list still names the old bar, which is destroyed below, so its entry is pointed at the new
  // one.
  if (Ref<SceneObject>* slot = FirstWith<HealthBar>(gameUI->listStartGame)) *slot = bar;
  healthBar = bar->Get<HealthBar>();
  healthBar->UpdateBar();
  DestroyNow(old);

  auto& handlers = map->listGameHealthChangeHandlers;
  for (auto* handler : bar->GetAllInChildren<GameHealthChangeEventHandler>(true))
    if (std::ranges::find(handlers, Ref(handler)) == handlers.end()) handlers.push_back(handler);
}

// Puts in the stage's time bar if there is one, then moves it to the place the health bar gives
// it. It reads healthBar as it is now, so a custom health bar has to be loaded first.
void GameController::SetupCustomTimeBar() {
  Ref<SceneObject>* slot = FirstWith<MusicTimeBar>(gameUI->listStartGame);
  if (!slot) return;
  if (timeBar && IsA<MusicTimeBar>(mapData->timeBarCustom)) {
    SceneObject* old = timeBar->Object();
    SceneObject* bar = Instantiate(mapData->timeBarCustom, old->Parent());
    TakePlaceOf(*old, *bar);
    bar->SetActive(false);
    *slot = bar;
    timeBar = bar->Get<MusicTimeBar>();
    DestroyNow(old);
  }
  if (!healthBar->timeBarTransformPosition) return;
  // From place to place: either may come in with a movement, and is far away until then.
  const auto placeOf = [](SceneObject& bar) {
    const auto* coming = bar.Get<ShowAnimationTranform>();
    return bar.LocalPosition() - (coming ? coming->Distance() : Vec2{});
  };
  SceneObject& time = **slot;
  // With the health bar's place at y -300, an offset of 40 and the time bar's place at 500, way is
  // -300 + 40 - 500 = -760. It is added, not set, so a bar still 400 away from its place stays 400
  // away, and defaultPosition moves by the same amount.
  const Vec3 way = placeOf(*healthBar->Object()) + healthBar->timeBarPosition - placeOf(time);
  time.SetActive(isGameStarted);
  time.SetLocalPosition(time.LocalPosition() + way);
  if (auto* coming = time.Get<ShowAnimationTranform>()) coming->defaultPosition += way;
}

void GameController::LoadCustomCharacterHealthBar(Ref<Character> player, Ref<Character> opponent) {
  // drawn keeps the colour the bar was made with. On a red half, a singer with blue stores red and
  // paints blue; a next one with green finds drawn filled and leaves it at red; one without a
  // colour of their own brings red back and empties drawn.
  const auto color = [](const Ref<Character>& singer, const Ref<Image>& half, std::optional<Color>& drawn) {
    if (!half) return;
    if (singer && singer->isCustomHealthBarColor) {
      if (!drawn) drawn = half->color;
      half->color = singer->healthBarColor;
    } else if (drawn) {  // who sang before had one
      half->color = *std::exchange(drawn, std::nullopt);
    }
  };
  color(player, healthBar->myHealthImage, healthBar->myDrawnColor);
  color(opponent, healthBar->opHealthImage, healthBar->opDrawnColor);
}

// ---- Characters --------------------------------------------------------------------------------------

// One side after the other: whoever comes takes the measure of whoever is there.
Routine<> GameController::LoadSingers(Ref<MapData> source) {
  co_await LoadMyPlayer(source);
  co_await LoadGFPlayer(source);
  co_await LoadOPPlayer(source);
}

// Choice and map are passed by value, so the routine has its own copies and can go on waiting
// after this call has returned.
Routine<> GameController::LoadMyPlayer(Ref<MapData> source) {
  return LoadCharacter(CharacterRole::Boyfriend, SelectedCharacterResource::Instance()->Boyfriend(), source);
}
Routine<> GameController::LoadGFPlayer(Ref<MapData> source) {
  return LoadCharacter(CharacterRole::Girlfriend, SelectedCharacterResource::Instance()->Girlfriend(),
                       source);
}
Routine<> GameController::LoadOPPlayer(Ref<MapData> source) {
  return LoadCharacter(CharacterRole::Opponent, SelectedCharacterResource::Instance()->Opponent(), source);
}

// A stage without somebody in that part stays so.
Routine<> GameController::LoadCharacter(CharacterRole role, SelectedCharacter choice, Ref<MapData> source) {
  // main and all refer to the map's own fields, so singer names whoever holds the part at the
  // moment, also after TakeOver has changed it.
  const MapData::Side side = mapData->SideOf(role);
  Ref<Character>& singer = side.main;
  if (!singer) co_return;
  // Whoever the stage itself is can't make way for anybody, nor go elsewhere.
  const auto isStageOf = [](const MapData& map, const Character& one) {
    return map.Object()->IsBelow(one.Object());
  };
  const bool isStage = isStageOf(*mapData, *singer);
  Ref<Character> ofSong = source && !isStage ? source->SideOf(role).main : nullptr;
  if (ofSong && isStageOf(*source, *ofSong)) ofSong = nullptr;
  const bool isDefault =
      choice.resource && choice.resource->id == choice.defaultId;  // whoever the song brings
  Ref<Character> chosen;
  // The default counts as no choice, so the song's singer or the stage's own stays.
  if (choice.resource && !isDefault && mapData->isAllowChangeCharacter && !isStage) {
    const CustomObjectCacheManager* cache = CustomObjectCacheManager::Instance();
    Ref<SceneObject> original = role == CharacterRole::Boyfriend  ? cache->boyfriend
                                : role == CharacterRole::Opponent ? cache->opponent
                                                                  : cache->girlfriend;
    if (!original) {
      const Wheel wheel(!choice.resource->IsDownloaded());
      original = co_await choice.LoadRoutine();
    }
    if (original && original->Get<Character>()) {
      chosen = Instantiate(original, mapData->Object())->Get<Character>();
      co_await chosen->LoadCharacterResource();
    }
    const auto* gif = dynamic_cast<const CharacterGif*>(chosen.Get());
    if (gif && !gif->HasPictures()) DestroyNow(chosen->Object());  // else nobody would be seen
  }
  if (chosen) {
    chosen->characterResource = choice;
    mapData->ChangeCharacterInfo(singer, chosen, role);
  } else if (ofSong) {
    TakeOver(role, ofSong);
  }
  if (isDefault) singer->characterResource = choice;
  // Whoever the stage brings may have pictures to fetch, and may be named only here.
  std::vector<Ref<Character>> singers = side.all;
  // The list is a copy, because side.all may change while the routine waits for one singer after
  // another. The present singer is added only if not listed yet.
  if (std::ranges::find(singers, singer) == singers.end()) singers.push_back(singer);
  for (const Ref<Character>& one : singers)
    if (one) co_await one->LoadCharacterResource();
  if (singer) singer->Object()->SetActive(true);
}

// On another song's stage the singers of this one sing, if they can.
void GameController::TakeOver(CharacterRole role, Ref<Character> ofSong) {
  const MapData::Side side = mapData->SideOf(role);
  Ref<Character>& singer = side.main;
  if (MapData::IsValidCharacterFormat(*singer) && MapData::IsValidCharacterFormat(*ofSong))
    return mapData->ChangeCharacterInfo(singer, ofSong, role);
  // The order matters here: the old singer leaves the list, is handed to SwapCharacter and gives
  // his layer while he still exists, and only then is destroyed. The map's field is set after
  // that, and the newcomer is listed just once.
  std::erase(side.all, singer);
  mapData->SwapCharacter(ofSong, singer, true);
  ofSong->Object()->SetLayer(singer->Object()->Layer(), true);  // a medley's stage has its own
  DestroyNow(singer->Object());
  singer = ofSong;
  if (std::ranges::find(side.all, ofSong) == side.all.end()) side.all.push_back(ofSong);
}
