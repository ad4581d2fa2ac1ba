/*
 * Runs the furniture sheet for one placement of the current studio visit. OnShow takes the
 * placement from the visit's fitting, wires the buttons and the list, and makes a tab for each
 * category with pieces; a chosen tab fills the list, and a tap there tries a piece in the room.
 * Try, Open and Close wait for other things, so they hold a Ref to the view and look at it again
 * afterwards. Leaving goes from ClosePanel through Close to OnDispose, which closes the visit's
 * sheet.
 */
#include "game/decoration/panels/selection_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/home_popups.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/piece_price.h"
#include "game/decoration/room/placement_icon.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/panels/game_tip_view.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoSelectionView)

void DecoSelectionView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  StudioVisit* visit = StudioVisit::Current();
  placement_ = visit ? visit->Fitting().Placement() : nullptr;
  // The base version is called because the override below does nothing until isShowEnd() holds.
  // placement_ stays null here, which is why Close and OnDispose test it.
  if (!placement_) return UIPanel::ClosePanel();
  _titleText->SetText(placement_->GetName());
  Color::Parse(placement_->studio->row->baseColor, sign->color);
  signIcon->LoadSprite(placement_->GetIcon());
  for (const Ref<QzButton>& button : {_closeButton, outside})
    button->onClick.Add<&DecoSelectionView::ClosePanel>(this);
  _roleViewButton->onClick.Add<&DecoSelectionView::ToggleSheet>(this);
  list->onTap = [this](DecoItem& item, DecoPieceState state) { Tap(item, state); };
  list->onOpen = [this](DecoItem& item, DecoPieceState state) { Open(this, &item, state).Forget(); };
  BuildTabs();
}

// A single category needs no tab; what festivals have brought comes first.
void DecoSelectionView::BuildTabs() {
  // This tab is only the template: it stays off, and each copy is switched on by itself.
  categoryTab->SetActive(false);
  // Sorts a copy, so the placement keeps its own order. The sort is stable and puts true before
  // false: plain A, festival B, plain C becomes B, A, C.
  std::vector<DecoCategory*> sorted = placement_->categories;
  std::ranges::stable_sort(sorted, std::greater(),
                           [](const DecoCategory* category) { return category->row->festivalCategory; });
  for (const DecoCategory* category : sorted) {
    if (!category->HasPieces()) continue;
    const Ref<Toggle> tab = Instantiate(categoryTab->Get<Toggle>(), categoryTab->Parent());
    tab->Owner()->name = category->row->id;
    tab->Owner()->SetActive(true);
    tab->Owner()->GetInChildren<LoadableImage>()->LoadSprite(category->row->icon);
    tab->Owner()->GetInChildren<Text>()->SetText(
        GameMultilingualModule::GetLocalizationText(category->row->name));
    tab->onChanged.Add(this, [this, category](bool) { Choose(*category); });  // one is always chosen
    tabs_.push_back({category, tab});
  }
  categories->SetActive(tabs_.size() > 1);
  // The list grows by 96 and moves up by 48, so with its pivot in the middle the lower edge stays
  // where it was. This has to come before FitSheet, which reads the list's height.
  if (tabs_.size() < 2) {  // the list takes their place
    constexpr float tall = 96;
    RectTransform& area = *list->Owner()->Rect();
    area.sizeDelta.y += tall;
    area.anchoredPosition.y += tall / 2;
  }
  FitSheet();
  if (tabs_.empty()) return;
  // Opens at the category of the piece that stands there; with no piece, or one whose category has
  // no tab, at the first.
  const DecoItem* present = placement_->Item();
  const auto own =
      std::ranges::find_if(tabs_, [&](const auto& tab) { return present && present->category == tab.first; });
  Choose(*(own == tabs_.end() ? tabs_.front() : *own).first);
}

// As high as its fullest category, so that it doesn't jump between them. The room gets what is left.
void DecoSelectionView::FitSheet() {
  RectTransform& sheet = *_bgRect->Rect();
  float rows = 0;
  for (const auto& [category, tab] : tabs_) rows = std::max(rows, list->HeightOf(*category, *placement_));
  // Sheet less list is the frame around the rows. With a sheet of 1000 and a list of 700, rows of
  // 500 give 800; rows of 900 would give 1200 and are held at 1000, so the sheet only ever
  // shrinks.
  sheet.SetHeight(std::min(sheet.Height(), sheet.Height() - list->Owner()->Rect()->Height() + rows));
  if (StudioVisit* visit = StudioVisit::Current()) visit->Focus(sheet.Height());
}

void DecoSelectionView::ToggleSheet() {
  isSheetDown_ = !isSheetDown_;
  // A slide still running is dropped first, so that two quick taps don't pull the sheet both ways.
  Tween::CancelAll(_bgRect.Get());
  Tween::MoveAnchoredY(_bgRect.Get(), isSheetDown_ ? -_bgRect->Rect()->Height() : 0, 0.3f)
      .Easing(Ease::SineInOut);
  _roleViewButton->Owner()->Find("icon")->Get<Image>()->sprite =
      Sprites::Find(isSheetDown_ ? "glyph/shrink" : "glyph/expand");
  // The room is framed anew for the height that the sheet covers: none while it is down.
  if (StudioVisit* visit = StudioVisit::Current()) visit->Focus(isSheetDown_ ? 0 : _bgRect->Rect()->Height());
}

