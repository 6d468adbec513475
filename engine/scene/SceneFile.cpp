/*
 * Turns JSON into scene objects with components, for a scene or a single template, and fills the
 * fields of assets. Building takes two passes: the first makes the objects, copies templates into
 * place and notes the JSON of the components; the second, in Finish, reads those notes, so that a
 * reference can lead to an object further down in the file. The notes only point into the parsed
 * JSON, which must outlive Finish. A budget runs along with the first pass and cuts it short when
 * a file asks for too much.
 */
#include "engine/scene/SceneFile.h"

#include <cctype>
#include <map>
#include <set>

#include "engine/assets/Asset.h"
#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/scene/Needs.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/storage/JsonFields.h"

namespace {

constexpr std::string_view kAssets = "assets:";

// Bytes of memory, roughly.
constexpr size_t kPiece = 300;  // an object or a component
// Room for 55,924 pieces: 16 MiB is 16,777,216 bytes, and 55,924 times 300 makes 16,777,200.
constexpr size_t kLargest = 16 << 20;
constexpr uint32_t kMostObjects = 1'000'000;  // everywhere together

// What a reference of this type means when it leads to an object: without a type, or for
// SceneObject, the object itself, else its first component that passes isA, or null.
Referable* AsClass(SceneObject* object, const ClassInfo* type) {
  if (!object || !type || type == &ClassOf<SceneObject>()) return object;
  for (Component* component : object->Components())
    if (type->isA(component)) return component;
  return nullptr;
}

// Builds the objects of one file. References may lead anywhere in it, so all fields are read once every object
// stands.
class Builder {
 public:
  Builder(ContentLibrary& library, std::string file, bool isTemplate)
      : library_(library), file_(std::move(file)), isTemplate_(isTemplate) {}

  void Build(const Json& top) {
    if (!top.IsObject()) return Report("", "no JSON object");
    tops_.push_back(Make(top, nullptr));
  }
  // With all that it builds on. A small file can ask for any size, by templates that hold the next one twice.
  size_t Size() const { return size_; }
  bool IsTooLarge() const { return isTooLarge_; }
  // Books the size as well as asking for it, so call it once for each thing to be made. The first
  // refusal sticks: with 16,777,200 booked, 300 more is refused, and so is 10 afterwards, though
  // that alone would fit.
  bool HasRoomFor(size_t more) {
    isTooLarge_ = isTooLarge_ || size_ + more > kLargest || Referable::CountAll() > kMostObjects;
    if (!isTooLarge_) size_ += more;
    return !isTooLarge_;
  }
  // The objects, with all their fields.
  std::vector<SceneObject*> Finish() {
    for (const Pending& pending : fields_)
      if (pending.component) ReadFields(pending);
    // FindObject needs the tops while fields are read, so they are given away last, and Finish can
    // run only once.
    return std::move(tops_);
  }

 private:
  struct Pending {
    Ref<Component> component;  // may have been taken off again
    const Json* json;
  };

  void Report(const std::string& place, const std::string& problem) {
    Log::Error(file_ + ": " + place + (place.empty() ? "" : ": ") + problem);
  }

  SceneObject* Make(const Json& json, SceneObject* parent) {
    const std::string from = json["from"].AsText();
    SceneObject* object = nullptr;
    if (!from.empty()) {
      const SceneObject* base = library_.LoadTemplate(from);
      // Size is booked only when the template is there. Without room, a bare object stands in for
      // the copy, so that the members below still have something to change.
      if (base && HasRoomFor(library_.SizeOf(from))) object = World::Get().Copy(*base, isTemplate_);
      if (!base) Report(json["name"].AsText(), "no template \"" + from + "\"");
    }
    if (!object) object = World::MakeBare("", isTemplate_);
    madeHere_.insert(object);
    if (parent) {
      // Comes before Change, so that a layer in the JSON wins over the parent's.
      if (from.empty()) object->SetLayer(parent->Layer());
      World::Join(*object, *parent);
    }
    Change(*object, json);
    return object;
  }

  void Change(SceneObject& object, const Json& json) {
    // Comes first, so that reports by Path show the new name, wherever it stands among the
    // members.
    if (json.Has("name")) object.name = json["name"].AsText();
    for (const auto& [name, value] : json.Members()) {
      if (name.empty()) continue;
      if (std::isupper(static_cast<unsigned char>(name[0]))) {
        ChangeComponents(object, name, value);
      } else if (!ChangeOwn(object, name, value)) {
        Report(object.Path(), "unknown member \"" + name + "\"");
      }
    }
  }

