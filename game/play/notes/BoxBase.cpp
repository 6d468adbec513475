/*
 * Carries one note copy from its spawn to its return to the pool. initBox takes over the chart's
 * data and dresses the copy for its lane and side, setScaleBox then gives a hold its drawn length,
 * and Frame compares its height with the perfect line to play it for the game, end a hold, report
 * a miss or give the copy back. Touches come in through touchedBox, longTouchedBox and touchEnd,
 * which leave behind the held distance that the score methods read. SetInfo has to come first,
 * since nearly every step asks gameController.
 */
#include "game/play/notes/BoxBase.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/services/Phone.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/widgets/ImageAnimate.h"
#include "game/play/notes/NoteSpriteList.h"
#include "game/play/rules/Judge.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(BoxBase);

namespace {

constexpr float kHoldEffectDistance = 3;  // from one splash of a held note to the next

void ShowLane(SpriteRenderer* part, int lane, const std::vector<Ref<Sprite>>& stills,
              const std::vector<SpriteListData>* moving) {
  if (!part) return;
  auto* flipbook = part->Get<ImageAnimate>();
  // An animation wins over the still picture, but only if the part has a flipbook and the skin has
  // frames for this lane. With two lists, lane 2 falls back to its still; if there is no still
  // either, the part keeps the sprite it had.
  const bool moves = moving && flipbook && lane < int(moving->size()) && !(*moving)[lane].sprites.empty();
  if (moving && flipbook)  // with none it keeps still, whatever it showed in another lane
    flipbook->UpdateSpriteList(moves ? (*moving)[lane].sprites : std::vector<Ref<Sprite>>());
  if (!moves && lane < int(stills.size())) part->sprite = stills[lane];
}

}  // namespace

// ---- Spawning ----------------------------------------------------------------------------------------

bool BoxBase::IsNote(const SceneObject& original, bool isLong) {
  // A hold must have all three extra parts, because touchedBox uses line, lineEnd and lineObj
  // without asking whether they are there.
  const auto* note = original.Get<BoxBase>();
  return note && note->icon && (!isLong || (note->lineObj && note->line && note->lineEnd));
}

void BoxBase::SetInfo(Ref<GameController> controller) {
  gameController = controller;
  Object()->SetParent(controller->boxsContainer.Get(), false);
}

// Clears what the last touch and the last way across the screen left on a reused copy. Settings of
// the template, such as isMustTouch and isBoxTouchFail, stay as they are.
void BoxBase::reset() {
  isTouched = canTouchLong = isTouchEnded = isGraded = false;
  isTriggerPerfect = isTriggerMissed = isExitedBottom = isLastBox = false;
  maxHoldDistance = lastHoldEffectDistance = noteStartTime = 0;
  touchIndex = -1;
}

void BoxBase::initBox(NotePtr data, int id, Vec3 localPosition, bool isShown) {
  reset();
  // Whoever came before and after it the last time has nothing to do with it any more.
  if (nextBox && nextBox->previousBox == this) nextBox->previousBox = nullptr;
  nextBox = previousBox = nullptr;

  ignoreTouch = false;
  boxBaseData = std::move(data);
  boxID = id;
  isShowNote = isShown;
  lengthNote = midiLengthNote = boxBaseData->length;
  lane = LaneOf(boxBaseData->note_id);
  animIndex = noteId = boxBaseData->note_id;
  isOpponent = !boxBaseData->mustHitSection;
  noteTag = boxBaseData->note_tag;
  noteStartTime = boxBaseData->start_time;
  midi = boxBaseData->midi;
  Object()->SetLocalPosition(localPosition);

  // Lane, side and isShowNote must be set by now, as the pictures, colours and sorting orders are
  // chosen by them.
  ApplyLaneSprites();
  if (gameController->isTwoVeskerMode) {
    for (SpriteRenderer* part : {icon.Get(), line.Get(), lineEnd.Get()})
      if (part) part->maskUse = isNoteDownToUp ? MaskUse::Inside : MaskUse::Outside;
    // The whole note is turned here, so HangsDown says no in this mode; otherwise the hold would
    // be mirrored a second time.
    Object()->SetLocalAngles({0, 0, isNoteDownToUp ? 180.f : 0.f});
  }
  ApplyLaneColor();
  ApplySortingOrders();
  onInit.Invoke();
  // The mark goes on the chart's record and not on this copy, so it outlasts the spawn.
  if (!isShowNote) boxBaseData->isMainNote = true;
}

