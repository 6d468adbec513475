/*
 * Gives a test a scratch directory that is made on construction and deleted with its contents on
 * destruction.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <string>

// A folder that nobody else uses, gone with this.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    // mkdtemp writes the final name over the X's in place, so path_ is the real folder from here
    // on.
    if (!mkdtemp(path_.data())) throw std::runtime_error("can't make " + path_);
  }
  ~TemporaryFolder() {
    std::error_code error;
    // With an error_code it reports failure without throwing a filesystem_error, which would end
    // the program if it left a destructor.
    std::filesystem::remove_all(path_, error);
  }
  // A copy would delete the folder while the other still uses it.
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  const std::string& Path() const { return path_; }

 private:
  std::string path_ = std::filesystem::temp_directory_path() / "tunefray-test-XXXXXX";
};
