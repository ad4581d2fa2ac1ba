// The ways to the offers for some players: each shows itself after a mission, then has its button at home, and leads there
// from its pieces wherever clothes are shown.
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/vip/exclusive_vip_module.h"
#include "game/shop/offers/shop_offer_popup.h"

static std::string TemplateOf(std::string_view name) { return "ui/ABTest/" + std::string(name); }

// ---- packs of gems

struct PackDoor {
  const ExclusivePack& pack;
  const char *button, *panel, *buttonTemplate, *popup, *name;
  bool isForGroup = false;  // who has left its group finds no button any more, only the popup

  bool HasButton() const {
    return pack.IsRunning() && (!isForGroup || S41_Segment::SegmentResult() == pack.segment);
  }
};
static constexpr PackDoor hatBox{ExclusivePack::hatBox,
                                 "ExclusiveVipPack",
                                 "ExclusiveVipPackPopup",
                                 "ExclusiveVipPackMapBtnView",
                                 "ExclusiveVipPackNotification_InActive",
                                 "high_value_gems_pack",
                                 true};
static constexpr PackDoor hatful{ExclusivePack::hatful,
                                 "ExclusiveVipOffer",
                                 "ExclusiveVipOfferPopup",
                                 "ExclusiveVipOfferMapBtnView",
                                 "ExclusiveVipOfferNotification_InActive",
                                 "npu_conversion_offer"};

static Task<> ShowPack(const PackDoor* door, std::string source) {
  if (!door->pack.IsRunning()) co_return;
  co_await ShopOfferPopup::Show(door->pack.Item(), TemplateOf(door->panel), door->pack.End(), source);
  co_await MapButtons::Refresh(door->button);  // it flies to its place, or leaves with what she has bought
}

template <const PackDoor& door>
static Task<PopupShowResult> ShowPackOnce() {
  if (HomePopups::WasShown(door.popup) || !door.pack.Begin()) co_return PopupShowResult::NotShow;
  co_await ShowPack(&door, "auto");
  co_return PopupShowResult::Ended;
}

template <const PackDoor& door>
static bool RegisterPack() {
  return Registry<HomePopup>::Add({door.popup, &ShowPackOnce<door>}) &&
         Registry<MapButton>::Add(
             {.name = door.button,
              .path = [] { return TemplateOf(door.buttonTemplate); },
              .isDue = [] { return door.HasButton(); },
              .onClick =
                  [] {
                    SendUIInteraction("icon", door.name, "click");
                    ShowPack(&door, "click").Forget();
                  },
              .endTime = [] { return door.pack.End(); },
              .isNew = [] { return (ExclusiveVipSaveData::Read().*door.pack.saved)->needFlyIcon; },
              .markSeen =
                  [] {
                    auto& saved = ExclusiveVipSaveData::Edit().*door.pack.saved;
                    saved->needFlyIcon = false;
                    saved->hasShownBefore = true;
                  }});
}
static const bool arePacksRegistered = RegisterPack<hatBox>() && RegisterPack<hatful>();

// ---- packs of clothes

static constexpr const char* clothesButton = "ExclusiveVipDress";
static bool hasRunOut = false;  // before her eyes: the next pack waits for another day

static Task<bool> ShowClothes(std::string source) {  // true: she has bought them
  const Ref<ShopItem> pack = ExclusiveClothes::Current();
  const int index = ExclusiveClothes::Index();
  HomePopups::SetShown(Format("ExclusiveVipDressPopup_{0}", index));
  co_await ShopOfferPopup::Show(pack, TemplateOf("ExclusiveVipDressPopup"), ExclusiveClothes::End(), source);
  ExclusiveClothes::SkipBought();
  const bool isBought = ExclusiveClothes::Index() > index;
  ExclusiveClothes::SkipOver();
  hasRunOut = !isBought && ExclusiveClothes::Index() > index;
  co_return isBought;
}

static Task<> RefreshClothesButton(int before) {  // each pack has its own time
  const bool isSame = ExclusiveClothes::Index() == before;
  co_await (isSame ? MapButtons::Refresh(clothesButton) : MapButtons::Replace(clothesButton));
}

