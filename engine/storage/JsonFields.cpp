/*
 * Writes objects as JSON and reads them back through the visitor calls that list their fields.
 * Writer gathers a member for each Field call; Reader looks the field up by name in the current
 * JSON object. Write and Read switch on the same FieldKind and cast the void pointer accordingly,
 * so their cases must agree on the type behind it. Nested records and objects re-enter WriteFields
 * or ReadFields, which set the outer object's state aside and restore it. A problem doesn't end
 * the reading: it is noted with its path, and the remaining fields are still read.
 */
#include "engine/storage/JsonFields.h"

#include <algorithm>
#include <utility>

#include "engine/assets/Asset.h"
#include "engine/core/Class.h"
#include "engine/core/ColorText.h"
#include "engine/core/Event.h"
#include "engine/core/Numbers.h"

namespace {

using RefWriter = std::function<Json(AnyRef)>;

// ---- Writing -----------------------------------------------------------------------------------------

class Writer : public FieldVisitor {
 public:
  explicit Writer(const RefWriter& ref) : ref_(ref) {}

  Json result = Json::Object();

  void Field(const char* name, void* value, const FieldType& type) override {
    // Reader leaves a field alone when its member is missing, so leaving one out differs from
    // writing null.
    if (type.kind == FieldKind::Optional && !type.size(value)) return;
    members_.push_back({name, Write(value, type)});
  }

  Json WriteFields(const std::function<void(FieldVisitor&)>& visit, std::vector<JsonMember> first = {}) {
    // `first` plays three parts: it brings the opening members in, keeps the outer object's
    // members during the visit, and after the second swap holds what this visit gathered. Without
    // the swaps a nested record's fields would land among those of its parent.
    std::swap(members_, first);
    visit(*this);
    std::swap(members_, first);
    return Json::Object(std::move(first));
  }

  Json Write(void* value, const FieldType& type) {
    switch (type.kind) {
      case FieldKind::Bool: return *static_cast<bool*>(value);
      case FieldKind::Int:
      // Enumerations are accessed as int, so their storage must have the type int.
      case FieldKind::Enum: return *static_cast<int*>(value);
      case FieldKind::Long: return *static_cast<int64_t*>(value);
      case FieldKind::Float: return *static_cast<float*>(value);
      case FieldKind::Double: return *static_cast<double*>(value);
      case FieldKind::Text: return *static_cast<std::string*>(value);
      case FieldKind::Vec2: return Numbers<2>(value);
      case FieldKind::Vec3: return Numbers<3>(value);
      case FieldKind::Color:
      case FieldKind::Rect: return Numbers<4>(value);
      case FieldKind::Ref: return WriteRef(*static_cast<AnyRef*>(value));
      case FieldKind::Event: return WriteEvent(*static_cast<EventBase*>(value));
      // Field has already skipped empty optionals of an object. In a list the null is needed, or
      // later items would move up.
      case FieldKind::Optional: return type.size(value) ? Write(type.at(value, 0), *type.element) : Json();
      case FieldKind::Record: return WriteFields([&](FieldVisitor& visitor) { type.fields(value, visitor); });
      case FieldKind::Object: return WriteObject(type.object(value));
      case FieldKind::List: {
        std::vector<Json> items;
        for (size_t i = 0, size = type.size(value); i < size; ++i)
          items.push_back(Write(type.at(value, i), *type.element));
        return Json::List(std::move(items));
      }
      case FieldKind::Map: {
        std::vector<JsonMember> members;
        for (size_t i = 0, size = type.size(value); i < size; ++i)
          members.push_back({type.key(value, i), Write(type.at(value, i), *type.element)});
        return Json::Object(std::move(members));
      }
    }
    return {};
  }

 private:
  template <int N>
  static Json Numbers(const void* value) {
    // Relies on the value starting with N floats that lie directly one after another.
    const auto* first = static_cast<const float*>(value);
    return Json::List(std::vector<Json>(first, first + N));
  }

