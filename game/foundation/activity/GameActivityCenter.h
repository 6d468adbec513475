#pragma once

#include <typeinfo>
#include <vector>

#include "game/basis/Singleton.h"
#include "game/foundation/activity/GameActivities.h"

class IGameActivityHandler {
 public:
  virtual ~IGameActivityHandler() = default;
  virtual bool Handles(const GameActivity& activity) const = 0;
  virtual void Handle(const GameActivityPtr& activity) = 0;
};

// Names the activities that a handler wants:
//
//   class Judge : public Component, public HandlesActivities<FinishedSongActivity, GameOverActivity> {
template <class... Kinds>
class HandlesActivities : public IGameActivityHandler {
 public:
  bool Handles(const GameActivity& activity) const override {
    return ((typeid(activity) == typeid(Kinds)) || ...);
  }
};

// Brings activities to their handlers, once a frame. One that nobody wants waits for a handler that does.
class GameActivityCenter : public Singleton<GameActivityCenter> {
 public:
  void PushActivity(GameActivityPtr activity);
  // Until it is unregistered or gone.
  void Register(Ref<IGameActivityHandler> handler);
  void Unregister(Ref<IGameActivityHandler> handler) { std::erase(handlers_, handler); }

  void Frame() override;

 private:
  std::vector<GameActivityPtr> queue_;
  std::vector<Ref<IGameActivityHandler>> handlers_;
};
