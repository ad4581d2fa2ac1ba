/*
 * Draws the parts that the views of a piggy share: the icon with its sash, the bar, and the texts
 * chosen by her status. An empty text from PiggyBankTexts::OnSash is what makes ShowFullRibbon
 * hide the sash. The bar gets its length from ShareOf, whether SetProgress sets it at once or
 * UpdateProgress moves it there step by step.
 */
#include "game/events/piggy_bank/piggy_bank_views.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(PiggyBankIcon)
REGISTER_TYPE(PiggyBankUIProgress)

static std::string TextOf(const char* key) { return GameMultilingualModule::GetLocalizationText(key); }

void PiggyBankIcon::ShowFullRibbon(PiggyBankStatus status) {
  const std::string text = PiggyBankTexts::OnSash(status);
  fullRibbonGo->SetActive(!text.empty());
  statusTxt->SetText(text);
}

void PiggyBankIcon::SetAddGem(int gems) { gemTxt->SetText(Format("+{0}", gems)); }

// The name is taken by value because the coroutine still needs it after the caller's argument may
// be gone. It ends after the length of the clip, by time, and not by a signal from the animator.
Task<> PiggyBankIcon::Play(std::string movement) {
  Animator* const body = Owner()->Get<Animator>();
  body->Play(movement);
  co_await Seconds(body->ClipLength(movement));
}

float PiggyBankUIProgress::ShareOf(const PiggyBankConfig& piggy, float amount) {
  // Each half has its own scale. With MinAmount 100 and MaxAmount 300, 50 gives 0.25, 100 gives
  // 0.5, 200 gives 0.75 and 300 gives 1; anything beyond is clamped.
  const float opens = float(piggy.MinAmount), holds = float(piggy.MaxAmount);
  const float share =
      amount > opens ? 0.5f + 0.5f * (amount - opens) / (holds - opens) : 0.5f * amount / opens;
  return std::clamp(share, 0.0f, 1.0f);
}

void PiggyBankUIProgress::SetProgress(const PiggyBankConfig& piggy, int amount) {
  progressImage->SetValue(ShareOf(piggy, float(amount)));
  const auto show = [&](Text& text, int mark) {
    text.SetText(std::to_string(mark));
    text.color = amount >= mark ? goodColor : badColor;
  };
  show(*breakText, piggy.MinAmount);
  show(*fullText, piggy.MaxAmount);
}

void PiggyBankUIProgress::UpdateProgress(const PiggyBankConfig& piggy, int from, int to, float seconds) {
  // The config is captured by reference and read on each step, so the row must outlive the tween.
  // Amounts between two gems are cut to whole ones, and a mark changes its colour at the step that
  // reaches it.
  Tween::Value(Owner(), float(from), float(to), seconds, [this, &piggy](float amount) {
    SetProgress(piggy, int(amount));
  }).Easing(Ease::QuadOut);
}

std::string PiggyBankTexts::OnSash(PiggyBankStatus status) {
  if (status == PiggyBankStatus::Full) return TextOf("txt_PiggyBank_UI_Effect_FULL_02");
  return status == PiggyBankStatus::Break ? TextOf("txt_PiggyBank_UI_Effect_BREAK_02") : "";
}

std::string PiggyBankTexts::OfChange(PiggyBankStatus status) {
  if (status == PiggyBankStatus::Full) return TextOf("txt_PiggyBank_UI_Effect_FULL");
  return status == PiggyBankStatus::Break ? TextOf("txt_PiggyBank_UI_Effect_BREAK") : "";
}

std::vector<std::string> PiggyBankTexts::InPopup(const PiggyBankEvent& piggy) {
  // The second line names the amount that opens her. The popup copes with the different number of
  // lines.
  if (!piggy.IsOpening())
    return {TextOf("txt_PiggyBank_UI_Popup_NotFull_001"),
            GameMultilingualModule::GetLocalizationText("txt_PiggyBank_UI_Popup_NotFull_002",
                                                        piggy.Config().MinAmount),
            TextOf("txt_PiggyBank_UI_Popup_NotFull_003")};
  const bool isFull = piggy.Status() == PiggyBankStatus::Full;
  return {TextOf(isFull ? "txt_PiggyBank_UI_Popup_Full_001" : "txt_PiggyBank_UI_Popup_Break_001"),
          TextOf("txt_PiggyBank_UI_Popup_Common_001")};
}
