/*
 * Builds the shop's list of sections and the shortcuts above it, and keeps the two in step.
 * OnCreated fills the sections and makes the shortcuts; OnShow then takes the sign she followed
 * and the section asked for out of ShopModule, reports the visit and scrolls. After that
 * OnLateUpdate marks a shortcut by the list's position, unless a tap has settled it.
 */
#include "game/shop/panel/shop_main_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/guides.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/analytics/shop_events.h"
#include "game/shop/items/shop_tables.h"
#include "game/shop/panel/offer_carousel.h"
#include "game/shop/panel/shop_counter.h"
#include "game/shop/panel/shop_section.h"
#include "game/shop/shop_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ShopShortcut)
REGISTER_TYPE(ShopMainView)

void ShopShortcut::SetSelect(bool isSelected) {
  chosen->SetActive(isSelected);
  label->color = isSelected ? chosenColor : color;
}

void ShopMainView::OnCreated() {
  back->onClick.Add<&ShopMainView::ClosePanel>(this);
  moves_ = std::make_unique<ScrollRectMoveTool>(list.Get());
  moves_->topExtra = 74;  // the awning hangs over the list
  for (ShopSection* section : sections->GetAllInChildren<ShopSection>(true)) section->Fill();
  sections->GetInChildren<OfferCarousel>(true)->Fill();
  // Comes after the filling, because hidden sections get no shortcut, and the carousel hides its
  // own when there are no offers.
  AddShortcuts();
}

void ShopMainView::AddShortcuts() {
  std::vector<const ShopGroupConfig*> groups;
  for (const auto& [id, group] : ShopTables::Get().shopGroupConfigs) {
    const SceneObject* section = sections->Find(group.shopPackId);
    if (group.displayNavigation && section && section->IsActiveSelf()) groups.push_back(&group);
  }
  std::ranges::stable_sort(groups, {}, &ShopGroupConfig::order);
  for (const ShopGroupConfig* group : groups) {
    const Ref<ShopShortcut> shortcut = Instantiate<ShopShortcut>("parts/ShopShortcut", shortcuts.Get());
    shortcut->Owner()->name = "to" + group->id;
    shortcut->label->SetText(GameMultilingualModule::GetLocalizationText(group->title));
    // Can be followed without a check: groups holds just those whose section was found above.
    shortcut->section = sections->Find(group->shopPackId)->Rect();
    shortcut->Owner()->Get<QzButton>()->onClick.Add(this, [this, shortcut, pack = group->shopPackId] {
      ScrollTo(pack, false);
      // Also keeps the shortcuts in between from lighting up while the list moves past their
      // sections.
      tapped_ = shortcut;
    });
    shortcuts_.push_back(shortcut);
  }
}

void ShopMainView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  // Taken and emptied in one step, so that the next visit isn't credited to this sign.
  const ShopModule::SaleSign sign = std::exchange(GameEntry::GetModule<ShopModule>().followedSign, {});
  Owner()->GetOrAdd<ShopCounter>()->visit = {.shop = popupName, .source = "home_shop", .sign = sign.button};
  // Without a sign the visit is reported as coming from ShopIcon. The sale's popup leaves
  // StoreSalePopup as its source, and the visit is then reported under Gems with that source.
  AnalyticsShop::SendShopEnter(sign.source.empty() ? popupName : "Gems",
                               sign.source.empty() ? "ShopIcon" : sign.source, popupName);
  Layout::Rebuild(*list->content->Owner());  // tells the gems how wide they may stand
  Layout::Rebuild(*list->content->Owner());  // so now they know how many rows they need
  // Has to follow both rebuilds, since the rows of gems decide where the sections below them
  // stand.
  ScrollTo(Shop::TakeRequestedSection(), true);
  FTUETrigger::Dispatch(EFtueTriggerType::ShopMainViewOpen);
}

void ShopMainView::ScrollTo(std::string_view group, bool atOnce) {
  const SceneObject* section = group.empty() ? nullptr : sections->Find(group);
  // An empty, unknown or hidden group leaves the list where it is.
  if (!section || !section->IsActiveSelf()) return;
  const float y = moves_->GetTopPosY(*section->Rect());
  if (atOnce)
    moves_->SetTop(*section->Rect());
  else
    moves_->MovePositionY(y, 0.2f, Ease::SineInOut, {});
}

// The section at the top is the chosen one.
void ShopMainView::OnLateUpdate() {
  constexpr float nearly = 100;
  const float y = list->content->anchoredPosition.y;
  const ShopShortcut* current = shortcuts_.empty() ? nullptr : shortcuts_.front().Get();
  // The last match wins, so the shortcuts must stand in the order of their sections. With tops at
  // 0, 600 and 1400 and the list at 520, the limit is 620 and the second is chosen. If none
  // matches, the first one stays.
  for (const Ref<ShopShortcut>& shortcut : shortcuts_)
    if (moves_->GetTopPosY(*shortcut->section) <= y + nearly) current = shortcut.Get();
  // Comes before tapped_ is used, so the position decides again in the very frame she starts to
  // drag.
  if (list->IsDragging()) tapped_ = nullptr;
  if (tapped_) current = tapped_.Get();
  for (const Ref<ShopShortcut>& shortcut : shortcuts_) shortcut->SetSelect(shortcut.Get() == current);
}

bool ShopMainView::OnBackButtonPress() {
  ClosePanel();
  return true;
}
