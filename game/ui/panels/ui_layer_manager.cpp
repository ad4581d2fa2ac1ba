/*
 * Turns a layer's place among the roots and a panel's index within that layer into a canvas order
 * and a depth. SetLayer drives this: it parents the panel, picks the next index, registers the
 * panel and then writes both values. The constructor fills layers_ and panels_ with the same
 * names, so a panel whose layer has no root goes below the default one and is listed nowhere.
 */
#include "game/ui/panels/ui_layer_manager.h"

#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/ui/panels/ui_sort_sub_layer.h"

UILayerManager::UILayerManager(const std::vector<Ref<RectTransform>>& layerRoots,
                               Ref<RectTransform> defaultRoot) {
  for (const Ref<RectTransform>& root : layerRoots) {
    if (!root) continue;
    const std::string& name = root->Owner()->name;
    // An empty entry still uses up its number: of {A, null, B}, B gets 2.
    layers_[name] = {static_cast<int>(&root - layerRoots.data()), name, root};
    panels_[name] = {};
  }
  defaultLayer_._layerRoot = std::move(defaultRoot);
}

const Layer& UILayerManager::GetLayerByName(std::string_view name) const {
  const Layer* layer = layers_.Find(name);
  return layer ? *layer : defaultLayer_;
}

void UILayerManager::SetLayer(const Ref<ILayer>& panel) {
  const Layer& layer = GetLayerByName(panel->LayerName());
  SceneObject& object = *panel->PanelObject();
  object.SetParent(layer._layerRoot ? layer._layerRoot->Owner() : nullptr, Reparent::KeepLocal);
  object.SetLocalScale({1, 1, 1});
  object.Rect()->Fill();
  object.SetAsLastSibling();
  // Counts on from the highest index, not from the number of panels, since closing leaves gaps:
  // after 0 and 2 comes 3. It has to be read before the panel itself is registered.
  const int index = GetMaxLayerIndex(panel->LayerName()) + 1;
  RegisterILayer(panel, index);
  SetPosZ(*panel, index);
  SetDepth(*panel, index);
}

void UILayerManager::RegisterILayer(const Ref<ILayer>& panel, int layerIndex) {
  Panels* panels = panels_.Find(panel->LayerName());
  if (!panels || std::ranges::find(*panels, panel) != panels->end()) return;
  panel->SetLayerIndex(layerIndex);
  panels->push_back(panel);
}

void UILayerManager::UnRegisterILayer(const Ref<ILayer>& panel) {
  if (Panels* panels = panel ? panels_.Find(panel->LayerName()) : nullptr) std::erase(*panels, panel);
}

int UILayerManager::GetMaxLayerIndex(std::string_view layerName) const {
  int highest = -1;
  if (const Panels* panels = panels_.Find(layerName))
    for (const Ref<ILayer>& panel : *panels)
      if (panel) highest = std::max(highest, panel->LayerIndex());
  return highest;
}

int UILayerManager::LayerIndex(const Ref<ILayer>& panel) const {
  const Panels* panels = panel ? panels_.Find(panel->LayerName()) : nullptr;
  if (!panels) return -1;
  const auto found = std::ranges::find(*panels, panel);
  return found == panels->end() ? -1 : static_cast<int>(found - panels->begin());
}

void UILayerManager::SetPosZ(ILayer& panel, int layerIndex) const {
  // Index 3 in layer 2 gives 2.3.
  const float depth = layerIndex * 0.1f + GetLayerByName(panel.LayerName())._layerIndex;
  panel.PanelObject()->Rect()->SetAnchoredPosition({0, 0, depth});
}

void UILayerManager::SetDepth(ILayer& panel, int layerIndex) const {
  // Index 3 in layer 2 gives 300 + 2000 = 2300. In the default layer, whose index is -1, the order
  // is -1000 for each panel that SetLayer places, as none is counted there.
  const int order = layerIndex * 100 + GetLayerDepth(panel.LayerName());
  Canvas& canvas = *panel.PanelCanvas();
  canvas.overrideSorting = true;
  canvas.sortingLayer = "Default";
  canvas.order = order;
  for (const Ref<UISortSubLayer>& subLayer : panel.SubLayers())
    if (subLayer) subLayer->SetSortOrder(order);
}

bool UILayerManager::HasPopup(std::string_view layerName) {
  Panels* panels = panels_.Find(layerName);
  if (!panels) return false;
  // Dead panels go first, because the question below calls each one unchecked.
  std::erase_if(*panels, [](const Ref<ILayer>& panel) { return !panel; });
  return std::ranges::any_of(*panels, [](const Ref<ILayer>& panel) { return panel->IsAvailable(); });
}

bool UILayerManager::HasPopup(const std::function<bool(const ILayer&)>& match) const {
  for (const auto& [name, panels] : panels_)
    for (const Ref<ILayer>& panel : panels)
      if (panel && match(*panel)) return true;
  return false;
}
