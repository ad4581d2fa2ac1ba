/*
 * Defines what each kind of task counts, how it describes itself and where it leads. Most kinds
 * are entries of the table in DeedKinds, all run by DeedTask: Listen hooks it to its deeds, count
 * turns a deed into a number, and AddProgress passes that to the base class. Kinds that follow
 * currencies, the wardrobe's value, the first week's reward or the other tasks have classes of
 * their own. MakeEventMission picks the class; EventMission::Create must then fill the task in
 * before it is used.
 */
#include "game/events/event_mission_kinds.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/common/activities.h"
#include "game/common/features.h"
#include "game/common/home.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/game_event_manager.h"
#include "game/events/star_suggestion.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"

namespace {

using Row = EventMissionConfig;
using Words = std::vector<std::string>;  // that fill the description

// ---- what a row's conditions say

int Number(const Row& row, ConditionType type) {
  // A row that lacks the condition yields an empty text; the isWhole checks further down take a
  // number of 0 as missing.
  std::int64_t number = 0;
  ParseInt(row.Parameter(type), number);
  return static_cast<int>(number);
}
template <class T>
T Named(const Row& row, ConditionType type) {
  T value{};
  ParseEnum(row.Parameter(type), value);
  return value;
}
int Stars(const Row& row) { return Number(row, ConditionType::Star); }
int ItemStars(const Row& row) { return Number(row, ConditionType::UpgradeLevel); }
DressCategory Kind(const Row& row) { return Named<DressCategory>(row, ConditionType::ItemCategory); }
DressTag2 Theme(const Row& row) { return Named<DressTag2>(row, ConditionType::DressTag); }
std::string Client(const Row& row) { return std::string(row.Parameter(ConditionType::ClientId)); }

std::string Amount(const Row& row) { return std::to_string(row.requireAmount); }
std::string KindText(const Row& row) { return ToLocalization(Kind(row), "_Lowercase"); }
std::string WornText(const Row& row) { return ToLocalization(Kind(row), "_Worn"); }  // "a skirt"
std::string ThemeText(const Row& row) {
  return GameMultilingualModule::GetLocalizationText(Format("txt_Theme_{0}_Inside", NameOf(Theme(row))));
}
std::string ClientText(const Row& row) {
  const ClientConfig* client =
      GameEntry::GetModule<GamePropManager>().GetItemConfig<ClientConfig>(Client(row));
  // A client id that the catalogue doesn't know leaves this word empty.
  return client ? client->GetName() : "";
}

// ---- ways

MissionManager::Left MissionsLeft() { return GameEntry::GetModule<MissionManager>().WhatIsLeft(); }

void GoToEvents(const Row&) { Activities::Open(ActivityType::Events); }
void GoToBattles(const Row& row) {
  // The way registered for CompleteOOTDMission is borrowed for all tasks that turn to battles.
  // Without one, the events' page opens.
  const EventTaskWay* way =
      Registry<EventTaskWay>::Find(EEventMisType::CompleteOOTDMission, &EventTaskWay::type);
  way && way->go ? way->go() : GoToEvents(row);
}
void GoToMissions(const Row& row) {
  // Once no mission is left, the battles are the way on.
  MissionsLeft().missions > 0 ? Activities::Open(ActivityType::Mission) : GoToBattles(row);
}
void GoToMission(const Row&) { Activities::OpenMission(); }
void GoToWardrobe(const PropBagData* piece) {
  // Set before the wardrobe opens, so that the target is there when it starts. Null clears a
  // target left from an earlier jump.
  GameEntry::GetModule<GameWardrobeModule>().JumpTargetID = piece ? piece->ConfigId() : "";
  Home::Open(GameStateType::Wardrobe);
}

// ---- deeds

const PropItemConfig_Dress* Dress(const std::string& id) {
  return GameEntry::GetModule<GamePropManager>().GetDressConfigById(id);
}
template <class Fits>
int CountWorn(const Arguments& deed, Fits fits) {  // one for each look, however many pieces fit
  // The deed's first argument lists the worn ids. The bool becomes 1 or 0, so three fitting pieces
  // still add 1.
  const auto worn = deed.Get<std::vector<std::string>>(0);
  return std::ranges::any_of(worn, [&](const std::string& id) {
    const PropItemConfig_Dress* dress = Dress(id);
    return dress && fits(*dress);
  });
}

Words OnlyAmount(const Row& row) { return {Amount(row)}; }
int CountMissionsLeft() { return MissionsLeft().missions; }

// A task that counts deeds: each deed once, unless it says more.
struct DeedKind {
  // The type as written in the row. The deeds that it listens to may differ: UpgradeAnyItem hears
  // UpgradeItem.
  EEventMisType type;
  std::vector<EEventMisType> deeds;
  int (*count)(const Row&, const Arguments& deed) = [](const Row&, const Arguments&) { return 1; };
  bool (*isWhole)(const Row&) = [](const Row&) { return true; };  // the row says all that this needs
  Words (*words)(const Row&) = OnlyAmount;
  void (*go)(const Row&);
  // How far missions can still bring it. When that is too little, battles and What I wear today count, too.
  int (*left)() = nullptr;
};

const std::vector<DeedKind>& DeedKinds() {
  using enum EEventMisType;
  // Built at the first call and kept: each DeedTask holds a reference to its entry, so the entries
  // must stay in place. Members left out of an entry take the defaults above.
  static const std::vector<DeedKind> kinds = {
      {.type = CompleteAnyClientMission,
       .deeds = {CompleteClientMission, CompleteAnyClientMission},
       .go = GoToMissions,
       .left = CountMissionsLeft},
      {.type = CompleteClientMission,
       .deeds = {CompleteClientMission},
       .count = [](const Row& row,
                   const Arguments& deed) { return int(deed.Get<std::string>(0) == Client(row)); },
       .isWhole = [](const Row& row) { return !Client(row).empty(); },
       .words = [](const Row& row) { return Words{Amount(row), ClientText(row)}; },
       .go = GoToMissions,
       .left = CountMissionsLeft},
      {.type = CompleteStarMission,
       .deeds = {CompleteStarMission},
       .count = [](const Row& row, const Arguments& deed) { return int(deed.Get<int>(0) >= Stars(row)); },
       .isWhole = [](const Row& row) { return Stars(row) > 0; },
       .words = [](const Row& row) { return Words{Amount(row), std::to_string(Stars(row))}; },
       .go = GoToMissions,
       .left = CountMissionsLeft},
      {.type = CollectStars,
       .deeds = {CompleteStarMission},
       .count = [](const Row&, const Arguments& deed) { return deed.Get<int>(0); },
       .go = GoToMissions,
       .left = [] { return MissionsLeft().stars; }},
      {.type = LevelUp, .deeds = {LevelUp}, .go = GoToMission, .left = CountMissionsLeft},
      {.type = UpgradeAnyItem,
       .deeds = {UpgradeItem},
       .go = [](const Row&) { GoToWardrobe(StarSuggestion::ForAny()); }},
      {.type = UpgradeItemLevel,
       .deeds = {UpgradeItem},
       .count =
           [](const Row& row, const Arguments& deed) {
             // Only the very star level of the row counts: for 3, a deed that says 4 adds nothing.
             // Ids without a dress config are turned away.
             return int(Dress(deed.Get<std::string>(0)) && deed.Get<int>(1) == ItemStars(row));
           },
       .isWhole = [](const Row& row) { return ItemStars(row) > 0; },
       .words = [](const Row& row) { return Words{Amount(row), std::to_string(ItemStars(row))}; },
       .go = [](const Row& row) { GoToWardrobe(StarSuggestion::For(DressCategory::None, ItemStars(row))); }},
      {.type = UpgradeItem,
       .deeds = {UpgradeItem},
       .count =
           [](const Row& row, const Arguments& deed) {
             const PropItemConfig_Dress* dress = Dress(deed.Get<std::string>(0));
             return int(dress && dress->clothesType == Kind(row) && deed.Get<int>(1) == ItemStars(row));
           },
       .isWhole = [](const Row& row) { return Kind(row) != DressCategory::None && ItemStars(row) > 0; },
       .words =
           [](const Row& row) { return Words{KindText(row), std::to_string(ItemStars(row)), Amount(row)}; },
       .go = [](const Row& row) { GoToWardrobe(StarSuggestion::For(Kind(row), ItemStars(row))); }},
      {.type = UseItem,
       .deeds = {UseItem},
       .count =
           [](const Row& row, const Arguments& deed) {
             return CountWorn(deed, [&](const auto& dress) { return dress.clothesType == Kind(row); });
           },
       .isWhole = [](const Row& row) { return Kind(row) != DressCategory::None; },
       .words = [](const Row& row) { return Words{WornText(row), Amount(row)}; },
       .go = GoToMissions},
      {.type = UseTag,
       .deeds = {UseItem},
       .count =
           [](const Row& row, const Arguments& deed) {
             // The theme is parsed once and captured by value, not parsed anew for each piece;
             // either of a dress's two tags may match.
             return CountWorn(deed, [tag = Theme(row)](const auto& dress) {
               return dress.tagB1 == tag || dress.tagB2 == tag;
             });
           },
       .isWhole = [](const Row& row) { return Theme(row) != DressTag2::None; },
       .words = [](const Row& row) { return Words{ThemeText(row), Amount(row)}; },
       .go = GoToMissions},
      {.type = CompleteTutorial,
       .deeds = {CompleteTutorial},
       .count =
           [](const Row& row, const Arguments& deed) {
             return int(deed.Get<std::string>(0) == row.Parameter(ConditionType::CompleteTutorial));
           },
       .isWhole = [](const Row& row) { return !row.Parameter(ConditionType::CompleteTutorial).empty(); },
       .words = [](const Row&) { return Words(); },
       .go = [](const Row&) {}},
      {.type = CompleteOOTDMission, .deeds = {CompleteOOTDMission}, .go = GoToEvents},
      {.type = CompleteContest, .deeds = {CompleteContest}, .go = GoToEvents},
      {.type = PlayTopStylist, .deeds = {PlayTopStylist}, .go = GoToEvents},
      {.type = PlayWIW, .deeds = {PlayWIW}, .go = GoToEvents}};
  return kinds;
}

// Runs any entry of DeedKinds, which supplies the count, the text and the way. While CountsBattles
// holds, battles add progress, and the text and the way turn to them as well, so that what she
// reads fits what counts.
class DeedTask : public EventMission {
 public:
  explicit DeedTask(const DeedKind& kind) : kind_(kind) {}

