/*
 * Carries a panel through showing and hiding around its effect. OnInit collects the canvas, sub
 * layers and effect that the later steps rely on; OnShow takes the back key and parts of the home
 * scene, and ReleaseScene gives them back on both ways of hiding. The panel doesn't destroy
 * itself: ClosePanel goes to UIManager, which calls OnHide and tears the panel down from its
 * callback.
 */
#include "game/ui/panels/ui_panel.h"

#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/scene/operation.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/particle_emitter.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/analytics_popup.h"
#include "game/ui/panels/game_event.h"
#include "game/ui/panels/panel_effect.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/panels/ui_sort_sub_layer.h"

REGISTER_TYPE(UIPanelParameter)
REGISTER_TYPE(UIPanel)
OPERATIONS(UIPanel, ClosePanel)

void UIPanel::OnInit(const std::string& name) {
  name_ = name;
  canvas_ = Owner()->GetOrAdd<Canvas>();
  if (!panelParameter) panelParameter = Owner()->Get<UIPanelParameter>();
  AddSubLayers();
  InitPanelEffect();
}

void UIPanel::AddSubLayers() {
  // Canvases come first: an object with both a canvas and an emitter gets its sub layer here, and
  // the next loop skips it. The last loop also collects those authored in the template.
  for (Canvas* canvas : Owner()->GetAllInChildren<Canvas>(true))
    canvas->Owner()->Add<UISortSubLayer>()->Init();
  for (ParticleEmitter* particles : Owner()->GetAllInChildren<ParticleEmitter>(true))
    if (!particles->Owner()->Get<UISortSubLayer>()) particles->Owner()->Add<UISortSubLayer>()->Init();
  for (UISortSubLayer* subLayer : Owner()->GetAllInChildren<UISortSubLayer>(true))
    subLayers_.push_back(subLayer);
}

void UIPanel::InitPanelEffect() {
  // An override must leave _panelEffect set too, since OnShow and ReleaseScene use it unchecked.
  if (!_panelEffect) _panelEffect = Owner()->Get<IPanelEffect>();
  if (_panelEffect)
    _panelEffect->Init(this);
  else
    _panelEffect = Owner()->Add<EmptyPanelEffect>();
}

void UIPanel::OnShow(const Arguments&) {
  UIBackService::AddListener(this);
  _panelEffect->PlayShow([this] { OnPlayShowEnd(); });
  if (_panelEffect->hideRoleIcon) GameEvent::SetRoleIconActive(false);
  if (_panelEffect->LiftsCounters()) GameEvent::SetCurrencyTopLayer(Owner(), true);
  if (popupOpenType.empty()) popupOpenType = AnalyticsKey::GetOpenType(!Input::PointerWentUp());
  // Read before place_ puts the panel's own location in.
  popupLocation = AnalyticsKey::SceneLocation();
  place_.emplace([this] { return sceneLocation; });
  inHide_ = false;
  closeTriggerType_ = PopupCloseTriggerType::None;
  if (!m_SoundEnable) return;
  LogUtil::LogDebug(Format("PlaySfx : {0}  {1}", popupName, Owner()->name));
  UISound::PlaySfx(m_SoundPath);
}

void UIPanel::OnPlayShowEnd() {
  isShowEnd_ = true;
  // Hidden only now, so the scene stays visible behind the panel while it appears.
  if (_panelEffect->hideEnv) GameEvent::SetEnvActive(false);
  if (_panelEffect->hideRole) GameEvent::SetRoleActive(false);
}

// Gives back what the panel took of the home scene.
void UIPanel::ReleaseScene() {
  UIBackService::RemoveListener(this);
  if (_panelEffect->hideEnv) GameEvent::SetEnvActive(true);
  if (_panelEffect->hideRole) GameEvent::SetRoleActive(true);
  if (_panelEffect->hideRoleIcon) GameEvent::SetRoleIconActive(true);
  if (_panelEffect->LiftsCounters()) GameEvent::SetCurrencyTopLayer(Owner(), false);
  // Sent before place_ is reset, so the report still belongs to the panel's place.
  if (_handleAnalyticsEvent) AnalyticsPopup::SendPopupClose(*this);
  place_.reset();
}

void UIPanel::OnHide(std::function<void()> onPlayHideEnd) {
  ReleaseScene();
  _panelEffect->PlayHide([this, onPlayHideEnd = std::move(onPlayHideEnd)] {
    OnCloseAction(this);
    if (onPlayHideEnd) onPlayHideEnd();
    // Calls a copy, so the function may replace OnCloseAutoAction while it runs. When UIManager
    // closes the panel, it has been torn down by now.
    if (const std::function<void()> last = OnCloseAutoAction) last();
  });
}

void UIPanel::HideNoEffect() {
  ReleaseScene();
  OnCloseAction(this);
  if (const std::function<void()> last = OnCloseAutoAction) last();
}

void UIPanel::OnDispose() { OnDisposeAction(); }

void UIPanel::ClosePanel() { GameEntry::GetModule<UIManager>().CloseUI(this); }

void UIPanel::SetResult(std::string result) {
  if (popupResult != AnalyticsKey::PopupResult_TryIt) popupResult = std::move(result);
}

bool UIPanel::HandleBackButtonPress() {
  // False passes the press on to the next listener.
  return Owner()->IsActive() && _handleBackEvent && OnBackButtonPress();
}

bool UIPanel::OnBackButtonPress() {
  if (closesOnBack) ClosePanel();
  return true;
}

bool UIPanel::IsAvailable() const { return Owner()->IsActiveSelf() && !inHide_; }

Ref<SceneObject> UIPanel::LoadSubItem(const std::string& path, SceneObject* root, bool useTransformIsNull) {
  if (path.empty()) return nullptr;
  // A given root is the parent; without one it is the panel's object, or nothing if
  // useTransformIsNull is false.
  return Instantiate(path, root || !useTransformIsNull ? root : Owner());
}
