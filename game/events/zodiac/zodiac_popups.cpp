#include "game/events/zodiac/zodiac_popups.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/game_reward.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/reward_module.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(ZodiacBgTitle)
REGISTER_TYPE(ZodiacPreviewPopup)
REGISTER_TYPE(ZodiacProgressPopup)

void ZodiacBgTitle::OnCreated() {
  const ZodiacEventConfig* row = GameEntry::GetModule<ZodiacModule>().Sign();
  if (!row) return;
  place->Show(row->place);
  if (lens) lens->sprite = Sprites::Find(row->IsSun() ? "zodiac/lens_sun" : "zodiac/lens_moon");
  if (sign) sign->sprite = Sprites::Find(row->stars);
  if (coin) LoadIcon(*coin, GameEntry::GetModule<GamePropManager>().GetItemConfig(row->Coin()));
  if (ends) ends->Show(row->ends);
}

// Her clothes first, then what is counted, each once.
void ZodiacPreviewPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<ZodiacEvent&>(shown);
  person->Show(event.Config().guest);
  info->SetText(event.GetStory());
  std::vector<RewardConfig> presents;
  for (const ZodiacRewardConfig* star : event.Stars()) presents.insert(presents.begin(), star->reward);
  presents = MergeReward(presents);
  const auto dressOf = [](const RewardConfig& present) {
    return GameEntry::GetModule<GamePropManager>().GetDressConfigById(present.rewardId);
  };
  std::ranges::stable_partition(presents, dressOf);
  for (const RewardConfig& present : presents)
    Instantiate<GameRewardItemView>("parts/RewardCell", items.Get())
        ->InitUI(GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Default, present));
}

void ZodiacProgressPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<ZodiacEvent&>(shown);
  person->Show(event.Config().waits);
  LoadIcon(*goalIcon,
           GameEntry::GetModule<GamePropManager>().GetItemConfig(event.Stars().back()->reward.rewardId));
  m_TextProgress->SetText(Format("{0}/{1}", event.Data().collectedList.size(), event.Stars().size()));
  m_Bar->amount = event.GetProgress();
}
