/*
 * Reads and writes the records of features by their type's name. A record whose type is registered
 * is built by that type and filled from JSON; for another, only the text is held and handed back.
 * SavedRecords does the same for a whole map, going through a Dict of raw texts in both
 * directions.
 */
#include "game/core/saving/saved_record.h"

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"

SavedRecord::SavedRecord(const TypeInfo* type) : type_(type) {
  if (type) record_ = type->create();
}

std::string SavedRecord::Json() const {
  if (!record_) return unowned_;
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
  // A type that can't create an object is treated like an unknown one.
  return type && type->create ? type : nullptr;
}

void SavedRecord::Read(std::string_view json) {
  if (!type_) {
    unowned_ = json;
    return;
  }
  if (json != "null") {
    try {
      // A loss from an earlier read stays noted.
      hasLostValues_ |= !ReadSavedJson(json, record_.get(), *type_);
      return;
    } catch (const JsonError& error) {
      LogWarning("The saved record {0} begins anew: {1}", type_->name, error.what());
      hasLostValues_ = true;
    }
  }
  // Reached for a stored null and after an error; the new object replaces one that may be half
  // filled.
  record_ = type_->create();
}

void SavedRecord::Describe(TypeInfo& info, std::string_view type) {
  info.kind = TypeInfo::Json;
  info.name = PointedName(type);
  // Reports success even for a record that began anew, so the rest of the document is still read;
  // the loss shows in HasLostValues.
  info.parse = [](void* place, std::string_view json) {
    static_cast<SavedRecord*>(place)->Read(json);
    return true;
  };
  info.print = [](const void* place) { return static_cast<const SavedRecord*>(place)->Json(); };
}

SavedRecord& SavedRecords::Find(std::string_view type) const {
  const auto known = records_.find(type);
  if (known != records_.end()) return known->second;
  // An unknown type gets an entry too, which keeps its text for the next save. Map entries stay in
  // place, so references handed out earlier survive the insertion.
  return records_.try_emplace(std::string(type), SavedRecord::FindType(type)).first->second;
}

bool SavedRecords::HasLostValues() const {
  return hasLostValues_ ||
         std::ranges::any_of(records_, [](const auto& entry) { return entry.second.HasLostValues(); });
}

void SavedRecords::Describe(TypeInfo& info) {
  info.kind = TypeInfo::Json;
  info.parse = [](void* place, std::string_view json) {
    auto& records = *static_cast<SavedRecords*>(place);
    records.records_.clear();
    Dict<std::string, JsonText> texts;
    records.hasLostValues_ = !ReadSavedJson(json, &texts, InfoOf<decltype(texts)>());
    // Find makes the entry, with or without an owner, before its text is read into it.
    for (const auto& [type, value] : texts) records.Find(type).Read(value.text);
    return true;
  };
  info.print = [](const void* place) {
    Dict<std::string, JsonText> texts;
    for (const auto& [type, record] : static_cast<const SavedRecords*>(place)->records_)
      texts[type].text = record.Json();
    std::string json;
    WriteJson(json, &texts, InfoOf<decltype(texts)>());
    return json;
  };
}
