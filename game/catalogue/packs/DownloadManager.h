#pragma once

#include <deque>
#include <functional>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class CharacterResource;

// Fetches songs and characters that the player asked for, one after the other, while the menus go on.
class DownloadManager : public Component {
 public:
  static inline Ref<DownloadManager> Instance;

  using Progress = std::function<void(float)>;

  // What waits already is not queued twice, and then nobody is called back.
  void DownloadSong(SongPtr song, std::function<void(SongPtr)> onSuccess = {},
                    std::function<void(SongPtr)> onFailure = {}, Progress onProgress = {});
  void DownloadCharacter(Ref<CharacterResource> character,
                         std::function<void(Ref<CharacterResource>)> onSuccess = {},
                         std::function<void(Ref<CharacterResource>)> onFailure = {});
  // At once, and for whoever waits for it.
  static Routine<bool> Fetch(Ref<CharacterResource> character);
  bool IsDownloadingSong(const SongPtr& song) const;
  bool IsDownloadingCharacter(const Ref<CharacterResource>& character) const;

  void Wake() override { Instance = this; }
  void Frame() override;

 private:
  struct Item {
    SongPtr song;  // or else …
    Ref<CharacterResource> character;
    std::function<void(bool)> onDone;
    Progress onProgress;
  };

  Routine<> DownloadFirst();
  Routine<bool> Download(Item item);

  std::deque<Item> queue_;  // the first is being worked on
  RoutineHandle<> running_;
};