void BoxBase::ApplyLaneSprites() {
  const bool opponents = isOpponent && !gameController->IsOpNoteSameWithPlayer();
  const auto* skin = Get<NoteSpriteList>();
  // Picks the skin's list by pointer to member. Without a skin it gives null, and ShowLane then
  // leaves the flipbook alone.
  const auto moving = [&](auto players, auto rivals) {
    return skin ? &(skin->*(opponents ? rivals : players)) : nullptr;
  };
  using Skin = NoteSpriteList;
  // There are four looks, so lane 5 is drawn like lane 1.
  const int index = lane % 4;
  ShowLane(icon.Get(), index, opponents ? iconSpriteListOpponent : iconSpriteList,
           moving(&Skin::iconSpriteList, &Skin::iconSpriteListOpponent));
  ShowLane(line.Get(), index, opponents ? lineSpriteListOpponent : lineSpriteList,
           moving(&Skin::lineSpriteList, &Skin::lineSpriteListOpponent));
  ShowLane(lineEnd.Get(), index, opponents ? lineEndSpriteListOpponent : lineEndSpriteList,
           moving(&Skin::lineEndSpriteList, &Skin::lineEndSpriteListOpponent));
  // Also brings back the icon that touchedBox hid during the last use of this copy.
  icon->Object()->SetActive(isShowNote);
}

// Lends isOpponent the other value just for the drawing and puts it back, so that scoring, misses
// and sorting still go by the note's real side.
void BoxBase::UpdateNoteSprite(bool asOpponent) {
  const bool opponents = isOpponent;
  isOpponent = asOpponent;
  ApplyLaneSprites();
  isOpponent = opponents;
}

void BoxBase::SetSprite(const std::map<std::string, Ref<Sprite>>& sprites, bool withHold) {
  static const std::string colors[] = {"purple", "blue", "green", "red"};
  // An atlas without the first key is taken as having no notes at all, and the present pictures
  // stay. Only the player's lists are filled below; those of the opponent are left alone.
  if (!sprites.contains(colors[0] + "0000")) return;
  const auto find = [&](const std::string& key) {
    const auto found = sprites.find(key);
    return found == sprites.end() ? Ref<Sprite>{} : found->second;
  };
  // The colours stand in lane order. A missing picture still takes its place in the list as an
  // empty entry, so the lanes after it don't shift. The part shows lane 0 until ApplyLaneSprites
  // runs.
  const auto takeLanes = [&](std::vector<Ref<Sprite>>& list, SpriteRenderer* part, const char* ending) {
    list.clear();
    for (const std::string& color : colors) list.push_back(find(color + ending));
    if (part) part->sprite = list[0];
  };
  takeLanes(iconSpriteList, icon.Get(), "0000");
  if (!withHold) return;
  takeLanes(lineSpriteList, line.Get(), " hold piece0000");
  takeLanes(lineEndSpriteList, lineEnd.Get(), " hold end0000");
  lineEndSpriteList[0] = find("pruple end hold0000");  // as atlases spell it
  if (lineEnd) lineEnd->sprite = lineEndSpriteList[0];
}

// Each part keeps its own alpha, so a hold drawn half transparent stays that way under any lane
// colour.
void BoxBase::ApplyLaneColor() {
  const Color color = customColors[lane % 4];
  for (SpriteRenderer* part : {icon.Get(), line.Get(), lineEnd.Get()})
    if (part) part->color = color.WithAlpha(part->color.a);
}

void BoxBase::ApplySortingOrders() {
  // The template's orders are noted once, before the first change. A player's icon with base 10
  // and no offset gets 15 at every spawn; adding to the current value would make it 20 the second
  // time. This also undoes the orders that touchedBox sets for a held line.
  if (!hasBaseSortingOrders_) {
    hasBaseSortingOrders_ = true;
    baseIconSortingOrder_ = icon->sortingOrder;
    if (line) baseLineSortingOrder_ = line->sortingOrder;
    if (lineEnd) baseLineEndSortingOrder_ = lineEnd->sortingOrder;
  }
  const int offset = boxBaseData->offsetSortingOrder + (isOpponent ? 0 : 5);
  icon->sortingOrder = baseIconSortingOrder_ + offset;
  if (line) line->sortingOrder = baseLineSortingOrder_ + offset;
  if (lineEnd) lineEnd->sortingOrder = baseLineEndSortingOrder_ + offset;
}

