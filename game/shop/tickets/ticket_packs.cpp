/*
 * Decides which ticket popup is due at home and shows it. DetectPackPopupType chooses between an
 * introduction, for a player whose tickets are still locked, and an offer afterwards.
 * ShowWhatIsDue looks up the settings row for that type and the shop's item for that row, then
 * opens the popup and waits for its end. The last line enters all this among the popups of home,
 * which learn from the result whether something was shown.
 */
#include "game/shop/tickets/ticket_packs.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/settings.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_save_data.h"
#include "game/shop/tickets/skip_ticket_pack_popup.h"
#include "game/ui/panels/ui_manager.h"

struct SkipTicketUISettings {
  std::vector<SkipTicketPopupConfig> packPopupConfigs;
  RECORD(packPopupConfigs)
};
struct RvStrategySettings : GameSettingsModule<RvStrategySettings> {
  SkipTicketUISettings skipTicketUi;
  RECORD_OF(SettingsModule, skipTicketUi)
};
REGISTER_TYPE(SkipTicketPopupConfig)
REGISTER_TYPE(SkipTicketUISettings)
REGISTER_TYPE(RvStrategySettings)

struct RvStrategySimulationSettings : SimulationSettingsModule<RvStrategySimulationSettings> {
  SkipTicketPackPopupType forcePackPopupType = SkipTicketPackPopupType::None;  // to look at it
  RECORD_OF(SettingsModule, forcePackPopupType)
};
REGISTER_TYPE(RvStrategySimulationSettings)

static int AtLeastOne(const char* key, int usual) {
  // A value below 1 gives way to the usual one, so a 0 in the table means 2 for both limits below.
  const int value = GeneralDataMgr::GetInt(key);
  return value < 1 ? usual : value;
}

static SkipTicketPackPopupType Introduction() {
  using enum SkipTicketPackPopupType;
  const int watched = SkipTickets::Record().totalData.watchRvCount;
  // This is asked before the days, so whoever watches enough videos is introduced at once, even on
  // the day of installing.
  if (watched >= AtLeastOne("SkipTicket_watchRvCountForUnlock", 2)) return IntroForWatcher;
  const DateTime installed(
      GameEntry::GetModule<StorageManager>().StorageData().installationData->installTimeTicks);
  // Dates are compared, not hours: installed on Monday at 23:00, the game is 1 day old on Tuesday
  // at 1:00. With a limit of 2 the introduction can come then, as 1 is not less than 2 - 1; on
  // Monday 0 was.
  const int days = (GameGlobalUtil::Now().Date() - installed.Date()).Days();
  if (days < AtLeastOne("SkipTicket_gameDaysForUnlock", 2) - 1) return None;
  return watched == 0 ? IntroForNonWatcher : IntroForLessWatcher;
}

static SkipTicketPackPopupType Offer() {
  using enum SkipTicketPackPopupType;
  const SkipTicketRecordData& cycle = SkipTickets::Record().cycleData;
  if (cycle.useTicketCount < 1 || cycle.watchRvCount < 1) return None;
  const DateTime last(cycle.lastOfferShowTicks);
  // An offer shown today holds back the next until the date changes, be it only an hour later.
  // Zero ticks mean that none was shown yet. A last date ahead of today, as after the clock was
  // set back, holds it back too.
  if (last.ticks > 0 && last.Date() >= GameGlobalUtil::Now().Date()) return None;
  return GameEntry::GetModule<ShopModule>().IsPaidUser() ? OfferForPaidUser : OfferForFreeUser;
}

SkipTicketPackPopupType TicketPacks::DetectPackPopupType() {
  const auto* tried = RvStrategySimulationSettings::SettingsInstance();
  // A forced type passes by all the conditions below, even that of the open shop, but it still
  // needs a settings row and a pack to be shown.
  if (tried && tried->forcePackPopupType != SkipTicketPackPopupType::None) return tried->forcePackPopupType;
  if (!ShopSaveData::Read().mainShopUnlocked) return SkipTicketPackPopupType::None;
  return SkipTickets::IsUnlocked() ? Offer() : Introduction();
}

Task<PopupShowResult> TicketPacks::ShowWhatIsDue() {
  const bool isShowing = GameEntry::GetModule<UIManager>().GetUIByType<SkipTicketPackPopup>() != nullptr;
  const SkipTicketPackPopupType type = DetectPackPopupType();
  const auto* settings = RvStrategySettings::SettingsInstance();
  if (isShowing || type == SkipTicketPackPopupType::None || !settings) co_return PopupShowResult::NotShow;
  const auto& rows = settings->skipTicketUi.packPopupConfigs;
  const auto row = std::ranges::find(rows, type, &SkipTicketPopupConfig::popupType);
  // Without a row the pack is null as well, so the one test below covers a type without settings
  // and an id that the shop doesn't know.
  const Ref<ShopItem> pack =
      row == rows.end() ? nullptr : GameEntry::GetModule<ShopModule>().GetShopItemById(row->shopPackId);
  if (!pack) {
    LogWarning("No tickets are offered: {0} has no pack", NameOf(type));
    co_return PopupShowResult::NotShow;
  }
  const Task<bool> popup = SkipTicketPackPopup::Open(*row, pack);
  co_await popup.Ended();
  // The status is asked first because a task that failed has no result to read. A failure and a
  // popup that couldn't be opened both count as not shown.
  const bool wasShown = popup.Status() == TaskStatus::Succeeded && popup.Result();
  co_return wasShown ? PopupShowResult::Ended : PopupShowResult::NotShow;
}

static Task<PopupShowResult> ShowTickets() { return TicketPacks::ShowWhatIsDue(); }
HOME_POPUP("RvStrategy_SkipTicketPopup", ShowTickets)
