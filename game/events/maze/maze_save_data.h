// What the maze keeps in the player's document.
#pragma once
#include "game/events/currency_run.h"

ENUM(MazeTileState, int, None = 0, Claim = 1, Finish = 2)  // out of reach, can be taken, taken
ENUM(MazeGuideStep, int, None = 0, FeedItem = 1, Finish = 2)

struct MazeItemSaveData : CurrencyRun {
  std::vector<int> CurPos;  // where she stands: row and column
  MazeGuideStep GuideStep = MazeGuideStep::None;
  bool HasReward = false;
  int mazeCoinCount = 0;  // that she has got while it was open
  ::Dict<std::string, MazeTileState> tilesDict;
  std::vector<std::string> TipedIds;  // pieces of which a banner has told that she can pay them
  RECORD_OF(CurrencyRun, CurPos, GuideStep, HasReward, mazeCoinCount, tilesDict, TipedIds)
};

struct MazeSaveData {
  ::Dict<std::string, MazeItemSaveData> Dict;  // by the number of the run in the calendar
  int lastIndex = 0;
  bool showedEarlier = false;       // she was asked whether the first maze may end early
  std::int64_t earlierEndTime = 0;  // it did, in ticks
  SAVED_RECORD(Dict, lastIndex, showedEarlier, earlierEndTime)
};
