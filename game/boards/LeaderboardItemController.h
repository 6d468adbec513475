#pragma once

#include <memory>
#include <string>

#include "engine/ui/ScrollList.h"
#include "game/online/services/GamePlayer.h"

class Image;
class Sprite;
class Text;

// A player as boards show them. What others call themselves is cut to a line.
struct BoardRow {
  std::string playerId, name, avatarId;
  int rank = 0;  // 0: nobody knows
  double score = 0;
  bool isMine = false;

  static BoardRow Of(const LeaderboardPlayer& player, int rank);
  // From what this device knows.
  static BoardRow Mine(double score);
};

// The row itself. One's own is lit.
class LeaderboardItemController : public ScrollCell {
 public:
  Ref<Text> txtOrder;  // may be missing, as on a place that shows its rank
  Ref<Text> txtPlayerName, textPlayerScore;
  Ref<Image> avatar;
  Ref<SceneObject> highlightObj;
  std::string unit;  // behind the score

  void Show(const BoardRow& row);

  FIELDS(txtOrder, txtPlayerName, textPlayerScore, avatar, highlightObj, unit)

 protected:
  BoardRow row_;

 private:
  std::shared_ptr<Sprite> face_;
};
