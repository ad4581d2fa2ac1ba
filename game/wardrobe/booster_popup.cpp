/*
 * Opens a popup for one booster, shows its name, icon and count, and leads to the shop. Open waits
 * for the UIManager and then calls Show, which sets id_. The handlers are added once at creation
 * and read id_ when they run, so they follow the booster shown last.
 */
#include "game/wardrobe/booster_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/common/shop.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(WardrobeBoosterPopup)

Task<> WardrobeBoosterPopup::Open(std::string id) {
  const Ref<WardrobeBoosterPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<WardrobeBoosterPopup>("ui/popup_wardrob_booster");
  // The wait can end without a popup; then there is nothing to fill.
  if (popup) popup->Show(id);
}

void WardrobeBoosterPopup::OnCreated() {
  buttonClose->onClick.Add<&WardrobeBoosterPopup::ClosePanel>(this);
  // No way to buy is shown when the shop has no such section.
  buttonBuy->Owner()->SetActive(Shop::Exists("Boosters"));
  buttonBuy->onClick.Add(this, [this] {  // one more than she has: the smallest pack
    // With 3 owned it asks for 4, so she is always short by exactly one.
    NoEnough::Cover({{id_, GameEntry::GetModule<GamePropManager>().GetItemCount(id_) + 1}}).Forget();
  });
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(this,
                                                            [this](PropCategory, const std::string& id, int) {
                                                              // The event comes for other items too; only a change
                                                              // of this one rewrites the text.
                                                              if (id == id_) ShowCount();
                                                            });
}

bool WardrobeBoosterPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void WardrobeBoosterPopup::Show(const std::string& id) {
  id_ = id;
  const IPropItemConfig* config = GameEntry::GetModule<GamePropManager>().GetItemConfig(id);
  if (config) textName->SetText(config->GetName());
  LoadIcon(*imageBooster, config);
  ShowCount();
}

void WardrobeBoosterPopup::ShowCount() {
  textCount->SetText(GameMultilingualModule::GetLocalizationText(
      "txt_Wardrobe_Have", GameEntry::GetModule<GamePropManager>().GetItemCount(id_)));
}
