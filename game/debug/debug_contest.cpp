// The debug panel's rows for the fashion contest: whole weeks without walking, and the votes.
#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_poses.h"
#include "game/events/contest/contest_vote.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"

static ContestModule& Contests() { return GameEntry::GetModule<ContestModule>(); }

// Sends every contest that is ready into its vote with the first pose of the table, as if she had
// walked. Listeners are told once, after the last one.
static void LetAllVote() {
  for (const Ref<ContestMission>& contest : Contests().In(ContestMissionState::Ready))
    contest->BeginVote(contestPoses[0].movement);
  Contests().onChanged();
}

// Draws 100000 times from the same source as the real vote and counts how often each contest comes
// up. Draws that yield no contest are left out, so the counts can add up to less, and a contest
// that never came up has no line.
static void CountVotes() {
  constexpr int draws = 100000;
  Dict<std::string, int> drawn;
  for (int i = 0; i < draws; ++i)
    if (const ContestConfig* contest = ContestVote::Next()) ++drawn[contest->id];
  std::string text = "Voting ==========================";
  for (const auto& [id, count] : drawn) text += Format("\n{0} : {1}", id, count);
  LogError("{0}\n==========================", text);
}

// Blank text is refused and the former id stays. The id is only stored here; whether a fixed
// outfit is in use is the business of the "Fixed Outfit" switch.
static std::string SetPiece(const std::string& typed) {
  const std::string id(Trim(typed));
  if (id.empty()) return "Please enter a valid outfit ID";
  ContestVote::debugPiece = id;
  return "Fixed outfit ID set: " + id;
}

// `set` answers whether the number is one that it takes.
static void AddNumber(DebugLayerConfig& tab, const char* title, const char* first,
                      std::function<bool(int)> set) {
  // The title and the first text come as bare pointers, and the first one is read again whenever
  // the field asks for its text, so it has to be a literal or live as long as the panel.
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      title, [first] { return std::string(first); },
      [set = std::move(set)](const std::string& typed) -> std::string {
        std::int64_t number = 0;
        if (!ParseInt(Trim(typed), number)) return "value is null";
        return Format(set(int(number)) ? " {0} - Finish" : " {0} - Invalid", number);
      }));
}

// Replaces the count and doesn't add to it. The id is captured as a view, so it must point to a
// constant such as those of PropID.
static void AddCount(DebugLayerConfig& tab, const char* title, std::string_view id) {
  AddNumber(tab, title, "100", [id](int count) {
    GameEntry::GetModule<GamePropManager>().SetItem(id, count, 1);
    return true;
  });
}

static void AddGroup(DebugLayerConfig& tab, const char* title, ContestType type) {
  AddNumber(tab, title, "1", [type](int group) {
    // The upper bound is the highest group in the whole table, whatever the type. If that is 4,
    // then 4 restarts the contest and 5 is answered with "Invalid".
    int last = 0;
    for (const auto& [id, contest] : ContestTables::Get().contestConfig)
      last = std::max(last, contest.contestGroup);
    if (group < 1 || group > last) return false;
    Contests().RestartForDebugging(type, group);
    return true;
  });
}

// Takes 1 up to one less than the number of contests: with 20 of them, 1 to 19. The field's first
// text "0" is thus refused and changes nothing.
static bool SetVoteIndex(int index) {
  if (index <= 0 || index >= int(ContestTables::Get().contestConfig.size())) return false;
  ContestVote::debugIndex = index;
  return true;
}

START_UP_STEP("ContestModule.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Mission);
  DebugLayer2PrefabsData& row = *tab.AddDefaultPrefabs("Fashion Contest");
  row.AddButtons({{"Reset Data", [] { Contests().ResetForDebugging(); }},
                  {"All Voting", &LetAllVote},
                  {"Vote Random", &CountVotes}});
  row.AddToggle({DebugSwitch("Show Contest Id", ContestMission::isIdShown),
                 DebugSwitch("Fixed Outfit", ContestVote::hasDebugPiece)});
  // Unlike the number fields, which begin with a fixed text, this one shows the id that is set
  // now.
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Fixed Outfit ID", [] { return ContestVote::debugPiece; }, &SetPiece));
  AddCount(tab, "ContestCurrency Set", PropID::ContestCurrency);
  AddCount(tab, "Energy Set", PropID::Energy);
  AddGroup(tab, "Daily Group", ContestType::Daily);
  AddGroup(tab, "Premium Group", ContestType::Premium);
  AddGroup(tab, "Fast Group", ContestType::Fast);
  AddNumber(tab, "Vote Mission Index", "0", &SetVoteIndex);
})
