// UIManager: opens and closes panels by the path of their template.
//
//   GameEntry::GetModule<UIManager>().OpenUI("ui/ConfirmPopup", Arguments(question)).Forget();
//   Ref<ShopPanel> shop = co_await GameEntry::GetModule<UIManager>().OpenUI<ShopPanel>("ui/ShopPanel");
//   GameEntry::GetModule<UIManager>().CloseUI("ui/ShopPanel", [] { ... });
//
// There is one panel of each path: opening it again shows it again. Panels open within the call. An event's panel without a
// template of its own gets the common one that its name ends with: "ui/Maze_ShopPopup" looks like ui/event/ShopPopup.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/task.h"
#include "game/core/log/log_util.h"
#include "game/core/start/framework_module.h"
#include "game/ui/panels/ui_panel.h"

class UIInspector;

class UIManager : public FrameworkModule, public ILogTarget {
 public:
  static constexpr Vector3 DEFAULT_HIDE_UI_POSITION{1000, 1000, 1000};

  Event<> OnPanelCloseAction;  // after a panel has been destroyed

  bool IsBuildIn() const override { return true; }
  int Priority() const override { return 4; }
  void InitModule() override;
  void Init(UIInspector* inspector);

  Task<Ref<UIPanel>> OpenUI(std::string uiName, Arguments args = {});  // none when there is no such panel
  template <class T>
  Task<Ref<T>> OpenUI(std::string uiName, Arguments args = {}) {
    const Ref<UIPanel> panel = co_await OpenUI(std::move(uiName), std::move(args));
    co_return Ref<T>(dynamic_cast<T*>(panel.Get()));
  }
  void OpenUI(UIPanel* panel, const Arguments& args = {});  // one that the caller has made
  static const class Template* LoadObjByName(const std::string& uiName);

  // The callback comes when the panel has gone; at once when there is none. A panel that is opened again
  // while it closes stays, unless it ClosesForGood, and the callback never comes: a flow that waits must also ask
  // whether the panel is there.
  using Callback = std::function<void()>;
  void CloseUI(UIPanel* panel, const Callback& callback = {});
  void CloseUI(std::string_view uiName, const Callback& callback = {}) { CloseUI(GetUI(uiName), callback); }
  void CloseUI(const SceneObject* object, const Callback& callback = {});
  void CloseUIWithoutPlayHide(UIPanel* panel, const Callback& callback = {});
  // With a result that analytics learn of each: "timeout".
  void CloseAllUIByLayer(std::string_view layerName, const std::string& result = {});
  void CloseWhenJumpScene();

  void SetLayer(UIPanel* panel, const std::string& layerName);

  UIPanel* GetUI(std::string_view uiName) const;
  template <class T>
  T* GetUIByType() const {
    T* found = nullptr;
    for (UIPanel* panel : OpenPanels())
      if (T* match = dynamic_cast<T*>(panel)) found = match;
    return found;
  }
  std::vector<UIPanel*> OpenPanels() const;
  std::vector<UIPanel*> GetUIByLayer(std::string_view layerName) const;
  bool ContainsUIByLayer(std::string_view layerName) const { return !GetUIByLayer(layerName).empty(); }
  bool HasPopup() const;

  // Puts the UI before the home scene's camera, for 3D things among its parts.
  void SetUICameraEnable(bool enable);
  UIInspector* UIRoot() const { return uiRoot_.Get(); }
  UILayerManager* layerManager() const { return layerManager_.Get(); }

 private:
  Ref<UIPanel> Load(const std::string& uiName);
  void Register(UIPanel& panel);
  void PlaceInLayer(UIPanel& panel);
  void TearDown(UIPanel& panel, const Callback& callback);

  Ref<UIInspector> uiRoot_;
  Ref<UILayerManager> layerManager_;
  Dict<std::string, Ref<UIPanel>> uis_;  // from their registration until they are torn down
};
