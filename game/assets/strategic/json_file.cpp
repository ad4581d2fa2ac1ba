/*
 * Reads a text from a file or an address and fills a record from it; LoadTextAsync raises its
 * errors, and LoadJsonObjectAsync turns them into a logged warning and false.
 */
#include "game/assets/strategic/json_file.h"

#include "engine/base/json.h"
#include "engine/device/files.h"
#include "engine/device/web.h"

namespace StrategicLogicUtil {

Task<std::string> LoadTextAsync(std::string path) {
  std::string text, error;
  // Whatever contains "://" is fetched from the web; the rest is a file path.
  if (path.contains("://")) {
    const WebAnswer answer = co_await Web::Get({.address = path});
    if (!answer.succeeded) throw std::runtime_error(answer.error);
    co_return answer.text;
  }
  if (!Files::Read(path, text, &error)) throw std::runtime_error(error);
  co_return text;
}

Task<bool> LoadJsonObjectAsync(LogSource logTarget, std::string path, std::shared_ptr<void> object,
                               const TypeInfo& type) {
  std::string problem;
  try {
    const std::string text = co_await LoadTextAsync(path);
    // An empty text is never parsed, but counts as a failure like an exception does.
    if (!text.empty()) ReadJson(text, object.get(), type);
    if (text.empty()) problem = "empty json";
  } catch (const std::exception& exception) {
    problem = Format("exception: {0}", exception.what());
  }
  if (!problem.empty()) LogUtil::LogWarning(logTarget, "LoadJsonObjectAsync", path + ": " + problem);
  co_return problem.empty();
}

}  // namespace StrategicLogicUtil
