#pragma once

#include <string>

#include "game/basis/GameMode.h"
#include "game/foundation/text/TextTranslatorUI.h"

// Shows a stored best, and nothing while there is none. `id` is its key.
class HighScore : public TextTranslatorUI {
 public:
  GameMode gameMode = GameMode::FreePlay;
  bool hasPrefix = true;  // "HighScore: 12,345"

  void Wake() override;
  void Start() override { OnUpdateTextLandguage(); }
  void OnUpdateTextLandguage() override { RefreshInfo(gameMode, id); }
  void RefreshInfo(GameMode mode, const std::string& key);

  FIELDS_OF(TextTranslatorUI, gameMode, hasPrefix)

 private:
  void FindText();
};
