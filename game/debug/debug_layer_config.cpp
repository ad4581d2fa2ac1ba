#include "game/debug/debug_layer_config.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "game/debug/debug_layer_child_layer.h"
#include "game/debug/debug_layer_fields.h"

// ---- rows

void DebugLayer2PrefabsData::AddButton(std::string label, std::function<void()> onClick) {
  buttonList.push_back(MakeRef<DebugLayerButtonData>(std::move(label), std::move(onClick)));
}
void DebugLayer2PrefabsData::AddButton(const std::vector<Ref<IDebugLayerButtonDataBase>>& array) {
  buttonList.insert(buttonList.end(), array.begin(), array.end());
}
void DebugLayer2PrefabsData::AddButtons(std::vector<std::pair<std::string, std::function<void()>>> buttons) {
  for (auto& [label, onClick] : buttons) AddButton(std::move(label), std::move(onClick));
}
void DebugLayer2PrefabsData::AddToggle(const std::vector<Ref<DebugLayerToggleData>>& toggleDatas) {
  buttonList.insert(buttonList.end(), toggleDatas.begin(), toggleDatas.end());
}

void DebugLayer2PrefabsData::SetSelectToggle(DebugLayerToggle* toggleButton) {
  if (!toggleButton || !toggleButton->IsOn()) return;
  const Ref<DebugLayerToggle> last = std::exchange(selectToggleButton, toggleButton);
  if (last && last != selectToggleButton) last->SetIsOn(false);
}

// ---- pages

DebugLayerConfig* DebugLayerConfig::GetTabData(std::string_view tab) const {
  const auto found = std::ranges::find(
      tabList, tab, [](const Ref<DebugLayerConfig>& page) { return std::string_view(page->name); });
  return found == tabList.end() ? nullptr : found->Get();
}

DebugLayerConfig* DebugLayerConfig::GetTab(std::string_view tab) {
  if (DebugLayerConfig* page = GetTabData(tab)) return page;
  tabList.push_back(MakeRef<DebugLayerConfig>());
  tabList.back()->name = tab;
  return tabList.back().Get();
}

void DebugLayerConfig::Add(const Ref<DebugLayer2PrefabsData>& prefabsData) {
  if (prefabsData) prefabsList.push_back(prefabsData);
}

DebugLayer2PrefabsData* DebugLayerConfig::Add(std::string title, std::string prefab) {
  const auto row = MakeRef<DebugLayer2PrefabsData>();
  row->name = std::move(title);
  row->prefabsName = std::move(prefab);
  Add(row);
  return row.Get();
}

DebugLayer2PrefabsData* DebugLayerConfig::AddDefaultPrefabs(
    std::string title, std::function<void(DebugLayerChildLayer&)> onCreated) {
  DebugLayer2PrefabsData* row = Add(std::move(title), DebugLayerChildLayer::DefaultPrefabsName);
  if (onCreated)
    row->OnCreateAction = [onCreated](SceneObject& object) {
      onCreated(*object.Get<DebugLayerChildLayer>());
    };
  return row;
}

void DebugLayerConfig::AddSlider(const Ref<DebugLayerSliderData>& sliderData) {
  if (!sliderData) return;
  sliderData->prefabsName = "DebugLayer_Slider";
  sliderData->OnCreateAction = [data = sliderData.Get()](SceneObject& row) {
    row.Get<DebugLayerSlider>()->SliderData = data;
  };
  Add(sliderData);
}

void DebugLayerConfig::AddInputField(const Ref<DebugLayerInputFieldData>& inputFieldData) {
  if (!inputFieldData) return;
  inputFieldData->prefabsName = "DebugLayer_InputField";
  inputFieldData->OnCreateAction = [data = inputFieldData.Get()](SceneObject& row) {
    row.Get<DebugLayerInputField>()->InputFieldData = data;
  };
  Add(inputFieldData);
}

std::vector<Ref<DebugLayer2PrefabsData>> DebugLayerConfig::GetSortList() const {
  std::vector<Ref<DebugLayer2PrefabsData>> rows = prefabsList;
  std::ranges::stable_sort(rows, std::greater(),
                           [](const Ref<DebugLayer2PrefabsData>& row) { return row->order; });
  return rows;
}
