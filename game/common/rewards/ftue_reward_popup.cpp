/*
 * Opens the panel and hands it back filled, without waiting for the player, so that the caller can
 * point at its parts first. The answer is null if there are no rewards or the panel doesn't open.
 */
#include "game/common/rewards/ftue_reward_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(FTUERewardPopup)

Task<Ref<FTUERewardPopup>> FTUERewardPopup::Create(RewardList rewards, std::string title, std::string content,
                                                   std::string path) {
  if (rewards.empty()) co_return nullptr;
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<FTUERewardPopup>(std::move(path));
  if (!popup) co_return nullptr;
  popup->SetRewards(std::move(rewards));
  popup->title->SetText(std::move(title));
  popup->subTitle->SetText(std::move(content));
  co_return popup;
}
