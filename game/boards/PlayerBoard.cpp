/*
 * Runs what the boards share: the scrolling list, the message in its place, the busy sign and the
 * copy of the player's own row. Boards call SetBusy before a request and end it with ShowRows or
 * ShowFailure, which both switch the sign off. ShowRows keeps the rows and finds the player's own;
 * the list then fetches cells from them, and LateFrame decides in each frame whether the copy is
 * needed.
 */
#include "game/boards/PlayerBoard.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/online/CloudServiceClient.h"
#include "game/profile/PlayerNamePopup.h"
#include "game/save/PlayerStorage.h"

constexpr float kEndMargin = 36;

bool PlayerBoard::HasServer() {
  return CloudServiceClient::HasBackend() && GameConfig::IS_CALL_API_REQUEST > 0;
}

// ---- What it shows -----------------------------------------------------------------------------------

void PlayerBoard::ShowRows(std::vector<BoardRow> rows) {
  SetBusy(false);
  rows_ = std::move(rows);
  // Searched after the move, since the iterator has to point into `rows_`. `coveredEnd` must be
  // set before ShowRows is called, as it decides here and in the margin.
  const auto mine = coveredEnd > 0 ? rows_.end()  // the button has the copy's place
                                   : std::ranges::find(rows_, true, &BoardRow::isMine);
  myPlayerIndex_ = mine == rows_.end() ? -1 : int(mine - rows_.begin());
  if (myPlayerIndex_ >= 0) myPlayerItem->Show(*mine);
  // With rows 150 high, the margin is 36 + 150 = 186 when the copy stands there, and 36 when
  // nothing does.
  scroller->endMargin = kEndMargin + coveredEnd + (myPlayerIndex_ < 0 ? 0 : rowHeight);  // clear of the copy
  Say(rows_.empty() ? "Nobody is on this board yet. Be the first!" : "");
  scroller->Reload();
}

void PlayerBoard::ShowMineAlone(double score) {
  ShowRows({BoardRow::Mine(score)});
  // After ShowRows, which sets or clears the message itself.
  Say("Boards need a server, and this game has none yet. Your own results count all the same.");
}

void PlayerBoard::ShowFailure() {
  const std::string message = "Could not load the leaderboard, please try again later!";
  SetBusy(false);
  // With no rows the message has the place to itself.
  if (rows_.empty()) return Say(message);
  ToastManager::Tell(message);  // and what was there stays
}

void PlayerBoard::SetBusy(bool isBusy) { busy->SetActive(isBusy); }

void PlayerBoard::Say(const std::string& english) {
  somethingWentWrong->Object()->SetActive(!english.empty());
  SetTranslatedText(*somethingWentWrong, english);
}

// Looks once a frame whether the popup is still open, however it gets closed. Whoever waits for
// this has to check again whether there is a name now.
Routine<> PlayerBoard::AskForName() {
  if (PlayerStorage::HasPlayerName() || !playerNamePopup) co_return;
  playerNamePopup->Object()->SetActive(true);
  while (playerNamePopup->IsActive()) co_await NextFrame();
}

// ---- Rows --------------------------------------------------------------------------------------------

ScrollCell* PlayerBoard::GetCellView(ScrollList& list, int row, int) {
  LeaderboardItemController* cell = list.TakeCell(leaderboardPlayerPrefab);
  cell->Show(rows_[row]);
  return cell;
}

void PlayerBoard::LateFrame() {
  // The middle of the row counts, so the copy comes up once half of it is out of sight. Row 4 at
  // height 150 without a start margin has its middle at 675; scrolled to 700, that is -25, and the
  // copy shows.
  const float middle = scroller->startMargin + (float(myPlayerIndex_) + 0.5f) * rowHeight;
  const float place = middle - scroller->ScrollPosition();
  const bool isInSight = place > 0 && place < UiRect::Of(*scroller->Object()).Size().y;
  myPlayerItem->Object()->SetActive(myPlayerIndex_ >= 0 && !isInSight);
}

void PlayerBoard::OnScrollToMyPlayerIndex() {
  if (myPlayerIndex_ < 0) return;
  // Two rows stay above the player's own: of 50 rows, 30 leads to 28, and 49 is held at 46. With
  // fewer than four rows `last` is negative, which is why the limit of 0 is applied last.
  const int last = int(rows_.size()) - 4;
  scroller->JumpTo(std::max(0, std::min(myPlayerIndex_ - 2, last)), {.seconds = 0.5f});
}
