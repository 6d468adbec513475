/*
 * Stores plays that are still to be judged as one JSON list in the preferences. The list is made
 * of `earlier`, read at first need, and `current`, which stands last. Keep replaces the current
 * play, Forget clears it, and TakeEarlier turns the others into activities; each of them writes
 * the remainder back through Store.
 */
#include "game/foundation/activity/UnjudgedPlay.h"

#include <optional>

#include "engine/core/Stage.h"
#include "engine/storage/JsonFields.h"
#include "engine/storage/Preferences.h"

namespace {

constexpr char kKey[] = "unjudged_play";

Json current;                 // the play of this run
std::optional<Json> earlier;  // those that other runs have left
// After this the stored list is read anew, and a play that was current then counts as an earlier
// one.
OnReset reset([] {
  current = {};
  earlier = {};
});

// What achievements may ask for.
struct StoredPlay {
  int score = 0, perfectCount = 0, goodCount = 0, coolCount = 0, missCount = 0, rating = 0, week = 0,
      lanes = 0;
  int64_t date = 0;
  DifficultyMode difficulty = DifficultyMode::normal;
  GameMode mode = GameMode::FreePlay;
  std::string songId, weekId;
  bool clearWeek = false, tryWeek = false, isWin = true;
  float accuracy = 0;

  FIELDS(score, perfectCount, goodCount, coolCount, missCount, rating, week, lanes, date, difficulty, mode,
         songId, weekId, clearWeek, tryWeek, isWin, accuracy)
};

// Read once only: after Store the key also holds the current play, and a second reading would
// count that twice.
Json& Earlier() {
  if (!earlier) earlier = Json::Parse(Preferences::GetText(kKey, "[]"));
  return *earlier;
}

void Store() {
  std::vector<Json> plays(Earlier().Items().begin(), Earlier().Items().end());
  // Without a current play the value is no object, and nothing is added.
  if (current.IsObject()) plays.push_back(current);
  if (!plays.empty()) return Preferences::SetText(kKey, Json::List(std::move(plays)).Print());
  // With no plays left the key goes away, rather than holding an empty list.
  if (Preferences::Has(kKey)) Preferences::Delete(kKey);
}

}  // namespace

void UnjudgedPlay::Keep(const PlayRecord& play) {
  StoredPlay stored{.score = play.score,
                    .rating = play.rating,
                    .week = play.week,
                    .lanes = play.GetPressedLaneCount(),
                    .date = play.date.ticks,
                    .difficulty = play.difficulty,
                    .mode = play.GetGameMode(),
                    .songId = play.songId,
                    .weekId = play.weekId,
                    .clearWeek = play.clearWeek,
                    .tryWeek = play.tryWeek,
                    .isWin = play.isWin,
                    .accuracy = play.accuracy};
  Hits hits = play.hits;
  CopyMatchingFields(FieldsOf(hits), FieldsOf(stored));
  Earlier();
  current = ToJson(stored);
  Store();
}

void UnjudgedPlay::Forget() {
  current = {};
  Store();
}

static GameActivityPtr ToActivity(const Json& json) {
  StoredPlay stored;
  FromJson(json, stored);
  auto play = std::make_shared<PlayRecord>(stored.songId, stored.week, stored.weekId, stored.difficulty);
  play->score = stored.score;
  CopyMatchingFields(FieldsOf(stored), FieldsOf(play->hits));
  play->rating = stored.rating;
  play->date.ticks = stored.date;
  play->clearWeek = stored.clearWeek;
  play->tryWeek = stored.tryWeek;
  play->isWin = stored.isWin;
  play->accuracy = stored.accuracy;
  play->SetGameMode(stored.mode);
  // Only the number of lanes is stored. A count of 3 comes back as lanes 0, 1 and 2, which gives
  // the same count but not the lanes that were pressed.
  for (int lane = 0; lane < stored.lanes; ++lane) play->AddPressedLane(lane);
  // The kind matters beyond its name: a finished song waits in the activity queue for a handler,
  // while a game over is dropped if nobody wants it.
  if (play->isWin) return std::make_shared<FinishedSongActivity>(play);
  return std::make_shared<GameOverActivity>(play);
}

std::vector<GameActivityPtr> UnjudgedPlay::TakeEarlier() {
  std::vector<GameActivityPtr> plays;
  for (const Json& play : Earlier().Items()) plays.push_back(ToActivity(play));
  if (plays.empty()) return plays;
  // An empty value, not an empty optional: otherwise Store would read the old list back and the
  // same plays would be handed out again.
  earlier = Json();
  Store();
  return plays;
}
