// Ends a playing game a hundred times, each time at another moment, and looks at what its disk says: whatever
// is marked as won or paid for is there, once.
//
//   kills WALKTHROUGH SCRIPT…

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <random>
#include <sstream>
#include <thread>

#include "engine/storage/Json.h"

namespace {

// Players go in full batches of kAtOnce: 12 by 6 makes two batches, while 13 would make three and
// play 18 players. With three lives each, one script is killed 12 * 3 = 36 times.
constexpr int kPlayers = 12;  // for each script
constexpr int kLives = 3;     // of each of them
constexpr int kAtOnce = 6;
// These must agree with the command texts below: kPrize with `wheel 7` and kTickets with the 100
// tickets that are set. WhatIsWrong works out the coins from them.
constexpr int kPrice = 20, kPrize = 7, kTickets = 100;  // of the wheel
constexpr char kWheel[] = "wheel 7\n";
// For the first life alone. What `set` writes stays on the disk, but the prizes of the wheel live
// in memory, so later lives get kWheel again.
constexpr char kNewcomer[] =
    "wheel 7\n"
    "set gachaItem_ticket int 100\n"
    "set show_gacha_harbour int 1\n"
    "set login-day-harbour-week int 5\n"
    "set regatta-2026current-week-unlock int 3\n"
    "set WeekUnlock-market-StoryMode int 1\n"
    "set WeekUnlock-radio-StoryMode int 1\n";

// Paths are relative, so the program has to be started in the folder that holds `assets`.
Json ReadJson(const std::string& path) {
  std::ifstream file(path);
  std::stringstream text;
  text << file.rdbuf();
  return Json::Parse(text.str());
}

// ---- What the content promises -----------------------------------------------------------------------

struct Promise {
  std::string mark;  // stored once it is taken
  Json rewards;
};

// Pairs each mark with the rewards it stands for. The marks are put together from ids in the
// content and have to match the stored keys letter by letter, or WhatIsWrong takes them for not
// yet earned.
std::vector<Promise> Promises() {
  std::vector<Promise> all;
  const Json week = ReadJson("assets/rewards/LoginWeek.json");
  for (const Json& day : week["days"].Items())
    all.push_back(
        {"login-bonus-claimed-reward-harbour-week-" + std::to_string(day["day"].AsInt()), day["rewards"]});
  const Json event = ReadJson("assets/events/regatta-2026.json");
  for (const Json& part : event["eventWeeksData"].Items())
    all.push_back({"EventRewardReceived-regatta-2026-" + part["weekId"].AsText(), part["rewards"]});
  // These gifts carry an id and no rewardType, so WhatIsWrong looks for an unlocked character of
  // that id.
  const Json gifts = ReadJson("assets/events/regatta-every-year.json");
  for (const Json& gift : gifts["eventData"]["listEventReward"].Items())
    all.push_back({"regatta_reward_" + std::to_string(gift["weekIndex"].AsInt()),
                   Json::List({Json::Object({{"specialRewardId", gift["rewardId"]}})})});
  const Json feats = ReadJson("assets/achievements/AchievementCollection.json");
  for (const Json& feat : feats["allAchievements"].Items())
    all.push_back({"AchievementStorage_Collected_" + feat["id"].AsText(), feat["rewards"]});
  all.push_back(
      {"ChallengeStorage_GetOver_quay_freshice", Json::Parse(R"([{"rewardType":"GET_COIN","num":5}])")});
  return all;
}

// ---- What the disk says ------------------------------------------------------------------------------

// Empty if all of it adds up.
std::string WhatIsWrong(const std::string& data, const std::vector<Promise>& promises) {
  std::ifstream file(data + "/preferences.json");
  // The first line is kept apart from the JSON. The rest is read up to a zero byte, which means to
  // the end of the file.
  std::string head, text;
  if (!std::getline(file, head)) return "";  // killed before the first change
  std::getline(file, text, '\0');
  std::string problem;
  const Json stored = Json::Parse(text, &problem);
  if (!problem.empty()) return "the file is torn: " + problem;

  // The same 100 coins stand in below when PlayerCoin isn't stored.
  int coins = 100, tickets = kTickets;
  for (const Promise& promise : promises) {
    // A reward that came without its mark isn't added here, so its coins or tickets show up as a
    // difference in the sums below.
    if (stored[promise.mark].AsInt() == 0) continue;
    for (const Json& reward : promise.rewards.Items()) {
      const std::string type = reward["rewardType"].AsText(), id = reward["specialRewardId"].AsText();
      if (type == "GET_COIN") {
        coins += reward["num"].AsInt();
      } else if (type == "GET_ITEM") {
        tickets += reward["num"].AsInt();
      } else if (text.find("UnlockCharacter" + id + "\":1") == text.npos) {
        // The raw text is searched, so whatever the key has before `UnlockCharacter` doesn't
        // matter. The closing quote keeps one id from matching a longer one that begins with it.
        return promise.mark + " is taken, but there is no " + id;
      }
    }
  }
  // Songs that were looked at, and those that were not yet.
  const size_t unjudged = Json::Parse(stored["unjudged_play"].AsText()).Size();
  // Each song is worth 5 coins either way: 2 known ones and 1 unjudged add 15.
  coins += 5 * (stored["AchievementCounterKey_known"].AsInt() + int(unjudged));
  if (!stored.Has("gachaItem_ticket")) return "";
  // With 100 tickets due and 60 stored, 40 are paid: two spins, so 14 coins. With 70 stored, 30
  // are paid, which is no whole number of spins and is reported before the coins are compared.
  const int paid = tickets - stored["gachaItem_ticket"].AsInt();
  coins += paid / kPrice * kPrize;
  const int there = stored.Has("PlayerCoin") ? stored["PlayerCoin"].AsInt() : 100;
  if (paid % kPrice != 0) return "tickets are off by " + std::to_string(paid % kPrice);
  if (there != coins) return std::to_string(there) + " coins in place of " + std::to_string(coins);
  return "";
}

// ---- Lives and their ends ----------------------------------------------------------------------------

// Goes on with what the last life has left.
pid_t Play(const char* walkthrough, const std::string& script, const std::string& data) {
  // Asked anew for each life: a player killed before anything was stored is still a newcomer.
  // Anyone else must not get the `set` lines again, as they would put the tickets back to 100.
  const bool isNew = !std::filesystem::exists(data + "/preferences.json");
  const pid_t child = fork();
  if (child != 0) return child;
  for (const int stream : {1, 2}) close(stream);
  // The same order of arguments as in Walkthrough::BeginAgain. Without the last one, "fresh", the
  // data folder stays for WhatIsWrong to read.
  execl(walkthrough, walkthrough, script.c_str(), data.c_str(), "0", isNew ? kNewcomer : kWheel, nullptr);
  // Only reached if execl fails. _exit leaves out the exit handlers and buffered output that the
  // child has copied from its parent.
  _exit(127);
}

// How long a whole play takes here and now.
double Measure(const char* walkthrough, const std::string& script, const std::string& data) {
  const auto start = std::chrono::steady_clock::now();
  int status = 0;
  waitpid(Play(walkthrough, script, data), &status, 0);
  if (status != 0) {
    std::cerr << script << " does not even work without a kill\n";
    exit(1);
  }
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

int main(int count, char** arguments) {
  const auto promises = Promises();
  const std::filesystem::path home =
      std::filesystem::temp_directory_path() / ("kills-" + std::to_string(getpid()));
  // A fixed seed draws the same shares of a play in every run. The seconds still differ, since
  // they are scaled by the measured time.
  std::mt19937 dice(7);
  int kills = 0, faults = 0;
  for (int i = 2; i < count; ++i) {
    // Player -1 is the one who is measured, so that play leaves nothing in the folders of the
    // others.
    const auto folder = [&](int player) {
      const auto path = home / (std::to_string(i) + "-" + std::to_string(player));
      std::filesystem::create_directories(path);
      return path.string();
    };
    const double whole = Measure(arguments[1], arguments[i], folder(-1));
    for (int first = 0; first < kPlayers; first += kAtOnce) {
      for (int life = 0; life < kLives; ++life) {
        std::vector<std::thread> ends;
        std::vector<double> moments;
        // From a tenth of a play to a fifth beyond its end: if a whole play takes 10 s, the kill
        // comes after 1 to 12 s, so some plays get to finish.
        for (int k = 0; k < kAtOnce; ++k)
          moments.push_back(std::uniform_real_distribution(0.1, 1.2)(dice) * whole);
        for (int k = 0; k < kAtOnce; ++k) {
          const pid_t child = Play(arguments[1], arguments[i], folder(first + k));
          // A child that has already finished keeps its process id until waitpid collects it, so a
          // late kill can't hit a stranger.
          ends.emplace_back([child, seconds = moments[k]] {
            std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
            kill(child, SIGKILL);
            waitpid(child, nullptr, 0);
          });
        }
        // Nobody writes to the folders any more once all six children have been waited for.
        for (std::thread& end : ends) end.join();
        for (int k = 0; k < kAtOnce; ++k, ++kills) {
          const std::string wrong = WhatIsWrong(folder(first + k), promises);
          // A challenge pays each time, and keeps no count.
          if (std::string(arguments[i]).ends_with("dare.txt")) std::filesystem::remove_all(folder(first + k));
          if (wrong.empty()) continue;
          ++faults;
          std::cerr << arguments[i] << ", life " << life + 1 << ", killed after " << moments[k]
                    << " s: " << wrong << "\n";
        }
      }
    }
  }
  std::filesystem::remove_all(home);
  std::cout << kills << " kills, " << faults << " faults\n";
  return faults == 0 ? 0 : 1;
}
