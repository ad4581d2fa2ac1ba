/*
 * Sends the analytics of tutorial steps, each at most once per save. Follow turns a moment of the
 * game, together with her level and the mission in hand, into step numbers; OnLevelClaimed does so
 * for a claimed level. Both call a StepReport, which joins its tutorial name and the step into an
 * id, stops if the save already holds that id, and otherwise records and sends it. Callers can
 * therefore report a step as often as its moment comes.
 */
#include "game/tutorial/step_reports.h"

#include <algorithm>

#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/tutorial.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/client_missions.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/feature_open_config.h"
#include "game/core/tables/general_data.h"

constexpr StepReport firstClient{"Tutorial step XP, First Client, First Mission"},
    giftPack{"Tutorial step Gift pack and Starter Pack"},
    bonusStyles{"Tutorial step New Mission, Activity feed, DressUP UI scoring, bonus tag"},
    firstPurchase{"Tutorial step New Client Buy Item"}, shop{"Tutorial step Shop"},
    looks{"Tutorial step Accesories"}, stars{"Tutorial step Booster Upgrade"},
    designer{"Tutorial step Designer"}, severalWishes{"Tutorial step Multi requirements"},
    whatIWear{"Tutorial step OOTD"}, selfie{"Tutorial step Selfie"}, looksOfTheDay{"Tutorial step #WiW"};

// Sends the step only when none of the listed ones has been sent. With 3 and 4 in the list, a call
// for 4 stays silent once 3 is told.
void StepReport::FirstOf(std::initializer_list<int> steps, int step) const {
  const auto isTold = [this](int one) {
    return GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData->_ftueEventSave.IsSended(
        Format("{0}_{1}", tutorial, one));
  };
  if (std::ranges::none_of(steps, isTold)) (*this)(step);
}

void StepReport::operator()(int step, int level) const {
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  // shop(11) has the id "Tutorial step Shop_11". The name is part of what the save remembers, so
  // changing it would make old steps count as unsent.
  const std::string id = Format("{0}_{1}", tutorial, step);
  if (storage.StorageData().NewFtueSaveData->_ftueEventSave.IsSended(id)) return;
  storage.Edit().NewFtueSaveData->_ftueEventSave.SetSended(id);
  AnalyticsTutorial::SendStep(std::string(tutorial), step, [level](GameAnalytics::Parameters& parameters) {
    AnalyticsValue& name = parameters["tutorial_step_name"];  // "Start mission {0}"
    name = Format(name.Text(), ClientMissions::IndexOf(MissionAttempt::Current().id));
    // A step named "Level up X", in upper or lower case, gets the level in place of the X. Here
    // only the openings in OnLevelClaimed pass a level.
    if (std::ranges::equal(name.Text(), std::string_view("level up x"), {}, &::tolower))
      name = Format("Level up {0}", level);
  });
}

// One row holds a mission's step for each of six moments. Of gives 0 for a moment the row leaves
// out and for any other moment, so callers must test for more than 0.
struct MissionSteps {  // 0: none
  std::string_view mission;
  const StepReport& told;
  int start = 0, talked = 0, submitted = 0, scored = 0, rewarded = 0, thanked = 0;

  int Of(EFtueTriggerType moment) const {
    using enum EFtueTriggerType;
    return moment == MissionStart            ? start
           : moment == MissionEnterDialogEnd ? talked
           : moment == DressUp_SubmitClick   ? submitted
           : moment == Mission_ScoreShow     ? scored
           : moment == MissionRewardClaimed  ? rewarded
           : moment == MissionDialogFinish   ? thanked
                                             : 0;
  }
};
// The numbers stand in the order of the fields. Mission 0001 sends 7 at its start and 20 at the
// submit click, but nothing when the score shows.
constexpr MissionSteps missions[] = {{"0001", firstClient, 7, 8, 20, 0, 21, 22},
                                     {"0002", bonusStyles, 5, 6, 18, 20, 21, 22},
                                     {"0007", firstPurchase, 9, 10, 20, 21, 22, 23},
                                     {"0003", shop, 5, 6, 7, 8, 9, 10},
                                     {"0008", shop, 15, 0, 16, 0, 0, 0},
                                     {"0021", stars, 6, 0, 16, 17, 18, 19},
                                     {"0004", looks, 9, 10, 13, 14, 15, 16},
                                     {"0005", designer, 1, 2, 9, 10, 11, 12},
                                     {"0281", selfie, 3, 4, 9, 0, 10, 0}};

