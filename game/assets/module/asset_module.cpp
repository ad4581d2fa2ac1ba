/*
 * Starts the asset store, and downloads and loads assets through it, answering with result records
 * that carry a code and an error text. Downloads and loads take the same path: an empty id is
 * refused, the store starts its operations, WaitForEnd waits for them, the outcome is read, and
 * the progress is completed with the result. An operation that gave its asset leaves here
 * unreleased, inside a handle made by the templates in the header. That handle comes back through
 * UnloadAssetHandle, where the shared reference counts decide when the store gets the operation
 * back.
 */
#include "game/assets/module/asset_module.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/device/web.h"

using AssetModuleUtil::CompleteProgress;
using AssetModuleUtil::UpdateProgress;

// Results hold their code as a plain int, and a scoped enum does not turn into one by itself.
static int Number(AssetResultCode code) { return static_cast<int>(code); }

std::string DownloadAsyncResult::ToString() const {
  return Format("{0}, {1}: {2}", AsyncResult::ToString(), "DownloadedSize", DownloadedSize);
}

// One step of the start: what it raises becomes a failed result.
static Task<AsyncResult<std::vector<std::string>>> HandleInitialize(const ILogTarget* target,
                                                                    std::string errorPrefix,
                                                                    Task<std::vector<std::string>> step) {
  // Every step gives a list of names, even one that has none to give, so that one function serves
  // all three and a single result can pass from step to step.
  AsyncResult<std::vector<std::string>> result;
  try {
    result.DoSucceed(co_await step);
  } catch (const std::exception& exception) {
    result.DoFail(Number(AssetResultCode::OperationFailed),
                  Format("{0}: exception: {1}", errorPrefix, exception.what()));
    // Declared outside the condition so that it still exists while the warning below is logged.
    std::optional<ExpectedLog> expected;
    if (result.Error.find(CONNECTION_ERROR) != std::string::npos)
      expected.emplace();  // many play without a network
    LogUtil::LogWarning(target, "InitializeAsync", result.Error);
  }
  co_return result;
}

Task<AsyncResult<>> AssetModule::InitializeAsync() {
  // A coroutine although it awaits nothing: what Initialize throws then surfaces at the co_await
  // inside HandleInitialize and becomes a failed result. The explicit object parameter puts the
  // lambda itself into the coroutine's frame, so the body does not lean on the local variable.
  const auto open = [](this auto) -> Task<std::vector<std::string>> {
    AssetStore::Initialize();
    co_return {};
  };
  // Takes the names by value, because the coroutine uses them again after its wait.
  const auto update = [](this auto, std::vector<std::string> names) -> Task<std::vector<std::string>> {
    co_await AssetStore::UpdateCatalogues(names);
    co_return names;
  };
  auto result = co_await HandleInitialize(this, "initialize", open());
  // Each step runs only when the one before it succeeded, so the first failure is the one the
  // caller gets.
  if (result.Status == AsyncResultStatus::Succeeded)
    result = co_await HandleInitialize(this, "check catalogs", AssetStore::CheckForCatalogueUpdates());
  // An empty list means that no catalogue has changed; the successful check is then the final
  // answer.
  if (result.Status == AsyncResultStatus::Succeeded && !result.Content.empty())
    result = co_await HandleInitialize(this, "update catalogs", update(result.Content));
  // The names matter only between the steps; the caller's result type has no content.
  co_return AsyncResult<>().DoResult(result);
}

// Casting the pointer gives null for another type, where casting a reference would throw from
// within the error handling.
static AssetResultCode CodeOf(const std::exception& exception) {
  return dynamic_cast<const InvalidAssetKey*>(&exception) ? AssetResultCode::InvalidId
                                                          : AssetResultCode::UnknownStatus;
}

