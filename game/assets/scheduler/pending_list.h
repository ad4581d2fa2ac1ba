// PendingList: the assets that wait for a download. Those that somebody asked for come first.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <utility>

#include "game/assets/scheduler/download_info.h"

// Higher priorities first; equal ones in the order in which they were put in.
class PriorityList {
 public:
  int InfoCount() const { return static_cast<int>(infos_.size()); }
  bool Exists(std::string_view infoId) const { return places_.contains(infoId); }
  void PutIn(const Ref<DownloadInfo>& info);
  Ref<DownloadInfo> Peek(std::string_view infoId) const;
  Ref<DownloadInfo> PeekStartable(double realTime,
                                  bool includeBgTriggered) const;  // the first that may be tried now
  void AddStartable(double realTime, std::vector<Ref<DownloadInfo>>& to) const;
  Ref<DownloadInfo> TakeOut(std::string_view infoId);
  void ForgetDelays();

 private:
  using Place = std::pair<long long, int>;
  std::map<Place, Ref<DownloadInfo>> infos_;
  Dict<std::string, Place> places_;
  int count_ = 0;
};

class PendingList {
 public:
  int InfoCount() const { return requestedList_.InfoCount() + alternateList_.InfoCount(); }
  void PutIn(const Ref<DownloadInfo>& info);
  Ref<DownloadInfo> Peek(std::string_view infoId) const;
  std::vector<Ref<DownloadInfo>> Startable(double realTime) const;
  void TakeOut(std::string_view infoId);
  // The next to download, if any. Without `includeBgTriggered` only one that the player waits for; with
  // `includeAlternate` also one that nobody asked for.
  Ref<DownloadInfo> TakeOut(bool includeBgTriggered, bool includeAlternate, double realTime);
  Ref<DownloadInfo> MarkAsRequested(std::string_view infoId, DownloadTriggerMode triggerMode, int priority);
  void ForgetDelays();  // the network is back: whatever failed may be tried at once

 private:
  PriorityList requestedList_, alternateList_;
};