void BoxBase::setScaleBox(float size) {
  // Holds are stretched to their size. A short note has a fixed scale, and its size is only kept
  // in sizeY.
  if (IsLongNote()) return SetScaleBoxForLongNote(size);
  sizeY = size;
  const float scale = GameConfig::DEFAULT_BOX_SIZE * GameConfig::NOTE_SCALE_RATIO;
  Object()->SetLocalScale({scale, scale, 0});
}

void BoxBase::SetScaleBoxForLongNote(float size) {
  sizeY = size;
  if (isTouched) return;  // what is left of it shows only while it is held
  Object()->SetLocalScale(Vec3(1, 1, 0) * GameConfig::NOTE_SCALE_RATIO);
  if (!lineObj) return;
  const float direction = HangsDown() ? -1 : 1;
  line->Object()->SetLocalScale({1, direction, 1});
  // One unit along lineObj is the full hold once ShowHold has scaled it, so this puts the end at
  // the tail for any length.
  lineEnd->Object()->SetLocalPosition({0, direction, 0});
  lineObj->SetActive(isShowNote);
  ShowHold(boxPosition().y, size);
}

// Notes of a player who sits across are turned round as a whole.
bool BoxBase::HangsDown() const { return isNoteDownToUp && !gameController->isTwoVeskerMode; }

void BoxBase::ShowHold(float from, float length) {
  const Vec3 place = lineObj->Position();
  lineObj->SetPosition({place.x, from, place.z});
  // With length 4 the line is stretched four times and the end shrunk to a quarter, which cancels
  // out. At length 0 the end keeps its last scale, as there is nothing to divide by.
  lineObj->SetLocalScale({lineObj->LocalScale().x, length, 1});
  // The end keeps its shape, however long the hold is.
  if (length > 0) lineEnd->Object()->SetLocalScale({1, (HangsDown() ? 1 : -1) / length, 1});
}

void BoxBase::HideHold() {
  if (lineObj) lineObj->SetActive(false);
}

void BoxBase::endMoving() {
  Object()->SetActive(false);
  // The pool may be gone already; then the note is merely switched off. The controller still reads
  // this copy after its release, so its fields must stay intact until the next initBox.
  if (const auto owner = pool.lock()) owner->Release(Object());
  gameController->countBoxPass(!isOpponent);
  HideHold();
  gameController->CheckAndShowComboInTurn(*this);
}

// ---- Each frame --------------------------------------------------------------------------------------

bool BoxBase::IsPlayedByGame() const {
  // When two play, neither side is left to the game, not even the opponent's.
  if (!isMustTouch || gameController->isTwoVeskerMode) return false;
  return isOpponent || gameController->run.IsPlayedByGame();
}

bool BoxBase::CountsForPlayer() const { return !isOpponent || gameController->isTwoVeskerMode; }

float BoxBase::LineHeight() const { return gameController->GetPerfectAreaPosition(isNoteDownToUp).y; }

bool BoxBase::HasTailReachedLine() const {
  // The tail trails the head by sizeY. With the line at -3 and a size of 2, a falling note is
  // through at y -5; with the line at 3, a rising one at y 5.
  const float y = boxPosition().y;
  return isNoteDownToUp ? LineHeight() <= y - sizeY : LineHeight() >= y + sizeY;
}

void BoxBase::Frame() {
  GameController* game = gameController.Get();
  if (!game || !game->isPlaying() || isBoxTouchFail) return;
  if (Input::IsBehind()) return;  // nothing is missed before all presses are judged

  // The order of these steps matters: a hit by the game comes before the miss check, so a long
  // frame can't turn it into a miss, and endMoving comes last because it gives the copy away.
  const bool isAtLine = isMustTouch && game->isTriggerPerfect(*this);
  if (IsPlayedByGame()) {
    if (isAtLine && !isTouched && !isTriggerMissed) PlayByGame();
    if (isTouched) longTouchedBox(std::abs(startTouchPositionY - boxPosition().y));
  }
  if (isTouched && !isTouchEnded && HasTailReachedLine()) {
    maxHoldDistance = sizeY;  // also if the last frame was long ago
    touchEnd();
  }
  // The flag is set whether or not the note was hit, so the question is asked once per spawn;
  // HandleMissNote sorts out the touched ones.
  if (!isTriggerMissed && game->IsBoxPassTouchArea(*this)) {
    isTriggerMissed = true;
    HandleMissNote();
  }
  if (!isExitedBottom && game->isTriggerExitBottom1(*this)) {
    isExitedBottom = true;
    endMoving();
  }
}

