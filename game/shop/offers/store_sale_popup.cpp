#include "game/shop/offers/store_sale_popup.h"

#include "engine/base/type_info.h"
#include "game/common/analytics/shop_context.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/common/shop.h"
#include "game/common/store_sales.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/shop/offers/store_sale.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(StoreSalePopup)

static constexpr const char* popup = "StoreSale_InActive";

// Sales of events go before it.
static bool IsOn() { return StoreSales::Current() == StoreSaleType::StoreSale; }
static bool HasFlown() {
  return GameEntry::GetModule<StorageManager>().StorageData().storeSaleSaveData->IsFlyed;
}

static void OpenShop(const char* button, const char* source) {
  ShopContext::buttonId = button;
  ShopContext::saleSource = source;
  Shop::Open("Gems");
}

void StoreSalePopup::OnCreated() {
  closeButton->onClick.Add<&StoreSalePopup::Leave>(this);
  goButton->onClick.Add(this, [this] {
    popupResult = "see more";
    ClosePanel();
    OpenShop("popup_store_sale", "StoreSalePopup");
  });
}

void StoreSalePopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  if (!IsOn()) return;
  GameTimeText& time = *clock->GetInChildren<GameTimeText>();
  time.OnTimeEndAction = [this] { ClosePanel(); };
  time.SetCountDown(StoreSale::EndDate());
}

void StoreSalePopup::Leave() {
  if (IsOn() && !HasFlown()) MapButtons::FlyInto("StoreSale", sign).Forget();
  ClosePanel();
}

bool StoreSalePopup::OnBackButtonPress() {
  Leave();
  return true;
}

// ---- at home

static Task<PopupShowResult> ShowOnce() {
  if (!IsOn() || HomePopups::WasShown(popup)) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(popup);
  co_return co_await HomePopups::UntilClosed("ui/StoreSalePopup");
}
HOME_POPUP(popup, ShowOnce)

static const bool isButtonRegistered = MapButtons::Register(
    {.name = "StoreSale",
     .path = [] { return std::string("ui/StoreSaleMapButton"); },
     .isDue = [] { return IsOn() && (HasFlown() || HomePopups::WasShown(popup)); },
     .onClick = [] { OpenShop("icon_store_sale", "StoreSaleIcon"); },
     .endTime = [] { return StoreSale::EndDate(); },
     .isNew = [] { return !HasFlown(); },
     .markSeen = [] { GameEntry::GetModule<StorageManager>().Edit().storeSaleSaveData->IsFlyed = true; }});
