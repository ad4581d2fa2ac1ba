#include "game/core/saving/storage_data.h"

#include "engine/base/type_info.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(StorageData)

std::unique_ptr<StorageData> StorageData::FromJson(std::string_view text) {
  try {
    auto document = std::make_unique<StorageData>();
    ReadJson(text, *document);
    return document;
  } catch (const std::exception& error) {
    LogUtil::LogWarning(typeid(StorageData), "FromJson", Format("exception: {0}", error.what()));
    return nullptr;
  }
}

bool StorageData::HasRecordsBegunAnew() const {
  for (const TypeInfo::Field& field : Info().fields)
    if (field.type().kind == TypeInfo::Json &&
        static_cast<const SavedRecord*>(field.In(this))->HasBegunAnew())
      return true;
  return false;
}

StylistProgress::StylistProgress(const StorageData& document) {
  const std::string json = document.stylistXpData.Json();
  if (json.empty()) return;
  const JsonValue record = JsonValue::Parse(json);
  if (const JsonValue* value = record.Find("_level")) level = static_cast<int>(value->NumberOr(0));
  if (const JsonValue* value = record.Find("_xp")) xp = static_cast<std::int64_t>(value->NumberOr(0));
}
