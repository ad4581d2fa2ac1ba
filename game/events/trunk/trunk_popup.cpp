/*
 * Shows the trunk with its task rows, progress bar and price, and lets her buy it once it is full.
 * Show opens the panel and waits for its answer: a task to go to, or nothing. OnShow fills in the
 * offer and builds the rows; after the opening animation PlayUnlocks flies each new find into the
 * trunk, and ShowState redraws the trunk after each landing. Done and found are different states
 * here, and the bar counts only what is found. Most steps wait, so they check afterwards that
 * panel and event are still there.
 */
#include "game/events/trunk/trunk_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/analytics/mission_start.h"
#include "game/common/map_buttons.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/trunk/trunk.h"
#include "game/events/trunk/trunk_task.h"
#include "game/events/trunk/trunk_tour.h"
#include "game/items/flights/flight_path.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/store_prices.h"
#include "game/shop/items/shop_item.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EngagementOfferMainPanel)

static EngagementOfferModule& Trunk() { return GameEntry::GetModule<EngagementOfferModule>(); }

Task<PopupShowResult> EngagementOfferMainPanel::Show(std::string openType) {
  constexpr const char* path = "ui/EngagementOffer/EngagementOffer_MainPanel";
  UIManager& panels = GameEntry::GetModule<UIManager>();
  if (!Trunk().IsRealActive() || panels.GetUI(path)) co_return PopupShowResult::NotShow;
  // Marked before the panel is loaded, so the preview isn't offered again even if opening fails or
  // she came through another door.
  HomePopups::SetShown("Engagement_Preview");
  const Ref<EngagementOfferMainPanel> panel = co_await panels.OpenUI<EngagementOfferMainPanel>(path);
  if (!panel) co_return PopupShowResult::NotShow;
  panel->popupOpenType = std::move(openType);
  Trunk().CurEvent()->Edit().previewPopupPlayed = true;  // from now on it has a button at home
  const Ref<EventMission> task = co_await panel->answer_.Task();
  GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(AcNotificationType::EngagementOffer);
  if (task) {
    // Waits until the panel is gone or on its way out, so the jump doesn't start beneath it. The
    // task is checked again because it may have gone in the meantime.
    co_await Until([panel] { return !panel || panel->IsDying(); });
    MissionStart::From("engagement_missioncard");
    if (task) task->GoJumpLogic();
    co_return PopupShowResult::Interrupted;
  }
  co_await MapButtons::Refresh("EngagementOffer");
  co_return PopupShowResult::Ended;
}

void EngagementOfferMainPanel::OnCreated() {
  for (const Ref<QzButton>& button : {m_ButtonClose, m_ButtonMaskClose})
    button->onClick.Add<&EngagementOfferMainPanel::ClosePanel>(this);
  m_ButtonIAP->Button().onClick.Add(this, [this] {
    if (!event_ || !event_->Pack()) return;
    // Set before Buy, so that a countdown ending during the purchase leaves the panel open for its
    // result.
    isBuying_ = true;
    event_->Pack()->Buy({.shop = "progress_activity_pack", .source = "buy"});
  });
  // The module raises this after it has granted the rewards, so the panel only shows them.
  Trunk().OnPurchaseAction.Add(this, [this](const RewardList& rewards) { OnBought(rewards).Forget(); });
}

