// RoomDecoModule: the player's own studios. Keys open them, place by place, and what she puts there stands behind her at home.
//
//   rules/     what is where, what it takes, what it earns: no screen
//   room/      the studio in the scene, its signs and its camera
//   flows/     what happens one after the other when she comes, taps, buys, goes
//   panels/    what she reads and presses
//   guides/    how she learns it
#pragma once
#include "game/core/start/framework_module.h"
#include "game/decoration/rules/deco_elements.h"
#include "game/decoration/rules/deco_income.h"
#include "game/decoration/rules/deco_keys.h"
#include "game/items/rewards/reward_module.h"

class RoomDecoModule : public FrameworkModule {
 public:
  DecoEvents events;
  DecoElements elements{events};
  DecoKeys keys;
  DecoIncome income;
  bool isGreeted = false;  // her guide still has words for her: the first keys come after them

  void InitModule() override;

  bool IsOpen() const;                                            // by her level, or by the debug panel
  bool IsIntroduced() const;                                      // and she knows: the menu leads there
  static std::string FirstPiece(), FirstGuest();                  // a present, and the client who brings it
  static RewardList GiveFirst(const std::string& id, int count);  // what each player gets to begin with
  // Whether all that stands there can be shown now. Whatever is missing is on its way then.
  static bool IsHere(const DecoStudio& studio);
  static bool IsHere(const DecoItem& item);
  bool IsIntroOver() const;  // the first guide has been played to its end

 private:
  void OnPropChanged(PropCategory category, const std::string& id, int count);
};

// The guides that have been played, by the names under which they are saved.
struct DecoGuideName {
  static constexpr const char *Opening = "RoomDecoFeatureOpenControl", *Menu = "DecoEnterTutorial",
                              *FirstKeys = "GuideIntroDecoUI", *FirstPiece = "GuideDecoPlacement",
                              *NewStudio = "DecoStudioUnlockTutorial", *Home = "DecoStudioSetMainTutorial";
};
