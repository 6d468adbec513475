/*
 * Builds a row of weeks from the current one on, marks the chosen week and scrolls to it, and
 * plays the animations for weeks that are cleared or opened. States come from LevelController, and
 * the items keep what is shown. After loading, the lines are drawn a frame later from those shown
 * states, not from the saved progress. Weeks that have just been opened are therefore closed again
 * first, and the unlock animation opens them and draws the lines anew.
 */
#include "game/menus/weeks/WeekProgressionUI.h"

#include <algorithm>

#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/widgets/LinePathUI.h"
#include "game/menus/hub/WeekSelect.h"
#include "game/menus/weeks/WeekProgressionItem.h"

REGISTER(WeekProgressionUI);

namespace {

constexpr int kMostWeeks = 10;
constexpr float kBlink = 0.2f;

LevelController& Level() { return *LevelController::ins; }

}  // namespace

void WeekProgressionUI::Start() {
  ins = this;
  LoadWeekProgression();
}

// With weeks 0 to 14 and current week 3, the row holds weeks 3 to 12. When the current week isn't
// in the list, the search ends at its end and no item is made.
void WeekProgressionUI::LoadWeekProgression() {
  // Held in a local so that the iterators below all belong to one vector.
  const std::vector<WeekInfo> weeks = Level().GetWeeks();
  auto info = std::find_if(weeks.begin(), weeks.end(),
                           [](const WeekInfo& one) { return one.week == Level().currentWeek; });
  for (; info != weeks.end() && int(weekItems.size()) < kMostWeeks; ++info) {
    WeekProgressionItem* item = Instantiate(weekItemPrefab, weekContainer.Get());
    item->SetInfo(*info, false, false);
    // The number is captured by value because the vector behind info is gone when the click comes.
    item->GetInChildren<Button>(true)->onClick.Add([week = info->week] {
      AudioManager2::Instance()->PlaySFX("clickText");
      if (WeekSelect::ins) WeekSelect::ins->SelectWeek(week);
    });
    weekItems.push_back(item);
  }
  // The true states go first and CloseNextWeeks covers some of them afterwards. The other way
  // round, UpdateState would show the new weeks open before their animation.
  UpdateState();
  if (!DataTransaction::Instance()->openedWeek.empty()) CloseNextWeeks();
  StartRoutine(DrawLinksLater());
}

// ---- State -------------------------------------------------------------------------------------------

void WeekProgressionUI::UpdateState() { ScrollToWeek(Level().currentWeek, 0); }

void WeekProgressionUI::ScrollToWeek(int week, float seconds) {
  // Enable may call this before there are items. Leaving here also keeps the division below from
  // dividing by zero.
  if (weekItems.empty()) return;
  size_t position = 0;
  for (size_t i = 0; i < weekItems.size(); ++i) {
    WeekProgressionItem& item = *weekItems[i];
    item.SetState(Level().IsWeekUnlocked(Level().gameMode, item.week),
                  Level().IsWeekCompleted(Level().gameMode, item.week));
    item.SetWeekSelected(item.week == week);
    // Lines are drawn for the whole row once and then shown for the chosen week alone, so choosing
    // another one needs no new drawing.
    for (const Ref<LinePathUI>& path : item.linePaths) path->Object()->SetActive(item.isSelected);
    if (item.isSelected) position = i;
  }
  // The share counts items, not week numbers: the fourth of ten items has position 3 and gives
  // 0.3.
  ScrollTo(float(position) / float(weekItems.size()), seconds);
}

void WeekProgressionUI::ScrollToCurrent(float seconds) {
  // Here the share is the week number over the highest week, with at least 1 as divisor: week 2 of
  // 8 gives 0.25.
  ScrollTo(float(Level().currentWeek) / float(std::max(Level().GetMaxWeek(), 1)), seconds);
}

