// GameSegmentModule: what kind of player the service takes her for, such as one who has been away for long. It is asked
// once; from then on the answer stays on the device.
#pragma once
#include <string>

#include "engine/base/dict.h"
#include "engine/base/enumeration.h"
#include "engine/base/task.h"
#include "game/core/start/framework_module.h"

ENUM(S41ExclusiveSegment, int, None = 0, High_ValueLost = 1, Low_ValueLost = 2, NPU_Level32 = 3,
     Chum_LTV_1 = 4, Chum_LTV_10 = 5, Chum_LTV_20 = 6, Chum_LTV_50 = 7)

class GameSegmentModule : public FrameworkModule, public IPreInitFrameworkModule {
 public:
  static constexpr const char* PREFS_KEY = "qz_segment_save_data";

  bool IsPreInitialized() const override { return !isFetching_; }
  void PreInit() override {}
  void InitModule() override {}
  Task<> Request(float timeout);

  std::string GetSegmentInfo(
      std::string_view key) const;  // empty: none. While debugging a tester's choice wins
  static void SetDebugSegment(const std::string& key, const std::string& value);  // from the next start on

 private:
  Dict<std::string, std::string> values_;
  bool isFetching_ = false;
};

struct S41_Segment {
  // None unless she takes part in the experiment with it.
  static S41ExclusiveSegment SegmentResult();
  static std::string BackRewardGroupId();  // of the present for who comes back; empty: none
};
