// The shop's panels in the whole game: what they hold while they are open is given back, whatever ends them.
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/stage/stage.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/items/shop_item_special_card.h"
#include "game/shop/offers/shop_offer_popup.h"
#include "game/shop/panel/purchase_button_view.h"
#include "game/shop/panel/shop_pack_view.h"
#include "game/shop/preview/shop_pack_preview.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// The id must be one that the shop knows, since the result is dereferenced at once.
ShopItem& Item(std::string_view id) { return *GameEntry::GetModule<ShopModule>().GetShopItemById(id); }

TEST_F(WholeGame, TryingOnLeavesNoTrace) {
  // Her look and the stage's view are noted as copies before the first preview, and each round
  // must lead back to them.
  const std::vector<std::string> own = Home::Player()->Look().Ids();
  const std::string view(Stage::Current()->LooksAt());
  for (const int frames : {0, 3, 200}) {  // closed while it still opens, while she still dresses, and later
    SCOPED_TRACE(frames);
    const auto preview = ShopPackPreview::Show(Item("DailyOffer_001").Rewards());
    Frames(frames);
    // Asked only in the long round, as in the short ones she may not be dressed yet.
    if (frames > 100) EXPECT_TRUE(Home::Player()->Look().Has("Dress_PaperLantern"));
    Panels().GetUIByType<ShopPackPreview>()->ClosePanel();
    Frames(200);
    EXPECT_TRUE(preview.IsDone());
    // Compared 200 frames after closing, so a piece that was still on its way at 0 or 3 frames
    // would show up here.
    EXPECT_EQ(Home::Player()->Look().Ids(), own);
    EXPECT_EQ(Stage::Current()->LooksAt(), view);
    // The layers of the panels that stay open must be fully visible again, with no dimming left
    // from the preview.
    for (const UIPanel* panel : Panels().OpenPanels())
      if (const CanvasGroup* layer = panel->Owner()->Parent()->Get<CanvasGroup>()) EXPECT_EQ(layer->alpha, 1);
  }
}

TEST_F(WholeGame, AHastyTapBuysOnce) {
  const int before = GameEntry::GetModule<GamePropManager>().HardCurrencyCount();
  const Task<> offer = ShopOfferPopup::Show(
      &Item("starter_pack_offer_001"), "ui/StarterOffer_ActivityPopup_1", DateTime::Now().AddDays(1), "auto");
  Frames(60);
  // A reference and not a plain pointer, because the button can disappear with its popup while the
  // loop below still asks for it.
  const Ref<QzButton> buy = &Panels().GetUIByType<ShopOfferPopup>()->card->buy->Button();
  // No frame runs between the taps, so the first one alone has to shut out the others: 80 gems
  // arrive, not 240.
  for (int i = 0; i < 3; ++i) buy->onClick();
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().HardCurrencyCount(), before + 80);
  // Ends after 600 frames at the latest, so that a popup which stays open fails the test and
  // doesn't hang it.
  for (int i = 0; i < 600 && !offer.IsDone(); ++i) {
    Frames(1);
    EXPECT_FALSE(buy && buy->Owner()->IsActive()) << "it is for sale again while its popup closes";
  }
  EXPECT_TRUE(offer.IsDone());
  EXPECT_FALSE(Item("starter_pack_offer_001").CanBuy());
}

TEST_F(WholeGame, APieceLeadsToItsDailyOfferOutsideOfItsTimeToo) {
  GameEntry::GetModule<StylistXpControl>().AddXP(5000);
  // The cast is unchecked, so this id must belong to a big card.
  const auto& offer = static_cast<const ShopItemBigCard&>(Item("DailyOffer_001"));
  ASSERT_TRUE(offer.IsExpired());
  const Task<bool> asking = PieceOffer::Ask("Dress_PaperLantern");
  Frames(60);
  const Ref<ShopOfferPopup> popup = Panels().GetUIByType<ShopOfferPopup>();
  ASSERT_TRUE(popup);
  // The open popup makes the offer valid although its time has not come, and shows no clock for
  // it. When it closes, the offer is expired as before; otherwise it would stay on sale.
  EXPECT_FALSE(offer.IsExpired());
  EXPECT_FALSE(popup->card->clock->IsActiveSelf());
  popup->ClosePanel();
  Frames(60);
  EXPECT_TRUE(offer.IsExpired());
}

TEST_F(WholeGame, APackOfAnEventIsSoldUntilSheHasAllItsClothes) {
  const ShopItemConfig& row =
      Item("DailyOffer_002").Config();  // a shirt, a skirt and a ring beside gems and boosters
  // Made directly from the row of a daily offer, so that the rules of a special card can be tried
  // on its contents without an event.
  const Ref<ShopItemSpecialCard> card = MakeRef<ShopItemSpecialCard>(row, 0);
  ShopItemSpecialCard& pack = *card;
  EXPECT_TRUE(pack.CanBuy());
  const std::size_t all = pack.GetRealRewards().size();
  for (const Ref<GameReward>& reward : pack.Rewards())
    if (IsDressAsset(reward->GetCategory())) {
      // Asked before each piece is given, so it also holds when only the last one is missing.
      EXPECT_FALSE(pack.IsAllItemReward());
      GameEntry::GetModule<GamePropManager>().AddItem(reward->ID(), 1);
    }
  // The three clothes drop out of what she would really get, while the gems and boosters remain;
  // even so the pack is no longer for sale.
  EXPECT_EQ(pack.GetRealRewards().size(), all - 3);
  EXPECT_TRUE(pack.IsAllItemReward());
  EXPECT_FALSE(pack.CanBuy());

  const Ref<ShopPackView> view =
      Instantiate<ShopPackView>("parts/OfferCard", Scenes::FindComponents<Canvas>().front()->Owner());
  // The view has to follow the pack: the sign that it is done stands in place of the button.
  view->Show(pack);
  EXPECT_FALSE(view->buy->Owner()->IsActiveSelf());
  EXPECT_TRUE(view->done->IsActiveSelf());
  // The test put this view under a canvas of the game itself, so it removes it too.
  view->Owner()->Destroy();
}

}  // namespace
