#pragma once

#include <string>

// Which intro videos the player has seen, by their address.
class GameIntroStorage {
 public:
  static bool IsIntroSeen(const std::string& url);
  static void SetIntroSeen(const std::string& url);
};
