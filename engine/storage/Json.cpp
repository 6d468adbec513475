/*
 * Turns JSON text into a tree of variant values, prints such a tree and gives lenient access to
 * it. Parse lets the nlohmann SAX parser call Builder for each token; Builder keeps a stack of
 * open containers and hands each closed one to the container around it. Print walks the tree
 * recursively through Printer. Reads of a wrong kind or a missing place end in shared empty
 * values, while Add and Set first replace a value of another kind by an empty container.
 */
#include "engine/storage/Json.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/core/Numbers.h"
#include "engine/core/Unicode.h"

namespace {

// Printing, copying and destroying a tree recurse once per level, so for parsed trees this also
// bounds the use of the stack.
constexpr int kDeepest = 100;
constexpr int kMostValues = 2'000'000;  // some 100 MB

// The last of several members with one name counts, in the place of the first.
void DropDoubles(std::vector<JsonMember>& members) {
  // The keys are views into the members' names, so names must stay put while the map is in use;
  // the loop below moves only values.
  std::unordered_map<std::string_view, size_t> places;
  places.reserve(members.size());
  for (size_t i = 0; i < members.size(); ++i) places.try_emplace(members[i].name, i);
  if (places.size() == members.size()) return;
  std::vector<bool> isDouble(members.size());
  // For a:1, b:2, a:3 the map holds a at 0 and b at 1. Index 2 moves its 3 to place 0 and is
  // marked, which leaves a:3, b:2. With more doubles each later one overwrites the one before.
  for (size_t i = 0; i < members.size(); ++i) {
    const size_t place = places[members[i].name];
    if (place == i) continue;
    members[place].value = std::move(members[i].value);
    isDouble[i] = true;
  }
  std::vector<JsonMember> kept;
  for (size_t i = 0; i < members.size(); ++i)
    if (!isDouble[i]) kept.push_back(std::move(members[i]));
  members = std::move(kept);
}

// Builds the value from what the parser finds.
class Builder : public nlohmann::json::json_sax_t {
 public:
  // Counts only if the parser reports success: text after a complete value fails when this is
  // already set.
  Json result;
  std::string error;
  bool tooDeep = false;

  bool null() override { return Put({}); }
  bool boolean(bool value) override { return Put(value); }
  bool number_integer(number_integer_t value) override { return Put(int64_t(value)); }
  // The library reports whole numbers without a minus here. Those above INT64_MAX become doubles
  // and may lose their last digits.
  bool number_unsigned(number_unsigned_t value) override {
    return value <= uint64_t(INT64_MAX) ? Put(int64_t(value)) : Put(double(value));
  }
  // Parsed fractions are thus of kind Double, so a Float that went through text no longer equals
  // the original value.
  bool number_float(number_float_t value, const string_t&) override { return Put(double(value)); }
  bool string(string_t& value) override { return Put(std::move(value)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(true); }
  bool start_array(size_t) override { return Open(false); }
  bool key(string_t& name) override {
    // The null holds the place until Put fills it. If the value is a container, this member is
    // again the last one of the innermost container when that closes.
    open_.back().members.push_back({std::move(name), {}});
    return true;
  }
  bool end_object() override {
    DropDoubles(open_.back().members);
    // The argument is built before Close runs, so the members are moved out before their container
    // is popped.
    return Close(Json::Object(std::move(open_.back().members)));
  }
  bool end_array() override { return Close(Json::List(std::move(open_.back().items))); }
  bool parse_error(size_t, const std::string&, const nlohmann::json::exception& problem) override {
    // Ahead of the message stands what the library calls the problem.
    error = problem.what();
    if (const size_t end = error.find("] "); end != error.npos) error.erase(0, end + 2);
    return false;
  }

 private:
  struct Container {
    bool isObject;
    std::vector<JsonMember> members;
    std::vector<Json> items;
  };

  // Takes scalars and closed containers alike, so [1,2] counts as three values. Returning false
  // stops the parser.
  bool Put(Json value) {
    if (++count_ > kMostValues) error = "too many values";
    if (count_ > kMostValues) return false;
    if (open_.empty()) {
      result = std::move(value);
    } else if (open_.back().isObject) {
      open_.back().members.back().value = std::move(value);
    } else {
      open_.back().items.push_back(std::move(value));
    }
    return true;
  }
  bool Open(bool isObject) {
    // With 100 containers open, the next bracket is refused. The parser then stops without calling
    // parse_error, so Parse writes the message itself.
    tooDeep = open_.size() >= kDeepest;
    if (!tooDeep) open_.push_back({isObject, {}, {}});
    return !tooDeep;
  }
  bool Close(Json whole) {
    // Pop first: Put must find the surrounding container at the back, or none for the outermost
    // value.
    open_.pop_back();
    return Put(std::move(whole));
  }

  // The innermost container is at the back. Only one of its two vectors is filled, as isObject
  // tells.
  std::vector<Container> open_;
  int count_ = 0;
};

// Where the brackets first stand deeper than allowed.
std::string PlaceOfDepth(std::string_view text) {
  int line = 1, column = 0, depth = 0;
  bool inText = false;
  for (size_t i = 0; i < text.size(); ++i) {
    ++column;
    if (text[i] == '\n') ++line, column = 0;
    if (inText) {
      if (text[i] == '\\') ++i, ++column;
      if (text[i] == '"') inText = false;
    } else if (text[i] == '"') {
      inText = true;
    } else if (text[i] == '[' || text[i] == '{') {
      if (++depth > kDeepest) break;
    } else if (text[i] == ']' || text[i] == '}') {
      --depth;
    }
  }
  return "line " + std::to_string(line) + ", column " + std::to_string(column);
}

class Printer {
 public:
  explicit Printer(const JsonStyle& style) : style_(style) {}

