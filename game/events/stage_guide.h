// StageGuide: how the guide of a game of five boards begins: what is won, what a move costs, and the first ones as a present.
#pragma once
#include <functional>
#include <string>

#include "game/items/rewards/reward_config.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/step_reports.h"

class StageBoxes;

struct StageGuide {
  std::string name;  // "Hidden": its texts are txt_Hidden_Guide_002 and so on, its gift ui/HiddenFreeGift
  std::string panel, board;  // "HiddenMainPop", and what lies on the table there
  RewardConfig present;
  StepReport told;
  bool tellsOfBox = false;        // that she has looked into the first one is a step of its own
  std::function<void()> onGiven;  // comes with the present

  Task<> Begin(FTUEUI& screen) const;
  static Task<> ShowBoxes(FTUEUI& screen, Ref<StageBoxes> boxes,
                          std::string key);  // all five, with these words
  void GoOn() const;  // the game has died after that: she has at least the present again
};
