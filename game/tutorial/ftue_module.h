// FTUEModule: begins the guides when their moments come, and remembers which the player has seen.
#pragma once
#include "game/core/start/framework_module.h"
#include "game/tutorial/guide.h"

class FTUEModule : public FrameworkModule {
 public:
  void InitModule() override {}
  void LaterInit() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;

  static bool IsDone(std::string_view key);
  // A guide's end does; earlier for one that can't be played twice.
  static void MarkDone(std::string_view key);
  bool IsRunning() const { return isRunning_; }

 private:
  Task<> Run(Guide guide);
  bool isRunning_ = false;
};
