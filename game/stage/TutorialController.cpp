#include "game/stage/TutorialController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "game/basis/GameConfig.h"
#include "game/basis/Pool.h"
#include "game/foundation/dialog/Dialog.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/song/GameController.h"

REGISTER(TutorialController);

static constexpr int kAboveDialog = 200;  // a sorting order

void TutorialController::Start() {
  GameController& game = *GameController::THIS;
  game.onTouchBox.Add(Bind([this](Ref<BoxBase>) { OnTouchBox(); }));
  game.onMissOrWrongTapBox.Add(Bind([this](Ref<BoxBase>) { OnMissOrWrongTap(); }));
  GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 0;  // until the player has tapped a note
}

void TutorialController::Frame() {
  const GameController* game = GameController::THIS.Get();
  if (!game || game->gameState == GameState::PAUSE_TUTORIAL || game->gameState == GameState::PREPARING ||
      game->gameState == GameState::PAUSE)
    return;
  const auto check = [this](const std::shared_ptr<Pool>& pool, void (TutorialController::*step)(BoxBase&)) {
    if (!pool) return;
    for (const Ref<SceneObject>& object : std::vector(pool->usedItems))
      if (BoxBase* note = object ? object->Get<BoxBase>() : nullptr) (this->*step)(*note);
  };
  check(game->boxSquarePool, &TutorialController::CheckTapNote);
  check(game->boxSquareLongPool, &TutorialController::CheckLongNote);
}

void TutorialController::CheckTapNote(BoxBase& note) {
  GameController& game = *GameController::THIS;
  const float x = note.Object()->Position().x;
  if (!note.isTouched && !note.isOpponent &&
      game.IsBoxOverLine(note, GameConfig::OFFSET_BOX_TOUCHED * 0.5f)) {
    game.PauseTutorial();
    if (auto* fading = note.Object()->Get<ClipPlayer>()) fading->Stop(), fading->Rewind();  // still to be hit
    ShowHint("tutorial-hand", x);
  } else if (note.isOpponent && note.isShowNote && !isOpponentNoteTipShown &&
             GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL >= 1 && game.IsBoxTouchLine(note)) {
    isOpponentNoteTipShown = true;
    const int order = std::exchange(note.icon->sortingOrder, kAboveDialog);
    Explain("tutorial-opponent-note", "tutorial-warning", x, [icon = note.icon, order] {
      if (icon) icon->sortingOrder = order;
    });
  }
}

void TutorialController::CheckLongNote(BoxBase& note) {
  if (note.isTouched || note.isOpponent || isLongNoteTipShown || !GameController::THIS->IsBoxTouchLine(note))
    return;
  isLongNoteTipShown = true;
  Explain("tutorial-long-note", "tutorial-hand", note.Object()->Position().x);
}

void TutorialController::OnTouchBox() {
  const GameController& game = *GameController::THIS;
  if (game.gameState != GameState::PAUSE_TUTORIAL || !game.canTouchedNote) return;
  GoOn();
  GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL = 1;
}

void TutorialController::OnMissOrWrongTap() {
  const GameController& game = *GameController::THIS;
  if (!game.isPlaying() || !game.canTouchedNote || isWrongTapTipShown) return;
  isWrongTapTipShown = true;
  Explain("tutorial-wrong-tap", "tutorial-warning", 0);
}

void TutorialController::ShowHint(const char* hint, float x) {
  SceneObject* object = Instantiate(Resources::Load<SceneObject>(hint));
  if (!object) return;
  const Ref<SceneObject>& row = GameController::THIS->tTapArea;
  object->SetPosition({x, row ? row->Position().y : 0});
  hintObjects.push_back(object);
}

void TutorialController::Explain(const char* dialog, const char* hint, float x, std::function<void()> then) {
  GameController::THIS->PauseTutorial();
  ShowHint(hint, x);
  const Ref<Dialog> box = Instantiate(Resources::Load<Dialog>(dialog));
  const auto onRead = Bind([this, box, then] {
    if (then) then();
    if (box) DestroyLater(box->Object());
    GoOn();
  });
  box ? box->Load("", onRead) : std::function<void()>(onRead)();
}

void TutorialController::GoOn() {
  if (GameController::THIS) GameController::THIS->ResumeTutorial();
  for (const auto& hint : std::exchange(hintObjects, {}))
    if (hint) DestroyLater(hint.Get());
}
