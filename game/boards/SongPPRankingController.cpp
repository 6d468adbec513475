/*
 * Shows which songs earn one player performance points, and leads from a row to its song in free
 * play. Open first shows the list that SaveStore kept for the player, then asks the leaderboard
 * service. Kept rows, reply and failure all end in ShowSongs, which replaces songs_ and reloads
 * the scroller that draws its rows through GetCellView. userKey_ tells whose list is open, and
 * each callback compares its own copy with it, so that a late answer can't put one player's songs
 * under another's name.
 */
#include "game/boards/SongPPRankingController.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/graphics/Sprite.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/boards/LeaderboardItemController.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/Labels.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/online/PlayerPPStore.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/online/services/PlayerInfoServiceClient.h"
#include "game/profile/PlayerStatisticsSummary.h"
#include "game/profile/PlayerStatisticsUI.h"
#include "game/save/SaveStore.h"

REGISTER(SongPPRankingItemUI);
REGISTER(SongPPRankingController);

namespace {

// A number outside the three named cases, even one that no mode has, reads as HELL.
std::string GetDifficultyLabel(int difficulty) {
  switch (DifficultyMode(difficulty)) {
    case DifficultyMode::easy: return "<color=#3ed6a0>" + Translated("EASY") + "</color>";
    case DifficultyMode::normal: return "<color=#48d3ff>" + Translated("NORMAL") + "</color>";
    case DifficultyMode::hard: return "<color=#ffb62e>" + Translated("HARD") + "</color>";
    default: return "<color=#ff5d4a>" + Translated("HELL") + "</color>";
  }
}

constexpr const char* kNone = "No songs with performance points yet";

// This device has kept what they are worth, not how they were played.
std::vector<LeaderboardSongPP> SongsOfThisDevice() {
  std::vector<LeaderboardSongPP> songs;
  for (const PlayerPPData& best : PlayerPPStore::LoadTopList().listPlayerPP) {
    LeaderboardSongPP& song = songs.emplace_back();
    // The row type is the service's own, so the song travels in playerId: SongKey puts it in, and
    // SetInfo takes it out again with PlayerId().
    song.playerId = LeaderboardSongPP::SongKey(best.songId);
    song.score = float(best.pp);
  }
  return songs;
}

}  // namespace

// ---- A song ------------------------------------------------------------------------------------------

void SongPPRankingItemUI::SetInfo(const LeaderboardSongPP& song, int index, int weight) {
  songId_ = song.PlayerId();
  // The weighted points are rounded up, the full ones cut: a score of 250 at weight 95 is 237.5,
  // so the row reads "238pp/250pp".
  const int counted = TruncToInt(std::ceil(song.score * float(weight) / 100));
  rankingIndexTxt->text = std::to_string(index + 1);
  songNameTxt->richText = false;  // the id of an unknown song is a stranger's text
  songNameTxt->text = PlayerStatisticsSummary::NameOfSong(songId_);
  ppTxt->text = std::to_string(counted) + "pp/" + std::to_string(TruncToInt(song.score)) + "pp";
  weightTxt->text = Labelled("WEIGHT", std::to_string(weight) + "%");

  // An underscore in the raw key marks a row that also tells how the song was played. Without one,
  // difficulty, speed and share stay hidden, and the singer stands in if the catalogue has the
  // song.
  const bool isPlayKnown = song.playerId.find('_') != std::string::npos;
  const SongPtr known = LevelController::ins->GetSong(songId_);
  // 180 of at most 240 points gives 75. A maximum of zero gives 0 instead of a division by zero.
  const double share = song.MaxScore() > 0 ? song.score / song.MaxScore() * 100.0 : 0;
  // A speed that can't be read as a number counts as 1.
  const std::string speed = "x" + ToText(RoundTo(ParseFloat(song.Speed()).value_or(1), 2));
  songInfoTxt->text = isPlayKnown
                          ? GetDifficultyLabel(song.GameDifficult()) + " - " + Labelled("Speed", speed)
                      : known ? SingerName(*known)
                              : "";
  completedTxt->text =
      isPlayKnown ? Labelled("COMPLETE", WithDecimals(share, 2) + "% PP ") + Translated("MAX") : "";
}

