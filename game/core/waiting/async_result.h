// AsyncResult: how a load or another long operation ended. Loaders report failures in it instead of raising
// errors.
//
//   return AsyncResult<std::string>().DoFail(1, "not found");
//   if (result.Status == AsyncResultStatus::Succeeded) Show(result.Content);
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/text.h"

// The higher one wins when results are combined.
ENUM(AsyncResultStatus, int, None = 0, Succeeded = 1, Cancelled = 2, Failed = 3)

struct AsyncResultBase {
  AsyncResultStatus Status = AsyncResultStatus::None;
  int Code = 0;
  std::string Error;

  std::string ToString() const { return Format("Status: {0}, Code: {1}, Error: {2}", Status, Code, Error); }
  void Set(AsyncResultStatus status, int code, std::string error) {
    Status = status;
    Code = code;
    Error = std::move(error);
  }
  // Takes on the worst status, and adds a line for each that has an error.
  void DoCombineErrors(const AsyncResultBase& other) {
    if (Status < other.Status) Status = other.Status;
    if (!other.Error.empty()) Error += Format("[{0}] {1}\n", other.Code, other.Error);
  }
};

template <class T = void>
struct AsyncResult : AsyncResultBase {
  T Content{};

  AsyncResult& DoSucceed(T content) {
    Set(AsyncResultStatus::Succeeded, 0, "");
    Content = std::move(content);
    return *this;
  }
  AsyncResult& DoFail(int code, std::string error) {
    Set(AsyncResultStatus::Failed, code, std::move(error));
    Content = {};
    return *this;
  }
  AsyncResult& DoCancel(std::string error) {
    Set(AsyncResultStatus::Cancelled, -1, std::move(error));
    Content = {};
    return *this;
  }
  AsyncResult& DoResult(const AsyncResultBase& other, T content = {}) {
    Set(other.Status, other.Code, other.Error);
    Content = std::move(content);
    return *this;
  }
  std::string ToString() const { return AsyncResultBase::ToString() + Format(", Content: {0}", Content); }
};

template <>
struct AsyncResult<void> : AsyncResultBase {
  AsyncResult& DoSucceed() {
    Set(AsyncResultStatus::Succeeded, 0, "");
    return *this;
  }
  AsyncResult& DoFail(int code, std::string error) {
    Set(AsyncResultStatus::Failed, code, std::move(error));
    return *this;
  }
  AsyncResult& DoResult(const AsyncResultBase& other) {
    Set(other.Status, other.Code, other.Error);
    return *this;
  }
};
