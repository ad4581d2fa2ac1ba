/*
 * Decides how granted rewards are shown: in a panel that waits for the player, or as a direct
 * flight. OpenAsync first unpacks the list, then chooses by its contents and the options. Paths on
 * which nothing flies must switch the automatic change of the counters on again themselves.
 */
#include "game/common/rewards/cloth_reward_popup.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(ClothRewardPopup)

static bool IsPieceOfCollection(const Ref<GameReward>& reward) {
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(reward->propConfig());
  return dress && GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(dress->collectionId);
}

// A gift pack shows what was in it; a collection shows itself below its piece.
static RewardList Unpacked(const RewardList& rewards) {
  RewardList things;
  for (const Ref<GameReward>& reward : rewards) {
    // Packs are opened one level deep: a pack inside a pack is listed as it is.
    if (!reward->IsGiftPack()) things.push_back(reward);
    for (const RewardConfig& thing : reward->giftPackProps())
      things.push_back(MakeRef<GameReward>(thing, reward->Source()));
  }
  // The collection entry goes only if one of its kind of pieces is there to show it: a collection
  // piece, a collection and coins become piece and coins, while a collection without such a piece
  // stays.
  if (std::ranges::any_of(things, &IsPieceOfCollection))
    std::erase_if(things, [](const Ref<GameReward>& thing) {
      return thing->GetCategory() == PropCategory::WardrobeCollection;
    });
  return things;
}

Task<> ClothRewardPopup::OpenAsync(RewardList rewards, ClothRewardOptions options) {
  rewards = Unpacked(rewards);
  if (rewards.empty()) co_return CurrencyMenuTool::SetAutoChange(true);
  // One other thing is enough to skip the panel: a collection piece with coins flies directly
  // unless forced. The list can't be empty here, which all_of would take as true.
  const bool isPresented = options.isForced || std::ranges::all_of(rewards, &IsPieceOfCollection);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
      isPresented ? VibrationPresetType::Success : VibrationPresetType::LightImpact);
  Ref<ClothRewardPopup> popup;
  if (isPresented) popup = co_await GameEntry::GetModule<UIManager>().OpenUI<ClothRewardPopup>(options.panel);
  if (popup) {
    popup->isBoxed = options.isBoxed;
    const PopupReport& report = options.report;
    if (!report.name.empty()) popup->popupName = report.name;
    if (!report.result.empty()) popup->popupResult = report.result;
    if (!report.location.empty()) popup->popupLocation = report.location;
    if (!report.openType.empty()) popup->popupOpenType = report.openType;
    popup->SetRewards(rewards);
    if (!options.title.empty()) popup->title->SetText(options.title);
    if (!options.subTitle.empty()) popup->subTitle->SetText(options.subTitle);
    if (co_await popup->WaitForCollectAsync()) co_return co_await popup->PlayMultiRewardAsync(options.target);
    // She didn't collect, so no flight follows.
    co_return CurrencyMenuTool::SetAutoChange(true);
  }
  // Also reached when the panel was wanted but couldn't be opened, so the rewards are still shown.
  RewardCollectParameter flight{.hidesSource = false, .manualTransform = options.target};
  if (options.source) flight.GetSourcePositionFunc = MultiplyRewardPop::From(options.source);
  co_await MultiplyRewardPop::Show(rewards, std::move(flight));
}
