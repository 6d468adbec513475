/*
 * Runs a song as a challenge. Each change of the play record goes out as a progress activity, the
 * judge tests it against the playing challenge, and the first broken record comes back as a
 * ChallengeActivity that pauses the game and opens the result screen. A win goes another way: the
 * finished play is kept in DataTransaction and pushed, and the coin bonus then depends on whether
 * that kept play passes. The parts meet only through GameActivityCenter, DataTransaction and the
 * playing challenge held by BaseChallenge.
 */
#include "game/achievements/challenges/ChallengeGame.h"

#include "engine/ui/Text.h"
#include "game/achievements/challenges/Challenge.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/ByDifficulty.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"

REGISTER(ChallengeGameController);
REGISTER(ChallengeEventHandler);
REGISTER(ChallengeGameLiveUpdate);

// ---- The song ----------------------------------------------------------------------------------------

void ChallengePlay::PushProgress(GameController& game) {
  const PlayRecordPtr record = game.CurrentPlayRecord();
  if (!record) return;
  // The activity carries this same record, so it has to be brought up to date before the judge and
  // the score board read it.
  game.FillPlayRecord();
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ChallengeProgressActivity>(record));
}

void ChallengePlay::Handle(GameController& game, const GameActivityPtr& activity) {
  const auto* broken = activity->As<ChallengeGameContextPayload>();
  if (!broken || broken->Record != game.CurrentPlayRecord()) return;
  DebugLog::Log("Broke Challenge!!!");
  game.PauseGame();
  // The result screen is another scene, so what broke the challenge is put into DataTransaction
  // before the change.
  DataTransaction::Instance()->onBrokeChallengeContext =
      std::make_shared<ChallengeGameContextPayload>(*broken);
  game.GoToResultScreen(GameResultType::CHALLENGE_BROKEN);
}

void ChallengePlay::KeepWin(GameController& game) {
  game.FillPlayRecord();
  const auto play = std::make_shared<FinishedSongActivity>(game.CurrentPlayRecord());
  // CoinBonus judges a win by this kept activity, so it must be set before the result is written,
  // or the bonus would be reckoned from an earlier play.
  DataTransaction::Instance()->onFinishedSongActivity = play;
  GameActivityCenter::Instance()->PushActivity(play);  // the judge stores it
  game.WriteSongResult(GameResultType::WIN);
}

void ChallengePlay::WriteResult(GameController& game, GameResultType result) {
  DataTransaction::Instance()->gameResult = result;
  // Emptied before the bonus is granted, so that no item from an earlier result stays with this
  // one.
  DataTransaction::Instance()->listGachaItemRewards.clear();
  game.GrantCoinBonus(result);
}

int ChallengePlay::CoinBonus(const GameController& game, GameResultType result) {
  DataTransaction& data = *DataTransaction::Instance();
  // Set back on each call, also when the answer is 0 coins.
  data.xCoinTimes = 1;
  // Winning the song is not enough, the kept play must pass the challenge too.
  if (result != GameResultType::WIN || !BaseChallenge::IsPassedBy(data.onFinishedSongActivity)) return 0;
  const DifficultyMode difficulty = LevelController::ins->gameDifficultMode;
  const SongPtr song = LevelController::ins->GetCurrentSong();
  // -1 means that the song names no bonus of its own. A song with 0 therefore pays 0, while one
  // with -1, or no song at all, pays the default for the difficulty.
  const int own = song ? song->GetCoinBonus(difficulty) : -1;
  return own == -1 ? game.GetDefaultCoinBonus(difficulty) : own;
}

int ChallengePlay::DefaultCoinBonus(DifficultyMode difficulty) {
  using G = GameConfig;
  return ByDifficulty(difficulty, G::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_EASY,
                      G::NUM_COIN_BONUS_EACH_SONG_CHALLENGE, G::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_HARD,
                      G::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_HELL);
}

Routine<> ChallengePlay::GoToMenuRoutine() {
  AudioManager2::Instance()->StopBGM();
  SceneLoading::Instance()->StartLoading();
  AdsManager::SetBanner(true);
  co_await Seconds(GameConfig::ANIM_TIME);
  const std::string event = LevelController::ins->eventId;  // some have a scene of their own
  const std::string menu = Scenes::Exists(event) ? event : SceneController::SCENE_MODE_SELECT();
  // The name is captured by value, so the callback does not lean on locals of a routine that may
  // have ended by then.
  AdsManager::ShowBetween(true, [menu] { Scenes::Load(menu); });
}

// ---- The judge ---------------------------------------------------------------------------------------

void ChallengeEventHandler::Handle(const GameActivityPtr& activity) {
  const Ref<BaseChallenge> challenge = BaseChallenge::PlayingChallenge;
  if (!challenge) return;
  // News from the running song is only watched. Anything else is the finished play, which the
  // challenge judges as a whole.
  if (const auto* progress = activity->As<ChallengeProgressPayload>()) return Watch(progress->Record);
  if (!challenge->HandleActivity(activity))
    AnalyticsService::Instance().ChallengeEvents.OnBrokeChallengeEndGame(
        challenge->id, BaseChallenge::PlayingChallengeAchievement->id);
}

void ChallengeEventHandler::Watch(const PlayRecordPtr& record) {
  const Ref<BaseChallenge> challenge = BaseChallenge::PlayingChallenge;
  // One play keeps one record, so comparing the pointers lets a play be reported as broken once,
  // however many changes follow. A new play brings another record and is judged afresh.
  if (record == broken_ || !challenge->IsBroken(*record)) return;
  // Set before the push, so that more news of this record during the push finds it already
  // reported.
  broken_ = record;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ChallengeActivity>(challenge, record));
  AnalyticsService::Instance().ChallengeEvents.OnBrokeChallengePlaying(
      challenge->id, BaseChallenge::PlayingChallengeAchievement->id);
}

// ---- The score board ---------------------------------------------------------------------------------

void ChallengeGameLiveUpdate::Start() {
  GameActivityCenter::Instance()->Register(this);
  // No change has come yet, so an empty record gives the first text.
  Show({});
}
void ChallengeGameLiveUpdate::Handle(const GameActivityPtr& activity) {
  Show(*activity->As<ChallengeProgressPayload>()->Record);
}
void ChallengeGameLiveUpdate::Show(const PlayRecord& record) {
  const ChallengeGoalPtr& goal = BaseChallenge::PlayingChallengeAchievement;
  if (!goal) return;
  const std::string live = goal->GetRecordText(record);
  // A goal that has nothing to say about the record shows its description instead.
  txtChallengeGameInformation->text = live.empty() ? goal->Description() : live;
}
