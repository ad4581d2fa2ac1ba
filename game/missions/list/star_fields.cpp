/*
 * Fills the three star fields of a mission with the score each star takes and the rewards it
 * gives. ShowStarFields matches star 1 to child 0 and so on, so the parent needs at least three
 * children in that order. Fields can be filled again for another mission, as every part is set
 * anew.
 */
#include "game/missions/list/star_fields.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/count_text.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/missions/client_mission.h"
#include "game/ui/widgets/star_row.h"

static void ShowStar(SceneObject* field, const ClientMission& mission, int star) {
  // A mission with at most 2 stars hides the third field, and nothing more is filled in there.
  const bool exists = star <= mission.Config().MostStars();
  field->SetActive(exists);
  if (!exists) return;
  StarRow* stars = field->GetInChildren<StarRow>();
  stars->SetCount(star);
  // For star 2 the children 0 and 1 are on and child 2 is off.
  for (int i = 0; i < 3; ++i) stars->Owner()->Children()[std::size_t(i)]->SetActive(i < star);
  field->Find("score")->Get<Text>()->SetText(NumberText(mission.Config().ScoreOf(star)));
  const bool isReached = mission.Data().star >= star;
  field->Find("done")->SetActive(isReached);
  SceneObject* cells = field->Find("cells");
  cells->Get<CanvasGroup>()->alpha = isReached ? 0.5f : 1;
  // Cells are added when too few but not removed: with three cells and two rewards the third is
  // hidden below.
  const std::vector<RewardConfig>& given = mission.Rewards().OfStar(star);
  while (cells->Children().size() < given.size()) Instantiate("parts/StarReward", cells);
  for (std::size_t i = 0; i < cells->Children().size(); ++i) {
    const Ref<SceneObject>& cell = cells->Children()[i];
    cell->SetActive(i < given.size());
    if (i >= given.size()) continue;
    const IPropItemConfig* item = GameEntry::GetModule<GameConfigManager>().GetItemConfig(given[i].rewardId);
    const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(item);
    cell->Find("piece")->SetActive(dress != nullptr);
    if (dress) ShowRarity(*cell->Find("piece"), dress->rarity);
    // Both cases are written out, since a cell may have held the other kind of reward before.
    cell->Find("icon")->Rect()->anchoredPosition.y = dress ? -14 : 0;
    cell->Find("count")->SetActive(!dress);
    LoadIcon(*cell->GetInChildren<LoadableImage>(), item);
    // The item is checked for null, and its count is then written as for the category None.
    cell->Find("count")->Get<Text>()->SetText(
        CountText(item ? item->GetCategory() : PropCategory::None, mission.CountOf(given[i], star)));
  }
}

void ShowStarFields(const SceneObject& fields, const ClientMission& mission) {
  for (int star = 1; star <= 3; ++star)
    ShowStar(fields.Children()[std::size_t(star - 1)].Get(), mission, star);
}
