// The debug panel's rows for rewarded videos.
#include "game/common/rewarded_video/rv_strategy_module.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/debug/debug_layer.h"
#include "game/rewarded_video/cat/home_cat_route.h"
#include "game/rewarded_video/cat/pet_figure.h"
#include "game/rewarded_video/home/home_rv_unit.h"

// Both toggles write straight to static flags and store nothing, so what is chosen here isn't kept
// by this code for the next start.
START_UP_STEP("RvStrategyModule.AddDebug", [] {
  DebugLayer::Config()
      .AddDefaultPrefabs("Rv Strategy")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
                       "Skip Rv Show", [] { return RvStrategyModule::IsDebugSkipRvShow; },
                       [](bool isOn) { RvStrategyModule::IsDebugSkipRvShow = isOn; }),
                   MakeRef<DebugLayerToggleData>(
                       "Enable Ticket", [] { return SkipTickets::IsDebugUnlocked; },
                       [](bool isOn) { SkipTickets::IsDebugUnlocked = isOn; })});
})

static Task<> LetCatWalk(float (HomeCatMoveControl::*way)()) {
  DebugLayer::Close();
  // Finding the player can take a while, so the walk goes on from here later. If there is none, it
  // ends without a word.
  const Ref<HomeCatPlayer> player = co_await HomeCatPlayer::Find();
  if (!player) co_return;
  // Whichever route was chosen, the player is hidden and the cat's own object made active before
  // the route begins. The route is a member function of the control that sits on the player's
  // owner.
  player->Hide();
  player->cat->Owner()->SetActive(true);
  (player->Owner()->Get<HomeCatMoveControl>()->*way)();
}

START_UP_STEP("HomeRvUnit.AddDebug", [] {
  auto* home = DebugLayer::Config().GetTab(GameDebugTabs::Home);
  home->AddDefaultPrefabs("HomeRv")->AddToggle({MakeRef<DebugLayerToggleData>(
      "TestCat", [] { return HomeRvUnit::InCatTest; }, [](bool isOn) { HomeRvUnit::InCatTest = isOn; })});
  std::vector<Ref<DebugLayerToggleData>> kinds;
  // All these toggles compare with the same TestMoveType, so at most one reads as on: choosing a
  // second type replaces the first. Switching one off sets None.
  for (const CatMoveType type : HomeCatPlayer::MoveTypes)
    kinds.push_back(MakeRef<DebugLayerToggleData>(
        NameOf(type), [type] { return HomeRvUnit::TestMoveType == type; },
        [type](bool isOn) { HomeRvUnit::TestMoveType = isOn ? type : CatMoveType::None; }));
  home->AddDefaultPrefabs("")->AddToggle(kinds);
  home->AddDefaultPrefabs("Cat routes")
      ->AddButtons({{"In", [] { LetCatWalk(&HomeCatMoveControl::MoveIn).Forget(); }},
                    {"Out", [] { LetCatWalk(&HomeCatMoveControl::MoveOut).Forget(); }},
                    {"Back", [] { LetCatWalk(&HomeCatMoveControl::MoveBack).Forget(); }}});
})
