/*
 * Shows queued tips one after another in a single panel. The control opens the panel when a tip
 * arrives and none is up; from then on the panel fetches its tips through the function it was
 * given. Each bubble's end asks for the next, and an empty queue closes the panel.
 */
#include "game/ui/panels/normal_tips.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(NormalTipsPanel)

GameTipInfoData GameTipInfoData::FromTextKey(const std::string& multKey) {
  // The text key serves as the event key too, but sending stays off until SetSendEnable.
  return {.info = GameMultilingualModule::GetLocalizationText(multKey), .eventKey = multKey};
}

// ---- the panel

void NormalTipsPanel::Create(GetTips func, const std::function<void(NormalTipsPanel*)>& onCreated) {
  const Ref<NormalTipsPanel> panel =
      GameEntry::GetModule<UIManager>().OpenUI<NormalTipsPanel>("ui/NormalTips").Result();
  if (!panel) return;
  // Read before ShowTips moves the panel. Offsets count from here: two tips with y offset 50 at a
  // start of 100 both stand at 150.
  panel->initPos_ = panel->Owner()->LocalPosition();
  panel->OnGetTipsFunc = std::move(func);
  // Comes before ShowTips, which may close the panel at once; the control must know it by then.
  onCreated(panel.Get());
  panel->ShowTips();
}

void NormalTipsPanel::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  _tips->OnTipsShowEnd = [this] { OnTipsShowEnd(); };
  _tips->Owner()->SetActive(false);
}

void NormalTipsPanel::OnHide(std::function<void()> onPlayHideEnd) {
  // Set before the bubble hides, or its end would fetch another tip for a closing panel.
  isHided_ = true;
  _tips->Hide();
  UIPanel::OnHide(std::move(onPlayHideEnd));
}

void NormalTipsPanel::ShowTips() {
  const std::optional<GameTipInfoData> tip = OnGetTipsFunc ? OnGetTipsFunc() : std::nullopt;
  if (!tip) return GameEntry::GetModule<UIManager>().CloseUI(this);
  _text->SetText(tip->info);
  // An empty key keeps the tip out of analytics, and also clears the key of the tip before.
  _tips->m_EventKey = tip->eventSendEnable ? tip->eventKey : "";
  Owner()->SetLocalPosition(initPos_ + tip->posOffset.value_or(Vector3()));
  _tips->Show(tip->delayTime.value_or(2.0f));
}

void NormalTipsPanel::OnTipsShowEnd() {
  if (!isHided_) ShowTips();
}

// ---- the queue

void NormalTipsControl::EnqueueMessage(GameTipInfoData tipData) {
  messages_.push_back(std::move(tipData));
  ProcessMessage();
}

void NormalTipsControl::ProcessMessage() {
  // An open panel fetches the new tip itself, and isLoading_ bars a second opening while panel_ is
  // not set yet.
  if (messages_.empty() || panel_ || isLoading_) return;
  isLoading_ = true;
  NormalTipsPanel::Create([this] { return DequeueMessage(); },
                          [this](NormalTipsPanel* panel) {
                            panel_ = panel;
                            // Tips that came while it was closing.
                            panel->OnDisposeAction.Add(this, [this] {
                              panel_ = nullptr;
                              ProcessMessage();
                            });
                          });
  // Cleared after a failed opening as well, so the next message tries again with the older ones
  // still queued.
  isLoading_ = false;
}

std::optional<GameTipInfoData> NormalTipsControl::DequeueMessage() {
  if (messages_.empty()) return std::nullopt;
  GameTipInfoData first = std::move(messages_.front());
  messages_.pop_front();
  return first;
}

// Stops at the first other text: from A, A, B, A it leaves B, A.
void NormalTipsControl::DequeueMessage(const GameTipInfoData& tipData) {
  while (!messages_.empty() && messages_.front().info == tipData.info) messages_.pop_front();
}
