/*
 * Two components write the time left until a deadline into a text at each update: one for a
 * running contest or its vote, the other for the wait until the next opening. Setting a deadline
 * also updates at once, so no old text stays for a frame.
 */
#include "game/events/contest/contest_countdown_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/offer_timer.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(ContestCountdownView)
REGISTER_TYPE(ContestMissionEmptyItem)

void ContestCountdownView::Follow(Ref<ContestMission> contest) {
  contest_ = std::move(contest);
  const ContestMissionState state = contest_->State();
  // Visibility is decided only here, so after a change of state Follow has to be called again.
  Owner()->SetActive(state == ContestMissionState::Ready || state == ContestMissionState::InVoting);
  OnUpdate();
}

void ContestCountdownView::OnUpdate() {
  if (contest_) downTime->SetText(Timer::GetExpireTimeByTimeSpan(contest_->End() - GameGlobalUtil::Now()));
}

void ContestMissionEmptyItem::Follow(DateTime nextOpening) {
  end_ = nextOpening;
  OnUpdate();
}

void ContestMissionEmptyItem::ShowLocked(int level) {
  // The default date stands for "no countdown" and keeps OnUpdate from writing over the locked
  // text.
  end_ = DateTime();
  m_TxtMsg->SetText(GameMultilingualModule::GetLocalizationText("txt_Contest_UI_Feed_Lock", level));
}

void ContestMissionEmptyItem::OnUpdate() {
  if (end_ == DateTime()) return;
  if (end_ == DateTime::Largest())
    return m_TxtMsg->SetText(GameMultilingualModule::GetLocalizationText("txt_Contest_UI_Feed_Coming"));
  m_TxtMsg->SetText(GameMultilingualModule::GetLocalizationText(
      "txt_Contest_UI_Feed_No_Active", Timer::GetExpireTimeByTimeSpan(end_ - GameGlobalUtil::Now())));
}
