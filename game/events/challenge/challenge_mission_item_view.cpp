// ChallengeMissionItemView: today's Look of the Day above the clients' missions, for a list that wants it there. It is the card
// of the events' page, and leads to that.
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/event_item_view_ootd.h"
#include "game/missions/list/mission_guest.h"

class ChallengeMissionItemView : public MissionGuestRow {
 public:
  Ref<EventItemView_OOTD> card;

  void Show() override {
    ChallengeMission* day = GameEntry::GetModule<ChallengeManager>().Current();
    card->Owner()->SetActive(day);
    if (day) card->ShowUI(*day);
  }
  COMPONENT(MissionGuestRow, card)
};
REGISTER_TYPE(ChallengeMissionItemView)
