#pragma once

#include <string>

#include "engine/core/Fields.h"

// A loop toy that is a web page, as its list names it.
struct Html5GameData {
  bool isStreamming = false;  // the page ships with the game
  std::string fileUrl;
  std::string bannerUrl;
  std::string bannerText;
  std::string bannerId;
  std::string createdDate;

  FIELDS(isStreamming, fileUrl, bannerUrl, bannerText, bannerId, createdDate)
};
