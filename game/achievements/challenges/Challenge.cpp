/*
 * Judges a finished play against the goal that is being played, and stores the challenge as got
 * over when it passes. SetPlaying has to come first, since it sets the static challenge and goal
 * that the rest relies on. IsPassedBy and WasGood both go through VerdictOn, which lets the
 * filters judge a play once and remembers the answer. A goal stores nothing while it is judged;
 * BaseChallenge::HandleActivity does that under the challenge's id, and one goal got over is
 * enough for the whole challenge.
 */
#include "game/achievements/challenges/Challenge.h"

#include <algorithm>

#include "engine/core/Stage.h"
#include "game/achievements/filters/CombiningFilters.h"
#include "game/basis/AnalyticsService.h"
#include "game/save/ChallengeStorage.h"

REGISTER(ChallengeAchievement);
REGISTER(BaseChallenge);
REGISTER(GeneralChallenge);
REGISTER(EmptyChallenge);
REGISTER(ChallengeRoadMap);

namespace {

// Holding the play keeps it alive, so no later play can have the same address and be mistaken for
// it.
struct Verdict {
  GameActivityPtr play;
  bool isPassed = false, isGood = false;
} last;

OnReset reset([] {
  last = {};
  BaseChallenge::PlayingChallenge = nullptr;
  BaseChallenge::PlayingChallengeAchievement = nullptr;
  BaseChallenge::VerticalMapScrollValue = 0;
});

const Verdict& VerdictOn(const GameActivityPtr& play) {
  static const Verdict kNone;
  ChallengeAchievement* goal = BaseChallenge::PlayingChallengeAchievement.get();
  if (!play || !goal) return kNone;
  // Judging moves the counters, so a second run over the same play would count it twice.
  if (last.play == play) return last;
  // Read before judging, which may raise it. With 3 plays asked for, going from 1 to 2 is good but
  // not passed. A goal of a single play has no count here, so there only isPassed makes it good.
  const int before = goal->Plays().Current;
  const bool isPassed = goal->HandleActivity(*play);
  return last = {play, isPassed, isPassed || goal->Plays().Current > before};
}

void AddLine(std::string& text, const std::string& line) {
  if (!line.empty()) text += (text.empty() ? "" : "\n") + line;
}

}  // namespace

// ---- A goal ------------------------------------------------------------------------------------------

std::string ChallengeAchievement::SongId() const {
  // A goal without a song filter, or whose filter finds no song, has an empty id.
  const SongPtr song = songFilter ? songFilter->TargetSong() : nullptr;
  return song ? song->id : "";
}
std::vector<GameMode> ChallengeAchievement::GameModes() const {
  return gameModes.empty() ? std::vector{GameMode::FreePlay} : gameModes;
}
std::string ChallengeAchievement::Description() const {
  std::string text;
  for (const FilterPtr& filter : filters) AddLine(text, filter->Description());
  return text;
}
std::string ChallengeAchievement::ReplaceKeywords(std::string text) const {
  text = BaseAchievement::ReplaceKeywords(std::move(text));
  // The base class fills in the keywords of filters; songFilter is a field of its own and needs
  // its own turn.
  return songFilter ? songFilter->ReplaceKeywords(std::move(text)) : text;
}

bool ChallengeAchievement::Takes(const GameActivity& activity) const {
  return dynamic_cast<const FinishedSongActivity*>(&activity);
}
// Whose challenge it is, and so where to store it, only the caller knows.
bool ChallengeAchievement::HandleActivity(const GameActivity& activity) {
  return Takes(activity) && DoAllHold(activity);
}

