// KitClothes: what a role of the test scenes has on. Pieces that cover the same part on the same layer stay apart.
#pragma once
#include "engine/base/task.h"
#include "game/core/waiting/async_result.h"
#include "game/role_kit/kit_configurations.h"

class RoleModel;

ENUM(ModelResultCode, int, OK = 0, ConfigurationFail = 1, NoConfiguration = 2, AssetFail = 3,
     ScheduleRetainFail = 4, ScheduleReleaseFail = 5, MorphFail = 6, SkeletonFail = 7, ClothFail = 8)

struct KitCloth {
  const ClothConfiguration* configuration = nullptr;
  std::shared_ptr<const RoleModel> model;  // none for the skin
  const std::string& Id() const { return configuration->id; }
};
using LoadedClothes = AsyncResult<std::vector<KitCloth>>;

class KitClothes {
 public:
  // All at once. One that fails fails them all, with a line for each that did.
  static Task<LoadedClothes> Load(const KitConfigurations& configurations, std::vector<std::string> ids);

  // One that covers what others cover takes their place when it is `mandatory`, else it stays off. False when none of
  // them is on in the end.
  bool Attach(const std::vector<KitCloth>& clothes, bool mandatory);
  void Detach(const std::vector<std::string>& ids);

  const std::vector<KitCloth>& All() const { return worn_; }
  std::vector<std::string> Ids() const;
  bool Has(std::string_view id) const;

 private:
  std::vector<KitCloth> worn_;
};
