/*
 * Update asks NextDue for a guide whenever none is running, and Run plays it on its own screen.
 * current_ is set from then until Run ends, which keeps a second guide from starting. Guides that
 * were seen are noted in the player's document. For some of them KeepCopy holds back saving, so
 * that a sudden end leads back to the copy, until KeepProgress lets it go on. Game moments and
 * claimed levels also drive the stage gates and step reports.
 */
#include "game/tutorial/ftue_module.h"

#include <algorithm>

#include "engine/base/dict.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/loop/drive.h"
#include "engine/loop/run_options.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/ftue_node_player.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/client_missions.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/tutorial/checkpoints.h"
#include "game/tutorial/guide_list.h"
#include "game/tutorial/obedient_player.h"
#include "game/tutorial/stage_gates.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(FTUEStageSaveData)
REGISTER_TYPE(FTUEEventData)
REGISTER_TYPE(FTUEEventSave)
REGISTER_TYPE(NewFTUESaveData)
GAME_MODULE(FTUEModule)

constexpr std::string_view firstPlay = "DirectorNode_Step1";

static const NewFTUESaveData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData;
}
static NewFTUESaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData; }

// ---- the guides of this game

const Guide* Guide::Find(std::string_view key) { return Registry<Guide>::Find(key, &Guide::key); }

// ---- going back after a sudden end

struct GuideCopy : Object, IStorageRollbackable {
  std::string key;
  explicit GuideCopy(std::string_view guide) : key(guide) {}
  std::string BackupKey() const override { return key; }
  // Whoever has come further than the guide leads keeps what she has.
  bool ShouldRollbackBackup(const StorageData& now, const StorageData& before) override {
    // With a copy made at level 3, a document at level 3 or 4 goes back, one at level 5 stays.
    return now.stylistXpData->_level <= before.stylistXpData->_level + 1;
  }
};

static const Ref<GuideCopy>& CopyOf(const GuideEntry& guide) {
  // One object for each key, so the storage is given the same one at registration and whenever
  // saving is switched off or on.
  static Dict<std::string, Ref<GuideCopy>> copies;
  Ref<GuideCopy>& copy = copies[std::string(guide.key)];
  if (!copy) copy = MakeRef<GuideCopy>(guide.key);
  return copy;
}

void FTUEModule::PreInit() {
  for (const GuideEntry& guide : GuideEntry::All())
    if (guide.isAllOrNothing) GameEntry::GetModule<StorageManager>().RegisterRollbackable(CopyOf(guide));
}

void FTUEModule::KeepCopy() {
  GameEntry::GetModule<StorageManager>().EnableSave(false, CopyOf(*current_));
  hasCopy_ = true;
}

// On her way there she was free: what she has bought or changed stays hers.
void FTUEModule::OnClientCame() {
  if (!current_) return;
  mission_ = MissionAttempt::Current().id;
  // The first play has its copy since Run began; a new one here would move the point of return
  // forward.
  if (current_->isAllOrNothing && !hasCopy_) KeepCopy();
}

void FTUEModule::KeepProgress() {
  if (current_ && Checkpoints::keptCopies.contains(current_->key)) return;
  // The exchange makes repeated calls harmless: saving is switched on again only once for each
  // copy.
  if (std::exchange(hasCopy_, false))
    GameEntry::GetModule<StorageManager>().EnableSave(true, CopyOf(*current_));
}

// ---- what she has seen

bool FTUEModule::IsDone(std::string_view key) { return ABTestValue::IsGroupZ || Record().IsDone(key); }

void FTUEModule::MarkDone(const GuideEntry& guide) {
  // Complete can come twice for one guide, from a won mission or a present and again at the end of
  // Run, so the key is added only if it is missing.
  if (!Record().IsDone(guide.key)) Edit()._completedFtues.emplace_back(guide.key);
  // Only needed guides count here; the others may still be open when the tutorial is complete.
  if (std::ranges::all_of(GuideEntry::All(), [](const GuideEntry& entry) {
        return !entry.isNeeded || Record().IsDone(entry.key);
      }))
    Edit()._ftueComplete = true;
  StageGates::Follow();
}

void FTUEModule::InitModule() {
  Drive::AddCommand("follow", ObedientPlayer::Follow);
  Drive::AddCommand("record", Checkpoints::Record);
  GlobalEvent::AddEvent("FTUE_EVENT_TRIGGER", this, [this](const Arguments& moment) {
    if (Options().isGuided) OnMoment(moment.Get<EFtueTriggerType>(0));
  });
  GameEntry::GetModule<StylistXpControl>().OnRewardClaimed.Add(this, [](int level) {
    if (!Options().isGuided) return;
    StepReports::OnLevelClaimed(level);
    StageGates::Follow();
  });
  if (!Options().isGuided) return;
  // Whoever has played before there were guides knows the game.
  constexpr int ofTheFirstPlay = 20;
  // Without any stage saved, 21 points mean that she knows the game, 20 don't.
  const bool knowsTheGame =
      Record()._stageSave.empty() && GameEntry::GetModule<StylistXpControl>().GetXP() > ofTheFirstPlay;
  if (Record()._isSkip || knowsTheGame || ABTestValue::IsGroupZ) Skip();
  TakeOverOldReports();
  StageGates::Follow();
}

// Earlier versions kept them beside the document.
void FTUEModule::TakeOverOldReports() {
  const std::string saved = Preferences::GetText("NEWFTUEEventSaveData");
  if (saved.empty()) return;
  FTUEEventSave old;
  try {
    ReadJson(saved, old);
  } catch (const std::exception&) {
    return;  // they are told once more
  }
  // Steps that the document knows already are passed over, so running this at each start adds
  // nothing twice.
  for (const FTUEEventData& step : old._EventDatas)
    if (!Record()._ftueEventSave.Knows(step.ftueStepId)) Edit()._ftueEventSave.SetSended(step.ftueStepId);
}

