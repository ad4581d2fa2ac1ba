/*
 * Hangs a model below a bone for clothes whose settings ask for one. Make returns at once with an
 * empty holder, and the model is loaded into it later, so the extra can be hidden or removed
 * before its model has arrived.
 */
#include "game/characters/extras/attachments.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"
#include "game/characters/role/role.h"
#include "game/characters/role/role_look.h"
#include "game/items/catalogue/prop_item_config_dress.h"

Ref<ClothExtra> Attachments::Make(Role& role, const std::string& clothId) {
  const auto config = std::ranges::find(configs_, clothId, &AttachmentUnderBoneConfiguration::ClothId);
  if (config == configs_.end()) return nullptr;
  SceneObject* bone = role.Bones()->Bone(config->BoneName);
  if (!bone) {
    LogWarning("{0} hangs below the bone {1}, which she doesn't have", config->PrefabPath, config->BoneName);
    return nullptr;
  }
  // Only wings depend on whether she shows such ornaments; without an answer from her they are
  // shown.
  const bool isShown = !config->IsWing || role.ShowsOrnament(FindDress(clothId)->clothesType).value_or(true);
  return MakeRef<AttachmentUnderBone>(*bone, *config, isShown);
}

AttachmentUnderBone::AttachmentUnderBone(SceneObject& bone, const AttachmentUnderBoneConfiguration& config,
                                         bool isShown)
    : isWing(config.IsWing), holder_(SceneObject::Create(config.PrefabPath, &bone)) {
  // Load hands the holder's layer on to the parts of the model, so it is set first.
  holder_->layer = bone.layer;
  SetActive(isShown);
  Load(config.PrefabPath, holder_).Forget();
}

AttachmentUnderBone::~AttachmentUnderBone() {
  if (holder_) holder_->Destroy();
}

void AttachmentUnderBone::SetActive(bool isShown) {
  if (holder_) holder_->SetActive(isShown);
}
