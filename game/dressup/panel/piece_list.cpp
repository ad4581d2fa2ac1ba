/*
 * Turns the sections of a wardrobe into rows for a scrolling list and fills the row views the list
 * hands out. ShowSections rebuilds rows_ through Add, then InitUI starts the list over them;
 * InitItemView later draws a single row as a heading or as a line of cells. The rows hold bare
 * pointers, so the pieces must outlive them. isWorn, onTap and onAction have to be set before they
 * are called, as an empty std::function throws.
 */
#include "game/dressup/panel/piece_list.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PieceList)

void PieceList::ShowSections(const DressupLists::Sections& sections) {
  rows_.clear();
  Add("txt_NPC_DressUp_GeneralContent_006", sections.recommended);
  Add("txt_NPC_DressUp_GeneralContent_009", sections.owned);
  Add("txt_NPC_DressUp_GeneralContent_010", sections.forSale);
  InitUI();
}

// An empty section leaves no heading behind. Otherwise a heading row comes first, then the pieces
// in chunks: 9 pieces at 4 columns give rows of 4, 4 and 1. Columns() must not be 0, since it is a
// divisor.
void PieceList::Add(const char* title, const std::vector<const DressupPiece*>& pieces) {
  if (pieces.empty()) return;
  rows_.emplace_back().title = title;
  const std::size_t columns = Columns();
  for (std::size_t i = 0; i < pieces.size(); ++i) {
    if (i % columns == 0) rows_.emplace_back();
    rows_.back().pieces.push_back(pieces[i]);
  }
}

// Finds the piece by the address of its bag, so a cell must hold the very object that a piece in
// rows_ points to; an equal copy ends in the throw.
const DressupPiece& PieceList::PieceOf(const PropBagData& bag) const {
  for (const PieceRow& row : rows_)
    for (const DressupPiece* piece : row.pieces)
      if (piece->bag == &bag) return *piece;
  throw std::logic_error("a cell shows a piece that isn't in the list");
}

Ref<PieceCell> PieceList::CellOf(const DressupPiece& piece) const {
  return PieceCell::Find(*Owner(), piece.bag);
}

void PieceList::Refresh() {
  if (!rows_.empty()) _mLoopListView->RefreshAll();
}

void PieceList::Reveal(const DressupPiece& piece) {
  constexpr float submitHeight = 180;  // lies over the list
  const Ref<PieceCell> cell = CellOf(piece);
  if (!cell) return;
  ScrollRectMoveTool moves(Owner()->Get<ScrollView>());
  moves.bottomExtra = submitHeight;
  // Moves to the parent of the cell, which is the row view, so the row comes into sight whole.
  moves.MoveToViewPort(cell->Owner()->Parent()->Rect());
}

void PieceList::PulseSigns(const DressupOrder& order) {
  for (PieceCell* cell : Owner()->GetAllInChildren<PieceCell>())
    cell->PulseSigns(order.requirements, order.bonusTags);
}

void PieceList::MoveToWorn() {
  // Doesn't stop at the first match: with worn pieces in rows 2 and 7 it jumps to 2, then to 7,
  // and the last jump counts.
  for (std::size_t i = 0; i < rows_.size(); ++i)
    if (std::ranges::any_of(rows_[i].pieces, [this](const DressupPiece* piece) { return isWorn(*piece); }))
      _mLoopListView->JumpTo(static_cast<int>(i));
}

void PieceList::InitItemView(SceneObject& view, const PieceRow& row, int) {
  view.SetAsLastSibling();
  view.Rect()->SetWidth(RowWidth());
  if (!row.title.empty()) {
    view.GetInChildren<Text>()->SetText(GameMultilingualModule::GetLocalizationText(row.title));
    return;
  }
  Spread(view);
  // Row views are reused, so only the missing cells are created, and each gets its handlers just
  // once.
  while (view.Children().size() < row.pieces.size()) {
    const Ref<PieceCell> cell = Instantiate<PieceCell>("parts/ClothesCell", &view);
    cell->Owner()->name = "piece";
    // Asks the cell for its piece at the moment of the tap. A piece captured here would be out of
    // date once the view serves another row.
    cell->Owner()->Get<QzButton>()->onClick.Add(this, [this, cell] { onTap(PieceOf(*cell->Piece())); });
    cell->action->onClick.Add(this, [this, cell] { onAction(PieceOf(*cell->Piece())); });
  }
  for (std::size_t i = 0; i < view.Children().size(); ++i) {
    const Ref<SceneObject>& cell = view.Children()[i];
    // A view that has 4 cells and now shows a row of 1 hides the other 3 instead of destroying
    // them.
    cell->SetActive(i < row.pieces.size());
    if (i >= row.pieces.size()) continue;
    const PropBagData& piece = *row.pieces[i]->bag;
    cell->Get<PieceCell>()->ShowForLook(
        piece, {.isWorn = isWorn(*row.pieces[i]),
                .isLent = row.pieces[i]->isLent,
                .wornInRound = row.pieces[i]->wornInRound,
                .giver = row.pieces[i]->giver,
                .canRise = StarUp::IsOpen() && StarUp::CanPay(piece),
                .isNew = GameEntry::GetModule<GameWardrobeModule>().IsNew(piece.ConfigId()),
                .hairColor = hairColor});
  }
}
