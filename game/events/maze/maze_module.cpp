/*
 * Plugs the maze into the shared machinery for currency events: it registers the form, finds and
 * checks the config rows, makes the events and decides when runs may begin and end. The maze with
 * index 1 has rules of its own. It can be cut short by SetMazeEarlier, which saves the end time;
 * EndOf then reports that time, and MazeEarlier reads it through a function set in LaterInit.
 * Coins earned are added up in the save data of the current run.
 */
#include "game/events/maze/maze_module.h"

#include <limits>

#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/saved_moments.h"
#include "game/events/currency_event_doors.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(MazeItemSaveData)
REGISTER_TYPE(MazeSaveData)
GAME_MODULE(MazeModule)

static constexpr CurrencyEventForm form = {.type = GameEventType::Maze,
                                           .feature = FeatureID::Maze,
                                           .toggle = ToggleFeature::Maze,
                                           .name = "Maze",
                                           .board = "ui/MazeInfoPop",
                                           .currency = PropID::MazeCoin,
                                           .packs = "MazeCoin",
                                           .exchangeRate = "Maze_exchange_rate",
                                           .currencyTitle = "txt_MazeCoin",
                                           .bannerText = "txt_Maze_Notification_Des_001",
                                           .bannerButton = "txt_GameNotification_Button_Play",
                                           .banner = AcNotificationType::Maze,
                                           .sale = StoreSaleType::Maze,
                                           .showsHerself = true,
                                           .reports = {.name = "maze",
                                                       .preview = "maze_preview",
                                                       .progress = "maze_progress",
                                                       .button = "maze_event",
                                                       .shopButton = "maze_pack",
                                                       .shop = "maze_pack_popup",
                                                       .exchange = "maze_conversion",
                                                       .isExchangeNamed = true,
                                                       .isTicketNamed = true}};

// Registration happens while static variables are initialised. The lambda fetches the module when
// it is called, so the module needn't exist yet at that point.
static const bool hasDoors =
    CurrencyEventDoors<MazeModule>::Register(form) &&
    Registry<FirstRun>::Add({[]() -> IEventFirstTimeHandle& { return GameEntry::GetModule<MazeModule>(); }});

// Hands over the times kept in the document: the early end, which is 0 if there was none, and the
// start of each saved run.
static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  moments.Began(document.mazeSaveData->earlierEndTime);
  for (auto& [key, run] : document.mazeSaveData->Dict) moments.Began(run.startTime);
}});

MazeModule::MazeModule() : SavedCurrencyEvent(form) {}

void MazeModule::LaterInit() {
  SavedCurrencyEvent::LaterInit();
  // Reads the save data at each call, so an early end set later is seen at once. A stored 0 stands
  // for no early end.
  MazeEarlier::endedAt = [] { return DateTime(Read().earlierEndTime); };
}

const CurrencyEventConfig* MazeModule::FindRow(int index) const {
  return RowWith(index, StaticDataService<MazeEventConfigJson>::Instance().GameData.mazeEventConfig);
}

static const MazeMap* MapOf(const CurrencyEventConfig& row) {
  // The cast holds because FindRow takes its rows from the maze table.
  return MazeMap::Find(static_cast<const MazeEventConfig&>(row).MapRes);
}

// The first call for a row reads and checks its maze file; later calls use the cached result.
bool MazeModule::IsSound(const CurrencyEventConfig& row) const { return MapOf(row); }

std::unique_ptr<CurrencyEvent> MazeModule::MakeEvent(std::string key, const CurrencyEventConfig& row) {
  return std::make_unique<MazeEvent>(*this, std::move(key), static_cast<const MazeEventConfig&>(row),
                                     *MapOf(row));
}

bool MazeModule::IsEnable() const { return Features::IsOpen(FeatureID::Maze); }

bool MazeModule::MayBegin(const ScheduledRun& run) const {
  // The first run is allowed only while no later maze has been reached. Other runs are left to the
  // event manager.
  return run.IsFirst() ? LastIndex() <= 1 : GameEntry::GetModule<GameEventManager>().MayBegin(run);
}

DateTime MazeModule::EndOf(const CurrencyRun& run) const {
  // The saved early end belongs to the maze with index 1; later runs keep their regular end even
  // though the value stays in the document.
  const bool endedEarly = run.targetIndex == 1 && Read().earlierEndTime > 0;
  return endedEarly ? DateTime(Read().earlierEndTime) : SavedCurrencyEvent::EndOf(run);
}

// There are three answers: the end of the first run if it is saved, the largest date while that
// run can still come, and the smallest date if it can't.
DateTime MazeModule::GetFirstActivityEndTime() const {
  if (const CurrencyRun* first = FindRun("1")) return EndOf(*first);
  const CurrencyEventConfig* row = FindRow(1);
  // The run can still come if no later maze was reached, the calendar has it, its row and map are
  // usable, and the feature opens at some level.
  const bool isComing = LastIndex() <= 1 && EventRuns::Find("Maze", 1) && row && IsSound(*row) &&
                        Features::OpenLevel(FeatureID::Maze) != Features::never;
  return isComing ? DateTime::Largest() : DateTime();
}

bool MazeModule::CanEndEarly() const {
  // IsActive stands first because the checks after it use the current event.
  return IsActive() && CurEvent()->Row().Index == 1 && !Read().showedEarlier && CurEvent()->HasAllPieces();
}

// Counts once: showedEarlier is set for either answer, and a second call returns without effect.
void MazeModule::SetMazeEarlier(bool isEnding) {
  if (Read().showedEarlier) return;
  Edit().showedEarlier = true;
  if (!isEnding) return;
  // One tick before now makes the end already past when the event manager looks for new events in
  // the next line. The time must therefore be saved before that call.
  Edit().earlierEndTime = GameGlobalUtil::Now().ticks - 1;  // it has passed
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}

void MazeModule::OnCurrencyChanged(int count) {
  // Spending arrives as a negative change and is skipped, so the total is of coins earned and
  // doesn't fall.
  if (count <= 0) return;
  int& earned = Edit().Dict[CurEvent()->key].mazeCoinCount;
  // Comparing with the room left avoids overflow in the sum. With 2147483640 earned and 10 more,
  // the room is 7, so the total stops at 2147483647.
  earned =
      count > std::numeric_limits<int>::max() - earned ? std::numeric_limits<int>::max() : earned + count;
}
