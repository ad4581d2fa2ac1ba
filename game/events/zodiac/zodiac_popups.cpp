/*
 * Fills the zodiac's popups from its module and its event. One hangs the lens of the current sign
 * on its card as soon as it is created; the other shows coin, goal and progress each time an event
 * is shown to it.
 */
#include "game/events/zodiac/zodiac_popups.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"

REGISTER_TYPE(ZodiacBgTitle)
REGISTER_TYPE(ZodiacProgressPopup)

void ZodiacBgTitle::OnCreated() {
  const ZodiacEventConfig* row = GameEntry::GetModule<ZodiacModule>().Sign();
  // Without a current sign the card stays as it is, with no lens.
  if (!row) return;
  const Ref<SceneObject> lens = Instantiate("parts/ZodiacLens", card.Get());
  lens->Get<Image>()->sprite = Sprites::Find(row->IsSun() ? "zodiac/lens_sun" : "zodiac/lens_moon");
  lens->Find("sign")->Get<Image>()->sprite = Sprites::Find(row->stars);
}

void ZodiacProgressPopup::ShowEvent(IEvent& shown) {
  // A cast to a reference throws for any other kind of event instead of giving null.
  const auto& event = dynamic_cast<ZodiacEvent&>(shown);
  const GamePropManager& items = GameEntry::GetModule<GamePropManager>();
  ShowScene(event.GetScene(EventMoment::Runs));
  LoadIcon(*coin, items.GetItemConfig(event.Config().Coin()));
  // The goal is the reward of the last star, so the event needs at least one.
  LoadIcon(*goalIcon, items.GetItemConfig(event.Stars().back()->reward.rewardId));
  m_TextProgress->SetText(Format("{0}/{1}", event.Data().collectedList.size(), event.Stars().size()));
  m_Bar->amount = event.GetProgress();
}
