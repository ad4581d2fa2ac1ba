#include "game/wardrobe/wardrobe_list.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/pieces/piece_cell.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/new_pieces.h"
#include "game/wardrobe/star_up.h"

REGISTER_TYPE(WardrobeList)

void WardrobeList::ShowCollections() {
  rows_.clear();
  owned_ = all_ = 0;
  // The player's own first.
  for (const bool isOwned : {true, false})
    for (const WardrobeCollectionConfig* collection : GameEntry::PropManager().GetAllCollectionConfigList())
      if (!collection->IsEvent() && (GameEntry::PropManager().GetItemCount(collection->id) > 0) == isOwned)
        Add(*collection);
  InitUI();
}

void WardrobeList::Add(const WardrobeCollectionConfig& collection) {
  const std::size_t head = rows_.size();
  rows_.emplace_back().collection = &collection;
  const float width = Owner()->Rect()->Width() - 48;
  const auto columns = std::size_t(std::max(1.f, (width + gap) / (cellWidth + gap)));
  for (const std::string& id : collection.items) {
    const PropBagData* piece = GameEntry::PropManager().GetItemBagData(id);
    if (!piece || !piece->dress) continue;
    if (std::size_t(rows_[head].all) % columns == 0) rows_.emplace_back();
    rows_.back().pieces.push_back(piece);
    ++rows_[head].all;
    rows_[head].owned += piece->IsGained();
  }
  owned_ += rows_[head].owned;
  all_ += rows_[head].all;
}

void WardrobeList::InitItemView(SceneObject& view, const WardrobeRow& row, int) {
  view.SetAsLastSibling();
  if (row.collection) {
    LoadIcon(*view.Find("icon")->Get<LoadableImage>(), row.collection);
    view.Find("name")->Get<Text>()->SetText(row.collection->GetName());
    view.Find("count")->Get<Text>()->SetText(Format("{0}/{1}", row.owned, row.all));
    view.GetInChildren<Slider>()->SetValue(row.all > 0 ? float(row.owned) / float(row.all) : 0);
    return;
  }
  while (view.Children().size() < row.pieces.size()) {
    const Ref<PieceCell> cell = Instantiate<PieceCell>("parts/PieceCell", &view);
    cell->Owner()->name = "piece";
    cell->Owner()->Get<QzButton>()->onClick.Add(this, [this, cell] { onTap(*cell->Piece()); });
  }
  for (std::size_t i = 0; i < view.Children().size(); ++i) {
    const Ref<SceneObject>& cell = view.Children()[i];
    cell->SetActive(i < row.pieces.size());
    if (i >= row.pieces.size()) continue;
    const PropBagData& piece = *row.pieces[i];
    cell->Get<PieceCell>()->ShowInWardrobe(piece, StarUp::CanPay(piece), NewPieces::IsNew(piece));
  }
}