// Logs the error and builds the failed result in one go. Result may be a type derived from
// AsyncResult, such as DownloadAsyncResult, whose own fields then keep their defaults.
template <class Result>
static Result Fail(const ILogTarget* target, std::string_view methodKey, AssetResultCode code,
                   std::string error) {
  LogUtil::LogWarning(target, methodKey, error);
  Result result;
  // The text is moved only now, since the log call above still reads it.
  result.DoFail(Number(code), std::move(error));
  return result;
}

AsyncResult<std::int64_t> AssetModule::GetAssetDownloadSize(const std::string& assetId) {
  using Result = AsyncResult<std::int64_t>;
  // Checked before the store is asked, so that an empty id gets its own code instead of one
  // derived from an exception.
  if (assetId.empty())
    return Fail<Result>(this, "GetAssetDownloadSize", AssetResultCode::EmptyId,
                        ErrorPrefix(assetId) + ": no valid keys");
  try {
    return Result().DoSucceed(AssetStore::DownloadSize(assetId));
  } catch (const std::exception& exception) {
    return Fail<Result>(this, "GetAssetDownloadSize", CodeOf(exception),
                        Format("{0}: exception: {1}", ErrorPrefix(assetId), exception.what()));
  }
}

// An unknown id and an id with nothing missing both give an empty string. A caller who must tell
// them apart can ask GetAssetDownloadSize, which fails for an id that the store refuses.
std::string AssetModule::BundlesOf(const std::string& assetId) {
  try {
    return AssetStore::MissingBundles(assetId);
  } catch (const std::exception&) {
    return {};  // nobody knows it
  }
}

// Looks at the operations once a frame when somebody watches their progress.
static Task<> WaitForEnd(std::vector<AssetOperation> operations, Ref<IAssetProgress> assetProgress) {
  // Without a progress object the loop is skipped and the tasks below are awaited instead, with no
  // polling.
  while (assetProgress) {
    float sum = 0;
    std::size_t ended = 0;
    for (const AssetOperation& operation : operations) {
      const bool hasEnded = operation.Status() != AssetOperationStatus::None;
      ended += hasEnded;
      // An ended operation counts as a full 1 even if it failed. With one of two ended and the
      // other at 0.5, the progress is (1 + 0.5) / 2 = 0.75.
      sum += hasEnded ? 1 : operation.PercentComplete();
    }
    // Stands before the division, so an empty list ends here and never divides by zero. The final
    // value is left to CompleteProgress, which knows the outcome.
    if (ended == operations.size()) co_return;
    UpdateProgress(assetProgress, sum / static_cast<float>(operations.size()));
    co_await Frames(1);
  }
  for (const AssetOperation& operation : operations) co_await operation.Task();
}

Task<DownloadAsyncResult> AssetModule::PreDownloadAssetAsync(std::string assetId,
                                                             Ref<IAssetProgress> assetProgress) {
  constexpr std::string_view methodKey = "PreDownloadAssetAsync";
  const std::string prefix = ErrorPrefix(assetId);
  if (assetId.empty())
    co_return CompleteProgress(
        assetProgress,
        Fail<DownloadAsyncResult>(this, methodKey, AssetResultCode::EmptyId, prefix + ": no valid keys"));
  AssetOperation operation;
  // Shared by both ways out: the catch fills it with a failure, otherwise it stays untouched until
  // the operation has ended.
  DownloadAsyncResult result;
  try {
    operation = AssetStore::Download({assetId});
  } catch (const std::exception& exception) {
    result = Fail<DownloadAsyncResult>(this, methodKey, CodeOf(exception),
                                       Format("{0}: exception: {1}", prefix, exception.what()));
  }
  // The store threw instead of giving an operation, so there is nothing to wait for or to release.
  if (result.Status == AsyncResultStatus::Failed) co_return CompleteProgress(assetProgress, result);
  co_await WaitForEnd({operation}, assetProgress);
  if (operation.Status() == AssetOperationStatus::Succeeded) {
    result.DoSucceed();
    // Read while the operation is still held; it is released further down.
    result.DownloadedSize = operation.DownloadedBytes();
  } else {
    // Filled in directly rather than through Fail, which would log a warning each time; here the
    // log level depends on the error.
    result.DoFail(
        Number(AssetResultCode::OperationFailed),
        Format("{0}: operation failed: {1}, exception: {2}", prefix, operation.Status(), operation.Error()));
    const bool isUsual = operation.Error().contains(CONNECTION_ERROR);  // phones lose their network all day
    if (isUsual)
      LogUtil::LogInfo(this, methodKey, result.Error);
    else
      LogUtil::LogWarning(this, methodKey, result.Error);
  }
  // Done for success and failure alike: a download hands no operation to its caller, so nobody
  // else would release it. Status, error and size must have been read before this.
  AssetStore::Release(operation);
  co_return CompleteProgress(assetProgress, result);
}

