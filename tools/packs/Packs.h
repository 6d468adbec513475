#pragma once

#include <string>

// Fills a folder with all that a web server needs to hand out what is in packs/: each folder there as a pack,
// and catalogues that list them after what ships with the game. `url` is where the folder will be found.
// False, with the reason in the log, when something in them is wrong or can't be written.
bool MakePacks(const std::string& folder, const std::string& url, const std::string& packs = "packs");
