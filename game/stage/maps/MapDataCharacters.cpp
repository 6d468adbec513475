// Characters that take each other's places on the stage.
#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/DebugLog.h"
#include "game/basis/VeskColor.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/singers/SubCharacter.h"
#include "game/stage/maps/MapData.h"

namespace {

// Without a LevelController the sides count as unswapped.
bool AreSidesSwapped() { return LevelController::ins && LevelController::ins->isSwapCharacter; }

// Of the first one to the second; without a size of their own they are alike.
float ScaleRatio(const Character& a, const Character& b) {
  // A size of 2 against one of 1.6 gives 1.25. Zero means that no size was set, and testing for it
  // also avoids a division by zero.
  return a.characterSelectionScale != 0 && b.characterSelectionScale != 0
             ? a.characterSelectionScale / b.characterSelectionScale
             : 1;
}

Vec3 Scaled(Vec3 scale, float ratio, bool flip) {
  // A flip mirrors the picture by a negative x: a scale of (1, 1) with ratio 1.5 becomes (-1.5,
  // 1.5).
  return {scale.x * ratio * (flip ? -1.f : 1.f), scale.y * ratio, 0};
}

void StandUnder(Character& character, SceneObject* parent, Vec3 foot, Vec3 scale) {
  // The foot comes last, because a new parent or scale would move it again.
  character.Object()->SetParent(parent, false);
  character.Object()->SetLocalScale(scale);
  character.SetPosition(foot);
}

// The object on the stage stays, since the stage's own animations and events know it, and becomes the new
// one.
void Become(Character& character, Character& replacement, Vec3 scale) {
  const Vec3 foot = character.GetFootPosition();
  // The animator and the focus belong to the object that stays. They are noted now because the
  // copying of fields puts the newcomer's in their place, and those go when its object is
  // destroyed.
  const Ref<Animator> animator = character.animator;
  const Ref<SceneObject> focus = character.focusCameraTranform;
  auto* sprite = character.Object()->GetInChildren<SpriteRenderer>(true);
  const auto* newSprite = replacement.Object()->GetInChildren<SpriteRenderer>(true);
  sprite->Object()->name = newSprite->Object()->name;  // its animations look for that
  sprite->sprite = newSprite->sprite;

  CopyMatchingFields(FieldsOf(replacement), FieldsOf(character));
  character.animator = animator;
  // The old animator stays and plays the newcomer's animations.
  animator->controller = replacement.animator->controller;
  character.LoadSpriteRenderer();
  character.SetFootTransform(replacement.footTranform);
  if (focus && replacement.focusCameraTranform)
    focus->SetLocalPosition(replacement.focusCameraTranform->LocalPosition());
  // Only a newcomer with a focus of its own leaves one here; the old focus object is then used,
  // moved to the newcomer's spot.
  character.focusCameraTranform = replacement.focusCameraTranform ? focus : nullptr;
  // Nothing may be read from the newcomer after this, so it has to follow all the copying.
  DestroyNow(replacement.Object());
  character.Object()->SetLocalScale(scale);
  character.SetPosition(foot);
}

}  // namespace

// Gives each singer a copy that is made on first need and then kept in subCharactersHash under the
// name of the singer's object. Singers who are missing or asleep are left out, so the result can
// be empty even if the list was not.
std::vector<Ref<Character>> MapData::GetSubPlayers(const std::vector<Ref<Character>>& singers) {
  std::vector<Ref<Character>> shadows;
  for (const auto& singer : singers) {
    if (!singer || !singer->Object()->IsActive()) continue;
    if (!singer->hasShadow) {
      // One who may have no copy sings the note in person.
      shadows.push_back(singer);
      continue;
    }
    // A reference into the map: an unknown name makes an empty entry, which is filled just below.
    Ref<SceneObject>& known = subCharactersHash[singer->Object()->name];
    if (!known) {
      known = SubCharacter::MakeFor(*singer, Resources::Load<VeskColor>("maps/ColorSubCharacter"))->Object();
      const GameController* game = GameController::THIS.Get();
      if (game && game->musicController) game->musicController->Add(known.Get());
    }
    auto* shadow = known->Get<SubCharacter>();
    // Done on each call, not only the first, so that the copy follows what has changed in the
    // singer since.
    shadow->CopyProperty(*singer);
    shadows.push_back(shadow);
  }
  return shadows;
}

// ---- Somebody who is already on the stage takes a side's place ----

MapData::Side MapData::SideOf(CharacterRole role) {
  // Side holds references, so what is written through it changes the stage's own fields. Any role
  // but the first two means the girlfriend.
  if (role == CharacterRole::Boyfriend) return {myPlayer, activeMyPlayer, myPlayers};
  if (role == CharacterRole::Opponent) return {opPlayer, activeOpPlayer, opPlayers};
  return {girlFriendPlayer, activeGirlFriendPlayer, girlFriendPlayers};
}

void MapData::ChangeMain(const char* operation, Ref<SceneObject> object, CharacterRole role) {
  const GameController* game = GameController::THIS.Get();
  if (!object || !game) return;
  DebugLog::Log(operation + (" " + object->name));
  auto* character = object->Get<Character>();
  if (!character) return DebugLog::LogWarning("Doi nhan vat khong thanh cong - kiem tra lai - null");

  const Side side = SideOf(role);
  // Has to happen while side.main is still the one who leaves the place.
  if (side.main) side.main->ResetSpritePosition();
  // The active one is set as well; otherwise CurrentMyPlayer and its like would go on giving
  // whoever sang last. The list that is searched by tag stays as it is.
  side.main = side.active = character;
  if (game->musicController) game->musicController->Add(object.Get());
  if (role != CharacterRole::Girlfriend && game->healthBar) game->healthBar->UpdateBar();
}

