// PageOffer: packs that are shown page by page, each with whom it is about. She buys one of them, or all together for less; what she
// leaves comes again. Both come by the calendar alone. What they have and how it is chosen say hair_offer.h and fantasy_sale.h.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/common/event_runs.h"
#include "game/events/collection_offers/collection_offer.h"
#include "game/items/rewards/reward_module.h"
#include "game/shop/items/shop_item.h"
#include "game/shop/items/shop_visit.h"

struct PageOfferConfig : GameStaticData {
  int Index = 0;
  std::string RewardGroupId;  // the shop's pack
  bool Active = false;
  std::string BackgroundSprite, GirlSprite, NameKey;
  std::string CapitalNameKey, TitleKey;  // where it has a popup to itself; none: its name there is the same
  RECORD_OF(GameStaticData, Index, RewardGroupId, Active, BackgroundSprite, GirlSprite, NameKey,
            CapitalNameKey, TitleKey)
};

class PageOfferEvent : public IEvent {
 public:
  PageOfferEvent(GameEventType type, std::string name, const ScheduledRun& run)
      : type_(type), name_(std::move(name)), run_(run) {}
  std::string eventId() const override { return name_; }
  GameEventType eventType() const override { return type_; }
  std::string GetEventName() const override { return name_; }
  DateTime startTime() const override { return run_.start; }
  int durationDay() const override { return run_.config->Duration; }

 private:
  GameEventType type_;
  std::string name_;
  ScheduledRun run_;
};

struct PageOfferForm {
  CollectionOfferForm offer;
  std::string_view packs;    // their group in the shop
  std::string_view bundles;  // "HairOffer_Multi": of two pages HairOffer_Multi_002
  std::string_view popup, singlePopup;
  std::string_view eventReport, purchaseReport;  // in analytics
  bool reportsPages = false;                     // also of a single page that she buys among others
};

class PageOfferModule : public CollectionOffer {
 public:
  using Rows = std::vector<const PageOfferConfig*>;
  explicit PageOfferModule(const PageOfferForm& form) : CollectionOffer(form.offer), form_(form) {}
  const PageOfferForm& PageForm() const { return form_; }
  void LaterInit() override;

  virtual Rows OnSale() const = 0;                     // the newest first
  virtual Rows InDressup() const { return OnSale(); }  // that may be bought by a tap on their pieces
  virtual ShopItem* PackOf(const PageOfferConfig& row) const;
  ShopItem* PackOfAll(std::size_t pages) const;  // null: so many aren't sold together
  RewardList GoodsOf(const PageOfferConfig& row) const;
  virtual std::string IconOf(const PageOfferConfig&, const GameReward&) const { return {}; }  // none: its own

  // The store answers within the call. Then all that these pages hold is hers; empty: it declined.
  RewardList Buy(ShopItem& pack, const Rows& pages, ShopVisit visit = {}, bool isAmongOthers = false);

  Task<> Open(std::string source) override;
  Task<> OpenFor(std::string dressId, std::string source) override;
  bool IsSelling(std::string_view dressId) const override;

  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;
  bool IsActive() const override { return event_ && event_->IsShow() && !pieces_.empty(); }

 protected:
  virtual Rows AllRows() const = 0;
  const Rows& SoundRows() const { return rows_; }  // the newest first
  virtual std::vector<SavedRun> Begun() const = 0;
  virtual bool Begin(const ScheduledRun& run) = 0;  // or takes it up again; false: it would have nothing
  virtual void Remember(const ShopItem& /*pack*/, const Rows& /*pages*/) {}  // what she asks the store for
  virtual Rows PaidBy(const ShopItem& pack) = 0;
  virtual void MarkPaid(const PageOfferConfig& row, RewardList& extra) = 0;
  virtual std::string_view ReportOf(const ShopItem& /*pack*/) const { return form_.purchaseReport; }
  void DropEvent();

 private:
  void OnBought(const ShopPurchaseResult& result);
  void Refresh();  // what is on sale has changed

  const PageOfferForm& form_;
  Rows rows_;
  std::unique_ptr<PageOfferEvent> event_;
  std::vector<std::string> pieces_;  // on sale now
  RewardList bought_;
  bool isAmongOthers_ = false;
};
