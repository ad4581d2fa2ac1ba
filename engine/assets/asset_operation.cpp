/*
 * Changes and reports the shared state of a download or load; an operation without a state answers
 * with zeros or a task that has already ended.
 */
#include "engine/assets/asset_operation.h"

#include <algorithm>

void AssetOperation::State::Finish(std::string failure) {
  status = failure.empty() ? AssetOperationStatus::Succeeded : AssetOperationStatus::Failed;
  error = std::move(failure);
  // Comes last, since whoever waits may go on at once and must find status and error set.
  end.Succeed();
}

std::int64_t AssetOperation::DownloadedBytes() const {
  if (Status() == AssetOperationStatus::Succeeded) return TotalBytes();
  std::int64_t sum = 0;
  if (state_)
    for (const auto& received : state_->receivedBytes) sum += *received;
  return sum;
}

float AssetOperation::PercentComplete() const {
  if (!state_) return 0;
  if (state_->status == AssetOperationStatus::Succeeded) return 1;
  // Without bytes to fetch there is nothing to divide by.
  if (state_->totalBytes <= 0) return 0;
  return std::min(1.0f, static_cast<float>(DownloadedBytes()) / static_cast<float>(state_->totalBytes));
}

Task<> AssetOperation::Task() const {
  if (state_) return state_->end.Task();
  TaskSource<> none;
  none.Succeed();
  return none.Task();
}

std::string AssetOperation::ToString() const { return state_ ? state_->name : std::string("no operation"); }
