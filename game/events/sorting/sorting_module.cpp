/*
 * Ties the sorting event into the shared machinery of currency events. The form gives the names,
 * texts and report keys under which it is known; it goes both to the doors that are registered at
 * start and to the StageGame base. FindRow looks up a config row by its index, and MakeEvent
 * builds the event that runs on such a row.
 */
#include "game/events/sorting/sorting_module.h"

#include "engine/base/type_info.h"
#include "game/events/currency_event_doors.h"
#include "game/items/catalogue/prop_id.h"

REGISTER_TYPE(SortingItemSaveData)
REGISTER_TYPE(SortingSaveData)
GAME_MODULE(SortingModule)

static constexpr CurrencyEventForm form = {.type = GameEventType::Sorting,
                                           .feature = FeatureID::Sorting,
                                           .toggle = ToggleFeature::Sorting,
                                           .name = "Sorting",
                                           .board = "ui/SortingMainPop",
                                           .currency = PropID::SortingPiece,
                                           .packs = "SortingPiece",
                                           .exchangeRate = "Sorting_exchange_rate",
                                           .currencyTitle = "txt_SortingPiece",
                                           .bannerText = "txt_Sorting_Notification_Des",
                                           .bannerButton = "txt_GameNotification_Button_Play",
                                           .banner = AcNotificationType::Sorting,
                                           .sale = StoreSaleType::Sorting,
                                           .reports = {.name = "sorting",
                                                       .preview = "sorting_info",
                                                       .progress = "sorting_progression",
                                                       .button = "sorting_icon",
                                                       .shopButton = "sorting_pack_icon",
                                                       .shop = "sorting_packoffer",
                                                       .exchange = "sorting_conversion",
                                                       .isExchangeNamed = true}};

// Runs while the program's statics are set up, for its effect alone; the debug rows are added only
// when the doors have been registered. The module is fetched inside the lambda, so not before the
// rows are asked for.
static const bool hasDoors =
    CurrencyEventDoors<SortingModule>::Register(form) &&
    Registry<EventDebugRows>::Add(
        {form.name, [](DebugRows& rows) { GameEntry::GetModule<SortingModule>().AddDebugRows(rows); }});

SortingModule::SortingModule() : StageGame(form) {}

const CurrencyEventConfig* SortingModule::FindRow(int index) const {
  return RowWith(index, StaticDataService<SortingConfigJson>::Instance().GameData.sortingEventConfig);
}

std::unique_ptr<CurrencyEvent> SortingModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  // The cast holds for rows from FindRow, which picks from sortingEventConfig. SortingEvent keeps
  // a reference to the row, so the row must outlive it.
  return std::make_unique<SortingEvent>(*this, std::move(key), static_cast<const SortingEventConfig&>(row));
}
