/*
 * Ties the list, the tabs and the totals to the wardrobe module. OnCreated connects the handlers
 * once; each OnShow fills the list, then the tabs from its rows, and then follows a jump that was
 * asked for. Later changes only raise isOld_, which OnLateUpdate turns into a single Refresh. Taps
 * run as a coroutine, one at a time.
 */
#include "game/wardrobe/wardrobe_view.h"

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/pieces/bought_piece.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/stage/stage.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/wardrobe_list.h"
#include "game/wardrobe/wardrobe_tabs.h"

REGISTER_TYPE(WardrobePopupControl)

void WardrobePopupControl::OnCreated() {
  GameWardrobeModule& wardrobe = GameEntry::GetModule<GameWardrobeModule>();
  // Ended in OnDestroyed, not in OnHide: a visit lasts as long as the panel exists.
  wardrobe.BeginVisit();
  back->onClick.Add<&WardrobePopupControl::GoBack>(this);
  tabs->onChoose = [this](WardrobeCollectionType tab) { list->JumpTo(tab); };
  list->onTap = [this](const PropBagData& piece, const WardrobeCollection& collection) {
    Tap(piece, collection).Forget();
  };
  list->Owner()->Get<ScrollView>()->onScrolled.Add(this, [this](Vector2) { tabs->Mark(list->TabInSight()); });
  for (Event<>* event :
       {&wardrobe.OnWardrobeInfoChanged, &wardrobe.OnStarUpChanged, &wardrobe.OnEventUpdateAction})
    event->Add(this, [this] { isOld_ = true; });
  // Stands apart from the loop because its event passes a string.
  wardrobe.OnNewAddAction.Add(this, [this](const std::string&) { isOld_ = true; });
}

void WardrobePopupControl::OnDestroyed() {
  GameEntry::GetModule<GameWardrobeModule>().EndVisit();
  UIPanel::OnDestroyed();
}

void WardrobePopupControl::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  if (Stage::Current()) Stage::Current()->Look("wardrobe");
  list->ShowCollections();
  // Needs the rows that ShowCollections has just built, and Mark in turn needs the toggles made
  // here.
  tabs->Show(list->Tabs());
  tabs->Mark(list->TabInSight());
  ShowTotals();
  // Taking the target empties it, so it serves one opening only. It comes after the list is
  // filled, since a jump searches the rows.
  GoTo(std::exchange(GameEntry::GetModule<GameWardrobeModule>().JumpTargetID, ""));
  backTo_ = std::exchange(GameEntry::GetModule<GameWardrobeModule>().BackTo, ActivityType::None);
}

// The id may name a piece or a collection. A piece leads to its collection and is then opened as
// if tapped; an item without a dress is itself looked up as a collection. An empty or unknown id
// does nothing.
void WardrobePopupControl::GoTo(const std::string& id) {
  const GameWardrobeModule& wardrobe = GameEntry::GetModule<GameWardrobeModule>();
  const PropBagData* piece =
      id.empty() ? nullptr : GameEntry::GetModule<GamePropManager>().GetItemBagData(id);
  if (!piece) return;
  const WardrobeCollection* collection =
      wardrobe.Collections().Find(piece->dress ? piece->dress->collectionId : id);
  if (!collection) return;
  list->JumpTo(*collection);
  if (piece->dress) Tap(*piece, *collection).Forget();
}

void WardrobePopupControl::OnHide(std::function<void()> onPlayHideEnd) {
  // If the stage already looks elsewhere, turning it home would undo that.
  if (Stage::Current() && Stage::Current()->LooksAt() == "wardrobe") Stage::Current()->Look("home");
  UIPanel::OnHide(std::move(onPlayHideEnd));
}

void WardrobePopupControl::GoBack() {
  if (backTo_ == ActivityType::None) return ClosePanel();
  Activities::Open(backTo_);  // the menu closes this one
}

bool WardrobePopupControl::OnBackButtonPress() {
  GoBack();
  return true;
}

void WardrobePopupControl::OnLateUpdate() {
  // The flag is lowered before the refresh, so a change that comes up during it is kept for the
  // next frame.
  if (std::exchange(isOld_, false)) Refresh();
}

void WardrobePopupControl::Refresh() {
  list->Refresh();
  tabs->RefreshDots();
  ShowTotals();
}

void WardrobePopupControl::ShowTotals() {
  const WardrobeTotals totals = GameEntry::GetModule<GameWardrobeModule>().Collections().Totals();
  power->SetText(NumberText(totals.power));
  collections->SetText(Format("{0}/{1}", totals.collections, totals.allCollections));
  pieces->SetText(Format("{0}/{1}", totals.pieces, totals.allPieces));
}

Task<> WardrobePopupControl::Tap(const PropBagData& piece, const WardrobeCollection& collection) {
  if (isOpening_) co_return;
  // The panel may be gone after any co_await, so members are touched again only once self has been
  // checked.
  const Ref<WardrobePopupControl> self = this;
  isOpening_ = true;
  // Also true for a piece that she owns in a collection that isn't shown for dressing up; then
  // nothing opens. An offer is made only for a piece she lacks, and not while its event is still
  // to come.
  if (!piece.IsGained() || !collection.ShowsInDressup()) {
    const bool isAnnounced =
        collection.event && collection.event->Status() == CollectionEventStatus::ComingSoon;
    if (!isAnnounced && !piece.IsGained() && co_await PieceOffer::Ask(piece.ConfigId())) {
      co_await Until([] { return !GameEntry::GetModule<UIManager>().HasPopup(); });  // it lies over the cells
      if (self) co_await FlyIntoCell(Owner(), PieceCell::Find(*list->Owner(), &piece));
    }
  } else {
    // She has seen it now, so its mark as new goes, and isOld_ gets the cells and dots redrawn.
    GameEntry::GetModule<GameWardrobeModule>().RemoveNew(piece.ConfigId());
    isOld_ = true;
    if (!IsUpgradeEnable(piece.dress->clothesType))
      co_await PieceOffer::ShowInfo(piece.ConfigId());
    else if (StarUp::IsKnown())
      co_await StarUp::Open(piece);
  }
  if (self) isOpening_ = false;
}
