#include "game/core/saving/saved_record.h"

#include "engine/base/type_info.h"

SavedRecord::SavedRecord(const TypeInfo* type) : type_(type) {
  if (type) record_ = type->create();
}

std::string SavedRecord::Json() const {
  if (!record_) return unowned_.text;
  std::string text;
  WriteJson(text, record_.get(), *type_);
  return text;
}

void* SavedRecord::Checked() const {
  if (!record_) throw std::runtime_error("No feature owns this record of the saved document yet.");
  return record_.get();
}

const TypeInfo* SavedRecord::FindType(std::string_view name) {
  const TypeInfo* type = TypeInfo::Find(PointedName(name));
  return type && type->create ? type : nullptr;
}

void SavedRecord::Describe(TypeInfo& info, const TypeInfo& (*element)()) {
  if (!element) {
    info.kind = TypeInfo::Json;
    return;
  }
  info.kind = TypeInfo::Pointer;
  info.element = element;
  info.clear = [](void* place) {
    auto& self = *static_cast<SavedRecord*>(place);
    self.record_ = self.type_->create();
  };
  info.add = [](void* place, std::string_view) { return static_cast<SavedRecord*>(place)->record_.get(); };
  info.each = [](const void* place, void* context, TypeInfo::Visit visit) {
    visit(context, {}, static_cast<const SavedRecord*>(place)->record_.get());
  };
}
