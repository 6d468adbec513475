#pragma once

#include <string>

#include "engine/scene/Component.h"

class SomethingWentWrong;

// On the button of a mode that opens once the player has cleared a certain story week. Until then the button
// is grey and says which.
class ModeLocker : public Component {
 public:
  Ref<SceneObject> lockIcon;
  Ref<SomethingWentWrong> modeWarning;

  void Start() override;
  virtual int GetUnlockWeek() const = 0;
  virtual void ShowLockedWarning();

  FIELDS(lockIcon, modeWarning)
  ACTIONS(ShowLockedWarning)

 protected:
  std::string GetUnlockWeekName() const;
  void ShowWarning(const std::string& english);
};
