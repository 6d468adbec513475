/*
 * Judges an activity by the circumstances of the play: song, week, difficulty, mode, lanes, day
 * and hour, or an event on the stage. All but the last read the play record out of the activity
 * and answer false when it has none. Songs and weeks are looked up in LevelController when they
 * are needed, so it must exist before such a filter is used. Only the story week filter remembers
 * anything between plays, and it does so in AchievementStorage.
 */
#include "game/achievements/filters/ContextFilters.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Replace.h"
#include "game/achievements/ActionEvent.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/AchievementStorage.h"

REGISTER(SongFilter);
REGISTER(WeekFilter);
REGISTER(StoryModeWeekFilter);
REGISTER(DifficultyModeFilter);
REGISTER(GameModeFilter);
REGISTER(LimitLaneFilter);
REGISTER(PlayAtDayOfWeekFilter);
REGISTER(ActionEventFilter);

namespace {

const LevelController& Level() { return *LevelController::ins; }

}  // namespace

// ---- Songs and weeks ---------------------------------------------------------------------------------

SongPtr SongFilter::TargetSong() const {
  const SongList& songs = Level().listSong;
  if (targetSpecificSong) return Level().GetSong(songId);
  // As size_t a negative index becomes a huge number, so this one test turns away -1 as well as an
  // index past the end.
  if (size_t(songIndex) < songs.size()) return songs[songIndex];
  Log::Error("Song filter " + achievementId + " has index is out of range" + std::to_string(songIndex));
  // A wrong index falls back to the last song: with 10 songs, index 12 gives the tenth. Only an
  // empty list gives none.
  return songs.empty() ? nullptr : songs.back();
}
bool SongFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  const SongPtr target = TargetSong();
  return record && target && record->songId == target->id;
}
std::string SongFilter::Description() const {
  const SongPtr target = TargetSong();
  // When the song is not found, its id stands in for the name.
  return TextUtil::Fill(Translated("Play {0} song"), {target ? target->songName : songId});
}
Ref<Sprite> SongFilter::Icon() const {
  const SongPtr target = TargetSong();
  return target ? target->opCharacterIcon : nullptr;
}
std::string SongFilter::ReplaceKeywords(std::string text) const {
  const SongPtr target = TargetSong();
  // Without a song the text is returned with its placeholders still in it.
  if (!target) return text;
  text = Replaced(std::move(text), "~songName~", target->songName);
  text = Replaced(std::move(text), "~singer~", SingerName(*target));
  return Replaced(std::move(text), "~week~", std::to_string(target->week));
}

SongPtr WeekFilter::FirstSongOfWeek() const {
  const SongList songs = useWeekId ? Level().GetWeekSong(weekId) : Level().GetWeekSong(week);
  return songs.empty() ? nullptr : songs[0];
}
int WeekFilter::Week() const {
  // Given by id, the week takes its number from its first song. If it has no songs, the field week
  // is the answer.
  const SongPtr first = useWeekId ? FirstSongOfWeek() : nullptr;
  return first ? first->week : week;
}
bool WeekFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  // A week without songs never holds, even if the record carries the same number or id.
  if (!record || !FirstSongOfWeek()) return false;
  return useWeekId ? record->weekId == weekId : record->week == week;
}
std::string WeekFilter::Description() const {
  // Only numbers above zero get an ordinal, 0 and below are written as they are.
  const std::string number = week > 0 ? CommonUtil::GetOrdinalText(week) : std::to_string(week);
  return TextUtil::Fill(Translated("Play at {0} week"), {useWeekId ? weekId : number});
}
Ref<Sprite> WeekFilter::Icon() const {
  const SongPtr first = FirstSongOfWeek();
  return first ? first->opCharacterIcon : nullptr;
}
std::string WeekFilter::ReplaceKeywords(std::string text) const {
  const SongPtr first = FirstSongOfWeek();
  if (!first) return text;
  return Replaced(Replaced(std::move(text), "~singer~", SingerName(*first)), "~week~",
                  std::to_string(first->week));
}

