// The debug panel's rows for maze, treasure and sorting table: each one move before its end, and the next map of boards.
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/events/maze/maze_module.h"
#include "game/events/sorting/sorting_module.h"
#include "game/events/treasure/hidden_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/ui_manager.h"

// An open board would go on showing what was.
static void ToHome() {
  DebugLayer::Close();
  for (const char* board : {"ui/MazeInfoPop", "ui/HiddenMainPop", "ui/SortingMainPop"})
    if (UIPanel* panel = GameEntry::GetModule<UIManager>().GetUI(board)) panel->ClosePanel();
}

// One way is as good as another: she takes whatever she can reach, until one present is left.
static void LeaveOneTile() {
  ToHome();
  MazeEvent* const maze = GameEntry::GetModule<MazeModule>().CurEvent();
  while (maze) {
    const MazeTileConfig* next = nullptr;
    int left = 0;
    for (const auto& row : maze->Map().Rows())
      for (const MazeTileConfig& tile : row) {
        const MazeTileState state = maze->GetTileState(tile);
        if (tile.SummaryType() == MazeTileSummaryType::None || state == MazeTileState::Finish) continue;
        ++left;
        if (state == MazeTileState::Claim) next = &tile;
      }
    if (left < 2 || !next) break;
    GameEntry::GetModule<GamePropManager>().AddItem(GameEntry::GetModule<MazeModule>().Currency(),
                                                    next->cost);
    maze->RewardTile(*next);
  }
}

static void LeaveOneField() {
  ToHome();
  HiddenEvent* const treasure = GameEntry::GetModule<HiddenModule>().CurEvent();
  if (!treasure) return;
  const HiddenBoard& board = treasure->Board(treasure->Stage());
  for (const HiddenThing& thing : board.Things())
    for (int y = 0; y < thing.config->SizeY; ++y)
      for (int x = 0; x < thing.config->SizeX; ++x) {
        if (&thing == &board.Things().front() && x + y == 0) continue;
        GameEntry::GetModule<GamePropManager>().AddItem(PropID::Brush, treasure->Config().MoveCost);
        treasure->OpenTile({thing.place.x + x, thing.place.y + y});
      }
}

static SortingItemSaveData& EditTable(const SortingEvent& event) {
  return static_cast<SortingItemSaveData&>(GameEntry::GetModule<SortingModule>().EditRun(event.key));
}

// Two buttons lie on the first tray, the third one beside it.
static void LeaveOneMove() {
  ToHome();
  SortingEvent* const table = GameEntry::GetModule<SortingModule>().CurEvent();
  if (!table) return;
  SortingItemSaveData& data = EditTable(*table);
  constexpr int button = 1, all = 100;
  for (int tray = 1; tray <= SortingLayout::TRAYS; ++tray)
    for (int place = tray * 100; place < tray * 100 + SortingLayout::PLACES; ++place) {
      const bool isLeft = place == 100 || place == 101 || place == 200;
      data.codeDict[std::to_string(place)] = isLeft ? button : -1;
      data.orderDict[std::to_string(place)] = all;
    }
  data.matchCount = SortingLayout::Find(data.mapIndex, data.curStage)->Things() - SortingLayout::PLACES;
}

static void TakeNextTreasure() {
  ToHome();
  const HiddenEvent* const treasure = GameEntry::GetModule<HiddenModule>().CurEvent();
  if (!treasure) return;
  HiddenItemSaveData& data = HiddenModule::Edit().Dict[treasure->key];
  data.mapIndex = data.mapIndex % HiddenBoard::MAPS + 1;
  data.curStage = 1;
  data.stageOpenDict = {};
}

static void TakeNextTables() {
  ToHome();
  SortingEvent* const table = GameEntry::GetModule<SortingModule>().CurEvent();
  if (!table) return;
  SortingItemSaveData& data = EditTable(*table);
  data.mapIndex = data.mapIndex % SortingLayout::MAPS + 1;
  data.curStage = 1;
  table->RestartStage();
}

START_UP_STEP("MiniGames.AddDebug", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Event);
  page.AddDefaultPrefabs("One move before the end")
      ->AddButtons({{"Maze", &LeaveOneTile}, {"Treasure", &LeaveOneField}, {"Sorting", &LeaveOneMove}});
  page.AddDefaultPrefabs("Next map")
      ->AddButtons({{"Treasure map", &TakeNextTreasure}, {"Sorting map", &TakeNextTables}});
})
