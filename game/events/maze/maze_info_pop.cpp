/*
 * Runs the maze screen: it builds the garden from the event's map, shows what has been collected,
 * and turns taps into moves, purchases or tips. The tiles are laid out over several frames into
 * tiles_, a flat list in row order that GetTile later indexes by position. A tap goes through
 * OnClickTile, which asks the event for the tile's state and then walks there, starts Take or
 * shows a tip. In a move the event changes first, and MoveAvatar then redraws the tiles and brings
 * the pawn to the event's new position. The event may be gone while the panel still stands, so
 * handlers and resumed coroutines check event_ again.
 */
#include "game/events/maze/maze_info_pop.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/maze/maze_module.h"
#include "game/events/maze/maze_tile_avatar.h"
#include "game/events/maze/maze_tile_view.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(MazeInfoPop)

static constexpr float tileSize = 161, above = 72, below = 193;  // of the rows

static MazeModule& Maze() { return GameEntry::GetModule<MazeModule>(); }

void MazeInfoPop::ShowEvent() {
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(this,
                                                            [this](PropCategory, const std::string& id, int) {
                                                              // The tiles depend on the coin count through the red
                                                              // price ground, so a change of another prop needs no
                                                              // redraw.
                                                              if (id == Maze().Currency()) UpdateTiles();
                                                            });
  title->SetText(event_->name());
  ShowSummary();
  // The layout goes on after this returns. A coin change in the meantime redraws just the rows
  // built so far; later rows read the current state in Init.
  LayOut().Forget();
}

// A row in each frame, so that the garden opens at once.
Task<> MazeInfoPop::LayOut() {
  // Held through every wait below until the coroutine ends. GetTile would index past the end of
  // tiles_ if a tap were handled while rows are still missing.
  const TouchLock lock("MazeInfoPop");
  const Ref<MazeInfoPop> self = this;
  const auto& map = event_->Map().Rows();
  const float height = tileSize * float(map.size());
  // With 10 rows the tiles take 1610, the content becomes 72 + 1610 + 193 = 1875 high, and the
  // closing hedge sits at -1682, directly under the last row.
  m_Content->Rect()->SetHeight(above + height + below);
  end->Rect()->anchoredPosition.y = -above - height;
  // Rows 0 to 4 leave the content where it is. From row 6, two rows are scrolled away: 2 * 161 +
  // 30 = 352.
  const int hiddenRows = std::max(event_->CurPos().row - 4, 0);
  if (hiddenRows) m_Content->Rect()->anchoredPosition.y += float(hiddenRows) * tileSize + 30;
  m_TileAvatar->Owner()->SetActive(false);
  for (std::size_t row = 0; row < map.size(); ++row) {
    const Ref<SceneObject> line = Instantiate("parts/MazeRow", rows.Get());
    line->Rect()->anchoredPosition.y = -above - tileSize * float(row);
    line->Find("aside")->SetActive(row % 2 == 1);
    const std::vector<MazeTileView*> tiles = line->GetAllInChildren<MazeTileView>();
    // The views must come in column order, five to a row, because GetTile computes its index from
    // that.
    for (std::size_t column = 0; column < tiles.size(); ++column) {
      MazeTileView* const tile = tiles[column];
      tile->Init(*event_, map[row][column]);
      tile->Button().onClick.Add(this, [this, tile] { OnClickTile(*tile); });
      tiles_.push_back(tile);
    }
    // The panel can be destroyed during this wait, so self is checked before a member is touched
    // again.
    co_await Frames(1);
    if (!self) co_return;
  }
  end->SetAsLastSibling();
  // The pawn stays hidden until here because the tile she stands on doesn't exist before its row
  // is built.
  m_TileAvatar->Owner()->SetActive(true);
  m_TileAvatar->Jump(*GetTile(event_->CurPos())->m_Avatar);
}

// Row 2, column 3 is entry 2 * 5 + 3 = 13. There is no range check: the place must lie in the map
// and its row must be laid out already.
MazeTileView* MazeInfoPop::GetTile(MazePosition place) const {
  return tiles_[std::size_t(place.row * MazeMap::COLUMNS + place.column)].Get();
}

void MazeInfoPop::PlayAvatar(const std::string& clip) { m_TileAvatar->Owner()->Get<Animator>()->Play(clip); }

void MazeInfoPop::PlayTiles(const std::string& clip) {
  for (const Ref<MazeTileView>& tile : tiles_) tile->Owner()->Get<Animator>()->Play(clip);
}

void MazeInfoPop::OnClickTile(MazeTileView& tile) {
  // Without an event there is no state to ask for, so a tap on a leftover tile closes the panel.
  if (!event_) return ClosePanel();
  switch (event_->GetTileState(*tile.Tile())) {
    case MazeTileState::Finish: {
      // Read before the event moves, since MoveAvatar needs both the old place and the new one.
      const MazePosition from = event_->CurPos();
      event_->WalkTo(*tile.Tile());
      GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/tap_dialog");
      return MoveAvatar(from);
    }
    case MazeTileState::Claim:
      // Having exactly the cost is enough. With less, the player is shown ways to get more coins
      // and the tile stays as it is.
      if (event_->CurrencyCount() >= tile.Tile()->cost) return Take(&tile).Forget();
      return CurrencyEventWays::GetMore(Maze(), "maze_tile_click");
    case MazeTileState::None:
      return ShowTip(tile);
  }
}

