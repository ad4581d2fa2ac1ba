/*
 * Shows what the places of a contest win. ShowContestPrizes gives each row below an object its
 * place and prize, and the row draws the rewards and fits its ribbon to them. TellAboutContest
 * opens the introduction with the contest's texts and pictures and fills its prize list the same
 * way.
 */
#include "game/events/contest/contest_prizes.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/reward_module.h"
#include "game/missions/mission_introduction.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ContestInfoRankItemView)

void ContestInfoRankItemView::Show(int place, const std::vector<RewardConfig>& rewards) {
  // No reward or one gives 582, two give 502, three give 422. The index is capped at 3 below, so
  // more rewards use the last width and don't read past the array.
  constexpr float ribbon[] = {582, 582, 502, 422};  // by the number of rewards
  m_Rank->SetText(GameMultilingualModule::GetLocalizationText("txt_Challenge_UI_Info_Place", place));
  const RewardList shown =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, rewards);
  // Rewards beyond the number of cells aren't shown, but they still count for the ribbon's width.
  for (std::size_t i = 0; i < m_Rewards.size(); ++i) {
    m_Rewards[i]->SetActive(i < shown.size());
    if (i >= shown.size()) continue;
    m_Icons[i]->LoadSprite(shown[i]->GetItemIconWhenDisplay());
    m_TxtCounts[i]->SetText(std::to_string(shown[i]->SourceCount()));
  }
  m_BgRact->SetWidth(ribbon[std::min<std::size_t>(shown.size(), 3)]);
}

void ShowContestPrizes(SceneObject& places, const ContestMission& contest) {
  int place = 0;
  // The place is simply the row's turn among the children, starting at 1, so reordering them in
  // the part changes which prize each one shows.
  for (ContestInfoRankItemView* row : places.GetAllInChildren<ContestInfoRankItemView>(true)) {
    ++place;
    row->Show(place, ContestTables::Get().PrizeOf(contest.Config(), place));
  }
}

Task<> TellAboutContest(Ref<ContestMission> contest) {
  const Ref<DressupMissionIntroduction> popup = co_await DressupMissionIntroduction::Open(
      "ui/popup_dressup_mission_Introduction_contest", {.title = contest->Name(),
                                                        .text = contest->Description(),
                                                        .wishes = contest->Config().Requirements(),
                                                        .bonusTags = {}});
  if (!popup) co_return;
  // The part must have children named "place" and "person", each with a LoadablePicture; neither
  // is tested for.
  popup->Owner()->Find("place")->Get<LoadablePicture>()->Show(contest->Place());
  popup->Owner()->Find("person")->Get<LoadablePicture>()->Show(contest->Guest());
  ShowContestPrizes(*popup->rewards, *contest);
}
