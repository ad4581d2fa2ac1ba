/*
 * Runs one maze on its saved data, which is found by the event's key, with tiles under ids such as
 * "3_1". A tile without an entry is out of reach, Claim means that it can be taken, and Finish
 * that it is done. Begin sets up a new maze from the constructor; after that RewardTile turns
 * Claim into Finish and opens the neighbours. The other methods mostly read these states for the
 * buttons, hints and progress at home.
 */
#include "game/events/maze/maze_event.h"

#include <algorithm>

#include "game/core/start/game_entry.h"
#include "game/events/maze/maze_module.h"
#include "game/items/inventory/price.h"

MazeEvent::MazeEvent(MazeModule& module, std::string key, const MazeEventConfig& row, const MazeMap& map)
    : CurrencyEvent(module, std::move(key), row), module_(module), config_(row), map_(map) {
  Begin();
}

// Find is dereferenced at once, so the entry for this key has to exist before the first read,
// which Begin already makes.
const MazeItemSaveData& MazeEvent::Data() const { return *MazeModule::Read().Dict.Find(key); }
MazeItemSaveData& MazeEvent::Edit() { return MazeModule::Edit().Dict[key]; }

// At her first visit she stands at the start. Tiles on which nothing lies count as taken.
void MazeEvent::Begin() {
  // Without a saved place CurPos gives -1, -1, which is on no map. On later visits the place is
  // found and the saved states stay untouched.
  if (!map_.At(CurPos())) {
    MazeItemSaveData& data = Edit();
    for (const auto& row : map_.Rows())
      for (const MazeTileConfig& tile : row)
        if (tile.SummaryType() == MazeTileSummaryType::None)
          data.tilesDict[tile.Position().Id()] = MazeTileState::Finish;
    data.CurPos = map_.Start().pos;
  }
  // This runs at each start and not only the first. It only adds what is missing, so repeating it
  // changes nothing.
  OpenAround(CurPos());
}

void MazeEvent::OpenAround(MazePosition place) {
  // Only tiles without an entry become Claim. One that is already done keeps its state and can't
  // be won again.
  for (const MazePosition next : map_.Neighbours(place))
    if (GetTileState(*map_.At(next)) == MazeTileState::None)
      Edit().tilesDict[next.Id()] = MazeTileState::Claim;
}

MazePosition MazeEvent::CurPos() const {
  const std::vector<int>& place = Data().CurPos;
  return place.size() == 2 ? MazePosition{place[0], place[1]} : MazePosition();
}

MazeTileState MazeEvent::GetTileState(const MazeTileConfig& tile) const {
  const MazeTileState* state = Data().tilesDict.Find(tile.Position().Id());
  return state ? *state : MazeTileState::None;
}

MazeEvent::Count MazeEvent::GetSummary(MazeTileSummaryType type) const {
  Count count;
  for (const auto& row : map_.Rows())
    for (const MazeTileConfig& tile : row) {
      if (tile.SummaryType() != type) continue;
      ++count.all;
      // The comparison counts as 1 or 0.
      count.taken += GetTileState(tile) == MazeTileState::Finish;
    }
  return count;
}

Ref<GameReward> MazeEvent::RewardTile(const MazeTileConfig& tile) {
  // Checked before paying: a second press on the same tile finds Finish and costs nothing.
  if (GetTileState(tile) != MazeTileState::Claim) return nullptr;
  // Free tiles don't go through Pay. If paying fails, she stays where she is and the tile remains
  // open.
  if (tile.cost > 0 && !Pay({{std::string(module_.Currency()), tile.cost}})) return nullptr;
  const Ref<GameReward> reward =
      GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::MissionReward, tile.Reward());
  if (reward) reward->DoReward();
  MazeItemSaveData& data = Edit();
  data.tilesDict[tile.Position().Id()] = MazeTileState::Finish;
  data.HasReward = true;
  data.CurPos = tile.pos;
  // The tile is marked as done before its neighbours open, and from here on they can be taken.
  OpenAround(tile.Position());
  return reward;
}

void MazeEvent::WalkTo(const MazeTileConfig& tile) { Edit().CurPos = tile.pos; }

bool MazeEvent::IsAllRewarded() const {
  // Tiles out of reach have no entry and aren't looked at. Taking a tile gives its neighbours
  // entries with Claim, so those keep the answer at false until they are taken too.
  for (const auto& [id, state] : Data().tilesDict)
    if (state != MazeTileState::Finish) return false;
  return true;
}

bool MazeEvent::IsShopEnable() const { return Data().mazeCoinCount < map_.TotalCost(); }

bool MazeEvent::IsCanClaim() const {
  const int coins = CurrencyCount();
  // One open tile that she can pay for is enough. A free one counts even with no coins.
  for (const auto& row : map_.Rows())
    for (const MazeTileConfig& tile : row)
      if (tile.cost <= coins && GetTileState(tile) == MazeTileState::Claim) return true;
  return false;
}

// The price isn't compared with her coins here but passed along in the goal. OnTold adds the piece
// to TipedIds, which takes it out of the next list.
std::vector<CurrencyEvent::Goal> MazeEvent::GetGoals() const {
  std::vector<Goal> goals;
  for (const auto& row : map_.Rows())
    for (const MazeTileConfig& tile : row)
      if (tile.Content() == MazeTileContent::CollectionID && GetTileState(tile) == MazeTileState::Claim &&
          std::ranges::find(Data().TipedIds, tile.param) == Data().TipedIds.end())
        goals.push_back({tile.cost, tile.param});
  return goals;
}

float MazeEvent::GetProgress() const {
  // At least 1 in the divisor, for a map on which all is free. With 30 coins and a total of 120 it
  // gives 0.25; the result is not capped at 1.
  return float(Data().mazeCoinCount) / float(std::max(1, map_.TotalCost()));
}

int MazeEvent::RewardFor(const Win& win) const {
  if (win.kind == WinKind::Battle) return config_.OOTDReward;
  if (win.kind == WinKind::Contest) return config_.FashionContestReward;
  // This has to stand before the next test: 0 stars after 0 would pass there as a repeat and be
  // paid.
  if (win.stars == 0) return 0;
  // No more stars than before counts as a repeat: 2 after 2 pays MissionRepeat, while 3 after 1
  // goes on to the amounts for new stars.
  if (win.stars <= win.starsBefore) return config_.MissionRepeat;
  return win.OfNewStars(config_.MissionStar1, config_.MissionStar2, config_.MissionStar3);
}

CommonUIState MazeEvent::uiState() const {
  // Completion is asked first, so it shows even when the event is no longer active. A running maze
  // is Ready until the first tile is taken, and Active from then on.
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return Data().HasReward ? CommonUIState::Active : CommonUIState::Ready;
}

void MazeEvent::EndGuide() {
  // IsGuideOver is true in all mazes but the first, so nothing is written for the later ones.
  if (!IsGuideOver()) Edit().GuideStep = MazeGuideStep::Finish;
}
