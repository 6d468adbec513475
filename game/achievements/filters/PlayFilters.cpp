/*
 * Judges a finished play by one figure and words the outcome. The shared template asks its
 * subclasses for label, limit and figure, and uses one comparison both for the verdict at the end
 * and for the line shown during the song. Activities without a play record fail, with an empty
 * line for figures.
 */
#include "game/achievements/filters/PlayFilters.h"

#include <climits>

#include "engine/core/Numbers.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER(CoolFilter);
REGISTER(GoodFilter);
REGISTER(PerfectFilter);
REGISTER(ScoreFilter);
REGISTER(MissFilter);
REGISTER(AccuracyFilter);
REGISTER(TopPercentFilter);
REGISTER(MaxTopPercentFilter);

namespace {

std::string Said(int number) { return std::to_string(number); }
std::string Said(float number) { return ToText(number); }

}  // namespace

// ---- Figures -----------------------------------------------------------------------------------------

template <class T>
bool PlayFigureFilter<T>::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  return record && CommonUtil::Compare(compareModes, Figure(*record), Limit());
}

template <class T>
std::string PlayFigureFilter<T>::Description() const {
  return Translated(Label()) + " " + CommonUtil::CompareOperatorText(compareModes, TextColors::Red) + " " +
         Said(Limit());
}

template <class T>
bool PlayFigureFilter<T>::IsBroken(const PlayRecord& record) const {
  // A figure that can fall again, or one that has to exceed its limit, may still come right before
  // the end, so neither counts as broken.
  if (!OnlyGrows() || compareModes == CompareMode::MORE_THAN) return false;
  // With a limit of 5, LESS_THAN is lost at 5, while the modes left over bear 5 and are lost at 6.
  return compareModes == CompareMode::LESS_THAN ? Figure(record) >= Limit() : Figure(record) > Limit();
}

template <class T>
std::string PlayFigureFilter<T>::Line(const PlayRecord& record, bool holds, const char* unit) const {
  return Judged(Translated(Label()) + " " + CommonUtil::CompareOperatorText(compareModes) + " " +
                    Said(Limit()) + unit + ": " + Said(Figure(record)) + unit,
                holds);
}

template <class T>
std::string PlayFigureFilter<T>::GetRecordText(const PlayRecord& record) const {
  return Line(record, CommonUtil::Compare(compareModes, Figure(record), Limit()), Unit());
}

template <class T>
std::string PlayFigureFilter<T>::GetResultText(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  return record ? Line(*record, HandleActivity(activity), "") : "";
}

// The template bodies stand in this file, so a figure of another type needs its own line here, or
// it won't link.
template class PlayFigureFilter<int>;
template class PlayFigureFilter<float>;

std::shared_ptr<MissFilter> MissFilter::UnlimitMissFilter() {
  auto filter = std::make_shared<MissFilter>();
  // INT_MAX is also the mark that IsUnlimited looks for. Under the default LESS_THAN, every
  // smaller count of misses passes.
  filter->totalMiss = INT_MAX;
  return filter;
}
bool MissFilter::IsUnlimited() const { return totalMiss == INT_MAX; }
std::string MissFilter::Description() const {
  return totalMiss < 1 ? Translated("No miss") : PlayFigureFilter::Description();
}

// ---- Among all players -------------------------------------------------------------------------------

bool TopPercentFilter::HandleActivity(const GameActivity& activity) {
  const PlayRecord* record = RecordOf(activity);
  // A record of two players is turned away before its rating is looked at.
  return record && !dynamic_cast<const TwoPlayerPlayRecord*>(record) && IsReached(record->rating);
}
std::string TopPercentFilter::Description() const {
  return TextUtil::Fill(Translated("Get into {0}% of top players"), {ToText(rating)});
}
std::string TopPercentFilter::Line(bool holds) const {
  return Judged(TextUtil::Fill(Translated("{0}% of top players"), {ToText(rating)}), holds);
}
