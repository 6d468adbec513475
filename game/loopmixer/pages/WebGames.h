#pragma once
// Pages of web games: where they are, and what they tell.

#include <string>
#include <vector>

#include "engine/core/Routine.h"
#include "game/catalogue/songs/Html5GameData.h"

namespace WebGames {

// What a list in JSON names, in its order.
std::vector<Html5GameData> Read(const std::string& text);
// Of its page: what ships with the game, or where the download is kept. Empty for one that is neither built
// in nor on the web.
std::string PathOf(const Html5GameData& game);
bool IsAvailable(const Html5GameData& game);  // without a download
// Shows how far it is; false when the player didn't want to wait. Else the page is at its place afterwards,
// unless it can't be had.
Routine<bool> Download(Html5GameData game);
// "tap" of "tunefray://tap?x=1"; empty for other schemes.
std::string ActionOf(const std::string& url);

}  // namespace WebGames