template <int index>
static Task<PopupShowResult> ShowClothesOnce() {
  const bool isTurn = !hasRunOut && !HomePopups::WasShown(Format("ExclusiveVipDressPopup_{0}", index)) &&
                      ExclusiveClothes::Index() == index && ExclusiveClothes::Begin() &&
                      ExclusiveClothes::Index() == index;
  if (index == 0 || index == 2) hasRunOut = false;
  if (!isTurn) co_return PopupShowResult::NotShow;
  co_await ShowClothes("auto");
  co_await RefreshClothesButton(index);
  co_return PopupShowResult::Ended;
}
static const bool areClothesRegistered =
    Registry<HomePopup>::Add({"ExclusiveVipDressNotification_InActive_1", &ShowClothesOnce<0>}) &&
    Registry<HomePopup>::Add({"ExclusiveVipDressNotification_InActive_2", &ShowClothesOnce<1>}) &&
    Registry<HomePopup>::Add({"ExclusiveVipDressNotification_InActive_3", &ShowClothesOnce<2>});

static Task<> ShowAllClothes() {  // the next pack follows the one that she has bought
  const int before = ExclusiveClothes::Index();
  while (ExclusiveClothes::Begin() && co_await ShowClothes("click")) continue;
  co_await RefreshClothesButton(before);
}

static const bool isClothesButtonRegistered =
    Registry<MapButton>::Add({.name = clothesButton,
                              .path = [] { return TemplateOf("ExclusiveVipDressMapBtnView"); },
                              .isDue = [] { return ExclusiveClothes::IsRunning(); },
                              .onClick =
                                  [] {
                                    SendUIInteraction("icon", "high_value_clothing_pack", "click");
                                    ShowAllClothes().Forget();
                                  },
                              .endTime = [] { return ExclusiveClothes::End(); },
                              .isNew = [] { return ExclusiveVipSaveData::Read().dressPopData->needFlyIcon; },
                              .markSeen =
                                  [] {
                                    DressPopData& saved = *ExclusiveVipSaveData::Edit().dressPopData;
                                    saved.needFlyIcon = false;
                                    saved.hasShownBefore = true;
                                  }});

// ---- the trail

static constexpr const char *trailButton = "ExclusiveVipChainOffer",
                            *trailPopup = "ExclusiveVipChainOfferNotification_InActive";

static Task<bool> ShowTrail(std::string source) {
  if (!ExclusiveTrail::IsRunning()) co_return false;
  const bool hasTaken =
      co_await OfferTrailPopup::Show(TemplateOf("ExclusiveChainOfferPopup"), ExclusiveTrail::Trail(), source);
  co_await MapButtons::Refresh(trailButton);
  co_return hasTaken;
}

static Task<PopupShowResult> ShowTrailOnce() {
  if (HomePopups::WasShown(trailPopup) || !ExclusiveTrail::Begin()) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(trailPopup);
  co_return co_await ShowTrail("auto") ? PopupShowResult::Interrupted : PopupShowResult::Ended;
}
HOME_POPUP(trailPopup, ShowTrailOnce)

static const bool isTrailButtonRegistered = Registry<MapButton>::Add(
    {.name = trailButton,
     .path = [] { return TemplateOf("ExclusiveChainOfferMapBtnView"); },
     .isDue = [] { return ExclusiveTrail::IsRunning(); },
     .onClick =
         [] {
           SendUIInteraction("icon", "vip_chain_offer", "click");
           ShowTrail("click").Forget();
         },
     .endTime = [] { return ExclusiveTrail::Trail().end; },
     .isNew = [] { return ExclusiveVipSaveData::Read().chainOfferPopData->needFlyIcon; },
     .markSeen =
         [] {
           ChainOfferPopData& saved = *ExclusiveVipSaveData::Edit().chainOfferPopData;
           saved.needFlyIcon = false;
           saved.hasShownBefore = true;
         }});

// ---- clothes

static bool ShowOfferOf(std::string_view dressId) {
  if (!ExclusiveVipModule::IsSelling(dressId)) return false;
  if (ExclusiveClothes::IsSelling(dressId))
    ShowAllClothes().Forget();
  else
    ShowTrail("Dress_click").Forget();
  return true;
}
static const bool isShopRegistered = Registry<DressShop>::Add(
    {.name = "ExclusiveVip", .isActive = &ExclusiveVipModule::IsSelling, .showPopup = ShowOfferOf});
