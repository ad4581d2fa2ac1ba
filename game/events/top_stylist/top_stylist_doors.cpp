// The ways to the evening show: its button and its announcement at home, its card, and what it fetches.
#include "game/assets/game/game_asset_util.h"
#include "game/common/activities.h"
#include "game/common/asset_moments.h"
#include "game/common/features.h"
#include "game/common/home_doors.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_card.h"
#include "game/events/event_mission_kinds.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_record.h"

// Hooks the evening show into home by static registrations that run at start-up; their bool
// results exist only to make them run. The lambdas ask the module when they are called, so the
// button, its dot and its end time follow the running event without being registered again. Assets
// are wanted from three levels before the show opens: with an opening level of 10, from level 7.
static TopStylistModule& Module() { return GameEntry::GetModule<TopStylistModule>(); }

static const bool hasCard = Registry<EventCard>::Add({.type = GameEventType::TopStylist,
                                                      .card = "ui/top_stylist/TopStylistItemView",
                                                      .page = "ui/top_stylist/TopStylistEventInfoPop"});

static const bool hasDoor = HomeDoors::Register(
    {.name = "TopStylist",
     .isOn = [] { return Module().CanPlay(); },
     .go =
         [] {
           TopStylistAnalytics::SendMapButton();
           Module().OpenPage();
         },
     .isKnown = [] { return &TopStylistRecord::Read().featureIconShown; },
     .hasDot = [] { return Module().HasNewBattle(); },
     .endTime = [] { return Module().BaseEvent() ? Module().BaseEvent()->endTime() : DateTime(); }});

// For missions that ask her to play the show: the way stays usable between two events, since it
// then leads to the general list of events.
static const bool isWay = Registry<EventTaskWay>::Add({.type = EEventMisType::PlayTopStylist,
                                                       .feature = FeatureID::TopStylist,
                                                       .name = "txt_Activity_Event_GTL01_UnlockInfor_004",
                                                       .go = [] {
                                                         if (Module().BaseEvent()) return Module().OpenPage();
                                                         Activities::Open(ActivityType::Events);
                                                       }});

// Once for each event, as long as a battle of it is left.
static Task<PopupShowResult> Announce() {
  // CheckGenerateEvent clears the shown mark when an event is over, which lets the next one
  // through. The popup also waits for the asset group to be on the device.
  if (!Module().CanPlay() || HomePopups::WasShown("TopStylist_Active") ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateTopStylistAssetGroupId()))
    co_return PopupShowResult::NotShow;
  co_return co_await HomePopups::UntilClosed("ui/top_stylist/TopStylistActivePopup");
}
// The key must stay the same here, in Announce and in CheckGenerateEvent, or the mark that is
// cleared isn't the one that is asked for.
HOME_POPUP("TopStylist_Active", Announce)

static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = GameAssetUtil::GenerateTopStylistAssetGroupId(),
     .catalogueGroups = {GameAssetUtil::AA_GROUP_TOP_STYLIST},
     .priority = GameAssetUtil::GenerateTopStylistAssetPriority(),
     .interactionId = GameAssetUtil::INTERACTION_SHOW_TOP_STYLIST,
     .fromLevel = [] { return Features::OpenLevel(FeatureID::TopStylist) - 3; }});