  bool ChangeOwn(SceneObject& object, const std::string& name, const Json& value) {
    // What stands in for a missing third number differs: "position": [2, 3] gives (2, 3, 0), but
    // "scale": [2, 3] gives (2, 3, 1), which leaves the depth as it is. A lone "scale": 2 gives
    // (2, 2, 2).
    const auto vector = [&value](float z) {
      return Vec3(value[0].AsFloat(), value[1].AsFloat(), value.Size() > 2 ? value[2].AsFloat() : z);
    };
    if (name == "name" || name == "from") return true;
    if (name == "tag") return object.tag = value.AsText(), true;
    if (name == "layer") return object.SetLayer(Layers::Index(value.AsText())), true;
    if (name == "active") return World::SetBareActive(object, value.AsBool()), true;
    if (name == "position") return object.SetLocalPosition(vector(0)), true;
    if (name == "angles") return object.SetLocalAngles(vector(0)), true;
    if (name == "rotation") return object.SetLocalAngles({0, 0, value.AsFloat()}), true;
    if (name == "shear") return object.SetLocalShear(value.AsFloat()), true;
    if (name == "scale")
      return object.SetLocalScale(value.IsList() ? vector(1) : Vec3(1, 1, 1) * value.AsFloat()), true;
    if (name != "children") return false;
    const auto known = FromTemplate(object);
    for (const Json& child : value.Items()) {
      if (!HasRoomFor(kPiece)) break;
      // A child with "from" is always new. Without it the name decides: a child of the template by
      // that name is changed in place, and any other name makes a new object.
      const auto found = child.Has("from") ? known.end() : known.find(child["name"].AsText());
      found == known.end() ? void(Make(child, &object)) : Change(*found->second, child);
    }
    return true;
  }

  // The children that came with the template, to be changed by naming them.
  std::map<std::string, SceneObject*> FromTemplate(const SceneObject& object) const {
    // Of several with one name, emplace keeps the first. If a list names a template's child twice,
    // madeHere_ keeps the second entry from taking what the first put under it for the template's
    // own.
    std::map<std::string, SceneObject*> known;
    for (SceneObject* child : object.Children())
      if (!child->name.empty() && !madeHere_.contains(child)) known.emplace(child->name, child);
    return known;
  }

  void ChangeComponents(SceneObject& object, const std::string& className, const Json& value) {
    const ClassInfo* type = ClassInfo::Find(className);
    if (!type || !type->makeComponent)
      return Report(object.Path(), "no component is called \"" + className + "\"");
    if (!PackClasses::MayUse(library_, *type))
      return Report(object.Path(), "a pack may not use \"" + className + "\"");
    std::vector<Component*> known;
    for (Component* component : object.Components())
      if (&component->Class() == type) known.push_back(component);
    if (value.IsNull()) {
      for (Component* component : known) DestroyNow(component);
      return;
    }
    // Entries pair up in order with the components already there: with two there and a list of
    // three, the first two are changed and one is added. A single value changes just the first, an
    // empty list nothing.
    const size_t count = value.IsList() ? value.Size() : 1;
    for (size_t i = 0; i < count && HasRoomFor(kPiece); ++i) {
      Component* component = i < known.size() ? known[i] : World::AddBare(object, *type);
      fields_.push_back({component, value.IsList() ? &value[i] : &value});
    }
  }

  void ReadFields(const Pending& pending) {
    Component& component = *pending.component;
    // A copy, because "enabled" is handled here and taken out before FromJson sees the rest.
    Json json = *pending.json;
    if (const Json* enabled = json.Find("enabled")) {
      component.SetEnabled(enabled->AsBool());
      json.Remove("enabled");
    }
    JsonReading reading;
    reading.authored = true;
    reading.ref = [&](const Json& value, const void* type) {
      return Resolve(value, type, *component.Object());
    };
    FromJson(json, component, reading);
    const std::string place = component.Object()->Path() + " (" + component.Class().name + ")";
    for (const std::string& error : reading.errors) Report(place, error);
    CheckCalls(component, place);
  }

  // An asset class takes the path as it is. Otherwise "assets:Lamp" loads "Lamp" from the library,
  // and a path without the prefix goes to FindObject. A tag that belongs to no known class gives
  // an empty reference.
  AnyRef Resolve(const Json& value, const void* tag, const SceneObject& from) {
    const std::string path = value.AsText();
    const ClassInfo* type = tag ? ClassInfo::FindByTag(tag) : nullptr;
    if (tag && !type) return {};
    Referable* found = nullptr;
    if (type && type->isAsset) {
      found = library_.LoadAsset(path, *type);
    } else if (path.starts_with(kAssets)) {
      found = library_.LoadAny(path.substr(kAssets.size()));
      if (auto* object = dynamic_cast<SceneObject*>(found)) found = AsClass(object, type);
    } else {
      found = AsClass(FindObject(path, from), type);
    }
    return found ? found->Self() : AnyRef{};
  }

