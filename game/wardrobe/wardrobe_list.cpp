/*
 * Turns the collections and the boosters into one flat vector of rows and fills the views that the
 * loop list shows for them. ShowCollections rebuilds the rows and ends with InitUI; from then on
 * InitItemView fills a view from its row. A row's place in rows_ is also its index in the list
 * view, and that is how the jumps and TabInSight get from a tab to a position and back. Rows only
 * point to collections and pieces, so those must outlive them.
 */
#include "game/wardrobe/wardrobe_list.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/booster_cell.h"
#include "game/wardrobe/collection_head.h"

REGISTER_TYPE(WardrobeList)

std::string WardrobeRow::templateName() const {
  // Boosters has no case and takes the default, so a new kind without a case of its own would get
  // the boosters' template too.
  switch (kind) {
    case Title:
      return "Title_Collections_1";
    case EventTitle:
      return "Title_Collections_2";
    case Collection:
      return "Group_Items";
    case Pieces:
      return "One_Line_Group_Items";
    default:
      return "Group_Boosters";
  }
}

void WardrobeList::ShowCollections() {
  rows_.clear();
  const WardrobeCollections& all = GameEntry::GetModule<GameWardrobeModule>().Collections();
  // This order is the order on the screen and, through Tabs, that of the tabs as well.
  for (const auto& [tab, title] :
       {std::pair(WardrobeCollectionType::Premium, "txt_Wardrobe_CategoryName_001"),
        std::pair(WardrobeCollectionType::Events, "txt_Wardrobe_CategoryName_002"),
        std::pair(WardrobeCollectionType::Basic, "txt_Wardrobe_CategoryName_003")}) {
    // Basic goes without its title only while rows_ is still empty, so when neither Premium nor
    // Events had a collection. After a single Premium collection it gets one.
    const std::vector<const WardrobeCollection*> collections = all.Of(tab);
    // The tab says the same as a title that stands alone.
    if (!collections.empty() && !(rows_.empty() && tab == WardrobeCollectionType::Basic))
      Add(WardrobeRow::Title, tab).title = title;
    // Neighbours of one event share a title: the keys a, a, b give two title rows, but a, b, a
    // give three. A key that is empty equals the starting value, so such an event gets no title
    // row if it comes first.
    std::string event;
    for (const WardrobeCollection* collection : collections) {
      if (collection->event && tab == WardrobeCollectionType::Events &&
          collection->event->titleKey != event) {
        event = collection->event->titleKey;
        Add(WardrobeRow::EventTitle, tab).title = event;
      }
      AddCollection(*collection, tab);
      // Comes right behind its parent, with a heading and pieces of its own. This goes one level
      // deep: a child of the child isn't looked for.
      if (collection->child) AddCollection(*collection->child, tab);
    }
  }
  AddBoosters();
  InitUI();
}

// The reference points into rows_ and holds only until the next Add, which may move all rows.
// Callers set a field through it at once and don't keep it.
WardrobeRow& WardrobeList::Add(WardrobeRow::Kind kind, WardrobeCollectionType tab) {
  WardrobeRow& row = rows_.emplace_back();
  row.kind = kind;
  row.tab = tab;
  return row;
}

// Adds the heading, then a new row at each multiple of the column count: 7 pieces in 3 columns
// make rows of 3, 3 and 1. The piece at index 0 opens a row, so back() is never the heading; a
// collection without pieces is a heading alone. Columns() must not be 0.
void WardrobeList::AddCollection(const WardrobeCollection& collection, WardrobeCollectionType tab) {
  Add(WardrobeRow::Collection, tab).collection = &collection;
  const std::size_t columns = Columns();
  for (std::size_t i = 0; i < collection.pieces.size(); ++i) {
    if (i % columns == 0) Add(WardrobeRow::Pieces, tab).collection = &collection;
    rows_.back().pieces.push_back(collection.pieces[i]);
  }
}

void WardrobeList::AddBoosters() {
  // Until this stage is open there are no booster rows, hence no tab for them, and the padding
  // stays as it was.
  if (!NewFTUESaveData::IsOpen(EFtueStageType::Wardrobe_BoostersDisplay)) return;
  constexpr float titleHeight = 64, lineHeight = 250, underMenu = 300;
  Add(WardrobeRow::Title, WardrobeCollectionType::Boosters).title = "txt_Wardrobe_CategoryName_004";
  // Adds up what the boosters take: two lines make 64 + 2 * 250 = 564. In a list 1400 high the
  // padding below them becomes 836; it never falls under 300.
  float height = titleHeight;
  for (std::size_t i = 0; i < PropID::BoosterIds.size(); ++i) {
    if (i % Columns() == 0) {
      Add(WardrobeRow::Boosters, WardrobeCollectionType::Boosters);
      height += lineHeight;
    }
    rows_.back().boosters.push_back(PropID::BoosterIds[i]);
  }
  // So that their title, too, can come to the upper edge.
  Owner()->Get<RecyclingList>()->padding.bottom = std::max(underMenu, Owner()->Rect()->Height() - height);
}

