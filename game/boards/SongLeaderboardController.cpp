/*
 * Shows the best players of one song. Opening it posts the player's own best first and loads the
 * board after that, so the answer can already hold it. Another song may be opened while requests
 * are under way, so callbacks carry the song they were made for and do nothing once `song_` is a
 * different one.
 */
#include "game/boards/SongLeaderboardController.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/save/SaveStore.h"

REGISTER(SongLeaderboardController);

bool SongLeaderboardController::IsThereFor(const Song& song, GameMode mode) {
  return LeaderboardServiceClient::AreSongBoardsOn() && song.id != Song::TutorialId &&
         (mode == GameMode::FreePlay || mode == GameMode::StoryMode);
}

void SongLeaderboardController::Open(SongPtr song) {
  if (auto* board = Scenes::FindFirst<SongLeaderboardController>(true)) board->Show(song);
}

void SongLeaderboardController::Show(SongPtr song) {
  // Rows of another song must not stand under the new title. For the same song they stay until the
  // new ones come.
  if (song_ != song) ShowRows({});
  song_ = song;
  title->text = song->songName;
  Object()->SetActive(true);
  // An earlier run may still wait for a name; without this, two would go on to post and load.
  StopRoutines();
  StartRoutine(PostAndLoad());
}

Routine<> SongLeaderboardController::PostAndLoad() {
  if (!HasServer()) co_return ShowMineAlone(SaveStore::GetHighScore(GameMode::FreePlay, song_->id));
  // Clears what ShowRows said about an empty board, which isn't known yet.
  Say("");
  co_await AskForName();
  DebugLog::Log("FetchLeaderboard " + song_->id);
  SetBusy(true);
  // Stopping the routine doesn't call back a post that is already out, hence the comparison. The
  // busy sign stays on from here until LoadBoard has its answer.
  LevelController::PostBest(song_->id, song_->id, Bind([this, song = song_] {
                              if (song == song_) LoadBoard();
                            }));
}

void SongLeaderboardController::LoadBoard() {
  const auto show = [this, song = song_](const GetSongLeaderboardResponse& reply) {
    if (song != song_) return;  // another one is open by now
    std::vector<BoardRow> rows;
    // Ranks follow the order of the reply, which is not sorted here.
    for (const SongLeaderboardPlayer& player : reply.board)
      rows.push_back(BoardRow::Of(player, int(rows.size()) + 1));
    ShowRows(std::move(rows));
  };
  // A late failure for the former song would otherwise switch off the busy sign of the present one
  // and show its message there.
  const auto fail = [this, song = song_] {
    if (song == song_) ShowFailure();
  };
  // The board asked for is that of FreePlay, though IsThereFor also agrees to StoryMode.
  LeaderboardServiceClient::GetSongLeaderboard({song_->id, GameMode::FreePlay}, Bind(show), Bind(fail));
}
