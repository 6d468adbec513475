#pragma once
// Where songs are bought, with coins or by watching ads. It tells the player how it went.

#include "game/catalogue/songs/Song.h"

namespace SongShop {

// True also when the player has it already, and then it costs nothing.
bool BuyWithCoins(GameMode mode, const Song& song);
// One more ad was watched for the song; true when it was the last one that it takes. `event` names it in the
// statistics.
bool PayWithAd(GameMode mode, const Song& song, const std::string& event = "FreePlay");

}  // namespace SongShop
