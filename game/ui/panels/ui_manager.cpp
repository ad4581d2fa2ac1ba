/*
 * Keeps the open panels in uis_ by name and leads them through their life. Opening shows a
 * registered panel again, or copies its template, initialises the copy, registers it, places it in
 * its layer and only then calls OnShow. Closing lets the panel hide and tears it down when the
 * hide reports its end, or at once if no effect is wanted. Init has to come first: without a layer
 * manager no panel is loaded.
 */
#include "game/ui/panels/ui_manager.h"

#include <algorithm>
#include <cctype>

#include "engine/loop/drive.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/home_scene.h"
#include "game/ui/panels/ui_inspector.h"

GAME_MODULE(UIManager)

static Task<> OpenByScript(const std::vector<std::string>& words) {
  // A path such as "scenes/Main" loads the scene "Main"; anything else is opened as a panel. What
  // can't be found ends the command with an exception.
  const std::string path = words.at(1);
  const bool isScene = path.starts_with("scenes/");
  const bool exists = isScene ? Template::Load(path) != nullptr
                              : static_cast<bool>(co_await GameEntry::GetModule<UIManager>().OpenUI(path));
  if (!exists) throw std::runtime_error("there is no such panel");
  if (isScene) Scenes::Load(path.substr(path.find('/') + 1));
  co_await Frames(2);
}

void UIManager::InitModule() {
  UIInspector* inspector = Scenes::FindComponent<UIInspector>(true);
  if (!inspector)
    return LogUtil::LogError(this, "InitModule", "the scene has no UI root, so no panel can open");
  Init(inspector);
  Drive::AddCommand("open", OpenByScript);
}

// Panels of an earlier root are forgotten here, not closed.
void UIManager::Init(UIInspector* inspector) {
  uiRoot_ = inspector;
  layerManager_ = MakeRef<UILayerManager>(inspector->_layers, inspector->_defaultLayers);
  uis_.clear();
}

// ---- opening

Task<Ref<UIPanel>> UIManager::OpenUI(std::string uiName, Arguments args) {
  Ref<UIPanel> panel = GetUI(uiName);
  // A panel that is still hiding is registered too. Usually it is just shown again; one that
  // ClosesForGood is left to finish, and a new panel takes over its name.
  if (!panel || panel->ClosesForGood()) {
    panel = Load(uiName);
    if (!panel) co_return nullptr;
    Register(*panel);
  }
  panel->OnShow(args);
  co_return panel;
}

void UIManager::OpenUI(UIPanel* panel, const Arguments& args) {
  if (!panel || !layerManager_) return;
  // The object's name is the key here, not a template path, so GetUI and CloseUI find the panel
  // under that name.
  panel->OnInit(panel->Owner()->name);
  panel->AddUIEventListener();
  Register(*panel);
  panel->OnShow(args);
}

static std::string NameOf(const std::string& path) { return path.substr(path.rfind('/') + 1); }

const Template* UIManager::LoadObjByName(const std::string& uiName) {
  const Template* found = Template::Load(uiName);
  // Shortens the name from the front and tries the rest at each capital letter, the longest first:
  // "ui/Maze_ShopPopup" tries Maze_ShopPopup, then ShopPopup.
  for (std::string name = NameOf(uiName); !found && !name.empty(); name.erase(0, 1))
    if (std::isupper(static_cast<unsigned char>(name[0]))) found = Template::Load("ui/event/" + name);
  return found;
}

Ref<UIPanel> UIManager::Load(const std::string& uiName) {
  if (!layerManager_) return nullptr;
  GlobalEvent::DispatchEvent("LoadUIStart");
  Ref<UIPanel> panel;
  const Template* description = LoadObjByName(uiName);
  if (description && !description->Roots().empty()) {
    const RectTransform* root = layerManager_->DefaultTransform();
    const Ref<SceneObject> object =
        Instantiate(description->Roots().front().Get(), root ? root->Owner() : nullptr);
    panel = object->Get<UIPanel>();
    if (panel) {
      // A copy of a common template is named after the panel that was asked for.
      if (description->path != uiName) object->name = NameOf(uiName);
      panel->OnInit(uiName);
      panel->AddUIEventListener();
    } else {
      object->SetActive(false);
      object->Destroy();
    }
  }
  GlobalEvent::DispatchEvent("LoadUIEnd");
  if (!panel) LogUtil::LogWarning(this, "OpenUI", Format("there is no panel {0}", uiName));
  return panel;
}

void UIManager::Register(UIPanel& panel) {
  uis_[panel.PanelName()] = &panel;
  PlaceInLayer(panel);
}

void UIManager::PlaceInLayer(UIPanel& panel) {
  layerManager_->SetLayer(&panel);
  panel.Owner()->SetLocalScale({1, 1, 1});
}

