// GameAnalyticsModule: tells when the player leaves and comes back, and measures how long she was away while the game
// still loaded.
#pragma once
#include "game/core/start/framework_module.h"

class GameAnalyticsModule : public FrameworkModule {
 public:
  GameAnalyticsModule();
  void InitModule() override;
  void OnApplicationPause(bool isPaused) override;
  void Update(float elapseSeconds, float realElapseSeconds) override;
  void OnApplicationQuit() override;
  void OnApplicationFocus(bool hasFocus) override { CountAbsence(!hasFocus); }

  double StartedAt() const { return startedAt_; }  // seconds of real time, as the next
  double BackgroundTime() const { return backgroundTime_; }
  void EndLoading() { isLoading_ = false; }

 private:
  void CountAbsence(bool isLeaving);

  double startedAt_, leftAt_ = 0, backgroundTime_ = 0;
  int depth_ = 0;  // a pause comes with a loss of focus
  bool isLoading_ = true, isPaused_ = false;
};
