/*
 * Asks the service for this player's configuration and keeps the last good answer on disk.
 * OnStartup loads that answer, so lookups work before the network has spoken; it has to run before
 * Setup, or the old answer could replace a new one. Setup starts Fetch, which repeats Ask until
 * one succeeds, and Report sets the two flags that the waiting methods poll.
 */
#include "game/services/external/remote_config_module.h"

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/device/reachability.h"
#include "game/core/log/log_util.h"
#include "game/core/saving/installation_id.h"
#include "game/core/start/app_version.h"
#include "game/services/external/external_settings.h"
#include "game/services/external/service_line.h"

REGISTER_TYPE(RemoteAnswer)

static std::string FilePath() { return GameFolders().persistent + "/services/configuration.json"; }

static void Log(std::string_view key, const std::string& message) {
  LogUtil::LogInfo(typeid(RemoteConfigModule), key, message);
}

// The login page of a café answers 200 as well.
bool RemoteConfigModule::Read(const std::string& text, RemoteAnswer& answer) {
  try {
    const JsonValue json = JsonValue::Parse(text);
    for (const std::string_view part : {"values", "files"}) {
      const JsonValue* texts = json.Find(part);
      if (!texts || texts->kind != JsonValue::Record) return false;
      for (const auto& [key, value] : texts->members)
        if (value.kind != JsonValue::Text) return false;
    }
    // Filled apart from `answer`, which is replaced only once the whole text has been read. A bad
    // text thus leaves the last answer as it was.
    RemoteAnswer read;
    ReadJson(text, read);
    if (read.geo.empty()) read.geo = std::move(answer.geo);  // she is where she was
    answer = std::move(read);
    return true;
  } catch (const JsonError&) {
    return false;
  }
}

void RemoteConfigModule::OnStartup() {
  std::string text;
  // A simulated run leaves the file alone, so that no stored answer mixes with the simulated one.
  if (!ServiceLine::IsSimulated() && Files::Read(FilePath(), text) && !Read(text, answer_))
    Log("OnStartup", "the last answer can't be read");
  if (answer_.geo.empty()) answer_.geo = Preferences::GetText("qz_external_geo_code");  // an older game's
}

void RemoteConfigModule::Setup() { Fetch().Forget(); }

Task<> RemoteConfigModule::Fetch() {
  while (!co_await Ask()) {
    // Only the first failure is reported, since Report sets isEnded_. Later ones pass in silence
    // until a try succeeds.
    if (!isEnded_) Report(false);
    if (ServiceLine::IsSimulated() || ServiceLine::Address().empty()) co_return;
    // At least 20 seconds lie between two tries, and without a network the wait goes on instead of
    // asking in vain.
    do {
      co_await RealSeconds(20);
      if (IsDestroyed()) co_return;
    } while (DeviceReachability() == Reachability::NotReachable);
  }
  if (!IsDestroyed()) Report(true);
}

Task<bool> RemoteConfigModule::Ask() {
  if (ServiceLine::IsSimulated()) {
    const ExternalSimulationSettings& simulation = ExternalSimulationSettings::Get();
    const auto [shortest, longest] = std::pair(simulation.fetchTimeRange.x, simulation.fetchTimeRange.y);
    if (longest > 0) co_await Seconds(GameRandom().Range(shortest, longest));
    answer_.geo = simulation.geoCode;
    answer_.consent = ConsentType::UA;
    if (!simulation.fetchRawData.empty())
      for (const auto& [key, value] : JsonValue::Parse(simulation.fetchRawData).members)
        answer_.values[key] = value.TextOr("");
    // When this is false the simulated values stand all the same, but the request counts as failed
    // and Fetch doesn't repeat it.
    co_return simulation.fetchReady;
  }
  const WebAnswer web = co_await ServiceLine::Ask(
      Format("/v1/config?installation={0}&version={1}", InstallationId(), appVersion));
  if (IsDestroyed() || !web.succeeded) {
    Log("Ask", web.error);
    co_return false;
  }
  if (!Read(web.text, answer_)) {
    Log("Ask", "this is no configuration");
    co_return false;
  }
  // Told only once it lies on the disk. Without room there it counts for this run.
  TaskSource<> written;
  // The text is made here, before the task is handed over, so later changes to answer_ can't reach
  // it.
  DiskWriter::Run(
      [text = WriteJson(answer_)](std::string& error) {
        return Files::MakeFolder(GameFolders().persistent + "/services") &&
               Files::Write(FilePath(), text, &error);
      },
      [written](const std::string&) mutable { written.Succeed(); });
  co_await written.Task();
  co_return true;
}

void RemoteConfigModule::Report(bool isReady) {
  isEnded_ = true;
  // Once true it stays true. A first try that fails and a second that succeeds raise the event
  // twice, with false and then with true.
  isReady_ = isReady_ || isReady;
  OnReadyToFetch(isReady_);
}

std::string RemoteConfigModule::FetchConfig(std::string_view key) const {
  const std::string* value = answer_.values.Find(key);
  return value ? *value : "";
}

std::string RemoteConfigModule::FetchFile(std::string_view key) const {
  const std::string* text = answer_.files.Find(key);
  return text ? *text : "";
}

Task<ConfigResponse> RemoteConfigModule::RequestConfigAsync(std::vector<std::string> keys, float timeout) {
  const double end = FrameClock::Current().time + timeout;
  // Called at 10 with a timeout of 6, this gives up at 16. A failed first try ends it sooner:
  // later tries aren't waited for.
  co_await Until([this, end] { return IsDestroyed() || isEnded_ || FrameClock::Current().time >= end; });
  ConfigResponse response;
  if (IsDestroyed() || !isEnded_)
    response.status = ResponseStatus::Timeout;
  else if (isReady_)
    response.status = ResponseStatus::Succeed;
  // Every key gets an entry, so after a success callers may use what Find answers without a check
  // for null.
  if (response.status == ResponseStatus::Succeed)
    for (const std::string& key : keys) response.values[key] = FetchConfig(key);
  co_return response;
}

Task<> RemoteConfigModule::WaitForRemoteConfigReadyAsync() {
  // A failure doesn't end this wait, but the module's destruction does, so its end alone doesn't
  // prove success.
  co_await Until([this] { return IsDestroyed() || isReady_; });
}
