#pragma once
// A JSON value. Reading is forgiving: a missing member or index is a null value, and null reads as "", 0 and
// false.
//
//   Json song = Json::Parse(text, &error)["song"];
//   float bpm = song["notes"][0]["bpm"].AsFloat();
//   std::string line = Json::Object({{"score", 12}, {"name", "Ann"}}).Print();

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

struct JsonMember;

struct JsonStyle {
  bool indented = false;
  bool ascii = false;          // what lies beyond ASCII as \uXXXX
  bool pointInFloats = false;  // a whole float as 1.0
};

class Json {
 public:
  enum class Kind { Null, Bool, Int, Float, Double, Text, List, Object };

  Json();
  Json(std::nullptr_t) : Json() {}
  template <std::integral T>
  Json(T value) : value_(std::conditional_t<std::is_same_v<T, bool>, bool, int64_t>(value)) {}
  Json(float value);
  Json(double value);
  Json(std::string value);
  Json(std::string_view value);
  Json(const char* value);
  static Json List(std::vector<Json> items = {});
  static Json Object();
  static Json Object(std::vector<JsonMember> members);

  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();

  // Text from anywhere. What is no JSON, or nested deeper than 100, gives null and an error that names line
  // and column; so does a text of more than two million values. Of two members with one name the last counts.
  static Json Parse(std::string_view text, std::string* error = nullptr);
  std::string Print(const JsonStyle& style = {}) const;

  Kind GetKind() const { return Kind(value_.index()); }
  bool IsNull() const { return GetKind() == Kind::Null; }
  bool IsText() const { return GetKind() == Kind::Text; }
  bool IsNumber() const;
  bool IsList() const { return GetKind() == Kind::List; }
  bool IsObject() const { return GetKind() == Kind::Object; }

  // Numbers, flags and texts all read as one another where that makes sense: "12" as 12, 1.5 as "1.5". As
  // a flag, whatever is there is true, but for false, "" and "false".
  std::string AsText() const;
  int AsInt() const;
  int64_t AsLong() const;
  float AsFloat() const;
  double AsDouble() const;
  bool AsBool() const;

  // ---- Lists and objects; anything else is empty ----
  size_t Size() const;
  const Json& operator[](size_t index) const&;
  const Json& operator[](std::string_view name) const&;
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  const Json* Find(std::string_view name) const;
  const std::vector<Json>& Items() const&;
  const std::vector<JsonMember>& Members() const&;
  // Out of a value that ends with the line, as in
  // `for (const Json& note : Json::Parse(text)["notes"].Items())`.
  Json operator[](size_t index) &&;
  Json operator[](std::string_view name) &&;
  std::vector<Json> Items() &&;
  std::vector<JsonMember> Members() &&;

  // ---- Changes; what is no list or object becomes one ----
  Json& Add(Json item);
  // Changes a member in its place, or adds it as the last.
  Json& Set(std::string_view name, Json value);
  void Remove(std::string_view name);
  // To change something deeper down.
  Json* Find(std::string_view name);
  Json* Find(size_t index);

  // 1, 1.0 and "1" all differ.
  bool operator==(const Json& other) const;

 private:
  std::variant<std::monostate, bool, int64_t, float, double, std::string, std::vector<Json>,
               std::vector<JsonMember>>
      value_;
};

struct JsonMember {
  std::string name;
  Json value;

  bool operator==(const JsonMember&) const = default;
};
