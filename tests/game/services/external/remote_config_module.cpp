/*
 * Checks what the game knows of its remote settings when the service answers, fails, stays silent
 * or sends something else. Start builds the services anew while the saved answer remains, so a
 * second start shows what was kept. The last tests try the reading of answers and the check of
 * addresses by themselves.
 */
#include "game/services/external/remote_config_module.h"

#include "game/services/external/service_line.h"
#include "tests/game/services/external/service_test.h"

class RemoteConfigTest : public ServiceTest {
 protected:
  RemoteConfigModule& Start() {
    StartAgain();
    RemoteConfigModule& module = *ExternalManager::Instance().remoteConfig;
    module.OnStartup();
    module.Setup();
    return module;
  }
};

TEST_F(RemoteConfigTest, ServesTheLastGoodAnswerWithoutANetwork) {
  RemoteConfigModule* module = &Start();
  ASSERT_TRUE(RunUntil([&] { return module->IsFetchEnded(); }));
  // Country and value are joined for one comparison: FR and C.
  EXPECT_EQ(module->GeoCode() + module->FetchConfig("tiska_s43_param"), "FRC");

  service.server.Close();
  module = &Start();
  EXPECT_EQ(module->FetchConfig("tiska_s43_param"), "C");  // at once
  const Task<ConfigResponse> request = module->RequestConfigAsync({"tiska_s43_param"}, 6);
  ASSERT_TRUE(RunUntil([&] { return request.IsDone(); }));
  EXPECT_EQ(request.Result().status, ResponseStatus::Failed);

  // The network is back.
  Set("values/tiska_s43_param.txt", "E");
  service.server.Open();
  // Nobody asks again here; the module has to retry by itself within a minute.
  EXPECT_TRUE(RunUntil([&] { return module->IsReadyToFetch(); }, 60));
  EXPECT_EQ(module->FetchConfig("tiska_s43_param"), "E");

  Set("configuration.json", R"({"consent": "UA"})");  // it can't tell where she is
  // The second start reads what the first one saved, so the country must survive in the saved
  // answer too, not just in memory.
  for (int start = 0; start < 2; ++start) {
    module = &Start();
    ASSERT_TRUE(RunUntil([&] { return module->IsReadyToFetch(); }));
    EXPECT_EQ(module->GeoCode(), "FR");
  }
}

TEST_F(RemoteConfigTest, ASilentServiceHoldsNobodyUp) {
  // The delay is far longer than the 0.1 seconds allowed, so the request ends by its own limit and
  // reports Timeout, not Failed.
  service.server.delay = 100;
  const Task<ConfigResponse> request = Start().RequestConfigAsync({"a"}, 0.1f);
  ASSERT_TRUE(RunUntil([&] { return request.IsDone(); }));
  EXPECT_EQ(request.Result().status, ResponseStatus::Timeout);
}

TEST(RemoteConfig, WhatOnlyLooksLikeAnAnswerIsNone) {
  // The country is filled in beforehand to show that a refused text leaves the answer untouched.
  // Refused are, among others, empty values, a number in place of a text, and JSON that breaks
  // off.
  RemoteAnswer answer{.geo = "DE"};
  for (const std::string text :
       {"<html>Welcome to our café</html>", "", "{}", "[1]", R"({"values": {}})",
        R"({"values": {"a": 1}, "files": {}})", R"({"values": {"a": "1"}, "files": [)"})
    EXPECT_FALSE(RemoteConfigModule::Read(text, answer)) << text;
  EXPECT_EQ(answer.geo, "DE");
  EXPECT_TRUE(RemoteConfigModule::Read(R"({"geo": "JP", "values": {"a": "1"}, "files": {}})", answer));
  EXPECT_EQ(answer.geo, "JP");
}

TEST(ServiceLine, LeavesTheMachineByHttpsOnly) {
  const LogCapture log;
  EXPECT_EQ(ServiceLine::Checked("http://127.0.0.1:8090//"), "http://127.0.0.1:8090");
  EXPECT_EQ(ServiceLine::Checked("https://services.example/"), "https://services.example");
  for (const std::string address :
       {"http://services.example", "http://127.0.0.1.services.example", "ftp://127.0.0.1"})
    EXPECT_EQ(ServiceLine::Checked(address), "");
}
