/*
 * Shows the week's coat as a long track, lets it close as far as her buttons reach, and gives out
 * the presents beside it. ShowEvent draws the count she last saw; once the panel has opened, Climb
 * moves from there to the present count, and ShowNextPresent scrolls to what can be claimed.
 * Everything on the coat is placed by ShowFill from one number, the fill, in rows. A tap goes
 * through OnClick to a claim, the shop or a hint at the pass. `event_` can become null while the
 * panel is open, so it is tested again after waits.
 */
#include "game/events/fashion_week/fashion_week_info_pop.h"

#include <algorithm>
#include <cmath>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/map_buttons.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/event_time_view.h"
#include "game/events/fashion_week/fashion_week_item_node_view.h"
#include "game/events/fashion_week/fashion_week_item_view.h"
#include "game/events/fashion_week/fashion_week_module.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/shop_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(FashionWeekInfoPop)

static FashionWeekModule& Week() { return GameEntry::GetModule<FashionWeekModule>(); }

void FashionWeekInfoPop::ShowEvent() {
  closeButton->onClick.Add(this, [this] { ClosePanel(); });
  pass->Button().onClick.Add(this, [] {
    if (Week().IsActive()) Week().Pass()->Buy({.source = "button_click"});
  });
  // ShowPass also refreshes the rows, so the premium pockets open in the same moment as the pass
  // is shown as bought.
  Week().BuyIAPFinish.Add(this, [this] {
    ShowPass();
    passBought->SetLocalScale({0, 0, 1});
    Tween::Scale(passBought.Get(), 1, 0.4f).Easing(Ease::BackOut);
    UISound::PlaySfx("audio/sfx/se_level_unlock");
  });
  time->Follow(event_);
  title->SetText(event_->name());
  Dress();
  // Rows and levels are paired by position: the week needs at least as many levels as the panel
  // has rows.
  for (std::size_t i = 0; i < rows.size(); ++i) {
    rows[i]->Init(*event_, *event_->Levels()[i]);
    rows[i]->onClick = [this](FashionWeekItemView& row, bool isFree) { OnClick(row, isFree); };
  }
  // Starts from the count she saw last, not the present one; the difference is what Climb plays.
  shown_ = event_->ShowedCurrency();
  ShowFill(FillOf(shown_), shown_, false);
  ShowPass();
}

void FashionWeekInfoPop::OnPlayShowEnd() {
  UIPanel::OnPlayShowEnd();
  if (event_ && event_->CurrencyCount() > shown_)
    Climb().Forget();
  else
    ShowNextPresent();
}

void FashionWeekInfoPop::Dress() {
  const std::string& id = event_->Row().id;
  place->Show("pictures/" + id + "_top");
  person->Show("pictures/" + id + "_coat");
  for (const Ref<Image>& piece : cloth) piece->sprite = Sprites::Find(id + "/" + piece->Owner()->name);
  for (const std::string& piece : event_->GetPieces())
    if (const PropItemConfig_Dress* dress = GameEntry::GetModule<GamePropManager>().GetDressConfigById(piece);
        dress && dress->clothesType == DressCategory::Shoes)
      LoadIcon(*shoes, dress);
}

void FashionWeekInfoPop::ShowPass() {
  ShopItem* const item = Week().Pass();
  const bool isHers = event_ && event_->HasPass();
  pass->Owner()->SetActive(item && !isHers && Week().IsActive());
  passBought->SetActive(isHers);
  if (item) pass->SetPurchase(*item);
  passText->SetText(GameMultilingualModule::GetLocalizationText(
      isHers ? "txt_FashionWeek_Mission_Info_Premium_Actived" : "txt_FashionWeek_Pass_Info"));
  // The pass decides the state of the premium pockets, so they follow each change here.
  UpdateRows();
}

// ---- the coat closes

static constexpr float rowHeight = 250, firstRow = 97;  // of the coat above its first button
static constexpr float beyond = 0.76f;                  // rows from the last button to the hem

float FashionWeekInfoPop::FillOf(int count) const {
  const float fill = event_->Track().FillOf(count), closed = std::floor(fill);
  if (count >= event_->Track().Last()) return fill + beyond;
  // A fill of 3.1 is moved on to 3.22, while 3.5 stays; below the first button nothing is moved.
  // With the last button the fill jumps on to the hem instead.
  return closed < 1 ? fill : std::max(fill, closed + 0.22f);  // the needle covers no closed button
}

