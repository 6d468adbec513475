#include "engine/assets/Resources.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"

namespace {

class AssetFolder : public ContentSource {
 public:
  bool Read(const std::string& file, std::string& bytes) const override {
    std::ifstream in(Name() + file, std::ios::binary);
    if (!in || !Has(file)) return false;
    bytes.assign(std::istreambuf_iterator<char>(in), {});
    return true;
  }
  bool Has(const std::string& file) const override {
    std::error_code error;
    return file.find("..") == std::string::npos && std::filesystem::is_regular_file(Name() + file, error);
  }
  std::string Name() const override { return Engine::Settings().assets + "/"; }
};

struct Waiting {
  std::string path;
  std::shared_ptr<ResourceLoad> load;
};
std::vector<Waiting> waiting;

OnStage loadWaiting(Stage::Input, [] {
  for (const Waiting& one : std::exchange(waiting, {})) {
    one.load->result = Resources::Library().LoadAny(one.path);
    one.load->progress = 1;
    one.load->done = true;
  }
});
OnReset reset([] {
  waiting.clear();
  Resources::Library().UnloadAll();
});

}  // namespace

ContentLibrary& Resources::Library() {
  static const AssetFolder folder;
  static auto* library = new ContentLibrary(folder);
  return *library;
}

std::shared_ptr<ResourceLoad> Resources::LoadInBackground(const std::string& path) {
  auto load = std::make_shared<ResourceLoad>();
  waiting.push_back({path, load});
  return load;
}