 private:
  bool IsRowWhole() const override { return kind_.isWhole(Config()); }
  void Listen() override {
    for (const EEventMisType deed : kind_.deeds)
      GlobalEvent::AddEvent(deed, this, [this](const Arguments& arguments) {
        if (!IsCounting()) return;
        if (const int count = kind_.count(Config(), arguments); count > 0) AddProgress(count);
      });
    // Kinds without left stop here. CompleteOOTDMission and PlayWIW are among them, so a battle
    // never counts twice for their own tasks.
    if (!kind_.left) return;
    for (const EEventMisType deed : {EEventMisType::CompleteOOTDMission, EEventMisType::PlayWIW})
      GlobalEvent::AddEvent(deed, this, [this](const Arguments&) {
        constexpr int starsOfBattle = 3;
        // With 2 missions left and a goal of 5, each battle adds 1. CollectStars compares the
        // stars left instead, and each battle adds 3.
        if (IsCounting() && CountsBattles()) AddProgress(CountsStars() ? starsOfBattle : 1);
      });
  }
  // Asked anew at each call, so a task can turn to battles in the middle of a run, as missions are
  // used up.
  bool CountsBattles() const { return kind_.left && kind_.left() < Config().requireAmount; }
  bool CountsStars() const { return kind_.type == EEventMisType::CollectStars; }

