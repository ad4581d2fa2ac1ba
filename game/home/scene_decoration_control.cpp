#include "game/home/scene_decoration_control.h"

#include "engine/base/dict.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"

REGISTER_TYPE(SceneDecorationControl)

static Dict<std::string, HomeDecorations::Source>& Sources() {
  static Dict<std::string, HomeDecorations::Source> sources;
  return sources;
}

static Ref<SceneDecorationControl>& Current() {
  static Ref<SceneDecorationControl> current;
  return current;
}
SceneDecorationControl* SceneDecorationControl::Instance() { return Current().Get(); }
void SceneDecorationControl::OnCreated() { Current() = this; }

void SceneDecorationControl::Update() {
  DecorationItemData newest{.templatePath = usual};
  for (const auto& [name, source] : Sources())
    if (const std::optional<DecorationItemData> data = source(); data && data->startTime > newest.startTime)
      newest = *data;
  if (newest.templatePath == path_) return;
  path_ = newest.templatePath;
  if (decoration_) decoration_->Destroy();
  decoration_ = path_.empty() ? nullptr : Instantiate(path_, Owner());
  onChanged();
}

// ---- what features say

void HomeDecorations::Register(std::string name, Source source) {
  Sources()[name] = std::move(source);
  Update();
}
void HomeDecorations::Unregister(std::string_view name) {
  Sources().erase(name);
  Update();
}
void HomeDecorations::Update() {
  SceneDecorationControl* const control = SceneDecorationControl::Instance();
  if (control && control->Owner()->IsActive()) control->Update();
}
void HomeDecorations::SetShown(bool isShown) {
  if (SceneDecorationControl* control = SceneDecorationControl::Instance())
    control->Owner()->SetActive(isShown);
}
