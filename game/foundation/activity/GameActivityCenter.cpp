/*
 * Queues activities, each object once, and offers them to the registered handlers in every Frame.
 */
#include "game/foundation/activity/GameActivityCenter.h"

#include <algorithm>

REGISTER(GameActivityCenter);

void GameActivityCenter::PushActivity(GameActivityPtr activity) {
  if (std::find(queue_.begin(), queue_.end(), activity) == queue_.end())
    queue_.push_back(std::move(activity));
}

void GameActivityCenter::Register(Ref<IGameActivityHandler> handler) {
  if (std::find(handlers_.begin(), handlers_.end(), handler) == handlers_.end()) handlers_.push_back(handler);
}

void GameActivityCenter::Frame() {
  std::erase(handlers_, nullptr);
  // Without handlers the queue stays as it is, even for activities that are dropped when
  // unhandled.
  if (handlers_.empty()) return;
  // Handlers may push, register and unregister meanwhile.
  for (const GameActivityPtr& activity : std::vector(queue_)) {
    std::vector<Ref<IGameActivityHandler>> interested;
    std::copy_if(handlers_.begin(), handlers_.end(), std::back_inserter(interested),
                 [&](const auto& handler) { return handler && handler->Handles(*activity); });
    if (interested.empty() && !activity->DropWhenUnhandled()) continue;
    // Taken off before it is handled, so that a handler can push the same activity again for the
    // next frame.
    std::erase(queue_, activity);
    // An earlier handler may have destroyed a later one, hence the second test for null.
    for (const Ref<IGameActivityHandler>& handler : interested)
      if (handler) handler->Handle(activity);
  }
}
