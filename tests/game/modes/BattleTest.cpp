// A music battle, played with a finger.

#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/MusicBattleCharacter.h"
#include "game/modes/battle/BattleCharacterSlot.h"
#include "game/modes/battle/MusicBattleCharacterDeckUI.h"
#include "game/modes/battle/MusicBattleController.h"
#include "game/modes/battle/MusicBattleGameController.h"
#include "game/modes/battle/MusicBattleGameUI.h"
#include "game/save/SettingController.h"
#include "tests/game/menus/MenuTest.h"

namespace {

// Opens what kinds of battle may change.
struct AnyBattle : MusicBattleGameController {
  using MusicBattleGameController::AttackRoutine;
};

class BattleTest : public MenuTest {
 protected:
  // Takes the player's way from the hub into a battle and waits for its first loop, so each test
  // begins while cards can be laid.
  void SetUp() override {
    MenuTest::SetUp();
    GoToHub();
    Tap("Fair");
    Tap("Battle");
    Step(30);
    Tap("Play");
    // The instance is checked first because Clock() goes through it, and there is none until the
    // scene is up.
    ASSERT_TRUE(Until([] { return MusicBattleGameController::instance && Clock().loopIndex == 1; }));
  }
  // Looked up at each call, because a reload puts another battle in its place; a reference kept
  // from before would be stale.
  static MusicBattleGameController& Battle() { return *MusicBattleGameController::instance; }
  static MusicBattleController& Clock() { return *Battle().battleMusicLoopController; }
  // Counts the living, so a place whose singer has fallen doesn't count even while the singer is
  // still there.
  static int Standing(const MusicBattleGameController::Slots& slots) {
    return int(std::ranges::count_if(slots, [](const auto& slot) { return slot->Fighter().IsLiving(); }));
  }
  bool UntilLoop(int index) {
    // Waits for exactly this loop, so it must be the running one or one still to come.
    return Until([=] { return Clock().loopIndex == index; });
  }
};

}  // namespace

TEST_F(BattleTest, CardsAreDealtPlayedAndPlayedForTheLate) {
  EXPECT_EQ(Battle().gameState, BattleState::PREPARING);
  EXPECT_EQ(Standing(Battle().listEnemyCharacterSlots), 0);
  Step(40);  // the rival has half a second to think
  EXPECT_EQ(Standing(Battle().listEnemyCharacterSlots), 4);
  for (const auto& card : Battle().listCharacterDeckUI) EXPECT_FALSE(card->isUsed);

  const Ref<LoopCharacter> third = Battle().listCharacterDeckUI[2]->character;
  Tap("Card3");
  Tap("Card3");  // is gone
  EXPECT_EQ(Standing(Battle().listPlayerCharacterSlots), 1);
  EXPECT_EQ(Battle().listPlayerCharacterSlots[0]->character->Object()->name, third->Object()->name);
  EXPECT_EQ(Battle().currentSlotSelected->slotIndex, 1);
  // The first card played leaves 19 of the reserve of 20.
  EXPECT_EQ(Battle().gameUI->numPlayerCharacterAvailableText->text, "19");

  ASSERT_TRUE(UntilLoop(2));
  EXPECT_EQ(Battle().gameState, BattleState::ATTACKING);
  for (const auto& slot : Battle().listPlayerCharacterSlots) EXPECT_TRUE(slot->character);
  // The game has filled the three places left open: 19 - 3 = 16.
  EXPECT_EQ(Battle().numPlayerCharacterAvailable, 16);
  EXPECT_FALSE(Battle().listCharacterDeckUI[4]->isUsed);  // there was no place for the last one
  // While the sides strike, a tap must not use up a card.
  Tap("Card5");
  EXPECT_FALSE(Battle().listCharacterDeckUI[4]->isUsed);

  ASSERT_TRUE(UntilLoop(3));
  Step(40);
  for (const auto& card : Battle().listCharacterDeckUI) EXPECT_FALSE(card->isUsed);
  EXPECT_EQ(Standing(Battle().listEnemyCharacterSlots), 4);
}

TEST_F(BattleTest, ItIsAsLoudAsThePlayerWants) {
  // Set before the reload, so that the new battle has to start with it.
  SettingController::CurrentVolume = 0.3f;
  Battle().ReloadScene();
  // Lets the reload happen first. The old battle is in loop 1 as well, so the wait below would
  // otherwise be over at once.
  Step(3);
  ASSERT_TRUE(Until([] { return MusicBattleGameController::instance && Clock().loopIndex == 1; }));
  EXPECT_EQ(Clock().audioSources[0]->volume, 0.3f);
}

TEST_F(BattleTest, NobodyFightsWhileThePlayerLooksElsewhere) {
  GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS = 0;
  ads->available = {AdKind::AppOpen};
  // The ad has to be loaded before the window is left, as it is shown at the moment of coming
  // back.
  AppOpenAdsManager::Instance()->AppOpen_LoadAds();
  Window::SetFocus(false);
  Step(600);
  EXPECT_EQ(Clock().loopIndex, 1);
  Window::SetFocus(true);
  EXPECT_EQ(ads->shown, std::vector{AdKind::AppOpen});
  Step(600);
  EXPECT_EQ(Clock().loopIndex, 1) << "it goes on behind an ad";
  // Focus alone isn't enough to go on: the battle waits until the ad is closed too.
  ads->Close();
  EXPECT_TRUE(UntilLoop(2));

  // The same for a battle that starts while the window is already out of focus and so never sees
  // the change.
  Window::SetFocus(false);
  Battle().ReloadScene();
  Step(600);
  EXPECT_EQ(Clock().loopIndex, 1) << "it began meanwhile";
  Tap("Home");  // as the window is left
  ASSERT_TRUE(IsIn("ModeSelect5"));
  // The time scale is shared by the whole program, so a battle left while halted must not leave it
  // changed for the menus.
  EXPECT_EQ(Time::scale, 1);
  Window::SetFocus(true);
}

