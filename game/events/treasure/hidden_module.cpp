/*
 * Plugs the hidden treasure into the shared code for currency events by one constant form, which
 * names its feature, board, currency, packs and report keys. The same form goes to the doors,
 * registered while statics are initialized, and to the StageGame base. The module itself answers
 * two questions: FindRow picks a row from the config table, and MakeEvent builds a HiddenEvent
 * from such a row.
 */
#include "game/events/treasure/hidden_module.h"

#include "engine/base/type_info.h"
#include "game/events/currency_event_doors.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(HiddenItemSaveData)
REGISTER_TYPE(HiddenSaveData)
GAME_MODULE(HiddenModule)

static constexpr CurrencyEventForm form = {.type = GameEventType::HiddenTreasure,
                                           .feature = FeatureID::HiddenTreasure,
                                           .toggle = ToggleFeature::HiddenTreasure,
                                           .name = "Hidden",
                                           .board = "ui/HiddenMainPop",
                                           .currency = PropID::Brush,
                                           .packs = "HiddenBrush",
                                           .exchangeRate = "Hidden_exchange_rate",
                                           .currencyTitle = "txt_Brush",
                                           .bannerText = "txt_Hidden_Notification_Des",
                                           .bannerButton = "txt_GameNotification_Button_Play",
                                           .banner = AcNotificationType::Hidden,
                                           .sale = StoreSaleType::Brush,
                                           .reports = {.name = "hidden_treasure",
                                                       .video = "hidden",
                                                       .preview = "hidden_treasure_info",
                                                       .progress = "hidden_treasure_progression",
                                                       .button = "hidden_treasure_icon",
                                                       .shopButton = "hidden_pack",
                                                       .shop = "hidden_treasure_packs_purchase",
                                                       .exchange = "hidden_treasure_conversion",
                                                       .isExchangeNamed = true}};

// The && adds the debug rows only if the doors were registered. The lambda looks the module up
// when it is called, not here, where modules need not exist yet.
static const bool hasDoors =
    CurrencyEventDoors<HiddenModule>::Register(form) &&
    Registry<EventDebugRows>::Add(
        {form.name, [](DebugRows& rows) { GameEntry::GetModule<HiddenModule>().AddDebugRows(rows); }});

HiddenModule::HiddenModule() : StageGame(form) {}

const CurrencyEventConfig* HiddenModule::FindRow(int index) const {
  return RowWith(index, StaticDataService<HiddenConfigJson>::Instance().GameData.hiddenEventConfig);
}

// The cast down is unchecked, so row must really be a HiddenEventConfig, as the rows of the table
// in FindRow are. A row of another event's table would be undefined behaviour.
std::unique_ptr<CurrencyEvent> HiddenModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  return std::make_unique<HiddenEvent>(*this, std::move(key), static_cast<const HiddenEventConfig&>(row));
}
