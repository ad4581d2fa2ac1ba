/*
 * Fills one page of an offer from its row and passes taps and the end of the countdown on to its
 * owner through callbacks. Show does the filling and notes where each piece lies; LetFly later
 * starts the flight of bought goods from there. The subclasses merely say which of their own scene
 * parts play which role.
 */
#include "game/events/collection_offers/offer_page_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/shop/preview/try_on_button.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(OfferPageView)

void OfferPageView::Show(const PageOfferModule& offer, const PageOfferConfig& row, bool isAlone) {
  // The page keeps a pointer, so the row must outlive it, and Row can't be called before Show.
  row_ = &row;
  const Parts parts = GetParts();
  parts.name.SetText(GameMultilingualModule::GetLocalizationText(
      isAlone && !row.CapitalNameKey.empty() ? row.CapitalNameKey : row.NameKey));
  parts.place.Show(row.BackgroundSprite);

  const RewardList goods = offer.GoodsOf(row);
  const auto& places = parts.goods.Children();
  // The scene has a fixed number of places: with four places and two goods the last two are
  // hidden. Goods beyond the last place aren't shown and get no place to fly from.
  for (std::size_t i = 0; i < places.size(); ++i) {
    places[i]->SetActive(i < goods.size());
    if (i >= goods.size()) continue;
    LoadableImage& icon = *places[i]->GetInChildren<LoadableImage>(true);
    if (const std::string own = offer.IconOf(row, *goods[i]); !own.empty())
      icon.LoadSprite(own);
    else
      LoadIcon(icon, goods[i]->propConfig());
    places_.emplace_back(goods[i]->ID(), icon.Owner());
  }

  // Without a pack the page still shows its goods and lets her try them on, but hides the button
  // for buying; the row's id then stands in for the pack's.
  const ShopItem* pack = offer.PackOf(row);
  parts.buy.Owner()->SetActive(pack);
  if (pack) parts.buy.Owner()->GetInChildren<Text>(true)->SetText(pack->GetPriceDisplay());
  // The callbacks are looked up when the tap comes. They must be set by then, since an empty
  // std::function can't be called.
  parts.buy.onClick.Add(this, [this] { onBuy(); });
  parts.tryOn.onTry = [this] { onTry(); };
  parts.tryOn.Offer(pack ? pack->PackID() : row.id, goods);

  parts.time.SetActive(offer.IsActive());
  // IsActive is false without an event, so leaving here also keeps BaseEvent from being used while
  // null. A page that is shown outside the sale has no countdown and doesn't call onEnd.
  if (!offer.IsActive()) return;
  GameTimeText& time = *parts.time.GetInChildren<GameTimeText>(true);
  time.OnTimeEndAction = [this] { onEnd(); };
  time.SetCountDown(offer.BaseEvent()->endTime());
}

bool OfferPageView::IsTried() const { return GetParts().tryOn.IsTried(); }

Task<> OfferPageView::LetFly(const RewardList& goods) {
  // The page may be gone before the flight asks for a place; placeOf then answers null.
  const Ref<OfferPageView> self = this;
  const auto placeOf = [self](const GameReward& reward) -> SceneObject* {
    if (self)
      for (const auto& [id, place] : self->places_)
        if (id == reward.ID()) return place.Get();
    return nullptr;
  };
  RewardList own = goods;
  // When all pages are bought together, goods holds the pieces of every page. Those without a
  // place here are left for their own page.
  std::erase_if(own, [&](const Ref<GameReward>& reward) { return !placeOf(*reward); });
  co_await MultiplyRewardPop::Show(std::move(own), {.GetSourcePositionFunc = placeOf});
}

// ---- its forms

class HairOfferView : public OfferPageView {  // seen in a hairdresser's mirror
 public:
  Ref<Text> desName;
  Ref<LoadablePicture> backgroundImage;
  Ref<SceneObject> rewardViews, timeLimitGO;
  Ref<QzButton> iapButtonView;
  Ref<TryOnButton> m_DressTryButton;
  COMPONENT(OfferPageView, desName, backgroundImage, rewardViews, timeLimitGO, iapButtonView,
            m_DressTryButton)

 protected:
  Parts GetParts() const override {
    // The order must be that of Parts: name, place, goods, time, buy, tryOn. The two scene objects
    // could be swapped without an error from the compiler.
    return {*desName, *backgroundImage, *rewardViews, *timeLimitGO, *iapButtonView, *m_DressTryButton};
  }
};
REGISTER_TYPE(HairOfferView)

class FantasySaleView : public OfferPageView {  // stands up out of a book
 public:
  Ref<Text> _collectionName;
  Ref<LoadablePicture> _backgroundImage;
  Ref<SceneObject> _rewardViewFour, _timeLimitGO;
  Ref<QzButton> _iapButtonView;
  Ref<TryOnButton> m_DressTryButton;
  COMPONENT(OfferPageView, _collectionName, _backgroundImage, _rewardViewFour, _timeLimitGO, _iapButtonView,
            m_DressTryButton)

 protected:
  Parts GetParts() const override {
    return {*_collectionName, *_backgroundImage, *_rewardViewFour,
            *_timeLimitGO,    *_iapButtonView,   *m_DressTryButton};
  }
};
REGISTER_TYPE(FantasySaleView)
