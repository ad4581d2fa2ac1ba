/*
 * Turns downloads and requests into analytics events and passes them all through Send. Until a geo
 * code is known Send keeps them in a list; afterwards it logs them or drops them, as the settings
 * decide for that code. A start event notes its time in UTC under the asset's id or the request's
 * key, and the matching end event measures from there. A request that has succeeded is closed and
 * sends nothing more.
 */
#include "game/downloads/country_download_events.h"

#include <algorithm>

#include "engine/device/reachability.h"
#include "game/assets/game/game_asset_analytics.h"
#include "game/assets/game/game_asset_settings.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/basics/game_global_util.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/remote_config_module.h"

using Parameters = GameAnalytics::Parameters;

// The wait is skipped if the code is there already. If it is still empty after the wait,
// OnGeoFetched changes nothing and the events go on waiting.
Task<> CountryDownloadEvents::Init() {
  LogUtil::LogInfo(this, "InitSend", "fetch geo code, start");
  const Ref<RemoteConfigModule> service = ExternalManager::Instance().remoteConfig;
  if (service->GeoCode().empty()) co_await service->WaitForRemoteConfigReadyAsync();
  OnGeoFetched(service->GeoCode());
}

void CountryDownloadEvents::OnGeoFetched(const std::string& geoCode) {
  LogUtil::LogInfo(this, "OnGeoFetched", "fetch geo code, end: " + geoCode);
  if (geoCode.empty()) return;
  isCountryKnown_ = true;
  isForHer_ = GameAssetLogicSettings::ShouldSendEventForGeoCode(geoCode);
  // Both flags must be set before this, or Send would put each event back into the list. The list
  // is emptied first, so the loop runs over its own copy. The events keep the times and the
  // network of the moment when they were made.
  for (Waiting& event : std::exchange(waiting_, {})) Send(event.name, std::move(event.parameters));
}

void CountryDownloadEvents::Send(const std::string& name, Parameters parameters) {
  if (!isCountryKnown_)
    waiting_.push_back({name, std::move(parameters)});
  else if (isForHer_)
    GameAnalytics::LogEvent(name, std::move(parameters));
}

// No known start gives 0, and so does a clock that was set back in between, never a negative
// duration.
double CountryDownloadEvents::SecondsSince(const DateTime* start) {
  return start ? std::max(0.0, (GameGlobalUtil::Now().ToUniversal() - *start).TotalSeconds()) : 0;
}

static std::string NetworkKind() {
  static const Dict<Reachability, std::string> kinds{{Reachability::NotReachable, "off"},
                                                     {Reachability::ViaCarrierData, "carrier"},
                                                     {Reachability::ViaLocalArea, "wifi"}};
  const std::string* kind = kinds.Find(DeviceReachability());
  return kind ? *kind : "unknown";
}

static Parameters Describe(const DownloadInfo& info, std::int64_t size) {
  // A new trigger mode needs its entry here, as the lookup below counts on finding one.
  static const Dict<DownloadTriggerMode, std::string> kinds{
      {DownloadTriggerMode::InBackground, "download_byBG"},
      {DownloadTriggerMode::ByRequest, "download_byRequired"},
      {DownloadTriggerMode::ByLoad, "download_byLoad"}};
  return {{"platform", "ANDROID"},
          {"asset_id", info.Id()},
          {"asset_size", size},
          {"download_type", *kinds.Find(info.TriggerMode())},
          {"network_status", NetworkKind()},
          {"current_scene", AnalyticsKey::SceneLocation()}};
}

