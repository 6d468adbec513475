#pragma once

#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "game/catalogue/songs/Song.h"

class Image;
class ListSongController;
class MainAnimation;
class SongUI;

// A song was sung better than ever: the list's singer gets ready, throws the new medal onto the song's row, and
// is glad of it, or not.
class NewMedal : public Component {
 public:
  Ref<ListSongController> list;
  Ref<MainAnimation> singer;
  Ref<Image> medal;  // on its way

  // Once, and only if the list shows that song as it was played.
  void ShowIfEarned();
  // What the song's row says until the medal is there.
  int RatingOf(const Song& song, int stored) const;
  void Disable() override;

  FIELDS(list, singer, medal)

 private:
  struct Coming {
    std::string songId;
    DifficultyMode difficulty;
    int before, rating;
  };

  Routine<> Bring();
  Routine<> Fly();
  void Land();
  int IndexOfRow() const;  // -1 while there is none
  SongUI* Row() const;     // none while it is out of sight

  std::optional<Coming> coming_;
};