  Json WriteRef(AnyRef ref) {
    if (!ref.Object()) return {};
    // When a writer for references is given, it decides for assets too. Without one, assets give
    // their path and everything else gives null.
    if (ref_) return ref_(ref);
    const auto* asset = dynamic_cast<const Asset*>(ref.Object());
    return asset ? Json(asset->path) : Json();
  }

  Json WriteEvent(const EventBase& event) {
    std::vector<Json> calls;
    for (const AuthoredCall& call : event.Authored()) {
      Json line = Json::List({WriteRef(call.target), call.operation});
      // Goes first because a call that passes on the event's own value has no use for a stored
      // argument.
      if (call.passOn) {
        line.Add("$");
      } else if (auto* ref = std::get_if<AnyRef>(&call.argument)) {
        // The key tells ReadArgument which type to look up: \"asset\" asks for an Asset, \"ref\"
        // for any class. An empty reference becomes {\"ref\": null}, which reads back as none.
        const bool isAsset = dynamic_cast<const Asset*>(ref->Object());
        line.Add(Json::Object({{isAsset ? "asset" : "ref", WriteRef(*ref)}}));
      } else if (auto* text = std::get_if<std::string>(&call.argument)) {
        line.Add(*text);
      } else if (auto* whole = std::get_if<int>(&call.argument)) {
        line.Add(*whole);
      } else if (auto* number = std::get_if<float>(&call.argument)) {
        line.Add(*number);
      } else if (auto* flag = std::get_if<bool>(&call.argument)) {
        line.Add(*flag);
      }
      // With no argument of these types the line keeps two entries, which ReadEvent accepts.
      calls.push_back(std::move(line));
    }
    return Json::List(std::move(calls));
  }

  Json WriteObject(DataObject* object) {
    if (!object) return {};
    const ClassInfo* type = ClassInfo::Of(*object);
    // \"is\" goes in as an opening member and so stands ahead of the fields.
    return WriteFields([&](FieldVisitor& visitor) { object->Fields(visitor); },
                       {{"is", type ? type->name : std::string()}});
  }

  // Only a reference: the function must outlive the Writer, which lasts for a single call of the
  // functions at the end.
  const RefWriter& ref_;
  std::vector<JsonMember> members_;
};

// ---- Reading -----------------------------------------------------------------------------------------

const char* KindText(const Json& json) {
  switch (json.GetKind()) {
    case Json::Kind::Null: return "null";
    case Json::Kind::Bool: return "true or false";
    case Json::Kind::Text: return "a text";
    case Json::Kind::List: return "a list";
    case Json::Kind::Object: return "an object";
    default: return "a number";
  }
}

class Reader : public FieldVisitor {
 public:
  explicit Reader(JsonReading& reading) : reading_(reading) {}

  void ReadFields(const Json& json, const std::function<void(FieldVisitor&)>& visit) {
    if (!json.IsObject()) return Wrong(json, "an object");
    // Field has no parameter for the JSON it reads from, so from_ carries it. The outer object and
    // its known names return after the visit, since the outer visit goes on with its next field.
    const Json* outer = std::exchange(from_, &json);
    std::vector<std::string_view> outerKnown;
    std::swap(known_, outerKnown);
    visit(*this);
    // Must come before the swap, while known_ still holds the names of this object.
    if (reading_.authored) ReportUnknown(json);
    std::swap(known_, outerKnown);
    from_ = outer;
  }

  void Field(const char* name, void* value, const FieldType& type) override {
    // Noted whether or not the JSON has the member: known_ lists what the object offers, not what
    // was found.
    if (reading_.authored) known_.push_back(name);
    if (const Json* json = from_->Find(name)) At("." + std::string(name), [&] { Read(*json, value, type); });
  }

