/*
 * Leads one run of "get the look" from its announcement to its end. CheckGenerateEvent takes up
 * the saved run, ends what is over, begins the next and activates it once it shows. event_ works
 * directly on the saved eventBean, so that bean must be in place before event_ is made and may go
 * only after it. eventDatas holds a copy of each run that was activated, by which a run is
 * recognised, resumed or listed as past. Update only watches for the change to the last day.
 */
#include "game/events/get_the_look/get_the_look.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/common/home_decorations.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/map_buttons.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/activity_manager.h"
#include "game/events/game_event_manager.h"
#include "game/events/repeat_schedule.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(GTLEventConfig)
TABLE_HOLDER(GTLEventConfigJson)
REGISTER_TYPE(GTLEventBean)
REGISTER_TYPE(GTLEventData)
GAME_MODULE(GetTheLookModule)

static constexpr const char* popupsOfARun[] = {"GTL_Progress", "GTL_Event_End", "GTL_Pack_InActive"};

GetTheLookModule& GetTheLookModule::Get() { return GameEntry::GetModule<GetTheLookModule>(); }

static const auto& Rows() {
  return StaticDataService<GTLEventConfigJson>::Instance().GameData.getTheLookConfig;
}
static int Owned(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }

// A piece is hers at once, anything else when she is shown it.
void GetTheLookModule::KeepForgotten(Ref<GameReward> reward) {
  const bool isPiece = IsDressAsset(reward->GetCategory());
  // She has the piece already, so there is nothing to grant or to show.
  if (isPiece && Owned(reward->ID()) > 0) return;
  if (isPiece) reward->DoReward();
  // A piece is noted too, although it was granted above: TakeForgotten still returns it to be
  // shown, and sees that she owns it.
  Edit().autoRewards.push_back({reward->ID(), reward->Count()});
}

// Other events' tasks are wished for only while the run is Active, not while it is announced or on
// its last day.
static bool IsWished(GameEventType mode) {
  const GTLEvent* look = GetTheLookModule::Get().Current();
  return look && look->state() == EventState::Active && RepeatSchedule::HasTaskIn(mode, *look);
}

// Runs while statics are set up, so the functions fetch the module only when they are called.
static const bool isRegistered =
    Registry<RepeatWish>::Add({&IsWished}) &&
    Registry<TimedEvent>::Add(
        {GameEventType::GetTheLook, []() -> IEventControl& { return GetTheLookModule::Get(); }}) &&
    Registry<FirstRun>::Add({[]() -> IEventFirstTimeHandle& { return GetTheLookModule::Get(); }}) &&
    Registry<ForgottenTasks>::Add({FeatureID::GTL, &GetTheLookModule::KeepForgotten});

const GTLEventData& GetTheLookModule::Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().gtlEventData;
}
GTLEventData& GetTheLookModule::Edit() { return *GameEntry::GetModule<StorageManager>().Edit().gtlEventData; }

static Task<> BringBackButton() {
  co_await Seconds(2);  // until it has left
  co_await MapButtons::Refresh("GTL");
}

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  // An activated run is saved twice, in eventBean and as a copy in eventDatas, so both start times
  // are handed over.
  GTLEventData& looks = *document.gtlEventData;
  for (GTLEventBean& look : looks.eventDatas) moments.Began(look.startTime);
  if (looks.eventBean) moments.Began(looks.eventBean->startTime);
}});

void GetTheLookModule::LaterInit() {
  // Asked anew each time, so the decoration follows event_ through announcement, run and last day
  // without being registered again.
  HomeDecorations::Register("GetTheLook", [this]() -> std::optional<DecorationItemData> {
    const EventState phase = event_ ? event_->state() : EventState::None;
    if (phase == EventState::None || phase == EventState::Finish) return std::nullopt;
    return DecorationItemData{event_->startTime(), event_->Row().sceneDecoration};
  });
}

// Its button leaves with the end of the run, and comes back for the last day.
void GetTheLookModule::Update(float, float realElapseSeconds) {
  untilLook_ -= realElapseSeconds;
  if (!event_ || untilLook_ > 0) return;
  untilLook_ = 1;
  const EventState phase = event_->state();
  // Stores the new phase while comparing the old one. Only a change seen between two looks counts:
  // a game started on the last day comes from None and brings nothing back.
  if (std::exchange(phase_, phase) == EventState::Active && phase == EventState::EndOfSale)
    BringBackButton().Forget();
}