std::vector<IChallengeCondition*> ChallengeAchievement::ChallengeConditions() const {
  // The pointers are borrowed from filters and must not be kept longer than those live.
  std::vector<IChallengeCondition*> conditions;
  for (const FilterPtr& filter : filters)
    if (auto* condition = dynamic_cast<IChallengeCondition*>(filter.get())) conditions.push_back(condition);
  return conditions;
}
// One broken condition is enough; a goal without conditions can't be broken.
bool ChallengeAchievement::IsBroken(const PlayRecord& record) const {
  return std::ranges::any_of(ChallengeConditions(),
                             [&](auto* condition) { return condition->IsBroken(record); });
}
std::string ChallengeAchievement::GetRecordText(const PlayRecord& record) const {
  std::string text;
  for (const auto* condition : ChallengeConditions()) AddLine(text, condition->GetRecordText(record));
  return text;
}
std::string ChallengeAchievement::GetResultText(const GameActivity& activity) {
  std::string text;
  for (const FilterPtr& filter : filters) {
    filter->achievementId = id;
    AddLine(text, "- " + filter->GetResultText(activity));
  }
  return text;
}
FilterProgress ChallengeAchievement::Plays() const {
  for (const FilterPtr& filter : filters) {
    filter->achievementId = id;
    const auto* counter = dynamic_cast<const BaseCountableFilter*>(filter.get());
    // The first filter that wants more than one play decides, say 2 of 3; counters that want just
    // one are passed over.
    if (counter && counter->WantedCount() > 1) return {counter->GetCount(), counter->WantedCount()};
  }
  return {};
}

bool ChallengeAchievement::IsGotOver(const std::string& challengeId) const {
  return ChallengeStorage::IsGotOver(challengeId, id);
}
bool ChallengeAchievement::IsGotOverByAds(const std::string& challengeId) const {
  return ChallengeStorage::IsGotOverByAds(challengeId, id);
}
// Passing by play also takes back the mark of the ads, so a goal first got over by ads then counts
// as played.
void ChallengeAchievement::SetGotOver(const std::string& challengeId) const {
  ChallengeStorage::SetGotOver(challengeId, id);
  ChallengeStorage::ResetGotOverByAds(challengeId, id);
}
// Both marks are set: IsGotOver is true as after a real pass, and IsGotOverByAds tells the
// difference.
void ChallengeAchievement::SetGotOverByAds(const std::string& challengeId) const {
  ChallengeStorage::SetGotOver(challengeId, id);
  ChallengeStorage::SetGotOverByAds(challengeId, id);
}

// ---- A challenge -------------------------------------------------------------------------------------

void BaseChallenge::SetPlaying(ChallengeGoalPtr goal) {
  PlayingChallenge = this;
  PlayingChallengeAchievement = std::move(goal);
}

bool BaseChallenge::IsPassedBy(const GameActivityPtr& play) { return VerdictOn(play).isPassed; }
bool BaseChallenge::WasGood(const GameActivityPtr& play) { return VerdictOn(play).isGood; }

std::vector<Ref<BaseChallenge>> BaseChallenge::NextChallenges() const {
  std::vector<Ref<BaseChallenge>> next = nextChallenges;
  // Slots left empty are removed from the copy; the field itself keeps them.
  std::erase(next, nullptr);
  return next;
}
bool BaseChallenge::IsGotOver() const {
  // With everything unlocked this holds even for a challenge that has no goals.
  return ChallengeStorage::IsAllChallengesUnlocked() ||
         std::ranges::any_of(challengeAchievements, [this](const auto& goal) { return goal->IsGotOver(id); });
}
bool BaseChallenge::IsBroken(const PlayRecord& record) const {
  return PlayingChallengeAchievement && PlayingChallengeAchievement->IsBroken(record);
}

bool BaseChallenge::HandleActivity(const GameActivityPtr& activity) {
  if (!IsPassedBy(activity)) return false;
  // There is a goal here for sure, as VerdictOn passes nothing without one. It is stored under the
  // id of this challenge, so the call belongs on the one that is being played.
  PlayingChallengeAchievement->SetGotOver(id);
  AnalyticsService::Instance().ChallengeEvents.OnChallengeCollected(id, PlayingChallengeAchievement->id);
  return true;
}