  // A leading dot starts at the object that holds the reference. Otherwise a template is searched
  // from its one top, while in a scene the first part names the top: "Room/Lamp/Bulb" asks the top
  // "Room" for "Lamp/Bulb". The first top of that name decides, even if it finds nothing.
  SceneObject* FindObject(const std::string& path, const SceneObject& from) {
    if (path.starts_with(".")) return from.Find(path);
    if (isTemplate_) return tops_[0]->Find(path);
    const size_t slash = path.find('/');
    for (SceneObject* top : tops_)
      if (top->name == path.substr(0, slash))
        return slash == std::string::npos ? top : top->Find(path.substr(slash + 1));
    return nullptr;
  }

  // A call that nobody would take is found here, not when the player presses the button.
  void CheckCalls(Component& component, const std::string& place) {
    for (const FieldSlot& field : FieldsOf(component)) {
      if (field.type->kind != FieldKind::Event) continue;
      for (const AuthoredCall& call : static_cast<EventBase*>(field.value)->Authored())
        if (call.target.Object() && !HasOperation(call.target, call.operation))
          Report(place, std::string(field.name) + ": no operation \"" + call.operation + "\"");
    }
  }

  ContentLibrary& library_;
  std::string file_;
  bool isTemplate_;
  std::vector<SceneObject*> tops_;
  std::vector<Pending> fields_;
  std::set<const SceneObject*> madeHere_;
  size_t size_ = 0;
  bool isTooLarge_ = false;
};

const std::string kSceneFolder = "Scenes/";

}  // namespace

bool Scenes::Exists(const std::string& name) {
  return !name.empty() && Resources::Library().Source().Has(kSceneFolder + name + ".json");
}

std::vector<SceneObject*> MakeScene(const std::string& name) {
  ContentLibrary& library = Resources::Library();
  const std::string file = library.Source().Name() + kSceneFolder + name + ".json";
  std::string text, problem;
  library.Source().Read(kSceneFolder + name + ".json", text);
  const Json json = Json::Parse(text, &problem);
  if (!problem.empty()) Log::Error(file + ": " + problem);
  Builder builder(library, file, false);
  for (const Json& top : json["objects"].Items()) builder.Build(top);
  return builder.Finish();
}

SceneObject* MakeTemplate(ContentLibrary& library, const std::string& text, const std::string& file,
                          size_t* size) {
  std::string problem;
  const Json json = Json::Parse(text, &problem);
  if (!json.IsObject()) {
    Log::Error(file + ": " + (problem.empty() ? "no JSON object" : problem));
    return nullptr;
  }
  Builder builder(library, file, true);
  // The text is booked too, so one of more than 16,777,216 bytes is refused even if it holds a
  // single object.
  builder.HasRoomFor(text.size());
  builder.Build(json);
  SceneObject* made = builder.Finish().front();
  if (size) *size = builder.Size();
  // A template from any library but the game's own may lack what its components need, so Needs is
  // told to watch its live copies.
  if (&library != &Resources::Library()) Needs::Distrust(*made);
  if (!builder.IsTooLarge()) return made;
  Log::Error(file + ": too many objects");
  DestroyNow(made);
  return nullptr;
}

void ReadAssetFields(ContentLibrary& library, const Json& json, Asset& asset, const std::string& file) {
  JsonReading reading;
  reading.authored = true;
  // An asset has no objects around it to search, so a reference to an object or a component means
  // a template, with or without "assets:" in front.
  reading.ref = [&library](const Json& value, const void* tag) {
    const ClassInfo* type = ClassInfo::FindByTag(tag);
    const std::string path = value.AsText();
    Referable* found = nullptr;
    if (type && type->isAsset) {
      found = library.LoadAsset(path, *type);
    } else {
      found =
          AsClass(library.LoadTemplate(path.starts_with(kAssets) ? path.substr(kAssets.size()) : path), type);
    }
    return found ? found->Self() : AnyRef{};
  };
  Json fields = json;
  fields.Remove("is");
  FromJson(fields, asset, reading);
  for (const std::string& error : reading.errors) Log::Error(file + ": " + error);
}