  std::string text;

  void Print(const Json& json) {
    switch (json.GetKind()) {
      case Json::Kind::Null: text += "null"; break;
      case Json::Kind::Bool: text += json.AsBool() ? "true" : "false"; break;
      case Json::Kind::Int: text += std::to_string(json.AsLong()); break;
      case Json::Kind::Float:
      case Json::Kind::Double: PrintFloat(json); break;
      case Json::Kind::Text: PrintText(json.AsText()); break;
      case Json::Kind::List:
        PrintAll('[', json.Items(), ']', [this](const Json& item) { Print(item); });
        break;
      case Json::Kind::Object:
        PrintAll('{', json.Members(), '}', [this](const JsonMember& member) {
          PrintText(member.name);
          text += style_.indented ? ": " : ":";
          Print(member.value);
        });
        break;
    }
  }

 private:
  void PrintFloat(const Json& json) {
    if (!std::isfinite(json.AsDouble())) {
      text += "null";  // JSON has no word for it
      return;
    }
    // AsText converts a Float without widening it. As a double, 0.1f is 0.10000000149..., and
    // those digits would show.
    const std::string number = json.AsText();
    text += number;
    // Without a point, a whole float could parse back as an Int, a difference that equality and
    // event arguments in JsonFields.cpp notice.
    if (style_.pointInFloats && number.find_first_of(".E") == number.npos) text += ".0";
  }

  void PrintText(const std::string& value) {
    // With the replace handler, bytes that are not valid UTF-8 become U+FFFD; by default the
    // library would throw.
    text += nlohmann::json(value).dump(-1, ' ', style_.ascii, nlohmann::json::error_handler_t::replace);
  }

  template <class List, class PrintOne>
  void PrintAll(char open, const List& list, char close, PrintOne printOne) {
    text += open;
    ++depth_;
    bool isFirst = true;
    for (const auto& item : list) {
      if (!isFirst) text += ',';
      isFirst = false;
      NewLine();
      printOne(item);
    }
    // Lowered before the last line break, so the closing bracket lines up with the line that
    // opened it. An empty container stays on one line, as [].
    --depth_;
    if (!isFirst) NewLine();
    text += close;
  }

  void NewLine() {
    if (style_.indented) text.append("\n").append(depth_ * 2, ' ');
  }

