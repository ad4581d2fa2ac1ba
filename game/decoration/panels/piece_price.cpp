#include "game/decoration/panels/piece_price.h"

#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/items/catalogue/prop_id.h"
#include "game/sound/sound_manager.h"
#include "game/ui/widgets/qz_button.h"

std::string NearPictureOf(const DecoItem& item) { return "pictures/near_" + item.row->id; }

const Sprite* CurrencySign(std::string_view currency) { return Sprites::Find(SpriteOfCurrency(currency)); }

void ShowPrice(QzButton& button, const DecoItem& item) {
  const std::optional<Price> price = item.Cost();
  button.Owner()->SetActive(price.has_value());
  if (!price) return;
  button.Owner()->GetInChildren<Text>()->SetText(NumberText(price->count));
  button.Owner()->Find("icon")->Get<Image>()->sprite = CurrencySign(price->currency);
}

Task<bool> BuyPieceOfStudio(DecoItem* item) {
  const std::optional<Price> price = item->Cost();
  if (!price || !co_await NoEnough::Cover({*price})) co_return false;
  StudioVisit* visit = StudioVisit::Current();
  if (!visit || !visit->Fitting().Buy(*item)) co_return false;
  GameEntry::SoundManager().PlaySfx("audio/sfx/points");
  co_return true;
}
