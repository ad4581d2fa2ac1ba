/*
 * Takes a request for a rewarded video to its answer, by way of a ticket, the debug shortcut or an
 * ad. ShowRv lets one request through at a time, and its local end both frees the module and hands
 * the result on. Beside that, the module follows the ads and the stock of tickets and raises
 * OnRvReadyChanged when the two together become ready or stop being so. LaterInit starts this
 * listening and Shutdown ends it.
 */
#include "game/common/rewarded_video/rv_strategy_module.h"

#include "engine/base/random.h"
#include "game/common/analytics/transaction.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/rewarded_video/ads/rewarded_ads.h"
#include "game/rewarded_video/home/home_rv_unit.h"
#include "game/ui/panels/ui_manager.h"

GAME_MODULE(RvStrategyModule)

RvStrategyModule::RvStrategyModule() = default;
RvStrategyModule::~RvStrategyModule() = default;

void RvStrategyModule::LaterInit() {
  home_ = std::make_unique<HomeRvUnit>();
  // Taken without raising the event: listeners hear of changes only and have to ask RvIsReady for
  // the state at the start.
  lastReady_ = RvIsReady();
  RewardedAds::OnReadyChanged().Add(this, [this](bool) { RefreshReady(); });
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add<&RvStrategyModule::OnPropChanged>(this);
}

void RvStrategyModule::Shutdown() {
  RewardedAds::OnReadyChanged().RemoveAll(this);
  GameEntry::GetModule<GamePropManager>().OnPropChanged.RemoveAll(this);
  home_.reset();
}

void RvStrategyModule::Update(float elapseSeconds, float) {
  RewardedAds::Update(elapseSeconds);
  // The unit exists only between LaterInit and Shutdown.
  if (home_) home_->Update(elapseSeconds);
}

bool RvStrategyModule::HasSkipTicket() const { return SkipTickets::Count() > 0; }
bool RvStrategyModule::RvIsReady() const { return RewardedAds::IsReady() || HasSkipTicket(); }

void RvStrategyModule::RefreshReady() {
  // Either source is enough. When the ads run out while she holds a ticket, nothing has changed
  // and no event goes out.
  if (lastReady_ == RvIsReady()) return;
  // Turned over before the event, so a listener that leads back here finds nothing new.
  lastReady_ = !lastReady_;
  OnRvReadyChanged(lastReady_);
}

void RvStrategyModule::OnPropChanged(PropCategory category, const std::string&, int amount) {
  if (category != PropCategory::SkipAds) return;
  if (amount > 0) SkipTickets::BeginCycle();
  RefreshReady();
}

// ---- a request

static Task<> UseTicket(std::function<void(bool isSpent)> endAction) {
  // Spending hangs on the popup's disposal, not on a button, so closing it in another way spends
  // too. If the popup can't be opened, the request ends with nothing spent.
  const Ref<UIPanel> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI("ui/rv_strategy/SkipTicketConfirmPopup");
  if (!popup) co_return endAction(false);
  popup->OnDisposeAction.Add([endAction] {
    SkipTickets::Spend();
    endAction(true);
  });
}

static std::string SendTicketTransaction(const SkipTicketExtraInfo& info) {
  const std::string id = NewUniqueId();
  AnalyticsTransaction({.id = id,
                        .button = info.buttonId,
                        .location = info.locationSource,
                        .shop = info.shopName,
                        .reason = info.reasonExtra})
      .Add(PropID::SkipAds, -1)
      .Tell();
  return id;
}

void RvStrategyModule::ShowRv(const std::string& location, EndAction endAction,
                              std::optional<SkipTicketExtraInfo> extraInfo) {
  // A second request gets an empty result at once and leaves the first one running.
  if (isRequesting_) {
    if (endAction) endAction({});
    return;
  }
  isRequesting_ = true;
  // Each path below has to come to end, which alone clears isRequesting_; otherwise later requests
  // would be turned away. The flag falls before endAction runs, so that may ask for the next
  // video.
  const auto end = [self = Ref<RvStrategyModule>(this), endAction = std::move(endAction)](
                       RvWatchStatus status, std::string id = {}) {
    if (self) self->isRequesting_ = false;
    if (endAction) endAction({status, std::move(id)});
  };

  // A ticket goes first even when an ad is ready. Without extraInfo no transaction is written for
  // it, and the id in the result stays empty.
  if (HasSkipTicket())
    return UseTicket([end, extraInfo](bool isSpent) {
             if (!isSpent) return end(RvWatchStatus::None);
             end(RvWatchStatus::Skipped, extraInfo ? SendTicketTransaction(*extraInfo) : "");
           })
        .Forget();
  // Comes after the tickets, so the shortcut replaces the ad alone. It counts as watched but
  // raises no revenue event.
  if (IsDebugSkipRvShow) {
    SkipTickets::RecordWatched();
    return end(RvWatchStatus::Watched);
  }
  RewardedAds::Show(location, [=, this](bool isWatched, const RewardedAdsRevenueInfo& revenue) {
    if (isWatched) {
      SkipTickets::RecordWatched();
      OnRvRevenuePaidEvent(revenue);
    }
    end(isWatched ? RvWatchStatus::Watched : RvWatchStatus::None);
  });
}

// ---- small tools

bool RvStrategyUtil::IsActualRvReady() { return RewardedAds::IsReady(); }

// "rv_reward" becomes "ticket_reward" and "home_rv" becomes "home_ticket". An "rv" in the middle,
// as in "home_rv_offer", stays.
std::string RvStrategyUtil::GetEventParamValue(const std::string& eventValue, bool useSkipTicket) {
  if (!useSkipTicket) return eventValue;
  if (eventValue.starts_with("rv")) return "ticket" + eventValue.substr(2);
  if (eventValue.ends_with("_rv")) return eventValue.substr(0, eventValue.size() - 3) + "_ticket";
  return eventValue;
}
