// MazeEvent: one maze, and how far she has come in it. She takes any tile beside one that she has taken, and walks where she
// has been.
#pragma once
#include "game/events/currency_event_module.h"
#include "game/events/maze/maze_map.h"
#include "game/events/maze/maze_save_data.h"

class MazeModule;

class MazeEvent : public CurrencyEvent {
 public:
  MazeEvent(MazeModule& module, std::string key, const MazeEventConfig& row, const MazeMap& map);

  const MazeMap& Map() const { return map_; }
  const MazeItemSaveData& Data() const;
  MazePosition CurPos() const;
  MazeTileState GetTileState(const MazeTileConfig& tile) const;
  struct Count {
    int taken = 0, all = 0;
  };
  Count GetSummary(MazeTileSummaryType type) const;

  // Pays for a tile and gives what lies there, in one go. None, and nothing changes, when she can't have it.
  Ref<GameReward> RewardTile(const MazeTileConfig& tile);
  void WalkTo(const MazeTileConfig& tile);  // that she has taken

  bool IsAllRewarded() const override;
  bool IsShopEnable() const override;
  bool IsCanClaim() const override;
  float GetProgress() const override;
  int RewardFor(const Win& win) const override;
  std::vector<Goal> GetGoals() const override;  // clothes that she can take, each told once
  void OnTold(const Goal& goal) override { Edit().TipedIds.push_back(goal.piece); }
  CommonUIState uiState() const override;

  bool IsGuideOver() const { return Row().Index != 1 || Data().GuideStep == MazeGuideStep::Finish; }
  void EndGuide();

 private:
  MazeItemSaveData& Edit();
  void Begin();
  void OpenAround(MazePosition place);

  MazeModule& module_;
  const MazeEventConfig& config_;
  const MazeMap& map_;
};
