// The ways to the offers for some players: each shows itself after a mission, then has its button at home, and leads there
// from its pieces wherever clothes are shown.
#include "game/common/home_doors.h"
#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/vip/exclusive_vip_module.h"
#include "game/shop/offers/shop_offer_popup.h"

// Null while she has none.
static const bool* IsKnown(const auto& saved) { return saved ? &saved->hasShownBefore : nullptr; }

static std::string TemplateOf(std::string_view name) { return "ui/ABTest/" + std::string(name); }

// What analytics hear of a pack that she buys here.
static ShopVisit VisitFrom(const std::string& source) {
  return {
      .source = source == "auto" ? "auto" : "requireClick", .reason = "Store Purchase", .kind = "collect"};
}

// ---- packs of gems

// Who has left its group finds no button any more, only the popup.
static bool HasButton(const ExclusivePack& pack) {
  // hatful keeps its button for as long as it runs, whatever group she is in by now; for hatBox
  // the group must still match as well.
  return pack.IsRunning() &&
         (&pack == &ExclusivePack::hatful || S41_Segment::SegmentResult() == pack.segment);
}

static Task<PopupShowResult> ShowPack(const ExclusivePack* pack, std::string panel, std::string source) {
  co_await ShopOfferPopup::Show(pack->Item(), TemplateOf(panel), pack->End(), source, {}, VisitFrom(source));
  co_return PopupShowResult::Ended;
}

static Task<PopupShowResult> BeginPack(const ExclusivePack* pack, std::string name) {
  const HomeDoor& door = *HomeDoors::Find(name);
  // WasShown is asked first, since Begin may write a start time to the save: a pack whose popup
  // has been shown doesn't get its time started here.
  if (HomePopups::WasShown(door.popup) || !pack->Begin()) co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(std::move(name));
}

static bool RegisterPack(const ExclusivePack* pack, const std::string& name, const char* report) {
  // One name gives the others: "ExclusiveVipPack" leads to the panel
  // ui/ABTest/ExclusiveVipPackPopup and to the popup ExclusiveVipPackNotification_InActive. The
  // lambdas hold copies of the name, because the argument is a temporary that is gone after the
  // registration.
  return HomeDoors::Register(
      {.name = name,
       .isOn = [pack] { return HasButton(*pack); },
       .open = [pack, panel = name + "Popup"](
                   std::string source) { return ShowPack(pack, panel, std::move(source)); },
       .isKnown = [pack] { return IsKnown(ExclusiveVipSaveData::Read().*pack->saved); },
       .popup = name + "Notification_InActive",
       .introduce = [pack, name] { return BeginPack(pack, name); },
       .endTime = [pack] { return pack->End(); },
       .report = report,
       .source = "click"});
}
// Only the addresses of the packs are handed over. They are defined in another source file, and
// the order in which files initialize their statics isn't fixed, so their contents must not be
// read yet.
static const bool arePacksRegistered =
    RegisterPack(&ExclusivePack::hatBox, "ExclusiveVipPack", "high_value_gems_pack") &&
    RegisterPack(&ExclusivePack::hatful, "ExclusiveVipOffer", "npu_conversion_offer");

// ---- packs of clothes

static constexpr const char* clothesButton = "ExclusiveVipDress";
static bool hasRunOut = false;  // before her eyes: the next pack waits for another day

static Task<bool> ShowClothes(std::string source) {  // true: she has bought them
  const Ref<ShopItem> pack = ExclusiveClothes::Current();
  const int index = ExclusiveClothes::Index();
  HomeDoors::SetKnown(clothesButton);  // each pack anew
  // The mark carries the index, counted from 0, and BeginClothes asks for the same name, so one
  // pack's mark doesn't hold back the next.
  HomePopups::SetShown(Format("ExclusiveVipDressPopup_{0}", index));
  co_await ShopOfferPopup::Show(pack, TemplateOf("ExclusiveVipDressPopup"), ExclusiveClothes::End(), source,
                                {}, VisitFrom(source));
  // The two skips are apart to tell what moved the index. From 0, a purchase makes it 1 here, and
  // isBought is true; if only the time ran out, it is still 0 here and becomes 1 in SkipOver,
  // which sets hasRunOut.
  ExclusiveClothes::SkipBought();
  const bool isBought = ExclusiveClothes::Index() > index;
  ExclusiveClothes::SkipOver();
  hasRunOut = !isBought && ExclusiveClothes::Index() > index;
  co_return isBought;
}

