/*
 * Gives filters their default answers and offers helpers that work on a whole list of them. Extra
 * abilities, such as keywords or an avatar, are found by dynamic_cast, so a filter gains one just
 * by inheriting its interface.
 */
#include "game/achievements/filters/Filter.h"

#include "game/basis/TextUtil.h"

REGISTER(BaseAchievementFilter);

bool BaseAchievementFilter::IsAvatarAchievementFilter() const {
  return dynamic_cast<const IAvatarAchievementFilter*>(this);
}

std::string BaseAchievementFilter::GetResultText(const GameActivity& activity) {
  return Judged(Description(), HandleActivity(activity));
}

std::string Judged(const std::string& text, bool holds) {
  // Empty text stays empty, so that a caller gets no bare pair of colour tags.
  if (text.empty()) return text;
  return std::string("<color=") + (holds ? TextColors::Green : TextColors::Red) + ">" + text + "</color>";
}

const PlayRecord* RecordOf(const GameActivity& activity) {
  const auto* context = activity.As<GameContextPayload>();
  return context ? context->Record.get() : nullptr;
}

std::string ReplaceKeywords(const Filters& filters, std::string text) {
  for (const FilterPtr& filter : filters)
    if (const auto* keywords = dynamic_cast<IKeywordFilter*>(filter.get()))
      text = keywords->ReplaceKeywords(std::move(text));
  return text;
}

Ref<Sprite> FirstIcon(const Filters& filters) {
  for (const FilterPtr& filter : filters) {
    if (!filter->IsAvatarAchievementFilter()) continue;
    const auto* avatar = dynamic_cast<IAvatarAchievementFilter*>(filter.get());
    // The first avatar filter decides, even when its icon is null; later ones are not asked.
    return avatar ? avatar->Icon() : nullptr;
  }
  return nullptr;
}
