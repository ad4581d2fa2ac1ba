/*
 * Plays the sorting table on its saved record. A place is numbered tray times 100 plus its slot,
 * so 302 is slot 2 of tray 3, and the record holds only what differs from the table's layout.
 * MovePiece does the work: it takes the pay, moves the piece, lets TidyUp and CheckNewCode settle
 * the trays, and opens the box when the table is empty. The record is then already at its end, so
 * the steps are handed back as Change entries for the board to show.
 */
#include "game/events/sorting/sorting_event.h"

#include <algorithm>
#include <map>

#include "game/core/tables/general_data.h"
#include "game/events/sorting/sorting_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/price.h"

static constexpr int trays = SortingLayout::TRAYS, places = SortingLayout::PLACES;

static int MoveCost() { return GeneralDataMgr::GetInt("Sorting_Move_Per_Cost"); }

SortingEvent::SortingEvent(SortingModule& module, std::string key, const SortingEventConfig& row)
    : CurrencyEvent(module, std::move(key), row), config_(row) {}

const SortingItemSaveData& SortingEvent::Data() const { return *SortingModule::Read().Dict.Find(key); }
SortingItemSaveData& SortingEvent::Edit() { return SortingModule::Edit().Dict[key]; }
const SortingLayout& SortingEvent::Layout(int stage) const {
  return *SortingLayout::Find(Data().mapIndex, stage);
}

// -1 and a missing key differ: -1 is an emptied place and gives 0, while a missing key falls back
// to the front of the stack in the layout.
int SortingEvent::GetCurCode(int place) const {
  const std::vector<int>& stack = Layout(Stage()).At(place);
  const int* code = Data().codeDict.Find(std::to_string(place));
  return code ? std::max(*code, 0) : stack.empty() ? 0 : stack.front();
}

// With a stack of {5, 7} and nothing gone this gives 7; once 7 has stepped forward orderDict holds
// 1, index 2 is past the end, and it gives 0.
int SortingEvent::GetNextCode(int place) const {
  const std::vector<int>& stack = Layout(Stage()).At(place);
  const int* gone = Data().orderDict.Find(std::to_string(place));
  const std::size_t next = std::size_t(gone ? *gone : 0) + 1;
  return next < stack.size() ? stack[next] : 0;
}

bool SortingEvent::IsTrayEmpty(int tray) const {
  for (int i = 0; i < places; ++i)
    if (GetCurCode(tray * 100 + i)) return false;
  return true;
}

bool SortingEvent::IsTableEmpty() const {
  for (int tray = 1; tray <= trays; ++tray)
    if (!IsTrayEmpty(tray)) return false;
  return true;
}

bool SortingEvent::IsCanBoom(int tray) const {
  const int first = GetCurCode(tray * 100);
  // An empty tray has three equal zeros, so first must not be 0; without that test TidyUp would
  // loop forever on it.
  return first && GetCurCode(tray * 100 + 1) == first && GetCurCode(tray * 100 + 2) == first;
}

bool SortingEvent::CheckNewCode(int tray) {
  if (!IsTrayEmpty(tray)) return false;
  bool hasMore = false;
  SortingItemSaveData& data = Edit();
  for (int place = tray * 100; place < tray * 100 + places; ++place)
    if (const int next = GetNextCode(place)) {
      ++data.orderDict[std::to_string(place)];
      data.codeDict[std::to_string(place)] = next;
      hasMore = true;
    }
  return hasMore;
}

SortingEvent::Change SortingEvent::Look(int tray, bool isMatch) const {
  Change change{.tray = tray, .isMatch = isMatch, .tidied = Data().matchCount};
  for (int i = 0; i < places; ++i) {
    change.front[std::size_t(i)] = GetCurCode(tray * 100 + i);
    change.behind[std::size_t(i)] = GetNextCode(tray * 100 + i);
  }
  return change;
}

// What steps forward may be three alike again.
void SortingEvent::TidyUp(int tray, Move& move) {
  while (IsCanBoom(tray)) {
    SortingItemSaveData& data = Edit();
    data.matchCount += places;
    // -1 must be written, not the key removed: a missing key would bring back the first of the
    // stack.
    for (int i = 0; i < places; ++i) data.codeDict[std::to_string(tray * 100 + i)] = -1;
    CheckNewCode(tray);
    move.changes.push_back(Look(tray, true));
  }
}

