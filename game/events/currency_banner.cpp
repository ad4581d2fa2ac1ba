/*
 * Fills a banner from the event's form and the item in data.subId, and tells whether it may still
 * appear. The event is asked at each call, so nothing here goes stale.
 */
#include "game/events/currency_banner.h"

#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

// She may have won the piece before her banner came.
bool CurrencyBanner::IsCanShow() const {
  const PropItemConfig_Dress* piece = GameEntry::GetModule<GamePropManager>().GetDressConfigById(data.subId);
  // Without a dress config for subId, piece is null and possession hides nothing.
  const bool isHers = piece && GameEntry::GetModule<GamePropManager>().GetItemCount(piece->id) > 0;
  // The id keeps a banner of an earlier event from showing during the next one.
  return event_.IsRealActive() && event_.CurEvent()->eventId() == data.mainId && !isHers;
}

std::string CurrencyBanner::GetTitle() const { return event_.CurEvent()->name(); }

std::string CurrencyBanner::GetDes() const {
  return GameMultilingualModule::GetLocalizationText(event_.Form().bannerText);
}

std::string CurrencyBanner::GetButtonText() const {
  return GameMultilingualModule::GetLocalizationText(event_.Form().bannerButton);
}

const IPropItemConfig* CurrencyBanner::GetIconConfig() const {
  return GameEntry::GetModule<GamePropManager>().GetItemConfig(data.subId);
}
