#pragma once
// Content that is loaded by path: sprites, sounds, fonts, texts, and the game's own data assets. One path is
// one shared object while it is loaded; after unloading, every Ref to it reads as none.

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Class.h"
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

// A data asset is a class below this with FIELDS and REGISTER; its file is JSON with the class in "is".
class Asset : public Referable {
 public:
  std::string name;  // last part of the path, without its ending
  std::string path;  // resource path, without its ending; empty for assets made at run time

  virtual void Fields(FieldVisitor&) {}
  virtual bool Act(Action&) { return false; }
  // Called once all fields are read.
  virtual void Loaded() {}
  // The asset called "path#name", where this one holds others: a sprite of a sheet.
  virtual Asset* Inner(std::string_view /*name*/) const { return nullptr; }
  // Called on another thread, before anybody uses it: what would make the first use slow.
  virtual void Decode() {}
  // Frees what can be loaded again from the file when it is next needed: pixels, samples.
  virtual void ReleaseMemory() {}
};

// A text file as it stands: charts, dialogues, tables.
class TextAsset : public Asset {
 public:
  std::string text;
};

// How files become assets of a kind that is no JSON: one static object a kind, in its .cpp.
//   static AssetLoader sprites(ClassOf<Sprite>(), {"svg", "png"}, &LoadSprite);
// The function gets the whole file and returns none, with an error in the log that names the path, when the
// bytes are not what they should be.
struct AssetLoader {
  using Function =
      std::function<Asset*(const std::string& path, std::string_view extension, std::string bytes)>;
  AssetLoader(const ClassInfo& type, std::initializer_list<const char*> extensions, Function load);
};
