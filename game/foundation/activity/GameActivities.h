#pragma once
// What the player did, as achievements and challenges hear of it. Each activity carries one of the records
// below; a condition asks for the one that it can read:
//
//   const auto* context = activity.As<GameContextPayload>();
//   return context && context->Record->score > 5000;

#include "engine/core/Ref.h"
#include "game/foundation/activity/PlayRecord.h"

class ActionEvent;
class BaseChallenge;

struct GameContextPayload {
  PlayRecordPtr Record;
};
struct ChallengeProgressPayload {
  PlayRecordPtr Record;
};
struct ChallengeGameContextPayload {
  PlayRecordPtr Record;
  Ref<BaseChallenge> Challenge;
};
struct ActionEventPayload {
  Ref<::ActionEvent> ActionEvent;
};

class GameActivity {
 public:
  virtual ~GameActivity() = default;
  // It is of no interest to anybody who comes later.
  virtual bool DropWhenUnhandled() const { return false; }

  template <class Payload>
  const Payload* As() const {
    return dynamic_cast<const Payload*>(this);
  }
};
using GameActivityPtr = std::shared_ptr<GameActivity>;

class FinishedSongActivity : public GameActivity, public GameContextPayload {
 public:
  explicit FinishedSongActivity(PlayRecordPtr record) : GameContextPayload{std::move(record)} {}
};

class GameOverActivity : public GameActivity, public GameContextPayload {
 public:
  explicit GameOverActivity(PlayRecordPtr record) : GameContextPayload{std::move(record)} {}
  bool DropWhenUnhandled() const override { return true; }
};

// Score or misses of a running challenge have changed.
class ChallengeProgressActivity : public GameActivity, public ChallengeProgressPayload {
 public:
  explicit ChallengeProgressActivity(PlayRecordPtr record) : ChallengeProgressPayload{std::move(record)} {}
};

// The challenge can't be won any more.
class ChallengeActivity : public GameActivity, public ChallengeGameContextPayload {
 public:
  ChallengeActivity(Ref<BaseChallenge> challenge, PlayRecordPtr record)
      : ChallengeGameContextPayload{std::move(record), challenge} {}
};

// Something that a stage has a name for, such as a hidden guest who was found.
class ActionEventActivity : public GameActivity, public ActionEventPayload {
 public:
  explicit ActionEventActivity(Ref<::ActionEvent> actionEvent) : ActionEventPayload{actionEvent} {}
};
