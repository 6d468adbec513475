/*
 * Walks the fields of an object and hands each reference to Visit, calling itself for containers
 * and letting records call back through Field.
 */
#include "engine/core/RefVisitor.h"

#include "engine/core/Event.h"

void RefVisitor::Field(const char* name, void* value, const FieldType& type) {
  switch (type.kind) {
    case FieldKind::Ref: return Visit(*static_cast<AnyRef*>(value));
    case FieldKind::Event:
      for (AuthoredCall& call : static_cast<EventBase*>(value)->Authored()) {
        Visit(call.target);
        if (auto* ref = std::get_if<AnyRef>(&call.argument)) Visit(*ref);
      }
      return;
    case FieldKind::List:
    case FieldKind::Map:
    case FieldKind::Optional:
      // Relies on the order of FieldKind: kinds before Ref hold no references, so long lists of
      // plain values are skipped whole.
      if (type.element->kind < FieldKind::Ref) return;  // plain values
      for (size_t i = 0, size = type.size(value); i < size; ++i)
        Field(name, type.at(value, i), *type.element);
      return;
    case FieldKind::Record: return type.fields(value, *this);
    case FieldKind::Object:
      // Without entersShared_, shared records are passed over.
      if (DataObject* object = entersShared_ ? type.object(value) : nullptr) object->Fields(*this);
      return;
    default: return;
  }
}
