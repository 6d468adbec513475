/*
 * Serves the game's own content from the folder named in the settings, through one library made on
 * first use. A reset unloads its content but keeps the library.
 */
#include "engine/assets/Resources.h"

#include <filesystem>
#include <optional>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"
#include "engine/storage/Files.h"

namespace {

class AssetFolder : public ContentSource {
 public:
  bool Read(const std::string& file, std::string& bytes) const override {
    std::optional<std::string> read;
    if (Has(file)) read = Files::Read(Name() + file);
    if (read) bytes = std::move(*read);
    return read.has_value();
  }
  bool Has(const std::string& file) const override {
    std::error_code error;
    // Paths with ".." are refused, since they could lead out of the folder.
    return file.find("..") == std::string::npos && std::filesystem::is_regular_file(Name() + file, error);
  }
  std::string Name() const override { return Engine::Settings().assets + "/"; }
};

OnReset reset([] { Resources::Library().UnloadAll(); });

}  // namespace

ContentLibrary& Resources::Library() {
  static const AssetFolder folder;
  // Not deleted at exit, so its destructor doesn't run among those of other statics.
  static auto* library = new ContentLibrary(folder);
  return *library;
}