void DecoSelectionView::Choose(const DecoCategory& category) {
  // Set without notice, or each change would call Choose again. This also switches the chosen tab
  // back on when she taps it a second time.
  for (const auto& [each, tab] : tabs_) tab->SetOnWithoutNotice(each == &category);
  // category_ starts as null, so the first choice fills the list; choosing the same one again
  // leaves the list as it is.
  if (std::exchange(category_, &category) != &category) list->ShowCategory(category, *placement_);
  ShowCoins();
}

void DecoSelectionView::ShowCoins() {
  ShowPurse(*this, category_ && std::ranges::any_of(category_->items, &DecoItem::IsOnSale));
}

void DecoSelectionView::Tap(DecoItem& item, DecoPieceState state) {
  // While Close is asking about the piece that stands there, a tap must not change it.
  if (isClosing_) return;
  if (state == DecoPieceState::Exclusive) {
    // The owning studio may not be found; the tip then gets an empty name.
    const DecoStudio* home =
        GameEntry::GetModule<RoomDecoModule>().elements.Studio(item.row->studioExclusivity);
    return Tell(GameMultilingualModule::GetLocalizationText("txt_RoomDeco_Exclusive_Tips",
                                                            home ? home->GetName() : std::string()));
  }
  // A second tap on the standing piece tries nothing in its place. This comes before the check for
  // its files, which only a piece to be put there needs.
  if (placement_->Item() == &item) return Try(nullptr).Forget();
  if (!RoomDecoModule::IsHere(item))
    return Tell(GameMultilingualModule::GetLocalizationText("txt_Addressable_Tooltip_002"));
  Try(&item).Forget();
}

void DecoSelectionView::Tell(const std::string& text) {
  const Ref<GameTipView> tip = GameTipView::Create(_titleText->Owner());
  tip->SetText(text);
  tip->Show();
}

// The tick follows what really stands there.
Task<> DecoSelectionView::Try(DecoItem* item) {
  const Ref<DecoSelectionView> self = this;
  StudioVisit* visit = StudioVisit::Current();
  // The view and the visit may both be gone after this wait, so self is checked and the visit is
  // asked for again below.
  if (visit) co_await visit->Fitting().Try(item).Ended();
  if (!self || IsDying()) co_return;
  list->Refresh();
  // Compared with what stands there now: if another tap has won meanwhile, or the piece was
  // refused, there is no puff. Paint gets none either.
  const bool hasLanded = item && placement_->Item() == item && !item->IsPaint();
  DecoScenePlacementIcon* sign = StudioVisit::Current() ? StudioVisit::Current()->Sign(*placement_) : nullptr;
  if (hasLanded && sign) sign->Puff();
}

Task<> DecoSelectionView::Open(Ref<DecoSelectionView> self, DecoItem* item, DecoPieceState state) {
  co_await HomePopups::UntilClosed("ui/room_deco/DecoItemInfoPop", Arguments(item->row->id, int(state)));
  if (!self || self->IsDying()) co_return;
  // The pop-up may have changed what she owns, so the rows and the purse are both brought up to
  // date.
  self->list->Refresh();
  self->ShowCoins();
}

bool DecoSelectionView::OnBackButtonPress() {
  // The press counts as handled even when ClosePanel ignores it.
  ClosePanel();
  return true;
}

void DecoSelectionView::ClosePanel() {
  // The order matters: a press before the sheet has fully come must not set isClosing_, or it
  // could never be closed by her. Once it is set, further presses start no second Close.
  if (!isShowEnd() || std::exchange(isClosing_, true)) return;
  Close().Forget();
}

Task<> DecoSelectionView::Close() {
  const Ref<DecoSelectionView> self = this;
  _clickMask->SetActive(true);
  const DecoItem* item = placement_ ? placement_->Item() : nullptr;
  // A piece that she doesn't own brings the offer to buy; one that she owns but has only on trial
  // brings its info, marked as in use. Otherwise the sheet closes without a question.
  if (item && item->Owned() == 0)
    co_await HomePopups::UntilClosed("ui/room_deco/popup_deco_buy_submit", Arguments(item->row->id));
  else if (item && placement_->IsOnTrial())  // it is hers, and stands elsewhere
    co_await HomePopups::UntilClosed("ui/room_deco/DecoItemInfoPop",
                                     Arguments(item->row->id, int(DecoPieceState::InUse), true));
  if (self && !IsDying()) UIPanel::ClosePanel();
}

// However it goes, what she hasn't bought doesn't stay.
void DecoSelectionView::OnDispose() {
  UIPanel::OnDispose();
  ShowPurse(*this, false);
  StudioVisit* visit = StudioVisit::Current();
  // isEnded_ is set only when there is a visit and a placement, and keeps CloseSheet from being
  // called twice.
  if (visit && placement_ && !std::exchange(isEnded_, true)) visit->CloseSheet().Forget();
}
