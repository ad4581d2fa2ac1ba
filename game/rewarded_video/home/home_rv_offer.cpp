/*
 * Takes the rewards of one row through an offer: shown as cells, named in reports, granted when
 * the video is paid, then flown home. They are generated once, in the constructor, and the later
 * steps read the same list, so what she sees is what she gets. Ask goes through the button's
 * RvStrategyUIHelper and settles the rewards before it tells the caller how it ended. FlyHome and
 * OfferMore are meant for after that.
 */
#include "game/rewarded_video/home/home_rv_offer.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/common/analytics/prop_analytics.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/ui/widgets/loadable_image.h"

HomeRvOffer::HomeRvOffer(const HomeRvConfig& config, HomeRvPlace place)
    : place_(std::move(place)),
      rewards_(GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, config.rewards)) {}

void HomeRvOffer::ShowRewards(SceneObject* list) const {
  for (const Ref<GameReward>& given : rewards_) {
    const Ref<SceneObject> cell = Instantiate("parts/SmallReward", list);
    // HomeRvUIPanel finds the cell by this name when the rewards fly, so it has to stay the
    // reward's ID.
    cell->name = given->ID();
    cell->GetInChildren<LoadableImage>()->LoadSprite(given->IconName());
    cell->GetInChildren<Text>()->SetText(NumberText(given->Count()));
  }
  // Measured once the cells are in. Cells 400 wide in a list of 300 shrink to 0.75; cells 200 wide
  // keep their size, as the scale stops at 1.
  const float scale = std::min(1.f, list->Rect()->Width() / Layout::PreferredSize(*list).x);
  list->SetLocalScale({scale, scale, 1});
}

// The A and B coins of a kind share one name, so reports don't tell them apart.
static std::string NameForReports(const GameReward& reward) {
  switch (reward.GetCategory()) {
    case PropCategory::WardrobeBooster:
      return "booster";
    case PropCategory::MazeCoin:
      return "maze_coins";
    case PropCategory::Brush:
      return "brush_coins";
    case PropCategory::Spinner:
      return "spinners";
    case PropCategory::FestivalCoin_A:
    case PropCategory::FestivalCoin_B:
      return "thematic_coin";
    case PropCategory::SortingPiece:
      return "sorting_piece";
    case PropCategory::ZodiacCoin_A:
    case PropCategory::ZodiacCoin_B:
      return "zodiac_coin";
    case PropCategory::SoftCurrency:
    case PropCategory::HardCurrency:
    case PropCategory::SkipAds:
    case PropCategory::ContestCurrency:
    case PropCategory::FWButton:
    case PropCategory::RoomDecoKey:
      return GetEventName(reward.GetCategory());  // as in transactions
    default:
      return reward.RewardId();
  }
}

RvEventParameter HomeRvOffer::EventParameter(float seconds) const {
  std::string variant;
  // A booster and a maze coin give "booster_maze_coins_time_limited".
  for (const Ref<GameReward>& reward : rewards_) variant += NameForReports(*reward) + "_";
  return {.rv_origin = place_.origin,
          .rv_type = place_.type,
          .rv_variant = variant + "time_limited",
          .timeLimited = place_.hasExactTime ? RvStrategyAnalytics::GetRvTimeLimitedParam(
                                                   TimeSpan::FromSeconds(seconds), true)
                                             : "yes"};
}

void HomeRvOffer::Ask(RvStrategyUIHelper& helper, std::function<void(HomeRvEndType)> onEnd) const {
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::MediumImpact);
  // Holds copies and not this, so the answer can still pay when the offer is gone.
  const auto answer = [rewards = rewards_, reason = place_.reason, onEnd](const RvWatchResult& result) {
    if (result.IsPaid()) {
      // Granted before onEnd, so whoever hears RvWatched finds the rewards already given.
      GameEntry::GetModule<RewardModule>().DoReward(rewards);
      RvStrategyAnalytics::SendRvTransactionEvent(rewards, reason, result);
    }
    onEnd(result.IsPaid() ? HomeRvEndType::RvWatched : HomeRvEndType::RvNonWatched);
  };
  // The ticket's details go along each time; ShowRv uses them only when a ticket pays.
  helper.TryToShowRv(place_.location, answer,
                     SkipTicketExtraInfo{.buttonId = place_.buttonId, .reasonExtra = place_.ticketReason});
}

Task<> HomeRvOffer::FlyHome(Source from) const {
  return MultiplyRewardPop::Show(rewards_, {.GetSourcePositionFunc = std::move(from), .hidesSource = false});
}

// Goes by the first reward alone, so there must be one; IsUnlocked is false for rows that have
// none.
Task<> HomeRvOffer::OfferMore(bool byCat) const { return Shop::OfferMore(rewards_.front(), byCat); }
