// A game's services on this machine, as ./services runs them, for a test with its own answers.
#pragma once
#include "engine/device/web.h"
#include "engine/loop/frame.h"
#include "game/services/external/external_manager.h"
#include "tests/game/core/core_test.h"
#include "tools/services/local_service.h"

class ServiceTest : public CoreTest {
 protected:
  ServiceTest() {
    EndAllFrames();
    Files::DeleteFolder(answers);
    Files::MakeFolder(answers);
    Files::Write(answers + "/configuration.json", R"({"geo": "FR", "consent": "UA"})");
    Set("values/tiska_s43_param.txt", "C");
    service.server.Open();
    Options().services = service.server.Address();
  }
  ~ServiceTest() override {
    EndAllFrames();
    Web::Close();
  }
  void Set(const std::string& file, const std::string& text) {
    Files::MakeFolder((answers + "/" + file).substr(0, (answers + "/" + file).rfind('/')));
    Files::Write(answers + "/" + file, text);
  }
  // Frames in real time, at most so many seconds of it.
  template <class Condition>
  bool RunUntil(Condition condition, double seconds = 5) {
    for (double time = 0; !condition() && time < seconds; time += 0.01) {
      usleep(2000);
      RunFrame(0.01);
    }
    return condition();
  }
  // The game ends and starts again, with what lies on the disk.
  void StartAgain() {
    EndAllFrames();
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
  }
  bool WasTold(const std::string& text) {
    const std::lock_guard lock(mutex);
    return std::ranges::any_of(lines, [&](const std::string& line) { return line.contains(text); });
  }

  const std::string answers = testing::TempDir() + "answers-" + std::to_string(getpid());
  std::mutex mutex;
  std::vector<std::string> lines;  // that the service printed
  LocalService service{answers, "", [this](const std::string& line) {
                         const std::lock_guard lock(mutex);
                         lines.push_back(line);
                       }};
};