bool GetTheLookModule::CheckGenerateEvent() {
  const int level = Features::OpenLevel(FeatureID::GTL);
  // openOldUser lets her in although the feature is closed at her level, but not when its level is
  // never.
  if (level == Features::never || (!Features::IsOpen(FeatureID::GTL) && !Read().openOldUser)) return false;
  if (!event_ && Read().eventBean) Resume(*Read().eventBean);
  // Ending comes before beginning, so one check can close a run and open the next.
  bool isChanged = EndWhatIsOver();
  if (!event_) isChanged |= Begin();
  if (!event_) return isChanged;
  isChanged |= Activate();
  event_->MarkOwned();
  return isChanged;
}

// The bean is either the present run or a past one in eventDatas. A past one is copied to
// eventBean first, as event_ keeps a reference to it. If the table has lost its row, the present
// run is dropped and event_ stays empty.
void GetTheLookModule::Resume(const GTLEventBean& bean) {
  const GTLEventConfig* row = Rows().Find(bean.id);
  if (!row) LogError("The look {0}, which had begun, is gone", bean.id);
  std::optional<GTLEventBean>& current = Edit().eventBean;
  if (!row) return current.reset();
  if (&bean != &*current) current = GTLEventBean(bean);
  event_ = std::make_unique<GTLEvent>(*row, *current);
}

// Tells whether this run was ever activated; being announced isn't enough. The pointer holds only
// until eventDatas changes.
static const GTLEventBean* Began(std::string_view id) {
  const auto& all = GetTheLookModule::Read().eventDatas;
  const auto found = std::ranges::find(all, id, &GTLEventBean::id);
  return found == all.end() ? nullptr : &*found;
}

// What ends now may begin again: her clock may have been wrong for a while.
bool GetTheLookModule::EndWhatIsOver() {
  if (!event_) return false;
  const DateTime now = GameGlobalUtil::Now();
  // Must happen while event_ still lives: its uncollected rewards move to autoRewards.
  if (now > event_->endTime()) event_->KeepForgotten();
  // She was away for the whole run, so it gets no last day of sale either.
  const bool isMissed = now >= event_->endTime() && !Began(event_->eventId());
  // Goes on to the end in three cases: the run is finished, it was missed, or the clock now stands
  // before its announcement.
  if (event_->state() != EventState::Finish && now >= event_->teaserTime() && !isMissed) return false;
  GTLEventData& saved = Edit();
  GameEntry::GetModule<ActivityManager>().RemoveRedTip(event_->eventId());
  // If row 4 was announced while the clock was ahead, generateIndex goes back from 4 to 3, and
  // Create takes row 4 again when its time comes. A run that had begun keeps its number, since
  // Begin finds it in eventDatas.
  if (now >= event_->teaserTime())
    event_->Release();
  else if (!Began(event_->eventId()))  // announced while her clock was ahead: its row is still to come
    --saved.generateIndex;
  // Goes before eventBean is reset below, because it refers to it.
  event_.reset();
  // Brings her progress into the copy made by Activate, which would otherwise stay as it was on
  // the first day.
  for (GTLEventBean& past : saved.eventDatas)
    if (past.id == saved.eventBean->id) past = *saved.eventBean;
  saved.eventBean.reset();
  // The popups are remembered by name and not by run, so the next run needs them unshown.
  for (const char* popup : popupsOfARun) HomePopups::SetShown(popup, false);
  return true;
}

// Done only when each task is Complete; a reward still waiting to be collected keeps it open.
GTLEventBean::operator SavedRun() const {
  return {beDataIndex, DateTime(startTime), std::ranges::all_of(eventMission, [](const auto& task) {
            return task.state == EEventMisState::Complete;
          })};
}

bool GetTheLookModule::Begin() {
  const auto& begun = Read().eventDatas;
  const ScheduledRun* run =
      EventRuns("GetTheLook", {begun.begin(), begun.end()}).Current([](const ScheduledRun& next) {
        // The first run is allowed only before any row was used; the others ask the manager, which
        // waits for all first runs to end.
        return next.IsFirst() ? Read().generateIndex == 0
                              : GameEntry::GetModule<GameEventManager>().MayBegin(next);
      });
  if (!run) return false;
  // The same number in the calendar means the same run: it goes on with its saved tasks and uses
  // up no new row.
  const auto past = std::ranges::find(begun, run->config->ActivityIndex, &GTLEventBean::beDataIndex);
  if (past == begun.end()) return Create(run->config->ActivityIndex);
  Resume(*past);
  return bool(event_);
}

