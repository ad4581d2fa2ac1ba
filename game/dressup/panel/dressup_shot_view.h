// DressUpShotView: the flash of a camera. In its middle, with everything white, it tells "DressShotEventUI" what was taken:
// then the scene can change unseen.
//
//   GameEntry::GetModule<UIManager>().OpenUI("ui/DressUpShotView", Arguments(DressUpShotType::EnterDress)).Forget();
#pragma once
#include "engine/base/enumeration.h"
#include "game/ui/panels/ui_panel.h"

ENUM(DressUpShotType, int, None = 0, BackHome = 1, EnterDress = 2, CompleteMission = 3)

class DressUpShotView : public UIPanel {
 public:
  Ref<SceneObject> whiteImage;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, whiteImage)

 private:
  void PlayShotAni(DressUpShotType type);
};
