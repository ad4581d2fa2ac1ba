// CountryDownloadEvents: every download and request in detail, for some countries only. Until the player's country is known
// they wait. Nobody starts them: they are for a study of a few days.
#pragma once
#include "engine/base/date_time.h"
#include "game/assets/scheduler/download_info.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/log/log_util.h"

class CountryDownloadEvents : public Object, public ILogTarget {
 public:
  Task<> Init();  // asks for her country
  void OnGeoFetched(const std::string& geoCode);

  void SendDownloadStartEvent(const DownloadInfo& info);
  void SendDownloadEndEvent(const DownloadInfo& info, float totalProgress);
  // What was requested with success is never told again.
  void SendRequestStartEvent(const std::string& groupId, const std::string& strategyType,
                             const std::string& source);
  void SendRequestEndEvent(const std::string& groupId, const std::string& strategyType,
                           const std::string& source, const AsyncResult<>& result);

 private:
  struct Waiting {
    std::string name;
    GameAnalytics::Parameters parameters;
  };
  void Send(const std::string& name, GameAnalytics::Parameters parameters);
  static double SecondsSince(const DateTime* start);

  Dict<std::string, DateTime> downloadStarts_, requestStarts_;
  Dict<std::string, bool> requested_;
  std::vector<Waiting> waiting_;
  bool isCountryKnown_ = false, isForHer_ = false;
};
