#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Needs.h"

class Animator;
class SpriteRenderer;

// A row of arrows at the perfect line: shows which lanes are pressed, hit, held and missed. Its animator gets
// a trigger such as "Touch0", "Miss1", "LongTouch2", "EndLongTouch3" or "NoteUpTouch0". An arrow with an
// animator of its own gets the same without lane and direction, so that chords don't cut each other short.
class TapAreaController : public Component, public HasNeeds {
 public:
  Ref<Animator> animator;  // none: that of its object
  std::vector<Ref<SpriteRenderer>> sNotesLayer1;
  std::vector<Ref<SpriteRenderer>> sNotesLayer2;
  std::vector<int> sortingOrdersLayer1;  // as last recorded
  std::vector<int> sortingOrdersLayer2;
  bool hasNoteSize = false;  // its arrows are as large as notes by now; those of a copy are from the start

  void Wake() override;
  void Start() override;

  // `noteUp`: of a note that runs upwards.
  void PlayTouchAnim(int lane, bool noteUp);
  void PlayMissAnim(int lane, bool noteUp);
  void StartLongTouchAnim(int lane, bool noteUp);
  void EndLongTouchAnim(int lane, bool noteUp);
  void UpdateTransparent(float alpha);
  void SetLaneColors(const std::array<Color, 4>& colors);  // of the arrows, and how they light up
  // All of its pictures get the colour that the player has mixed. White leaves them as they were drawn.
  static void Dye(const SceneObject& arrow, Color color);

  // ---- Drawing order: record it first, then move a layer as a whole ----
  void PrepareSortingOrderLayer();
  int SortingOrderLayer1() const;  // the lowest
  int SortingOrderLayer2() const;
  void ChangeSortingOrderLayer1ByOffset(int offset);
  void ChangeSortingOrderLayer2ByOffset(int offset);
  void ChangeLayer1(int order);
  void ChangeLayer2(int order);

  FIELDS(animator, sNotesLayer1, sNotesLayer2, hasNoteSize)
  NEEDS(sNotesLayer1, sNotesLayer2)
  ACTIONS(ChangeLayer1, ChangeLayer2, UpdateTransparent)

 private:
  void Play(const char* action, int lane, bool noteUp);
  void PlayLong(const char* action, int lane, bool noteUp);
  Animator* ArrowOf(int lane) const;
};
