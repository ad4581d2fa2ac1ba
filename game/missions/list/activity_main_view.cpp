/*
 * Runs the panel's pages and the stack of cards above them. A request from outside waits in Wanted
 * until OnShow takes it, or turns an open panel directly. Tabs, swipes and requests all end in
 * OnTurned, which alone makes a page current. Pages are filled when they are switched on and left
 * inactive when out of sight. While a card is open the page area is hidden, and closing the last
 * card brings it back or leads to the place she came from.
 */
#include "game/missions/list/activity_main_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/scrolling/scroll_rect_page.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ActivityBtnView)
REGISTER_TYPE(ActivityMainView)

void ActivityBtnView::OnUpdate() { dot->SetActive(Activities::HasDot(activityType)); }

static ActivityType& Wanted() {  // by whoever opens the panel
  static ActivityType wanted = ActivityType::None;
  return wanted;
}

void ActivityMainView::Open(ActivityType type) {
  ActivityMainView* panel = GameEntry::GetModule<UIManager>().GetUIByType<ActivityMainView>();
  if (panel && !panel->InHide()) {
    // Must come before the loop: with another place here, CloseCard would go there without
    // removing the last card, and the loop would not end.
    panel->cameFrom_ = GameStateType::Mission;
    while (!panel->cards_.empty()) panel->CloseCard();
    return panel->Turn(type);
  }
  // A reset also drops a wish that no opening has taken yet.
  RuntimeResetter::Register("ActivityMainView", [] { Wanted() = ActivityType::None; });
  Wanted() = type;
  Home::Open(GameStateType::Mission);
}

void ActivityMainView::OnCreated() {
  back->onClick.Add<&ActivityMainView::ClosePanel>(this);
  pages->OnDragStartAction.Add<&ActivityMainView::ShowAll>(this);
  pages->OnDragEndAction.Add(this, [this](int index, bool) { OnTurned(index); });
  // Once the movement has ended only the page in sight stays active. The others are filled anew
  // when they are next needed.
  pages->OnMoveEndAction.Add(this, [this](int index) {
    for (int i = 0; i < std::ssize(pages_); ++i) pages_[i].object->SetActive(i == index);
  });
}

void ActivityMainView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  PlacePages();
  // No page is current yet, so Turn does not take the wanted page for the present one, and the
  // first turn makes no sound.
  current_ = -1;
  Turn(std::exchange(Wanted(), ActivityType::None), false);
  if (current_ < 0)
    Turn(ActivityType::Mission, false);  // nobody wants another page, or it isn't open any more
}

// Tabs and pages stand in the same order.
void ActivityMainView::PlacePages() {
  pages_.clear();
  for (const Ref<SceneObject>& child : strip->Children()) {
    IActivityUIControl* list = child->Get<IActivityUIControl>();
    for (ActivityBtnView* tab : tabs->GetAllInChildren<ActivityBtnView>(true)) {
      // A child without a list matches no tab. A list that isn't open has its tab hidden and gets
      // no entry, so the indexes in pages_ count open pages only.
      if (!list || tab->activityType != list->ActivityType()) continue;
      tab->Owner()->SetActive(list->IsOpen());
      if (list->IsOpen()) pages_.push_back({list, child, tab->Owner()->Get<Toggle>()});
    }
    child->SetActive(false);
  }
  const float count = float(pages_.size());
  // With three pages the right anchor becomes 3, and the second page spans 1/3 to 2/3 of the
  // strip. Given a left anchor of 0, each page is as wide as the strip's parent.
  strip->Rect()->anchorMax.x = count;
  for (std::size_t i = 0; i < pages_.size(); ++i) {
    RectTransform& rect = *pages_[i].object->Rect();
    rect.anchorMin.x = float(i) / count;
    rect.anchorMax.x = float(i + 1) / count;
    // Pages are placed at each showing, so the handler of the last time has to go first, or one
    // tap would turn several times.
    pages_[i].tab->onChanged.RemoveAll(this);
    pages_[i].tab->onChanged.Add(this, [this, type = pages_[i].list->ActivityType()](bool isOn) {
      if (isOn) Turn(type);
    });
  }
  pages->SetPageCount(int(pages_.size()));
}

void ActivityMainView::Turn(ActivityType type, bool isAnimated) {
  const auto found =
      std::ranges::find(pages_, type, [](const Page& entry) { return entry.list->ActivityType(); });
  // A page that isn't open is ignored, and current_ stays as it was. OnShow relies on this to
  // notice that it must fall back.
  if (found == pages_.end()) return;
  const int index = int(found - pages_.begin());
  if (index == current_) return;
  // A moving strip passes over the pages between, so all of them must be filled. A jump needs just
  // its target.
  if (isAnimated)
    ShowAll();
  else
    found->object->SetActive(true), found->list->InitData();
  if (pages->currentPage() == index) return OnTurned(index);  // the panel was opened again
  pages->SetPage(index, isAnimated);
}

void ActivityMainView::ShowAll() {
  for (const Page& entry : pages_) {
    // Active pages were filled when they were switched on and are not filled twice.
    if (entry.object->IsActiveSelf()) continue;
    entry.object->SetActive(true);
    entry.list->InitData();
  }
}

void ActivityMainView::OnTurned(int index) {
  if (index == current_) return;
  if (current_ >= 0) GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/popUp");
  // Set before the tab is switched on, because the tab's handler calls Turn, which then finds the
  // page already current and stops.
  current_ = index;
  sceneLocation = pages_[index].list->Location();
  pages_[index].tab->SetOn(true);
  pages_[index].list->Show(false);
}

// The first card hides the page area, a further one only the card below it. That card stays on the
// stack and is shown again when the upper one closes.
void ActivityMainView::OpenCard(Ref<ActivityCard> card) {
  if (cards_.empty())
    page->SetActive(false);
  else
    cards_.back()->Hide();
  cards_.push_back(std::move(card));
  cards_.back()->Show();
}

void ActivityMainView::ReturnFromCard(GameStateType place) {
  // Ignored when no card is open, since the place belongs to a card, and for places that are
  // neither home nor main menu.
  if (!cards_.empty() && GameStateTool::IsHomeOrMainMenu(place)) cameFrom_ = place;
}

void ActivityMainView::CloseCard() {
  if (cards_.empty()) return;
  // The last card leads back to where she came from. This returns before anything is taken off the
  // stack.
  if (cards_.size() == 1 && cameFrom_ != GameStateType::Mission) return Home::Open(cameFrom_);
  const Ref<ActivityCard> card = cards_.back();
  cards_.pop_back();
  if (card) card->Hide();
  if (!cards_.empty()) return cards_.back()->Show();
  page->SetActive(true);
  page->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(page.Get(), 1, 0.16f);
  // The page kept its content beneath the card; true tells it that this is a return and not a turn
  // to it.
  pages_[current_].list->Show(true);
}

bool ActivityMainView::OnBackButtonPress() {
  if (cards_.empty())
    ClosePanel();
  else
    CloseCard();
  return true;
}
