// Texts and records from files that ship with the game, or from an address.
#pragma once
#include <memory>
#include <string>

#include "engine/base/record.h"
#include "engine/base/task.h"
#include "game/core/log/log_util.h"

namespace StrategicLogicUtil {

Task<std::string> LoadTextAsync(std::string path);  // raises why it can't be read; an error page is no text

// None when it can't be read; the reason is logged.
Task<bool> LoadJsonObjectAsync(LogSource logTarget, std::string path, std::shared_ptr<void> object,
                               const TypeInfo& type);
template <class T>
Task<std::shared_ptr<T>> LoadJsonObjectAsync(LogSource logTarget, std::string path) {
  const auto object = std::make_shared<T>();
  const bool isRead = co_await LoadJsonObjectAsync(logTarget, path, object, T::Info());
  co_return isRead ? object : nullptr;
}

}  // namespace StrategicLogicUtil
