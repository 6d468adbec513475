/*
 * Draws one week of the story at a time and lets the player page through the weeks, jump to one or
 * download it. The shared state is LevelController's currentWeek: Refresh first brings it into
 * range, paging and selecting change it, and ShowWeek then draws whatever it holds. A number
 * without songs becomes a banner page if there is a banner for it, otherwise ShowWeek returns
 * false and paging moves on. ShowWeek also keeps the lock, the best score, the download button and
 * the list of weeks in step.
 */
#include "game/menus/hub/WeekSelect.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/core/Unicode.h"
#include "engine/storage/JsonFields.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/foundation/widgets/TextScroller.h"
#include "game/menus/banners/BannerAds.h"
#include "game/menus/songs/DownloadButtonUI.h"
#include "game/menus/songs/HighScore.h"
#include "game/menus/weeks/ModListUI.h"
#include "game/play/music/BPMTick.h"
#include "game/singers/Character.h"

REGISTER(WeekSelectItem);
REGISTER(WeekSelect);

namespace {

LevelController& Level() { return *LevelController::ins; }

}  // namespace

void WeekSelect::Start() {
  if (tryWeekText) SetTranslatedText(*tryWeekText, "UNLOCK");
  if (SongDataLoaderController::ins)
    songDataListener_ =
        SongDataLoaderController::ins->onDownloadedSongData.Add([this] { OnSongDataChanged(); });
}

void WeekSelect::Destroy() {
  // The listener captures this, so it must not stay registered once the component is gone. The id
  // kept from Add in Start tells which one to remove.
  if (SongDataLoaderController::ins)
    SongDataLoaderController::ins->onDownloadedSongData.Remove(songDataListener_);
}

void WeekSelect::OnSongDataChanged() {
  // The list of weeks is reloaded even while this screen is hidden, so this comes before the check
  // below.
  if (ModListUI::ins) ModListUI::ins->ReloadData();
  if (!Object()->IsActive()) return;  // it looks anew when it is shown
  CommonPopup::Ask("", Translated("New song data is downloaded, do you want to refresh list song now?"),
                   Bind([this] { Refresh(); }));
}

// ---- Which week --------------------------------------------------------------------------------------

void WeekSelect::Refresh() {
  LevelController& level = Level();
  for (const Ref<Text>& text : {title, listTitle})
    if (text) SetTranslatedText(*text, level.gameMode == GameMode::StoryModeNoteUp ? "Upstream" : "Story");
  // Anything below 1, week 0 included, counts as no choice yet and becomes the furthest week open
  // in this mode.
  if (level.currentWeek < 1) level.currentWeek = level.GetMaxWeekUnlocked(level.gameMode);
  // A number without songs, such as a banner page, can't be kept here and falls back to the first
  // week. The clamp comes last, so it also bounds what the two fallbacks return.
  if (level.GetWeekSong(level.currentWeek).empty()) level.currentWeek = level.GetFirstWeek();
  level.currentWeek = std::clamp(level.currentWeek, 0, level.GetMaxWeek());
  ShowWeek();
  if (ModListUI::ins) ModListUI::ins->needReloadData = true;  // another mode has other weeks open
}

void WeekSelect::NextWeek() {
  // A reference to the shared field, so ShowWeek sees each step at once.
  int& week = Level().currentWeek;
  // Numbers with neither songs nor a banner are stepped over. With 9 as the last week and nothing
  // at 8, going on from 7 tries 8, gets false and stops at 9. From 9 it wraps to the first week
  // and returns whatever ShowWeek says, so the loop can't run for ever.
  do {
    if (week >= Level().GetMaxWeek()) {
      week = Level().GetFirstWeek();
      ShowWeek();
      return;
    }
    ++week;
  } while (!ShowWeek());
}

