// What the festivals tell the studios: whose furniture is on sale, and for which coins.
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/events/festival/festival_deco_popup.h"
#include "game/events/festival/festival_module.h"
#include "game/services/external/events_toggle.h"

static FestivalModule& Festivals() { return GameEntry::GetModule<FestivalModule>(); }

// For some hours after a festival its pieces still stand in front, at their ordinary price.
FestivalSale FestivalSale::Current() {
  const FestivalEventConfig* festival = Festivals().Latest();
  if (!festival || !FestivalPiece::AreWanted() ||
      !EventsToggle::IsEnableSubFeature(ToggleFeature::Festival, FeatureSubType::RoomDecoration))
    return {};
  if (Festivals().IsActive())
    return {festival->FestivalType, festival->Coin(), Festivals().CurEvent()->endTime()};
  const DateTime ended = Festivals().EndOfLatest(),
                 end = ended.AddSeconds(3600. * GeneralDataMgr::GetInt("FestivalDeco_EndSale_Time"));
  const DateTime now = GameGlobalUtil::Now();
  if (now < ended || now > end) return {};
  return {festival->FestivalType, {}, end};
}

bool FestivalSale::HasBegun(FestivalType festival) {
  for (const ScheduledRun& run : EventSchedule::Runs(NameOf(GameEventType::Festival))) {
    const FestivalEventConfig* row = FestivalTables::Find(run.config->ActivityIndex);
    if (row && row->FestivalType == festival && GameGlobalUtil::Now() >= run.start) return true;
  }
  return false;
}

void FestivalSale::Offer() { FestivalDecoPopup::Show(false).Forget(); }