  void Read(const Json& json, void* value, const FieldType& type) {
    switch (type.kind) {
      case FieldKind::Bool: return ReadBool(json, *static_cast<bool*>(value));
      case FieldKind::Int:
        // On a misfit the old number stays. AsInt clamps to the range of int.
        if (IsNumber(json, true)) *static_cast<int*>(value) = json.AsInt();
        return;
      case FieldKind::Long:
        if (IsNumber(json, true)) *static_cast<int64_t*>(value) = json.AsLong();
        return;
      case FieldKind::Float:
        if (IsNumber(json)) *static_cast<float*>(value) = json.AsFloat();
        return;
      case FieldKind::Double:
        if (IsNumber(json)) *static_cast<double*>(value) = json.AsDouble();
        return;
      case FieldKind::Text: return ReadText(json, *static_cast<std::string*>(value));
      case FieldKind::Enum: return ReadEnum(json, *static_cast<int*>(value), type.names);
      case FieldKind::Vec2: return ReadNumbers(json, value, {"x", "y"});
      case FieldKind::Vec3: return ReadNumbers(json, value, {"x", "y", "z"});
      case FieldKind::Color: return ReadColor(json, *static_cast<Color*>(value));
      case FieldKind::Rect: return ReadNumbers(json, value, {"x", "y", "width", "height"});
      case FieldKind::Ref: *static_cast<AnyRef*>(value) = ReadRef(json, type.tag); return;
      case FieldKind::Event: return ReadEvent(json, *static_cast<EventBase*>(value));
      case FieldKind::List: return ReadList(json, value, type);
      case FieldKind::Map: return ReadMap(json, value, type);
      case FieldKind::Optional:
        // The size comes first: the element must exist before at(0) can point to it. Null empties
        // the optional.
        type.resize(value, !json.IsNull());
        if (!json.IsNull()) Read(json, type.at(value, 0), *type.element);
        return;
      case FieldKind::Record:
        return ReadFields(json, [&](FieldVisitor& visitor) { type.fields(value, visitor); });
      case FieldKind::Object: return ReadObject(json, value, type);
    }
  }

 private:
  template <class Work>
  void At(const std::string& step, Work work) {
    // Cutting back to the old length undoes the step after nested ones have come and gone:
    // \".notes\" grows to \".notes[3].speed\" and shrinks again.
    const size_t length = path_.size();
    path_ += step;
    work();
    path_.resize(length);
  }

  void Report(const std::string& problem) {
    // Steps into members begin with a point, so \".notes[3].speed\" is reported as
    // \"notes[3].speed\". At the top the path is empty and the problem stands alone.
    const std::string path = path_.starts_with('.') ? path_.substr(1) : path_;
    reading_.errors.push_back(path.empty() ? problem : path + ": " + problem);
  }
  void Wrong(const Json& json, const char* wanted) {
    Report(std::string(KindText(json)) + " instead of " + wanted);
  }

  void ReportUnknown(const Json& json) {
    // \"is\" is read by ReadObject and not through Field, so it would otherwise be reported in
    // each object that names its class.
    for (const JsonMember& member : json.Members())
      if (member.name != "is" && std::find(known_.begin(), known_.end(), member.name) == known_.end())
        At("." + member.name, [&] { Report("there is no such field"); });
  }

  bool IsNumber(const Json& json, bool whole = false) {
    bool fits = json.IsNumber();
    // In authored content 12.0 passes as whole, as 12 equals 12.0, but 12.5 fails against 12.
    if (fits && whole && reading_.authored) fits = json.AsDouble() == double(json.AsLong());
    if (!fits && !reading_.authored) {
      if (json.IsNull()) return false;  // a stored null says nothing
      // For stored data true and \"12\" pass, and the caller's AsInt or AsFloat then converts
      // them. A text that ParseDouble can't read is an error.
      fits = json.GetKind() == Json::Kind::Bool || (json.IsText() && ParseDouble(json.AsText()));
    }
    if (!fits) Wrong(json, whole ? "a whole number" : "a number");
    return fits;
  }

