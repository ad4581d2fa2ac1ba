// FtueNodePlayer: the short tutorial of one feature, which plays it when its time has come:
//
//   struct WheelTutorial : FtueNodePlayer {
//     using FtueNodePlayer::FtueNodePlayer;
//     Task<> Execute() override {
//       wheel->Shine();
//       co_await UntilMoment(EFtueTriggerType::StylistXpUIOpen);
//     }
//   };
//   MakeRef<WheelTutorial>(panel)->Play().Forget();
//
// Meanwhile the back key does nothing. However it ends, also with its panel or by an error, the key is free again.
#pragma once
#include <set>

#include "engine/base/event.h"
#include "engine/base/task.h"
#include "game/common/guides.h"

class FtueNodePlayer : public Object {
 public:
  explicit FtueNodePlayer(Ref<Object> panel) : panel_(std::move(panel)) {}

  Event<> endAction;
  Task<> Play();
  bool IsPlaying() const { return isPlaying_ && panel_; }
  virtual bool IsFtuing() const { return false; }  // true: nothing comes by itself at home meanwhile
  static bool IsAnyFtuing();

 protected:
  virtual Task<> Execute() = 0;
  Task<> UntilMoment(EFtueTriggerType moment);  // a new one, not one that was before

 private:
  void OnMoment(const Arguments& moment);

  Ref<Object> panel_;
  std::set<EFtueTriggerType> seen_;
  bool isPlaying_ = false;
};
