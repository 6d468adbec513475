#pragma once
// A note on the screen, from its spawn until it leaves.

#include <array>
#include <map>
#include <string>
#include <vector>

#include "game/basis/Pool.h"
#include "game/chart/ChartRecords.h"
#include "game/play/rules/TouchGrade.h"

class GameController;
class Sprite;
class SpriteRenderer;
class TextScoreBonusEffect;

class BoxBase : public PoolItem {
 public:
  // ---- The template's look: lists go by lane ----
  std::vector<Ref<Sprite>> iconSpriteList, iconSpriteListOpponent;
  std::vector<Ref<Sprite>> lineSpriteList, lineSpriteListOpponent;
  std::vector<Ref<Sprite>> lineEndSpriteList, lineEndSpriteListOpponent;
  Ref<SceneObject> lineObj;  // the part to hold; none on short notes
  Ref<SpriteRenderer> icon, line, lineEnd;
  Ref<SceneObject> touchEffPrefab;
  Ref<TextScoreBonusEffect> textScoreBonusEffectPrefab;
  std::array<Color, 4> customColors;
  int linePressSortingOrder = 99;  // while held
  int lineEndPressSortingOrder = 100;

  // ---- The template's behaviour ----
  Event<> onInit, onPerfectLine, onMiss, onTap;
  int priorityCheckTouch = 10;      // lower ones take a touch first
  bool isMustTouch = true;          // counts for hits and misses
  bool isMustTouchExactly = false;  // a touch beside it is none
  bool isShowNote = true;
  bool isBoxTouchFail = false;  // while set, it only moves

  // ---- This spawn ----
  Ref<GameController> gameController;
  NotePtr boxBaseData;
  int boxID = 0;
  int lane = 0;
  int animIndex = 0;  // the chart's note id
  int noteId = -1;
  int midi = 0;
  std::string noteTag;
  float noteStartTime = 0;
  float lengthNote = 0;
  float midiLengthNote = 0;
  float sizeY = 0;  // drawn height
  bool isOpponent = false;
  bool isNoteDownToUp = false;  // runs upwards; to be set before initBox
  bool ignoreTouch = false;
  bool isLastBox = false;
  Ref<BoxBase> nextBox, previousBox;  // while both are on the screen

  // ---- Its touch ----
  int touchIndex = -1;  // the finger that holds it
  bool isTouched = false;
  bool canTouchLong = false;  // being held
  bool isTouchEnded = false;
  float startTouchPositionY = 0;
  float maxHoldDistance = 0;
  float lastHoldEffectDistance = 0;
  TouchGrade touchGrade = TouchGrade::BAD;
  bool isGraded = false;
  bool isTriggerPerfect = false;  // has reached the perfect line
  bool isTriggerMissed = false;
  bool isExitedBottom = false;

  void Frame() override;

  // Has this template all that a note is drawn with?
  static bool IsNote(const SceneObject& original, bool isLong);

  // ---- Spawning ----
  void SetInfo(Ref<GameController> controller);  // once, when it was made
  void initBox(NotePtr data, int id, Vec3 localPosition, bool isShown);
  void setScaleBox(float size);
  void SetScaleBoxForLongNote(float size);
  void UpdateNoteSprite(bool asOpponent);
  // From an atlas, by key.
  void SetSprite(const std::map<std::string, Ref<Sprite>>& sprites, bool withHold);
  void reset();
  void endMoving();  // back to its pool

  // ---- Touching ----
  bool touchedBox();                        // false if it was touched before
  void longTouchedBox(float holdDistance);  // each frame while held
  void touchEnd();
  void HandleMissNote();
  void OnTriggerPerfect();
  void PlayTouchEffect(bool keep);  // at the perfect line

  // ---- What it is worth ----
  int calculateScore() const;
  int CalculateScorePP() const;
  int TotalTouchedNotes() const;

  bool IsLongNote() const { return lengthNote > 0; }
  bool IsTouchEnd() const { return isTouched && isTouchEnded; }
  bool IsMustTouch() const { return isMustTouch && !ignoreTouch; }
  Vec3 boxPosition() const { return Object()->Position(); }
  float getTopAnchor() const { return boxPosition().y + sizeY; }

  FIELDS(iconSpriteList, iconSpriteListOpponent, lineSpriteList, lineSpriteListOpponent, lineEndSpriteList,
         lineEndSpriteListOpponent, lineObj, icon, line, lineEnd, touchEffPrefab, textScoreBonusEffectPrefab,
         customColors, linePressSortingOrder, lineEndPressSortingOrder, onInit, onPerfectLine, onMiss, onTap,
         priorityCheckTouch, isMustTouch, isMustTouchExactly, isShowNote, isBoxTouchFail)

 private:
  void ApplyLaneSprites();
  void ApplyLaneColor();
  void ApplySortingOrders();
  bool HangsDown() const;                   // the part to hold, from the head
  void ShowHold(float from, float length);  // its start, in the world
  void HideHold();
  bool IsPlayedByGame() const;
  void PlayByGame();
  bool CountsForPlayer() const;  // both sides do when two play
  float LineHeight() const;
  bool HasTailReachedLine() const;

  int baseIconSortingOrder_ = 0, baseLineSortingOrder_ = 0, baseLineEndSortingOrder_ = 0;
  bool hasBaseSortingOrders_ = false;
};