std::shared_ptr<StoryModeWeekFilter> StoryModeWeekFilter::ForWeek(int week) {
  auto filter = std::make_shared<StoryModeWeekFilter>();
  // weekFilter starts out empty and the other methods use it unchecked, so it is made here.
  // missFilter stays unlimited, so clearing the week is enough for this filter.
  filter->weekFilter = std::make_shared<::WeekFilter>();
  // With 7 as the highest week, asking for 9 gives a filter for week 7.
  filter->weekFilter->week = std::min(week, Level().GetMaxWeek());
  return filter;
}
bool StoryModeWeekFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  // Only real story plays count. One marked tryWeek is turned away before anything is stored or
  // removed.
  if (!record || record->GetGameMode() != GameMode::StoryMode || record->tryWeek) return false;
  if (!weekFilter->HandleActivity(activity)) return false;
  // Whoever clears a week has won all its songs. Only with a limit is there more to remember of each.
  if (missFilter->IsUnlimited()) return record->clearWeek;
  // A play over the limit takes the song off the list, even if an earlier one had passed. The
  // latest play of each song is what counts.
  if (!missFilter->HandleActivity(activity)) {
    AchievementStorage::RemoveNoMissedSongInWeek(record->week, record->songId);
    return false;
  }
  // Stored even while the week is not cleared, since the songs of a week come in one by one and
  // the last needs to find the others.
  const auto passed = AchievementStorage::AddNoMissedSongInWeek(record->week, record->songId);
  const auto isPassed = [&](const SongPtr& song) {
    return std::ranges::find(passed, song->id) != passed.end();
  };
  // For a week of songs A, B and C: if A and B are on the list and C passes in the play that
  // clears the week, this holds. If B had gone over the limit, it is missing from the list and the
  // clearing play returns false.
  return record->clearWeek && std::ranges::all_of(Level().GetWeekSong(record->week), isPassed);
}
std::string StoryModeWeekFilter::Description() const {
  return TextUtil::Fill(Translated("{0} and unlock it in the Story Mode"), {weekFilter->Description()});
}

// ---- Ways to play ------------------------------------------------------------------------------------

bool DifficultyModeFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  return record && record->difficulty == difficultMode;
}
std::string DifficultyModeFilter::Description() const {
  return TextUtil::Fill(Translated("Play in {0} mode"), {Translated(NameOf(difficultMode))});
}

bool GameModeFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  // Comparing with playedInMode turns the test around when that is false: a play in gameMode gives
  // true == false and fails, a play in another mode gives false == false and holds.
  return record && (record->GetGameMode() == gameMode) == playedInMode;
}
std::string GameModeFilter::Description() const {
  return TextUtil::Fill(Translated("Finish song in <color=#00FF00>{0}</color> mode"), {""});
}
std::string GameModeFilter::ReplaceKeywords(std::string text) const {
  return Replaced(std::move(text), "~mode~", "<color=#00FF00></color>");
}

bool LimitLaneFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  // The number must match exactly: with a limit of 4, a play that pressed 3 lanes does not hold.
  return record && record->GetPressedLaneCount() == limitLane;
}
std::string LimitLaneFilter::Description() const {
  return TextUtil::Fill(Translated("Only press on {0} lanes"), {std::to_string(limitLane)});
}

bool PlayAtDayOfWeekFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  // Weekday counts from Sunday as 0, and the day of the record is compared by that number.
  if (!record || record->date.DayOfWeek() != int(dayOfWeek)) return false;
  const auto hour = float(record->date.Hour());
  // Only the hour is compared, so a toHour of 20 still takes in 20:59. fromHour must not be above
  // toHour, as no hour would fit then.
  return fromHour <= hour && hour <= toHour;
}
std::string PlayAtDayOfWeekFilter::Description() const {
  return TextUtil::Fill(Translated("Playing from {0} to {1} on {2}"),
                        {ToText(fromHour), ToText(toHour), Translated(NameOf(dayOfWeek))});
}

// ---- What happens on a stage -------------------------------------------------------------------------

bool ActionEventFilter::HandleActivity(const GameActivity& activity) {
  const auto* payload = activity.As<ActionEventPayload>();
  // The payload may come without an event, so that is tested before its id is read.
  return payload && payload->ActionEvent && payload->ActionEvent->eventId == eventId;
}
std::string ActionEventFilter::Description() const { return Translated("Hit") + " " + eventId; }
