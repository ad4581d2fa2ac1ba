// What the dress-up tells: what a look still lacks, why something doesn't go.
#include "game/dressup/panel/dressup_main_control.h"

#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/ui/particle_emitter.h"
#include "engine/ui/text.h"
#include "game/characters/role/shoes_of_light.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup_step.h"
#include "game/common/guides.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/analytics/tip_analytics.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/dressup/dressup_save_data.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/wish_card.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/ui_manager.h"

// An empty text means that nothing is missing. A step answers alone; otherwise the first open wish
// comes before uncovered parts. Only one text is given: with upper and shoes both uncovered it is
// ToolTip_006, and the shoes come up once upper is covered.
std::string DressupMainControl::Missing() const {
  if (isInStep_) return step_->Missing();
  if (const std::optional<std::size_t> wish = wishCard->FirstOpen()) return order_.requirements[*wish].Tip();
  const DressedParts covered = order_.role->Covered();
  if (covered.upper && covered.lower && covered.shoes) return {};
  return GameMultilingualModule::GetLocalizationText(!covered.upper && !covered.lower
                                                         ? "txt_NPC_DressUp_ToolTip_002"
                                                     : !covered.upper ? "txt_NPC_DressUp_ToolTip_006"
                                                     : !covered.lower ? "txt_NPC_DressUp_ToolTip_004"
                                                                      : "txt_NPC_DressUp_ToolTip_003");
}

// Does nothing while the panel isn't open.
void Dressup::FlashWishes() {
  if (const DressupMainControl* view = GameEntry::GetModule<UIManager>().GetUIByType<DressupMainControl>())
    view->wishCard->Flash();
}

void DressupMainControl::ShowMissing() {
  constexpr float seconds = 3;
  const DressedParts covered = order_.role->Covered();
  const bool isBarefoot = wishCard->AreAllMet() && covered.upper && covered.lower;
  // Her feet are pointed at only from the second such call in a row; the first merely sets
  // wasBarefoot_. A call with something else lacking starts the count over.
  if (std::exchange(wasBarefoot_, isBarefoot) && isBarefoot) PointAtHerFeet();
  submitTipText->SetText(Missing());
  if (isInStep_)
    step_->Remind();
  else
    submitTip->Show(seconds);
  if (order_.lightsWishes) wishCard->SetLights(true);
  Tween::After(wishCard->Owner(), seconds, [this] { wishCard->SetLights(false); });
  // Keeps RemindHer() quiet until OnChanged() clears it.
  isReminded_ = true;
  GameAnalytics::Parameters error{{"submit_error_message", submitTipText->text},
                                  {"location_source", AnalyticsKey::SceneLocation()}};
  // The mission's ids are sent only in these two modes.
  if (order_.mode == "Normal" || order_.mode == "OOTD") {
    error["mission_uuid"] = MissionAttempt::Current().uuid;
    error["mission_id"] = MissionAttempt::Current().id;
  }
  GameAnalytics::LogEvent("submit_error", std::move(error));
}

// Takes the key, not the text, because the key also goes to analytics. For a text that is already
// localized there is Explain().
void DressupMainControl::Tell(const std::string& textKey) {
  Explain(GameMultilingualModule::GetLocalizationText(textKey));
  SendTipShown(textKey);
}

// Like Tell(), but the text also gets piece.wornInRound as an argument.
void DressupMainControl::TellItRests(const DressupPiece& piece) {
  constexpr const char* reason = "txt_TopStylist_Dressup_Disable_Tip";
  Explain(GameMultilingualModule::GetLocalizationText(reason, piece.wornInRound));
  SendTipShown(reason);
}

void DressupMainControl::Explain(const std::string& text) {
  constexpr float seconds = 2;
  purchaseTipText->SetText(text);
  purchaseTip->Show(seconds);
}

// Once in a player's life, when a client comes back after a lost attempt.
void DressupMainControl::PointAtInfo() {
  constexpr float waitSeconds = 0.6f, readSeconds = 4;
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  if (!order_.hasFailed || Guides::IsRunning() || storage.StorageData().dressupData->hasShowMissionTip)
    return;
  // Saved before the tip appears, so it counts as shown even if the panel closes during the wait
  // of 0.6 seconds.
  storage.Edit().dressupData->hasShowMissionTip = true;
  Tween::After(infoTip->Owner(), waitSeconds, [this] { infoTip->Show(readSeconds); });
}

void DressupMainControl::PointAtHerFeet() {
  menu->Choose(DressCategory::None);
  if (order_.role) ShoesOfLight::ShowOn(*order_.role);
}

// The height is added to her position in the world, before that is turned into a screen point; 0
// gives the position itself. The depth of the screen point is dropped.
void DressupMainControl::PlaceBefore(float height, SceneObject& thing) const {
  const Vector3 place =
      Camera::Main()->WorldToScreen(order_.role->Owner()->Position() + Vector3(0, height, 0));
  thing.SetPosition({place.x, place.y, 0});
}

void DressupMainControl::Glitter(DressCategory category) {
  glitterHeight_ = DressupMenu::KindOf(category).height;
  PlaceBefore(glitterHeight_, *glitter);
  for (ParticleEmitter* sparks : glitter->GetAllInChildren<ParticleEmitter>()) sparks->Play();
}

// While a guide speaks, nothing else does.
void DressupMainControl::OnUpdate() {
  if (Guides::IsSpeaking())
    for (const Ref<DressupPurchaseTip>& tip : {submitTip, purchaseTip, infoTip}) tip->Hide();
  // Counts the seconds without a touch: with a delta of 0.02, 250 frames make the 5 that
  // RemindHer() waits for. A touch starts it again at 0.
  idle_ = Input::AnyTouch() ? 0 : idle_ + FrameClock::Current().delta;
  RemindHer();
}

// Once after each change, when she doesn't know how to go on.
void DressupMainControl::RemindHer() {
  constexpr float patience = 5;
  if (idle_ < patience || isReminded_ || isPreview_ || isSubmitting_ || end_.IsDone() || !order_.role) return;
  // While a guide runs without speaking, she is reminded only if she wears something that counts
  // in Worn().
  if (Guides::IsSpeaking() || (Worn().empty() && Guides::IsRunning())) return;  // it says what to do
  // A popup puts the reminder off without setting isReminded_, so it can still come once the popup
  // is gone.
  if (GameEntry::GetModule<UIManager>().HasPopup() || Missing().empty()) return;
  ShowMissing();
}
