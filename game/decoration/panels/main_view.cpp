/*
 * Shows a visit to her studios and the street to choose among them. OnInit builds the street once
 * and leaves it hidden; OnShow starts Begin, which creates the visit and ties its browsing event
 * to ShowStreet, and this in turn updates the houses, the counters and the arrows. The module's
 * events lead to Refresh alone. visit_ is null until Begin has got past Home::Leave, so the
 * handlers test it before they use it.
 */
#include "game/decoration/panels/main_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/decoration/panels/income_jar.h"
#include "game/decoration/panels/keys_ring.h"
#include "game/decoration/panels/studio_item.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoMainView)

void DecoMainView::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  DecoEvents& events = GameEntry::GetModule<RoomDecoModule>().events;
  for (Event<>* change : {&events.onPlacementUnlock, &events.onPlacementItemChange, &events.onStudioSwitch,
                          &events.onKeysPanelClose, &events.onStudioDone})
    change->Add<&DecoMainView::Refresh>(this);
  closeButton->onClick.Add<&DecoMainView::ClosePanel>(this);
  keysButton->onClick.Add(this, [this] {
    if (visit_) visit_->ShowKeys().Forget();
  });
  hurry->onClick.Add(this, [this] {
    if (visit_) visit_->Hurry();
  });
  // This one is the pattern that BuildStreet copies. It stays hidden, and each copy is switched on
  // by itself.
  studioItem->SetActive(false);
  BuildStreet();
  ShowStreet(false);
}

void DecoMainView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  // Showing the panel again while it has a visit doesn't begin a second one.
  if (!visit_) Begin().Forget();
}

// The handlers are added before the visit begins, so they hear what it reports while it starts.
// The wait may outlast the panel, hence the test for dying before any member is touched. If no
// studio came of it, ClosePanel goes through, because its guard needs a studio.
Task<> DecoMainView::Begin() {
  if (!Home::Leave()) co_return UIPanel::ClosePanel();
  visit_ = MakeRef<StudioVisit>(signs.Get());
  visit_->onBrowsing.Add<&DecoMainView::ShowStreet>(this);
  visit_->onTour.Add(this, [this](bool isOn) { hurry->Owner()->SetActive(isOn); });
  co_await visit_->Begin().Ended();
  if (IsDying()) co_return;
  if (Event<bool>* moved = visit_->MovedEvent()) moved->Add<&DecoMainView::ShowArrows>(this);
  if (!visit_->Studio()) ClosePanel();
}

// After hers come some that are still being built: there is always one to look forward to.
void DecoMainView::BuildStreet() {
  // With two studios known, two coming ones fill up to four: the houses stand at 24, 254, 484 and
  // 714, and the content is 24 + 4 * 230 = 944 wide. With five known, max still gives one more.
  // The size is cast to int so that the difference can go below zero.
  constexpr float first = 24, apart = 230;
  constexpr int least = 4;
  const auto add = [&](DecoStudio* studio, const std::string& id, const std::string& picture) {
    const Ref<DecoStudioItem> item = Instantiate(studioItem->Get<DecoStudioItem>(), _content.Get());
    item->Owner()->name = id;
    // The count is read before this house is pushed, so it is the house's own index.
    item->Owner()->Rect()->anchoredPosition.x = first + apart * float(studios_.size());
    item->Owner()->SetActive(true);
    item->Show(studio, picture);
    item->onVisit = [this](DecoStudio& wished) {
      if (visit_ && visit_->Studio() != &wished) visit_->GoTo(wished).Forget();
    };
    item->onMoveIn = [this](DecoStudio& wished) {
      wished.MakeMain();
      Refresh();
    };
    studios_.push_back(item);
  };
  const std::vector<DecoStudio*>& known = GameEntry::GetModule<RoomDecoModule>().elements.Studios();
  for (DecoStudio* studio : known) add(studio, studio->row->id, studio->row->selectionImage);
  for (int i = 0; i < std::max(1, least - int(known.size())); ++i) {
    const std::string picture = i % 2 ? "bg_room_coming_02" : "bg_room_coming_01";
    add(nullptr, picture, "room_deco/studioicon/" + picture);
  }
  _content->Rect()->sizeDelta.x = first + apart * float(studios_.size());
}

void DecoMainView::ShowStreet(bool isBrowsing) {
  _selectStudioRoot->SetActive(isBrowsing);
  _decoPassiveIncomeRootUI->Owner()->SetActive(isBrowsing);
  closeButton->Owner()->SetActive(isBrowsing);
  progress->SetActive(isBrowsing);
  _decoSeProgress->Owner()->SetActive(isBrowsing);
  if (isBrowsing) Refresh();
  if (isBrowsing) ShowHouses();
  ShowArrows(false);
}

// As they are furnished now. The one that she is in is in sight.
void DecoMainView::ShowHouses() {
  for (const Ref<DecoStudioItem>& house : studios_) {
    house->ShowWindow();
    // The middle test keeps a coming house, which has no studio, from matching a visit that has
    // none either.
    if (visit_ && house->Studio() && house->Studio() == visit_->Studio())
      _loopList->SetPosition(_loopList->PositionOf(*house->Owner()->Rect()));
  }
}

// Where more of the room lies, once it has rested for a moment. A sign at that edge says it by itself.
void DecoMainView::ShowArrows(bool isMoving) {
  for (const auto& [arrow, side] :
       {std::pair(leftArrow, BrowsableLeft), std::pair(rightArrow, BrowsableRight)}) {
    // Drops the wait from an earlier call, so the two seconds count from the last time the room
    // came to rest. While it moves, the arrow is hidden and no new wait starts.
    Tween::CancelAll(arrow.Get());
    arrow->SetActive(false);
    if (isMoving) continue;
    Tween::After(arrow.Get(), 2, [this, arrow, side] {
      // The state is asked when the wait is over, as browsing may have ended meanwhile. Without a
      // visit the flags are BrowsableNone, which must fail the test for either side, since visit_
      // is used right behind it.
      const int flags = visit_ && visit_->IsBrowsing() ? visit_->Flags() : BrowsableNone;
      arrow->SetActive(IsBrowseable(flags, side) && !visit_->HasSignNear(arrow->Position()));
    });
  }
}

void DecoMainView::Refresh() {
  const DecoStudio* here = visit_ ? visit_->Studio() : nullptr;
  if (!here) return;
  // With 3 of 5 open places furnished it reads 3/5 on red; at 5/5 it turns green.
  _textProgress->SetText(Format("{0}/{1}", here->FilledCount(), here->OpenCount()));
  _textBg->color = here->FilledCount() < here->OpenCount() ? _redColor : _greenColor;
  for (const Ref<DecoStudioItem>& studio : studios_) studio->Refresh(here);
  _decoSeProgress->Refresh(*here);
}

void DecoMainView::ClosePanel() {
  // While she is in a studio and not browsing, the request is dropped. The back button comes
  // through here too and counts as handled either way.
  if (visit_ && visit_->Studio() && !visit_->IsBrowsing()) return;
  if (visit_) visit_->End().Forget();
  UIPanel::ClosePanel();
}

bool DecoMainView::OnBackButtonPress() {
  ClosePanel();
  return true;
}
