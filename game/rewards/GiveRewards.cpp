/*
 * Turns reward descriptions into things the player owns, and into entries that tell of them.
 * GiveRewards sends each reward to the function for its type. Where a reward leaves something
 * open, Choose picks the named item or draws from those still locked. Each pick is then saved
 * through Grant and added to the entries, so a reward that finds nothing leaves no entry.
 * Collections and LevelController may be absent, which counts as nothing to choose from.
 */
#include "game/rewards/GiveRewards.h"

#include <algorithm>
#include <iterator>

#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/RandomUtil.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/Labels.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/rewards/Grant.h"
#include "game/save/SaveStore.h"

namespace {

using Skins = std::vector<Ref<CharacterResource>>;
using Entries = std::vector<RewardEntry>;

// The one that the reward names, else some of those that the player lacks.
template <class List, class IsNamed, class IsFree>
List Choose(const List& all, const RewardData& reward, IsNamed isNamed, IsFree isFree) {
  // A named item is returned without asking isFree, so it is granted and listed even if the player
  // has it already. A name that is not found falls through to the random draw.
  if (!reward.specialRewardId.empty()) {
    const auto named = std::find_if(all.begin(), all.end(), isNamed);
    if (named != all.end()) return {*named};
  }
  // Only what passes isFree enters the draw, and reward.num says how many to take.
  List free;
  std::copy_if(all.begin(), all.end(), std::back_inserter(free), isFree);
  return RandomUtil::TakeRandom(free, reward.num);
}

// An empty id, or one with "default-" anywhere in it, never counts as locked and so is never
// drawn.
bool IsLocked(const std::string& prefix, const std::string& id) {
  return !id.empty() && id.find("default-") == std::string::npos &&
         !SaveStore::IsCharacterUnlocked(prefix, id);
}

// ---- Characters and skins ----------------------------------------------------------------------------

struct SkinKindReward {
  // Together with the id this is the key in the save, so it must match what IsLocked asks for and
  // Grant writes.
  std::string prefix;
  const char* log;
  Skins all;
};

Skins Of(const Ref<CharacterResourceCollection>& characters) {
  return characters ? characters->characterResources : Skins{};
}
// Copies the collection into the common list type, so that GiveSkins can treat every kind alike.
Skins Of(SelectedSkin* keeper) {
  const Ref<CustomObjectCollection> skins = keeper->Collection();
  return skins ? Skins(skins->collection.begin(), skins->collection.end()) : Skins{};
}

SkinKindReward KindOf(RewardType type) {
  const auto* characters = SelectedCharacterResource::Instance();
  switch (type) {
    case RewardType::UNLOCK_CHARACTER_BF: return {"", "character :: ", Of(characters->boyfriends)};
    case RewardType::UNLOCK_CHARACTER_GF: return {"GF-", "character :: GF-", Of(characters->girlfriends)};
    case RewardType::UNLOCK_CHARACTER_OP: return {"OP-", "character :: OP-", Of(characters->opponents)};
    case RewardType::UNLOCK_NOTE: return {"NOTE-", "NOTE :: ", Of(SelectedNoteResource::Instance())};
    case RewardType::UNLOCK_TOUCH_EFFECT:
      return {"toucheffect-", "TOUCH EFFECT :: ", Of(SelectedTouchEffectResource::Instance())};
    case RewardType::UNLOCK_COMBO_TEXT:
      return {"combotext-", "COMBO TEXT :: ", Of(SelectedComboTextResource::Instance())};
    case RewardType::UNLOCK_COMBO_TEXT_EACH_TURN:
      return {"combotexteachturn-", "COMBO TEXT :: ", Of(SelectedComboTextEachTurnResource::Instance())};
    case RewardType::UNLOCK_HEALTH_BAR:
      return {"healthbar-", "HEALTH BAR :: ", Of(SelectedHealthBarResource::Instance())};
    // An empty list makes Choose return nothing, so a type without a case here gives nothing.
    default: return {};
  }
}

// Else a server has switched its kind off, and no song uses it.
bool IsUsed(const std::string& prefix) {
  // A prefix that no entry of AllSelectedSkins carries counts as used.
  return std::ranges::none_of(AllSelectedSkins(), [&](const SelectedSkin* skins) {
    return skins->Kind().prefix == prefix && !skins->Kind().IsEnabled();
  });
}

void GiveSkins(const RewardData& reward, Entries& entries) {
  const SkinKindReward kind = KindOf(reward.rewardType);
  // The name alone is enough for a named skin. A drawn one must also be open to unlocking by ads,
  // still locked, and of a kind that is switched on.
  const Skins chosen = Choose(
      kind.all, reward, [&](const auto& skin) { return skin && skin->id == reward.specialRewardId; },
      [&](const auto& skin) {
        return skin && skin->canUnlockByAds && IsLocked(kind.prefix, skin->id) && IsUsed(kind.prefix);
      });
  for (const Ref<CharacterResource>& skin : chosen) {
    Grant{.skins = {{kind.prefix, skin->id}}}.Give();
    DebugLog::Log(std::string("REWARD UNLOCK ") + kind.log + skin->id);
    entries.push_back({reward.rewardType, skin->Icon()});
  }
}

// ---- What songs bring along: stages and music for other songs, weeks -----------------------------------

// One of both may be switched off; the other one takes its place.
RewardType SongPartOf(RewardType wanted) {
  // With both on, the wish stands. With only stages on, a music reward becomes a stage, and the
  // other way round. Any other setting yields a type that GiveSongParts turns away, so nothing is
  // given.
  const int setting = GameConfig::CUSTOM_MAP_OR_SONG_ENABLE;
  if (setting == GameConfig::ENABLE_ALL) return wanted;
  if (setting == GameConfig::CUSTOM_MAP_ENABLE) return RewardType::UNLOCK_BACKGROUND;
  if (setting == GameConfig::CUSTOM_SONG_ENABLE) return RewardType::UNLOCK_MUSIC_SONG;
  return RewardType::UNLOCK_SONG_FREE_PLAY;
}

void GiveSongParts(const RewardData& reward, Entries& entries) {
  // From here on the part decides the prefix, the candidates and the message, not the type that
  // the reward asked for.
  const RewardType part = SongPartOf(reward.rewardType);
  const bool isStage = part == RewardType::UNLOCK_BACKGROUND;
  const LevelController* level = LevelController::ins.Get();
  if (!level || !level->songData || (!isStage && part != RewardType::UNLOCK_MUSIC_SONG)) return;
  const std::string prefix = isStage ? "MAP-" : "SONG-";
  // Music without a name may come from any song of the Vesk game type. Stages, and music whose
  // name was not found, are drawn from songs with isSelectBackground.
  const bool anySong = !isStage && reward.specialRewardId.empty();
  const auto isFree = [&](const SongPtr& song) {
    const bool isOffered = anySong ? song->gameType == GameType::Vesk : song->isSelectBackground;
    return isOffered && IsLocked(prefix, song->id);
  };
  const auto isNamed = [&](const SongPtr& song) {
    // The id alone does not do: a named song without isSelectBackground is passed over, and the
    // draw takes its place.
    return song->isSelectBackground && song->id == reward.specialRewardId;
  };
  const std::string message = Translated(isStage ? "You are unlocked the background of song: {0}"
                                                 : "You are unlocked the custom music of song: {0}");
  for (const SongPtr& song : Choose(level->songData->listSong, reward, isNamed, isFree)) {
    Grant{.skins = {{prefix, song->id}}}.Give();
    DebugLog::Log((isStage ? "REWARD UNLOCK Background :: " : "REWARD UNLOCK Music Song :: ") + song->id);
    entries.push_back({reward.rewardType, nullptr, TextUtil::Fill(message, {song->songName})});
  }
}

void GiveWeeks(const RewardData& reward, Entries& entries) {
  const LevelController* level = LevelController::ins.Get();
  if (!level) return;
  const auto isNamed = [&](const WeekInfo& week) { return week.weekId == reward.specialRewardId; };
  // Lock state is asked for story mode, the same mode that the grant below unlocks.
  const auto isFree = [&](const WeekInfo& week) {
    return !level->IsWeekUnlocked(GameMode::StoryMode, week.week);
  };
  const std::string message = Translated("You are unlocked the week {0}");
  for (const WeekInfo& week : Choose(level->weeksInfo, reward, isNamed, isFree)) {
    Grant{.weeks = {{GameMode::StoryMode, week.weekId}}}.Give();
    DebugLog::Log("REWARD UNLOCK WEEK :: " + week.weekId);
    entries.push_back({reward.rewardType, nullptr, TextUtil::Fill(message, {TranslatedName(week.weekName)})});
  }
}

// ---- What is counted ---------------------------------------------------------------------------------

void GiveCoins(const RewardData& reward, Entries& entries) {
  Grant{.coins = reward.num}.Give();
  // The empty message marks an entry with a picture, see HasPicture.
  entries.push_back({reward.rewardType, reward.icon, "", reward.num});
}

void GiveTickets(const RewardData& reward, Entries& entries) {
  // The special id goes first; without one, the reward's own id names the ticket.
  const std::string item = reward.specialRewardId.empty() ? reward.id : reward.specialRewardId;
  Grant{.tickets = {{item, reward.num}}}.Give();
  entries.push_back({reward.rewardType, reward.icon, "", reward.num, reward.Description()});
}

}  // namespace

std::vector<RewardEntry> GiveRewards(const std::vector<RewardData>& rewards) {
  Entries entries;
  // Each reward is given before the next one is chosen. Two open rewards of one kind thus do not
  // draw from the same list: the second asks IsLocked again after the first was unlocked.
  for (const RewardData& reward : rewards) {
    switch (reward.rewardType) {
      case RewardType::GET_COIN: GiveCoins(reward, entries); break;
      case RewardType::GET_ITEM: GiveTickets(reward, entries); break;
      case RewardType::UNLOCK_BACKGROUND:
      case RewardType::UNLOCK_MUSIC_SONG: GiveSongParts(reward, entries); break;
      case RewardType::UNLOCK_WEEK: GiveWeeks(reward, entries); break;
      // Every type not listed above is tried as a character or skin, and KindOf answers unknown
      // ones with an empty list.
      default: GiveSkins(reward, entries);
    }
  }
  return entries;
}
