#include "game/decoration/panels/item_info_pop.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/piece_price.h"
#include "game/decoration/panels/replace_pop.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoItemInfoPop)

static const DecoPlacement* Edited() {
  StudioVisit* visit = StudioVisit::Current();
  return visit ? visit->Fitting().Placement() : nullptr;
}

void DecoItemInfoPop::OnShow(const Arguments& id) {
  UIPanel::OnShow(id);
  item_ = GameEntry::RoomDecoModule().elements.Item(id.Get<std::string>(0));
  if (!item_) return ClosePanel();
  _title->SetText(item_->GetName());
  _categoryBg->GetInChildren<Text>()->SetText(
      GameMultilingualModule::GetLocalizationText(item_->category->row->name));
  _categoryBg->Find("icon")->Get<Image>()->sprite = Sprites::Find(item_->category->row->icon);
  _ownedCount->GetInChildren<Text>()->SetText(
      GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Selection_Count", item_->Owned()));
  _icon->Show(NearPictureOf(*item_));
  ShowStudios();
  const bool isMissing = item_->Used() > item_->Owned();
  _replaceButton->Owner()->SetActive(isMissing && !studios_.empty());
  ShowPrice(*_priceViewButton, *item_);
  if (!isMissing && item_->Owned() > 0) _priceViewButton->Owner()->SetActive(false);
  for (const Ref<QzButton>& button : {_closeButton, _maskButton})
    button->onClick.Add(this, [this] { OnBackButtonPress(); });
  _priceViewButton->onClick.Add(this, [this] { Buy().Forget(); });
  _replaceButton->onClick.Add(this, [this] { Fetch().Forget(); });
}

void DecoItemInfoPop::ShowStudios() {
  for (DecoPlacement* place : item_->Placements()) {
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
    row->Find("_ownedRoomText")->Get<Text>()->SetText(studio->GetName());
    row->Find("_countText")->Get<Text>()->SetText(std::to_string(count));
    row->SetActive(true);
  }
  _inUseGo->SetActive(!studios_.empty());
}

Task<> DecoItemInfoPop::Buy() {
  if (std::exchange(isBusy_, true)) co_return;
  const Ref<DecoItemInfoPop> self = this;
  const bool isBought = co_await BuyPieceOfStudio(item_);
  if (!self || IsDying()) co_return;
  isBusy_ = false;
  if (!isBought) co_return;
  popupResult = "buy";
  ClosePanel();
}

// One of this studio comes first, then of the studio that has most of them.
Task<> DecoItemInfoPop::Fetch() {
  const DecoPlacement* here = Edited();
  if (!here || studios_.empty() || std::exchange(isBusy_, true)) co_return;
  const Ref<DecoItemInfoPop> self = this;
  const DecoStudio* studio = studios_.front().first;
  if (studios_.size() > 1) studio = co_await DecoItemReplacePop::Ask(*item_, studios_, *here->studio);
  if (!self || IsDying()) co_return;
  if (!studio || here != Edited()) {
    isBusy_ = false;
    co_return;
  }
  std::vector<DecoPlacement*> places = item_->Placements();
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
