// DebugLayer: the panel for maintainers, over everything else. It shows the description that all areas have
// filled (debug_layer_config.h), or one of its own. It opens by the button that ./play --debug brings up.
#pragma once
#include "engine/base/dict.h"
#include "engine/scene/component.h"
#include "game/debug/debug_layer_child_layer.h"
#include "game/ui/panels/ui_back_service.h"

class CanvasGroup;
class RectTransform;
class ScrollView;

// One page of it.
class DebugLayerTabLayer : public Component {
 public:
  Ref<ScrollView> m_ScrollRect;

  void Init(const DebugLayerConfig& configData);
  SceneObject* AddItem(const DebugLayer2PrefabsData& itemData);  // null when the row doesn't want to show
  COMPONENT(Component, m_ScrollRect)
};

class DebugLayer : public Component, public IBackButtonListener {
 public:
  Ref<Button> m_ButtonClose, m_BtnChangeAlpha;
  Ref<RectTransform> layerRoot;  // the pages, below the tabs
  Ref<DebugLayerTabLayer> mainLayer, layerPrefab;
  Ref<DebugLayerConfig> m_ConfigData;
  Ref<CanvasGroup> m_EnterCanvasGroup;  // the button that opened it; it may be in the way
  Event<DebugLayer*> OnCloseAction;

  static DebugLayerConfig& Config();  // of all areas
  static void ForgetConfig();         // when the game ends

  // There is one panel at most. One that is open only takes the new description for later.
  static Ref<DebugLayer> Create();
  static Ref<DebugLayer> Create(const Ref<DebugLayerConfig>& config);
  static void Close();
  static DebugLayer* Current();

  void ShowTabLayer(DebugLayerButton& button);
  void ShowTabLayer(const std::string& name);  // "Main" or a tab
  void ChangeAlpha();
  bool HandleBackButtonPress() override;
  COMPONENT(Component, m_ButtonClose, m_BtnChangeAlpha, layerRoot, mainLayer, layerPrefab)

 protected:
  void OnStart() override;
  void OnDestroyed() override;

 private:
  void LoadTabs();
  Routine LoadMainView();

  Dict<std::string, Ref<DebugLayerTabLayer>> layersDict;  // built when first shown
  Ref<DebugLayerTabLayer> currentTabLayer;
  Ref<SceneObject> tabButtons;
  Ref<DebugLayerButton> selectTabButon;
};
