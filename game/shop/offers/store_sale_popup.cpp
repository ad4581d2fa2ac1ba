/*
 * Runs the store sale's popup and registers the sale's door at home. The door either shows the
 * popup and waits until it is closed, or goes straight to the gems in the shop. Both ways into the
 * shop pass through OpenShop, which names the button she pressed.
 */
#include "game/shop/offers/store_sale_popup.h"

#include "engine/base/type_info.h"
#include "game/common/home_doors.h"
#include "game/common/shop.h"
#include "game/common/store_sales.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/shop/offers/store_sale.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(StoreSalePopup)

// Sales of events go before it.
static bool IsOn() { return StoreSales::Current() == StoreSaleType::StoreSale; }

static void OpenShop(const char* button, const char* source) {
  // Has to be set before the shop opens: ShopMainView::OnShow takes the sign and empties it.
  GameEntry::GetModule<ShopModule>().followedSign = {button, source};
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
  // Once the sale has ended, the clock gets no countdown; the panel still opens.
  if (!IsOn()) return;
  GameTimeText& time = *clock->GetInChildren<GameTimeText>();
  time.OnTimeEndAction = [this] { ClosePanel(); };
  time.SetCountDown(StoreSale::EndDate());
}

void StoreSalePopup::Leave() {
  // The flight isn't awaited, so the panel closes without waiting for the sign to land.
  if (IsOn() && MapButtons::IsAwaited("StoreSale")) MapButtons::FlyInto("StoreSale", sign).Forget();
  ClosePanel();
}

bool StoreSalePopup::OnBackButtonPress() {
  Leave();
  return true;
}

// ---- at home

static Task<PopupShowResult> Open(std::string source) {
  // Any source but "auto" goes directly to the shop and ends without waiting for it to close.
  if (source == "auto") co_return co_await HomePopups::UntilClosed("ui/StoreSalePopup");
  OpenShop("icon_store_sale", "StoreSaleIcon");
  co_return PopupShowResult::Ended;
}

static const bool hasDoor = HomeDoors::Register(
    {.name = "StoreSale",
     .isOn = &IsOn,
     .open = &Open,
     .isKnown =
         [] { return &GameEntry::GetModule<StorageManager>().StorageData().storeSaleSaveData->IsFlyed; },
     .popup = "StoreSale_InActive",
     .endTime = [] { return StoreSale::EndDate(); }});
