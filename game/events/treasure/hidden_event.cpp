/*
 * Holds the rules of one treasure run over its saved data. What is saved is the list of swept
 * fields; finds, finished boards and progress are worked out from it and the board tables each
 * time. OpenTile drives the run: it takes the payment, records the field, and then sees whether
 * that completes a thing and with it the board. The other methods read this state for goals, shop,
 * progress and the look of the event.
 */
#include "game/events/treasure/hidden_event.h"

#include <algorithm>

#include "engine/base/random.h"
#include "game/core/tables/general_data.h"
#include "game/events/treasure/hidden_analytics.h"
#include "game/events/treasure/hidden_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/price.h"

HiddenEvent::HiddenEvent(HiddenModule& module, std::string key, const HiddenEventConfig& row)
    : CurrencyEvent(module, std::move(key), row), config_(row) {}

// Needs the run's entry in the save data under this key; Board likewise needs a board that Find
// can build.
const HiddenItemSaveData& HiddenEvent::Data() const { return *HiddenModule::Read().Dict.Find(key); }
const HiddenBoard& HiddenEvent::Board(int stage) const { return *HiddenBoard::Find(Data().mapIndex, stage); }

bool HiddenEvent::IsOpenTile(int stage, HiddenField field) const {
  // A board without an entry has nothing swept. Fields are matched by one number: column 3, row 5
  // is 305, which stays unique as boards have at most 8 fields a side.
  const std::vector<int>* swept = Data().stageOpenDict.Find(std::to_string(stage));
  return swept && std::ranges::find(*swept, field.x * 100 + field.y) != swept->end();
}

bool HiddenEvent::IsFound(int stage, const HiddenThing& thing) const {
  for (int y = 0; y < thing.config->SizeY; ++y)
    for (int x = 0; x < thing.config->SizeX; ++x)
      if (!IsOpenTile(stage, {thing.place.x + x, thing.place.y + y})) return false;
  return true;
}

bool HiddenEvent::IsStageDone(int stage) const {
  // Sand may remain: a board is done when its things are free, not when it is empty.
  return std::ranges::all_of(Board(stage).Things(),
                             [&](const HiddenThing& thing) { return IsFound(stage, thing); });
}

std::optional<HiddenEvent::Sweep> HiddenEvent::OpenTile(HiddenField field) {
  const int stage = Stage();
  // Comes before the payment, so a field that is already clear costs nothing.
  if (IsAllRewarded() || IsOpenTile(stage, field)) return std::nullopt;
  // If she can't pay, nothing has been recorded yet and the board stays as it was.
  if (!Pay({{std::string(PropID::Brush), config_.MoveCost}})) return std::nullopt;
  HiddenItemSaveData& data = HiddenModule::Edit().Dict[key];
  data.stageOpenDict[std::to_string(stage)].push_back(field.x * 100 + field.y);
  // Moves uiState from Ready to Active.
  data.openedTile = true;
  Sweep sweep;
  const HiddenThing* thing = Board(stage).ThingAt(field);
  // Asked after the field is recorded, since it may be the last one of the thing.
  if (thing && IsFound(stage, *thing)) sweep.found = thing;
  // A board can only become done with a find, so other sweeps end here.
  if (!sweep.found || !IsStageDone(stage)) return sweep;
  sweep.isStageDone = true;
  sweep.box = config_.OpenBox(stage);
  // Stays at the last stage after the final board; that the run is over shows in IsAllRewarded,
  // not in this number.
  data.curStage = std::min(stage + 1, StageEventConfig::STAGES);
  return sweep;
}

int HiddenEvent::SweptFields(int stage) const {
  const std::vector<int>* swept = Data().stageOpenDict.Find(std::to_string(stage));
  return swept ? int(swept->size()) : 0;
}

int HiddenEvent::CoveredFields() const {
  int fields = 0;
  // Boards before the current one are left out, even if sand remains on them, since they can't be
  // swept any more.
  for (int stage = Stage(); stage <= StageEventConfig::STAGES; ++stage)
    fields += Board(stage).Size() * Board(stage).Size() - SweptFields(stage);
  return fields;
}

std::vector<CurrencyEvent::Goal> HiddenEvent::GetGoals() const {
  const int covered = Board(Stage()).Size() * Board(Stage()).Size() - SweptFields(Stage());
  // Rounded down: with a rate of 0.5, 25 covered fields give 12. The goal is never below the price
  // of one field.
  const int fields = int(GeneralDataMgr::GetFloat("Hidden_Notification_BrushRate") * float(covered));
  return {{config_.MoveCost * std::max(fields, 1), {}}};
}

bool HiddenEvent::IsShopEnable() const { return CurrencyCount() < config_.MoveCost * CoveredFields(); }
bool HiddenEvent::IsCanClaim() const { return CurrencyCount() > config_.MoveCost; }

float HiddenEvent::GetProgress() const {
  // The last board may be done with sand left, so the count below could stay under 1.
  if (IsAllRewarded()) return 1;
  // Finished boards count in full, whatever was swept. With five boards of 25 fields, 5 swept on
  // the second give (5 + 25) / 125 = 0.24.
  int all = 0, done = SweptFields(Stage());
  for (int stage = 1; stage <= StageEventConfig::STAGES; ++stage) {
    const int fields = Board(stage).Size() * Board(stage).Size();
    all += fields;
    if (stage < Stage()) done += fields;
  }
  return float(done) / float(all);
}

int HiddenEvent::RewardFor(const Win& win) const {
  if (win.kind == WinKind::Battle)
    return GameRandom().Range(config_.OOTDRewardMin, config_.OOTDRewardMax + 1);
  if (win.kind == WinKind::Contest) return config_.FashionContestReward;
  // Going from no star to three pays once; from one to three pays nothing.
  const bool isFirstStar = win.stars > 0 && win.starsBefore == 0;
  return isFirstStar ? GameRandom().Range(config_.MissionStar1Min, config_.MissionStar1Max + 1) : 0;
}

std::string HiddenEvent::BoardPlace() const { return HiddenAnalytics::LocationOf(Stage()); }

CommonUIState HiddenEvent::uiState() const {
  // Comes first, so a completed run shows as such even when it is no longer active.
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return Data().openedTile ? CommonUIState::Active : CommonUIState::Ready;
}

void HiddenEvent::ChangeGuideStep(HiddenGuideStep step) {
  // Once the guide is over its step can't be set back, and runs of another index don't record one.
  if (!IsGuideOver()) HiddenModule::Edit().Dict[key].GuideStep = step;
}