  std::string DescriptionKey() const override {
    if (!CountsBattles()) return EventMission::DescriptionKey();
    return CountsStars()                ? "txt_EventTask_CollectBattleStars"
           : Config().requireAmount > 1 ? "txt_EventTask_CompleteOOTDMission"
                                        : "txt_EventTask_CompleteOOTDMission_1";
  }
  Words DescriptionWords() const override { return kind_.words(Config()); }
  void Go() override { (CountsBattles() ? GoToBattles : kind_.go)(Config()); }

  const DeedKind& kind_;
};

// Coins, gems and boosters, as they come and go.
class CurrencyTask : public EventMission {
 public:
  CurrencyTask(PropCategory currency, bool isSpent) : currency_(currency), isSpent_(isSpent) {}

 private:
  void Listen() override {
    GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
        this, [this](PropCategory category, const std::string&, int count) {
          // The sign of the change tells earning from spending: SpendCoins takes a change of -50
          // as 50 and passes over +50. Whether the task counts at all is left to SetProgress.
          if (category == currency_ && (isSpent_ ? count < 0 : count > 0)) AddProgress(std::abs(count));
        });
  }
  void Go() override {
    if (isSpent_)  // a star costs coins, whatever she wears
      GoToWardrobe(currency_ == PropCategory::SoftCurrency ? StarSuggestion::ForAny() : nullptr);
    else
      GoToMissions(Config());
  }

