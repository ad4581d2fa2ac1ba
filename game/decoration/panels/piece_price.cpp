/*
 * Gives the furniture popups their pictures, price and purchase. The price that ShowPrice puts on
 * the button is also its result, and BuyPieceOfStudio takes such a price to compare with the
 * current one.
 */
#include "game/decoration/panels/piece_price.h"

#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/core/tables/number_text.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/items/flights/fly_targets.h"
#include "game/ui/panels/game_event.h"
#include "game/ui/panels/panel_effect.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/widgets/qz_button.h"

std::string NearPictureOf(const DecoItem& item) { return "pictures/near_" + item.row->id; }

const Sprite* CurrencySign(std::string_view currency) { return Sprites::Find(SpriteOfCurrency(currency)); }

std::optional<Price> ShowPrice(QzButton& button, const DecoItem& item) {
  const std::optional<Price> price = item.Cost();
  button.Owner()->SetActive(price.has_value());
  if (!price) return price;
  button.Owner()->GetInChildren<Text>()->SetText(NumberText(price->count));
  button.Owner()->Find("icon")->Get<Image>()->sprite = CurrencySign(price->currency);
  return price;
}

void ShowPurse(UIPanel& panel, bool forFestival) {
  if (!FlyTargets::Current().bars) return;
  const bool isAbove = panel.PanelEffect()->LiftsCounters();
  // Counters that are lifted above the panel are put back first, then the row is changed, and then
  // they are lifted again.
  if (isAbove) GameEvent::SetCurrencyTopLayer(panel.Owner(), false);
  FlyTargets::Current().bars->ShowRow(forFestival ? std::string(FestivalSale::Current().coin) : std::string());
  if (isAbove) GameEvent::SetCurrencyTopLayer(panel.Owner(), true);
}

static bool IsStill(const std::optional<Price>& shown, const DecoItem& item) {  // a festival may have ended
  const std::optional<Price> now = item.Cost();
  // False as well when either side has no price, which is why shown may be dereferenced after it.
  return now && shown && now->currency == shown->currency && now->count == shown->count;
}

Task<bool> BuyPieceOfStudio(DecoItem* item, std::optional<Price> shown) {
  // Asked twice, because Cover may take a while and the price can change during it.
  if (!IsStill(shown, *item) || !co_await NoEnough::Cover({*shown}) || !IsStill(shown, *item))
    co_return false;
  // Looked up after the wait: if no visit is current by then, nothing is bought.
  StudioVisit* visit = StudioVisit::Current();
  co_return visit && visit->Fitting().Buy(*item);
}
