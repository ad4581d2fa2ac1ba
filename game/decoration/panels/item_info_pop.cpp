/*
 * Shows one piece with its count and the studios where others of it stand, and offers to buy it,
 * fetch it or leave the place. OnShow picks the buttons by the number of arguments and by owned
 * against used pieces; it needs ShowStudios first, because fetching depends on studios_. Buy and
 * Fetch are coroutines that share isBusy_, so only one runs at a time and the back key does
 * nothing meanwhile. The popup may go away during their waits, so they test self before they touch
 * it again.
 */
#include "game/decoration/panels/item_info_pop.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/piece_price.h"
#include "game/decoration/panels/replace_pop.h"
#include "game/decoration/panels/selection_view.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/flights/flight_path.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoItemInfoPop)

static const DecoPlacement* Edited() {
  // Null when no visit runs; then ShowStudios leaves out no place, and Fetch ends at once.
  StudioVisit* visit = StudioVisit::Current();
  return visit ? visit->Fitting().Placement() : nullptr;
}

static const char* NameInReports(DecoPieceState state) {
  if (state == DecoPieceState::InUse) return "decoration_item_replace";
  return state == DecoPieceState::NeedBuy ? "decoration_item_buy" : "decoration_item_info";
}

void DecoItemInfoPop::OnShow(const Arguments& idAndState) {
  UIPanel::OnShow(idAndState);
  item_ = GameEntry::GetModule<RoomDecoModule>().elements.Item(idAndState.Get<std::string>(0));
  if (!item_) return ClosePanel();
  popupName = NameInReports(DecoPieceState(idAndState.Get<int>(1)));
  _title->SetText(item_->GetName());
  _categoryBg->GetInChildren<Text>()->SetText(
      GameMultilingualModule::GetLocalizationText(item_->category->row->name));
  _categoryBg->Find("icon")->Get<Image>()->sprite = Sprites::Find(item_->category->row->icon);
  ShowCount();
  _icon->Show(NearPictureOf(*item_));
  ShowStudios();
  const bool onlyInforms = idAndState.Count() == 1;
  // More can stand in studios than she owns while she tries a piece out: 3 used and 2 owned means
  // one is missing. A missing piece is for sale, and can be fetched too if another stands
  // elsewhere. One that she owns none of is for sale even when it isn't placed.
  const bool isMissing = !onlyInforms && item_->Used() > item_->Owned();
  _replaceButton->Owner()->SetActive(isMissing && !studios_.empty());
  isForSale_ = isMissing || (!onlyInforms && item_->Owned() == 0);
  if (!onlyInforms) ShowCost();
  const bool isLeaving = idAndState.Count() > 2;
  // Clearing the flag hides the price below and also keeps OnUpdate from drawing it again.
  if (isLeaving) isForSale_ = false;
  if (!isForSale_) _priceViewButton->Owner()->SetActive(false);
  _removeButton->Owner()->SetActive(isLeaving);
  // Comes after the buttons are settled, since it asks them; with none visible the whole group
  // disappears.
  buttons->SetActive(isLeaving || _replaceButton->Owner()->IsActiveSelf() ||
                     _priceViewButton->Owner()->IsActiveSelf());
  for (const Ref<QzButton>& button : {_closeButton, _maskButton, _removeButton})
    button->onClick.Add(this, [this] { OnBackButtonPress(); });
  _priceViewButton->onClick.Add(this, [this] { Buy().Forget(); });
  _replaceButton->onClick.Add(this, [this] { Fetch().Forget(); });
}

void DecoItemInfoPop::ShowCost() {
  price_ = ShowPrice(*_priceViewButton, *item_);
  ShowPurse(*this, isForSale_ && item_->IsOnSale());
}

void DecoItemInfoPop::OnUpdate() {
  // Compares the live cost with the shown one at each update. It holds still during a purchase, so
  // price_ stays the one that the purchase began with.
  if (item_ && isForSale_ && !isBusy_ && item_->Cost() != price_) ShowCost();  // a festival has ended
}

