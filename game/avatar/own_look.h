// OwnLook: the player changes her own look. From a certain level on a tap on herself, at home, leads to the dress-up. A
// copy of her is dressed there: until the player saves it, nothing has changed.
#pragma once
#include "engine/base/task.h"
#include "game/characters/role/role.h"
#include "game/common/look_invitation.h"

class OwnLook : public Component {  // of the scene "Main"
 public:
  bool isAlwaysOpen = false;  // for debugging: whatever the level

  bool IsOpen() const;
  Task<> Change();  // ends when she is back home
  COMPONENT(Component, isAlwaysOpen)

 protected:
  void OnCreated() override;

 private:
  friend LookInvitation;
  void AnswerTaps();
  Task<bool> Dress(Ref<Role> copy);  // false: the player has left her as she was

  int clientsUntilInvitation_ = 0;
  bool wasUsed_ = false;  // since the start of the game
};
