#pragma once

#include <string>

#include "engine/scene/Component.h"

class Text;

// Says the text that its label was made with in the player's language. What code writes there later stays.
class TextTranslatorUI : public Component {
 public:
  Ref<Text> textUI;        // none: the one on its own object
  std::string id;          // for those who look for it
  std::string sourceText;  // in English
  std::string shownText;   // what it last wrote

  void Wake() override;
  void Start() override { OnUpdateTextLandguage(); }
  // The language is another one now.
  virtual void OnUpdateTextLandguage();

  FIELDS(textUI, id, sourceText, shownText)
  ACTIONS(OnUpdateTextLandguage)

 protected:
  void ShowTranslation();
};

// For a text that code sets, already translated, together with the English one that it comes from.
class InScriptTextTranslatorUI : public TextTranslatorUI {
 public:
  void SetOriginText(const std::string& english) { sourceText = english; }

  void Wake() override;
  void Start() override {}
  void OnUpdateTextLandguage() override { ShowTranslation(); }
};

// Writes the text in the player's language, now and whenever that changes.
void SetTranslatedText(Text& label, const std::string& english);
