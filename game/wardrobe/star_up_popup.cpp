#include "game/wardrobe/star_up_popup.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/scoring/score_manager.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"
#include "game/wardrobe/star_up.h"

REGISTER_TYPE(StarUpPopup)

Task<> StarUpPopup::Open(const PropBagData& piece) {
  const PropBagData* shown = &piece;  // the inventory keeps it
  const Ref<StarUpPopup> popup = co_await GameEntry::UIManager().OpenUI<StarUpPopup>("ui/popup_starup");
  if (!popup) co_return;
  popup->piece_ = shown;
  popup->Fill();
}

void StarUpPopup::OnCreated() {
  m_ButtonClose->onClick.Add<&StarUpPopup::ClosePanel>(this);
  _mButtonStarUp->onClick.Add<&StarUpPopup::RaiseStar>(this);
  buyButton->onClick.Add<&StarUpPopup::Buy>(this);
}

bool StarUpPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}

void StarUpPopup::Fill() {
  const PropItemConfig_Dress& dress = *piece_->dress;
  const ScoreManager& scores = GameEntry::ScoreManager();
  const int now = scores.GetItemTotalPower(dress, piece_->Star());
  title->SetText(dress.GetName());
  story->SetText(dress.GetDescription());
  ShowRarity(*piece, dress.rarity);
  LoadIcon(*pieceIcon, &dress);
  stars->Owner()->SetActive(piece_->IsGained() && IsUpgradeEnable(dress.clothesType));
  stars->SetCount(piece_->Star());
  power->SetText(std::to_string(now));

  const StarUpConfig* next = StarUp::Next(*piece_);
  gainRow->SetActive(next != nullptr);
  costs->SetActive(next != nullptr);
  _mButtonStarUp->Owner()->SetActive(next != nullptr);
  if (next) {
    gain->SetText("+" + std::to_string(scores.GetItemTotalPower(dress, next->star) - now));
    boosters->SetText(std::to_string(next->booster));
    coins->SetText(std::to_string(next->softCurrency));
    LoadIcon(*boosterIcon, GameEntry::PropManager().GetItemConfig(StarUp::BoosterOf(*piece_)));
  }
  const std::optional<Price> price = piece_->IsGained() ? std::nullopt : PriceOf(dress);
  buyButton->Owner()->SetActive(price.has_value());
  if (!price) return;
  buyButton->label->Owner()->Get<Text>()->SetText(std::to_string(price->count));
  buyButton->icon->Owner()->Get<Image>()->sprite =
      Sprites::Find(price->currency == PropID::SoftCurrency ? "currency/coin" : "currency/gem");
}

void StarUpPopup::RaiseStar() {
  if (!StarUp::Buy(*piece_)) {
    NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_Wardrobe_StarTooDear"));
    return;
  }
  Fill();
  SceneObject* star = stars->Owner()->Children()[std::size_t(piece_->Star() - 1)].Get();
  star->SetLocalScale({2.2f, 2.2f, 1});
  Tween::Scale(star, 1, 0.4f).Easing(Ease::BackOut);
  UISound::PlaySfx("audio/sfx/points");
}

void StarUpPopup::Buy() {
  if (!BuyPiece(*piece_->dress))
    NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_DressUp_TooDear"));
  Fill();
}
