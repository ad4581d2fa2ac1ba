/*
 * Asks the service once per start which update this version needs, and settles what is to be
 * shown. Start checks the version and lets Run go; Run waits for Ask, but only for a limited time,
 * and then sets data_ and isEnded_. The two share isWaiting_: while it is true Ask hands its
 * answer to Run, afterwards it stores it in the preferences, where TakeLateAnswer finds it at the
 * next start.
 */
#include "game/services/updates/update_check.h"

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/remote_config_module.h"
#include "game/services/external/service_line.h"

struct ForceUpdateAnswer {  // of the service
  bool useSegmentation = false;
  std::string updateType;
  int cooldownHours = 0;
  RECORD(useSegmentation, updateType, cooldownHours)
};
REGISTER_TYPE(ForceUpdateAnswer)
REGISTER_TYPE(ForceUpdateData)
REGISTER_TYPE(GameServiceSettings)

START_UP_STEP("GameServiceManager.OnPostInit", [] {
  // A tester's version counts only while debugging is enabled; otherwise, or when it is empty, the
  // game's own is checked.
  const std::string tester =
      DebugSettings::Instance().isEnabled ? Preferences::GetText(UpdateCheck::DebugVersionKey) : "";
  UpdateCheck::Instance().Start(tester.empty() ? appVersion : tester);
})

static constexpr const char *shownKey = "jq_service_force_update_last_show_time",
                            *lateKey = "jq_service_force_update_persisted_data";
static constexpr double longestWait = 6;

// Capitals don't matter. No value means that the word is unknown or absent, which is different
// from a clear "none".
static std::optional<UpdateRequirement> TypeOf(std::string word) {
  for (char& letter : word) letter = static_cast<char>(std::tolower(letter));
  if (word == "none") return UpdateRequirement::None;
  if (word == "optional") return UpdateRequirement::Optional;
  if (word == "mandatory") return UpdateRequirement::Mandatory;
  return std::nullopt;
}

std::string UpdateCheck::ThreeParts(const std::string& version) {
  const std::vector<std::string> parts = Split(version, '.');
  std::int64_t number;
  for (const std::string& part : parts)
    if (!ParseInt(part, number) || number < 0) return "";
  return parts.size() < 3 ? "" : parts[0] + "." + parts[1] + "." + parts[2];
}

UpdateRequirement UpdateCheck::DetermineUpdateType(UpdateRequirement updateType, int cooldownHours,
                                                   DateTime lastShowTime, DateTime now) {
  // Shown at 10:00 with a cooldown of 24 hours, an optional update turns into None until 10:00 the
  // next day. A mandatory one passes through unchanged.
  const bool isTooSoon = now < lastShowTime + TimeSpan::FromHours(cooldownHours);
  return updateType == UpdateRequirement::Optional && isTooSoon ? UpdateRequirement::None : updateType;
}

void UpdateCheck::Start(const std::string& version) {
  const std::string checked = ThreeParts(version);
  if (checked.empty()) LogError("Invalid app version format: {0}", version);
  if (ServiceLine::Address().empty()) GameAnalytics::LogEvent("noGameServicesUrl");
  // Without a usable version or an address there is nothing to wait for: the check counts as ended
  // at once, and Data() stays empty.
  isEnded_ = checked.empty() || ServiceLine::Address().empty();
  if (!isEnded_) Run(checked).Forget();
}

static std::optional<ForceUpdateData> TakeLateAnswer(const std::string& version) {
  const std::string text = Preferences::GetText(lateKey);
  if (text.empty()) return std::nullopt;
  // Deleted before it is read, so that an answer counts for one start at most, even if its text is
  // broken.
  Preferences::Delete(lateKey);
  ForceUpdateData data;
  const bool isRead = Guarded("the last update check", [&] { ReadJson(text, data); });
  // An answer for another version is dropped: after an update it says nothing about the game that
  // now runs.
  return isRead && data.appVersion == version ? std::optional(data) : std::nullopt;
}

