// HomeStudio: the place in the scene where one of her studios stands: her home, and the one that she furnishes. Until the studios are
// hers the room of the first days is there.
#pragma once
#include "game/decoration/room/studio_room.h"

class HomeStudio : public Component {
 public:
  Ref<RoomRenderer> firstRoom;  // that of the first days

  static HomeStudio* Current();                     // null outside the home
  Task<bool> Enter(DecoStudio& studio);             // when it can't be loaded, the one before stays
  Task<> ShowHome();                                // her main studio, once she has any
  void MakeWay();                                   // her keepsake, while an event has its place
  StudioRoom* Room() const { return room_.Get(); }  // null in the first days
  COMPONENT(Component, firstRoom)

 protected:
  void OnCreated() override;
  void OnStart() override;

 private:
  Ref<StudioRoom> room_;
  int entering_ = 0;
};