Task<> FashionWeekInfoPop::Climb() {
  const int count = event_ ? event_->CurrencyCount() : shown_;
  if (count <= shown_) co_return;
  const Ref<FashionWeekInfoPop> self = this;
  const TouchLock lock("FashionWeekInfo_Reward");
  // Both the panel's count and the stored one move on before the first wait, so a second Climb
  // meanwhile finds nothing new and returns at once.
  const int before = std::exchange(shown_, count);
  event_->SetShowedCurrency(count);
  list->StopMoving();
  const bool isWhole = count >= event_->Track().Last();
  // 50 new buttons take 1.3 seconds, or 1 second if they finish the coat; no climb takes longer
  // than 5.
  const float seconds = std::clamp(float(count - before) * 0.02f + 0.3f, 0.3f, isWhole ? 1.f : 5.f);
  Tween::Value(Owner(), FillOf(before), FillOf(count), seconds, [this](float fill) {
    // FillOf may set the needle a little ahead of the true count, so the number is held at
    // `shown_`.
    if (event_) ShowFill(fill, std::min(event_->Track().CountOf(fill), shown_), true);
  }).Easing(Ease::SineInOut);
  co_await Seconds(seconds + 0.05f);
  if (!self || !event_) co_return;
  // Sets the exact end value, whatever the last frame of the tween drew.
  ShowFill(FillOf(shown_), shown_, true);
  co_await Seconds(0.3f);  // she sees how far she is
  if (self) ShowNextPresent();
}

// The climb leaves what it has reached behind, so the track glides back to the first present that waits.
void FashionWeekInfoPop::ShowNextPresent() {
  const auto next = std::ranges::find_if(rows, [](const Ref<FashionWeekItemView>& row) {
    return row->free->State() == InfoRewardState::Claim || row->premium->State() == InfoRewardState::Claim;
  });
  if (next == rows.end()) return;
  ScrollRectMoveTool sight(list.Get());
  sight.topExtra = 230;  // below the top bar
  sight.MoveToViewPort((*next)->Owner()->Rect());
}

void FashionWeekInfoPop::ShowFill(float fill, int count, bool isAnimated) {
  // The first row is shorter than the others: a fill of 0.5 gives 48.5 units, and a fill of 3
  // gives 97 + 2 * 250 = 597.
  const float length = fill < 1 ? firstRow * fill : firstRow + rowHeight * (fill - 1);
  const float top = closed->Rect()->anchoredPosition.y, end = top - length;
  const bool isWhole = fill >= float(rows.size()) + beyond;
  closed->SetActive(length > 0);
  closed->Rect()->SetHeight(length);
  for (SceneObject* part : {opens.Get(), needle.Get(), bubble.Get()}) part->SetActive(!isWhole);
  hemMiddle->SetActive(isWhole);
  opens->Rect()->anchoredPosition.y = end;
  needle->Rect()->anchoredPosition.y = end + 6;
  bubble->Rect()->anchoredPosition.y = end - 6;
  amount->SetText(std::to_string(count));
  // Without animation the rows are always refreshed; during a climb, which comes here again and
  // again, only when a row reports a change.
  bool hasClosed = !isAnimated;
  for (const Ref<FashionWeekItemView>& row : rows) {
    const bool isReached = fill >= float(row->Level().Index);
    // `|=` doesn't short-circuit, so SetReached runs for each row even after one has reported a
    // change.
    hasClosed |= row->SetReached(isReached, isAnimated);
    // Positions grow more negative downwards, so for a row below the closed end the difference is
    // its distance from that end, which `edge` turns into the button's offset.
    row->PlaceButton(isReached ? 0 : edge.At(end - row->Owner()->Rect()->anchoredPosition.y));
  }
  if (hasClosed) UpdateRows();
  // Her face stays as long as the needle is in sight below it; then the track follows, and soon shows what comes next.
  const float view = list->ViewSize().y, hidden = -end - (view - 170);
  // In a view 1000 high the track stands still until the end is 830 down. Then it moves twice as
  // fast as the needle, until 940, where both terms are 220; from there it keeps the needle at
  // 720. The clamp holds it within the list.
  track->Rect()->anchoredPosition.y =
      std::clamp(std::min(2 * hidden, -end - view * 0.72f), 0.f, list->HiddenSize().y);
}

