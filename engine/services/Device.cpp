/*
 * Gathers the facts about device and game on first use and keeps them until a reset, so changes
 * made through the returned reference last that long. A headless run gets a fixed model and
 * language, but its id still comes from the file. Memory figures are asked of the system anew at
 * each call.
 */
#include "engine/services/Device.h"

#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <optional>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"
#include "engine/core/UniqueId.h"
#include "engine/storage/Files.h"

namespace {

std::optional<DeviceFacts> facts;
OnReset reset([] { facts.reset(); });

std::string LoadId() {
  const std::string path = Files::Home() + "/device-id";
  std::string id = Files::Read(path).value_or("");
  if (!id.empty()) return id;
  id = NewUniqueId();
  // Writes when there is no file or when it can be read but is empty. If reading fails otherwise,
  // the new id serves without being stored.
  if (Files::IsMissing(path) || Files::Read(path)) Files::Write(path, id);  // one that can't be read stays
  return id;
}

std::string ReadModel() {
  std::string model;
  std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
  return model.empty() ? "Linux" : model;
}

std::string ReadLanguage() {
  // The first variable that is set and not empty decides.
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    if (!value || !*value) continue;
    const std::string language = value;  // "de_AT.UTF-8"
    // "de_AT.UTF-8" gives "de", and "C.UTF-8" gives "en"; a name without any of the three signs is
    // kept whole.
    return language[0] == 'C' ? "en" : language.substr(0, language.find_first_of("_.@"));
  }
  return "en";
}

}  // namespace

DeviceFacts& Device() {
  if (facts) return *facts;
  const bool isHeadless = Engine::IsHeadless();
  facts = DeviceFacts{.id = LoadId(),
                      .model = isHeadless ? "Headless" : ReadModel(),
                      .language = isHeadless ? "en" : ReadLanguage(),
                      .packageId = "org.tunefray.game",
                      .version = "1.0.0"};
  return *facts;
}

int64_t MemoryInUse() {
  int64_t total = 0, resident = 0;
  // The file counts in pages: the first number is the whole size, the second the part held in
  // memory.
  std::ifstream("/proc/self/statm") >> total >> resident;
  return resident * sysconf(_SC_PAGESIZE);
}

int64_t MemoryAvailable() { return int64_t(sysconf(_SC_AVPHYS_PAGES)) * sysconf(_SC_PAGESIZE); }
