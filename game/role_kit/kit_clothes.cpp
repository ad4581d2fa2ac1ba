/*
 * Loads clothes and keeps the list of those that are worn. Load only makes KitCloth values;
 * nothing is on until they go through Attach, which settles conflicts by the cover masks. A
 * KitCloth points into the configurations it was loaded from, so these must outlive it.
 */
#include "game/role_kit/kit_clothes.h"

#include <algorithm>

#include "game/characters/role/role_model.h"

static Task<AsyncResult<KitCloth>> LoadOne(const KitConfigurations& configurations, std::string id) {
  const ClothConfiguration* configuration = configurations.FindCloth(id);
  if (!configuration)
    co_return AsyncResult<KitCloth>().DoFail(int(ModelResultCode::NoConfiguration),
                                             Format("cloth [{0}]: no configuration", id));
  KitCloth cloth{configuration, {}};
  // No asset is no error: such a piece succeeds with a null model.
  if (!configuration->asset.empty()) {
    cloth.model = co_await RoleModel::Load(configuration->asset);
    if (!cloth.model)
      co_return AsyncResult<KitCloth>().DoFail(int(ModelResultCode::AssetFail),
                                               Format("cloth [{0}]: load asset failed", id));
  }
  co_return AsyncResult<KitCloth>().DoSucceed(cloth);
}

Task<LoadedClothes> KitClothes::Load(const KitConfigurations& configurations, std::vector<std::string> ids) {
  std::vector<Task<AsyncResult<KitCloth>>> loads;
  for (const std::string& id : ids) loads.push_back(LoadOne(configurations, id));
  std::vector<KitCloth> clothes;
  std::string errors;
  // Awaited in the order of the ids, so the clothes keep that order, on which the outcome of
  // conflicts in Attach depends.
  for (const auto& load : loads) {
    const AsyncResult<KitCloth> loaded = co_await load;
    if (loaded.Status == AsyncResultStatus::Succeeded)
      clothes.push_back(loaded.Content);
    else
      errors += Format("[{0}] {1}\n", loaded.Code, loaded.Error);
  }
  if (!errors.empty()) co_return LoadedClothes().DoFail(int(ModelResultCode::AssetFail), errors);
  co_return LoadedClothes().DoSucceed(std::move(clothes));
}

bool KitClothes::Attach(const std::vector<KitCloth>& clothes, bool mandatory) {
  bool isAnyOn = false;
  for (const KitCloth& cloth : clothes) {
    const auto isInTheWay = [&](const KitCloth& worn) {
      return AreInConflict(worn.configuration->coverMasks, cloth.configuration->coverMasks);
    };
    // A piece that is already on counts as attached and keeps its place.
    if (!Has(cloth.Id())) {
      // Earlier pieces of the same call are in worn_ too: of two optional ones in conflict the
      // first stays, of two mandatory ones the last.
      if (!mandatory && std::ranges::any_of(worn_, isInTheWay)) continue;
      std::erase_if(worn_, isInTheWay);
      worn_.push_back(cloth);
    }
    isAnyOn = true;
  }
  return isAnyOn;
}

void KitClothes::Detach(const std::vector<std::string>& ids) {
  std::erase_if(worn_, [&](const KitCloth& worn) { return std::ranges::find(ids, worn.Id()) != ids.end(); });
}

std::vector<std::string> KitClothes::Ids() const {
  std::vector<std::string> ids;
  for (const KitCloth& cloth : worn_) ids.push_back(cloth.Id());
  return ids;
}

bool KitClothes::Has(std::string_view id) const {
  return std::ranges::any_of(worn_, [&](const KitCloth& cloth) { return cloth.Id() == id; });
}