bool SortingEvent::IsGuidedMove(int from) const {
  return !IsGuideOver() && Data().guideStep == SortingGuideStep::Stage2 && Stage() == 2 && from == 200;
}

std::optional<SortingEvent::Move> SortingEvent::MovePiece(int from, int to) {
  const int code = GetCurCode(from);
  if (!code || GetCurCode(to) || from == to) return std::nullopt;
  // The cost is settled before the guide steps on, since Finish makes IsGuidedMove false.
  Move move{.cost = IsGuidedMove(from) ? 0 : MoveCost()};
  // A failed pay returns before anything in the record is changed.
  if (move.cost > 0 && !Pay({{std::string(PropID::SortingPiece), move.cost}})) return std::nullopt;
  // This test comes before the one for Gift, so that one move takes the guide forward by a single
  // step.
  if (IsGuidedMove(from)) ChangeGuideStep(SortingGuideStep::Finish);
  if (Data().guideStep == SortingGuideStep::Gift) ChangeGuideStep(SortingGuideStep::Stage2);
  SortingItemSaveData& data = Edit();
  data.movedTile = true;
  data.codeDict[std::to_string(to)] = code;
  data.codeDict[std::to_string(from)] = -1;
  // Within one tray a move leaves a gap, so it can't make three alike.
  if (from / 100 != to / 100) TidyUp(to / 100, move);
  if (CheckNewCode(from / 100)) {
    move.changes.push_back(Look(from / 100, false));
    TidyUp(from / 100, move);
  }
  if (!IsTableEmpty()) return move;
  move.isStageDone = true;
  // Opened while Stage() still names the emptied table.
  move.box = config_.OpenBox(Stage());
  // On the last table the stage stays and its places stay empty, which is how IsAllRewarded knows
  // the end.
  if (Stage() < StageEventConfig::STAGES) {
    ++data.curStage;
    RestartStage();
  }
  return move;
}

void SortingEvent::RestartStage() {
  SortingItemSaveData& data = Edit();
  // Without entries, each place shows the first of its stack again.
  data.codeDict = {};
  data.orderDict = {};
  data.matchCount = 0;
}

bool SortingEvent::CheckStuck() const {
  for (int tray = 1; tray <= trays; ++tray)
    for (int i = 0; i < places; ++i)
      if (!GetCurCode(tray * 100 + i)) return false;
  return true;
}

bool SortingEvent::IsCanWarning() const {
  std::map<int, int> counts;
  bool hasMore = false;
  for (int tray = 1; tray <= trays; ++tray)
    for (int place = tray * 100; place < tray * 100 + places; ++place) {
      const int code = GetCurCode(place);
      // Code 0 isn't counted, or three empty places would pass for three alike.
      if (code && ++counts[code] == places) return false;
      hasMore |= GetNextCode(place) > 0;
    }
  return hasMore;
}

bool SortingEvent::IsCanClaim() const { return CurrencyCount() > MoveCost(); }

std::vector<CurrencyEvent::Goal> SortingEvent::GetGoals() const {
  return {{(Things(Stage()) - Data().matchCount) * MoveCost(), {}}};
}

float SortingEvent::GetProgress() const {
  int all = 0, done = Data().matchCount;
  for (int stage = 1; stage <= StageEventConfig::STAGES; ++stage) {
    all += Layout(stage).Things();
    // Earlier tables count in full: with five tables of 30, stage 3 and 12 put away give 72 of
    // 150, or 0.48.
    if (stage < Stage()) done += Layout(stage).Things();
  }
  return float(done) / float(all);
}

int SortingEvent::RewardFor(const Win& win) const {
  if (win.kind == WinKind::Battle) return config_.OOTDReward;
  if (win.kind == WinKind::Contest) return config_.FashionContestReward;
  return win.stars > win.starsBefore
             ? win.OfNewStars(config_.MissionStar1, config_.MissionStar2, config_.MissionStar3)
             : 0;
}

CommonUIState SortingEvent::uiState() const {
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return Data().movedTile ? CommonUIState::Active : CommonUIState::Ready;
}

void SortingEvent::ChangeGuideStep(SortingGuideStep step) {
  if (!IsGuideOver()) Edit().guideStep = step;
}
