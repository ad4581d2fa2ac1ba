/*
 * Shows one piece with the parts of its power and the price of its next star, and lets the player
 * buy it. StarUp::Open opens the panel, calls Init and waits on End; RaiseStar buys, plays the
 * effect and closes. The gain stays in gain_ until OnDestroyed hands it over, so the wardrobe's
 * points are presented after the panel is gone. Fill redraws everything that depends on the stars,
 * and runs again after a purchase or an unlock.
 */
#include "game/wardrobe/star_up_popup.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/common/analytics/intention.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/piece_preview.h"
#include "game/common/pieces/piece_signs.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"
#include "game/wardrobe/level_button.h"
#include "game/wardrobe/star_up_price.h"
#include "game/wardrobe/star_up_result.h"

REGISTER_TYPE(StarUpPopup)

Task<> StarUp::Open(const PropBagData& piece) {
  const PropBagData* shown = &piece;  // the inventory keeps it
  // The intention is opened before the panel; RaiseStar adds the price to it, and OnDestroyed
  // commits it.
  AnalyticsDressUp::StartTransactionIntention(piece.ConfigId(),
                                              AnalyticsDressUp::TRANSACTION_PURPOSE_UPGRADE);
  const Ref<StarUpPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<StarUpPopup>("ui/popup_starup");
  if (!popup) co_return;
  popup->Init(*shown);
  const std::optional<WardrobeGain> gain = co_await popup->End();
  if (gain) co_await LevelButton::ShowGain(*gain);
}

void StarUpPopup::OnCreated() {
  _mButtonClose->onClick.Add<&StarUpPopup::ClosePanel>(this);
  _mButtonStarUp->onClick.Add(this, [this] { RaiseStar().Forget(); });
}

void StarUpPopup::OnDestroyed() {
  AnalyticsDressUp::CommitTransactionIntention(
      AnalyticsDressUp::TRANSACTION_RESULT_CANCEL);  // unless she did it
  // The one place where End completes, so closing without a purchase also releases the waiting
  // Open, with an empty gain.
  end_.Succeed(std::move(gain_));
  UIPanel::OnDestroyed();
}

bool StarUpPopup::OnBackButtonPress() {
  // Closing the effect ends its Show, after which RaiseStar closes the panel.
  if (_mStarUpEffect->Owner()->IsActive())
    _mStarUpEffect->Close();
  else
    ClosePanel();
  return true;
}

void StarUpPopup::Init(const PropBagData& piece) {
  // Must be set first: the calls below read it, and OnLateUpdate does nothing while it is null.
  piece_ = &piece;
  const WardrobeCollectionConfig* collection =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(piece.dress->collectionId);
  // A piece that belongs to a collection goes by the collection's name, otherwise by its own.
  title->SetText(collection ? collection->GetName() : piece.dress->GetName());
  ShowRarity(*frame, piece.dress->rarity);
  ShowSigns();
  Fill();
  ShowPiece().Forget();
}

Task<> StarUpPopup::ShowPiece() {
  const Ref<StarUpPopup> self = this;
  const bool isShown = co_await preview->Show(piece_->ConfigId());
  // The flat icon is loaded only when the preview reports failure, and not if the panel was
  // destroyed meanwhile.
  if (self && !isShown) LoadIcon(*flatIcon, piece_->dress);
}

void StarUpPopup::ShowSigns() {
  ::ShowSigns(signs->Children(), *piece_->dress);
  const float wide = Layout::PreferredSize(*signs).x, room = frame->Rect()->Width();
  // Shrinks the row to the frame but never enlarges it: 300 wide in a room of 240 gives 0.8, 100
  // wide stays at 1. The lower bound of 1 keeps an empty row from dividing by zero.
  const float scale = std::min(1.f, room / std::max(1.f, wide));
  signs->SetLocalScale({scale, scale, 1});
}

void StarUpPopup::Fill() {
  const PropItemConfig_Dress& dress = *piece_->dress;
  const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  const ScoreManager::ItemPowerDetail now = scores.GetItemPowerData(dress, piece_->Star());
  kindIcon->Get<Image>()->sprite = DressupUIAsset::GetCategorySprite(dress.clothesType);
  kindName->SetText(GameEnumTool::GetShowName(dress.clothesType));
  kindPower->SetText(NumberText(now.itemPower));
  rarityPower->SetText(NumberText(now.rarityPower));
  starPower->SetText(now.upgradePower > 0 ? "+" + NumberText(now.upgradePower) : "–");
  starPower->color = now.upgradePower > 0 ? gainColor : noGainColor;
  power->SetText(NumberText(now.totalPower));
  stars->SetCount(piece_->Star());
  starsNow->SetText(std::to_string(piece_->Star()));

  const std::optional<StarUpCost> cost = StarUp::CostOf(*piece_);
  // No cost means no further star: the parts about the next one are hidden and the rest of Fill is
  // skipped.
  next->SetActive(cost.has_value());
  raise->SetActive(cost.has_value());
  counters->Owner()->SetActive(cost && StarUp::IsOpen());
  lock->SetActive(!StarUp::IsOpen());
  _mButtonStarUp->SetInteractable(StarUp::IsOpen());
  if (!cost) return;
  starsNext->SetText(std::to_string(piece_->Star() + 1));
  // Shows the difference, not the new total: 120 now and 150 with the next star give "+30".
  nextPower->SetText("+" + NumberText(scores.GetItemTotalPower(dress, piece_->Star() + 1) - now.totalPower));
  price->Show(*cost);
  counters->Show(cost->booster);
}

// A guide may open the stars while she looks at the piece.
void StarUpPopup::OnLateUpdate() {
  // Checked on every late update, so isUnlocking_ lets the opening start only once. It comes last
  // in the condition, to be set only when the others hold.
  if (piece_ && lock->IsActive() && StarUp::IsOpen() && !std::exchange(isUnlocking_, true)) OpenLock();
}

void StarUpPopup::OpenLock() {
  UISound::PlaySfx("audio/sfx/item_unlocks");
  Tween::Scale(lock.Get(), 1.3f, 0.5f).Easing(Ease::BackOut);
  // Fill comes after the fade, because it switches the lock off and makes the button usable.
  Tween::Fade(lock.Get(), 0, 0.3f).Delay(0.5f).OnDone([this] { Fill(); });
}

// What she lacks is on sale first; then it goes on by itself.
Task<> StarUpPopup::RaiseStar() {
  const Ref<StarUpPopup> self = this;
  const std::optional<StarUpCost> cost = StarUp::CostOf(*piece_);
  if (!cost || std::exchange(isRising_, true)) co_return;
  AnalyticsDressUp::UpdateTransactionIntention(
      {{cost->booster, double(cost->boosters)}, {std::string(PropID::SoftCurrency), double(cost->coins)}});
  const bool canPay = co_await NoEnough::Cover(cost->Prices());
  if (!self) co_return;
  // Cleared whatever the answer, so that she can try again after declining what was on sale.
  isRising_ = false;
  const int before = piece_->Star();
  gain_ = canPay ? StarUp::Buy(*piece_) : std::nullopt;
  if (!gain_) co_return;
  popupResult = AnalyticsKey::PopupResult_Upgrade;
  Fill();
  // Must follow Fill, which switches the counters on again when there is yet another star to buy.
  counters->Owner()->SetActive(false);
  frame->Parent()->SetActive(false);
  co_await _mStarUpEffect->Show(*piece_, before);
  if (self) ClosePanel();
}
