/*
 * Builds conditions out of other conditions. An activity is handed down to the children and their
 * answers are merged, stopping as soon as the result is settled, so the order of the children
 * decides which of them see it at all. Texts are joined from the children's own lines.
 * CombinedFilter and OrFilter also answer, from the record of a running song, whether they can
 * still be met.
 */
#include "game/achievements/filters/CombiningFilters.h"

#include <algorithm>
#include <stdexcept>

#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/AchievementStorage.h"

REGISTER(VolatineCountableFilter);
REGISTER(NoneVolatineCountableFilter);
REGISTER(MultipleFilter);
REGISTER(CombinedFilter);
REGISTER(OrFilter);

namespace {

bool HaveIcon(const Filters& filters) {
  return std::ranges::any_of(filters, [](const auto& filter) { return filter->IsAvatarAchievementFilter(); });
}

// The lines of those that have one.
template <class List, class Line>
std::string Join(const List& filters, const char* between, Line line) {
  // The separator is put only between lines that are not empty: "", "a", "", "b" joined with ", "
  // gives "a, b".
  std::string text;
  for (const auto& filter : filters)
    if (const std::string next = line(*filter); !next.empty()) text += (text.empty() ? "" : between) + next;
  return text;
}

// Turns a line made for challenge conditions into one for any filter. A filter of another kind
// yields an empty text, which Join leaves out.
template <class Line>
auto OfCondition(Line line) {
  return [line](BaseAchievementFilter& filter) {
    auto* condition = dynamic_cast<IChallengeCondition*>(&filter);
    return condition ? line(*condition) : std::string();
  };
}

}  // namespace

// ---- Several times -----------------------------------------------------------------------------------

// Stops at the first target that fails, so that a counter behind it does not count.
bool BaseCountableFilter::HandleActivity(const GameActivity& activity) {
  // Asked of both kinds of counter, and before the targets are looked at, so a filter without an
  // id throws on its first activity.
  if (achievementId.empty()) throw std::logic_error("Achievement id is not assigned!");
  const auto holds = [&](const auto& target) { return target->HandleActivity(activity); };
  // all_of is true for an empty list, so without the first test a filter with no targets would
  // count every activity.
  if (targets.empty() || !std::ranges::all_of(targets, holds)) return false;
  IncrementCount();
  // Compared after counting, so the activity that reaches the number is the one that holds. With
  // EQUALS and a count of 3, the third match returns true and a fourth returns false again.
  return CommonUtil::Compare(compareModes, GetCount(), count);
}

std::string BaseCountableFilter::Description() const {
  const std::string what = Join(targets, ", ", [](const auto& target) { return target.Description(); });
  return what.empty() ? what
                      : TextUtil::Fill(Translated("{0} times: {1}"), {std::to_string(WantedCount()), what});
}
bool BaseCountableFilter::IsAvatarAchievementFilter() const { return HaveIcon(targets); }

// "1 / 3: Miss < 12: 4", and who plays again and again looks for the first of it.
std::string BaseCountableFilter::GetResultText(const GameActivity& activity) {
  // The text shows the wanted count, but the verdict compares with the raw one. For MORE_THAN 2, a
  // counter at 3 reads "3 / 3" and is judged as 3 against 2.
  return "<size=84>" +
         Judged(std::to_string(GetCount()) + " / " + std::to_string(WantedCount()),
                CommonUtil::Compare(compareModes, GetCount(), count)) +
         "</size>: " + Join(targets, ", ", [&](auto& target) { return target.GetResultText(activity); });
}

void NoneVolatineCountableFilter::IncrementCount() { AchievementStorage::IncrementCounter(achievementId); }
int NoneVolatineCountableFilter::GetCount() const { return AchievementStorage::GetCounter(achievementId); }

// ---- All or any --------------------------------------------------------------------------------------

bool MultipleFilter::HandleActivity(const GameActivity& activity) {
  const auto holds = [&](const auto& target) { return target->HandleActivity(activity); };
  // Needed for AND, where all_of would be true of an empty list.
  if (targets.empty()) return false;
  // AND stops at the first target that fails, OR at the first that holds. Targets behind that
  // point do not get the activity, so a counter among them does not move.
  return ConditionMode == ::ConditionMode::AND ? std::ranges::all_of(targets, holds)
                                               : std::ranges::any_of(targets, holds);
}
std::string MultipleFilter::Description() const {
  const std::string what = Join(targets, ", ", [](const auto& target) { return target.Description(); });
  return ConditionMode == ::ConditionMode::AND ? what
                                               : TextUtil::Fill(Translated("Any of these: {0}"), {what});
}
std::string MultipleFilter::GetResultText(const GameActivity& activity) {
  return Join(targets, "\n", [&](auto& target) { return target.GetResultText(activity); });
}
bool MultipleFilter::IsAvatarAchievementFilter() const { return HaveIcon(targets); }

bool CombinedFilter::HandleActivity(const GameActivity& activity) {
  // With no filters at all this is true for each activity, unlike MultipleFilter, which never
  // holds when empty.
  return std::ranges::all_of(filters, [&](const auto& filter) { return filter->HandleActivity(activity); });
}
std::string CombinedFilter::Description() const {
  return Join(filters, " & ", [](const auto& filter) { return filter.Description(); });
}
bool CombinedFilter::IsBroken(const PlayRecord& record) const {
  // All parts have to hold, so one that is out of reach breaks the whole. Parts that are not
  // challenge conditions have no say while the song runs and are judged only by the activity.
  return std::ranges::any_of(filters, [&](const auto& filter) {
    const auto* condition = dynamic_cast<IChallengeCondition*>(filter.get());
    return condition && condition->IsBroken(record);
  });
}
std::string CombinedFilter::GetRecordText(const PlayRecord& record) const {
  // Only challenge conditions can describe a running record, the other parts add no line.
  return Join(filters, "\n", OfCondition([&](auto& one) { return one.GetRecordText(record); }));
}
std::string CombinedFilter::GetResultText(const GameActivity& activity) {
  return Join(filters, "\n", [&](auto& one) { return one.GetResultText(activity); });
}

bool OrFilter::HandleActivity(const GameActivity& activity) {
  // Stops at the first group that holds, so the groups after it are not given the activity.
  return std::ranges::any_of(orCollection, [&](const auto& one) { return one->HandleActivity(activity); });
}
std::string OrFilter::Description() const {
  return Join(orCollection, "\n", [](const auto& one) { return one.Description(); });
}
bool OrFilter::IsBroken(const PlayRecord& record) const {
  // The mirror of CombinedFilter: the goal is lost only when each group is broken, and one that is
  // still open keeps the song going. With no groups, all_of is true and any record counts as
  // broken, which agrees with HandleActivity never holding then.
  return std::ranges::all_of(orCollection, [&](const auto& one) { return one->IsBroken(record); });
}
std::string OrFilter::GetRecordText(const PlayRecord& record) const {
  return Join(orCollection, "\n", [&](const auto& one) { return one.GetRecordText(record); });
}
std::string OrFilter::GetResultText(const GameActivity& activity) {
  return Join(orCollection, "\n", [&](auto& one) { return one.GetResultText(activity); });
}
