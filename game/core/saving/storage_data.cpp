/*
 * Reads the player's document from text, tells whether something in it was lost, and lists the
 * records that no feature owns. It walks the fields through their type information, so a record
 * added to SAVED_RECORD is covered without a change here.
 */
#include "game/core/saving/storage_data.h"

#include "engine/base/type_info.h"
#include "game/core/log/log_util.h"
#include "game/core/start/unowned.h"

REGISTER_TYPE(StorageData)

std::unique_ptr<StorageData> StorageData::FromJson(std::string_view text) {
  auto document = std::make_unique<StorageData>();
  try {
    document->hasLostFields_ = !ReadSavedJson(text, document.get(), Info());
    // A partly read document is accepted if its version is known: version 4300 with one bad field
    // is returned and marked as having losses, while version 0 with the same field ends in the
    // catch below.
    if (!document->hasLostFields_ || document->version > 0) return document;
    throw JsonError("without a version nobody could tell what has to be mended");
  } catch (const std::exception& error) {
    LogUtil::LogWarning(typeid(StorageData), "FromJson", Format("exception: {0}", error.what()));
    return nullptr;
  }
}

static bool IsRecord(const TypeInfo::Field& field) {
  // SavedRecords is of the Json kind too but no SavedRecord, and the casts below rely on its being
  // left out.
  return field.type().kind == TypeInfo::Json && &field.type() != &InfoOf<SavedRecords>();
}

bool StorageData::HasLostValues() const {
  if (hasLostFields_ || features.HasLostValues()) return true;
  for (const TypeInfo::Field& field : Info().fields)
    if (IsRecord(field) && static_cast<const SavedRecord*>(field.In(this))->HasLostValues()) return true;
  return false;
}

StylistProgress::StylistProgress(const StorageData& document) {
  // Going through the text works even when no feature owns the record; a value that is missing
  // leaves its 0.
  const std::string json = document.stylistXpData.Json();
  if (json.empty()) return;
  const JsonValue record = JsonValue::Parse(json);
  if (const JsonValue* value = record.Find("_level")) level = static_cast<int>(value->NumberOr(0));
  if (const JsonValue* value = record.Find("_xp")) xp = static_cast<std::int64_t>(value->NumberOr(0));
}

// What nothing in this build uses; older games keep something there.
constexpr std::array<std::string_view, 2> onlyKept = {"ftueSaveData", "abTestSaveData"};

static Unowned::Names WithoutOwner() {
  Unowned::Names names;
  // An empty document is enough, since a record's presence depends on its registered type and not
  // on stored text.
  const StorageData document;
  for (const TypeInfo::Field& field : StorageData::Info().fields)
    if (IsRecord(field) && !*static_cast<const SavedRecord*>(field.In(&document)) &&
        std::ranges::find(onlyKept, field.name) == onlyKept.end())
      names.emplace_back(field.name);
  return names;
}
// Handed over as a function: Saved<T> looks its type up just once, so a document built before all
// types are registered would leave records without an owner for the whole run.
static const bool isAsked = Registry<Unowned>::Add({"saved records", &WithoutOwner});