void WeekSelect::PrevWeek() {
  int& week = Level().currentWeek;
  // The mirror of NextWeek: week 0 is still tried, and only from there does it wrap to the last
  // week. If 0 has nothing to show, going back from 1 passes through 0 and ends at the last week.
  do {
    if (week < 1) {
      week = Level().GetMaxWeek();
      ShowWeek();
      return;
    }
    --week;
  } while (!ShowWeek());
}

void WeekSelect::SelectWeek(int week) {
  if (week == Level().currentWeek) return;
  Level().currentWeek = week;
  ShowWeek();
}

// ---- What it looks like ------------------------------------------------------------------------------

bool WeekSelect::ShowWeek() {
  const LevelController& level = Level();
  const SongList songs = level.GetWeekSong(level.currentWeek);
  if (songs.empty()) return ShowBanner();
  ShowOtherGame(false);
  // The list isn't empty here, so its first song can stand for the whole week: it gives the week's
  // id and the singer in the title.
  const std::string& weekId = songs[0]->weekId;
  // This must come before ShowTracks, which writes into the labels of currentItem.
  ShowItem(weekId);
  ShowTracks(songs);
  Level().LoadMapData([](bool) {});
  ShowDownloadButton(weekId);
  // The best score of a week is kept under a key made of the event's id, "week-" and the week's
  // id: week "3" without an event gives "week-3".
  highScore->RefreshInfo(level.gameMode, level.eventId + "week-" + weekId);
  currentWeek->text = ToUpper(SingerName(*songs[0]));
  const bool isUnlocked = level.IsWeekUnlocked(level.gameMode, level.currentWeek);
  gLockWeek->SetActive(!isUnlocked);
  gStartGame->SetActive(isUnlocked);
  ShowHowItOpens();
  if (ModListUI::ins) ModListUI::ins->OnSelectWeekItem(level.currentWeek);
  return true;
}

void WeekSelect::ShowHowItOpens() {
  if (!lockText) return;
  const LevelController& level = Level();
  lockText->text = "";
  // The unlock table runs forward, from a beaten week to those it opens, so the way to the current
  // week is found by searching all of them. The first match with songs wins: if weeks 2 and 4 both
  // open 5, the text names the singer of week 2. Without a match the text stays empty.
  for (int week = 0; week <= level.GetMaxWeek(); ++week) {
    const std::vector<int> opened = LevelController::GetNextWeeksCanUnlock(week);
    const SongList songs = level.GetWeekSong(week);
    if (songs.empty() || std::find(opened.begin(), opened.end(), level.currentWeek) == opened.end()) continue;
    // Who has beaten them in the story begins anew where the notes rise.
    const char* way = level.gameMode == GameMode::StoryModeNoteUp ? "Beat {0} upstream to get here"
                                                                  : "Beat {0} to get here";
    lockText->text = TextUtil::Fill(Translated(way), {SingerName(*songs[0])});
    return;
  }
}

// The pages after the last week are for other games.
bool WeekSelect::ShowBanner() {
  // Banner pages count from 1, so page 1 is entry 0. For 0 or less the subtraction wraps to a huge
  // unsigned number, and the one range check below turns that away too.
  const size_t index = Level().GetWeekBannerIndex() - 1;
  if (!bannerAds || index >= BannerAds::listWeekBanner.size()) return false;
  const BannerData& banner = BannerAds::listWeekBanner[index];
  DebugLog::Log("Show banner " + ToJson(banner).Print());
  bannerAds->SetData(banner);
  ShowOtherGame(true);
  currentWeek->text = ToUpper(banner.week);
  return true;
}

// In place of a week's singer, tracks and best.
void WeekSelect::ShowOtherGame(bool isShown) {
  if (bannerAds) bannerAds->Object()->SetActive(isShown);
  if (tWeekItemHolder) tWeekItemHolder->SetActive(!isShown);
  highScore->Object()->SetActive(!isShown);
  // It is only ever switched off here. For a real week, ShowDownloadButton decides.
  if (isShown && btnDownloadWeek) btnDownloadWeek->SetActive(false);
}

