#pragma once
// The GIFs of one singer. They are decoded beside the game, each file once, and what they take together has a
// limit: where they ask for more, all of them are made smaller.

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Gif.h"

class GifAlbum {
 public:
  explicit GifAlbum(const std::vector<std::string>& files);
  ~GifAlbum();
  GifAlbum(const GifAlbum&) = delete;
  GifAlbum& operator=(const GifAlbum&) = delete;

  bool IsDone() const;
  // With an error in place of frames where it can't be played.
  std::shared_ptr<const Gif> Find(const std::string& file) const;

 private:
  struct Work;
  std::shared_ptr<Work> work_;
};
