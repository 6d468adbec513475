#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/save/SaveStore.h"

// On a label: the player's coins, whoever changes them. In a game without coins its frame goes, too.
class CoinPurse : public Component {
 public:
  void Start() override {
    Object()->Parent()->SetActive(GameConfig::IS_COIN_SYSTEM_ENABLED >= 1);
    Frame();
  }
  void Frame() override {
    if (const int coins = SaveStore::GetCoins(); coins != shown_) Show(coins);
  }

 private:
  void Show(int coins) {
    shown_ = coins;
    Get<Text>()->text = TextUtil::FormatThousands(coins);
  }

  int shown_ = -1;
};

REGISTER(CoinPurse);
