/*
 * Turns the text of enum definitions and field lists into names, and copies fields between objects
 * by those names. The slots that FieldsOf collects go to CopyMatchingFields, which leaves the
 * copying to each type's own function.
 */
#include "engine/core/Fields.h"

#include <strings.h>

#include <cstring>

#include "engine/core/Event.h"
#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/core/Trim.h"

EnumNames::EnumNames(const char* definition) {
  int next = 0;
  for (const std::string& member : SplitFilled(definition, ",")) {
    const std::vector<std::string> sides = Split(member, "=");
    // A member without a number follows the one before it: "A, B = 5, C" gives 0, 5 and 6.
    if (sides.size() > 1) next = ParseInt(sides[1]).value_or(next);
    members_.emplace_back(Trim(sides[0]), next++);
  }
}

std::string_view EnumNames::Name(int value) const {
  for (const auto& [name, number] : members_)
    if (number == value) return name;
  return {};
}

const int* EnumNames::Value(std::string_view name, bool ignoreCase) const {
  for (const auto& [member, number] : members_) {
    // strncasecmp stops at the given length, so without this check "Story" would match
    // "StoryMode".
    if (member.size() != name.size()) continue;
    if (ignoreCase ? strncasecmp(member.data(), name.data(), name.size()) == 0 : member == name)
      return &number;
  }
  return nullptr;
}

namespace detail {

FieldNames::FieldNames(const char* list) {
  for (const std::string& field : SplitFilled(list, ",")) {
    std::string& name = names_.emplace_back(Trim(field));
    // Without a dot, npos + 1 wraps to 0 and nothing is erased.
    name.erase(0, name.rfind('.') + 1);
    if (name.ends_with('_')) name.pop_back();
  }
}

void CopyEvent(void* to, const void* from) {
  *static_cast<EventBase*>(to) = *static_cast<const EventBase*>(from);
}

}  // namespace detail

// Types compare by address, as FieldTypeOf keeps one FieldType per type.
void CopyMatchingFields(const std::vector<FieldSlot>& from, const std::vector<FieldSlot>& to) {
  for (const FieldSlot& target : to)
    for (const FieldSlot& source : from)
      if (source.type == target.type && std::strcmp(source.name, target.name) == 0) {
        target.type->copy(target.value, source.value);
        break;
      }
}