void EngagementOfferMainPanel::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  event_ = Trunk().CurEvent();
  ShopItem* const pack = event_ ? event_->Pack() : nullptr;
  // Without an event or its pack nothing can be sold; the lines below rely on both.
  if (!pack) return ClosePanel();
  place->Show(event_->Config().place);
  person->Show(event_->Config().guest);
  title->SetText(
      GameEntry::GetModule<GamePropManager>().GetItemConfig(event_->Config().collectionId)->GetName());
  const float discount = pack->Config().extraBadge.discount;
  // If the time ran out during the purchase, a failure closes the panel now. After a success
  // OnBought closes it, once the rewards were shown.
  pack->OnPurchaseResultAction.Add(this, [this](const ShopPurchaseResult& result) {
    isBuying_ = false;
    if (isOver_ && !result.success) ClosePanel();
  });
  m_ButtonIAP->SetPurchase(*pack);
  m_TextPrice->SetText(pack->GetPriceDisplay());
  // The price before is worked out backwards from the discount: 0.5 gives 1 / (1 - 0.5), twice the
  // price, and 0.75 four times. The discount must stay below 1; at 0 the texts are empty.
  for (const Ref<Text>& before : {m_TextPriceDiscount1, m_TextPriceDiscount2})
    before->SetText(discount > 0 ? StorePrices::Text(pack->IapId(), 1 / (1 - discount)) : "");
  m_TextDiscount1->SetText(pack->Config().extraBadge.DiscountText());
  seal->SetActive(discount > 0);
  GameTimeText& time = *m_TimeText->GetInChildren<GameTimeText>(true);
  time.OnTimeEndAction = [this] {
    isOver_ = true;
    if (!isBuying_) ClosePanel();
  };
  time.SetCountDown(event_->endTime());
  ShowRows();
  ShowState();
}

void EngagementOfferMainPanel::OnPlayShowEnd() {
  UIPanel::OnPlayShowEnd();
  // Begins only now, so the flights don't start from rows that are still moving in with the panel.
  PlayUnlocks().Forget();
}

bool EngagementOfferMainPanel::OnBackButtonPress() {
  ClosePanel();
  return true;
}

// What was found since then comes first, then what is open, what her level doesn't allow yet, and what is done.
void EngagementOfferMainPanel::ShowRows() {
  std::vector<Ref<EventMission>> tasks = event_->GetEventMissions();
  // Ranks from 0 to 3, the lowest on top; the stable sort keeps the event's order within a rank.
  // Only a copy is sorted, for PlaceOf counts in the order of the event.
  std::ranges::stable_sort(tasks, {}, [this](const Ref<EventMission>& task) {
    if (EngagementEvent::IsDone(*task)) return event_->IsFound(*task) ? 3 : 0;
    return task->IsUnlockLevel() ? 1 : 2;
  });
  for (const Ref<EngagementMissionView>& row : std::exchange(rows_, {}))
    if (row) row->Owner()->Destroy();
  bool isFirst = true;
  for (const Ref<EventMission>& task : tasks) {
    const Ref<EngagementMissionView> row =
        Instantiate<EngagementMissionView>("parts/EngagementMission", list.Get());
    if (!row) return;
    row->Owner()->name = "mission" + std::to_string(rows_.size() + 1);
    row->onGo = [this](Ref<EventMission> chosen) {
      popupResult = "go";
      Answer(std::move(chosen));
    };
    // Only the first unfinished row gets the last flag. With a new find on top and two open tasks
    // below, the rows get false, true, false.
    const bool isOpen = !EngagementEvent::IsDone(*task);
    row->Show(task, event_->IsFound(*task), isOpen && isFirst);
    isFirst = isFirst && !isOpen;
    rows_.push_back(row);
  }
}

// Gems lie below the pieces, out of sight.
SceneObject* EngagementOfferMainPanel::PlaceOf(const EventMission& task) const {
  std::size_t place = 0;
  for (const Ref<EventMission>& other : event_->GetEventMissions()) {
    if (!IsDressAsset(other->Reward().GetCategory())) continue;
    if (other.Get() == &task) return place < finds.size() ? finds[place]->Owner() : nullptr;
    ++place;
  }
  return nullptr;
}

