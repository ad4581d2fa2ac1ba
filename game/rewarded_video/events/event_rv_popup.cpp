/*
 * Shows a popup that offers a present for a video, and tells the caller whether the video was
 * watched. Open fills the popup and then waits for end_, which OnDestroyed answers, so each way of
 * closing it leads to the same place. After a watched video TakeHome lets the present fly, and
 * only then closes the popup.
 */
#include "game/rewarded_video/events/event_rv_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventRvPopup)

static HomeRvPlace PlaceOf(const EventVideo& video) {
  const std::string name(video.reportName), type = "rv_" + name + "_icon";
  return {.location = "popup_" + type,
          .origin = "main scene",
          .type = type,
          .buttonId = "popup_" + type + "_btnGet",
          .ticketReason = "event_rv",
          .reason = type};
}

// The video is a reference that is read after the popup has opened, so it must live at least that
// long.
Task<bool> EventRvPopup::Open(const EventVideo& video, const HomeRvConfig& config) {
  const HomeRvOffer offer(config, PlaceOf(video));
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<EventRvPopup>("ui/EventRv_Popup");
  if (!popup) co_return false;
  popup->Show(video, offer);
  // The popup is being destroyed when this goes on, so nothing below reaches for it; the offer is
  // the one held here.
  const bool isWatched = co_await popup->end_.Task();
  if (isWatched) offer.OfferMore().Forget();
  co_return isWatched;
}

void EventRvPopup::OnCreated() {
  getButton->onClick.Add<&EventRvPopup::Ask>(this);
  closeButton->onClick.Add<&EventRvPopup::Leave>(this);
}

void EventRvPopup::OnDestroyed() {
  end_.Succeed(isWatched_);
  UIPanel::OnDestroyed();
}

void EventRvPopup::Show(const EventVideo& video, const HomeRvOffer& offer) {
  offer_ = offer;
  popupName = "popup_rv_" + std::string(video.reportName) + "_icon";
  popupOpenType = "requiredClick";
  // Only the first reward is shown, and the offer must have at least one.
  const GameReward& reward = *offer.Rewards().front();
  title->SetText(GameMultilingualModule::GetLocalizationText(video.title));
  if (video.picture) picture->Show(video.picture());
  icon->LoadSprite(reward.IconName());
  count->SetText(NumberText(reward.Count()));
  RvEventParameter parameter = offer.EventParameter(0);
  parameter.rv_variant.clear();
  getButton->Owner()->Get<RvStrategyUIHelper>()->SetEventParameter(parameter);
}

void EventRvPopup::Ask() {
  // There is no offer before Show, and a second video can't be asked for once one has been
  // watched.
  if (!offer_ || isWatched_) return;
  offer_->Ask(*getButton->Owner()->Get<RvStrategyUIHelper>(),
              [popup = Ref<EventRvPopup>(this)](HomeRvEndType end) {
                if (popup && end == HomeRvEndType::RvWatched) popup->TakeHome().Forget();
              });
}

Task<> EventRvPopup::TakeHome() {
  const Ref<EventRvPopup> self = this;
  // Set before the wait, for it bars Ask and Leave while the present flies. It is also the answer
  // Open gets, even if the popup is destroyed during the flight.
  isWatched_ = true;
  popupResult = "rv_watch";
  getButton->Owner()->SetActive(false);
  co_await offer_->FlyHome([self](const GameReward&) { return self ? self->icon->Owner() : nullptr; });
  // Something else may have closed the popup during the flight.
  if (self && !IsDying()) ClosePanel();
}

void EventRvPopup::Leave() {
  if (!isWatched_) ClosePanel();  // else its present is on the way, and takes the popup along
}

// Goes by the rule of the close button, and answers true even when the popup stays open for the
// flight.
bool EventRvPopup::OnBackButtonPress() {
  Leave();
  return true;
}
