#pragma once
// The outside hosts of this deployment, from settings/backend.json. An empty one is not there.

#include <string>

#include "engine/core/Fields.h"

struct BackendSettings {
  struct Tokens {
    std::string clientData, songLeaderboard, supporter;
    FIELDS(clientData, songLeaderboard, supporter)
  };
  struct Callback {
    std::string domain, key, credential, secret;
    FIELDS(domain, key, credential, secret)
  };

  std::string host;  // rankings, backups, banners, support
  Tokens tokens;
  Callback callback;
  std::string backupFiles;
  std::string avatars, country, time, hits;
  std::string webGames;  // the name of a host whose songs are played in the browser
  float patience = 30;   // seconds without a byte from one of them

  FIELDS(host, tokens, callback, backupFiles, avatars, country, time, hits, webGames, patience)
};

// Tests may change what it says; that holds until the game ends.
BackendSettings& Backend();
