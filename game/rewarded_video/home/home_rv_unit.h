// HomeRvUnit: when the home offers a video by itself. First a cat comes, then a small card, and so on by turns, each after
// some time and only while she rests in her room. In her studio the card has presents of its own.
#pragma once
#include <algorithm>

#include "engine/base/task.h"
#include "game/rewarded_video/cat/home_cat_player.h"
#include "game/rewarded_video/home/home_rv_config.h"
#include "game/rewarded_video/home/home_rv_offer.h"

struct HomeRvTimes {  // in seconds
  float start, between, afterWatching, duration;
};

// One kind of offer: it waits, opens, and waits again.
class HomeRvSchedule {
 public:
  using Presenter = Task<HomeRvEndType> (*)(const HomeRvConfig& config, float seconds);
  HomeRvSchedule(HomeRvType type, HomeRvTimes times, Presenter presenter)
      : selector_(type), times_(times), presenter_(presenter), wait_(times.start) {}

  bool Tick(float seconds, bool mayOpen);  // true: it has opened
  void WaitAgain() { wait_ = times_.between; }
  void Hurry(float seconds) { wait_ = std::min(wait_, seconds); }
  bool IsOpen() const { return isOpen_; }
  bool HasShown() const { return hasShown_; }
  int OpenLevel() const { return selector_.OpenLevel(); }

 private:
  Task<> Open();
  HomeRvRewardSelector selector_;
  HomeRvTimes times_;
  Presenter presenter_;
  float wait_;
  bool isOpen_ = false, hasShown_ = false;
};

class HomeRvUnit {
 public:
  // To try the cat: it comes every few seconds, in the way that is chosen here, or in all of them by turns.
  static inline bool InCatTest = false;
  static inline CatMoveType TestMoveType = CatMoveType::None;

  HomeRvUnit();
  void Update(float seconds);

 private:
  HomeRvSchedule cat_, card_, studioCard_;
  int openLevel_;
  float idle_ = 0, studioIdle_ = 0;  // for how long she has rested
  bool hasBegun_ = false;
};
