// A star makes a piece worth more for good. What the first one takes is a present.
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewards/ftue_reward_popup.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/rewards/in_game_special_reward_module.h"
#include "game/tutorial/guide.h"

static const PropBagData* Piece() {
  return GameEntry::PropManager().GetItemBagData(GeneralDataMgr::GetString("Guide_FirstStar_Piece"));
}

static bool IsDue() {
  return !Guides::IsFirstPlayDue() && Home::IsIdle() &&
         GameEntry::StylistXpControl().Level() >= GeneralDataMgr::GetInt("Guide_FirstStar_Level");
}

static Task<> Run(FTUEUI& screen) {
  const PropBagData* piece = Piece();
  if (!piece || !piece->IsGained() || piece->Star() > 1) co_return;
  if (!StarUp::CanPay(*piece)) {  // so a second try after an interrupted one gives nothing more
    const auto text = [](const char* key) { return GameMultilingualModule::GetLocalizationText(key); };
    RewardList present;
    if (!GameEntry::InGameSpecialRewardModule().GenerateRewards("FTUE_StarUpgrade_001", present)) co_return;
    GameEntry::RewardModule().DoReward(present);
    const Ref<FTUERewardPopup> popup = co_await FTUERewardPopup::Create(
        present, text("txt_FTUE_BoosterUpgrade_005"), text("txt_FTUE_BoosterUpgrade_006"));
    if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync();
  }
  co_await screen.Say("txt_FTUE_BoosterUpgrade_007");
  const Task<> upgrade = StarUp::Open(*piece);
  co_await screen.Point("popup_starup/_mButtonStarUp");
  co_await upgrade;
}
GUIDE("DirectorNode_Step_BoosterUpgrade", IsDue, Run)
