// MazeMap: the garden: five tiles in each row, and hedges between them.
#pragma once
#include "game/events/maze/maze_config.h"

class MazeMap {
 public:
  static constexpr int COLUMNS = 5;
  // Read once. Null when it can't be played; the log says why.
  static const MazeMap* Find(const std::string& path);

  const std::vector<std::vector<MazeTileConfig>>& Rows() const { return rows_; }
  const MazeTileConfig* At(MazePosition place) const;  // null outside the garden
  const MazeTileConfig& Start() const;
  int TotalCost() const;  // of all presents

  // Whether one can go from one tile to a tile beside it.
  bool IsConnect(MazePosition from, MazePosition to) const;
  std::vector<MazePosition> Neighbours(MazePosition place) const;  // where one can go from there

 private:
  void Read(const std::string& path);
  std::vector<std::vector<MazeTileConfig>> rows_;
};