void EngagementOfferMainPanel::ShowState() {
  int found = 0;
  const std::vector<Ref<EventMission>> tasks = event_->GetEventMissions();
  for (const Ref<EventMission>& task : tasks) {
    const bool isFound = event_->IsFound(*task);
    found += isFound;
    SceneObject* const thing = PlaceOf(*task);
    // A piece that is already in the right state is skipped, so its picture isn't loaded again
    // after each find.
    if (!thing || thing->IsActiveSelf() == isFound) continue;
    thing->SetActive(isFound);
    if (isFound) thing->Get<LoadableImage>()->LoadSprite(task->Reward().IconName());
  }
  // At least 1, to keep the share from dividing by zero. Without tasks 0 isn't 1, so the trunk
  // isn't full either.
  const int all = std::max(1, int(tasks.size()));
  const bool isFull = found == all;
  m_ProgressText->SetText(Format("{0}/{1}", found, tasks.size()));
  RectTransform* const bar = share->Rect();
  // An earlier run of the bar is stopped first, or two would move the same anchor.
  Tween::CancelAll(share.Get());
  // Two of five finds bring the right anchor to 0.4. It starts from where the bar stands and takes
  // half a second, but jumps at once while the panel is still opening.
  Tween::Value(share.Get(), bar->anchorMax.x, float(found) / float(all), isShowEnd() ? 0.5f : 0,
               [bar](float x) { bar->anchorMax.x = x; });
  share->Get<Image>()->sprite = Sprites::Find(isFull ? "ui/bar_teal" : "ui/bar_honey");
  m_ProgressText->color = isFull ? full : usual;
  m_GreyRoot->SetActive(!isFull);
  m_ButtonIAP->Owner()->SetActive(isFull);
  popupName = isFull ? "progress_activity_pack_iap" : "progress_activity_pack_no_iap";
  m_TextBuyDes->SetText(GameMultilingualModule::GetLocalizationText(
      isFull ? "text_Engagement_Popup_Des_002" : "text_Engagement_Popup_Des_001"));
  // She sees the full trunk now, so ShowFull needn't open it again.
  if (isFull) HomePopups::SetShown("Engagement_PurchaseEnable");
}

// ---- what she has found since she last looked

Task<> EngagementOfferMainPanel::PlayUnlocks() {
  // The tour ends before the first flight, so the two don't overlap.
  co_await TrunkTour::Show(this);
  // Walks a copy, because rows_ can be replaced while a flight is awaited.
  const std::vector<Ref<EngagementMissionView>> rows = rows_;
  for (const Ref<EngagementMissionView>& row : rows) {
    if (IsDying() || InHide() || !event_) co_return;
    if (!EngagementEvent::IsDone(*row->Task()) || event_->IsFound(*row->Task())) continue;
    // Marked before the flight, so closing the panel halfway doesn't replay it next time. The
    // trunk itself still looks as before until ShowState runs at the landing.
    event_->MarkFound(*row->Task());
    ScrollRectMoveTool(m_ScollRect.Get()).MoveToViewPort(row->Owner()->Rect());
    co_await FlyIn(row).Ended();
  }
}

Task<> EngagementOfferMainPanel::FlyIn(Ref<EngagementMissionView> row) {
  // PlayUnlock returns the length of its animation in seconds; the icon leaves the row only after
  // that.
  co_await Seconds(row->PlayUnlock());
  if (IsDying() || !row || !event_) co_return;
  SceneObject* const thing = PlaceOf(*row->Task());
  // A reward without a place of its own, such as gems, flies to the box itself.
  const Vector3 end = thing ? thing->Position() : m_RewardBox->Owner()->Position();
  // A copy flies and the row keeps its icon. KeepWorld lets it start exactly where the icon
  // stands, though its parent is now the panel.
  const Ref<SceneObject> flying = Instantiate(row->m_LoadableIcon->Owner(), Owner(), Reparent::KeepWorld);
  const float seconds = Fly(flying.Get(), BezierPathMode::CenterToEdge, end);
  Tween::Scale(flying.Get(), 1.8f, seconds);
  co_await Seconds(seconds);
  if (flying) flying->Destroy();
  if (IsDying() || !event_) co_return;
  m_RewardBox->Play("collecion_icon");
  // Only now does the piece appear in the trunk and the bar move on; with the last find the buy
  // button comes too.
  ShowState();
  co_await Seconds(0.4f);
}

// ---- it is hers

Task<> EngagementOfferMainPanel::OnBought(RewardList rewards) {
  // Hidden before the rewards are shown, so she can't buy a second time behind them.
  for (const Ref<SceneObject>& offer : {Ref<SceneObject>(m_ButtonIAP->Owner()), seal}) offer->SetActive(false);
  popupResult = "buy";
  co_await MultiplyRewardPop::Show(std::move(rewards)).Ended();
  // She may have closed the panel while the rewards were shown, so it is closed only if it isn't
  // dying already.
  if (!IsDying()) ClosePanel();
}
