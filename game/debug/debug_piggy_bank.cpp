// The debug panel's rows for the piggy, on the tab "Home".
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/common/map_buttons.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/piggy_bank/piggy_bank_module.h"

// The module is looked up on every call, so no reference to it is held here between clicks.
static PiggyBankModule& Bank() { return GameEntry::GetModule<PiggyBankModule>(); }
static constexpr const char* noPiggy = "Piggy bank is not active";

// The saved record goes back to its defaults first, so that the two calls on the module find
// nothing of the earlier piggy in it. The map button is refreshed last, from what they leave
// behind.
static void Reset() {
  PiggyBankSaveData::Edit() = {};
  Bank().MeetPiggy();
  Bank().CheckGenerateEvent();
  MapButtons::Refresh("PiggyBank").Forget();
}

static void LogState() {
  const PiggyBankSaveData& saved = PiggyBankSaveData::Read();
  LogError(
      "State ->  current: {{id: {0}, amount: {1}, start: {2}}}, auto popup: {3}, isButtonFlyPlayed: {4}, "
      "lastIndex: {5}, lastScheduleIndex: {6}, lastEnd: {7}",
      saved.currPiggyId, saved.currPiggyAmount, DateTime(saved.currPiggyStartTicks).ToString(),
      saved.showAutoPopup, saved.isButtonFlyPlayed, saved.lastIndex, saved.lastScheduleIndex,
      DateTime(saved.lastEnd).ToString());
}

// Needs an id that the config knows and a piggy that is current already. Only the id is written
// here: amount and start are not touched by this function itself.
static std::string SetPiggy(const std::string& id) {
  if (!PiggyBankConfig::Find(id)) return id + " - invalid";
  if (!Bank().Current()) return noPiggy;
  PiggyBankSaveData& saved = PiggyBankSaveData::Edit();
  saved.currPiggyId = id;
  // An id that was completed before is taken off that list, so that the piggy just chosen doesn't
  // also count as completed. An id that isn't listed changes nothing.
  std::erase(saved.completedPiggyIds, id);
  Bank().MeetPiggy();
  MapButtons::Refresh("PiggyBank").Forget();
  return id + " - updated";
}

static std::string SetGems(const std::string& typed) {
  std::int64_t gems = 0;
  if (!ParseInt(typed, gems)) return typed + " - invalid";
  PiggyBankEvent* piggy = Bank().Current();
  if (!piggy) return noPiggy;
  // The tester types a total, but Add takes a difference: with 30 gems inside, typing 100 adds 70,
  // and typing 20 adds -10.
  piggy->Add(int(gems) - piggy->Amount());
  piggy->TakeGain();
  MapButtons::Refresh("PiggyBank").Forget();
  return typed + " - updated";
}

// The field is a template argument, so that both lambdas know it without capturing anything. These
// numbers can be set without a current piggy, unlike the id and the gems.
template <int PiggyBankSaveData::*field>
static void AddNumber(DebugLayerConfig& tab, const char* title) {
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      title, [] { return std::to_string(PiggyBankSaveData::Read().*field); },
      [](const std::string& typed) {
        std::int64_t number = 0;
        if (!ParseInt(typed, number)) return typed + " - invalid";
        PiggyBankSaveData::Edit().*field = int(number);
        return typed + " - updated";
      }));
}

START_UP_STEP("PiggyBankDebugLayer.AddDebug", [] {
  DebugLayerConfig& tab = *DebugLayer::Config().GetTab(GameDebugTabs::Home);
  tab.AddDefaultPrefabs("Piggy Bank")->AddButtons({{"Reset", &Reset}, {"Log State", &LogState}});
  // This row and the next read as empty while no piggy is current. Their setters then answer
  // noPiggy, provided that the typed id or number was valid.
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Piggy Id:", [] { return Bank().Current() ? PiggyBankSaveData::Read().currPiggyId : ""; }, &SetPiggy));
  tab.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Current Gems:", [] { return Bank().Current() ? std::to_string(Bank().Current()->Amount()) : ""; },
      &SetGems));
  AddNumber<&PiggyBankSaveData::lastScheduleIndex>(tab, "Last Schedule Index:");
  AddNumber<&PiggyBankSaveData::lastIndex>(tab, "Last Index:");
})