void WeekSelect::ShowItem(const std::string& weekId) {
  // The item already showing this week is kept, so a Refresh doesn't build it anew.
  if (!tWeekItemHolder || (currentItem && weekId == shownWeekId_)) return;
  shownWeekId_ = weekId;
  // The default item is shared by all weeks without a template of their own, so it is only hidden,
  // while a week's own item is destroyed. On the first call both are null, which is why the inner
  // check is needed.
  if (currentItem == defaultItem) {
    if (currentItem) currentItem->Object()->SetActive(false);
  } else if (currentItem) {
    DestroyLater(currentItem->Object());
  }

  currentItem = Instantiate(Resources::Load<WeekSelectItem>("weekselect/" + weekId), tWeekItemHolder.Get());
  if (!currentItem) {
    if (!defaultItem)
      defaultItem = Instantiate(Resources::Load<WeekSelectItem>("weekselect/Default"), tWeekItemHolder.Get());
    currentItem = defaultItem;
  }
  // The default item may have just been hidden above, when two weeks in a row have no template.
  currentItem->Object()->SetActive(true);
  if (currentItem->character && bPMTick) bPMTick->Add(currentItem->character->Object());
}

void WeekSelect::ShowTracks(const SongList& songs) {
  listTracks = currentItem->listTrack;
  // The labels set the bound: with 5 labels and 3 songs the last two rows are hidden, and songs
  // beyond the number of labels aren't listed. The parent is switched, so that the whole row goes
  // and not just its text.
  for (size_t i = 0; i < listTracks.size(); ++i) {
    const bool isUsed = i < songs.size();
    listTracks[i]->Object()->Parent()->SetActive(isUsed);
    if (!isUsed) continue;
    auto* scroller = listTracks[i]->Get<TextScroller>();
    scroller ? scroller->ShowText(songs[i]->songName) : listTracks[i]->SetText(songs[i]->songName);
  }
}

// ---- Weeks to be played without a network ------------------------------------------------------------

void WeekSelect::ShowDownloadButton(const std::string& weekId) {
  if (btnDownloadWeek)
    btnDownloadWeek->SetActive(GameConfig::DOWNLOAD_WEEK_ENABLE > 0 && !Level().IsWeekDownloaded(weekId));
}

void WeekSelect::DownloadWeekData() {
  DownloadButtonUI::Offer(*this, [this] { StartRoutine(DownloadWeek()); });
}

Routine<> WeekSelect::DownloadWeek() {
  // Taken once, before the first wait, so the download stays with this week even if currentWeek
  // changes meanwhile.
  const std::string weekId = Level().GetWeekIdByWeek(Level().currentWeek);
  if (Level().IsWeekDownloaded(weekId)) co_return;
  SceneLoading::Instance()->StartLoading();
  AssetDeliveryDownload& packs = *AssetDeliveryDownload::Instance();
  bool isFirst = true;
  const SongList songs = Level().GetWeekSong(weekId);
  for (const SongPtr& song : songs) {
    if (song->isIncludeInBuild) continue;
    // Ads come between downloads, not before the first: three songs to fetch ask for at most two.
    if (!isFirst) AdsManager::ShowBetween(true, [] {});
    isFirst = false;
    if (!packs.IsDownloaded(*song)) packs.RemoveDownloadedSong(*song);  // it may still be in memory
    co_await packs.CheckAndDownloadMap(song);
    // Success is judged by whether the song is there now. A failure ends the whole week but leaves
    // the songs fetched before it, and a cancelled download shows no message.
    if (!packs.IsDownloaded(*song)) {
      DebugLog::LogError("Download song " + song->id + " failure");
      if (!packs.isCancelled) ToastManager::Tell("Download failed");
      break;
    }
    ToastManager::Tell("Downloaded successfully");
  }
  // Failure leaves the loop by break and not by co_return, so that the button is brought up to
  // date and the loading screen started above is ended in either case.
  ShowDownloadButton(weekId);
  SceneLoading::Instance()->EndLoading();
}
