// CommonStateView: the coloured badge that tells how a mission, a challenge or a contest stands.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/ui/image.h"

class Text;
enum class MissionState : int;
enum class ChallengeMissionState : int;
enum class ContestMissionState : int;

ENUM(CommonUIState, int, None = 0, Ready = 1, Active = 2, Incomplete = 3, Voting = 4, VoteOver = 5,
     Complete = 6)

struct CommonUIStateData {
  static std::string ToStateName(CommonUIState state);  // in the player's language
  static CommonUIState ToCommonUIState(MissionState state);
  static CommonUIState ToCommonUIState(ChallengeMissionState state);
  static CommonUIState ToCommonUIState(ContestMissionState state);
};

class CommonStateView : public Component {
 public:
  SpriteName blueSp, redSp, yellowSp, greenSp;
  Color blueColor, redColor, yellowColor, greenColor;  // of the label
  Ref<Image> stateBg;
  Ref<Text> txtState;

  void ShowState(CommonUIState state);  // None hides it
  COMPONENT(Component, blueSp, redSp, yellowSp, greenSp, blueColor, redColor, yellowColor, greenColor,
            stateBg, txtState)

 private:
  CommonUIState state_ = CommonUIState::None;
};
