#include "game/missions/level/level_row.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(LevelRow)

bool LevelRow::showsIds = false;

constexpr Vector2 plainCard{292, 244}, waitingCard{316, 372};

void LevelRow::Show(int level, const std::shared_ptr<const Texture>& portrait) {
  const StylistXpControl& stylist = GameEntry::StylistXpControl();
  const RewardConfig* given = StylistLevels::RewardOf(level);
  const bool isReached = level <= stylist.Level(), isHers = level == stylist.Level(),
             isWaiting = isReached && given && !stylist.RewardClaimed(level);
  name->SetText(given && showsIds ? given->rewardId
                                  : GameMultilingualModule::GetLocalizationText("txt_Level_Name", level));
  xp->SetText(NumberText(StylistLevels::XpOf(level)));
  number->SetActive(!isHers);
  reached->SetActive(isReached);
  button->SetActive(!isReached);
  buttonDone->SetActive(isReached);
  herself->SetActive(isHers);
  head->texture = portrait;
  points->SetText(NumberText(stylist.GetXP()) + " " +
                  GameMultilingualModule::GetLocalizationText("txt_Level_Points"));

  card->SetActive(given != nullptr);
  string->SetActive(given != nullptr);
  const bool canClaim = level == stylist.WaitingLevel();
  card->Rect()->sizeDelta = canClaim ? waitingCard : plainCard;
  waiting->SetActive(isWaiting);
  taken->SetActive(isReached && !isWaiting);
  locked->SetActive(!isReached);
  later->SetActive(level > stylist.Level() + 1 || (isReached && !isWaiting));
  next->SetActive(level == stylist.Level() + 1);
  content->Get<CanvasGroup>()->alpha = isWaiting || next->IsActiveSelf() ? 1 : 0.75f;
  claim->Owner()->SetActive(canClaim);
  if (given) LoadIcon(*reward, GameEntry::ConfigManager().GetItemConfig(given->rewardId));
}