void UIManager::SetLayer(UIPanel* panel, const std::string& layerName) {
  if (!panel || !layerManager_) return;
  panel->_layerName = layerName;
  PlaceInLayer(*panel);
}

// ---- closing

void UIManager::CloseUI(const SceneObject* object, const Callback& callback) {
  CloseUI(object ? object->Get<UIPanel>() : nullptr, callback);
}

// A panel that has been closed is still there until the frame ends.
static bool IsGone(const UIPanel* panel) { return !panel || panel->IsDying(); }

void UIManager::CloseUI(UIPanel* panel, const Callback& callback) {
  if (IsGone(panel)) {
    if (callback) callback();
    return;
  }
  // The first close wins: while the panel hides, another one returns without calling its callback.
  // OnShow clears the flag.
  if (panel->inHide_) return;
  panel->inHide_ = true;
  panel->OnHide([this, panel, callback] { TearDown(*panel, callback); });
}

void UIManager::CloseUIWithoutPlayHide(UIPanel* panel, const Callback& callback) {
  if (IsGone(panel)) {
    if (callback) callback();
    return;
  }
  panel->HideNoEffect();
  TearDown(*panel, callback);
}

// The name is freed before OnPanelCloseAction and the callback run, so either can open the same
// path and get a new panel. The old one is moved far away and shrunk to nothing because its object
// lasts until the frame ends. It leaves its layer while it is still whole, as that needs its layer
// name.
void UIManager::TearDown(UIPanel& panel, const Callback& callback) {
  if (GetUI(panel.PanelName()) == &panel) uis_.erase(panel.PanelName());  // else the next one is here already
  panel.Owner()->SetLocalPosition(DEFAULT_HIDE_UI_POSITION);
  panel.Owner()->SetLocalScale({0, 0, 0});
  if (layerManager_) layerManager_->UnSetLayer(&panel);
  panel.RemoveUIEventListener();
  panel.OnDispose();
  panel.Owner()->Destroy();
  OnPanelCloseAction();
  if (callback) callback();
}

void UIManager::CloseAllUIByLayer(std::string_view layerName, const std::string& result) {
  // The list is a copy, so a close may erase from uis_ during the loop. The result is set before
  // closing, since analytics are sent when the hide begins, and it is written directly, so it
  // replaces even one that SetResult would keep.
  for (UIPanel* panel : GetUIByLayer(layerName)) {
    if (!result.empty()) panel->popupResult = result;
    CloseUI(panel);
  }
}

void UIManager::CloseWhenJumpScene() {
  for (UIPanel* panel : OpenPanels())
    if (panel->AutoCloseWhenJumpScene()) CloseUI(panel);
}

// ---- questions

UIPanel* UIManager::GetUI(std::string_view uiName) const {
  const Ref<UIPanel>* panel = uis_.Find(uiName);
  return panel ? panel->Get() : nullptr;
}

std::vector<UIPanel*> UIManager::OpenPanels() const {
  std::vector<UIPanel*> panels;
  for (const auto& [name, panel] : uis_)
    if (panel) panels.push_back(panel.Get());
  return panels;
}

std::vector<UIPanel*> UIManager::GetUIByLayer(std::string_view layerName) const {
  std::vector<UIPanel*> panels = OpenPanels();
  std::erase_if(panels, [&](const UIPanel* panel) { return panel->LayerName() != layerName; });
  return panels;
}

bool UIManager::HasPopup() const {
  // A panel that is already hiding doesn't count, as IsAvailable is false for it.
  return uiRoot_ && std::ranges::any_of(uiRoot_->_popupLayers, [&](const Ref<RectTransform>& layer) {
           return layer && layerManager_->HasPopup(layer->Owner()->name);
         });
}

void UIManager::SetUICameraEnable(bool enable) {
  Camera* scene = HomeScene::Current().camera.Get();
  Camera* ui = uiRoot_ ? uiRoot_->_uiCamera.Get() : nullptr;
  Canvas* canvas = uiRoot_ ? uiRoot_->_uiCanvas.Get() : nullptr;
  if (!scene || !ui || !canvas) return;
  // Whether the UI camera is in the scene camera's stack serves as the state, so asking twice for
  // the same changes nothing and the camera isn't pushed a second time.
  const bool isJoined = std::ranges::find(scene->stack, Ref<Camera>(ui)) != scene->stack.end();
  if (isJoined == enable) return;
  if (enable)
    scene->stack.push_back(ui);
  else
    std::erase(scene->stack, Ref<Camera>(ui));
  ui->Owner()->SetActive(enable);
  canvas->mode = enable ? CanvasMode::Camera : CanvasMode::Overlay;
  canvas->camera = enable ? ui : nullptr;
}
