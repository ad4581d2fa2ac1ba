// PieceList: the pieces of one kind, in sections with a title, as many side by side as fit.
#pragma once
#include <functional>

#include "game/common/pieces/cell_rows.h"
#include "game/dressup/lists/dressup_lists.h"

class PieceCell;

struct PieceRow : ILoopListItemData {
  std::string title;  // key of its text; empty: a row of pieces
  std::vector<const DressupPiece*> pieces;
  std::string templateName() const override { return title.empty() ? "pieces" : "heading"; }
};

class PieceList : public CellRows<PieceRow> {
 public:
  std::string hairColor;                                     // that she wears: hair styles are shown in it
  std::function<void(const DressupPiece&)> onTap, onAction;  // onAction: buy it, or add a star
  std::function<bool(const DressupPiece&)> isWorn;

  void ShowSections(const DressupLists::Sections& sections);
  Ref<PieceCell> CellOf(const DressupPiece& piece) const;  // null while it is out of sight
  void Refresh();                                          // after she has changed
  void Reveal(const DressupPiece& piece);                  // all of its row
  void PulseSigns(const DressupOrder& order);              // that the mission asks for
  void MoveToWorn();                                       // to the last row that holds something she wears
  const std::vector<PieceRow>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const PieceRow& row, int index) override;
  COMPONENT(ILoopListControl)

 private:
  void Add(const char* title, const std::vector<const DressupPiece*>& pieces);
  const DressupPiece& PieceOf(const PropBagData& bag) const;
  std::vector<PieceRow> rows_;
};
