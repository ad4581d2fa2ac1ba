// The debug panel's rows for the stylist's level: experience, and the presents of her levels.
#include "engine/base/text.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/rewards/stylist_points.h"
#include "game/missions/level/level_row.h"

static StylistXpControl& Level() { return GameEntry::GetModule<StylistXpControl>(); }

// The bars may be absent, and then the points are added without the animation. The panel closes
// either way.
static void Gain(int points) {
  AddStylistPoints(points);
  if (const Ref<IRewardBars>& bars = FlyTargets::Current().bars) bars->PlaySeProgressAnim();
  DebugLayer::Close();
}

START_UP_STEP("DebugStylist.Add", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Home);
  // Static, because the lambdas use it long after this step has returned.
  static std::int64_t points = 60;  // as entered last
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "SP", [] { return std::to_string(points); },
      [](const std::string& typed) {
        // Anything that isn't a number counts as 0 and is shown as 0 afterwards. Gain still runs
        // then, so the panel closes.
        if (!ParseInt(typed, points)) points = 0;
        Gain(int(points));
        return typed;
      }));
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "SP Level", [] { return std::to_string(Level().Level()); },
      [](const std::string& typed) {
        std::int64_t level = 0;
        // Works only upwards: her present level or a lower one is refused, so the difference below
        // isn't taken for a level that she has passed.
        if (!ParseInt(typed, level) || level <= Level().Level()) return typed + " error";
        // XpOf gives a total, while Gain adds: if the level needs 400 and she has 310, she gets
        // 90.
        Gain(StylistLevels::XpOf(int(level)) - Level().GetXP());
        return typed;
      }));
  page.AddDefaultPrefabs("SP Debug")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "Show Se ID", [] { return LevelRow::showsIds; }, [](bool isOn) { LevelRow::showsIds = isOn; })});
  page.AddDefaultPrefabs("SP Reward Claim")
      ->AddButtons({{"Claim All Rewards",
                     [] {
                       // Ends at 0, when no level waits, or at the first claim that fails, since
                       // that level would be offered again and again.
                       while (const int level = Level().WaitingLevel())
                         if (!Level().ClaimReward(level)) break;
                     }},
                    {"Reset Claim All Rewards", [] {
                       // Empties only the saved list about the levels; her experience is not
                       // changed here.
                       GameEntry::GetModule<StorageManager>().Edit().stylistXpData->_levelDataList.clear();
                     }}});
})
