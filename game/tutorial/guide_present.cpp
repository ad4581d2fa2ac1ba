/*
 * Gives a set of rewards and then shows it in a popup, while the guide that called waits for both.
 */
#include "game/tutorial/guide_present.h"

#include "game/common/analytics/transaction.h"
#include "game/common/rewards/ftue_reward_popup.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/in_game_special_reward_module.h"
#include "game/tutorial/ftue_module.h"

// The strings are taken by value, since the coroutine may outlive the caller's temporaries.
Task<> GivePresent(std::string rewards, std::string titleKey, std::string textKey) {
  RewardList present;
  if (!GameEntry::GetModule<InGameSpecialRewardModule>().GenerateRewards(rewards, present)) co_return;
  // Given before the popup is made, so the present doesn't depend on her collecting it there.
  Give(present, {.button = "collect",
                 .reason = rewards == "FTUE_BreakupEquality" ? rewards : "step5_purchase_reward"});
  GameEntry::GetModule<FTUEModule>().OnPresentGiven();
  const Ref<FTUERewardPopup> popup =
      co_await FTUERewardPopup::Create(present, GameMultilingualModule::GetLocalizationText(titleKey),
                                       GameMultilingualModule::GetLocalizationText(textKey));
  // Without a popup, or when the wait yields false, the rewards aren't played.
  if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync();
}
