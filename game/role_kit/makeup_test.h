// MakeupTest: all make-up on one face, which can be seen with and without it.
#pragma once
#include "game/characters/role/role_look.h"
#include "game/role_kit/kit_role.h"
#include "game/role_kit/test_cells.h"

class QzButton;
class Toggle;

class MakeupTest : public TestCells {
 public:
  Ref<SceneObject> figure;
  Ref<Toggle> shown;  // off: her own face
  Ref<QzButton> clear;
  COMPONENT(ILoopListControl, figure, shown, clear)

 protected:
  void OnStart() override { Begin().Forget(); }
  bool IsOn(const std::string& id) const override { return painted_.Has(id); }
  Task<> Switch(std::string id) override;

 private:
  Task<> Begin();
  Task<> Paint();

  Ref<KitRole> her_;
  RoleLook painted_;
};
