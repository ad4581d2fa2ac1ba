/*
 * Opens and ends the days of this event. CheckGenerateEvent drives it: it ends a day whose time is
 * up, asks the schedule for the next window and opens a day in it. The saved bean is the lasting
 * record and day_ the object that goes with it, so the two are set and dropped together. The count
 * of days that are over picks the theme and sets a player's very first day apart from the later
 * ones. While a Playing lives, that check does nothing.
 */
#include "game/photo/zurizada/zurizada_module.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/map_buttons.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_fixes.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"
#include "game/events/repeat_schedule.h"
#include "game/photo/zurizada/zurizada_targets.h"

REGISTER_TYPE(ZurizadaMissionReward)
REGISTER_TYPE(ZurizadaUsedClothData)
REGISTER_TYPE(ZurizadaMissionData)
REGISTER_TYPE(ZurizadaItemEventBean)
REGISTER_TYPE(ZurizadaSaveData)
GAME_MODULE(ZurizadaModule)

static const bool isRegistered = Registry<TimedEvent>::Add(
    {GameEventType::Zurizada, []() -> IEventControl& { return GameEntry::GetModule<ZurizadaModule>(); }});

static constexpr std::int64_t neverAgain = DateTime::Largest().ticks;  // for developers

static const ZurizadaSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().zurizadaSaveData;
}
static ZurizadaSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().zurizadaSaveData; }

// The themes come round again and again. Empty: there is none that can be played.
static std::string ThemeOf(int index) {
  // The remainder brings a growing index back into the list: with 5 themes, index 7 gives the
  // third one (7 % 5 = 2). A negative index counts as 0, since the cast to an unsigned type would
  // make it huge.
  const std::vector<std::string> themes = ZurizadaEventConfigJson::Themes();
  return themes.empty() ? "" : themes[std::size_t(std::max(index, 0)) % themes.size()];
}

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  ZurizadaSaveData& save = *document.zurizadaSaveData;
  const TimeSpan longest = RepeatSchedule::Longest(GameEventType::Zurizada);
  // neverAgain is a mark rather than a real end, so it isn't handed on to be judged.
  if (save.lastWiwEndTime != neverAgain) moments.EndsWithDay(save.lastWiwEndTime, longest);
  if (!save._itemEventBean) return;
  moments.Began(save._itemEventBean->startTime);
  moments.EndsWithDay(save._itemEventBean->endTime, longest);
  // The longest wait that a round of this theme can bring, won or lost: cool-downs of 30 and 60
  // minutes give 60.
  int wait = 0;
  for (const ZurizadaEventConfig* round : ZurizadaEventConfigJson::Theme(ThemeOf(save.lastIndex)))
    wait = std::max({wait, round->coolDownTime, round->failCoolDownTime});
  moments.Ends(save._itemEventBean->nextBattleTime, TimeSpan::FromMinutes(wait));
}});

void ZurizadaModule::LaterInit() {
  if (!Read()._itemEventBean) return;
  // The bean holds no theme name, so the theme is worked out again from lastIndex, as Open did it.
  const std::string theme = ThemeOf(Read().lastIndex);
  if (!theme.empty()) {
    day_ = std::make_unique<ZurizadaDay>(theme);
  } else {
    LogError("What I wear today: there is no theme any more, so its day is dropped");
    Edit()._itemEventBean.reset();
  }
}

bool ZurizadaModule::IsOpen() const { return Features::IsOpen(FeatureID::Zurizada); }
int ZurizadaModule::LastIndex() const { return Read().lastIndex; }

ZurizadaModule::Playing::Playing() { ++GameEntry::GetModule<ZurizadaModule>().playing_; }
ZurizadaModule::Playing::~Playing() { --GameEntry::GetModule<ZurizadaModule>().playing_; }

static std::optional<EventWindow> NextWindow() {
  const ZurizadaSaveData& save = Read();
  // An old user counts as having had a day already. Count 0, which skips the check of the last
  // end, is left to the others.
  const int count = save.oldUser ? std::max(1, save.lastIndex) : save.lastIndex;
  if (count > 0 && GameGlobalUtil::Now() < DateTime(save.lastWiwEndTime)) return std::nullopt;
  return RepeatSchedule::NextAfter(count, GameEventType::Zurizada, save.lastWiwEndTime);
}

bool ZurizadaModule::CheckGenerateEvent() {
  if (playing_ > 0) return false;
  // Ending comes before the search, so one call can close a day and open the next: End leaves day_
  // null, and only then is a window looked for.
  const bool hasEnded = day_ && day_->IsTimeUp();
  if (hasEnded) End();
  const std::optional<EventWindow> window = !day_ && IsOpen() ? NextWindow() : std::nullopt;
  if (window) Open(window->start, window->minutes);
  // Open gives up without a theme, so a window alone doesn't prove that a day has begun.
  const bool hasBegun = window && day_;
  if (hasEnded || hasBegun) MapButtons::Refresh("Zurizada").Forget();
  if (day_) day_->ReportAvailable();
  return hasEnded || hasBegun;
}

void ZurizadaModule::Open(DateTime start, int minutes) {
  const std::string theme = ThemeOf(Read().lastIndex);
  if (theme.empty()) return;
  ZurizadaSaveData& save = Edit();
  ZurizadaItemEventBean& day = save._itemEventBean.emplace();
  day.guid = NewUniqueId();
  day.startTime = start.ticks;
  day.endTime = (start + TimeSpan::FromMinutes(minutes)).ticks;
  // Worked out once, at the start: a better mission score during the day doesn't move the targets.
  day.roundScores = ZurizadaTargets::Of(ZurizadaEventConfigJson::Theme(theme));
  save.showRedPoint = true;
  day_ = std::make_unique<ZurizadaDay>(theme);
  HomePopups::SetShown("Zurizada_NotificationPopup", false);
}

void ZurizadaModule::End() {
  ZurizadaSaveData& save = Edit();
  // Copied before the reset destroys the bean; NextWindow searches on from this time.
  save.lastWiwEndTime = save._itemEventBean->endTime;
  ++save.lastIndex;
  save._itemEventBean.reset();
  day_ = nullptr;
}

void ZurizadaModule::OpenForDebugging(int theme) {
  if (day_) End();
  // Set after End, which would otherwise add one to it.
  Edit().lastIndex = theme;
  Open(GameGlobalUtil::Now(), 1440);
  MapButtons::Refresh("Zurizada").Forget();
}

void ZurizadaModule::StayAwayForDebugging() {
  day_ = nullptr;
  ZurizadaSaveData& save = Edit();
  save._itemEventBean.reset();
  // A count above 0 makes NextWindow look at lastWiwEndTime, and no present time reaches
  // neverAgain.
  save.lastIndex = int(ZurizadaEventConfigJson::Themes().size());
  save.lastWiwEndTime = neverAgain;
}

// Whoever had the level already when this came gets no day of her own: she waits for the calendar.
STORAGE_FIX(FixSprint21_Zurizada, [](StorageData& document) {
  document.zurizadaSaveData->oldUser =
      document.stylistXpData->_level >= Features::OpenLevel(FeatureID::Zurizada);
  return true;
})
