// Attachments: models that hang below one of her bones while she wears a piece, such as wings.
#pragma once
#include "game/characters/extras/cloth_extras.h"
#include "game/characters/figure/extra_configs.h"

class Attachments : public ClothExtras {
 public:
  explicit Attachments(std::vector<AttachmentUnderBoneConfiguration> configs)
      : configs_(std::move(configs)) {}

 protected:
  Ref<ClothExtra> Make(Role& role, const std::string& clothId) override;

 private:
  std::vector<AttachmentUnderBoneConfiguration> configs_;
};

class AttachmentUnderBone : public ClothExtra {
 public:
  AttachmentUnderBone(SceneObject& bone, const AttachmentUnderBoneConfiguration& config, bool isShown);
  ~AttachmentUnderBone() override;
  const bool isWing;
  void SetActive(bool isShown);  // also before its model is there

 private:
  Ref<SceneObject> holder_;
};