// After a swap of the sides, the one whom the stage calls its own player is held in opPlayer. The
// role is therefore turned round here, and likewise for the opponent below; the girlfriend's never
// changes.
void MapData::ChangeMyPlayerInMap(Ref<SceneObject> character) {
  ChangeMain("ChangeMyPlayerInMap", character,
             AreSidesSwapped() ? CharacterRole::Opponent : CharacterRole::Boyfriend);
}
void MapData::ChangeOpPlayerInMap(Ref<SceneObject> character) {
  ChangeMain("ChangeOpPlayerInMap", character,
             AreSidesSwapped() ? CharacterRole::Boyfriend : CharacterRole::Opponent);
}
void MapData::ChangeGirlfriendInMap(Ref<SceneObject> character) {
  ChangeMain("ChangeGirlfriendInMap", character, CharacterRole::Girlfriend);
}

// ---- Somebody new comes for one on the stage ----

bool MapData::IsValidCharacterFormat(const Character& character) {
  // Become relies on this form: it uses the animator and the first sprite without a check. A
  // character with several sprites, or with its sprite deeper down, is replaced as a whole object
  // instead.
  const auto sprites = character.Object()->GetAllInChildren<SpriteRenderer>(true);
  if (character.animator && sprites.size() == 1 && sprites[0]->Object()->Parent() == character.Object())
    return true;
  DebugLog::LogError("Character invalid format :: " + character.Object()->name);
  return false;
}

// Puts a new character in the place of one on the stage. If both have the plain form, the old
// object takes on the new one's looks; otherwise the new object takes over its name, parent, layer
// and order, and the old one is destroyed. Either way the tags stay, so notes still find the
// singer.
void MapData::ChangeCharacterInfo(Ref<Character> current, Ref<Character> replacement, CharacterRole role) {
  if (!current || !replacement) return;
  // Noted first, since Become may overwrite them and the other way destroys their owner.
  const std::string tag = current->tag;
  const std::vector<std::string> tags = current->tags;
  // The newcomer's size counts against the old one's: 2 against 1 turns a scale of 0.5 into 1. It
  // is mirrored if only one of the two is a boyfriend prefab.
  const Vec3 scale = Scaled(current->Object()->LocalScale(), ScaleRatio(*replacement, *current),
                            replacement->isBoyfriendPrefab != current->isBoyfriendPrefab);

  if (IsValidCharacterFormat(*current) && IsValidCharacterFormat(*replacement)) {
    Become(*current, *replacement, scale);
    // The newcomer's object is gone by now, so the lines at the end must work on the one that
    // survived.
    replacement = current;
  } else {
    replacement->Object()->name = current->Object()->name;
    // Reads the old one's parent and foot, so it has to come before that one is destroyed.
    StandUnder(*replacement, current->Object()->Parent(), current->GetFootPosition(), scale);
    replacement->Object()->SetLayer(current->Object()->Layer(), true);  // a medley's stage has its own
    replacement->SetSortingOrder(current->GetSortingOrder());
    replacement->Object()->SetActive(true);
    const Side side = SideOf(role);
    side.main = replacement;
    // The newcomer joins at the end of the list, whatever place the old one had there.
    std::erase(side.all, current);
    side.all.push_back(replacement);
    DestroyNow(current->Object());
  }
  replacement->SetSwapDirection(role);
  replacement->tag = tag;
  replacement->tags = tags;
}

void MapData::SwapCharacter(Ref<Character> a, Ref<Character> b, bool keepScale) {
  if (!a || !b) return;
  a->LoadSpriteRenderer();
  b->LoadSpriteRenderer();
  // All places, scales and orders are read before either one moves; after the first StandUnder, a
  // no longer tells where b has to go.
  SceneObject* parentOfA = a->Object()->Parent();
  const Vec3 footOfA = a->GetFootPosition(), scaleOfA = a->Object()->LocalScale();
  const Vec3 scaleOfB = b->Object()->LocalScale();
  const int orderOfA = a->GetSortingOrder(), orderOfB = b->GetSortingOrder();
  const float ratio = ScaleRatio(*a, *b);
  const bool areAlike = a->isBoyfriendPrefab == b->isBoyfriendPrefab;

  // With keepScale each takes the size used at its new place, corrected by the ratio: if a's own
  // size is 2 and b's is 1, a gets twice b's scale and b half of a's. Without it each brings its
  // own scale along, mirrored.
  StandUnder(*a, b->Object()->Parent(), b->GetFootPosition(),
             keepScale ? Scaled(scaleOfB, ratio, !areAlike) : Scaled(scaleOfA, 1, true));
  StandUnder(*b, parentOfA, footOfA,
             keepScale ? Scaled(scaleOfA, 1 / ratio, areAlike) : Scaled(scaleOfB, 1, true));
  a->SetSortingOrder(orderOfB);
  b->SetSortingOrder(orderOfA);
  // Names belong to the places: a now stands where b stood and bears b's name.
  std::swap(a->Object()->name, b->Object()->name);
}

// Exchanges only the fields and moves no object. The last singers and the lists go along with the
// main ones, so that lookups by tag stay on the right side; a second call undoes the first.
void MapData::SwapCharacter() {
  std::swap(myPlayer, opPlayer);
  std::swap(activeMyPlayer, activeOpPlayer);
  std::swap(myPlayers, opPlayers);
}
