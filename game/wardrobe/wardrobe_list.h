// WardrobeList: the collections with all their pieces, then the boosters.
#pragma once
#include <functional>
#include <map>

#include "game/common/pieces/cell_rows.h"
#include "game/common/wardrobe/wardrobe_collections.h"

class CollectionHead;

struct WardrobeRow : ILoopListItemData {
  enum Kind { Title, EventTitle, Collection, Pieces, Boosters } kind = Title;
  WardrobeCollectionType tab = WardrobeCollectionType::None;
  std::string title;                               // key of its text
  const WardrobeCollection* collection = nullptr;  // of the last three kinds but boosters
  std::vector<const PropBagData*> pieces;          // side by side
  std::vector<std::string_view> boosters;
  std::string templateName() const override;
};

class WardrobeList : public CellRows<WardrobeRow> {
 public:
  std::function<void(const PropBagData&, const WardrobeCollection&)> onTap;

  void ShowCollections();
  void Refresh() { _mLoopListView->RefreshAll(); }
  std::vector<WardrobeCollectionType> Tabs() const;  // that have something to show
  void JumpTo(WardrobeCollectionType tab);
  void JumpTo(const WardrobeCollection& collection);
  WardrobeCollectionType TabInSight() const;  // at the upper edge

  const std::vector<WardrobeRow>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const WardrobeRow& row, int index) override;
  COMPONENT(ILoopListControl)

 private:
  WardrobeRow& Add(WardrobeRow::Kind kind, WardrobeCollectionType tab);
  void AddCollection(const WardrobeCollection& collection, WardrobeCollectionType tab);
  void AddBoosters();
  void FillPieces(SceneObject& view, const WardrobeRow& row);
  void FillBoosters(SceneObject& view, const WardrobeRow& row);

  std::vector<WardrobeRow> rows_;
};
