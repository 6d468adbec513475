/*
 * Runs the scene of an event made of weeks, and the hub button that leads to it. The button stores
 * the chosen event in the event service and loads the scene, whose start reads it back and lays
 * out the weeks, each followed by what it gives. Rows take their look from
 * LevelController::currentWeek and from the claims in the save. Rewards can be claimed from their
 * row or through the next button, which claims before it starts a song. isLeaving_ makes next,
 * quit and the once-given rewards deaf as soon as a song, a reload or the way back has begun.
 */
#include "game/rewards/events/EventController.h"

#include <algorithm>

#include "engine/core/Tween.h"
#include "engine/core/Unicode.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/online/RemoteConfig.h"
#include "game/rewards/RewardSystem.h"
#include "game/rewards/events/WeekEventItem.h"
#include "game/save/SaveStore.h"

REGISTER(WeekEventRegularItemUI);
REGISTER(WeekEventRewardRegularItemUI);
REGISTER(EventController);
REGISTER(RegularEventButtonController);

namespace {

constexpr Color kWhite{1, 1, 1, 1}, kGrey{0.5f, 0.5f, 0.5f, 1};
constexpr Color kNext{1, 162 / 255.f, 14 / 255.f, 1}, kWaiting{1, 235 / 255.f, 4 / 255.f, 1};

LevelController& Level() { return *LevelController::ins; }

}  // namespace

// ---- The road ----------------------------------------------------------------------------------------

void WeekEventRegularItemUI::SetData(int index, int count, const EventWeekData& week) {
  const int cleared = Level().currentWeek;
  txtName->text = ToUpper(Translated(week.weekName));
  const Ref<SceneObject> icons[] = {iconEasy, iconNormal, iconHard, iconHell};
  for (int i = 0; i < 4; ++i) icons[i]->SetActive(i == int(week.gameDifficultMode));
  // With two weeks cleared, rows 0 and 1 are grey, row 2 is the one to play next, and row 3
  // onwards stays white.
  bg->color = index == cleared ? kNext : index < cleared ? kGrey : kWhite;
  gFinished->SetActive(index < cleared);
  // The last week still needs its connector if it has rewards, because their row comes below it.
  gNext->SetActive(index < count - 1 || !week.rewards.empty());
  const SongList songs = Level().GetWeekSong(index);
  // Labels beyond the week's songs are blanked, and songs beyond the labels are not listed.
  for (size_t i = 0; i < listTxtTrackName.size(); ++i)
    listTxtTrackName[i]->text = i < songs.size() ? songs[i]->songName : "";
}

void WeekEventRewardRegularItemUI::SetData(const std::string& eventId, int index, int count,
                                           const EventWeekData& week) {
  const bool isReceived = SaveStore::IsEventRewardReceived(eventId, week.weekId);
  const bool isCleared = index < Level().currentWeek;
  if (isCleared && !isReceived) {
    // The handler runs long after this call, so it holds its own copies of the id and the week
    // rather than the references passed in.
    Object()->Add<Button>()->onClick.Add([this, eventId, week] {
      Scenes::FindFirst<EventController>()->HandleReceiveReward(eventId, week);
      UpdateReceivedRewardStatus(true, true);
    });
  }
  UpdateReceivedRewardStatus(isCleared, isReceived);
  gNext->SetActive(index < count - 1);
  for (const RewardData& reward : week.rewards) {
    SceneObject* item = Instantiate(gPrefabRewardItem, tRewardHolder);
    item->GetInChildren<Image>()->sprite = reward.icon;
    item->GetInChildren<Text>()->text = "x" + std::to_string(reward.num);
  }
}

void WeekEventRewardRegularItemUI::UpdateReceivedRewardStatus(bool isCleared, bool isReceived) {
  gFinished->SetActive(isReceived);
  bg->color = !isCleared ? kWhite : isReceived ? kGrey : kWaiting;
  // This can run inside the click handler of the same button, hence the deferred destruction.
  // Without the button the reward can't be clicked again.
  if (auto* button = Get<Button>(); button && isReceived) DestroyLater(button);
}

// ---- The scene ---------------------------------------------------------------------------------------

