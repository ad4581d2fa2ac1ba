/*
 * Draws one maze tile. Init sets what stays fixed, such as hedges, obstacle picture, icon and
 * price, and ends with UpdateState, which derives grounds, icon and clickability from the event
 * and can be repeated after a change.
 */
#include "game/events/maze/maze_tile_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MazeTileView)

void MazeTileView::Init(const MazeEvent& event, const MazeTileConfig& tile) {
  // Kept as a pointer, so the config must outlive the view. UpdateState dereferences it and
  // therefore needs Init first.
  tile_ = &tile;
  Owner()->name = tile.Position().Id();
  // The first wall object belongs to wall value 1, so the list must follow the enum's order.
  for (std::size_t i = 0; i < walls.size(); ++i) walls[i]->SetActive(tile.HasWall(MazeTileWall(i + 1)));
  const bool isObstacle = tile.Content() == MazeTileContent::ObstacleID;
  m_EntityRoot->SetActive(!isObstacle);
  ObstacleRoot->SetActive(isObstacle);
  m_ObsGrass->SetActive(tile.param == "plant");
  m_ObsModel->SetActive(tile.param == "mannequin");
  m_ObstWool->SetActive(tile.param == "thread");
  if (!tile.PropId().empty())
    LoadIcon(*m_Icon, GameEntry::GetModule<GamePropManager>().GetItemConfig(tile.PropId()));
  m_TxtPrice->SetText(std::to_string(tile.cost));
  UpdateState(event);
}

QzButton& MazeTileView::Button() const { return *Owner()->Get<QzButton>(); }

void MazeTileView::UpdateState(const MazeEvent& event) {
  const MazeTileState state = event.GetTileState(*tile_);
  const bool isHere = event.CurPos() == tile_->Position(), isTaken = state == MazeTileState::Finish,
             isOpen = state == MazeTileState::Claim,
             isPiece = tile_->Content() == MazeTileContent::CollectionID,
             isStart = tile_->Content() == MazeTileContent::StartPoint;
  // Her own place hides the taken and start grounds. The gold ground of an untaken piece takes
  // precedence over the open and normal ones.
  m_BgCurrent->SetActive(isHere);
  m_BgFinish->SetActive(isTaken && !isHere);
  m_BgGold->SetActive(isPiece && !isTaken);
  m_GoldLight->SetActive(isPiece && !isTaken);
  m_BgOpen->SetActive(isOpen && !isPiece);
  m_BgNormal->SetActive(!isOpen && !isTaken && !isPiece);
  m_BgStart->SetActive(isStart && !isHere);
  m_Icon->Owner()->SetActive(!isHere && !tile_->PropId().empty());
  // An open tile has its icon raised by 19 to make room for the price. A piece out of reach is
  // shown large and solid, while other props out of reach are smaller and dimmed to 0.6.
  if (isOpen)
    ShowIcon(82, 1, 19);  // above its price
  else if (isTaken || isPiece)
    ShowIcon(104, isTaken ? 0.3f : 1, 0);
  else
    ShowIcon(84, 0.6f, 0);
  m_PriceRoot->SetActive(isOpen);
  m_BgPriceRed->SetActive(event.CurrencyCount() < tile_->cost);
  // A piece out of reach stays clickable, since a tap on it brings up the tip. Other tiles out of
  // reach don't react.
  Button().interactable = isOpen || (tile_->Content() != MazeTileContent::ObstacleID && (isTaken || isPiece));
}

void MazeTileView::ShowIcon(float size, float alpha, float raised) {
  RectTransform& place = *m_Icon->Owner()->Rect();
  place.SetSize({size, size});
  place.anchoredPosition.y = raised;
  m_Icon->image()->color.a = alpha;
}
