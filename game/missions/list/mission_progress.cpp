/*
 * Follows how far the assets of a mission or a feature have come, and lets the mode begin by that.
 * Prepare starts a fetch and hangs OnUpdated and OnCompleted on its progress object.
 * CheckForAcceptMission reads the same object, and after a failure calls Prepare again.
 */
#include "game/missions/list/mission_progress.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/common/asset_moments.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/client_mission.h"
#include "game/missions/mission_analytics.h"
#include "game/missions/mission_manager.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(MissionProgress)

void MissionProgress::OnEnabled() {
  // A mission's card leaves feature empty, and its fetch waits for OnMissionInfoShowed to bring
  // the id.
  if (!feature.empty()) Prepare();
}

void MissionProgress::OnMissionInfoShowed(const ClientMission& mission) {
  missionId_ = mission.Config().id;
  client->LoadSprite("icons/" + mission.ClientId());
  prepareTip->Owner()->SetActive(false);
  Prepare();
}

void MissionProgress::Prepare() {
  if (progress_) {  // of the card before
    // Without this a late report about the card before would move this bar, and would count as
    // prepared the mission now in missionId_.
    progress_->OnUpdated.Remove<&MissionProgress::OnUpdated>(this);
    progress_->OnCompleted.Remove<&MissionProgress::OnCompleted>(this);
  }
  begun_ = FrameClock::Current().time;
  indicator->amount = 0;
  prepareLoading->SetActive(GameAssetLogic::Instance().IsRunning());
  progress_ = MakeRef<StrategicProgress>();
  progress_->OnUpdated.Add<&MissionProgress::OnUpdated>(this);
  progress_->OnCompleted.Add<&MissionProgress::OnCompleted>(this);
  if (feature.empty())
    AssetMoments::OnMissionInfoShowed(missionId_, progress_).Forget();
  else
    AssetMoments::OnFeatureShowed(feature, progress_).Forget();
}

void MissionProgress::OnUpdated(float progress) { indicator->amount = progress; }

void MissionProgress::OnCompleted() {
  // After a failure the loading sign stays, and the next CheckForAcceptMission finds the progress
  // completed but not successful.
  if (!progress_->IsSuccessful()) return;
  prepareLoading->SetActive(false);
  if (ClientMission* mission = GameEntry::GetModule<MissionManager>().Find(missionId_))
    AnalyticsMission::OnPrepared(*mission);
}

bool MissionProgress::CheckForAcceptMission() {
  if (!GameAssetLogic::Instance().IsRunning()) return true;  // what ships is all there is
  if (progress_ && progress_->IsSuccessful()) return true;
  constexpr float toRead = 3;
  constexpr double patience = 20;  // so long without anything: there is no network
  // Both must hold: after 25 seconds at 0 she is told of the network, but at 0.01 she still gets
  // the usual text.
  const bool isStuck = indicator->amount == 0 && FrameClock::Current().time - begun_ > patience;
  label->SetText(GameMultilingualModule::GetLocalizationText(isStuck ? "txt_Addressable_Tooltip_003"
                                                             : feature.empty()
                                                                 ? "txt_Addressable_Tooltip_001"
                                                                 : "txt_Addressable_Tooltip_002"));
  prepareTip->Show(toRead);
  if (progress_ && progress_->IsCompleted()) {
    const double begun = begun_;
    Prepare();
    // Prepare sets begun_ to now. Were that kept, each tap after a failure would start the 20
    // seconds afresh, and the text for a stuck fetch might not come up.
    begun_ = begun;  // she has waited since then
  }
  return false;
}
