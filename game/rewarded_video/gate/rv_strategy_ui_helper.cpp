/*
 * Ties a button to RvStrategyModule: it greys the button, picks the video or ticket sprite and
 * reports the offer and its end. Refresh does this when the button is enabled, when readiness or
 * tickets change and after a request. TryToShowRv passes a tap on to ShowRv and holds Refresh back
 * until the answer is there.
 */
#include "game/common/rewarded_video/rv_strategy_ui_helper.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/ui_grey.h"

REGISTER_TYPE(RvStrategyUIHelper)

static RvStrategyModule& Gate() { return GameEntry::GetModule<RvStrategyModule>(); }

void RvStrategyUIHelper::OnCreated() {
  // Gathered once, so graphics added later are not greyed.
  for (Graphic* graphic : Owner()->GetAllInChildren<Graphic>(true)) graphics_.push_back(graphic);
  Gate().OnRvReadyChanged.Add(this, [this](bool) { Refresh(); });
  // A ticket gained while an ad is ready leaves readiness as it was but changes the sprite, so
  // tickets need a listener of their own.
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory category, const std::string&, int) {
        if (category == PropCategory::SkipAds) Refresh();
      });
}

void RvStrategyUIHelper::OnEnabled() { Refresh(); }

// While she watches, the button stays as it is.
void RvStrategyUIHelper::Refresh() {
  if (isShowing_) return;
  const bool wasReady = std::exchange(isReady_, Gate().RvIsReady());
  for (const Ref<Graphic>& graphic : graphics_) UIGrey::SetUIGrey(graphic.Get(), !isReady_);
  if (sign) sign->sprite = Gate().HasSkipTicket() ? ticketSprite : videoSprite;
  if (isReady_) HideTip();
  if (wasReady != isReady_) OnRvReadyChanged(isReady_);
  if (!eventParameter_ || isOfferSent_) return;
  // A no leaves isOfferSent_ false, and the next Refresh asks again.
  if (eventParameter_->sendEnableFunc && !eventParameter_->sendEnableFunc()) return;
  isOfferSent_ = true;
  RvStrategyAnalytics::SendRvAvailableEvent(*eventParameter_);
}

void RvStrategyUIHelper::SetEventParameter(RvEventParameter parameter) {
  eventParameter_ = std::move(parameter);
  isOfferSent_ = false;
  if (IsRunning()) Refresh();
}

void RvStrategyUIHelper::TryToShowRv(const std::string& location, RvStrategyModule::EndAction endAction,
                                     std::optional<SkipTicketExtraInfo> extraInfo) {
  if (isShowing_) return;
  if (!isReady_) return ShowTip();
  isShowing_ = true;
  // The parameter is copied, so the report is about the offer she tapped, even if
  // SetEventParameter has replaced it since.
  const auto end = [self = Ref<RvStrategyUIHelper>(this), parameter = eventParameter_,
                    endAction = std::move(endAction)](const RvWatchResult& result) {
    if (self) {
      // Has to fall first, or Refresh would return at once.
      self->isShowing_ = false;
      self->Refresh();
    }
    if (parameter) RvStrategyAnalytics::SendRvWatchedEvent(result.watchStatus, *parameter);
    if (endAction) endAction(result);
  };
  Gate().ShowRv(location, end, std::move(extraInfo));
}

void RvStrategyUIHelper::ShowTip() {
  if (!tip_) tip_ = GameTipView::Create(Owner());
  if (!tip_) return;
  tip_->SetText(GameMultilingualModule::GetLocalizationText("txt_General_Notification_001"));
  tip_->Show();
}

void RvStrategyUIHelper::HideTip() {
  if (tip_) tip_->Hide();
}