void EventController::Start() {
  SceneController::Start();
  EndLoading();
  event_ = Level().eventService.currentEvent;
  // The rest of the scene relies on event_, so without it nothing is built and no button is
  // connected.
  if (!event_) {
    DebugLog::LogError("Event data null error");
    Scenes::Load(SCENE_MODE_SELECT());
    return;
  }
  Level().EnterEventMode();
  txtName->text = Translated(event_->eventName);
  BuildWeekList();
  btnNext->onClick.Add([this] { OnClickNext(); });
  btnQuit->onClick.Add([this] { OnClickQuit(); });
}

void EventController::BuildWeekList() {
  const auto& weeks = event_->eventWeeksData;
  const int count = int(weeks.size());
  for (int i = 0; i < count; ++i) {
    Instantiate(gWeekItem, tListHolder)->SetData(i, count, weeks[i]);
    AddOnceGiven(i);
    if (weeks[i].rewards.empty()) continue;
    WeekEventRewardRegularItemUI* reward = Instantiate(gRewardItem, tListHolder);
    reward->SetData(event_->eventId, i, count, weeks[i]);
    // currentWeek counts cleared weeks, so i + 1 picks the row of the week cleared last.
    // ClaimLastWeek repaints that row; the reference stays empty if that week has no rewards.
    if (Level().currentWeek == i + 1) currentWeekRewardItem = reward;
  }
  // Guards the division below.
  if (count == 0) return;
  // The list glides in two seconds from position 1 down to the player's progress: 3 of 12 weeks
  // cleared ends at 0.75. The clamp keeps a count beyond the last week at 0.
  const float top = 1 - std::min(1.f, float(Level().currentWeek) / count);
  Tweens::Value(Self(), 1, top, 2, [this](float y) { scrollbar->SetVerticalPosition(y); });
}

// Yields nothing unless the loaded song data belongs to this event. A given id of "party" fits an
// event called "party2030". A result that isn't empty therefore also proves that eventSongData is
// set, which the claiming code relies on.
std::vector<EventReward> EventController::OnceGiven(int week) const {
  if (!Level().eventSongData) return {};
  const EventData& given = Level().eventSongData->eventData;
  // An event that comes back each year has that year in its id.
  return event_->eventId.starts_with(given.eventId) ? given.GetRewards(week) : std::vector<EventReward>{};
}

void EventController::AddOnceGiven(int week) {
  const std::vector<EventReward> rewards = OnceGiven(week);
  if (gEventItem && !rewards.empty()) Instantiate(gEventItem, tListHolder)->SetData(rewards);
}

void EventController::ReceiveReward(const std::vector<EventReward>& rewards, int week) {
  // Checked in this order so that nothing is granted once the scene is being left.
  // ReceiveWeekRewards refuses a week that was already taken, and then no panel or reload follows.
  if (isLeaving_ || !ReceiveWeekRewards(Level().eventSongData->eventData, week)) return;
  isLeaving_ = true;
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  gRewardReceive->SetData(rewards);
  // Has to come after SetData, which sets gNext itself.
  gRewardReceive->gNext->SetActive(false);
  gRewardReceive->Object()->SetActive(true);
  StartRoutine(ReloadAfterReward());
  Analytics::Design("Event:" + Level().eventId + ":receive_reward_week_" + std::to_string(week));
}

Routine<> EventController::ReloadAfterReward() {
  co_await Seconds(3);
  gRewardReceive->Object()->SetActive(false);
  // An event may have a scene of its own, named by its id; otherwise this one is loaded again, so
  // that the rows are rebuilt with the new claims.
  Scenes::Exists(Level().eventId) ? ChangeScene(Level().eventId) : ReloadScene();
}

// Both the row's button and ClaimLastWeek end here. The check makes a second call harmless, and
// the week is marked before its rewards are handed out.
void EventController::HandleReceiveReward(const std::string& eventId, const EventWeekData& week) {
  if (SaveStore::IsEventRewardReceived(eventId, week.weekId)) return;
  SaveStore::SetEventRewardReceived(eventId, week.weekId, 1);
  RewardSystem::ins()->HandleReceivedRewards(week.rewards);
}

