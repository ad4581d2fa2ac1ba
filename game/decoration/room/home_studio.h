// HomeStudio: the place in the scene where one of her studios stands: her home, and the one that she furnishes. Until the studios are
// hers the room of the first days is there.
#pragma once
#include <memory>

#include "engine/base/dict.h"
#include "game/decoration/room/studio_room.h"

class Texture;

class HomeStudio : public Component {
 public:
  Ref<RoomRenderer> firstRoom;  // that of the first days

  static HomeStudio* Current();                     // null outside the home
  Task<bool> Enter(DecoStudio& studio);             // when it can't be loaded, the one before stays
  Task<> ShowHome();                                // her main studio, once she has any
  Task<std::shared_ptr<const Texture>> Picture(
      DecoStudio& studio);                          // as it is furnished; null: it can't be shown
  void MakeWay();                                   // her keepsake, while an event has its place
  StudioRoom* Room() const { return room_.Get(); }  // null in the first days
  COMPONENT(Component, firstRoom)

 protected:
  void OnCreated() override;
  void OnStart() override;

 private:
  struct Taken {
    std::string pieces;  // that stood there
    std::shared_ptr<const Texture> picture;
  };
  Dict<std::string, Taken> pictures_;  // by studio
  Ref<StudioRoom> room_;
  int entering_ = 0;
};
