/*
 * Lets a player watch a video to have rewards multiplied. Init takes the offer and hides the
 * button when it can't be made, else it prepares one info that the label, the events and the
 * rewards draw on. A click goes to Ask, which has the helper on the same object show the video; a
 * paid result then runs Multiply, the report and the caller's callback. Init must come before the
 * first click, since Ask works with what it has stored.
 */
#include "game/common/rewarded_video/rv_multiply_claim_button.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/currency_bar_type.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/services/vibration_module.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(RvMultiplyUIClaimButton)

void RvMultiplyUIClaimButton::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(this, [this] { Ask(); });
}

void RvMultiplyUIClaimButton::Init(RvMultiplyOffer offer, std::function<void()> onClaimed) {
  offer_ = std::move(offer);
  onClaimed_ = std::move(onClaimed);
  RvMultiplyInfo info;
  // Only ids that can be multiplied get in; Multiply later picks the rewards by this set.
  for (const Ref<GameReward>& reward : offer_.rewards)
    if (RvMultiplyUtil::RewardCanMultipliedForRv(reward->ID())) info.rewardPropIds.insert(reward->ID());
  // A factor of 1 or less, or a list without a fitting reward, hides the button, as does a video
  // that is not ready.
  const bool isOffered = offer_.config.offer && offer_.config.coefficient > 1 &&
                         !info.rewardPropIds.empty() && GameEntry::GetModule<RvStrategyModule>().RvIsReady();
  Owner()->SetActive(isOffered);
  if (!isOffered) return;
  info.config = offer_.config;
  info.uiInfo = RvMultiplyUtil::GetUIInfo(offer_.config.coefficient);
  label->SetText(info.uiInfo.labelText);
  Owner()->Get<RvStrategyUIHelper>()->SetEventParameter({.rv_origin = offer_.origin,
                                                         .rv_type = offer_.type,
                                                         .rv_variant = info.uiInfo.eventVariant,
                                                         .hasTime = false});
  // Comes last because the move empties `info`, which the label and the event parameters above
  // still read.
  info_ = std::make_shared<const RvMultiplyInfo>(std::move(info));
}

// Rewards outside the info are left as they are, but OnPaid gets the whole list. The info is set
// first, so that a reward has it when it multiplies itself.
static void Multiply(const RewardList& rewards, const GameReward::MultiplyInfo& info) {
  for (const Ref<GameReward>& reward : rewards) {
    if (!info->rewardPropIds.contains(reward->ID())) continue;
    reward->SetRvMultiplyInfo(info);
    reward->DoRvMultiReward();
  }
  ExtraRewards::OnPaid(rewards, true);
}

void RvMultiplyUIClaimButton::Ask() {
  if (isClaimed_) return;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::MediumImpact);
  // Holds copies of what the payment needs, so it does not depend on the button, which may be gone
  // when the video ends. An empty reason with the type "mission" becomes "rv_mission".
  const auto end = [self = Ref<RvMultiplyUIClaimButton>(this), rewards = offer_.rewards, info = info_,
                    reason = offer_.reason.empty() ? "rv_" + offer_.type : offer_.reason,
                    location = offer_.location, onClaimed = onClaimed_](const RvWatchResult& result) {
    // An unpaid result leaves isClaimed_ false, so the button can be clicked again.
    if (!result.IsPaid()) return;
    Multiply(rewards, info);
    RvStrategyAnalytics::SendRvTransactionEvent(rewards, reason, result, true, location);
    if (self) self->isClaimed_ = true;
    onClaimed();
  };
  Owner()->Get<RvStrategyUIHelper>()->TryToShowRv(
      RvStrategyUtil::RV_LOCATION_MISSION_CLAIM, end,
      SkipTicketExtraInfo{.buttonId = "multiply_offer_" + offer_.missionType,
                          .locationSource = offer_.location.empty() ? "collect_reward_" + offer_.missionType
                                                                    : offer_.location,
                          .reasonExtra = "double_reward"});
}

// ---- what can be multiplied, and how it is called

bool RvMultiplyUtil::RewardCanMultipliedForRv(std::string_view rewardPropId) {
  constexpr std::string_view ids[] = {PropID::SoftCurrency, PropID::HardCurrency, PropID::SkipAds,
                                      PropID::ContestCurrency};
  // Boosters count by their prefix, special currencies by their category, and the rest must be in
  // the list above.
  return rewardPropId.starts_with("Booster_") ||
         IsSpecialCurrency(ToPropCategory(ToCurrencyBarType(rewardPropId))) ||
         std::ranges::find(ids, rewardPropId) != std::end(ids);
}

// Other factors than two and three are written as the language writes numbers; reports always have a point.
RvMultiplyUIInfo RvMultiplyUtil::GetUIInfo(float coefficient) {
  const auto text = [](std::string_view key, const auto&... values) {
    return GameMultilingualModule::GetLocalizationText(key, values...);
  };
  // Compared with a tolerance, as a float may not be exactly 2: 2.04 is still "x2", while 2.1 goes
  // on to the general case.
  if (std::abs(coefficient - 2) < 0.05f)
    return {"x2", text("txt_RvStrategy_Multiplication_Label", text("txt_RvStrategy_Multiplication_Label_x2")),
            "double"};
  if (std::abs(coefficient - 3) < 0.05f)
    return {"x3", text("txt_RvStrategy_Multiplication_Label", text("txt_RvStrategy_Multiplication_Label_x3")),
            "triple"};
  const std::string number = Format("{0:0.0}", coefficient);
  std::string written = number;
  const GameLanguage language = GameMultilingualModule::CurrentLanguage();
  // For 2.5 the label gets "x2,5", in English and Japanese "x2.5"; `number` stays "2.5" for the
  // events.
  if (language != GameLanguage::English && language != GameLanguage::Japanese)
    std::ranges::replace(written, '.', ',');
  return {"x" + written, text("txt_RvStrategy_Multiplication_Label", "x" + written), number};
}
