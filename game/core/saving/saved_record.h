// Saved<T>: one feature's record in the player's document. The document knows the record's type by name only;
// it comes to life through the feature's REGISTER_TYPE(T).
//
//   Saved<MazeSaveData> mazeSaveData;      // in StorageData
//   storage.mazeSaveData->lastIndex        // where the feature's own header is included; const as the document is
//
// While no feature of this build has registered the type, there is no record (false): its text is kept as it
// was read and written back unchanged. An owned record is always there; a stored null stands for a new one.
#pragma once
#include <memory>
#include <string>

#include "engine/base/json.h"
#include "engine/base/record.h"

class SavedRecord {
 public:
  explicit operator bool() const { return record_ != nullptr; }
  std::string Json() const;  // as it is saved; empty when there is nothing

 protected:
  explicit SavedRecord(const TypeInfo* type);
  SavedRecord(const SavedRecord&) = delete;
  SavedRecord& operator=(const SavedRecord&) = delete;
  void* Checked() const;  // throws when there is no record

  static const TypeInfo* FindType(std::string_view name);
  static void Describe(TypeInfo& info, const TypeInfo& (*element)());

 private:
  JsonText unowned_;  // must come first: there the JSON reader puts what no feature owns
  const TypeInfo* type_;
  std::shared_ptr<void> record_;
};

template <class T>
class Saved : public SavedRecord {
 public:
  Saved() : SavedRecord(Type()) {}
  const T* operator->() const { return static_cast<const T*>(Checked()); }
  const T& operator*() const { return *static_cast<const T*>(Checked()); }
  T* operator->() { return static_cast<T*>(Checked()); }
  T& operator*() { return *static_cast<T*>(Checked()); }

  static void Describe(TypeInfo& info) {
    SavedRecord::Describe(info, Type() ? +[]() -> const TypeInfo& { return *Type(); } : nullptr);
  }

 private:
  static const TypeInfo* Type() {
    static const TypeInfo* const type = FindType(TypeName<T>());
    return type;
  }
};
