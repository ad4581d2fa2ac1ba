/*
 * Shows one piece and sells it if it can be had for a price. Show decides between three states:
 * for sale, locked with a word about its source, or already hers. ShowPrice writes the price and
 * remembers it in shown_; Buy compares that with the current price before and after it waits for
 * more currency, and turns to ReadAnew if they differ. The result goes through end_: true from a
 * finished purchase, false from OnDestroyed in all other cases.
 */
#include "game/shop/pieces/piece_buy_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_look.h"
#include "game/common/analytics/intention.h"
#include "game/common/analytics/transaction.h"
#include "game/common/dressup.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/hair_color.h"
#include "game/common/pieces/piece_preview.h"
#include "game/common/pieces/piece_signs.h"
#include "game/common/stage/stage.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/scoring/score_manager.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PieceBuyPopup)

Task<bool> PieceBuyPopup::Ask(std::string id, bool isJudged) {
  const Ref<PieceBuyPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<PieceBuyPopup>("ui/popup_dressup_buy");
  if (!popup) co_return false;
  popup->Show(*FindDress(id), isJudged);
  co_return co_await popup->end_.Task();
}

void PieceBuyPopup::OnCreated() {
  closeButton->onClick.Add<&PieceBuyPopup::Leave>(this);
  leaveButton->onClick.Add(this, [this] {
    popupResult = "remove";
    Leave();
  });
  buyButton->onClick.Add(this, [this] { Buy().Forget(); });
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(this,
                                                            [this](PropCategory, const std::string&, int) {
                                                              // The purse can change before Show has set the
                                                              // piece, and ShowPrice reads dress_ without asking.
                                                              if (dress_) ShowPrice();
                                                            });
}

void PieceBuyPopup::OnDestroyed() {
  end_.Succeed(false);  // unless it was bought
  UIPanel::OnDestroyed();
}

bool PieceBuyPopup::OnBackButtonPress() {
  Leave();
  return true;
}

void PieceBuyPopup::Leave() {
  // A visible lock means that ShowSource has renamed the popup to "unavailable_" and the id, and
  // has reported the click that opened it. This is the close that belongs to it.
  if (lock->IsActiveSelf()) SendUIInteraction("popup", popupName, "close", "popup_" + popupName);
  ClosePanel();
}

void PieceBuyPopup::Show(const PropItemConfig_Dress& dress, bool isJudged) {
  dress_ = &dress;
  const WardrobeCollectionConfig* collection =
      dress.collectionId.empty()
          ? nullptr
          : GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(dress.collectionId);
  // The judged case wins over the collection's name, and that over the name of the piece.
  title->SetText(isJudged     ? GameMultilingualModule::GetLocalizationText("txt_DressSubmitBuy_Title_2")
                 : collection ? collection->GetName()
                              : dress.GetName());
  leaveButton->Owner()->SetActive(isJudged);
  const float beside = isJudged ? 0 : 112;  // a single button keeps its usual width
  buttons->Get<ButtonRow>()->padding = {.left = beside, .right = beside};

  const bool isLook = ScoreManager::IsHairAndMakeup(dress.clothesType);
  // Hair and makeup show neither a rarity nor the block in about.
  ShowRarity(*frame, isLook ? DressRarity::None : dress.rarity);
  kind->SetText(GameEnumTool::GetCapitalName(dress.clothesType));
  kindIcon->Get<Image>()->sprite = DressupUIAsset::GetCategorySprite(dress.clothesType);
  about->SetActive(!isLook);
  // Colours come first and styles after them, in one list, so that ShowSigns fills both rows in
  // one go.
  std::vector<Ref<SceneObject>> chips = colours->Children();
  std::ranges::copy(styles->Children(), std::back_inserter(chips));
  ShowSigns(chips, dress);
  power->SetText(NumberText(GameEntry::GetModule<ScoreManager>().GetItemTotalPower(dress, 1)));
  ShowPiece().Forget();

  const WardrobeCollection* shown =
      GameEntry::GetModule<GameWardrobeModule>().Collections().Find(dress.collectionId);
  const bool isHers = GameEntry::GetModule<GamePropManager>().GetItemCount(dress.id) > 0;
  // She mustn't own it, and it needs a price. A piece of a known collection also needs that
  // collection to show in the dressup, unless Dressup::SellsLocked lets it through.
  const bool isForSale =
      !isHers && PriceOf(dress) && (!shown || shown->ShowsInDressup() || Dressup::SellsLocked());
  buyButton->Owner()->SetActive(isForSale);
  // For a judged look the row stays even without a sale, because leaveButton stands in it.
  buttons->SetActive(isForSale || isJudged);
  lock->SetActive(!isForSale && !isHers);
  // isForSale has to come first: it implies a price, and without one there is nothing to
  // dereference.
  coins->SetActive(isForSale && PriceOf(dress)->currency == PropID::SoftCurrency);
  gems->SetActive(isForSale && PriceOf(dress)->currency == PropID::HardCurrency);
  rubies->SetActive(isForSale && PriceOf(dress)->currency == PropID::ContestCurrency);
  ShowPrice();
  // Comes after the lock has been set for this piece, since ShowSource is meant for locked ones
  // and changes popupName.
  if (lock->IsActiveSelf()) ShowSource();
}

