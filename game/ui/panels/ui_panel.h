// UIPanel: the base of every panel, popup and overlay. docs/panels.md tells how to make one.
//
//   class GreetingPopup : public UIPanel {
//    public:
//     Ref<Text> title;                                   // the template's object "title"
//     void OnShow(const Arguments& args) override {
//       UIPanel::OnShow(args);                           // always call the base first
//       title->SetText(args.Get<std::string>(0));
//     }
//     COMPONENT(UIPanel, title)
//   };
//
// A panel lives from OnInit to OnDispose; a panel that is opened again while it is up gets another OnShow.
// Once closed it is destroyed.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/core/analytics/analytics_place.h"
#include "game/core/basics/arguments.h"
#include "game/ui/panels/ui_back_service.h"
#include "game/ui/panels/ui_layer_manager.h"

class IPanelEffect;
class RectTransform;

ENUM(PopupCloseTriggerType, int, None, JumpToOtherScenes)

class IPanel {
 public:
  virtual ~IPanel() = default;
  virtual void OnInit(const std::string& name) = 0;
  virtual void OnShow(const Arguments& args) = 0;
  virtual void OnHide(std::function<void()> onPlayHideEnd) = 0;
  virtual void OnDispose() = 0;
  virtual void AddUIEventListener() = 0;
  virtual void RemoveUIEventListener() = 0;
};

// How a panel behaves among others, where it differs from the usual.
class UIPanelParameter : public Component {
 public:
  bool autoCloseWhenJumpScene = true;  // closes when the main scene is loaded again
  bool isOpaqueBackground = false;     // nothing behind it can be seen
  COMPONENT(Component, autoCloseWhenJumpScene, isOpaqueBackground)
};

class UIPanel : public Component, public ILayer, public IPanel, public IBackButtonListener {
 public:
  // ---- authored in the template
  std::string _layerName;
  Ref<IPanelEffect> _panelEffect;  // else the one on the panel's object, else none plays
  Ref<UIPanelParameter> panelParameter;
  bool _handleBackEvent = true;
  bool closesOnBack = false;  // else the back key does nothing
  bool m_SoundEnable = true;
  std::string m_SoundPath = "audio/sfx/popUp";
  std::string popupName;  // in analytics; without one nothing is reported
  bool _handleAnalyticsEvent = true;
  // In analytics the place of all that happens while it is open: "wardrobe scene". Empty: as before. It may change.
  std::string sceneLocation;

  // What analytics learn when it closes. The open type is "requiredClick" for what a tap of hers opens, else "auto", unless
  // the template or whoever opens it says more.
  std::string popupResult = "close", popupOpenType, popupLocation = "main scene";
  std::string lacking;  // what it offers because she hasn't enough of it: "gems"

  Event<UIPanel*> OnCloseAction;  // it has finished hiding
  Event<> OnDisposeAction;
  std::function<void()> OnCloseAutoAction;  // comes last; a queue of popups goes on with the next

  // ---- life. Only the panel manager calls these; to close a panel, call ClosePanel.
  void OnInit(const std::string& name) override;
  void AddUIEventListener() override {}
  void OnShow(const Arguments& args) override;
  void OnHide(std::function<void()> onPlayHideEnd) override;
  virtual void HideNoEffect();
  void RemoveUIEventListener() override {}
  void OnDispose() override;

  virtual void ClosePanel();
  void SetResult(std::string result);  // unless she has tried something on: that stays
  bool HandleBackButtonPress() override;

  // A copy of a template below `root`. Null when there is none.
  Ref<SceneObject> LoadSubItem(const std::string& path, SceneObject* root, bool useTransformIsNull = true);

  UIPanelParameter* PanelParameter() const { return panelParameter.Get(); }
  IPanelEffect* PanelEffect() const { return _panelEffect.Get(); }
  const std::string& PanelName() const { return name_; }
  bool isShowEnd() const { return isShowEnd_; }  // it has fully appeared once
  PopupCloseTriggerType CloseTriggerType() const { return closeTriggerType_; }
  void SetCloseTriggerType(PopupCloseTriggerType type) { closeTriggerType_ = type; }
  bool InHide() const { return inHide_; }
  virtual bool ClosesForGood() const { return false; }  // it hides, and nothing brings it back
  bool AutoCloseWhenJumpScene() const { return !panelParameter || panelParameter->autoCloseWhenJumpScene; }

  // ---- for the layers
  SceneObject* PanelObject() const override { return Owner(); }
  Canvas* PanelCanvas() const override { return canvas_.Get(); }
  const std::string& LayerName() const override { return _layerName; }
  const std::vector<Ref<UISortSubLayer>>& SubLayers() const override { return subLayers_; }
  int LayerIndex() const override { return layerIndex_; }
  void SetLayerIndex(int index) override { layerIndex_ = index; }
  bool IsAvailable() const override;

  COMPONENT(Component, _layerName, _panelEffect, panelParameter, _handleBackEvent, closesOnBack,
            m_SoundEnable, m_SoundPath, popupName, _handleAnalyticsEvent, sceneLocation, popupResult,
            popupOpenType, popupLocation)

 protected:
  // The back key. An answer of true takes it: a panel that does nothing with it still keeps it from others.
  virtual bool OnBackButtonPress();
  virtual void InitPanelEffect();
  virtual void OnPlayShowEnd();

 private:
  friend class UIManager;
  void AddSubLayers();
  void ReleaseScene();

  std::string name_;
  Ref<Canvas> canvas_;
  std::vector<Ref<UISortSubLayer>> subLayers_;
  std::optional<AnalyticsPlace> place_;  // while it is open
  int layerIndex_ = 0;
  PopupCloseTriggerType closeTriggerType_ = PopupCloseTriggerType::None;
  bool isShowEnd_ = false;
  bool inHide_ = false;
};

// A panel that is asked something. However it ends, whoever waits for `answer_` goes on. Who asks while it closes gets a
// panel of her own: this one would answer at once, and for somebody else.
//
//   Task<bool> LeavePopup::Ask() {
//     const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<LeavePopup>("ui/LeavePopup");
//     co_return popup && co_await popup->answer_.Task();
//   }
template <class T = bool>
class AnsweredPanel : public UIPanel {
 public:
  bool ClosesForGood() const override { return InHide(); }

 protected:
  void Answer(T answer) {
    answer_.Succeed(std::move(answer));
    ClosePanel();
  }
  void OnDestroyed() override {
    answer_.Succeed(T());
    UIPanel::OnDestroyed();
  }
  TaskSource<T> answer_;
};
