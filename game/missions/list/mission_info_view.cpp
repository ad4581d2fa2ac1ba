/*
 * Fills a mission's card and passes on its two buttons. SetMission writes the texts, pictures,
 * progress, badges and star fields, and decides the wording and presence of the accept button;
 * showing the card is a separate call. Whoever owns the card must set onClose and onAccept before
 * a button is tapped.
 */
#include "game/missions/list/mission_info_view.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/client_mission.h"
#include "game/missions/list/mission_badges.h"
#include "game/missions/list/mission_person.h"
#include "game/missions/list/mission_progress.h"
#include "game/missions/list/star_fields.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MissionInfoView)

void MissionInfoView::OnCreated() {
  close->onClick.Add(this, [this] { onClose(); });
  accept->onClick.Add(this, [this] {
    // The card stays active while it fades out, so a tap can still arrive then. It is dropped
    // before the progress check is even asked.
    if (!IsHiding() && progress->CheckForAcceptMission()) onAccept(*mission_);
  });
}

void MissionInfoView::SetMission(ClientMission& mission, bool canBegin) {
  // Only the address is kept, so the mission must outlive its use by the card.
  mission_ = &mission;
  title->SetText(mission.Name());
  story->SetText(mission.Description());
  place->Show("pictures/" + mission.Config().backgroundImage);
  ShowPerson(*person, mission);
  progress->OnMissionInfoShowed(mission);
  ShowBadges(*badges, mission);
  ShowStarFields(*rewards, mission);
  // The first match wins: complete, then any state but Ready, and only for a Ready mission its
  // type.
  const char* label = mission.IsComplete()                                 ? "txt_Activity_MissionContent_011"
                      : mission.Data().MissionState != MissionState::Ready ? "txt_Activity_MissionContent_009"
                      : mission.Config().missionType == MissionType::Normal
                          ? "txt_Activity_MissionContent_008"
                          : "txt_Selfie_Begin";
  accept->label->Owner()->Get<Text>()->SetText(GameMultilingualModule::GetLocalizationText(label));
  // A mission that is done loses the button even where beginning is allowed.
  accept->Owner()->SetActive(canBegin && !mission.IsDone());
}