Task<> PieceBuyPopup::ShowPiece() {
  const Ref<PieceBuyPopup> self = this;
  // False means that the preview couldn't show the piece, and the flat icon takes its place. The
  // popup may be gone by then, hence the check of self.
  const bool isShown = co_await preview->Show(dress_->id);
  if (!self || isShown) co_return;
  const Role* dressed = Stage::Current() ? Stage::Current()->Who(Stage::Client) : nullptr;
  // A hairstyle gets the hair colour of the client on the stage; with no client, or for another
  // kind of piece, the colour stays empty.
  LoadIcon(*flatIcon, dress_,
           dressed && dress_->clothesType == DressCategory::HairStyle ? HairColorOf(*dressed) : "");
}

void PieceBuyPopup::ShowPrice() {
  const std::optional<Price> price = PriceOf(*dress_), usual = PriceOf(dress_->lockId);
  // Cheaper than the price of its lockId: at 80 against 100 the sale sign and the old price show,
  // at 100 against 100 neither does.
  const bool isCheaper = price && usual && price->count < usual->count;
  sale->SetActive(isCheaper);
  oldPrice->Owner()->SetActive(isCheaper);
  // Kept even when there is no price, so that Buy finds nothing to agree to and returns.
  shown_ = price;
  if (!price) return;
  if (isCheaper) {
    saleText->SetText(Format("−{0}%", PercentOff(*dress_)));
    oldPrice->SetText(NumberText(usual->count));
  }
  Text& label = *buyButton->label->Owner()->Get<Text>();
  label.SetText(NumberText(price->count));
  label.color = price->CanPay() ? color : tooDearColor;
  buyButton->icon->Owner()->Get<Image>()->sprite = Sprites::Find(SpriteOfCurrency(price->currency));
}

void PieceBuyPopup::ShowSource() {
  const auto& sources = StaticDataService<PropConfigJson>::Instance().GameData.rewardGroup_Source;
  const RewardSourceData* source = sources.Find(dress_->source);
  // Three cases: no source at all, a source with a row in the table, whose own description is
  // used, and a source that the table doesn't know.
  const std::string key = dress_->source.empty() ? "txt_Wardrobe_LockInfo_002"
                          : source               ? source->description
                                                 : "txt_Wardrobe_LockInfo_001";
  popupName = "unavailable_" + dress_->id;
  SendUIInteraction("icon", dress_->id, "click");
  info->SetText(GameMultilingualModule::GetLocalizationText(key));
}

static void TellAnalytics(const PropItemConfig_Dress& dress, const Price& price) {
  AnalyticsTransaction({.button = price.count < PriceOf(dress.lockId)->count ? "buy_discount" : "buy",
                        .reason = price.currency == PropID::SoftCurrency      ? "coins_purchase"
                                  : price.currency == PropID::ContestCurrency ? "fashion_contest_purchase"
                                                                              : "gems_purchase"})
      .Add(dress.id, 1)
      .AddPrice(price, dress.id + "_bought")
      .Tell();
}

// A sale has ended since she read the price, or an event sells the piece now.
void PieceBuyPopup::ReadAnew() {
  // Without any price there is nothing left to offer. The panel closes, and Ask answers false.
  if (!PriceOf(*dress_)) return ClosePanel();
  buyButton->LetRead();
  ShowPrice();
}

Task<> PieceBuyPopup::Buy() {
  const Ref<PieceBuyPopup> self = this;
  // A copy, because a change of her purse during the wait runs ShowPrice, which may put a new
  // price into shown_. The later check must use the one she tapped.
  const std::optional<Price> price = shown_;
  // end_ is done during the half second in which the tick shows, and isBuying_ is set while Cover
  // waits. In both a second tap would buy again.
  if (!price || end_.IsDone() || isBuying_) co_return;
  if (PriceOf(*dress_) != price) co_return ReadAnew();
  isBuying_ = true;
  AnalyticsDressUp::UpdateTransactionIntention({{price->currency, double(price->count)}});
  const bool canPay = co_await NoEnough::Cover({*price});
  if (!self || IsDying()) co_return;
  // Cleared before the returns below, so she can try again after declining or after a new price.
  isBuying_ = false;
  // Asked again because the wait for currency can be long enough for a sale to end.
  if (PriceOf(*dress_) != price) co_return ReadAnew();
  if (!canPay || !BuyPiece(*dress_)) co_return;
  TellAnalytics(*dress_, *price);
  popupResult = "Buy_button";
  UISound::PlaySfx("audio/sfx/points");
  // Comes before the panel closes: OnDestroyed answers false, which must find the task already
  // done.
  end_.Succeed(true);
  buttons->SetActive(false);
  done->SetActive(true);
  // Leaves the tick visible for half a second. She may close the popup herself meanwhile, so it is
  // checked once more.
  co_await Seconds(0.5f);
  if (self && !IsDying()) ClosePanel();
}
