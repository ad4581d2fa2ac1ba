/*
 * Fills the shop window of one collection with its pictures, her progress, the missing pieces and
 * the price. It sells nothing itself: a tap goes to onBuy, which the owner of the window sets, and
 * the owner then calls LetFly with what was bought. Show must come first, since it sets
 * collection_, from which ShowPieces and ShowPrice work. ShowPieces also notes where each piece
 * stands, and LetFly needs those places.
 */
#include "game/events/collection_unlock/collection_unlock_panel.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_unlock/collection_sale.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/shop/preview/try_on_button.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(CollectionUnlockPanel)

// The pieces of small collections are shown larger: there is a template for each number.
static std::string LayoutOf(std::size_t pieces) {
  static constexpr const char* numbers[] = {"one",   "two",  "three", "four",   "five",   "six",     "seven",
                                            "eight", "nine", "ten",   "eleven", "twelve", "thirteen"};
  // Three pieces take "rewards_three", and anything above thirteen takes "rewards_thirteen". The
  // number must be at least 1, because 0 would index before the array; ShowPieces returns early in
  // that case.
  return Format("ui/CollectionUnlock/rewards_{0}", numbers[std::min(pieces, std::size(numbers)) - 1]);
}

void CollectionUnlockPanel::OnCreated() {
  // onBuy is called without a test, so the owner has to set it before she can tap. onTry may stay
  // empty.
  _purchaseButton->onClick.Add(this, [this] { onBuy(); });
  m_ButtonDressTry->Owner()->GetOrAdd<TryOnButton>()->onTry = [this] {
    if (onTry) onTry();
  };
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory category, const std::string&, int) {
        // Her gems can change before Show has been called, when there is no collection to price
        // yet.
        if (category == PropCategory::HardCurrency && !collection_.empty()) ShowPrice();
      });
}

void CollectionUnlockPanel::Show(const std::string& collection) {
  collection_ = collection;
  // Both lookups are dereferenced at once: the collection must have a row in the table and be
  // known to the wardrobe.
  const CollectionUnlockPopConfig& config = *CollectionUnlockPopModule::ConfigOf(collection);
  const WardrobeCollection& all = *GameEntry::GetModule<GameWardrobeModule>().Collections().Find(collection);
  _collectionPopBg->Show(config.bgPath);
  if (_avatar) _avatar->Show(config.avatarPath);
  _collectionName->SetText(all.config->GetName() + (isShowId ? " " + collection : ""));
  _popName->SetText(GameMultilingualModule::GetLocalizationText(config.popName));
  _collectionIcon->LoadSprite(all.config->collectionIcon);
  const int owned = all.OwnedPieces(), count = int(all.pieces.size());
  // 3 of 8 pieces fill 0.375 of the bar. The max keeps a collection without pieces from dividing
  // by zero.
  _colelctionProgress->SetValueWithoutNotice(float(owned) / float(std::max(1, count)));
  _collectionText->SetText(GameMultilingualModule::GetLocalizationText(
      "txt_CollectionUnlockPop_ItemCollected", Format("{0}/{1}", owned, count)));
  ShowPieces();
  ShowPrice();
  // The button gets all missing pieces, including those that ShowPieces leaves out for lack of
  // room. OnCreated has already added the component that is fetched here.
  m_ButtonDressTry->Owner()->Get<TryOnButton>()->Offer(collection, CollectionSale{{collection}}.Pieces());
}

bool CollectionUnlockPanel::IsTried() const {
  return m_ButtonDressTry->Owner()->Get<TryOnButton>()->IsTried();
}

void CollectionUnlockPanel::ShowPieces() {
  // Copied first, since destroying children can change the list that is being walked.
  for (const Ref<SceneObject>& old : std::vector(_collectionRewardGroup->Children())) old->Destroy();
  places_.clear();
  auto shown = CollectionUnlockPopModule::MissingOf(collection_);
  // A limit of 0 means no limit. The pieces are in collection order, so the last ones are cut.
  if (pieces > 0 && shown.size() > pieces) shown.resize(pieces);
  if (shown.empty()) return;
  const Ref<SceneObject> layout = Instantiate(LayoutOf(shown.size()), _collectionRewardGroup.Get());
  // Stops at the places that the template has, as more pieces than thirteen can be missing.
  for (std::size_t i = 0; i < std::min(shown.size(), layout->Children().size()); ++i) {
    const SceneObject& place = *layout->Children()[i];
    // The children's names count from 1: the first place holds "rarity1" and "piece1".
    const std::string number = std::to_string(i + 1);
    place.Find("rarity" + number)->Get<Image>()->sprite =
        Sprites::Find(Format("ui/cell_{0}", std::max(1, GetLevelNumber(shown[i]->rarity))));
    LoadIcon(*place.Find("piece" + number)->Get<LoadableImage>(), shown[i]);
    places_.emplace_back(shown[i]->id, layout->Children()[i]);
  }
}

void CollectionUnlockPanel::ShowPrice() {
  const CollectionSale sale{{collection_}};
  const Price price = sale.Cost();
  Text& label = *_purchaseButton->Owner()->Find("label")->Get<Text>();
  label.SetText(std::to_string(price.count));
  label.color = price.CanPay() ? color : tooDearColor;
  // Here the saving is in gems, not percent: 600 in the shop against 450 shows 150. At 0 or below
  // it is hidden.
  const int saved = sale.UsualCost() - price.count;
  save->SetActive(saved > 0);
  _savePrice->SetText(std::to_string(saved));
}

SceneObject* CollectionUnlockPanel::PlaceOf(const std::string& piece) const {
  const auto found = std::ranges::find(places_, piece, &std::pair<std::string, Ref<SceneObject>>::first);
  return found == places_.end() ? nullptr : found->second.Get();
}

Task<> CollectionUnlockPanel::LetFly(RewardList pieces) {
  // After a purchase of everything the list also holds pieces of other windows. They are hers
  // already, so dropping them here only keeps them from flying out of this one.
  std::erase_if(pieces, [this](const Ref<GameReward>& piece) { return !PlaceOf(piece->ID()); });
  co_await MultiplyRewardPop::Show(
      std::move(pieces),
      {.GetSourcePositionFunc = [self = Ref<CollectionUnlockPanel>(this)](const GameReward& piece) {
        // The window may be gone by the time the position is asked for, hence the Ref and the
        // null.
        return self ? self->PlaceOf(piece.ID()) : nullptr;
      }});
}