// Hits the note on time, however long a frame takes.
void BoxBase::PlayByGame() {
  // The distance to the line divided by the speed tells how long ago the note was due: 0.5 at
  // speed 10 gives 0.05. It must go back to 0 afterwards, or later hits would be shifted, too.
  gameController->LookBack(std::abs(boxPosition().y - LineHeight()) / gameController->clock.boxSpeed);
  touchedBox();
  gameController->LookBack(0);
}

void BoxBase::OnTriggerPerfect() {
  isTriggerPerfect = true;
  onPerfectLine.Invoke();
}

void BoxBase::HandleMissNote() {
  if (!isTouched && IsMustTouch()) gameController->HandleMissNote(*this);
}

// ---- Touching ----------------------------------------------------------------------------------------

bool BoxBase::touchedBox() {
  if (isTouched) return false;
  isTouched = true;
  // A short note is over as soon as it is hit. A hold stays open until touchEnd.
  isTouchEnded = !IsLongNote();
  canTouchLong = IsLongNote();
  startTouchPositionY = boxPosition().y;
  icon->Object()->SetActive(false);
  if (canTouchLong) {
    line->sortingOrder = linePressSortingOrder;
    lineEnd->sortingOrder = lineEndPressSortingOrder;
    lineObj->SetActive(isShowNote);
  }
  // The hit is reported before a possible end, so the controller hears of both in their natural
  // order.
  gameController->HandleTouchedNote(*this);
  if (canTouchLong && HasTailReachedLine()) touchEnd();
  onTap.Invoke();
  return true;
}

void BoxBase::PlayTouchEffect(bool keep) {
  const Vec3 place = boxPosition();
  gameController->addTouchEffect(*this, {place.x, LineHeight(), place.z}, animIndex, touchEffPrefab, keep);
}

void BoxBase::longTouchedBox(float holdDistance) {
  if (isTouchEnded || !IsLongNote()) return;
  // The best distance never shrinks and stops at the hold's size: 6 on a hold of 5 counts as 5.
  maxHoldDistance = std::max(maxHoldDistance, std::min(holdDistance, sizeY));
  // At most one splash per call, counted from where the last one really came: after one at 3.2 the
  // next needs more than 6.2. The phone vibrates even if repeated splashes are switched off.
  if (CountsForPlayer() && touchGrade == TouchGrade::PERFECT &&
      holdDistance > lastHoldEffectDistance + kHoldEffectDistance) {
    lastHoldEffectDistance = holdDistance;
    if (SettingController::IsTouchEffectRepeatingEnable) PlayTouchEffect(false);
    Phone::Vibrate(Pulse::Medium);
  }
  // What is left starts at the line, not at the head that has run past it: size 5 after a distance
  // of 2 shows 3.
  if (lineObj) ShowHold(LineHeight(), std::max(sizeY - holdDistance, 0.f));
  if (HasTailReachedLine()) touchEnd();
}

void BoxBase::touchEnd() {
  // Several callers may find the tail at the line, so only the first one gets through.
  // maxHoldDistance should be final before the call, as the controller is told right here.
  if (!isTouched || isTouchEnded) return;
  isTouchEnded = true;
  HideHold();
  gameController->HandleEndTouchSuccessNote(*this);
}

// ---- What it is worth --------------------------------------------------------------------------------

int BoxBase::calculateScore() const {
  // touchGrade must be set before this is asked. The speed boost enters for taps only; holds are
  // paid by maxHoldDistance.
  const int bonus = gameController->GetScoreTouchedBonus(touchGrade);
  const DifficultyMode difficulty = LevelController::ins->gameDifficultMode;
  return IsLongNote() ? Judge::PointsOfHold(maxHoldDistance, bonus, difficulty)
                      : Judge::PointsOfTap(bonus, difficulty, BoostEffectState::GetSpeedMultiplier());
}

int BoxBase::CalculateScorePP() const {
  // A plain sum, with the difficulty as its enum number: a tap with bonus 3 at difficulty 1 gives
  // 1 + 3 + 1 = 5.
  return TotalTouchedNotes() + gameController->GetScoreTouchedBonus(touchGrade) +
         int(LevelController::ins->gameDifficultMode);
}

int BoxBase::TotalTouchedNotes() const { return IsLongNote() ? Judge::UnitsOfHold(maxHoldDistance) : 1; }