void DecoItemInfoPop::ShowCount() {
  _ownedCount->GetInChildren<Text>()->SetText(
      GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Selection_Count", item_->Owned()));
}

void DecoItemInfoPop::ShowStudios() {
  std::vector<DecoPlacement*> places = item_->Placements();
  // Sorting by studio id fixes the order of the rows and of studios_, whose first entry Fetch may
  // take. Places in studios 2, 1, 2 become one in studio 1 and two in studio 2.
  std::ranges::stable_sort(places, {}, [](const DecoPlacement* place) { return place->studio->row->id; });
  for (DecoPlacement* place : places) {
    // The place being furnished doesn't count; a piece that stands only there leaves studios_
    // empty and hides the whole block.
    if (place == Edited()) continue;
    const auto known = std::ranges::find(studios_, place->studio, &std::pair<DecoStudio*, int>::first);
    if (known == studios_.end())
      studios_.push_back({place->studio, 1});
    else
      ++known->second;
  }
  _sudioItemOne->SetActive(false);
  for (const auto& [studio, count] : studios_) {
    const Ref<SceneObject> row = Instantiate(_sudioItemOne.Get(), _sudioItemOne->Parent());
    Color::Parse(studio->row->baseColor, row->GetInChildren<Image>(true)->color);
    row->Find("_ownedRoomText")->Get<Text>()->SetText(studio->GetName());
    row->Find("_countText")->Get<Text>()->SetText(std::to_string(count));
    row->SetActive(true);
  }
  _inUseGo->SetActive(!studios_.empty());
}

Task<> DecoItemInfoPop::Buy() {
  if (std::exchange(isBusy_, true)) co_return;
  const Ref<DecoItemInfoPop> self = this;
  const bool isBought = co_await BuyPieceOfStudio(item_, price_);
  if (!self || IsDying()) co_return;
  if (isBought) {
    // isBusy_ stays set from here until the popup closes, so no tap or back key can cut into the
    // flight.
    popupResult = "buy";
    co_return co_await FlyIntoCell();
  }
  isBusy_ = false;
  ShowCost();
}

// It shines for a moment; then it goes where it lies from now on.
Task<> DecoItemInfoPop::FlyIntoCell() {
  const Ref<DecoItemInfoPop> self = this;
  ShowCount();
  collected->SetPosition(_icon->Owner()->Position());
  collectedIcon->LoadSprite(item_->GetIcon());
  collected->SetActive(true);
  collected->SetLocalScale(Vector3(1, 1, 1) * 0.5f);
  Tween::Scale(collected.Get(), 1, 0.35f).Easing(Ease::BackOut);
  // The growth takes 0.35 of these seconds, so the piece rests for about 0.55 before it leaves.
  co_await Seconds(0.9f);
  // Looked up only after the wait, so the cell's position is current. If the sheet isn't open or
  // has no cell for the piece, the flight is left out and the popup still closes.
  const DecoSelectionView* sheet = GameEntry::GetModule<UIManager>().GetUIByType<DecoSelectionView>();
  const SceneObject* cell = sheet ? sheet->list->CellOf(*item_) : nullptr;
  if (self && !IsDying() && cell) {
    const float seconds = Fly(collected.Get(), BezierPathMode::CenterToEdge, cell->Position());
    Tween::Scale(collected.Get(), 0.4f, seconds);
    co_await Seconds(seconds);
  }
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/points");
  if (self && !IsDying()) ClosePanel();
}

// From another place of this studio, if there is one; else she says from which studio.
Task<> DecoItemInfoPop::Fetch() {
  const DecoPlacement* here = Edited();
  // The exchange must be the last test: this exit doesn't reset isBusy_, so setting it before the
  // other two had passed would lock the popup.
  if (!here || studios_.empty() || std::exchange(isBusy_, true)) co_return;
  const Ref<DecoItemInfoPop> self = this;
  const bool isHere = std::ranges::count(studios_, here->studio, &std::pair<DecoStudio*, int>::first);
  // Another place in the same studio comes first. Otherwise the first studio is taken, and she is
  // asked only when there are several.
  const DecoStudio* studio = isHere ? here->studio : studios_.front().first;
  if (!isHere && studios_.size() > 1)
    studio = co_await DecoItemReplacePop::Ask(*item_, studios_, *here->studio);
  if (!self || IsDying()) co_return;
  // She may have chosen no studio, or the edited place may have changed during the question.
  // Either way nothing moves and the popup can be used again.
  if (!studio || here != Edited()) {
    isBusy_ = false;
    co_return;
  }
  std::vector<DecoPlacement*> places = item_->Placements();
  // The place to be filled can be among the piece's placements, and must not be chosen as its own
  // source.
  std::erase(places, here);
  DecoPlacement* from = DecoElements::Choose(*studio, places);
  if (from) co_await StudioVisit::Current()->Fitting().MoveHere(*item_, *from).Ended();
  if (!self || IsDying()) co_return;
  popupResult = "replace";
  ClosePanel();
}

bool DecoItemInfoPop::OnBackButtonPress() {
  if (isShowEnd() && !isBusy_) ClosePanel();
  return true;
}
