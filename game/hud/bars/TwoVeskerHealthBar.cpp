/*
 * Drives the bar of a two-player song from both scores. UpdateBar turns a TwoPlayerRound into the
 * first player's share, hands it to the bar, writes the scores and picks the icons. The icons come
 * from the current map, so they stay as they are while there is none. Start shows zero scores and
 * turns the bar if isSelectPlayer1 is set.
 */
#include "game/hud/bars/TwoVeskerHealthBar.h"

#include "engine/core/Numbers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/play/rules/TwoPlayerRound.h"
#include "game/play/song/GameController.h"
#include "game/stage/maps/MapData.h"

REGISTER(TwoVeskerHealthBar);

void TwoVeskerHealthBar::Start() {
  UpdateHealthText(0, 0);
  if (!LevelController::ins->isSelectPlayer1) return;
  // The first player sits on the other side of the screen.
  const Vec3 angles = Object()->LocalAngles();
  // The bar's x angle is set, but the texts have 180 added to their y angle, so a second run would
  // turn the texts again and not the bar.
  Object()->SetLocalAngles({180, angles.y, angles.z});
  for (const Ref<Text>& text :
       {txtOpponentHealth, txtPlayerHealth, txtOpponentScoreRatio, txtPlayerScoreRatio})
    text->Object()->SetLocalAngles(text->Object()->LocalAngles() + Vec3(0, 180));
}

void TwoVeskerHealthBar::UpdateBar(const TwoPlayerRound& round) {
  const int first = round.firstPlayer.score, second = round.secondPlayer.score;
  // Scores of 30 and 10 give 0.75. Without points the share is one half, which also avoids a
  // division by zero.
  const float share = first + second < 1 ? 0.5f : float(first) / float(first + second);
  ShowShare(share);
  UpdateHealthText(first, second);

  const Ref<MapData> map = GameController::THIS ? GameController::THIS->mapData : nullptr;
  if (!map || !myIcon || !opIcon) return;
  // Keeps the image's width and fits the height to the sprite: width 100 and a picture of 50 by 40
  // give a height of 80.
  const auto show = [](const Ref<Image>& image, const Ref<Character>& character, bool isLosing) {
    if (!character) return;
    image->sprite = isLosing ? character->iconDie : character->icon;
    if (!image->sprite) return;
    const Vec2 picture = image->sprite->Size();
    const float width = image->Area().Size().x;
    image->Area().SetSize({width, width * picture.y / picture.x});
  };
  // Both limits are inclusive: at exactly 0.75 the opponent already has the losing icon.
  show(myIcon, map->myPlayer, share <= 0.25f);
  show(opIcon, map->opPlayer, share >= 0.75f);
}

void TwoVeskerHealthBar::UpdateHealthText(int player, int opponent) {
  txtPlayerHealth->text = std::to_string(player);
  txtOpponentHealth->text = std::to_string(opponent);
}

void TwoVeskerHealthBar::UpdateScoreRatioText(float player, float opponent) {
  txtPlayerScoreRatio->text = Translated("Score") + " x" + ToText(player);
  txtOpponentScoreRatio->text = Translated("Score") + " x" + ToText(opponent);
}
