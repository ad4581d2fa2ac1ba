// SkippableWait: the time between two rounds of a mode, which the player may end for gems or for a video. WaitView shows it on
// any panel:
//
//   wait->GetWait = [] { return Current()->Wait(); };                         // asked again and again
//   wait->EndWait = [](WaitSkip skip) { Current()->EndWait(skip); };          // paid for; the panel may be gone by then
//   wait->onSkipped.Add(this, [this](WaitSkip skip) { BeginNext(); });        // so the panel can go on
#pragma once
#include <functional>
#include <string>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "engine/ui/image.h"

class QzButton;

ENUM(BattleCoolDownCostType, int, None = 0, RV = 1, Gems = 2)

struct SkippableWait {
  DateTime end;
  BattleCoolDownCostType costType = BattleCoolDownCostType::None;
  int gems = 0, minutes = 0;  // each begun step of so many minutes costs so many gems

  TimeSpan Left() const;  // never below 0
  bool IsOver() const { return Left() <= TimeSpan(); }
  int Price() const;  // now
};

struct WaitSkip {
  bool isByVideo = false;
  int gems = 0;  // that she has paid
};

class WaitView : public Component {
 public:
  Ref<SceneObject> rematchTimeRoot;  // with the countdown
  Ref<QzButton> btnSpeedup, btnRv;   // for gems, for a video
  Ref<SceneObject> start;            // in their place when there is nothing to wait for
  std::string rvType, rvOrigin;      // of the video, in analytics
  std::string rvLocation, rvReason;
  std::string ticketButton;  // of a ticket in place of a video; empty: the reason
  std::string ticketLocation = "ootd_scene";
  Color tooDearColor;

  std::function<SkippableWait()> GetWait;
  std::function<void(WaitSkip)> EndWait;
  Event<WaitSkip> onSkipped;

  // One choice for each showing: from then on neither button answers, until a purchase is given up.
  bool isChosen = false;
  COMPONENT(Component, rematchTimeRoot, btnSpeedup, btnRv, start, rvType, rvOrigin, rvLocation, rvReason,
            ticketButton, ticketLocation, tooDearColor)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  Task<> SkipForGems();
  void SkipByVideo();

  Color usualColor_;
  std::int64_t shown_ = 0;  // the end of the wait that it counts to
};
