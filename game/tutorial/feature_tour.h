// FeatureTour: how a feature shows itself once, over its own panel:
//
//   static Task<> Tell(FTUEUI& screen) { co_await screen.Say("txt_7Day_FTUE_dialog_003", "SevenDayPopup/day1"); }
//   ...
//   co_await FeatureTour::Run(this, Tell);   // ends in any case, also with the panel
//
// Until then the back key does nothing. A guide that speaks has its say first.
#pragma once
#include "game/common/ftue_node_player.h"
#include "game/tutorial/ftue_ui.h"

class FeatureTour : public FtueNodePlayer {
 public:
  using Words = Task<> (*)(FTUEUI& screen);
  FeatureTour(Ref<UIPanel> panel, Words words) : FtueNodePlayer(panel), tourOf_(panel), words_(words) {}

  static bool IsWanted();  // neither testers nor scripts that know the game are shown around
  static Task<bool> Run(Ref<UIPanel> panel, Words words);  // false: she hasn't heard all of it
  bool IsFtuing() const override { return true; }

 protected:
  Task<> Execute() override;

 private:
  Ref<UIPanel> tourOf_;
  Words words_;
  bool isTold_ = false;
};