// The rewards of the week cleared last come before the next one.
bool EventController::ClaimLastWeek() {
  const auto& weeks = event_->eventWeeksData;
  // With no week cleared, 0 - 1 wraps round to the largest size_t, so the range check below
  // rejects it along with counts beyond the list.
  const size_t last = size_t(Level().currentWeek) - 1;
  if (last >= weeks.size() || weeks[last].rewards.empty()) return false;
  if (SaveStore::IsEventRewardReceived(event_->eventId, weeks[last].weekId)) return false;
  HandleReceiveReward(event_->eventId, weeks[last]);
  if (currentWeekRewardItem) currentWeekRewardItem->UpdateReceivedRewardStatus(true, true);
  // True uses up the click: the first one claims, and the next one goes on to the song.
  return true;
}

// Once the road begins anew, what still waits on it is out of reach.
bool EventController::ClaimOnceGiven() {
  // Takes one week per click, the earliest still open, because ReceiveReward reloads the scene
  // afterwards. OnClickNext calls this only when every week is cleared, so currentWeek needs no
  // check here.
  for (int week = 0; week < int(event_->eventWeeksData.size()); ++week) {
    const std::vector<EventReward> rewards = OnceGiven(week);
    if (rewards.empty() || rewards[0].IsReceived(Level().eventSongData->eventData.eventId)) continue;
    ReceiveReward(rewards, week);
    return true;
  }
  return false;
}

void EventController::OnClickNext() {
  if (isLeaving_ || ClaimLastWeek()) return;
  LevelController& level = Level();
  const auto& weeks = event_->eventWeeksData;
  if (level.currentWeek >= int(weeks.size())) {
    if (ClaimOnceGiven()) return;
    level.currentWeek = 0;  // all over again
  }
  const SongList songs = level.GetWeekSong(level.currentWeek);
  if (songs.empty()) return DebugLog::LogError("Event week without songs: " + event_->eventId);
  // Set before the routine starts, so that a second click can't start another. EnterWeek clears it
  // if the game isn't entered.
  isLeaving_ = true;
  StartRoutine(EnterWeek(songs[0], weeks[level.currentWeek].gameDifficultMode));
  Analytics::Design("Event:" + level.eventId + ":play_week_" + std::to_string(level.currentWeek));
}

Routine<> EventController::EnterWeek(SongPtr first, DifficultyMode difficulty) {
  SongRequest request{.song = first, .mode = GameMode::EventMode, .difficulty = difficulty};
  co_await EnterGameCor(this, request);
  isLeaving_ = false;  // it can't be played: the way back stays open
}

void EventController::OnClickQuit() {
  if (isLeaving_) return;
  // Stays set, since the scene is about to go.
  isLeaving_ = true;
  Level().QuitEventMode();
  LoadScene(SCENE_MODE_SELECT());
}

// ---- The way there -----------------------------------------------------------------------------------

void RegularEventButtonController::Start() {
  UpdateInfo();
  // The config may arrive after the hub is shown, so the button is worked out now and again on
  // each load. The callback can also bring back a button that was hidden.
  if (RemoteConfig::ins) listening_ = RemoteConfig::ins->onRemoteConfigLoad.Add([this] { UpdateInfo(); });
}
void RegularEventButtonController::Destroy() {
  // The callback holds this object, so it must not outlive it.
  if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Remove(listening_);
}

void RegularEventButtonController::UpdateInfo() {
  const Ref<EventDataMaster> event = Level().eventService.FindActiveEventByType(EventType::REGULAR);
  const bool isShown = event && GameConfig::LOCAL_ADS_BANNER_ENABLE != 1;
  Object()->SetActive(isShown);
  if (!isShown) return;
  if (eventNameText) SetTranslatedText(*eventNameText, event->eventName);
  if (eventDescriptionText) SetTranslatedText(*eventDescriptionText, event->eventDescription);
}

void RegularEventButtonController::OnClick() {
  EventService& events = Level().eventService;
  // Looked up anew, as the event may have ended since the button was drawn; then the click does
  // nothing.
  const Ref<EventDataMaster> event = events.FindActiveEventByType(EventType::REGULAR);
  if (!event) return;
  // Must precede the load: EventController::Start takes its event from here.
  events.SetCurrentEvent(event->eventId);
  Scenes::Load(SceneController::SCENE_EVENT_REGULAR);
}
