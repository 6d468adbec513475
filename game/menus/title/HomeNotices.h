#pragma once
// What the home screen has to tell some players.

#include <functional>
#include <memory>
#include <string>

#include "game/foundation/text/TextTranslatorUI.h"

class Song;
class Text;

// To players in some countries: how to reach us.
class NoticeContactAdmin : public Component {
 public:
  Ref<SceneObject> bg;

  void Start() override;

  FIELDS(bg)
};

// To players who have cleared the story, once it goes on in a newer version.
class NoticeForceUpdateController : public Component {
 public:
  Ref<SceneObject> container;

  void Start() override;
  void OnUpdateNow();

  FIELDS(container)
  ACTIONS(OnUpdateNow)
};

// Offers another version of the game that has more of a song's week.
class NoticeNewVersionController : public Component {
 public:
  static inline Ref<NoticeNewVersionController> ins;

  void Wake() override { ins = this; }

  // `done` is called when the player stays, or at once when there is nothing to offer.
  void CheckAndShowNewGameVersionPopup(std::shared_ptr<Song> song, std::string newGameUrl,
                                       std::function<void()> done);
  static bool HasNewVersionOfWeek(const std::string& weekId);
  static bool HasNewVersionOfSong(const Song& song);
};

class GameVersionInfo : public TextTranslatorUI {
 public:
  Ref<Text> gameVersionText;

  void OnUpdateTextLandguage() override;

  FIELDS_OF(TextTranslatorUI, gameVersionText)
};
