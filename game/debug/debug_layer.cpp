/*
 * Keeps one shared description and at most one open panel, and builds the panel's pages from the
 * description it was given. Create instantiates the panel and sets its config at once, because
 * OnStart reads it to build the tab bar and then the main page. Other pages are built when their
 * tab is first chosen and are merely hidden afterwards, so their rows aren't built again until the
 * panel is reopened. Closing destroys the object, and what must happen at the end hangs on that
 * destruction.
 */
#include "game/debug/debug_layer.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(DebugLayerTabLayer)
REGISTER_TYPE(DebugLayer)

static Ref<DebugLayerConfig> shared;
static Ref<DebugLayer> open;

DebugLayerConfig& DebugLayer::Config() {
  if (!shared) shared = MakeRef<DebugLayerConfig>();
  return *shared;
}
void DebugLayer::ForgetConfig() {
  Close();
  shared = nullptr;
}

// ---- opening and closing

DebugLayer* DebugLayer::Current() { return open.Get(); }

Ref<DebugLayer> DebugLayer::Create() { return Create(&Config()); }

Ref<DebugLayer> DebugLayer::Create(const Ref<DebugLayerConfig>& config) {
  // Also before the panel manager has started: testers choose values for the start itself.
  const UIInspector* root = Scenes::FindComponent<UIInspector>(false);
  // The prefab is chosen only here, so a different prefabName has no effect on a panel that is
  // already open.
  if (!open && root) open = Instantiate<DebugLayer>("debug/" + config->prefabName, root->Owner());
  if (!open) return nullptr;
  // A panel that was open keeps the pages it has built; only tabs not yet visited are filled from
  // the new config.
  open->m_ConfigData = config;
  open->Owner()->Get<Canvas>()->order = config->sortingOrder;
  return open;
}

void DebugLayer::Close() {
  if (open) open->Owner()->Destroy();
  open = nullptr;
}

// The close event is raised here and not in Close, so it also comes when the panel is destroyed in
// some other way.
void DebugLayer::OnDestroyed() {
  UIBackService::RemoveListener(this);
  m_EnterCanvasGroup = nullptr;
  OnCloseAction(this);
}

bool DebugLayer::HandleBackButtonPress() {
  Close();
  return true;
}

void DebugLayer::ChangeAlpha() {
  // Switches between two values: 1 becomes 0.01, and 0.01 becomes 1 again.
  if (m_EnterCanvasGroup) m_EnterCanvasGroup->alpha = m_EnterCanvasGroup->alpha > 0.5f ? 0.01f : 1;
}

// ---- building

void DebugLayer::OnStart() {
  if (!m_ConfigData) return;
  UIBackService::AddListener(this);
  m_ButtonClose->onClick.Add(this, [] { Close(); });
  m_BtnChangeAlpha->onClick.Add<&DebugLayer::ChangeAlpha>(this);
  LoadTabs();
  StartRoutine(LoadMainView());
}

void DebugLayer::LoadTabs() {
  // Without tabs tabButtons stays null, and LoadMainView then leaves the pages at their full
  // height.
  if (m_ConfigData->tabList.empty()) return;
  // Placed beside layerRoot and not inside it, since layerRoot itself is moved down to make room.
  const auto bar = Instantiate<DebugLayerChildLayer>("debug/DebugLayer_Tabs", layerRoot->Owner()->Parent());
  bar->SetLayerName("");
  const auto add = [&](const std::string& name) {
    const auto data = MakeRef<DebugLayerButtonData>();
    data->name = name;
    data->OnButtonClickAction = [this](DebugLayerButton& tab) { ShowTabLayer(tab); };
    DebugLayerButton* tab = bar->AddButton(data);
    // The width follows the label: a text 100 wide gives a tab of 172.
    tab->Owner()->Get<LayoutElement>()->preferredWidth = tab->m_TextButton->PreferredWidth() + 72;
    return tab;
  };
  selectTabButon = add("Main");
  BEButtonExtensions::SetSelect(*selectTabButon->button, true);
  for (const Ref<DebugLayerConfig>& tab : m_ConfigData->tabList) add(tab->name);
  tabButtons = bar->Owner();
  tabButtons->SetSiblingIndex(0);
}

Routine DebugLayer::LoadMainView() {
  if (tabButtons) {
    co_await EndOfFrame();  // the tabs know their height then
    // Tabs 80 high set the top offset to -90, which leaves a gap of 10 below them.
    layerRoot->SetOffsets(layerRoot->OffsetMin(), {0, -10 - tabButtons->Rect()->Height()});
  }
  mainLayer->Init(*m_ConfigData);
}

void DebugLayerTabLayer::Init(const DebugLayerConfig& configData) {
  for (const Ref<DebugLayer2PrefabsData>& row : configData.GetSortList())
    Guarded("debug row " + row->name, [&] { AddItem(*row); });
  m_ScrollRect->SetVerticalPosition(1);
}

SceneObject* DebugLayerTabLayer::AddItem(const DebugLayer2PrefabsData& itemData) {
  // A row without ActiveFunc is shown; one whose function says no isn't instantiated at all.
  if (itemData.ActiveFunc && !itemData.ActiveFunc()) return nullptr;
  const Ref<SceneObject> row = Instantiate("debug/" + itemData.prefabsName, m_ScrollRect->content->Owner());
  if (!row) return nullptr;
  if (DebugLayerChildLayer* layer = row->Get<DebugLayerChildLayer>()) layer->AddAll(itemData);
  // Called after the row's buttons were added, so the action can already find them.
  if (itemData.OnCreateAction) itemData.OnCreateAction(*row);
  return row.Get();
}

// ---- tabs

void DebugLayer::ShowTabLayer(DebugLayerButton& button) {
  if (selectTabButon == &button) return;
  if (selectTabButon) BEButtonExtensions::SetSelect(*selectTabButon->button, false);
  selectTabButon = &button;
  BEButtonExtensions::SetSelect(*button.button, true);
  ShowTabLayer(button.buttonData->name);
}

void DebugLayer::ShowTabLayer(const std::string& name) {
  // currentTabLayer isn't cleared on the way to "Main", so the same page may be hidden twice,
  // which changes nothing.
  if (currentTabLayer) currentTabLayer->Owner()->SetActive(false);
  // "Main" is reserved for the first page: a tab in the list with that name would never get to
  // show its own rows.
  mainLayer->Owner()->SetActive(name == "Main");
  if (name == "Main") return;
  // A reference into the dictionary, so the page made below is stored there and found the next
  // time.
  Ref<DebugLayerTabLayer>& layer = layersDict[name];
  if (!layer) {
    layer = Instantiate(layerPrefab.Get(), layerRoot->Owner());
    layer->Owner()->SetActive(true);
    layer->Init(*m_ConfigData->GetTab(name));
  }
  layer->Owner()->SetActive(true);
  currentTabLayer = layer;
}