// A long text has five values at most: its first lines, or the pieces of the only one.
static void AddMessage(Parameters& parameters, const std::string& prefix, std::string_view message) {
  constexpr std::size_t longest = GameAssetAnalytics::longestText, most = 5;
  std::vector<std::string> pieces;
  // A "\r\n" becomes two breaks with nothing between them, and the empty piece is dropped. An
  // empty message leaves no pieces and so adds no parameter.
  for (const std::string& line : Split(Replace(message, "\r", "\n"), '\n'))
    if (!line.empty()) pieces.push_back(line);
  // One line of two and a half times the longest text becomes three pieces, under prefix_1 to
  // prefix_3. With several lines each keeps only its beginning, and from the sixth on they are
  // left out.
  if (pieces.size() == 1) {
    const std::string line = std::exchange(pieces, {}).front();
    for (std::size_t at = 0; at < line.size(); at += longest) pieces.push_back(line.substr(at, longest));
  }
  for (std::size_t i = 0; i < std::min(pieces.size(), most); ++i)
    parameters[Format("{0}_{1}", prefix, i + 1)] = pieces[i].substr(0, longest);
}

static void AddResult(Parameters& parameters, const AsyncResultBase& result) {
  static const Dict<AsyncResultStatus, std::string> names{{AsyncResultStatus::Succeeded, "succeed"},
                                                          {AsyncResultStatus::Cancelled, "cancelled"},
                                                          {AsyncResultStatus::Failed, "failed"}};
  const std::string* name = names.Find(result.Status);
  parameters["asset_result"] = name ? *name : "unknown";
  AddMessage(parameters, "error_message", result.Error);
}

void CountryDownloadEvents::SendDownloadStartEvent(const DownloadInfo& info) {
  // A second start of the same asset replaces the time, so the duration counts from the latest
  // one.
  const DateTime now = downloadStarts_[info.Id()] = GameGlobalUtil::Now().ToUniversal();
  Parameters parameters = Describe(info, info.TotalSize());
  parameters["request_start_time"] = now.ToString();
  Send("aa_download_start", std::move(parameters));
}

void CountryDownloadEvents::SendDownloadEndEvent(const DownloadInfo& info, float totalProgress) {
  // Without a result the download hasn't ended, and there is nothing to tell.
  if (!info.LastResult()) return;
  // The size here is what has arrived, while the start event gives the whole.
  Parameters parameters = Describe(info, info.DownloadedSize());
  parameters["response_end_time"] = GameGlobalUtil::Now().ToUniversal().ToString();
  parameters["duration"] = SecondsSince(downloadStarts_.Find(info.Id()));
  parameters["total_dl_progress"] = totalProgress;
  AddResult(parameters, *info.LastResult());
  Send("aa_download_end", std::move(parameters));
}

static Parameters Describe(const std::string& groupId, const std::string& strategyType,
                           const std::string& source) {
  Parameters parameters{{"platform", "ANDROID"}, {"group_id", groupId}, {"strategy_type", strategyType}};
  if (!source.empty()) parameters["source"] = source;
  return parameters;
}

void CountryDownloadEvents::SendRequestStartEvent(const std::string& groupId, const std::string& strategyType,
                                                  const std::string& source) {
  // The key holds both parts, so that one group asked for under two strategies counts as two
  // requests. SendRequestEndEvent must build it in the same way to find the start.
  const std::string request = strategyType + "/" + groupId;
  if (groupId.empty() || strategyType.empty() || requested_.contains(request)) return;
  requestStarts_[request] = GameGlobalUtil::Now().ToUniversal();
  Send("aa_request_start", Describe(groupId, strategyType, source));
}

void CountryDownloadEvents::SendRequestEndEvent(const std::string& groupId, const std::string& strategyType,
                                                const std::string& source, const AsyncResult<>& result) {
  const std::string request = strategyType + "/" + groupId;
  if (groupId.empty() || strategyType.empty() || requested_.contains(request)) return;
  Parameters parameters = Describe(groupId, strategyType, source);
  parameters["response_latency"] = SecondsSince(requestStarts_.Find(request));
  AddResult(parameters, result);
  Send("aa_request_end", std::move(parameters));
  // Only success closes the request. One that failed or was cancelled is told again at its next
  // try, with a new start time.
  if (result.Status == AsyncResultStatus::Succeeded) requested_[request] = true;
}
