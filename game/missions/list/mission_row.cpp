/*
 * Fills one row of the list from a mission. The tall and the small form share this Show, so the
 * parts that one of them lacks may be null and are checked before use.
 */
#include "game/missions/list/mission_row.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/missions/client_mission.h"
#include "game/missions/list/mission_badges.h"
#include "game/missions/list/mission_person.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(MissionRow)

void MissionRow::Show(const ClientMission& mission) {
  title->SetText(mission.Name());
  place->Show("pictures/" + mission.Config().backgroundImage);
  ShowPerson(*person, mission);
  if (badges) ShowBadges(*badges, mission);
  if (stars) stars->Owner()->SetActive(!mission.Config().ignoreStar);
  if (stars) stars->SetCount(mission.Data().star);
  if (done) done->SetActive(mission.IsDone());
  if (!prizeCell) return;
  const PropItemConfig_Dress* dress = mission.RewardDress();
  // Set either way, because the view may have shown another mission before: without a dress the
  // cell of that one must go.
  prizeCell->SetActive(dress != nullptr);
  if (!dress) return;
  ShowRarity(*prizeCell, dress->rarity);
  LoadIcon(*prize, dress);
}