// Comparing with the last tab alone is enough because ShowCollections adds all rows of a tab in
// one stretch. If they were mixed, a tab would come up twice.
std::vector<WardrobeCollectionType> WardrobeList::Tabs() const {
  std::vector<WardrobeCollectionType> tabs;
  for (const WardrobeRow& row : rows_)
    if (tabs.empty() || tabs.back() != row.tab) tabs.push_back(row.tab);
  return tabs;
}

// Lands on the tab's title, or on the first heading where Basic stands without one. A tab that has
// no rows leaves the list where it is.
void WardrobeList::JumpTo(WardrobeCollectionType tab) {
  const auto first = std::ranges::find(rows_, tab, &WardrobeRow::tab);
  if (first != rows_.end()) _mLoopListView->JumpTo(int(first - rows_.begin()));
}

// Compares addresses, so it needs the very object that the rows point to, not a copy. The heading
// is found before the piece rows, which carry the same pointer.
void WardrobeList::JumpTo(const WardrobeCollection& collection) {
  const auto first = std::ranges::find(rows_, &collection, &WardrobeRow::collection);
  if (first != rows_.end()) _mLoopListView->JumpTo(int(first - rows_.begin()));
}

WardrobeCollectionType WardrobeList::TabInSight() const {
  const RecyclingList& list = *Owner()->Get<RecyclingList>();
  const float edge = Owner()->Get<ScrollView>()->content->anchoredPosition.y + list.padding.top;
  // The first row that ends below the edge decides, so this counts on the indexes coming from top
  // to bottom.
  for (const int index : list.ShownIndexes()) {
    const RectTransform& row = *list.Shown(index)->Rect();
    // The row's lower edge, measured downwards from the top of the content, whatever its pivot:
    // 200 high at y -400 with pivot 1 gives 600, and so does y -500 with pivot 0.5.
    const float end = row.pivot.y * row.Height() - row.anchoredPosition.y;
    // The last row of the tab before shows a little above the title that she has jumped to.
    if (end > edge) return rows_[std::size_t(index)].tab;
  }
  return WardrobeCollectionType::None;
}

void WardrobeList::InitItemView(SceneObject& view, const WardrobeRow& row, int) {
  view.SetAsLastSibling();
  view.Rect()->SetWidth(RowWidth());
  switch (row.kind) {
    case WardrobeRow::Collection:
      return view.Get<CollectionHead>()->Show(*row.collection);
    case WardrobeRow::Pieces:
      return FillPieces(view, row);
    case WardrobeRow::Boosters:
      return FillBoosters(view, row);
    default:  // an event may have no title of its own
      view.GetInChildren<Text>(true)->SetText(
          row.title.empty() ? "" : GameMultilingualModule::GetLocalizationText(row.title));
  }
}

// A view may come with cells from an earlier row, so only the missing ones are made and the
// surplus is switched off: three cells and a row of two leave the third hidden.
void WardrobeList::FillPieces(SceneObject& view, const WardrobeRow& row) {
  Spread(view);
  while (view.Children().size() < row.pieces.size()) {
    const Ref<PieceCell> cell = Instantiate<PieceCell>("parts/WardrobeCell", &view);
    cell->Owner()->name = "piece";
    // Added once, when the cell is made. The cell is asked for its piece at the moment of the tap,
    // because by then it may show another one than at first. The piece needs a dress whose
    // collection can be found.
    cell->Owner()->Get<QzButton>()->onClick.Add(this, [this, cell] {
      const PropBagData& piece = *cell->Piece();
      onTap(piece, *GameEntry::GetModule<GameWardrobeModule>().Collections().Find(piece.dress->collectionId));
    });
  }
  // One answer does for the whole row, since a row never mixes collections.
  const bool isLocked = !row.collection->ShowsInDressup();
  for (std::size_t i = 0; i < view.Children().size(); ++i) {
    const Ref<SceneObject>& cell = view.Children()[i];
    cell->SetActive(i < row.pieces.size());
    if (i >= row.pieces.size()) continue;
    const PropBagData& piece = *row.pieces[i];
    cell->Get<PieceCell>()->ShowInWardrobe(
        piece, {.isLocked = isLocked,
                .canRise = StarUp::IsOpen() && StarUp::CanPay(piece),
                .isNew = GameEntry::GetModule<GameWardrobeModule>().IsNew(piece.ConfigId())});
  }
}

// Reuses cells in the same way as FillPieces, but adds no handler for taps.
void WardrobeList::FillBoosters(SceneObject& view, const WardrobeRow& row) {
  Spread(view);
  while (view.Children().size() < row.boosters.size())
    Instantiate("parts/BoosterCell", &view)->name = "booster";
  for (std::size_t i = 0; i < view.Children().size(); ++i) {
    const Ref<SceneObject>& cell = view.Children()[i];
    cell->SetActive(i < row.boosters.size());
    if (i < row.boosters.size()) cell->Get<BoosterCell>()->Show(std::string(row.boosters[i]));
  }
}