// An operation can succeed and still bring no content. Loads count that as nothing found, so
// success alone is not enough to hand it out.
static bool HasContent(const AssetOperation& operation) {
  return operation.Status() == AssetOperationStatus::Succeeded && operation.HasContent();
}

// The part of LoadAssetAsync that does not depend on the object's type. On success the caller
// takes over the operation and must release it, which LoadAssetAsync does by wrapping it in a
// handle; on failure nothing is left to release.
Task<AsyncResult<AssetOperation>> AssetModule::Load(std::string assetId, std::string errorPrefix,
                                                    const AssetKind& kind,
                                                    Ref<IAssetProgress> assetProgress) {
  using Result = AsyncResult<AssetOperation>;
  constexpr std::string_view methodKey = "LoadAssetAsync";
  if (assetId.empty())
    co_return CompleteProgress(assetProgress, Fail<Result>(this, methodKey, AssetResultCode::EmptyId,
                                                           errorPrefix + ": empty asset id(s)"));
  AssetOperation operation;
  Result result;
  try {
    operation = AssetStore::Load(assetId, kind);
  } catch (const std::exception& exception) {
    result = Fail<Result>(this, methodKey, CodeOf(exception),
                          Format("{0}: exception: {1}", errorPrefix, exception.what()));
  }
  if (result.Status == AsyncResultStatus::Failed) co_return CompleteProgress(assetProgress, result);
  co_await WaitForEnd({operation}, assetProgress);
  // The only way out that keeps the operation: from here on it belongs to the result.
  if (HasContent(operation)) co_return CompleteProgress(assetProgress, result.DoSucceed(operation));
  if (operation.Status() == AssetOperationStatus::Failed)
    result = Fail<Result>(this, methodKey, AssetResultCode::OperationFailed,
                          Format("{0}: operation failed, exception: {1}", errorPrefix, operation.Error()));
  else
    result = Fail<Result>(this, methodKey, AssetResultCode::NotFound, errorPrefix + ": not found");
  // Comes after the error text was built from the operation.
  AssetStore::Release(operation);
  co_return CompleteProgress(assetProgress, result);
}

// One line for an operation of a group that gave nothing.
static std::string ErrorLine(const std::string& key, const AssetOperation& operation) {
  // The number in front is the result code: key "ui/Panel" gives "[6] [ui/Panel]: operation
  // failed, ..." here and "[3] [ui/Panel]:not found" below.
  if (operation.Status() == AssetOperationStatus::Failed)
    return Format("[{0}] {1}: operation failed, exception: {2}\n", Number(AssetResultCode::OperationFailed),
                  "[" + key + "]", operation.Error());
  return Format("[{0}] {1}:not found\n", Number(AssetResultCode::NotFound), "[" + key + "]");
}

