#include "game/wardrobe/wardrobe_view.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/new_pieces.h"
#include "game/wardrobe/star_up_popup.h"
#include "game/wardrobe/wardrobe_list.h"

REGISTER_TYPE(WardrobeView)

void WardrobeView::OnCreated() {
  back->onClick.Add<&WardrobeView::ClosePanel>(this);
  list->onTap = [this](const PropBagData& piece) {
    NewPieces::MarkSeen(piece);
    StarUpPopup::Open(piece).Forget();
    list->Refresh();
  };
  // Whatever is bought or upgraded in front of the list shows in it.
  GameEntry::PropManager().OnPropChanged.Add(this, [this](PropCategory, const std::string&, int) {
    if (isShowEnd()) Fill();
  });
}

void WardrobeView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  if (Stage::Current()) Stage::Current()->Look("wardrobe");
  list->ShowCollections();
  Fill();
}

void WardrobeView::OnHide(std::function<void()> onPlayHideEnd) {
  if (Stage::Current() && Stage::Current()->LooksAt() == "wardrobe") Stage::Current()->Look("home");
  UIPanel::OnHide(std::move(onPlayHideEnd));
}

void WardrobeView::Fill() {
  list->Refresh();
  pieces->SetText(Format("{0}/{1}", list->OwnedPieces(), list->AllPieces()));
  int sum = 0;
  for (const PropItemConfig_Dress* dress : GameEntry::PropManager().GetAllDressConfigList()) {
    const PropBagData* piece = GameEntry::PropManager().GetItemBagData(dress->id);
    if (piece->IsGained() && IsUpgradeEnable(dress->clothesType))
      sum += GameEntry::ScoreManager().GetItemTotalPower(*piece);
  }
  power->SetText(std::to_string(sum));
}

bool WardrobeView::OnBackButtonPress() {
  ClosePanel();
  return true;
}