static const GTLEventConfig* RowAt(int index) {
  for (const auto& [id, row] : Rows())
    if (row.index == index) return &row;
  return nullptr;
}

// The calendar's number and the row's index are counted apart: run 7 takes row 4 if generateIndex
// is 3. Without such a row, or below its level, nothing is saved and a later check tries again.
bool GetTheLookModule::Create(int number) {
  const int index = Read().generateIndex + 1;
  const GTLEventConfig* row = RowAt(index);
  if (!row || GameEntry::GetModule<StylistXpControl>().Level() < row->seLevelRequire) return false;
  GTLEventData& saved = Edit();
  saved.eventBean = GTLEventBean{.id = row->id, .beDataIndex = number};
  // Only the first run begins at a moment of its own, which has to be saved.
  if (index == 1) saved.eventBean->startTime = GameGlobalUtil::Now().ticks;
  saved.generateIndex = index;
  event_ = std::make_unique<GTLEvent>(*row, *saved.eventBean);
  return true;
}

// From now on its collection can be won, and the wardrobe shows it.
bool GetTheLookModule::Activate() {
  // Happens once per run: the entry pushed below makes Began true from then on.
  if (!event_->IsShow() || Began(event_->eventId())) return false;
  Edit().eventDatas.push_back(event_->Bean());
  GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(event_->Row().collectionId);
  GameEntry::GetModule<ActivityManager>().AddRedTip(*event_);
  return true;
}

std::vector<EventCollection> GetTheLookModule::GetCollectionList() const {
  std::vector<EventCollection> list;
  // The table holds what is taken off, the collection what is left to pay: 0.25 becomes 0.75. The
  // reference returned is good only until the next add.
  const auto add = [&](const GTLEventConfig& row) -> EventCollection& {
    return list.emplace_back(EventCollection{.eventId = row.id,
                                             .collectionId = row.collectionId,
                                             .titleKey = "txt_Activity_Event_GTL01_GeneralContent_002",
                                             .discount = 1 - row.discount});
  };
  if (event_) {
    EventCollection& current = add(event_->Row());
    current.startTime = event_->startTime();
    current.endTime = event_->endTime();
    current.saleTime = event_->saleOfEndTime();
  }
  const auto& past = Read().eventDatas;
  // Newest first. The present run is in eventDatas as well and is skipped by its row, and so is a
  // run whose row is gone.
  for (auto bean = past.rbegin(); bean != past.rend(); ++bean)
    if (const GTLEventConfig* row = Rows().Find(bean->id); row && (!event_ || row != &event_->Row()))
      add(*row).isEnd = true;
  return list;
}

int GetTheLookModule::LastIndex() const { return Read().generateIndex; }

DateTime GetTheLookModule::GetFirstActivityEndTime() const {
  // The added day is that of the last sale: a first run that ends on the 10th gives the 11th.
  // Before it was activated the empty date is returned.
  for (const GTLEventBean& bean : Read().eventDatas)
    if (bean.beDataIndex < 2) return EventRuns::EndOf("GetTheLook", bean).AddDays(1);
  return DateTime();
}

RewardList GetTheLookModule::TakeForgotten() {
  if (Read().autoRewards.empty()) return {};
  // The list is emptied as it is taken, so the same rewards can't be granted by a second call.
  const RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, std::exchange(Edit().autoRewards, {}));
  // Pieces were granted by KeepForgotten and are only shown now; one that she lacks all the same
  // is granted here.
  for (const Ref<GameReward>& reward : rewards)
    if (!IsDressAsset(reward->GetCategory()) || Owned(reward->ID()) < 1) reward->DoReward();
  return rewards;
}

void GetTheLookModule::ResetForDebugging(int lastIndex) {
  // Must go first, as the next line replaces the bean it refers to. With lastIndex 3 the next run
  // takes row 4, with 0 the first run may begin again.
  event_.reset();
  Edit() = {.generateIndex = lastIndex};
  for (const char* popup : popupsOfARun) HomePopups::SetShown(popup, false);
}