  PropCategory currency_;
  bool isSpent_;
};

// Measures the wardrobe's whole value instead of adding up deeds: each change sets the progress to
// the present total, which may also fall. Begin calls CheckNow, so what she owned before the run
// counts, too.
class WardrobeValueTask : public EventMission {
  void Listen() override {
    GameEntry::GetModule<GameWardrobeModule>().OnWardrobeInfoChanged.Add<&WardrobeValueTask::CheckNow>(this);
  }
  void CheckNow() override {
    SetProgress(GameEntry::GetModule<GameWardrobeModule>().Collections().Totals().power);
  }
  void Go() override { GoToWardrobe(nullptr); }
};

// Follows a number that the registered way reports; the deed is only the signal to read it again.
// If no way with a value is registered, the progress stays as it was saved.
class FirstWeekTask : public EventMission {
  void Listen() override {
    GlobalEvent::AddEvent<&FirstWeekTask::CheckNow>(EEventMisType::ClaimFirstWeekReward, this);
  }
  void CheckNow() override {
    const EventTaskWay* way =
        Registry<EventTaskWay>::Find(EEventMisType::ClaimFirstWeekReward, &EventTaskWay::type);
    if (way && way->value) SetProgress(way->value());
  }
};

// The last one of a run: it is done with all others.
class AllOthersTask : public EventMission {
  // Keeps a new task Locked in Begin, and makes IsCounting expect Locked instead of Ready.
  bool WaitsForOthers() const override { return true; }
  void SetAllPrevious(std::vector<Ref<EventMission>> others) override {
    others_ = std::move(others);
    // The others may all be done in the saved records already. Begin doesn't notice this, since it
    // calls CheckNow only for a Ready task.
    CheckNow();
  }
  void Listen() override {
    // Heard from the tasks of every run, but CheckNow looks only at its own others.
    GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction.Add(
        this, [this](EventMission&) { CheckNow(); });
  }
  void CheckNow() override {
    // all_of is true for an empty list, so without the first test a task that hasn't been given
    // its others would count as done. Their rewards needn't be collected: UnclaimedAni suffices.
    const bool isDone = !others_.empty() && std::ranges::all_of(others_, [](const Ref<EventMission>& task) {
      return task->state() >= EEventMisState::UnclaimedAni;
    });
    // Goes to the full amount in one step. This raises OnEventProgressChangedAction again from
    // within itself; the task is no longer Locked by then, so SetProgress turns the second round
    // away.
    if (isDone) SetProgress(Config().requireAmount);
  }
  Words DescriptionWords() const override { return {}; }

  std::vector<Ref<EventMission>> others_;
};

}  // namespace

// Kinds with a class of their own come first, then the table. Null, for a type in neither, makes
// Create log the row and leave it out.
Ref<EventMission> MakeEventMission(EEventMisType type) {
  switch (type) {
    case EEventMisType::EarnCoins:
      return new CurrencyTask(PropCategory::SoftCurrency, false);
    case EEventMisType::EarnGems:
      return new CurrencyTask(PropCategory::HardCurrency, false);
    case EEventMisType::EarnBoosters:
      return new CurrencyTask(PropCategory::WardrobeBooster, false);
    case EEventMisType::SpendCoins:
      return new CurrencyTask(PropCategory::SoftCurrency, true);
    case EEventMisType::SpendGems:
      return new CurrencyTask(PropCategory::HardCurrency, true);
    case EEventMisType::ReachWardrobeValue:
      return new WardrobeValueTask;
    case EEventMisType::ClaimFirstWeekReward:
      return new FirstWeekTask;
    case EEventMisType::CompleteAllMissions:
      return new AllOthersTask;
    default:
      break;
  }
  for (const DeedKind& kind : DeedKinds())
    if (kind.type == type) return new DeedTask(kind);
  return nullptr;
}