void StepReports::Follow(EFtueTriggerType moment) {
  const int level = GameEntry::GetModule<StylistXpControl>().Level();
  if (moment == EFtueTriggerType::ShopMainViewOpen && level == 4) shop(1);
  if (moment == EFtueTriggerType::LevelUp) {
    if (level == 3) giftPack(1);
    if (level == 4) firstPurchase(1);
    if (level == 5) shop(11);
    if (level == 6) looks(1);
    if (level == OpenLevelOf(FeatureID::OOTD)) whatIWear(1);
    if (level == OpenLevelOf(FeatureID::Zurizada)) looksOfTheDay(1);
  }
  if (moment == EFtueTriggerType::StylistXpUIOpen) {
    if (level == 3) firstClient(23), giftPack(2);
    if (level == 5) shop(12);
    if (level == 6) looks(2);
    if (level == OpenLevelOf(FeatureID::OOTD)) whatIWear(2);
  }
  // Opening and closing the popup share one branch: at level 4 they send steps 7 and 8 of
  // firstPurchase.
  const bool isNewClient = moment == EFtueTriggerType::ClientRewardPopupOpen;
  if (isNewClient || moment == EFtueTriggerType::ClientRewardPopupClose) {
    if (level == 4) firstPurchase(isNewClient ? 7 : 8);
    if (ClientMissions::IsInPlay("0021")) stars(isNewClient ? 2 : 3);
  }
  if (moment == EFtueTriggerType::StylistRewardClaimed) {
    if (level == 3) giftPack(4);
    if (level == 4) firstPurchase(5);
    if (level == 5) shop(14);
  }
  const std::string& mission = MissionAttempt::Current().id;
  // Everything below needs a mission in hand. The reports above must stay before this return,
  // since they are due without one too.
  if (mission.empty()) return;
  if (moment == EFtueTriggerType::Selfie_SetName) selfie(11);
  if (moment == EFtueTriggerType::Selfie_SelectAPose) selfie(12);
  if (moment == EFtueTriggerType::Selfie_PoseConfirm) selfie(13);
  if (moment == EFtueTriggerType::Selfie_PosePost) selfie(14);
  for (const MissionSteps& steps : missions)
    if (steps.mission == mission && steps.Of(moment) > 0) steps.told(steps.Of(moment));
  // Built on each call because its mission comes from the settings and isn't known beforehand. A
  // mission that also has a row in the table sends the steps of both.
  const MissionSteps several{mission, severalWishes, 1, 0, 5, 0, 6, 7};
  if (several.Of(moment) > 0 && mission == GeneralDataMgr::GetString("MultiRequirement_Guide_MissionId"))
    severalWishes(several.Of(moment));
}

void StepReports::OnLevelClaimed(int level) {
  constexpr std::tuple<FeatureID, std::string_view, int> openings[] = {
      {FeatureID::OOTD, "Tutorial step OOTD", 3},
      {FeatureID::GTL, "Tutorial step GTL", 1},
      {FeatureID::Maze, "Tutorial Maze event", 1},
      {FeatureID::FashionContest, "Tutorial Fashion Contest", 1}};
  // The id depends on the name and step alone, so step 3 of "Tutorial step OOTD" continues steps 1
  // and 2, which whatIWear sends in Follow.
  for (const auto& [feature, tutorial, step] : openings)
    if (OpenLevelOf(feature) == level) StepReport{tutorial}(step, level);
  if (level == 2) firstClient(2);
  if (level == 3) giftPack(3);
  if (level == 4) firstPurchase(3), firstPurchase(4);
  if (level == 5) shop(13);
  if (level == 6) looks(3);
}