// Lets the event hand out the reward first, then reports it, and only then plays the visible part.
// Closing the panel halfway therefore interrupts the show, not the purchase. The tile comes as a
// Ref because its view may vanish during the waits.
Task<> MazeInfoPop::Take(Ref<MazeTileView> tile) {
  const Ref<MazeInfoPop> self = this;
  const MazePosition from = event_->CurPos();
  const MazeTileConfig& taken = *tile->Tile();
  const Ref<GameReward> reward = event_->RewardTile(taken);
  // No reward means that nothing was taken, so there is nothing to report and the pawn stays put.
  if (!reward) co_return;
  // The button name holds row and column padded to three digits, as in maze_003_002 for row 3,
  // column 2. The cost is entered as a negative amount beside the reward gained.
  AnalyticsTransaction(
      {.button = Format("maze_{0:000}_{1:000}", taken.pos[0], taken.pos[1]), .reason = "maze_move"})
      .Add(PropID::MazeCoin, -taken.cost)
      .Add({reward})
      .Tell();

  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/tap_dialog");
  MoveAvatar(from);
  ScrollTo(*tile);
  // Longer than the pawn's walk of 0.2 seconds, so the counters and the reward popup come after
  // she has arrived.
  co_await Seconds(0.3f);
  if (self && !self->IsDying()) ShowSummary();
  co_await MultiplyRewardPop::Show(
      {reward},
      {.GetSourcePositionFunc = [tile](const GameReward&) { return tile ? tile->m_Icon->Owner() : nullptr; },
       .hidesSource = false});
  // The reward popup may have been open for long, so both the panel and the event are checked
  // again, here and once more below.
  if (self && event_ && event_->IsLastPiece(reward->ID()))
    co_await CollectionFinishPopup::Open("ui/CollectionFinishPopup", *event_);
  if (self && event_ && event_->IsAllRewarded()) ClosePanel();
}

// Expects the event to have moved already: its CurPos is the destination, and from is the place
// she left.
void MazeInfoPop::MoveAvatar(MazePosition from) {
  UpdateTiles();
  const Ref<SceneObject> place = GetTile(event_->CurPos())->m_Avatar;
  // From (2, 1) to an open (2, 2) she walks. To (4, 2), or across a hedge, she jumps.
  if (event_->Map().IsConnect(from, event_->CurPos()))
    m_TileAvatar->Walk(place).Forget();
  else
    m_TileAvatar->Jump(*place);
}

void MazeInfoPop::UpdateTiles() {
  if (!event_) return;
  for (const Ref<MazeTileView>& tile : tiles_) tile->UpdateState(*event_);
}

void MazeInfoPop::ShowTip(const MazeTileView& tile) {
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/tap_dialog");
  LoadIcon(*tipIcon, GameEntry::GetModule<GamePropManager>().GetItemConfig(tile.Tile()->PropId()));
  m_DressTip->SetActive(true);
  // The world position puts the tip on the tile; the shifts after it are relative to that, so they
  // must come later. A tip that would land at x = 400 is held at 315.
  m_DressTip->SetPosition(tile.Owner()->Position());
  RectTransform& place = *m_DressTip->Rect();
  place.anchoredPosition.y += 150;
  place.anchoredPosition.x = std::clamp(place.anchoredPosition.x, -315.f, 315.f);
}

// Any next touch takes it away.
void MazeInfoPop::OnUpdate() {
  UIPanel::OnUpdate();
  if (Input::PointerWentDown()) m_DressTip->SetActive(false);
}

void MazeInfoPop::ShowSummary() {
  for (std::size_t i = 0; i < counters.size(); ++i) {
    // The first counter shows summary type 1, the second type 2 and so on, so the counters must be
    // listed in the order of the enum. A kind that this maze doesn't contain has a total of 0 and
    // is hidden.
    const auto [taken, all] = event_->GetSummary(MazeTileSummaryType(i + 1));
    counters[i]->SetActive(all > 0);
    counters[i]->Find("count")->Get<Text>()->SetText(Format("{0}/{1}", taken, all));
  }
  // The first counter borrows the icon of the first piece. Without pieces its icon is left alone.
  if (const std::vector<std::string> pieces = event_->GetPieces(); !pieces.empty())
    LoadIcon(*counters.front()->GetInChildren<LoadableImage>(),
             GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces.front()));
}

// What she has taken below the middle comes up, so that she sees where she can go on.
void MazeInfoPop::ScrollTo(const MazeTileView& tile) {
  // The scroll offset that puts the tile's middle in the middle of the view. For row 6 in a view
  // 1200 high: 966 + 72 + 80.5 - 600 = 518.5.
  const float top =
      tileSize * float(tile.Tile()->pos[0]) + above + tileSize / 2 - m_ScrollRect->ViewSize().y / 2;
  RectTransform& content = *m_Content->Rect();
  // Capped at the hidden height, so that the content doesn't scroll past its end. A target at or
  // above the present offset is ignored. A way of 300 takes 300 / 600 + 0.2 = 0.7 seconds.
  const float from = content.anchoredPosition.y, to = std::min(top, m_ScrollRect->HiddenSize().y);
  if (to <= from) return;
  Tween::MoveAnchoredY(m_Content.Get(), to, (to - from) / 600 + 0.2f).Easing(Ease::CubicOut);
}