void WeekProgressionUI::ScrollTo(float share, float seconds) {
  ScrollView& view = *scrollRect;
  Tweens::Float(
      view.Self(), [&view] { return view.NormalizedPosition().x; },
      [&view](float x) { view.SetHorizontalPosition(x); }, std::min(share, 1.f), seconds);
}

// Null for a week outside the row, such as one before the current week or past kMostWeeks, so
// callers have to check.
WeekProgressionItem* WeekProgressionUI::Find(int week) const {
  for (const Ref<WeekProgressionItem>& item : weekItems)
    if (item->week == week) return item.Get();
  return nullptr;
}

// ---- Links -------------------------------------------------------------------------------------------

// Once the weeks have their places.
Routine<> WeekProgressionUI::DrawLinksLater() {
  co_await NextFrame();
  for (const Ref<WeekProgressionItem>& item : weekItems) DrawLinks(*item);
}

// Slot 0 is the straight line and suits a direct neighbour. If the first follower stands two or
// more places on, say at 4 while this one is at 2, shift is 1 and the followers take slots 1, 2
// and so on, which bend around what lies between. The color follows the target's lock icon as it
// is shown, so a week closed by CloseNextWeeks gets a grey line.
void WeekProgressionUI::DrawLinks(WeekProgressionItem& item) {
  const std::vector<int> next = LevelController::GetNextWeeks(item.week);
  const WeekProgressionItem* first = next.empty() ? nullptr : Find(next[0]);
  // What leads past a week goes around it.
  const int shift = first && first->Object()->SiblingIndex() - item.Object()->SiblingIndex() > 1 ? 1 : 0;
  for (size_t i = 0; i < next.size(); ++i)
    if (const WeekProgressionItem* target = Find(next[i]))
      item.DrawLine(*target, int(i) + shift, target->lockIcon->color.a == 0);
}

// ---- Animations --------------------------------------------------------------------------------------

// As it was before the present week was done.
void WeekProgressionUI::CloseNextWeeks() {
  // The current week loses its clear mark, which PlayAnimUnlockNextWeek fades in again.
  if (auto* current = Find(Level().currentWeek)) current->SetState(true, false);
  for (const SongPtr& song : DataTransaction::Instance()->openedWeek)
    if (auto* item = Find(song->week)) item->SetState(false, false);
}

void WeekProgressionUI::PlayAnimUnlockNextWeek() {
  // Both animations have this component as their target, so starting one ends the other.
  Tweens::Kill(Self());
  WeekProgressionItem* current = Find(Level().currentWeek);
  std::vector<WeekProgressionItem*> opened;
  for (const int week : LevelController::GetNextWeeksCanUnlock(Level().currentWeek))
    if (WeekProgressionItem* item = Find(week)) opened.push_back(item);

  // The steps follow one another: the clear mark first, then the locks. With two opened weeks that
  // makes three fades of 0.2 seconds, 0.6 in total.
  Sequence steps;
  steps.Target(Self());
  if (current) steps.Append(Tweens::Fade(*current->clearIcon, 1, kBlink));
  for (WeekProgressionItem* item : opened) steps.Append(Tweens::Fade(*item->lockIcon, 0, kBlink));
  // The list is captured by value since the local one is gone by then. Old lines are deleted
  // before DrawLinks adds points to the same paths, and it waits for the fades because it takes a
  // lock alpha of exactly 0 as reachable.
  steps.OnDone([this, current, opened] {
    for (WeekProgressionItem* item : opened) item->SetScale(1.1f);
    if (!current) return;
    current->SetScale(1);
    current->DisableAllLine();
    DrawLinks(*current);
  });
}

void WeekProgressionUI::PlayAnimClearWeek(int week) {
  Tweens::Kill(Self());
  const WeekProgressionItem* item = Find(week);
  if (!item) return;
  SceneObject* icon = item->weekIcon->Object();
  Sequence().Append(Tweens::Scale(icon, 1.5f, kBlink)).Append(Tweens::Scale(icon, 1, kBlink)).Target(Self());
}
