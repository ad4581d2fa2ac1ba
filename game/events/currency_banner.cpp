#include "game/events/currency_banner.h"

#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"

bool CurrencyBanner::IsCanShow() const {
  return event_.IsRealActive() && event_.CurEvent()->eventId() == data.mainId;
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
