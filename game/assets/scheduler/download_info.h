// DownloadInfo: what the scheduler knows of one asset and its download.
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "game/assets/module/asset_module.h"

// What put an asset in demand. A load, for which the player waits, is the strongest.
ENUM(DownloadTriggerMode, int, InBackground = 0, ByRequest = 1, ByLoad = 2)

class DownloadInfo : public Object {
 public:
  using Result = DownloadAsyncResult;

  static constexpr std::int64_t unknownSize = -1;

  DownloadInfo(std::string id, std::int64_t totalSize, int priority, bool isExtra = false)
      : id_(std::move(id)), totalSize_(totalSize), originalPriority_(priority), isExtra_(isExtra) {}

  Ref<DownloadInfo> Anew(std::int64_t totalSize) const {  // after what it brought has become outdated
    return MakeRef<DownloadInfo>(id_, totalSize, originalPriority_, isExtra_);
  }

  const std::string& Id() const { return id_; }
  std::int64_t TotalSize() const { return totalSize_; }  // bytes that were still to download at the start
  DownloadTriggerMode TriggerMode() const { return triggerMode_; }
  bool IsExtra() const { return isExtra_; }        // outside the catalogue
  bool IsRequired() const { return isRequired_; }  // by a request, not only by the background fill
  int Priority() const;
  bool IsDownloaded() const {
    return totalSize_ == 0 || (result_ && result_->Status == AsyncResultStatus::Succeeded);
  }
  float Progress() const;
  const Ref<AssetProgress>& AttemptProgress() const { return progress_; }
  const std::optional<Result>& LastResult() const { return result_; }
  std::int64_t DownloadedSize() const { return result_ ? result_->DownloadedSize : -1; }
  std::string ToString() const;

  // The reason of a failure: "ConnectionError : No Internet Connection". `otherwise`: its text names none.
  std::string ToWebRequestError(const std::string& otherwise) const;
  bool IsConnectionLost() const;

  // Demand only grows. What failed before is tried anew at once.
  void MarkAsRequested(DownloadTriggerMode triggerMode, int priority);
  void Begin(Ref<AssetProgress> progress) { progress_ = std::move(progress); }
  void End(Result result);

  // A failed download waits longer each time, and is given up after some tries until it is requested again. A
  // lost connection is no try, and keeps the demand.
  bool CanStart(double realTime) const { return tries_ < mostTries && realTime >= notBefore_; }
  double Delay(double realTime) const { return notBefore_ - realTime; }
  void ForgetDelay() { notBefore_ = failures_ = 0; }

 private:
  static constexpr int mostTries = 5;

  std::string id_;
  std::int64_t totalSize_;
  int originalPriority_, requiredPriority_ = 0;
  bool isExtra_, isRequired_ = false, hasFailed_ = false;
  DownloadTriggerMode triggerMode_ = DownloadTriggerMode::InBackground;
  Ref<AssetProgress> progress_;  // of the last attempt
  std::optional<Result> result_;
  int tries_ = 0, failures_ = 0;
  double notBefore_ = 0;
};

// The reason in the text of a failed download, or `otherwise`.
std::string WebRequestErrorOf(std::string_view error, const std::string& otherwise);
