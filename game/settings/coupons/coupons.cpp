/*
 * Turns coupons of the remote list into presents, grants them and shows them. Closed coupons are
 * found by user id when the home popup runs, open ones by a code typed into the input popup.
 * Either way a CouponPresent is built first, which works out what is given and what is displayed.
 * Coupons::Grant then gives and saves it before the reward popup opens, so closing that popup
 * early loses nothing.
 */
#include "game/settings/coupons/coupons.h"

#include "engine/device/preferences.h"
#include "game/common/analytics/transaction.h"
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/remote_config_module.h"
#include "game/services/external/service_line.h"
#include "game/settings/coupons/coupon_input_popup.h"
#include "game/settings/coupons/coupon_reward_ui.h"
#include "game/ui/panels/ui_manager.h"

using enum CouponInfoStatus;

static Ref<GameReward> Make(const std::string& id, int count) {
  return GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Default, {id, count});
}

// A coupon may name the currency of whichever festival or zodiac runs. Empty: none does.
static std::string PropOf(const std::string& type) {
  // "FestivalCoin" becomes the coin of the EventVideo whose mapButton is "Festival"; a type that
  // is neither of the two names is returned unchanged.
  for (const auto& [name, event] : {std::pair("FestivalCoin", "Festival"), std::pair("ZodiacCoin", "Zodiac")})
    if (type == name) {
      const EventVideo* running = Registry<EventVideo>::Find(event, &EventVideo::mapButton);
      return std::string(running ? running->coin() : "");
    }
  return type;
}

// The status turns Valid at the first entry with a known prop and an amount of at least 1, even if
// she owns it already. So a Valid present may have empty rewards, which means that nothing is left
// to give.
CouponPresent::CouponPresent(const Coupon& coupon)
    : id(coupon.couponID), name(coupon.Name()), title(coupon.title), message(coupon.message) {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const auto isOwned = [&props](const std::string& prop) { return props.GetItemCount(prop) > 0; };
  for (const CouponReward& entry : coupon.rewards) {
    const std::string type = PropOf(entry.type);
    const IPropItemConfig* prop = GameEntry::GetModule<GameConfigManager>().GetItemConfig(type);
    if (!prop || entry.amount < 1) continue;
    status = Valid;
    const auto* collection = dynamic_cast<const WardrobeCollectionConfig*>(prop);
    // Stackable props are given whatever she holds, others only while her count is 0.
    if (IsStackable(prop->GetCategory()) || !isOwned(type)) {
      rewards.push_back(Make(type, entry.amount));
      if (!collection) shownRewards.push_back(rewards.back());
    }
    // The pieces are checked even if she owns the collection itself, so gaps in it are filled.
    // With a new collection of three pieces, one of them owned and no extra, rewards gets the
    // collection and two pieces, shownRewards just the two.
    if (!collection) continue;
    std::vector<std::string> pieces = collection->items;
    if (DressShops::ExtraOf) pieces.push_back(DressShops::ExtraOf(type));
    for (const std::string& piece : pieces) {
      if (piece.empty() || isOwned(piece)) continue;
      rewards.push_back(Make(piece, 1));
      shownRewards.push_back(rewards.back());
    }
  }
}

CouponList Coupons::List() {
  return CouponList(ExternalManager::Instance().remoteConfig->FetchFile("fileConfig_coupons"));
}

std::string Coupons::UserId() {
  const std::string tester = Preferences::GetText(DebugUserIdKey);
  return tester.empty() ? GameEntry::GetModule<StorageManager>().UserID() : tester;
}

// The coupon is used up and her document holds what was in it in one write: killed at any moment, she has the present or
// can still get it.
bool Coupons::Grant(const CouponPresent& present) {
  // Each tester switch leaves out its own step when it isn't 0; the save and the analytics still
  // run.
  if (Preferences::GetInt(SkipConsumedKey) == 0) CouponList::MarkConsumed(present.id);
  if (Preferences::GetInt(SkipRewardKey) == 0) GameEntry::GetModule<RewardModule>().DoReward(present.rewards);
  GameEntry::GetModule<StorageManager>().Save();
  GameAnalytics::LogEvent("couponClaimed", {{"couponID", present.id}});
  Tell(present.rewards, {.button = "claim", .reason = present.NameForAnalytics()});
  return !present.rewards.empty();
}

static Task<> GrantAndShow(CouponPresent present) {
  // Grant has to stand on the left of the || so that it runs even when there is nothing to show.
  if (!Coupons::Grant(present) || present.shownRewards.empty())
    co_return CurrencyMenuTool::SetAutoChange(true);
  co_await CouponRewardUI::Show(std::move(present));
}

// ---- closed coupons come when she gets her home back

static Task<PopupShowResult> ClaimClosedCoupons() {
  PopupShowResult result = PopupShowResult::NotShow;
  const CouponList list = Coupons::List();
  // The list stays in a local across the awaits, because the loop works with Coupon pointers
  // obtained from it.
  for (const Coupon* coupon : list.ClosedFor(Coupons::UserId())) {
    CouponPresent present(*coupon);
    if (present.status == Invalid) continue;  // maybe the next version knows it
    // A coupon whose contents she owns already gets here too: it is marked as used without a
    // popup, and the result still becomes Ended.
    co_await GrantAndShow(std::move(present));
    result = PopupShowResult::Ended;
  }
  co_return result;
}
HOME_POPUP("Remote_Coupon_Claim", ClaimClosedCoupons)

// ---- open coupons have a code

// What can't be shown is granted at once. Of a good one the caller gets the present.
static CouponInfoStatus Verify(const std::string& code, std::optional<CouponPresent>& accepted) {
  const CouponList list = Coupons::List();
  const Coupon* coupon = nullptr;
  const CouponInfoStatus status = list.FindOpen(code, coupon);
  const bool isListOld =
      !ServiceLine::IsSimulated() && !ExternalManager::Instance().remoteConfig->IsReadyToFetch();
  // With an old list, Ineligible may just mean that the list lacks the coupon, so the answer is
  // Unreachable instead.
  if (status == Ineligible && isListOld) return Unreachable;
  if (status != Valid) return status;
  CouponPresent present(*coupon);
  if (present.status != Valid) return present.status;
  if (!present.shownRewards.empty()) {
    accepted = std::move(present);
    return Valid;
  }
  // `accepted` stays empty on this path, so EnterCode stops after the question and doesn't grant a
  // second time.
  Coupons::Grant(present);
  CurrencyMenuTool::SetAutoChange(true);
  return Owned;
}

Task<> Coupons::EnterCode(Ref<UIPanel> settings) {
  std::optional<CouponPresent> accepted;
  co_await CouponInputPopup::Ask([&accepted](const std::string& code) { return Verify(code, accepted); });
  if (!accepted) co_return;
  if (settings && !settings->InHide()) settings->ClosePanel();
  // The grant waits until the settings are gone; a null panel passes at once.
  co_await Until([settings] { return !settings || settings->IsDying(); });
  co_await GrantAndShow(std::move(*accepted));
}