TEST_F(BattleTest, AllFightersAreSeenAboveTheCards) {
  // A narrow and a wide upright window, and one lying on its side.
  for (const Vec2 window : {Vec2{540, 960}, {720, 960}, {1280, 720}}) {
    Screen::Simulate(int(window.x), int(window.y));
    Battle().ReloadScene();
    Step(3);
    ASSERT_TRUE(Until([] { return MusicBattleGameController::instance && Clock().loopIndex == 1; }));
    const Rect cards = UiRect::Of(*Battle().listCharacterDeckUI[0]->Object()->Parent()).ScreenRect();
    SceneObject& numbers = *Battle().listPlayerCharacterSlots[3]->healthSlider->Object();
    // Heights grow upwards: the lower edge of the last fighter's health bar must not be below the
    // upper edge of the cards.
    EXPECT_GE(UiRect::Of(numbers).ScreenRect().y, cards.Top()) << window.x << " x " << window.y;
  }
}

TEST_F(BattleTest, WhoComesBackIsWellAgain) {
  BattleCharacterSlot& place = *Battle().listPlayerCharacterSlots[0];
  LoopCharacter* fighter = Battle().listPlayerCharacters[0].Get();
  place.SetCharacter(fighter);
  EXPECT_EQ(place.character.Get(), fighter);
  // Noted before the second place asks for the same singer, to compare the copy's layer with it.
  const int order = fighter->GetSortingOrder();
  BattleCharacterSlot& other = *Battle().listPlayerCharacterSlots[3];
  other.SetCharacter(fighter);  // who fights already comes once more
  EXPECT_NE(other.character.Get(), fighter);
  // The copy is drawn in the layer of its own place: the original's order, shifted by the
  // difference between the two places' offsets.
  EXPECT_EQ(other.character->GetSortingOrder(), order + other.offsetLayer - place.offsetLayer);
  // Leaves the singer as a lost fight would. The same object is used again below, so its hp must
  // go back to the maximum when it is placed.
  fighter->musicBattleCharacter->hp = -2;
  place.DestroyCharacter();
  Step(20);
  EXPECT_FALSE(fighter->Object()->IsActive());
  place.SetCharacter(fighter);
  EXPECT_EQ(place.Fighter().hp, fighter->musicBattleCharacter->maxHp);

  // A blow that comes late was meant for somebody else.
  Battle().listEnemyCharacterSlots[0]->SetCharacter(Battle().listEnemyCharacters[0]);
  Battle().StartRoutine(
      (Battle().*&AnyBattle::AttackRoutine)(Battle().listEnemyCharacterSlots[0], &place, 5, 0));
  Step(30);
  EXPECT_EQ(place.character.Get(), fighter);
}

TEST_F(BattleTest, AWonBattleIsSeenInTheListOfRivals) {
  ASSERT_TRUE(UntilLoop(2));
  // Both are needed: a rival with anybody in reserve isn't beaten, even with nobody left standing.
  Battle().numEnemyCharacterAvailable = 0;
  for (const auto& slot : Battle().listEnemyCharacterSlots) slot->character->musicBattleCharacter->hp = 0;
  ASSERT_TRUE(Until([] { return Battle().gameState == BattleState::GAME_OVER; }));
  EXPECT_TRUE(IsShown("Victory!"));
  EXPECT_FALSE(UiFinder::Control("Leave")) << "a finger may still be on the way to a card";
  // Once the battle is over the music must not start another loop. The wait also gives the Leave
  // button time to appear.
  const int loops = Clock().loopIndex;
  Step(400);
  EXPECT_EQ(Clock().loopIndex, loops);

  Tap("Leave");
  ASSERT_TRUE(IsIn("ModeSelect5"));
  Step(30);
  EXPECT_TRUE(IsShown("The Codfather"));
  // A won battle is stored as a rating of its song, under normal difficulty and free play.
  EXPECT_GT(SaveStore::GetRating(Level().GetCurrentSong()->id, DifficultyMode::normal, GameMode::FreePlay),
            0);
  Tap("TopBar/Back");
  EXPECT_TRUE(IsShown("Harbour fair"));
}

TEST_F(BattleTest, OtherModesDontListBattles) {
  for (const GameMode mode : {GameMode::StoryMode, GameMode::FreePlayNoteUp, GameMode::TwoVesker,
                              GameMode::FreePlayShottingGame, GameMode::FreePlayLandscape}) {
    // The listed songs depend on the mode, so it is set before the search.
    Level().SetGameMode(mode);
    EXPECT_FALSE(SongLists::Find(Level().listSong, "nightbattle")) << NameOf(mode);
  }
}
