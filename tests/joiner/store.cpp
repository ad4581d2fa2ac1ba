#include "tools/tailor/store.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace fs = std::filesystem;

TEST(Store, FilesThatNobodyUsedFor30DaysGo) {
  const fs::path folder = fs::path(testing::TempDir()) / "store", built = folder / "built";
  fs::remove_all(folder);
  fs::create_directories(built);
  const char* const before = std::getenv("XDG_CACHE_HOME");
  const std::string cache = before ? before : "";
  setenv("XDG_CACHE_HOME", folder.c_str(), 1);
  {
    Store store(built);
    for (const char* name : {"old.png", "used.png"}) {
      std::ofstream(built / name) << name;
      store.Keep(name, "as described");
    }
    for (const auto& kept : fs::directory_iterator(folder / "hanger"))
      fs::last_write_time(kept, fs::file_time_type::clock::now() - std::chrono::days(31));
    EXPECT_TRUE(store.Has("used.png", "as described"));
  }
  fs::remove_all(built);  // another clone
  fs::create_directories(built);
  Store store(built);
  EXPECT_FALSE(store.Has("old.png", "as described"));
  EXPECT_TRUE(store.Has("used.png", "as described"));
  if (before)
    setenv("XDG_CACHE_HOME", cache.c_str(), 1);
  else
    unsetenv("XDG_CACHE_HOME");
}
