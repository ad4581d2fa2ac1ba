// A test with empty folders of its own, a clock that stands still, and nothing left from the test before it.
#pragma once
#include <gtest/gtest.h>
#include <unistd.h>

#include "engine/base/date_time.h"
#include "engine/base/task_loop.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/loop/run_options.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "tests/game/core/log_capture.h"

class CoreTest : public testing::Test {
 protected:
  CoreTest() {
    GameEntry::Forget();
    GameFolders().readOnly = GameFolders().persistent = folder;
    Files::DeleteFolder(folder);
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
    now = DateTime(2026, 3, 1, 9);
    DateTime::SetSource([] { return now; });
  }
  ~CoreTest() override {
    DateTime::SetSource(nullptr);
    Preferences::Forget();
    RunContinuations();  // that the disk's thread still had for us
    Files::DeleteFolder(folder);
    Options() = {};
  }

  static inline DateTime now;
  const std::string folder = testing::TempDir() + "core-" + std::to_string(getpid());
  LogCapture log;
};
