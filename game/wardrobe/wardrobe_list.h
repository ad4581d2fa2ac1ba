// WardrobeList: the collections with all their pieces, and the boosters.
#pragma once
#include <functional>

#include "game/ui/scrolling/loop_list_control.h"

class PropBagData;
struct WardrobeCollectionConfig;

struct WardrobeRow : ILoopListItemData {
  const WardrobeCollectionConfig* collection = nullptr;  // its head; null: a row of pieces
  int owned = 0, all = 0;
  std::vector<const PropBagData*> pieces;
  std::string templateName() const override { return collection ? "heading" : "pieces"; }
};

class WardrobeList : public ILoopListControl<WardrobeRow> {
 public:
  float cellWidth = 199, gap = 14;
  std::function<void(const PropBagData&)> onTap;

  void ShowCollections();
  void Refresh() { _mLoopListView->RefreshAll(); }
  int OwnedPieces() const { return owned_; }
  int AllPieces() const { return all_; }
  const std::vector<WardrobeRow>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const WardrobeRow& row, int index) override;
  COMPONENT(ILoopListControl, cellWidth, gap)

 private:
  void Add(const WardrobeCollectionConfig& collection);
  std::vector<WardrobeRow> rows_;
  int owned_ = 0, all_ = 0;
};
