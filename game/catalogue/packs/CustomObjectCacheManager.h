#pragma once

#include "game/basis/Singleton.h"

// Keeps the templates of the characters and skins in use, so that a song needn't load them. What is none, the
// song loads itself.
class CustomObjectCacheManager : public Singleton<CustomObjectCacheManager> {
 public:
  Ref<SceneObject> boyfriend;
  Ref<SceneObject> girlfriend;
  Ref<SceneObject> opponent;
  Ref<SceneObject> noteTheme;
  Ref<SceneObject> countDownStartGame;
  Ref<SceneObject> comboText;
  Ref<SceneObject> comboTextEachTurn;
  Ref<SceneObject> healthBar;
  Ref<SceneObject> touchEffect;

  Routine<> PreloadAll();
  // That of a kind by its prefix: "", "GF-", "OP-", "NOTE-" …; none for an unknown one.
  Ref<SceneObject>* Slot(const std::string& prefix);
  void Clear();  // other ones are in use now

 private:
  Routine<> Fill(Ref<SceneObject>& slot, Routine<Ref<SceneObject>> loading);
};
