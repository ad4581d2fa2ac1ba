#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/window.h"
#include "engine/scene/operation.h"
#include "engine/scene/template.h"
#include "engine/space/model_renderer.h"
#include "engine/ui/text.h"
#include "game/debug/people/overlays.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GameDebugBodyHide)
OPERATIONS(GameDebugBodyHide, SwitchClothDisplay, CopyToClipboard, Close)

struct BodyPart {  // of her skin, with what hides it
  ModelRenderer* model;
  std::size_t place;
  std::string name;
  bool IsShown() const { return model->Materials()[place]->isVisible; }
  void Show(bool isShown) const { model->OwnMaterial(place)->isVisible = isShown; }
};

static std::vector<ModelRenderer*> ModelsOf(const Role& role, bool areClothes) {
  std::vector<ModelRenderer*> models = role.Owner()->GetAllInChildren<ModelRenderer>();
  std::erase_if(models, [areClothes](const ModelRenderer* model) {
    return (FindDress(model->Owner()->name) != nullptr) != areClothes;
  });
  return models;
}

static std::vector<BodyPart> BodyParts() {
  std::vector<BodyPart> body;
  const Role* client = ClientOnStage();
  if (!client) return body;
  for (ModelRenderer* model : ModelsOf(*client, false)) {
    if (!model->ShownMesh()) continue;
    const std::vector<Mesh::Part>& parts = model->ShownMesh()->Parts();
    for (std::size_t i = 0; i < std::min(parts.size(), model->Materials().size()); ++i)
      body.push_back({model, i, parts[i].name.empty() ? model->Owner()->name : parts[i].name});
  }
  return body;
}

void GameDebugBodyHide::OnCreated() {
  Role* client = ClientOnStage();
  if (!client) return;
  worn_ = client->Look().Ids();
  client->onChanged.Add<&GameDebugBodyHide::Reset>(this);
  Reset();
}

// She has changed, and with her clothes the parts of her body that show.
void GameDebugBodyHide::Reset() {
  const Role* client = ClientOnStage();
  if (!client) return;
  for (const std::string& id : client->Look().Ids())
    if (std::ranges::find(worn_, id) == worn_.end()) lastCloth_ = id;
  worn_ = client->Look().Ids();
  showsCloth_ = true;
  const std::vector<BodyPart> body = BodyParts();
  while (parts->Children().size() < body.size()) {
    const std::size_t place = parts->Children().size();
    const Ref<QzButton> button = Instantiate(part.Get(), parts.Get());
    button->onClick.Add(this, [this, place] {
      const std::vector<BodyPart> now = BodyParts();
      if (place < now.size()) now[place].Show(!now[place].IsShown());
      UpdateButtons();
    });
  }
  UpdateButtons();
}

void GameDebugBodyHide::UpdateButtons() {
  const std::vector<BodyPart> body = BodyParts();
  for (std::size_t i = 0; i < parts->Children().size(); ++i) {
    SceneObject& button = *parts->Children()[i];
    button.SetActive(i < body.size());
    if (i >= body.size()) continue;
    Text& label = *button.GetInChildren<Text>();
    label.SetText(body[i].name);
    label.color = body[i].IsShown() ? enableColor : disableColor;
  }
}

void GameDebugBodyHide::SwitchClothDisplay() {
  const Role* client = ClientOnStage();
  if (!client) return;
  showsCloth_ = !showsCloth_;
  for (ModelRenderer* model : ModelsOf(*client, true)) model->SetEnabled(showsCloth_);
}

void GameDebugBodyHide::CopyToClipboard() {
  std::string text = lastCloth_ + "\t\t";
  for (const BodyPart& piece : BodyParts())
    if (!piece.IsShown()) text += piece.name + "\t";
  Window::SetClipboardText(text);
}
