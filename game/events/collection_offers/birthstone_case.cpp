// BirthstoneCase: the case beside her podium, with the jewels of the stone that is on offer.
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/space/room_renderer.h"
#include "game/core/start/game_entry.h"
#include "game/events/collection_offers/birthstone_offer.h"

class BirthstoneCase : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnCreated() override {
    const PickOffer* offer = GameEntry::GetModule<BirthstoneOfferModule>().Current();
    const std::string id = offer ? offer->eventId() : "birthstone_moonstone";
    RoomRenderer& jewels = *Owner()->GetOrAdd<RoomRenderer>();
    jewels.room = "rooms/deco_" + id.substr(id.find('_') + 1);
    jewels.Arrival().Forget();
  }
};
REGISTER_TYPE(BirthstoneCase)
