#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"

// Shows its object until the player has clicked it once: a hint, or news.
class OneTimeClick : public Component {
 public:
  std::string key;  // under which that is stored; empty: the object's name

  void Start() override { Object()->SetActive(Preferences::GetInt(Key(), 1) > 0); }
  void Click() {
    Preferences::SetInt(Key(), 0);
    Object()->SetActive(false);
  }
  void ResetClick() { Preferences::Delete(Key()); }

  FIELDS(key)
  ACTIONS(Click, ResetClick)

 private:
  const std::string& Key() const { return key.empty() ? Object()->name : key; }
};
REGISTER(OneTimeClick);