// Does nothing for a song that the catalogue lacks, or where the scene has no SceneController. The
// search text and the game mode are set before the screen opens or the scene loads, so that both
// are in place by then.
void SongPPRankingItemUI::OnClick() {
  LevelController& level = *LevelController::ins;
  const SongPtr song = level.GetSong(songId_);
  auto* scene = Scenes::FindFirst<SceneController>();
  if (!song || !scene) return;
  Preferences::SetText(SceneController::SCENE_MODE_SELECT() + "subScene", "search_" + song->songName);
  level.SetGameMode(GameMode::FreePlay);
  if (auto* songs = Scenes::FindFirst<SongPPRankingController>()) songs->Close();
  if (Scenes::ActiveName() == SceneController::SCENE_MODE_SELECT()) {
    scene->OpenSubScreen("");
  } else {
    AdsManager::ShowBetween(true, [] { Scenes::Load(SceneController::SCENE_MODE_SELECT()); });
  }
}

// ---- Their list --------------------------------------------------------------------------------------

void SongPPRankingController::Start() {
  scroller->SetSource(this);
  playerStatisticsBtn->SetActive(PlayerInfoServiceClient::IsOn());
}

ScrollCell* SongPPRankingController::GetCellView(ScrollList& list, int row, int) {
  SongPPRankingItemUI* cell = list.TakeCell(songPPRankingItemPrefab);
  // Each row weighs one whole step less than the row above. With a limit of 20 the step is 100 /
  // 20 = 5, so row 0 counts 100% and row 3 counts 85%. The inner max prevents a division by zero,
  // the outer one a negative weight.
  cell->SetInfo(songs_[row], row,
                std::max(0, 100 - row * (100 / std::max(1, GameConfig::TOP_PP_EACH_PLAYER))));
  return cell;
}

void SongPPRankingController::Open(const BoardRow& player, Ref<Sprite> avatar) {
  Object()->SetActive(true);
  // The same player's rows are kept, and no second request starts while one is under way. Only a
  // failed request is repeated.
  if (player.playerId == userKey_ && !hasFailed_) return;
  userKey_ = player.playerId;
  name_ = player.name;
  avatar_ = avatar;
  playerNameTxt->richText = false;
  playerNameTxt->text = name_;

  PlayerPPLeaderboardResponse kept;
  FromJson(Json::Parse(SaveStore::GetSongPPCache(userKey_)), kept);
  // Called even when nothing was kept: an empty list clears the rows of the player shown before.
  // What songs_ holds now is also what both callbacks fall back on.
  ShowSongs(std::move(kept.board));
  LoadSongPPRankingData();
}

void SongPPRankingController::LoadSongPPRankingData() {
  const auto show = [this, userKey = userKey_](PlayerPPLeaderboardResponse reply) {
    const size_t most = size_t(std::max(0, GameConfig::TOP_PP_EACH_PLAYER));
    // Cut to the limit that GetCellView derives its weights from, before it is kept or shown.
    if (reply.board.size() > most) reply.board.resize(most);
    // Kept before the check below, since the reply is right for its own player even if another is
    // open. An empty reply doesn't replace what was kept.
    if (!reply.board.empty()) SaveStore::SetSongPPCache(userKey, ToJson(reply).Print());
    if (userKey != userKey_) return;  // another player is open by now
    busy->SetActive(false);
    // An empty reply leaves the present rows standing, so kNone is seen only if there are none of
    // those either.
    ShowSongs(reply.board.empty() ? songs_ : std::move(reply.board), kNone);
  };
  const auto fail = [this, userKey = userKey_] {
    if (userKey != userKey_) return;
    hasFailed_ = true;  // and is asked again next time
    busy->SetActive(false);
    // For another player the message appears only when no kept rows exist. For this device's own
    // player the locally stored points fill an empty list.
    if (userKey != Device().id)
      return ShowSongs(songs_, "Could not load the leaderboard, please try again later!");
    ShowSongs(songs_.empty() ? SongsOfThisDevice() : songs_, kNone);
  };
  hasFailed_ = false;
  busy->SetActive(true);
  LeaderboardServiceClient::GetPlayerPPLeaderboard(GetPlayerPPLeaderboardRequest(userKey_), Bind(show),
                                                   Bind(fail));
}

// songs_ must change before Reload, because GetNumberOfCells and GetCellView read it. The reason
// is visible only while the list is empty.
void SongPPRankingController::ShowSongs(std::vector<LeaderboardSongPP> songs, const std::string& whyNone) {
  songs_ = std::move(songs);
  noSongsTxt->Object()->SetActive(songs_.empty());
  SetTranslatedText(*noSongsTxt, whyNone);
  scroller->Reload();
}

void SongPPRankingController::OpenPlayerStatisticsScreen() {
  playerStatisticsUI->Open(userKey_, name_, avatar_);
}

// Only hides the objects. userKey_ and songs_ stay, which lets Open show the same player again
// without a request.
void SongPPRankingController::Close() {
  Object()->SetActive(false);
  ranking->SetActive(false);
}
