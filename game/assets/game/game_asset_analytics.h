// GameAssetAnalytics: tells how downloads go: those that a player waited for, those that failed in the background, and when
// the network comes and goes.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/date_time.h"
#include "game/assets/scheduler/asset_system.h"

class GameAssetAnalytics : public Object, public IAssetSystemListener {
 public:
  static constexpr std::size_t longestText = 92;  // of a value

  void OnDownloadWillStart(const DownloadInfo& downloadInfo) override;
  void OnDownloadDidEnd(const DownloadInfo& downloadInfo) override;
  void OnDownloadPaused(bool paused) override;
  void OnNetworkStatusChanged(NetworkStatus fromStatus, NetworkStatus toStatus);

  static bool IsNoConnectionError(std::string_view errorMessage);  // not a fault of ours: it will pass

 private:
  Dict<std::string, DateTime> byLoadStartTimes_;
};