Task<> UpdateCheck::Run(std::string version) {
  // Set before Ask is called, because Ask looks at it to decide where its answer goes.
  isWaiting_ = true;
  const Task<std::optional<ForceUpdateData>> check = Ask(version);
  const double end = FrameClock::Current().realTime + longestWait;
  co_await Until([this, check, end] {
    return IsDestroyed() || check.IsDone() || FrameClock::Current().realTime >= end;
  });
  if (IsDestroyed()) co_return;
  // From here on Ask stores its answer instead of returning it. The stored one is taken right
  // after this, before a new one can be written over it.
  isWaiting_ = false;
  const std::optional<ForceUpdateData> late = TakeLateAnswer(version);
  // isAtSwitch_ tells the two delays apart: the service itself hasn't answered, or it has and the
  // remote switch is still being asked.
  if (!check.IsDone()) GameAnalytics::LogEvent(isAtSwitch_ ? "quorlTimeout" : "gameServerTimeout");
  if (check.IsDone()) data_ = check.Result();
  // A fresh answer goes before the stored one. If Ask ended without a result, the stored one steps
  // in and is reported as cached.
  const bool isNew = data_.has_value();
  if (!isNew) data_ = late;
  if (data_) {
    // The cooldown counts from this moment; DetermineUpdateType gets it back at the next start.
    if (data_->updateRequirement != 0) Preferences::SetText(shownKey, PrintText(DateTime::Now()));
    GameAnalytics::LogEvent("forceUpdateResponse",
                            {{"updateRequirement", NameOf(UpdateRequirement(data_->updateRequirement))},
                             {"updateType", NameOf(UpdateRequirement(data_->updateType))},
                             {"cooldownHours", data_->cooldownHours},
                             {"applySegmentation", data_->applySegmentation},
                             {"enableForceUpdate", data_->isForceUpdateEnabled},
                             {"cached", !isNew}});
  }
  Preferences::Save();
  isEnded_ = true;
}

Task<std::optional<ForceUpdateData>> UpdateCheck::Ask(std::string version) {
  const GameServiceSettings* settings = GameServiceSettings::SettingsInstance();
  const std::string path =
      Format("/v1/update/status?bundleId={0}&version={1}&store={2}", settings ? settings->bundleId : "",
             version, settings ? settings->store : "");
  const WebAnswer web = co_await ServiceLine::Ask(path);
  ForceUpdateAnswer answer;
  try {
    if (web.succeeded) ReadJson(web.text, answer);
  } catch (const JsonError&) {
    // Reading may have filled some fields before it failed; with an empty answer TypeOf finds no
    // type and the check ends below.
    answer = {};
  }
  const std::optional<UpdateRequirement> type = TypeOf(answer.updateType);
  if (!type) {
    if (web.code == 0)
      GameAnalytics::LogEvent("failedToSendRequest", {{"request", path}});
    else
      GameAnalytics::LogEvent(
          "invalidForceUpdateResponse",
          {{"request", path}, {"response", web.text.substr(0, 92)}, {"responseCode", web.code}});
    co_return std::nullopt;
  }
  // Tells Run, should its time run out now, that only the remote switch is still missing.
  isAtSwitch_ = true;
  // The remote switch is asked only if the service wants segmentation; otherwise the update is
  // enabled straight away. If the switch is off, updateRequirement stays 0 while updateType still
  // holds the service's word.
  ForceUpdateData data{
      .appVersion = version,
      .updateType = int(*type),
      .cooldownHours = answer.cooldownHours,
      .applySegmentation = answer.useSegmentation,
      .isForceUpdateEnabled = !answer.useSegmentation || co_await IsForceUpdateEnabledRemotely()};
  DateTime shownAt;
  ParseText(Preferences::GetText(shownKey), shownAt);
  if (data.isForceUpdateEnabled)
    data.updateRequirement = int(DetermineUpdateType(*type, data.cooldownHours, shownAt, DateTime::Now()));
  if (isWaiting_) co_return data;
  // The start has gone on without it.
  Preferences::SetText(lateKey, WriteJson(data));
  // Saved here because Run has already done its own save.
  Preferences::Save();
  co_return std::nullopt;
}

Task<bool> UpdateCheck::IsForceUpdateEnabledRemotely() {
  const ConfigResponse response = co_await ExternalManager::Instance().remoteConfig->RequestConfigAsync(
      {"enableForceUpdate"}, longestWait);
  const std::string* value = response.values.Find("enableForceUpdate");
  // A missing value reads as off; only "1" and "true", in any case, turn it on.
  std::string word = value ? *value : "";
  for (char& letter : word) letter = static_cast<char>(std::tolower(letter));
  co_return word == "1" || word == "true";
}

void UpdateCheck::ReportChoice(const char* choice) const {
  // The updateType sent here is what was to be shown, after switch and cooldown, whereas
  // forceUpdateResponse sends the service's word under that name.
  if (data_)
    GameAnalytics::LogEvent("forceUpdatePopup",
                            {{"updateType", NameOf(UpdateRequirement(data_->updateRequirement))},
                             {"cooldownHours", data_->cooldownHours},
                             {"userChoice", choice}});
}