  const JsonStyle& style_;
  int depth_ = 0;
};

// operator[] returns references to this, so it has to outlive its callers and must not be changed.
const Json kNull;

}  // namespace

// These members are defined here because JsonMember is incomplete inside class Json, and a vector
// of it can't be copied or destroyed until it is complete.
Json::Json() = default;
Json::Json(float value) : value_(value) {}
Json::Json(double value) : value_(value) {}
Json::Json(std::string value) : value_(std::move(value)) {}
Json::Json(std::string_view value) : value_(std::string(value)) {}
// Without this overload a literal would fit std::string and std::string_view equally well. The
// pointer must not be null.
Json::Json(const char* value) : value_(std::string(value)) {}
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;
bool Json::operator==(const Json& other) const = default;

Json Json::List(std::vector<Json> items) {
  Json json;
  json.value_ = std::move(items);
  return json;
}

Json Json::Object() { return Object({}); }
// Doubled names are kept here, unlike in Parse; Find then gives the first.
Json Json::Object(std::vector<JsonMember> members) {
  Json json;
  json.value_ = std::move(members);
  return json;
}

Json Json::Parse(std::string_view text, std::string* error) {
  Builder builder;
  const bool isGood = nlohmann::json::sax_parse(text, &builder);
  if (builder.tooDeep) builder.error = "nested too deep at " + PlaceOfDepth(text);
  // Success writes an empty text, so a message from an earlier call doesn't linger.
  if (error) *error = builder.error;
  return isGood ? std::move(builder.result) : Json();
}

std::string Json::Print(const JsonStyle& style) const {
  Printer printer(style);
  printer.Print(*this);
  // A member of a local is not moved on return by itself; without the move the text would be
  // copied.
  return std::move(printer.text);
}

bool Json::IsNumber() const {
  return GetKind() == Kind::Int || GetKind() == Kind::Float || GetKind() == Kind::Double;
}

std::string Json::AsText() const {
  switch (GetKind()) {
    case Kind::Bool: return std::get<bool>(value_) ? "true" : "false";
    case Kind::Int: return std::to_string(std::get<int64_t>(value_));
    case Kind::Float: return ToText(std::get<float>(value_));
    case Kind::Double: return ToText(std::get<double>(value_));
    case Kind::Text: return std::get<std::string>(value_);
    default: return {};
  }
}

double Json::AsDouble() const {
  switch (GetKind()) {
    case Kind::Bool: return std::get<bool>(value_);
    case Kind::Int: return double(std::get<int64_t>(value_));
    case Kind::Float: return std::get<float>(value_);
    case Kind::Double: return std::get<double>(value_);
    case Kind::Text: return ParseDouble(std::get<std::string>(value_)).value_or(0);
    default: return 0;
  }
}

int64_t Json::AsLong() const {
  // An Int skips the way through double, which is exact only up to 2^53.
  const auto* whole = std::get_if<int64_t>(&value_);
  return whole ? *whole : TruncToLong(AsDouble());
}

// Clamped before the cast: 3000000000 gives 2147483647, where the bare cast would wrap to
// -1294967296.
int Json::AsInt() const { return int(std::clamp<int64_t>(AsLong(), INT32_MIN, INT32_MAX)); }
float Json::AsFloat() const { return float(AsDouble()); }

bool Json::AsBool() const {
  if (auto* flag = std::get_if<bool>(&value_)) return *flag;
  if (auto* text = std::get_if<std::string>(&value_)) return !text->empty() && ToLower(*text) != "false";
  // Numbers count as true here, even 0, and so do empty lists and objects.
  return !IsNull();
}

size_t Json::Size() const { return IsObject() ? Members().size() : Items().size(); }

const std::vector<Json>& Json::Items() const& {
  // Static, so that the returned reference stays valid after the call.
  static const std::vector<Json> none;
  auto* items = std::get_if<std::vector<Json>>(&value_);
  return items ? *items : none;
}

const std::vector<JsonMember>& Json::Members() const& {
  static const std::vector<JsonMember> none;
  auto* members = std::get_if<std::vector<JsonMember>>(&value_);
  return members ? *members : none;
}

const Json* Json::Find(std::string_view name) const {
  for (const JsonMember& member : Members())
    if (member.name == name) return &member.value;
  return nullptr;
}

// as_const picks the const overload; without it this would call itself. The cast is sound because
// this object is not const.
Json* Json::Find(std::string_view name) { return const_cast<Json*>(std::as_const(*this).Find(name)); }

Json* Json::Find(size_t index) {
  // Items() is empty for anything but a list, so passing the bounds check also means std::get
  // can't throw.
  return index < Items().size() ? &std::get<std::vector<Json>>(value_)[index] : nullptr;
}

const Json& Json::operator[](std::string_view name) const& {
  const Json* found = Find(name);
  return found ? *found : kNull;
}

const Json& Json::operator[](size_t index) const& { return index < Items().size() ? Items()[index] : kNull; }

Json Json::operator[](std::string_view name) && {
  // The value is about to end, so the member is moved out; a reference into it would dangle.
  Json* found = Find(name);
  return found ? std::move(*found) : Json();
}

Json Json::operator[](size_t index) && {
  Json* found = Find(index);
  return found ? std::move(*found) : Json();
}

std::vector<Json> Json::Items() && {
  auto* items = std::get_if<std::vector<Json>>(&value_);
  return items ? std::move(*items) : std::vector<Json>();
}

std::vector<JsonMember> Json::Members() && {
  auto* members = std::get_if<std::vector<JsonMember>>(&value_);
  return members ? std::move(*members) : std::vector<JsonMember>();
}

Json& Json::Add(Json item) {
  // Whatever other value stood here is lost. The returned reference holds until the list next
  // grows or changes.
  if (!IsList()) *this = List();
  return std::get<std::vector<Json>>(value_).emplace_back(std::move(item));
}

Json& Json::Set(std::string_view name, Json value) {
  if (!IsObject()) *this = Object();
  // Assigning in place keeps the member's position, and with it the order of printing.
  if (Json* found = Find(name)) return *found = std::move(value);
  return std::get<std::vector<JsonMember>>(value_).emplace_back(std::string(name), std::move(value)).value;
}

void Json::Remove(std::string_view name) {
  if (auto* members = std::get_if<std::vector<JsonMember>>(&value_))
    std::erase_if(*members, [name](const JsonMember& member) { return member.name == name; });
}