// By itself one of them comes, its popup called by its number; to who asks for them the next follows the one that she has
// bought. Each has its own time, and its own button.
static Task<PopupShowResult> ShowClothesInTurn(std::string source) {
  const int before = ExclusiveClothes::Index();
  // Who asks goes on while ShowClothes answers true: pack 0 bought leads to pack 1, and closing
  // that one unbought ends the loop. Begin comes before each round, as it starts the pack's time;
  // it is false when no pack is left.
  if (source == "auto")
    co_await ShowClothes(source);
  else
    while (ExclusiveClothes::Begin() && co_await ShowClothes(source)) continue;
  if (ExclusiveClothes::Index() != before) co_await MapButtons::Replace(clothesButton);
  co_return PopupShowResult::Ended;
}

static Task<PopupShowResult> BeginClothes(int index) {
  // Index is compared before Begin, so that Begin doesn't start the time of another pack, and
  // again after it, because Begin skips packs that she has bought and may end on a later one.
  const bool isTurn = !hasRunOut && !HomePopups::WasShown(Format("ExclusiveVipDressPopup_{0}", index)) &&
                      ExclusiveClothes::Index() == index && ExclusiveClothes::Begin() &&
                      ExclusiveClothes::Index() == index;
  // isTurn is already settled, so the flag still holds back this very call and is lifted for later
  // ones; index 1 leaves it alone.
  if (index == 0 || index == 2) hasRunOut = false;
  co_return isTurn ? co_await HomeDoors::Open(clothesButton) : PopupShowResult::NotShow;
}
// The popups count from 1 and the indices from 0; index 0 is introduced by the button's own door
// below.
static const bool areOthersRegistered =
    Registry<HomePopup>::Add({"ExclusiveVipDressNotification_InActive_2", [] { return BeginClothes(1); }}) &&
    Registry<HomePopup>::Add({"ExclusiveVipDressNotification_InActive_3", [] { return BeginClothes(2); }});

static const bool hasClothes =
    HomeDoors::Register({.name = clothesButton,
                         .isOn = &ExclusiveClothes::IsRunning,
                         .open = &ShowClothesInTurn,
                         .isKnown = [] { return IsKnown(ExclusiveVipSaveData::Read().dressPopData); },
                         .popup = "ExclusiveVipDressNotification_InActive_1",
                         .introduce = [] { return BeginClothes(0); },
                         .endTime = &ExclusiveClothes::End,
                         .report = "high_value_clothing_pack",
                         .source = "click"});

// ---- the trail

static constexpr const char *trailButton = "ExclusiveVipChainOffer",
                            *trailPopup = "ExclusiveVipChainOfferNotification_InActive";

static Task<PopupShowResult> ShowTrail(std::string source) {
  const bool hasTaken = co_await OfferTrailPopup::Show(TemplateOf("ExclusiveChainOfferPopup"),
                                                       ExclusiveTrail::Trail(), std::move(source));
  co_return hasTaken ? PopupShowResult::Interrupted : PopupShowResult::Ended;
}

static Task<PopupShowResult> BeginTrail() {
  if (HomePopups::WasShown(trailPopup) || !ExclusiveTrail::Begin()) co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(trailButton);
}

static const bool hasTrail =
    HomeDoors::Register({.name = trailButton,
                         .isOn = &ExclusiveTrail::IsRunning,
                         .open = &ShowTrail,
                         .isKnown = [] { return IsKnown(ExclusiveVipSaveData::Read().chainOfferPopData); },
                         .popup = trailPopup,
                         .introduce = &BeginTrail,
                         .endTime = [] { return ExclusiveTrail::Trail().end; },
                         .report = "vip_chain_offer",
                         .source = "click"});

// ---- clothes

static bool ShowOfferOf(std::string_view dressId) {
  if (!ExclusiveVipModule::IsSelling(dressId)) return false;
  // IsSelling looks at the clothes and the trail, so a piece that isn't in the present pack of
  // clothes comes from the trail. The popup isn't awaited: true means that it was asked for, not
  // that it is over.
  HomeDoors::Open(ExclusiveClothes::IsSelling(dressId) ? clothesButton : trailButton, "click").Forget();
  return true;
}
static const bool isShopRegistered = Registry<DressShop>::Add(
    {.name = "ExclusiveVip", .isActive = &ExclusiveVipModule::IsSelling, .showPopup = ShowOfferOf});
