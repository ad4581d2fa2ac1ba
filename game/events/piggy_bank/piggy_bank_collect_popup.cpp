/*
 * Plays the scene in which gems fall into the piggy. Show opens the popup, and its Play picks the
 * timings for the kind of change, makes the content for this piggy and lets it run its animation.
 * If asked to, it then sends a copy of the piggy to the button while the popup closes. Show
 * returns when the popup is gone.
 */
#include "game/events/piggy_bank/piggy_bank_collect_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/map_buttons.h"
#include "game/core/start/game_entry.h"
#include "game/events/piggy_bank/piggy_bank_views.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(PiggyBankContentInfo)
REGISTER_TYPE(PiggyBankCollectContent)
REGISTER_TYPE(PiggyBankCollectPopup)

CollectStatus PiggyBankCollectPopup::StatusOf(const PiggyBankEvent::Gain& gain) {
  // Asked first, because a piggy that was full is still full afterwards and would pass for ToFull.
  if (gain.before == PiggyBankStatus::Full) return CollectStatus::Overflow;
  if (gain.after == PiggyBankStatus::Full) return CollectStatus::ToFull;
  return gain.after == PiggyBankStatus::Break ? CollectStatus::ToBreak : CollectStatus::NotFull;
}

Task<> PiggyBankCollectPopup::Show(Ref<PiggyBankEvent> piggy, PiggyBankEvent::Gain gain, bool fliesToButton) {
  const Ref<PiggyBankCollectPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<PiggyBankCollectPopup>(
          PiggyBankSettings::PathOf("PiggyBankPopup_Collect"));
  if (!popup) co_return;
  co_await popup->Play(piggy, gain, fliesToButton).Ended();
  // Play has already closed the popup if the piggy flew; this closes it in the other cases.
  if (popup && !popup->InHide()) popup->ClosePanel();
  co_await Until([popup] { return !popup || popup->IsDying(); });
}

Task<> PiggyBankCollectPopup::Play(Ref<PiggyBankEvent> piggy, PiggyBankEvent::Gain gain, bool fliesToButton) {
  const auto info = std::ranges::find(statusInfos, StatusOf(gain), &PiggyBankContentInfo::status);
  const Ref<PiggyBankCollectContent> content = Instantiate<PiggyBankCollectContent>(
      PiggyBankSettings::PathOf(PiggyBankSettings::PicturesOf(piggy->Config()).collectContentResName),
      contentParent.Get());
  // From here on info points to a real entry; a status without one ends the scene before it
  // starts.
  if (!content || info == statusInfos.end()) co_return;
  co_await content->Play(*piggy, gain, *info);
  if (!content || !fliesToButton) co_return;
  const Task<> flight = MapButtons::FlyInto("PiggyBank", content->piggy);  // a copy: she herself hides
  content->piggy->SetActive(false);
  // Closes while the copy is still on its way, and the flight is awaited after that.
  ClosePanel();
  co_await flight.Ended();
}

static void VibrateAt(SceneObject* owner, float seconds, VibrationPresetType preset) {
  Tween::After(owner, seconds, [preset] {
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(preset);
  });
}

Task<> PiggyBankCollectContent::Play(const PiggyBankEvent& event, PiggyBankEvent::Gain gain,
                                     PiggyBankContentInfo info) {
  // What went in, not what was won: a piggy that was already full shows "+0".
  amountText->SetText(Format("+{0}", gain.kept));
  icon->ShowFullRibbon(gain.after);
  extraText->SetText(info.status == CollectStatus::Overflow ? "" : PiggyBankTexts::OfChange(gain.after));
  const PiggyBankConfig& config = event.Config();
  // The event already holds the new amount, so the old one is worked out backwards: 120 now with
  // 20 kept starts the bar at 100.
  const int now = event.Amount(), before = now - gain.kept;
  progress->SetProgress(config, before);
  Tween::After(Owner(), info.progressStartTime,
               [this, &config, now, before, seconds = info.progressDuration] {
                 progress->UpdateProgress(config, before, now, seconds);
               });
  for (const float landing : {1.1f, 1.4f, 1.7f, 2.0f})  // as the gems do
    VibrateAt(Owner(), landing,
              info.status == CollectStatus::Overflow ? VibrationPresetType::MediumImpact
                                                     : VibrationPresetType::LightImpact);
  Owner()->Get<Animator>()->Play(info.animName);
  // This alone sets how long the scene lasts; the bar and the vibrations run beside it and are not
  // awaited.
  co_await Seconds(info.animDuration);
}
