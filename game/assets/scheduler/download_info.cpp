/*
 * Keeps the demand for one asset and the outcome of its attempts, from which its priority and its
 * next start follow. A request raises the demand and clears the tries; a failure sets a growing
 * delay and, unless the connection was lost, drops the demand again.
 */
#include "game/assets/scheduler/download_info.h"

#include <algorithm>
#include <limits>

#include "engine/assets/web_error.h"
#include "engine/base/clock.h"
#include "engine/device/web.h"

constexpr double firstDelay = 1, longestDelay = 60;  // seconds

// What failed goes behind everything that has not been tried yet.
int DownloadInfo::Priority() const {
  if (isRequired_) return requiredPriority_;
  return hasFailed_ ? std::numeric_limits<int>::min() : originalPriority_;
}

float DownloadInfo::Progress() const {
  if (IsDownloaded()) return 1;
  return progress_ ? progress_->Progress() : 0;
}

void DownloadInfo::MarkAsRequested(DownloadTriggerMode triggerMode, int priority) {
  // The first request replaces the catalogue priority, even with a lower one; later ones can just
  // raise it. With 5 in the catalogue, requests of 2, 7 and 3 give 2, 7 and 7.
  triggerMode_ = std::max(triggerMode_, triggerMode);
  requiredPriority_ = isRequired_ ? std::max(requiredPriority_, priority) : priority;
  isRequired_ = true;
  tries_ = 0;
  notBefore_ = 0;
}

void DownloadInfo::End(Result result) {
  result_ = std::move(result);
  if (result_->Status == AsyncResultStatus::Succeeded) return;
  // The delays run 1, 2, 4, 8, 16, 32 and then 60 seconds. The inner limit of 10 keeps the shift
  // in range however many failures there are.
  const double delay = std::min(longestDelay, firstDelay * (1 << std::min(failures_++, 10)));
  notBefore_ = FrameClock::Current().realTime + delay;
  // Leaves before the try is counted and the demand dropped, but after the delay is set.
  if (IsConnectionLost()) return;
  ++tries_;
  hasFailed_ = true;
  isRequired_ = false;
  triggerMode_ = DownloadTriggerMode::InBackground;
}

std::string WebRequestErrorOf(std::string_view error, const std::string& otherwise) {
  if (error.empty()) return {};
  const std::size_t marker = error.find(WEB_ERROR_MARKER);
  if (marker == error.npos) return otherwise;
  const std::string_view reason = error.substr(marker + WEB_ERROR_MARKER.size());
  // Takes the rest of the line after the marker, or all of the rest if no line break follows.
  return std::string(reason.substr(0, reason.find('\n')));
}

std::string DownloadInfo::ToWebRequestError(const std::string& otherwise) const {
  return result_ ? WebRequestErrorOf(result_->Error, otherwise) : std::string();
}

bool DownloadInfo::IsConnectionLost() const { return ToWebRequestError("").starts_with(CONNECTION_ERROR); }

std::string DownloadInfo::ToString() const {
  return Format("{0} - total size: {1}, trigger: {2}, priority: {3}, progress: {4}, result: {5}", id_,
                totalSize_, triggerMode_, Priority(), progress_ ? progress_->ToString() : "",
                result_ ? result_->ToString() : "");
}