void FashionWeekInfoPop::UpdateRows() {
  if (!event_) return;  // it has been settled while she looks at it
  bool hasFirst = false;
  for (const Ref<FashionWeekItemView>& row : rows) {
    row->UpdateState(*event_);
    // The exchange yields false only once, so the topmost claimable pocket is marked, the free one
    // before the premium one of the same row. With row 2 premium and row 3 free waiting, row 2 is
    // marked.
    for (FashionWeekItemNodeView* pocket : {row->free.Get(), row->premium.Get()})
      if (pocket->State() == InfoRewardState::Claim) pocket->MarkFirst(!std::exchange(hasFirst, true));
  }
}

// Looks at the free side only, unlike ShowNextPresent, because the guide points to the "free"
// pocket of this row.
FashionWeekItemView* FashionWeekInfoPop::FirstWaiting() const {
  for (const Ref<FashionWeekItemView>& row : rows)
    if (row->free->State() == InfoRewardState::Claim) return row.Get();
  return nullptr;
}

// Her head goes, and with it the week's name and its time, which would cover presents; the shade comes behind the top bar.
void FashionWeekInfoPop::OnUpdate() {
  UIPanel::OnUpdate();
  // ShowPass hides the button, so this condition is false again in the next frame.
  if (pass->Owner()->IsActiveSelf() && !Week().IsActive()) ShowPass();  // the week has just ended
  constexpr float full = 160;
  // Scrolled by 40, the shade is at 0.25 and the names at 0.75; from 80 on the names let touches
  // through to what lies below them.
  const float gone = std::clamp(track->Rect()->anchoredPosition.y / full, 0.f, 1.f);
  shade->Get<CanvasGroup>()->alpha = gone;
  names->alpha = 1 - gone;
  names->blocksInput = gone < 0.5f;
}

// ---- presents

void FashionWeekInfoPop::OnClick(FashionWeekItemView& row, bool isFree) {
  if (!event_) return ClosePanel();
  switch ((isFree ? row.free : row.premium)->State()) {
    case InfoRewardState::Claim:
      return Claim(&row, isFree).Forget();
    case InfoRewardState::Lock:
      return OfferButtons().Forget();
    case InfoRewardState::IAP:  // its price stands on the pass: only a tap there pays
      Tween::Scale(pass->Owner(), 1.08f, 0.12f).BackAndForth(1);
      return;
    default:
      return;
  }
}

// The row is taken as a Ref by value, so the coroutine has its own copy and can still use it after
// the tap handler has returned.
Task<> FashionWeekInfoPop::Claim(Ref<FashionWeekItemView> row, bool isFree) {
  // The present is given and saved before any popup opens, so closing the panel early doesn't lose
  // it. An empty list means there was nothing to claim.
  const RewardList rewards = event_->DoReward(isFree, row->Level());
  if (rewards.empty()) co_return;
  if (isFree && event_->Data().GuideStep == FWGuideStep::FeedInfo)
    event_->ChangeGuideStep(FWGuideStep::Finish);  // she knows how
  UpdateRows();
  MapButtons::Refresh("FashionWeek").Forget();
  const Ref<FashionWeekInfoPop> self = this;
  co_await ClothRewardPopup::OpenAsync(rewards,
                                       {.source = (isFree ? row->free : row->premium)->icon->Owner()});
  // Waits until the reward popup is done, so the two popups come one after the other; the list
  // isn't empty here, so front() exists.
  if (self && event_ && event_->IsLastPiece(rewards.front()->ID()))
    co_await CollectionFinishPopup::Open("ui/CollectionFinishPopup", *event_);
  if (self) ShowNextPresent();
}

Task<> FashionWeekInfoPop::OfferButtons() {
  const Ref<FashionWeekInfoPop> self = this;
  co_await CurrencyEventWays::OpenShop(Week(), "button_click", true);
  // Climb compares the counts itself and does nothing if she bought no buttons.
  if (self) co_await Climb();
}
