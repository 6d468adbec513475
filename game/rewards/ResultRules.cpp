/*
 * Holds the rules of the result panel: which buttons appear, what an unlock costs, and how the
 * outcome reads as text. The functions keep no state; they work from their arguments, GameConfig
 * and the save. BoostRate also serves the coin offer, where it turns a pointer position into a
 * rate.
 */
#include "game/rewards/ResultRules.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/SaveStore.h"

namespace {

// One text, so that translators see the whole.
constexpr char kStatistics[] =
    "TOTAL NOTES  {7}\n"
    "<color=#53A562>PERFECT!!         {0}</color> \n"
    "<color=#5DBAE7>GOOD!            {1}</color> \n"
    "<color=#E3BD54>COOL              {2}</color> \n"
    "<color=#CA4B44>BAD               {3}</color> \n"
    "<color=#8B4BBB>MISSED          {4}</color> \n"
    "ACCURACY:    {5}% \n"
    "RATING:         {6}";

std::string InGold(const std::string& text) { return "<color=#FBEF73>" + text + "</color>"; }

}  // namespace

ResultRules::Buttons ResultRules::ButtonsFor(const Situation& now) {
  Buttons buttons;
  const GameModeInfo& mode = InfoOf(now.mode);
  buttons.practice = !now.isWin && now.isTherePractice && mode.Has(HasPractice);
  const bool isPractice = now.mode == GameMode::PracticeFreePlay;
  // Outside free play and practice there is one way only: on after a win, home or again after a
  // loss.
  if (!mode.Has(IsFreePlay) && !isPractice) {
    buttons.home = buttons.replay = !now.isWin;
    buttons.next = now.isWin;
    return buttons;
  }
  buttons.home = true;
  // Replay and its unlocking form exclude each other. Practice always offers the plain one.
  buttons.unlockAndReplay = now.isSongLocked && !isPractice;
  buttons.replay = !buttons.unlockAndReplay;
  // A lost song or a custom one leads nowhere further, except in practice.
  if ((!now.isWin || now.isCustomSong) && !isPractice) return buttons;
  buttons.next = !now.isNextLocked;
  if (buttons.next) return buttons;
  const SongUnlockType type = now.nextUnlockType;
  // Reached only when the next song is locked. With type ALL and no coins in the game, the ad
  // button alone remains.
  buttons.unlockNextByAds = type == SongUnlockType::ALL || type == SongUnlockType::BY_ADS;
  buttons.unlockNextByCoins =
      now.areThereCoins && (type == SongUnlockType::ALL || type == SongUnlockType::BY_COIN);
  return buttons;
}

int ResultRules::AdsToUnlock(const Song& song) {
  return song.IsOnline ? song.costAds : GameConfig::NUMBER_ADS_TO_UNLOCK_SONG;
}
// A song that costs 3 ads, with 1 watched in this mode, still needs 2.
int ResultRules::AdsStillNeeded(const Song& song, GameMode mode) {
  return song.unlock ? 0 : AdsToUnlock(song) - SaveStore::GetSongAdsWatched(mode, song.id);
}

std::vector<BoostItemType> ResultRules::BoostsToOffer(const std::set<BoostItemType>& used, bool hasGhostTap,
                                                      bool hasLuckyStar) {
  std::vector<BoostItemType> offers = {BoostItemType::Health};
  if (hasGhostTap) offers.push_back(BoostItemType::GhostTap);
  if (hasLuckyStar) offers.push_back(BoostItemType::LuckyStar);
  // Boosts already used drop out, so the list may end up empty; the others keep their order.
  std::erase_if(offers, [&](BoostItemType type) { return used.contains(type); });
  return offers;
}

std::string ResultRules::Title(bool isWin) {
  return isWin ? InGold(Translated("VICTORY")) : "<color=#FF1300>" + Translated("LOSE") + "</color>";
}

std::string ResultRules::TitleOfGoodPlay(int stillWanted) {
  return InGold(TextUtil::Fill(Translated("GOOD! {0} MORE"), {std::to_string(stillWanted)}));
}

std::string ResultRules::PaddedScore(int score) {
  constexpr size_t kDigits = 10;
  const std::string text = std::to_string(score);
  // Fills up to ten places: 1234 gets six zeros in front. The min keeps the unsigned subtraction
  // from wrapping round when the text is longer than ten characters.
  return "<color=#0A09AB>" + std::string(kDigits - std::min(text.size(), kDigits), '0') + "</color>" + text;
}

std::vector<std::string> ResultRules::ResultLines(const DataTransaction& result, bool isPractice, bool isBot,
                                                  bool hasPP) {
  std::vector<std::string> lines;
  if (isPractice || isBot) lines.push_back(Translated(isPractice ? "PRACTICE MODE" : "BOT PLAY") + "\n");
  const std::string rating = result.IsWin() ? Translated(result.ratingFC) : "-";
  // The order of these values must match the numbers in kStatistics, not the order of its lines:
  // {7}, the total, stands first in the text but last here.
  const std::string statistics = TextUtil::Fill(
      Translated(kStatistics), {std::to_string(result.hits.perfectCount),
                                std::to_string(result.hits.goodCount), std::to_string(result.hits.coolCount),
                                std::to_string(result.hits.badCount), std::to_string(result.hits.missCount),
                                ToText(result.gameAccuracy), rating, std::to_string(result.TotalNote())});
  // Cuts after each line break and keeps it with its line: "a\nb" gives "a\n" and "b". The last
  // piece has no break, so the lines added below bring their own in front.
  for (size_t from = 0, to = 0; to != std::string::npos; from = to + 1) {
    to = statistics.find('\n', from);
    lines.push_back(statistics.substr(from, to == std::string::npos ? to : to + 1 - from));
  }
  if (hasPP) lines.push_back("\n<color=#4bff99>PP: " + std::to_string(result.playerPP) + "</color>");
  constexpr int kWorthTelling = 90;
  // The rank is left out above 90 percent, without notes, in practice and for the bot.
  if (result.topPercent <= kWorthTelling && result.TotalNote() > 0 && !isPractice && !isBot)
    lines.push_back(TextUtil::Fill(Translated("\n<color=#4BCEFF>Top {0}% player</color>"),
                                   {std::to_string(result.topPercent)}));
  return lines;
}

float ResultRules::BoostRate(const std::vector<float>& rates, float pointer) {
  if (rates.empty()) return 0;
  // Each rate gets an equal share of the way. With three rates, 0.5 gives index 1, while 1.0 would
  // give 3 and is held at 2.
  return rates[std::clamp(TruncToInt(pointer * float(rates.size())), 0, int(rates.size()) - 1)];
}
