// RoleFigure: bones, and the models on them, each fitted over what lies below it. Whose they are is not its business.
//
//   const auto fitted = co_await RoleFigure::Fit({body, {shirt, skirt}, hair, 0});   // beside the frames
//   figure->Show(*fitted);                                                         // all at once
#pragma once
#include "engine/base/task.h"
#include "engine/space/rig.h"
#include "game/characters/figure/outfit.h"

class Collider;
class Mesh;
class ModelRenderer;
class RoleModel;

struct WornModels {
  std::shared_ptr<const RoleModel> body;
  std::vector<std::shared_ptr<const RoleModel>> clothes;
  std::shared_ptr<const RoleModel> hair;  // may be none
  float full = 0;                         // the shape of the body, up to 1
};

struct FittedModels {
  WornModels from;
  OutfitWishes wishes;
  Outfit outfit;
};

class RoleFigure : public Component {
 public:
  void Build(const RoleModel& body);  // its bones
  Rig* Bones() const;

  static Task<std::shared_ptr<const FittedModels>> Fit(WornModels models);
  void Show(const FittedModels& fitted);

  // What stays whatever she wears, such as her head.
  Ref<ModelRenderer> Add(const RoleModel& model, std::shared_ptr<const Mesh> mesh);
  ModelRenderer* Find(std::string_view id) const;  // the piece that shows this model; null when none does
  std::vector<std::string> Shown() const;          // the ids of body, clothes and hair
  COMPONENT(Component)

 private:
  std::vector<Ref<ModelRenderer>> clothes_;  // the body first
  Ref<ModelRenderer> hair_;
  Ref<Collider> back_;  // hair stays out of it
};
