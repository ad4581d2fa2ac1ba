/*
 * Finds skeletons, clothes and morphs of the kit by id. The three finders share one linear search
 * and return a pointer into the list itself, so it holds only as long as the configurations live
 * and their lists stay unchanged.
 */
#include "game/role_kit/kit_configurations.h"

#include <algorithm>

#include "engine/assets/asset_kind.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(SkeletonConfiguration)
REGISTER_TYPE(ClothConfiguration)
REGISTER_TYPE(MorphConfiguration)
REGISTER_TYPE(KitConfigurations)
ASSET_KIND(KitConfigurations, LoadRecord<KitConfigurations>)

template <class T>
static const T* Find(const std::vector<T>& all, std::string_view id) {
  const auto found = std::ranges::find(all, id, &T::id);
  return found == all.end() ? nullptr : &*found;
}

const SkeletonConfiguration* KitConfigurations::FindSkeleton(std::string_view id) const {
  return Find(skeletons, id);
}
const ClothConfiguration* KitConfigurations::FindCloth(std::string_view id) const {
  return Find(clothes, id);
}
const MorphConfiguration* KitConfigurations::FindMorph(std::string_view id) const { return Find(morphs, id); }
