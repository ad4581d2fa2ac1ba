/*
 * Reduces the states of missions, challenges and contests to one shared CommonUIState and draws it
 * as a badge. The overloads of ToCommonUIState do the reduction, ToStateName finds the localized
 * label, and ShowState chooses picture and colour. A state without a counterpart becomes None,
 * which hides the badge.
 */
#include "game/missions/states/common_state_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/states/challenge_mission_state.h"
#include "game/missions/states/contest_mission_state.h"
#include "game/missions/states/mission_state.h"

REGISTER_TYPE(CommonStateView)

std::string CommonUIStateData::ToStateName(CommonUIState state) {
  const char* key = "";
  switch (state) {
    // None has no label and returns before the table of texts is asked.
    case CommonUIState::None:
      return "";
    case CommonUIState::Ready:
      key = "txt_Challenge_UI_State_Ready";
      break;
    case CommonUIState::Active:
      key = "txt_Challenge_UI_State_Active";
      break;
    case CommonUIState::Incomplete:
      key = "txt_Activity_MissionContent_007";
      break;
    case CommonUIState::Voting:
      key = "txt_Contest_UI_State_Voting";
      break;
    case CommonUIState::VoteOver:
      key = "txt_Contest_UI_State_Get_Result";
      break;
    case CommonUIState::Complete:
      key = "txt_Activity_MissionContent_005";
      break;
  }
  return GameMultilingualModule::GetLocalizationText(key);
}

CommonUIState CommonUIStateData::ToCommonUIState(MissionState state) {
  switch (state) {
    case MissionState::Ready:
      return CommonUIState::Ready;
    case MissionState::Incomplete:
      return CommonUIState::Incomplete;
    // Complete and Finish look the same on the badge; whoever must tell them apart needs the
    // MissionState itself.
    case MissionState::Complete:
    case MissionState::Finish:
      return CommonUIState::Complete;
    default:
      return CommonUIState::None;
  }
}

CommonUIState CommonUIStateData::ToCommonUIState(ChallengeMissionState state) {
  switch (state) {
    case ChallengeMissionState::Ready:
      return CommonUIState::Ready;
    // A challenge stays Active from its start on, even when its own state is Complete, so this
    // overload never yields the green badge.
    case ChallengeMissionState::InProgress:
    case ChallengeMissionState::BattleFinish:
    case ChallengeMissionState::Complete:
      return CommonUIState::Active;
    default:
      return CommonUIState::None;
  }
}

CommonUIState CommonUIStateData::ToCommonUIState(ContestMissionState state) {
  switch (state) {
    case ContestMissionState::Ready:
      return CommonUIState::Ready;
    case ContestMissionState::InVoting:
      return CommonUIState::Voting;
    // The names shift here: a contest's Complete means that the voting is over, and only Over
    // becomes the common Complete.
    case ContestMissionState::Complete:
      return CommonUIState::VoteOver;
    case ContestMissionState::Over:
      return CommonUIState::Complete;
    default:
      return CommonUIState::None;
  }
}

// The badge is switched on before the early return, because a repeated state skips the drawing.
// After Ready, None, Ready the last call only makes the object visible again: None isn't stored in
// state_, so picture and label still belong to Ready.
void CommonStateView::ShowState(CommonUIState state) {
  Owner()->SetActive(state != CommonUIState::None);
  if (state == CommonUIState::None || state == state_) return;
  state_ = state;
  // Blue is the starting choice and remains for Ready alone; the tests below replace it for the
  // other visible states.
  SpriteName picture = blueSp;
  Color color = blueColor;
  if (state == CommonUIState::Active || state == CommonUIState::Voting)
    picture = yellowSp, color = yellowColor;
  if (state == CommonUIState::Incomplete) picture = redSp, color = redColor;
  if (state == CommonUIState::VoteOver || state == CommonUIState::Complete)
    picture = greenSp, color = greenColor;
  stateBg->sprite = picture;
  txtState->color = color;
  txtState->SetText(CommonUIStateData::ToStateName(state));
}
