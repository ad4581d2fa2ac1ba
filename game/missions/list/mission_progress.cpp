#include "game/missions/list/mission_progress.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/common/asset_moments.h"
#include "game/core/start/game_entry.h"
#include "game/missions/client_mission.h"
#include "game/missions/mission_analytics.h"
#include "game/missions/mission_manager.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(MissionProgress)

void MissionProgress::OnMissionInfoShowed(const ClientMission& mission) {
  missionId_ = mission.Config().id;
  client->LoadSprite("icons/" + mission.ClientId());
  prepareTip->Owner()->SetActive(false);
  Prepare();
}

void MissionProgress::Prepare() {
  if (progress_) {  // of the card before
    progress_->OnUpdated.Remove<&MissionProgress::OnUpdated>(this);
    progress_->OnCompleted.Remove<&MissionProgress::OnCompleted>(this);
  }
  indicator->amount = 0;
  prepareLoading->SetActive(true);
  progress_ = MakeRef<StrategicProgress>();
  progress_->OnUpdated.Add<&MissionProgress::OnUpdated>(this);
  progress_->OnCompleted.Add<&MissionProgress::OnCompleted>(this);
  AssetMoments::OnMissionInfoShowed(missionId_, progress_).Forget();
  if (!GameAssetLogic::Instance().IsRunning()) prepareLoading->SetActive(false);
}

void MissionProgress::OnUpdated(float progress) { indicator->amount = progress; }

void MissionProgress::OnCompleted() {
  if (!progress_->IsSuccessful()) return;
  prepareLoading->SetActive(false);
  if (ClientMission* mission = GameEntry::GetModule<MissionManager>().Find(missionId_))
    AnalyticsMission::OnPrepared(*mission);
}

bool MissionProgress::CheckForAcceptMission() {
  if (!GameAssetLogic::Instance().IsRunning()) return true;  // what ships is all there is
  if (progress_ && progress_->IsSuccessful()) return true;
  constexpr float seconds = 3;
  prepareTip->Show(seconds);
  if (progress_ && progress_->IsCompleted()) Prepare();
  return false;
}
