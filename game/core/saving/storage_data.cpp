#include "game/core/saving/storage_data.h"

#include "engine/base/dict.h"
#include "engine/base/type_info.h"
#include "game/core/log/log_util.h"
#include "game/core/start/unowned.h"

REGISTER_TYPE(StorageData)

// Slower than as a whole, but a value that doesn't fit costs its own field only.
static void ReadFields(std::string_view text, StorageData& document) {
  Dict<std::string, JsonText> values;
  ReadJson(text, &values, InfoOf<decltype(values)>());
  for (const auto& [name, value] : values) {
    try {
      ReadJson(Format("{{\"{0}\":{1}}}", name, value.text), document);
    } catch (const JsonError& error) {
      if (name == "version") throw;  // nobody could tell what else has to be mended
      LogUtil::LogWarning(typeid(StorageData), "FromJson", Format("{0} keeps its first value", error.what()));
    }
  }
}

std::unique_ptr<StorageData> StorageData::FromJson(std::string_view text) {
  auto document = std::make_unique<StorageData>();
  try {
    ReadJson(text, *document);
    return document;
  } catch (const JsonError&) {
    document = std::make_unique<StorageData>();
    document->hasLostFields_ = true;
  }
  try {
    ReadFields(text, *document);
    return document;
  } catch (const std::exception& error) {
    LogUtil::LogWarning(typeid(StorageData), "FromJson", Format("exception: {0}", error.what()));
    return nullptr;
  }
}

static bool IsRecord(const TypeInfo::Field& field) {
  return field.type().kind == TypeInfo::Json && &field.type() != &InfoOf<SavedRecords>();
}

bool StorageData::HasLostValues() const {
  if (hasLostFields_ || features.HasBegunAnew()) return true;
  for (const TypeInfo::Field& field : Info().fields)
    if (IsRecord(field) && static_cast<const SavedRecord*>(field.In(this))->HasBegunAnew()) return true;
  return false;
}

StylistProgress::StylistProgress(const StorageData& document) {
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
  const StorageData document;
  for (const TypeInfo::Field& field : StorageData::Info().fields)
    if (IsRecord(field) && !*static_cast<const SavedRecord*>(field.In(&document)) &&
        std::ranges::find(onlyKept, field.name) == onlyKept.end())
      names.emplace_back(field.name);
  return names;
}
static const bool isAsked = Registry<Unowned>::Add({"saved records", &WithoutOwner});
