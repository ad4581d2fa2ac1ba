/*
 * Fills the page of one contest and keeps it true while it is in sight. SetContest writes the
 * parts that stay as they are, then OnUpdate compares her energy and the contest's state with what
 * was shown last and redraws only what differs. The accept button leads to the runway, or to an
 * offer to vote when energy is short. Showing and hiding the card also switches the row of
 * counters, so both go through the overrides here.
 */
#include "game/events/contest/contest_mission_info_view.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_countdown_view.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_no_enough_pop.h"
#include "game/events/contest/contest_play.h"
#include "game/events/contest/contest_prizes.h"
#include "game/events/contest/contest_vote_popup.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/items/views/item_icon.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_progress.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestMissionInfoView)

void ContestMissionInfoView::OnCreated() {
  // Must be read before ShowCost first recolours the label; the button's label goes back to this
  // same colour.
  usualColor_ = m_TxtCostEnergy->color;
  close->onClick.Add<&ContestMissionInfoView::Close>(this);
  accetpButton->onClick.Add<&ContestMissionInfoView::Accept>(this);
}

void ContestMissionInfoView::SetContest(Ref<ContestMission> contest) {
  contest_ = std::move(contest);
  // Opening one contest takes the new mark from all contests of its type, not just from this one.
  GameEntry::GetModule<ContestModule>().MarkSeen(contest_->Type());
  place->Show(contest_->Place());
  person->Show(contest_->Guest());
  missionName->SetText(contest_->Name());
  missionDes->SetText(contest_->Description());
  m_TxtCostEnergy->SetText(std::to_string(contest_->Config().cost));
  premiumOverlay->SetActive(contest_->Type() == ContestType::Premium);
  ShowWishes();
  ShowContestPrizes(*rewards, *contest_);
  OnUpdate();
}

// The picture and its label are switched separately: no sprite hides the one, an empty text the
// other. The template needs both children for each name, such as "theme" and "themeName", since
// neither lookup is checked.
static void ShowPart(SceneObject& wish, const char* name, const Sprite* sign, const std::string& text) {
  wish.Find(name)->SetActive(sign != nullptr);
  wish.Find(name)->Get<Image>()->sprite = sign;
  SceneObject& label = *wish.Find(std::string(name) + "Name");
  label.SetActive(!text.empty());
  label.Get<Text>()->SetText(text);
}

void ContestMissionInfoView::ShowWishes() {
  const WardrobeCollectionConfig* collection =
      contest_->Config().providedCollectionID.empty()
          ? nullptr
          : GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(
                contest_->Config().providedCollectionID);
  // Either the collection or the wishes are shown, never both; an id for which no collection is
  // found falls back to the wishes.
  m_RequirementUI->SetActive(!collection);
  colectionRoot->SetActive(collection != nullptr);
  if (collection) {
    LoadIcon(*collectionIcon, collection);
    collectionName->SetText(collection->GetName());
    return;
  }
  for (const RequirementConfig& wish : contest_->Config().Requirements()) {
    const Ref<SceneObject> row = Instantiate("parts/ContestWish", m_RequirementUI.Get());
    // A wish for any item counts as a kind even with category None, and then shows its own name
    // instead of the category's. A wish with only a colour leaves kind and theme hidden.
    const bool hasKind = wish.category != DressCategory::None || wish.IsAnyItem();
    ShowPart(*row, "kind", hasKind ? DressupUIAsset::GetCategorySprite(wish.category) : nullptr,
             !hasKind           ? std::string()
             : wish.IsAnyItem() ? wish.Name()
                                : GameEnumTool::GetShowName(wish.category));
    ShowPart(*row, "theme", wish.tag != DressTag2::None ? DressupUIAsset::GetTag2Sprite(wish.tag) : nullptr,
             wish.tag != DressTag2::None ? GameEnumTool::GetShowName(wish.tag) : std::string());
    ShowPart(*row, "colour",
             wish.color != DressColor::None ? DressupUIAsset::GetColorSprite(wish.color) : nullptr,
             wish.color != DressColor::None ? GameEnumTool::GetShowName(wish.color) : std::string());
  }
}

bool ContestMissionInfoView::HasEnergy() const {
  return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::Energy) >= contest_->Config().cost;
}

// Without enough energy the whole button stands back, and its price glows.
void ContestMissionInfoView::ShowCost(bool isPaid) {
  // Stores the new value and compares the old one, so an unchanged answer costs nothing. isPaid_
  // starts as true, so the first call changes the look only if she can't pay.
  if (std::exchange(isPaid_, isPaid) == isPaid) return;
  m_TxtCostEnergy->color = isPaid ? usualColor_ : tooDear;
  accetpButton->label->color = isPaid ? usualColor_ : poorLabel;
  accetpButton->frame->sprite = Sprites::Find(isPaid ? "ui/button_main" : "ui/button_second");
  accetpButton->pressedSprite = Sprites::Find(isPaid ? "ui/button_main_pressed" : "ui/button_second_pressed");
}

// A contest may end while she reads about it.
void ContestMissionInfoView::OnUpdate() {
  if (!contest_) return;
  // Comes before the state check, because her energy can change while the state stays the same.
  ShowCost(HasEnergy());
  if (shown_ == contest_->State()) return;
  // It starts at None, so the first state of a contest is drawn as a change too.
  shown_ = contest_->State();
  stateView->ShowState(CommonUIStateData::ToCommonUIState(shown_));
  countdown->Follow(contest_);
  accetpButton->Owner()->SetActive(shown_ == ContestMissionState::Ready);
}

static Task<> OfferVote() {
  // The vote opens only if she agrees in the first popup; otherwise she is simply back on the
  // page.
  if (co_await ContestNoEnoughPop::Show(std::string(PropID::Energy))) co_await ContestVotePopup::Play();
}

void ContestMissionInfoView::Accept() {
  // Asked again here, since the button is hidden only at the next OnUpdate after the contest has
  // ended.
  if (contest_->State() != ContestMissionState::Ready) return;
  if (!progress->CheckForAcceptMission()) return;
  if (!HasEnergy()) return OfferVote().Forget();
  PlayContest(contest_).Forget();
}

// ---- as a card

void ContestMissionInfoView::ShowCounters(bool areHers) {
  if (FlyTargets::Current().bars) FlyTargets::Current().bars->ShowRow(areHers ? "Contest" : "");
}

void ContestMissionInfoView::OnDisabled() {
  // Covers a page that is switched off without Hide; when it is hiding, Hide has already put the
  // counters back.
  if (!IsHiding()) ShowCounters(false);
}

void ContestMissionInfoView::Show() {
  ShowCounters(true);
  ActivityCard::Show();
}

void ContestMissionInfoView::Hide() {
  ShowCounters(false);
  ActivityCard::Hide();
}

void ContestMissionInfoView::Close() {
  // A second tap while the card is on its way out does nothing.
  if (!IsHiding()) Owner()->GetInParents<ActivityMainView>()->CloseCard();
}
