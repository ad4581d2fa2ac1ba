// Saved<T>: one feature's record in the player's document. The document knows the record's type by name only;
// it comes to life through the feature's REGISTER_TYPE(T).
//
//   Saved<MazeSaveData> mazeSaveData;      // in StorageData
//   storage.mazeSaveData->lastIndex        // where the feature's own header is included; const as the document is
//
// While no feature of this build has registered the type, there is no record (false): its text is kept as it
// was read and written back unchanged. An owned record is always there; a stored null stands for a new one, and a
// value that can't be read costs only itself.
#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/base/json.h"
#include "engine/base/record.h"

class SavedRecord {
 public:
  explicit SavedRecord(const TypeInfo* type);
  SavedRecord(const SavedRecord&) = delete;
  SavedRecord& operator=(const SavedRecord&) = delete;
  explicit operator bool() const { return record_ != nullptr; }
  bool HasLostValues() const { return hasLostValues_; }  // some could not be read
  std::string Json() const;                              // as it is saved; empty when there is nothing

 protected:
  static void Describe(TypeInfo& info, std::string_view type);
  void* Checked() const;  // throws when there is no record

  static const TypeInfo* FindType(std::string_view name);

 private:
  friend class SavedRecords;
  void Read(std::string_view json);

  const TypeInfo* type_;
  std::shared_ptr<void> record_;
  std::string unowned_;  // the text of a record that no feature owns
  bool hasLostValues_ = false;
};

template <class T>
class Saved : public SavedRecord {
 public:
  Saved() : SavedRecord(Type()) {}
  const T* operator->() const { return static_cast<const T*>(Checked()); }
  const T& operator*() const { return *static_cast<const T*>(Checked()); }
  T* operator->() { return static_cast<T*>(Checked()); }
  T& operator*() { return *static_cast<T*>(Checked()); }

  static void Describe(TypeInfo& info) { SavedRecord::Describe(info, TypeName<T>()); }

 private:
  static const TypeInfo* Type() {
    static const TypeInfo* const type = FindType(TypeName<T>());
    return type;
  }
};

// SavedRecords: the records that the document doesn't name one by one. A feature has its record by asking for its type,
// whose name is also what it is stored under:
//
//   GameEntry::GetModule<StorageManager>().Edit().features.Of<RainSaveData>().lastIndex = 3;
class SavedRecords {
 public:
  SavedRecords() = default;
  SavedRecords(const SavedRecords&) = delete;
  SavedRecords& operator=(const SavedRecords&) = delete;
  template <class T>
  const T& Of() const {
    return *static_cast<const T*>(Find(TypeName<T>()).Checked());
  }
  template <class T>
  T& Of() {
    return *static_cast<T*>(Find(TypeName<T>()).Checked());
  }
  bool HasLostValues() const;

  static void Describe(TypeInfo& info);

 private:
  SavedRecord& Find(std::string_view type) const;
  mutable std::map<std::string, SavedRecord, std::less<>>
      records_;  // a new one comes when it is first asked for
  bool hasLostValues_ = false;
};

// For templates that keep their data in a record of the document: &StorageData::mazeSaveData, or FeatureRecord<RainSaveData>{}
// for one of `features`.
template <class T>
struct FeatureRecord {};
template <class Document, class Class, class T>
auto& RecordIn(Document& document, T Class::* record) {
  return *(document.*record);
}
template <class Document, class T>
auto& RecordIn(Document& document, FeatureRecord<T>) {
  return document.features.template Of<T>();
}
