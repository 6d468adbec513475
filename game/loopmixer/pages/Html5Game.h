#pragma once

#include <memory>
#include <string>

#include "game/catalogue/songs/Html5GameData.h"
#include "game/foundation/scene/SceneController.h"

class TextAsset;
class WebView;

// The scene behind a web game: loads its page, shows it, and goes back to the hub when the player closes it.
class Html5Game : public SceneController {
 public:
  Html5GameData html5GameData;
  Ref<TextAsset> jsStartGame;  // run once the page is there
  int tapCounter = 0;

  void Start() override;
  void Destroy() override;

  void OnTapScreen();
  void OnGoToHome();

  FIELDS_OF(SceneController, jsStartGame)
  ACTIONS_OF(SceneController, OnGoToHome)

 private:
  Routine<> Load();
  std::string ReadPage() const;  // empty when it can't be had
  void Listen();
  void OnLoadFinished(const std::string& error);
  void OnMessage(const std::string& url);
  void OnHidden();
  Routine<> RunStartScript();
  Routine<> ReturnToHub();

  std::unique_ptr<WebView> webView_;
};
