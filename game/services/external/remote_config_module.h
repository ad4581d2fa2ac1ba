// RemoteConfigModule: what the publisher's service says about this player: values by key, the texts of files, her
// country, and what the law there asks of us.
//
//   const ConfigResponse answer = co_await remoteConfig.RequestConfigAsync({"omx_group"}, 6);
//   if (answer.status == ResponseStatus::Succeed) Use(answer.values);
//
// It asks once, when the game starts. Without an answer the last good one goes on serving values, and the service is
// asked again when the network is back.
#pragma once
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "engine/base/record.h"
#include "engine/base/task.h"
#include "game/services/external/external_module.h"

ENUM(ResponseStatus, int, Succeed = 0, Failed = 1, Timeout = 2)
ENUM(ConsentType, int, UA = 0, NPA = 1, PA = 2, NE = 3,
     UNKNOWN = 4)  // with NPA and PA she is asked for her consent

struct ConfigResponse {
  ResponseStatus status = ResponseStatus::Failed;
  Dict<std::string, std::string> values;  // of every key that was asked for; empty where there is none
};

struct RemoteAnswer {  // of the service, as it is kept on the device
  std::string geo;
  ConsentType consent = ConsentType::UNKNOWN;
  Dict<std::string, std::string> values, files;
  RECORD(geo, consent, values, files)
};

class RemoteConfigModule : public ExternalModule {
 public:
  void OnStartup() override;  // reads the last answer
  void Setup();               // asks for a new one

  std::string FetchConfig(std::string_view key) const;  // as it is known now; empty: none
  std::string FetchFile(std::string_view key) const;
  const std::string& GeoCode() const { return answer_.geo; }
  ConsentType Consent() const { return answer_.consent; }

  // Whether this run's request has ended, and how. It may succeed after it has failed.
  bool IsFetchEnded() const { return isEnded_; }
  bool IsReadyToFetch() const { return isReady_; }
  Event<bool> OnReadyToFetch;

  // Waits for the request, for so many seconds at most.
  Task<ConfigResponse> RequestConfigAsync(std::vector<std::string> keys, float timeout);
  Task<> WaitForRemoteConfigReadyAsync();  // until there is an answer of this run

  static bool Read(const std::string& text, RemoteAnswer& answer);  // false for what only looks like one

 private:
  Task<> Fetch();
  Task<bool> Ask();
  void Report(bool isReady);

  RemoteAnswer answer_;
  bool isEnded_ = false, isReady_ = false;
};
