/*
 * Tries make-up on a KitRole. Begin prepares her, collects the cells from the dress table and
 * connects the controls. Switch changes one piece in painted_, and Paint sends either that look or
 * an empty one to her face, so the choice survives while her own face is shown.
 */
#include "game/role_kit/makeup_test.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MakeupTest)

Task<> MakeupTest::Begin() {
  her_ = figure->Add<KitRole>();
  her_->scheduler = std::make_shared<LastExclusiveScheduler>();
  // Its result needs no check: without configurations Prepare fails too, and that is logged below.
  co_await her_->PrepareConfigurations();
  const AsyncResult<> role =
      co_await her_->Prepare("normal", "normal", {"skin", "underwear_001", "HairStyle_TopKnot"});
  if (role.Status != AsyncResultStatus::Succeeded) co_return LogWarning("role result: {0}", role.ToString());
  if (IsDying()) co_return;
  for (const auto& [id, dress] : StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress)
    if (dress.category == PropCategory::Makeup && IsMaterial(dress.clothesType)) cells_.emplace_back(id);
  InitUI();
  shown->onChanged.Add(this, [this](bool) { Paint().Forget(); });
  clear->onClick.Add(this, [this] {
    // Emptied before the refresh, as IsOn answers from it.
    painted_ = {};
    _mLoopListView->RefreshAll();
    Paint().Forget();
  });
}

Task<> MakeupTest::Switch(std::string id) {
  if (IsOn(id))
    painted_.TakeOff(id);
  else
    painted_.PutOn(id);
  // Without notice, since onChanged would start a second Paint beside the one below.
  shown->SetOnWithoutNotice(true);
  co_await Paint();
}

Task<> MakeupTest::Paint() { return her_->PaintFace(shown->isOn ? painted_ : RoleLook()); }
