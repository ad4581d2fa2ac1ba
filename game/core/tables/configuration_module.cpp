/*
 * Answers a record from those already held, or else finds its file in the settings, reads it
 * through DiskWriter, parses it and keeps it under its id. A failure on the way comes back as a
 * result with a code: NoInfo when no file is known or nothing could be read, ParseError when the
 * parser gave null.
 */
#include "game/core/tables/configuration_module.h"

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(ConfigurationInfo)
REGISTER_TYPE(ConfigurationInfoSettings)

static std::string FileOf(const std::string& id) {
  if (const auto* settings = ConfigurationInfoSettings::SettingsInstance())
    for (const ConfigurationInfo& info : settings->infos)
      if (info.id == id) return GameFolders().readOnly + "/qz/configuration/" + info.fileName;
  return {};
}

static Task<AsyncResult<std::string>> ReadContent(std::string path) {
  // Both callbacks copy this pointer and so share one string: the first fills it, the second moves
  // it into the result.
  const auto content = std::make_shared<std::string>();
  TaskSource<AsyncResult<std::string>> source;
  DiskWriter::Run([=](std::string& error) { return Files::Read(path, *content, &error); },
                  [=](const std::string& error) mutable {
                    AsyncResult<std::string> result;
                    // An empty file counts as not found, even when reading it gave no error.
                    if (error.empty() && !content->empty())
                      result.DoSucceed(std::move(*content));
                    else
                      result.DoFail(int(ConfigurationResultCode::NoInfo), "not found in path: " + path);
                    source.Succeed(std::move(result));
                  });
  return source.Task();
}

static std::shared_ptr<void> ParseJson(const std::string& id, const std::string& content,
                                       const TypeInfo& type) {
  try {
    std::shared_ptr<void> record = type.create();
    ReadJson(content, record.get(), type);
    return record;
  } catch (const std::exception& exception) {
    // The reason is logged here because the caller sees only null, which Load turns into
    // ParseError.
    LogUtil::LogError(typeid(ConfigurationModule), "Parse",
                      Format("parse configuration: {0}, exception: {1}", id, exception.what()));
    return nullptr;
  }
}

void* ConfigurationModule::Get(const std::string& id, const TypeInfo& type) const {
  const Loaded* held = loaded_->Find(id);
  // An id held with another type answers null; Load then reads the file again and replaces the
  // entry.
  return held && held->type == &type ? held->record.get() : nullptr;
}

Task<AsyncResult<void*>> ConfigurationModule::Load(std::string id, const TypeInfo& type, Parser parser) {
  AsyncResult<void*> result;
  if (void* held = Get(id, type)) co_return result.DoSucceed(held);
  const std::string path = FileOf(id);
  if (path.empty())
    co_return result.DoFail(int(ConfigurationResultCode::NoInfo), id + ": no info in settings");
  const auto loaded = loaded_;  // the module may be gone when the file has been read
  const AsyncResult<std::string> content = co_await ReadContent(path);
  if (content.Status != AsyncResultStatus::Succeeded) co_return result.DoResult(content);
  const std::shared_ptr<void> record =
      parser ? parser(content.Content) : ParseJson(id, content.Content, type);
  if (!record) co_return result.DoFail(int(ConfigurationResultCode::ParseError), id + ": parser error");
  (*loaded)[id] = {&type, record};
  // The caller gets a borrowed pointer: the entry in the table owns the record.
  co_return result.DoSucceed(record.get());
}
