/*
 * Turns a player of the server into the plain data of a row, and draws such a row into its cell.
 * Names are cleaned and cut twice: first to a fixed number of letters, then to the width of the
 * label. The picture comes later through a callback, so the cell remembers whose row it shows.
 */
#include "game/boards/LeaderboardItemController.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/profile/PlayerInfoController.h"

REGISTER(LeaderboardItemController);

namespace {

constexpr size_t kLongestName = 20;

Color ColorOf(int rank) {
  constexpr Color kGold{1, 0.71f, 0.18f, 1}, kSilver{0.84f, 0.91f, 0.93f, 1}, kBronze{0.93f, 0.58f, 0.36f, 1};
  constexpr Color kOthers{0.66f, 0.81f, 0.85f, 1};
  return rank == 1 ? kGold : rank == 2 ? kSilver : rank == 3 ? kBronze : kOthers;
}

// As much of it as there is room for in letters that can be read.
void ShowName(Text& label, const std::string& name) {
  label.richText = false;  // a name is no markup
  label.text = name;
  // The label is measured again after each cut. Cuts start from the whole name, not from the last
  // result, so no second ellipsis piles up. It ends at one letter and "…", even if that is still
  // too wide.
  const float room = UiRect::Of(*label.Object()).Size().x;
  for (size_t longest = kLongestName; longest > 1 && label.Layout().size.x > room; --longest)
    label.text = TextUtil::OneLine(name, longest);
}

}  // namespace

BoardRow BoardRow::Of(const LeaderboardPlayer& player, int rank) {
  // A name of nothing but invisible signs comes out empty and is shown as "Anonymous".
  const std::string name = TextUtil::OneLine(player.Name(), kLongestName);
  return {.playerId = player.PlayerId(),
          .name = name.empty() || name == "Anonymous" ? Translated("Anonymous") : name,
          .avatarId = player.AvatarId(),
          .rank = rank,
          .score = player.score,
          .isMine = player.IsMainPlayer()};
}

BoardRow BoardRow::Mine(double score) {
  // Rank 0 means unknown: Show writes a dash for it, in the colour of the other ranks.
  BoardRow row = Of(LeaderboardPlayer(), 0);
  row.score = score;
  return row;
}

void LeaderboardItemController::Show(const BoardRow& row) {
  // Kept before the picture is asked for, because the answer is compared with it.
  row_ = row;
  if (txtOrder) {
    txtOrder->text = row.rank > 0 ? std::to_string(row.rank) : "–";
    txtOrder->color = ColorOf(row.rank);
  }
  ShowName(*txtPlayerName, row.name);
  textPlayerScore->text = TextUtil::FormatThousands(row.score) + unit;
  highlightObj->SetActive(row.isMine);
  avatar->sprite = LevelController::ins->songData->GetCharacterIcon("");  // until their own one is here
  face_ = nullptr;
  PlayerInfoController::Instance()->GetAvatarIcon(
      row.avatarId, Bind([this, id = row.playerId](const std::shared_ptr<Sprite>& face) {
        // The cell may show somebody else by the time the picture comes; without this they would
        // get the wrong face.
        if (row_.playerId != id) return;
        avatar->sprite = face.get();
        // The image gets a bare pointer, so the row holds on to the picture for as long as it is
        // shown.
        face_ = face;
      }));
}