// Finds the assets that the keys stand for, loads them side by side and decides about the group as
// a whole. Each operation ends up either in the returned group or released, never both.
Task<AsyncResult<AssetModule::LoadedGroup>> AssetModule::LoadGroup(std::vector<std::string> keys,
                                                                   MergeMode mergeMode,
                                                                   GroupConstraint constraint,
                                                                   const AssetKind& kind,
                                                                   Ref<IAssetProgress> assetProgress) {
  using Result = AsyncResult<LoadedGroup>;
  constexpr std::string_view methodKey = "LoadAssetsAsync";
  const std::string prefix = ErrorPrefix(Join(keys, "|"));
  if (keys.empty())
    co_return CompleteProgress(assetProgress,
                               Fail<Result>(this, methodKey, AssetResultCode::EmptyId, prefix + ": no keys"));
  // The cast goes by number, so the values of MergeMode have to match those of AssetMerge.
  const std::vector<std::string> located = AssetStore::Locate(keys, static_cast<AssetMerge>(mergeMode), kind);
  if (located.empty())
    co_return CompleteProgress(assetProgress, Fail<Result>(this, methodKey, AssetResultCode::InvalidId,
                                                           prefix + ": unable to find locations"));
  std::vector<AssetOperation> operations;
  // operations[i] belongs to located[i]; the loop that sorts the outcomes relies on this order.
  for (const std::string& key : located) operations.push_back(AssetStore::Load(key, kind));
  co_await WaitForEnd(operations, assetProgress);

  LoadedGroup group;
  std::string errors;
  for (std::size_t i = 0; i < located.size(); ++i)
    if (HasContent(operations[i]))
      group.emplace_back(located[i], operations[i]);
    else
      errors += ErrorLine(located[i], operations[i]);
  // Say a and c load and b fails. AllowPartialFailure answers with a and c and releases b;
  // RequireAllSuccess fails and releases all three. If none loads, both fail.
  const bool isEnough =
      errors.empty() || (constraint == GroupConstraint::AllowPartialFailure && !group.empty());
  // Runs before the group is moved into the result. When the group is refused, the operations that
  // did load are released too, since the caller gets no handles for them.
  for (const AssetOperation& operation : operations)
    if (!isEnough || !HasContent(operation)) AssetStore::Release(operation);
  if (isEnough) co_return CompleteProgress(assetProgress, Result().DoSucceed(std::move(group)));
  // With partial failure allowed, this point is reached only when not one asset loaded, hence the
  // other code and text.
  if (constraint == GroupConstraint::AllowPartialFailure)
    co_return CompleteProgress(assetProgress, Fail<Result>(this, methodKey, AssetResultCode::NotFound,
                                                           prefix + ": no any valid asset:\n" + errors));
  co_return CompleteProgress(assetProgress, Fail<Result>(this, methodKey, AssetResultCode::OperationFailed,
                                                         prefix + ": group operation failed:\n" + errors));
}

// Null is allowed. The handle finds its own way back to UnloadAssetHandle, so the module needs no
// list of operations.
void AssetModule::UnloadAsset(const Ref<IObjectHandle<>>& objectHandle) {
  if (objectHandle) objectHandle->Release();
}

void AssetModule::ReferenceAssetHandle(const IObjectHandle<>* handle) {
  if (handle) ++_assetHandleRefCounts[handle->InstanceId()];
}

// With two references the first call lowers the count to 1 and answers false; the second reaches
// 0, removes the entry and answers true. A null handle or one without an entry also gives false,
// so a surplus call cannot report a last reference again.
bool AssetModule::UnReferenceAssetHandle(const IObjectHandle<>* handle) {
  int* const count = handle ? _assetHandleRefCounts.Find(handle->InstanceId()) : nullptr;
  if (!count || --*count > 0) return false;
  _assetHandleRefCounts.erase(handle->InstanceId());
  return true;
}

void AssetModule::UnloadAssetHandle(const IObjectHandle<>* handle, const AssetOperation& operation) {
  // The count is lowered first, whether or not the operation is valid; the store is called only
  // for the last reference.
  if (UnReferenceAssetHandle(handle) && operation.IsValid()) AssetStore::Release(operation);
}