  void ReadBool(const Json& json, bool& value) {
    if (json.GetKind() == Json::Kind::Bool) {
      value = json.AsBool();
    } else if (!reading_.authored && json.IsNumber()) {
      // Compared with 0 here because AsBool takes any number for true.
      value = json.AsDouble() != 0;
    } else if (!reading_.authored && json.IsText()) {
      value = json.AsBool();
    } else if (reading_.authored || !json.IsNull()) {
      Wrong(json, "true or false");
    }
  }

  void ReadText(const Json& json, std::string& value) {
    // Authored content must hold a real text; stored data may also hold 1.5 or true, which become
    // \"1.5\" and \"true\".
    if (json.IsList() || json.IsObject() || (reading_.authored && !json.IsText()))
      return Wrong(json, "a text");
    value = json.AsText();
  }

  void ReadEnum(const Json& json, int& value, const EnumNames* names) {
    if (!json.IsText()) {
      // A number is taken as it is, without a check that some name belongs to it.
      if (IsNumber(json, true)) value = json.AsInt();
      return;
    }
    const std::string name = json.AsText();
    // Names are tried first. Only stored data may then fall back to a number in quotes, such as
    // \"2\".
    if (const int* found = names ? names->Value(name) : nullptr) {
      value = *found;
    } else if (const auto number = ParseInt(name); number && !reading_.authored) {
      value = *number;
    } else {
      Report("\"" + name + "\" is none of its names");
    }
  }

  void ReadColor(const Json& json, Color& value) {
    // Read as four floats in the order r, g, b, a, the same layout in which Writer stores a
    // colour.
    if (!json.IsText()) return ReadNumbers(json, &value, {"r", "g", "b", "a"});
    if (const auto color = ParseColor(json.AsText())) {
      value = *color;
    } else {
      Report(json.Print() + " is no colour");
    }
  }

  // A list, or an object with these members, any of which may be missing.
  void ReadNumbers(const Json& json, void* value, std::initializer_list<const char*> names) {
    auto* numbers = static_cast<float*>(value);
    if (!json.IsList() && !json.IsObject()) return Wrong(json, "a list of numbers");
    if (json.Size() > names.size()) return Report("more than " + std::to_string(names.size()) + " numbers");
    size_t i = 0;
    for (const char* name : names) {
      // Past the end of a list, or for a missing name, this is the null value, and that component
      // stays as it was: [5] read into a Vec3 changes only x.
      const Json& number = json.IsList() ? json[i] : json[name];
      if (!number.IsNull() && IsNumber(number)) numbers[i] = number.AsFloat();
      ++i;
    }
  }

  AnyRef ReadRef(const Json& json, const void* type) {
    // Null and \"\" mean no reference on purpose, so they don't count as errors.
    if (json.IsNull() || (json.IsText() && json.AsText().empty())) return {};
    // Without a lookup function, any other reference ends up empty and is reported below.
    const AnyRef found = reading_.ref ? reading_.ref(json, type) : AnyRef{};
    if (!found.Object()) Report("there is no " + json.Print());
    return found;
  }

  // [target, operation, argument]
  void ReadEvent(const Json& json, EventBase& event) {
    if (!json.IsList()) return Wrong(json, "a list of calls");
    // Cleared only once the JSON is known to be a list; a value of the wrong kind leaves the old
    // calls in place.
    event.Authored().clear();
    for (size_t i = 0; i < json.Size(); ++i) {
      At("[" + std::to_string(i) + "]", [&] {
        const Json& line = json[i];
        // An object with two or three members fails here too: indexing it by number gives null,
        // which is no text. A bad call is left out and the next ones are still read.
        if (line.Size() < 2 || line.Size() > 3 || !line[1].IsText())
          return Report("a call is [target, operation, argument]");
        AuthoredCall call;
        call.target = ReadRef(line[0], nullptr);
        call.operation = line[1].AsText();
        // In a line of two entries line[2] is null, which differs from \"$\" and gives an empty
        // argument.
        call.passOn = line[2] == Json("$");
        if (!call.passOn) call.argument = ReadArgument(line[2]);
        event.Authored().push_back(std::move(call));
      });
    }
  }

