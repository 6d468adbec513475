#include "engine/core/Fields.h"

#include <strings.h>

#include <charconv>
#include <cstring>

#include "engine/core/Event.h"
#include "engine/core/Trim.h"

namespace {

// Calls `use` with each part between commas.
template <class Use>
void Split(std::string_view list, Use use) {
  while (!list.empty()) {
    const size_t comma = list.find(',');
    if (auto part = Trim(list.substr(0, comma)); !part.empty()) use(part);
    if (comma == std::string_view::npos) return;
    list.remove_prefix(comma + 1);
  }
}

}  // namespace

EnumNames::EnumNames(const char* definition) {
  int next = 0;
  Split(definition, [&](std::string_view member) {
    const size_t equals = member.find('=');
    if (equals != std::string_view::npos) {
      const std::string_view value = Trim(member.substr(equals + 1));
      std::from_chars(value.data(), value.data() + value.size(), next);
    }
    members_.emplace_back(Trim(member.substr(0, equals)), next++);
  });
}

std::string_view EnumNames::Name(int value) const {
  for (const auto& [name, number] : members_)
    if (number == value) return name;
  return {};
}

const int* EnumNames::Value(std::string_view name, bool ignoreCase) const {
  for (const auto& [member, number] : members_) {
    if (member.size() != name.size()) continue;
    if (ignoreCase ? strncasecmp(member.data(), name.data(), name.size()) == 0 : member == name)
      return &number;
  }
  return nullptr;
}

namespace detail {

FieldNames::FieldNames(const char* list) {
  Split(list, [this](std::string_view name) { names_.emplace_back(name); });
}

void CopyEvent(void* to, const void* from) {
  *static_cast<EventBase*>(to) = *static_cast<const EventBase*>(from);
}

}  // namespace detail

void CopyMatchingFields(const std::vector<FieldSlot>& from, const std::vector<FieldSlot>& to) {
  for (const FieldSlot& target : to)
    for (const FieldSlot& source : from)
      if (source.type == target.type && std::strcmp(source.name, target.name) == 0) {
        target.type->copy(target.value, source.value);
        break;
      }
}
