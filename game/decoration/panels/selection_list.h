// DecoSelectionList: the furniture of one kind: hers, what she can buy, what stands elsewhere, what belongs to another studio.
#pragma once
#include <functional>

#include "game/common/pieces/cell_rows.h"
#include "game/decoration/rules/deco_elements.h"

enum class DecoPieceState { Owned, NeedBuy, InUse, Exclusive };
DecoPieceState StateOf(const DecoItem& item, const DecoPlacement& placement);

struct DecoPieceRow : ILoopListItemData {
  std::string title;  // key of its text; empty: a row of pieces
  std::vector<DecoItem*> pieces;
  DecoPieceState state = DecoPieceState::Owned;
  std::string templateName() const override { return title.empty() ? "pieces" : "title"; }
};

class DecoSelectionList : public CellRows<DecoPieceRow> {
 public:
  std::function<void(DecoItem&, DecoPieceState)> onTap;   // of the piece itself
  std::function<void(DecoItem&, DecoPieceState)> onOpen;  // of a button of the chosen one

  void ShowCategory(const DecoCategory& category, const DecoPlacement& placement);
  float HeightOf(const DecoCategory& category, const DecoPlacement& placement) const;  // with all its rows
  void Refresh() { _mLoopListView->RefreshAll(); }
  SceneObject* CellOf(const DecoItem& item) const;  // null while it is out of sight

  const std::vector<DecoPieceRow>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const DecoPieceRow& row, int index) override;
  COMPONENT(ILoopListControl)

 private:
  std::vector<DecoPieceRow> RowsOf(const DecoCategory& category, const DecoPlacement& placement) const;
  std::vector<DecoPieceRow> rows_;
  const DecoPlacement* placement_ = nullptr;
};
