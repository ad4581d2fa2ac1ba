// ZurizadaModule: What I wear today. On three days of the week it opens a day with the next theme (zurizada_day.h); the player's
// very first one comes with her level.
#pragma once
#include <memory>

#include "game/core/start/framework_module.h"
#include "game/events/event_control.h"
#include "game/photo/zurizada/zurizada_day.h"

class ZurizadaModule : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void LaterInit() override;

  bool IsOpen() const;  // her level has opened it
  ZurizadaDay* Current() const { return day_.get(); }

  // While one lives, no day ends: she is in the middle of a round.
  struct Playing {
    Playing();
    ~Playing();
    Playing(const Playing&) = delete;
  };

  IEvent* BaseEvent() const override { return day_.get(); }
  bool CheckGenerateEvent() override;
  int LastIndex() const override;
  void OpenForDebugging(int theme);  // now, for a day
  void StayAwayForDebugging();       // no day begins any more

 private:
  void Open(DateTime start, int minutes);
  void End();

  std::unique_ptr<ZurizadaDay> day_;
  int playing_ = 0;
};
