#pragma once

#include "game/play/song/GameController.h"

// A song that waits for the player: a tap anywhere plays the next note, and nothing costs health. Who taps
// ahead of time takes the song along.
class WaitingGameController : public GameController {
 public:
  float waitLineOffset = 0;  // how far below the line a note may get before the song waits

  Routine<> LoadCustomHealthBarRoutine(Ref<MapData>) override { return {}; }  // there is none to see

  int ComputeCoinBonus(GameResultType result) override;
  int GetDefaultCoinBonus(DifficultyMode difficulty) const override;
  // Who can hurry a tune along would soon own all that the wheel has.
  void GrantGachaItemBonus(GameResultType /*result*/) override {}

  void HandleTouch() override;
  void PressNote(BoxBase& note, int finger, Vec3 point) override;

 protected:
  // Those that the finger can press, hold or let go; the next one comes first.
  std::vector<Ref<BoxBase>> CollectTouchableNotes(bool holding, bool releasing, int touchIndex) const;
  virtual bool ComesBefore(const BoxBase& a, const BoxBase& b) const = 0;
  // Before the note is touched.
  virtual void Prepare(BoxBase& /*note*/, float /*x*/) {}
  // How much too early a tap may be without a jump, in seconds.
  virtual float JumpMargin() const { return 0; }

 private:
  void JumpToNote(const BoxBase& note);
  void CheckNoteWaitAtLine();
};
