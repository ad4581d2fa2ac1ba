#include "game/home/popups/popup_controller_config.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/tables/general_data.h"

REGISTER_TYPE(PopupTriggerTimingConfig)
REGISTER_TYPE(PopUpControllerConfig)
TABLE_HOLDER(PopUpControllerConfigJson)

bool PopupTriggerTimingConfig::Has(TriggerTiming timing) const {
  const bool flags[] = {false,          gameStart,         missionComplete,   missionExit,
                        shopViewClose,  activityViewClose, wardrobeViewClose, decorationViewClose,
                        missionComplete};
  return flags[int(timing)];
}

bool PopupTriggerTimingConfig::HasAny() const {
  return std::ranges::any_of(AllOf<TriggerTiming>(), [this](TriggerTiming timing) { return Has(timing); });
}

int PopUpControllerConfig::RestDays() const {
  return offer && rest == 0 ? GeneralDataMgr::GetInt("HomeOffer_Rest_Days") : rest;
}

std::vector<PopUpControllerConfig> PopupsOf(TriggerTiming timing) {
  std::vector<PopUpControllerConfig> popups;
  for (const auto& [id, row] :
       StaticDataService<PopUpControllerConfigJson>::Instance().GameData.popUpControllerConfig)
    if (row.active && row.triggerTiming.Has(timing)) popups.push_back(row);
  std::ranges::stable_sort(popups, {}, &PopUpControllerConfig::order);
  return popups;
}