  Argument ReadArgument(const Json& json) {
    switch (json.GetKind()) {
      case Json::Kind::Null: return {};
      case Json::Kind::Bool: return json.AsBool();
      // The kind in the JSON decides the type of the argument: 3 becomes an int, 3.0 a float.
      case Json::Kind::Int: return json.AsInt();
      case Json::Kind::Text: return json.AsText();
      case Json::Kind::Object:
        if (const Json* asset = json.Find("asset")) return ReadRef(*asset, TypeTag<Asset>());
        return ReadRef(json["ref"], nullptr);
      case Json::Kind::List: Wrong(json, "an argument"); return {};
      default: return json.AsFloat();
    }
  }

  void ReadList(const Json& json, void* value, const FieldType& type) {
    if (json.IsNull() && !reading_.authored) return;
    if (!json.IsList()) return Wrong(json, "a list");
    // Where the size can't be set, authored content must match it exactly. Stored data fills what
    // fits: of five items a list fixed at three takes the first three, and of two items it takes
    // both and leaves its third alone.
    if (!type.resize(value, json.Size()) && reading_.authored)
      return Report(std::to_string(json.Size()) + " items instead of " + std::to_string(type.size(value)));
    for (size_t i = 0, size = std::min(type.size(value), json.Size()); i < size; ++i)
      At("[" + std::to_string(i) + "]", [&] { Read(json[i], type.at(value, i), *type.element); });
  }

  void ReadMap(const Json& json, void* value, const FieldType& type) {
    if (json.IsNull() && !reading_.authored) return;
    if (!json.IsObject()) return Wrong(json, "an object");
    // Emptied first, so keys that the JSON lacks don't survive from before.
    type.resize(value, 0);
    for (const JsonMember& member : json.Members())
      At("." + member.name, [&] { Read(member.value, type.entry(value, member.name), *type.element); });
  }

  void ReadObject(const Json& json, void* value, const FieldType& type) {
    if (json.IsNull()) return type.setObject(value, nullptr);
    if (!json.IsObject()) return Wrong(json, "an object");
    const ClassInfo* wanted = ClassInfo::FindByTag(type.tag);
    // Without \"is\" the class of the field itself is made.
    const ClassInfo* named = json.Has("is") ? ClassInfo::Find(json["is"].AsText()) : wanted;
    const auto object = named && named->makeObject ? named->makeObject() : nullptr;
    // Checked on the finished object, since \"is\" may name any registered class. On failure the
    // field keeps its old object.
    if (!object || !wanted || !wanted->isObject(object.get()))
      return Report("\"is\": " + json["is"].Print() + " names no class that may stand here");
    // Reads into the new object, so members missing here have its initial values and not those of
    // the object it replaces.
    ReadFields(json, [&](FieldVisitor& visitor) { object->Fields(visitor); });
    // Set even if some of its fields were reported; those errors are already in the list.
    type.setObject(value, object);
  }

  JsonReading& reading_;
  const Json* from_ = nullptr;
  // Views of the names passed to Field, which must therefore last until the object's visit is
  // over.
  std::vector<std::string_view> known_;
  std::string path_;
};

}  // namespace

namespace detail {

Json FieldsToJson(const VisitFunction& visit, const RefWriter& ref) { return Writer(ref).WriteFields(visit); }

Json ValueToJson(void* value, const FieldType& type, const RefWriter& ref) {
  return Writer(ref).Write(value, type);
}

void FieldsFromJson(const Json& json, const VisitFunction& visit, JsonReading& reading) {
  // Each call gets its own Reader and so an empty path, while errors add up in the caller's
  // `reading`.
  Reader(reading).ReadFields(json, visit);
}

void ValueFromJson(const Json& json, void* value, const FieldType& type, JsonReading& reading) {
  Reader(reading).Read(json, value, type);
}

}  // namespace detail
