/*
 * Looks up the stored best for a mode and key and writes it, with thousands separators, into a
 * text on or below its object, hiding the object while the best is under 1.
 */
#include "game/menus/songs/HighScore.h"

#include "engine/ui/Text.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/Labels.h"
#include "game/save/SaveStore.h"

REGISTER(HighScore);

void HighScore::Wake() {
  FindText();
  TextTranslatorUI::Wake();
}

void HighScore::FindText() {
  // A text among the children wins over the object's own.
  for (SceneObject* child : Object()->Children())
    if (!textUI) textUI = child->GetInChildren<Text>(true);
  if (!textUI) textUI = Get<Text>();
}

void HighScore::RefreshInfo(GameMode mode, const std::string& key) {
  const int best = SaveStore::GetHighScore(mode, key);
  Object()->SetActive(best > 0);
  if (best < 1) return;
  gameMode = mode;
  id = key;
  FindText();
  const std::string score = TextUtil::FormatThousands(best);
  textUI->text = hasPrefix ? Labelled("HighScore", score) : score;
}
