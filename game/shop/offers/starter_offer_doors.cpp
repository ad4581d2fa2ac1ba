// The way to the starter offer.
#include "game/common/analytics/step_report.h"
#include "game/common/home_doors.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/offers/starter_offer.h"

static StarterOfferModule& Offer() { return GameEntry::GetModule<StarterOfferModule>(); }

static constexpr StepReport told{"Tutorial step Gift pack and Starter Pack"};

static bool IsOn() {
  // The question may itself put the next pack into the list, so that one that has just become due
  // already counts.
  Offer().CreateEvent();
  return Offer().Current();
}

static Task<PopupShowResult> Show(std::string source) {
  const Ref<ShopItem> pack = Offer().Current();
  // Has to come before EndTime() is asked: a pack not yet started has a startTime of 0, and its
  // end would lie far in the past.
  Offer().SetStart();
  // The two steps frame the popup, one before it opens and one after it has closed, and are told
  // only for automatic openings.
  if (source == "auto") told(5);
  // Each pack has its own panel: index 2 opens "ui/StarterOffer_ActivityPopup_2".
  const std::string panel = Format("ui/StarterOffer_ActivityPopup_{0}", pack->Config().index);
  co_await ShopOfferPopup::Show(pack, panel, Offer().EndTime(), source);
  if (source == "auto") told(6);
  co_return PopupShowResult::Ended;
}

static const bool* IsKnown() {
  const auto& packs = GameEntry::GetModule<StorageManager>().StorageData().starterOfferData->list;
  // The flag belongs to the newest entry, so each new pack starts with its own. The pointer leads
  // into the vector and may go stale when an entry is added.
  return packs.empty() ? nullptr : &packs.back().isButtonFlyPlayed;
}

static const bool hasDoor =
    HomeDoors::Register({.name = "StarterOffer",
                         .isOn = &IsOn,
                         .open = &Show,
                         .isKnown = &IsKnown,
                         .popup = "StarterOffer_ActivityPopup",
                         .endTime = [] { return Offer().EndTime(); },
                         .pieces = {.isActive = [](std::string_view id) { return Offer().IsSelling(id); }},
                         .tellsPieces = true,
                         .report = "starter_pack_offer"});
