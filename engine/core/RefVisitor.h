#pragma once
// Finds what fields refer to, however deep in lists, records and events: component.Fields(visitor).

#include "engine/core/Fields.h"

class RefVisitor : public FieldVisitor {
 public:
  virtual void Visit(AnyRef& ref) = 0;
  void Field(const char* name, void* value, const FieldType& type) override;

 protected:
  bool entersShared_ = false;  // also into records that fields hold by std::shared_ptr
};
