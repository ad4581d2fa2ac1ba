/*
 * Turns the pieces of a category into rows for a recycling list. RowsOf sorts them into four
 * states and gives each state that has pieces a title row, followed by rows of cells. ShowCategory
 * keeps these rows and has the list built, InitItemView fills a view for one of them, and HeightOf
 * measures the same rows without showing them.
 */
#include "game/decoration/panels/selection_list.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/panels/button_item.h"

REGISTER_TYPE(DecoSelectionList)

DecoPieceState StateOf(const DecoItem& item, const DecoPlacement& placement) {
  // The order decides: a piece that may not stand in this studio is Exclusive even if she owns
  // none. With 2 owned and 1 used it is Owned; with both used, InUse.
  if (!item.MayStandIn(*placement.studio)) return DecoPieceState::Exclusive;
  if (item.Owned() == 0) return DecoPieceState::NeedBuy;
  return item.Used(&placement) >= item.Owned() ? DecoPieceState::InUse : DecoPieceState::Owned;
}

std::vector<DecoPieceRow> DecoSelectionList::RowsOf(const DecoCategory& category,
                                                    const DecoPlacement& placement) const {
  std::vector<DecoPieceRow> rows;
  // The state's number is the index here and in titles below, so the two must keep the same order.
  std::vector<DecoItem*> sections[4];
  for (DecoItem* item : category.items)
    if (item->IsUnlocked() && item->MayStandAt(placement))
      sections[int(StateOf(*item, placement))].push_back(item);
  for (std::vector<DecoItem*>& pieces : sections)  // those of the festival that runs come first
    std::ranges::stable_sort(
        pieces, {}, [](const DecoItem* item) { return std::pair(!item->IsOnSale(), item->row->order); });
  constexpr const char* titles[] = {"txt_RoomDeco_Selection_Owned", "txt_RoomDeco_Selection_Buy",
                                    "txt_RoomDeco_Selection_InUse", "txt_RoomDeco_Selection_Exclusive"};
  const std::size_t columns = Columns();
  for (int state = 0; state < 4; ++state) {
    const std::vector<DecoItem*>& pieces = sections[state];
    if (!pieces.empty()) rows.emplace_back().title = titles[state];
    // Seven pieces in three columns give rows of 3, 3 and 1. A state without pieces gets neither
    // title nor rows.
    for (std::size_t first = 0; first < pieces.size(); first += columns) {
      DecoPieceRow& row = rows.emplace_back();
      row.state = DecoPieceState(state);
      row.pieces.assign(pieces.begin() + long(first),
                        pieces.begin() + long(std::min(first + columns, pieces.size())));
    }
  }
  return rows;
}

void DecoSelectionList::ShowCategory(const DecoCategory& category, const DecoPlacement& placement) {
  // Set before InitUI, because InitItemView reads it. Only the address is kept, so the placement
  // must outlive the list's use of it.
  placement_ = &placement;
  rows_ = RowsOf(category, placement);
  InitUI();
}

float DecoSelectionList::HeightOf(const DecoCategory& category, const DecoPlacement& placement) const {
  const RecyclingList& list = *Owner()->Get<RecyclingList>();
  float height = list.padding.top + list.padding.bottom;
  for (const DecoPieceRow& row : RowsOf(category, placement))
    for (const Ref<SceneObject>& original : list.templates)
      if (original->name == row.templateName()) height += original->Rect()->Height() + list.spacing.y;
  return height;
}

SceneObject* DecoSelectionList::CellOf(const DecoItem& item) const {
  for (const DecoButtonItem* cell : Owner()->GetAllInChildren<DecoButtonItem>())
    if (cell->Piece() == &item && cell->Owner()->IsActive()) return cell->Owner();
  return nullptr;
}

void DecoSelectionList::InitItemView(SceneObject& view, const DecoPieceRow& row, int) {
  view.SetAsLastSibling();
  view.Rect()->SetWidth(RowWidth());
  if (!row.title.empty())
    return view.GetInChildren<Text>()->SetText(GameMultilingualModule::GetLocalizationText(row.title));
  Spread(view);
  // Views are used again for other rows. Missing cells are added here and none is removed; the
  // loop below hides those that a shorter row leaves over.
  while (view.Children().size() < row.pieces.size()) {
    const Ref<DecoButtonItem> cell = Instantiate<DecoButtonItem>("parts/DecoPieceCell", &view);
    cell->Owner()->name = "piece";
    // The cell is asked for its piece at the tap, since by then it may show another one than when
    // it was made.
    cell->onTap = [this, cell](bool isButton) { (isButton ? onOpen : onTap)(*cell->Piece(), cell->State()); };
  }
  for (std::size_t i = 0; i < view.Children().size(); ++i) {
    const Ref<SceneObject>& cell = view.Children()[i];
    cell->SetActive(i < row.pieces.size());
    if (i < row.pieces.size())
      cell->Get<DecoButtonItem>()->Show(*row.pieces[i], row.state, placement_->Item() == row.pieces[i]);
  }
}