void FTUEModule::OnMoment(EFtueTriggerType moment) {
  StageGates::Follow(moment);
  StepReports::Follow(moment);
  // The mission that the guide is about is won: nothing may take that back.
  if (moment == EFtueTriggerType::Mission_ScoreShow && MissionAttempt::Current().id == mission_ &&
      ClientMissions::IsPassed(mission_))
    Complete();
}

void FTUEModule::Complete() {
  // current_ stays set: the guide may go on speaking after it counts as seen, and Run clears it at
  // its end.
  if (!current_) return;
  MarkDone(*current_);
  KeepProgress();
}

// A guide that can't take it back has to end with it, or a sudden end of the game would bring it twice.
void FTUEModule::OnPresentGiven() {
  if (current_ && !current_->isAllOrNothing) Complete();
}

void FTUEModule::Skip() {
  KeepProgress();
  if (screen_) screen_->Leave();  // it goes when the guide has run out
  NewFTUESaveData& record = Edit();
  // Guides without canSkip are not marked, so NextDue may still bring them.
  for (const GuideEntry& guide : GuideEntry::All())
    if (guide.canSkip && !record.IsDone(guide.key)) record._completedFtues.emplace_back(guide.key);
  record._isSkip = record._ftueComplete = true;
  record._ftueStepKey = "FTUEComplete";
  StageGates::OpenAll();
}

// ---- one after the other

const GuideEntry* FTUEModule::NextDue() {
  // Of the guides of the first days only the first that isn't done is looked at. If A is done and
  // B isn't due yet, C has to wait even if it is due; guides of other kinds are still asked. An
  // entry without a registered guide holds up those after it, too, as isFirst is cleared before
  // that check.
  bool isFirst = true;
  for (const GuideEntry& entry : GuideEntry::All()) {
    const Guide* guide = Guide::Find(entry.key);
    if (entry.isOfFirstDays && !isFirst) continue;
    if (IsDone(entry.key)) continue;
    if (entry.isOfFirstDays) isFirst = false;
    if (!guide) continue;
    // Written only when it changes, because Update comes here in each frame while no guide runs.
    if (entry.isOfFirstDays && Record()._ftueStepKey != entry.key) Edit()._ftueStepKey = entry.key;
    if (guide->isPast()) {
      LogInfo("The guide {0} isn't needed any more", entry.key);
      MarkDone(entry);
      return nullptr;  // the next one is asked in the next frame
    }
    if (guide->isDue()) return &entry;
  }
  return nullptr;
}

bool FTUEModule::IsAnotherDue() const {
  return std::ranges::any_of(GuideEntry::All(), [this](const GuideEntry& entry) {
    // Guides of the first days are left out, as they follow one another in order. Unlike NextDue
    // this only looks and marks nothing as done.
    if (&entry == current_ || entry.isOfFirstDays || IsDone(entry.key)) return false;
    const Guide* guide = Guide::Find(entry.key);
    return guide && !guide->isPast() && guide->isDue();
  });
}

void FTUEModule::Update(float, float) {
  if (current_ || !Options().isGuided || FtueNodePlayer::IsAnyFtuing()) return;
  // Set before Run starts, since Run reads it. NextDue returns only entries whose guide was found,
  // so the lookup below can't give null.
  current_ = NextDue();
  if (current_) Run(*Guide::Find(current_->key)).Forget();
}

Task<> FTUEModule::Run(const Guide& guide) {
  // Has to come before KeepCopy: recording saves the document, and KeepCopy switches saving off.
  Checkpoints::OnGuideBegins(guide.key);
  // Forgets the mission of the guide before, or winning that one again could complete this guide.
  mission_.clear();
  if (current_->key == firstPlay) KeepCopy();  // a first look counts only when it was paid
  screen_ = co_await GameEntry::GetModule<UIManager>().OpenUI<FTUEUI>("ui/FTUEUI");
  bool isOver = true;
  if (screen_) screen_->read.emplace();
  try {
    if (screen_) {
      co_await guide.run(*screen_);
      isOver = bool(screen_);  // else all panels were closed, and she has missed what was left
    }
  } catch (const GuideLater&) {
    // Not marked as done, so NextDue can bring it again.
    isOver = false;
  } catch (const GuideLeft&) {
    // isOver stays true here and for other exceptions: a guide that she left or that failed counts
    // as seen and doesn't start over.
    LogInfo("She left the guide {0}", guide.key);
  } catch (...) {
    LogError("The guide {0} ends early: {1}", guide.key, DescribeException(std::current_exception()));
  }
  // Lines noted as read are forgotten only at the real end. After GuideLater they stay, because
  // Say passes over a line that read already has.
  if (screen_ && isOver) screen_->read->Forget();
  if (screen_) screen_->ClosePanel();
  if (isOver) Complete();
  // Cleared last, because Complete does nothing without it. From the next Update on another guide
  // may begin.
  current_ = nullptr;
}

bool Guides::IsFirstPlayDue() { return Options().isGuided && !FTUEModule::IsDone(firstPlay); }
// Counts feature tours as well, which run as nodes without being current_.
bool Guides::IsRunning() {
  return GameEntry::GetModule<FTUEModule>().IsRunning() || FtueNodePlayer::IsAnyFtuing();
}
bool Guides::IsSpeaking() { return GameEntry::GetModule<FTUEModule>().IsSpeaking(); }
void Guides::KeepProgress() { GameEntry::GetModule<FTUEModule>().KeepProgress(); }
