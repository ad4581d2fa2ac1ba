// The little shops beside her podium: what she pays for is hers, once; what she leaves costs more later.
#include <map>
#include <random>
#include <set>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/ui/text.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/singleton.h"
#include "game/events/collection_offers/birthstone_offer.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/collection_offers/fantasy_sale.h"
#include "game/events/collection_offers/hair_offer.h"
#include "game/events/collection_offers/offer_page_view.h"
#include "game/events/collection_offers/page_offer_popup.h"
#include "game/events/collection_offers/page_offer_single_popup.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/shop/shop_module.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Runs the whole game and plays through its sales: stones for gems, and occasions, hair and tales
// through the store. A test raises her level or moves the shared clock, lets the event manager
// look for what begins or ends, buys through the module, and then compares gems, wardrobe and what
// is still on sale. Most changes of the clock need a Look before the current event follows.
// StartAnew ends the running game and loads it again from a given document or from what was saved.
class CollectionOffers : public WholeGame {
 protected:
  // Climbs in steps of 20 points, so she stops at the first step that reaches the level, and looks
  // for events only once, at the end. If she is there already, no points are added. There is no
  // upper bound: points that no longer raised the level would keep the loop going.
  static void ReachLevel(int level) {
    while (GameEntry::GetModule<StylistXpControl>().Level() < level) AddStylistPoints(20);
    Look();
  }
  static void Look() { GameEntry::GetModule<GameEventManager>().CheckGenerateEvent(); }
  // A date that can't be read fails the test and skips the Look, but the caller goes on, since
  // ASSERT_TRUE leaves only this function.
  static void On(const char* date) {
    ASSERT_TRUE(ParseText(date, now));
    Look();
  }
  void StartAnew(const std::string& document = {}) {  // none: with what was saved
    EndAllFrames();
    if (!document.empty()) {
      // Backups go too, so that the document put in is the one to be loaded and not something kept
      // from an earlier round.
      Files::DeleteFolder(folder + "/storage_backup");
      Preferences::SetText(StorageManager::DOCUMENT_KEY, document);
      Preferences::Save();
    }
    RuntimeResetter::InitOnLoad();
    Scenes::Load("Init");
    // Loading takes frames. She is waited for up to 2000 of them; if she hasn't come by then, it
    // is the caller's checks that fail.
    for (int i = 0; i < 2000 && !Home::Player(); ++i) Frames(1);
    Look();
  }
  // The modules are asked for at each call and not kept, so these helpers can be used on both
  // sides of StartAnew.
  static GamePropManager& Props() { return GameEntry::GetModule<GamePropManager>(); }
  static int Gems() { return Props().HardCurrencyCount(); }
  static bool Has(std::string_view id) { return Props().GetItemCount(id) > 0; }
  static BirthstoneOfferModule& Stones() { return GameEntry::GetModule<BirthstoneOfferModule>(); }
  static DynamicOfferModule& Occasions() { return GameEntry::GetModule<DynamicOfferModule>(); }
  static HairOfferModule& Hair() { return GameEntry::GetModule<HairOfferModule>(); }
  static FantasySaleModule& Tales() { return GameEntry::GetModule<FantasySaleModule>(); }
  // The switch is static and would outlive the test. The destructor also runs when an ASSERT has
  // ended the test early.
  ~CollectionOffers() override { StorePurchase::IsDeclined = false; }
};

TEST_F(CollectionOffers, AStoneTakesItsPriceAndGivesTheJewelsTogetherOrNeither) {
  EXPECT_FALSE(Stones().IsActive()) << "it comes with level 8";
  ReachLevel(8);
  ASSERT_TRUE(Stones().IsActive());
  // One gem less than the 38 that the pair costs. The refusal must leave both gems and jewels as
  // they were.
  Props().SetItem(PropID::HardCurrency, 37, 1);
  const std::vector<std::string> two{"birthstone_moonstone_1", "birthstone_moonstone_2"};
  EXPECT_EQ(Stones().CostOf(two).count, 38);
  EXPECT_TRUE(Stones().Buy(two).empty());
  EXPECT_EQ(Gems(), 37);
  EXPECT_FALSE(Has("Earrings_Moonstone"));

  Props().SetItem(PropID::HardCurrency, 100, 1);
  EXPECT_EQ(Stones().Buy(two).size(), 2u);
  // The second purchase gives nothing and takes nothing: 100 - 38 = 62 is what one payment leaves.
  EXPECT_TRUE(Stones().Buy(two).empty()) << "they are hers already";
  EXPECT_EQ(Gems(), 62);
  EXPECT_TRUE(Has("Earrings_Moonstone") && Has("Necklace_Moonstone"));

  const PropItemConfig_Dress& ring = *Props().GetDressConfigById("Ring_Moonstone");
  EXPECT_TRUE(Stones().IsSelling(ring.id));
  // While the offer sells the ring, PriceOf has no answer for it, so the ring never has two prices
  // at once.
  EXPECT_FALSE(PriceOf(ring)) << "its own price is for later";
  // With the third jewel gone one is left, and a stone still goes on for that one. An occasion
  // would end there.
  EXPECT_EQ(Stones().Buy({"birthstone_moonstone_3"}).size(), 1u);
  EXPECT_TRUE(Stones().IsActive());
  EXPECT_EQ(Stones().Buy({"birthstone_moonstone_4"}).size(), 1u);
  EXPECT_FALSE(Stones().IsActive()) << "nothing is left";
}

TEST_F(CollectionOffers, WhatIsLeftHasItsOwnPriceAfterTheOffer) {
  ReachLevel(8);
  // The run ends between 2.9 and 3.1 days after it began; the two steps stand on either side of
  // that.
  now = now.AddDays(2.9);
  Look();
  EXPECT_TRUE(Stones().IsActive());
  now = now.AddDays(0.2);
  // Nobody has looked yet: the clock alone ends the sale and brings the ring's own price. Current
  // is cleared only by the Look that follows, and the next Look must not begin the same stone
  // again.
  EXPECT_FALSE(Stones().IsActive());
  EXPECT_EQ(PriceOf(*Props().GetDressConfigById("Ring_Moonstone"))->count, 29);
  Look();
  EXPECT_FALSE(Stones().Current());
  Look();
  EXPECT_FALSE(Stones().Current()) << "it never comes again";
}

TEST_F(CollectionOffers, EachMonthHasItsStone) {
  ReachLevel(13);
  // At 07:00 the event exists but sells nothing; at 08:30 it sells. Current and IsActive are
  // therefore two different questions.
  On("2027-01-12 07:00");
  ASSERT_TRUE(Stones().Current()) << "announced";
  EXPECT_FALSE(Stones().IsActive());
  On("2027-01-12 08:30");
  EXPECT_TRUE(Stones().IsSelling("Ring_Garnet"));
  On("2027-01-20 08:00");
  EXPECT_FALSE(Stones().Current());
  // The months between were never visited. The stone follows from the date, not from the one she
  // saw last.
  On("2027-07-14 08:00");
  EXPECT_TRUE(Stones().IsSelling("Ring_Ruby")) << "whatever she has missed";
}

TEST_F(CollectionOffers, AnOccasionSellsWhatSheHasChosenUnlessTheStoreDeclines) {
  ReachLevel(13);
  ASSERT_TRUE(Occasions().IsActive());
  const std::vector<std::string> three{"dynamic_cinema_1", "dynamic_cinema_3", "dynamic_cinema_5"};
  // The store's product is chosen by the number of pieces, whichever they are.
  EXPECT_EQ(Occasions().PackFor(3)->IapId(), "dynamic_pick_3");
  StorePurchase::IsDeclined = true;
  EXPECT_TRUE(Occasions().Buy(three).empty());
  EXPECT_FALSE(Has("Dress_FilmStrip"));
  StorePurchase::IsDeclined = false;
  EXPECT_EQ(Occasions().Buy(three).size(), 3u);
  EXPECT_TRUE(Has("Dress_FilmStrip") && Has("Shirt_PopcornTub") && Has("Shoes_WetGrass"));
  EXPECT_FALSE(Has("Coat_PicnicRug"));
  EXPECT_TRUE(Occasions().IsActive());
  // Three of the five are hers, so two are left and the occasion goes on. This purchase leaves
  // one, and that ends it.
  EXPECT_EQ(Occasions().Buy({"dynamic_cinema_2"}).size(), 1u);
  EXPECT_FALSE(Occasions().IsActive()) << "a single piece is left to the shop";
  EXPECT_TRUE(PriceOf(*Props().GetDressConfigById("Skirt_PicnicAnts")));
}

// The store may answer when the offer has gone, after the game was closed.
TEST_F(CollectionOffers, WhatWasPaidForIsGivenWheneverTheStoreAnswers) {
  ReachLevel(13);
  // Puts in by hand the note that says what a payment is for. It names an occasion other than the
  // one now running, so the goods have to come from the note and not from what is on sale.
  GameEntry::GetModule<StorageManager>().Edit().dynamicOfferData->purchaseData = {
      .eventId = "dynamic_glasshouse",
      .packId = "dynamic_pick_1",
      .purchasedPacks = {"dynamic_glasshouse_2"}};
  GameEntry::GetModule<ShopModule>().GetShopItemById("dynamic_pick_1")->Buy();
  EXPECT_TRUE(Has("Coat_Fern"));
  EXPECT_FALSE(Has("Coat_PicnicRug"));
  // The first answer has used up the note. Without one, a payment must not fall back on the
  // running occasion, whose first piece is Dress_FilmStrip.
  GameEntry::GetModule<ShopModule>().GetShopItemById("dynamic_pick_1")->Buy();
  EXPECT_FALSE(Has("Dress_FilmStrip")) << "nobody has asked for anything";
}

TEST_F(CollectionOffers, HairThatSheLeavesComesAgainBesideTheNext) {
  ReachLevel(13);
  now = now.AddDays(10);  // her first runs are over
  On("2027-01-16 09:00");
  ASSERT_TRUE(Hair().IsActive());
  ASSERT_EQ(Hair().OnSale().size(), 1u);
  // The January pack was not bought, so it stands behind the new one: two rows, the newer in
  // front.
  On("2027-05-22 09:00");
  ASSERT_EQ(Hair().OnSale().size(), 2u);
  EXPECT_EQ(Hair().OnSale().front()->id, "hair_pack_2") << "the newest first";
  EXPECT_TRUE(Hair().IsSelling("HairStyle_FilmWaves"));

  ShopItem& both = *Hair().PackOfAll(2);
  StorePurchase::IsDeclined = true;
  EXPECT_TRUE(Hair().Buy(both, Hair().OnSale()).empty());
  StorePurchase::IsDeclined = false;
  // Four styles come from two packs. Each style's default colour has to be in the wardrobe as
  // well, which the loop checks through the dress table.
  EXPECT_EQ(Hair().Buy(both, Hair().OnSale()).size(), 4u);
  for (const char* style : {"FilmWaves", "PearlChignon", "DaisyCrown", "SilkRibbon"}) {
    const std::string id = Format("HairStyle_{0}", style);
    EXPECT_TRUE(Has(id)) << id;
    EXPECT_TRUE(Has(Props().GetDressConfigById(id)->defaultColor)) << id;
  }
  EXPECT_FALSE(Hair().IsActive());
}

// A declined purchase changes nothing: she can try again, or leave.
TEST_F(CollectionOffers, ThePagesSellAllAndStayWhenTheStoreDeclines) {
  ReachLevel(13);
  now = now.AddDays(10);
  On("2027-05-22 09:00");
  // The task lasts as long as the pages are open, so it is kept to see that it ends.
  const Task<> open = Hair().Open("auto");
  Frames(400);
  PageOfferPopup* popup = Panels().GetUIByType<PageOfferPopup>();
  ASSERT_TRUE(popup);
  StorePurchase::IsDeclined = true;
  popup->purchaseAllButton->onClick();
  Frames(60);
  ASSERT_EQ(Panels().GetUIByType<PageOfferPopup>(), popup);
  StorePurchase::IsDeclined = false;
  // Two taps with no frame between them. The goods must be hers at once, before the frames in
  // which the popup closes.
  popup->purchaseAllButton->onClick();
  popup->purchaseAllButton->onClick();
  EXPECT_TRUE(Has("HairStyle_FilmWaves") && Has("HairStyle_SilkRibbon")) << "whatever is shown";
  Frames(1200);
  EXPECT_TRUE(open.IsDone());

  // Only one hair pack is on sale by now, so Open shows the popup for a single one. Its purchase
  // is declined, and the back button must still end the task.
  On("2027-09-25 09:00");
  const Task<> single = Hair().Open("auto");
  Frames(60);
  StorePurchase::IsDeclined = true;
  PageOfferSinglePopup* last = Panels().GetUIByType<PageOfferSinglePopup>();
  ASSERT_TRUE(last);
  EXPECT_EQ(last->titleText->text, "New hair");
  last->saleView->onBuy();
  last->HandleBackButtonPress();
  Frames(60);
  EXPECT_TRUE(single.IsDone());
  EXPECT_FALSE(Has("HairStyle_GoldenComb"));
}

TEST_F(CollectionOffers, WhatEndsWhileItsPagesLoadDoesNotOpen) {
  ReachLevel(13);
  now = now.AddDays(10);
  On("2027-05-22 09:00");
  const Task<> open = Hair().Open("auto");
  // The clock jumps while the pages load, and no Look follows. Open has to ask again whether the
  // sale is on before it shows anything.
  now = now.AddDays(9);
  Frames(120);
  EXPECT_FALSE(Panels().GetUIByType<PageOfferPopup>());
  EXPECT_TRUE(open.IsDone());
}

TEST_F(CollectionOffers, ATaleThatSheBuysBringsItsPresentAndLeavesTheNextRound) {
  ReachLevel(13);
  now = now.AddDays(10);
  On("2027-01-30 09:00");
  ASSERT_TRUE(Tales().IsActive());
  ASSERT_EQ(Tales().OnSale().size(), 5u);
  // The row itself is referred to, not its place in the list, so it can still be used when OnSale
  // gets shorter.
  const PageOfferConfig& moth = *Tales().OnSale().back();
  EXPECT_FALSE(Tales().Buy(*Tales().PackOf(moth), {&moth}).empty());
  EXPECT_TRUE(Has("Dress_MothWings") && Has("EyeMakeup_Butterfly"));
  EXPECT_EQ(Tales().OnSale().size(), 4u);
  EXPECT_FALSE(Tales().IsSelling("Dress_MothWings"));

  // The next round has the four tales she left, and the pack for all is chosen by that number.
  // Once they are bought, April begins no event at all.
  On("2027-03-13 09:00");
  ASSERT_EQ(Tales().OnSale().size(), 4u);
  EXPECT_FALSE(Tales().Buy(*Tales().PackOfAll(4), Tales().OnSale()).empty());
  EXPECT_TRUE(Has("Dress_DragonScales") && Has("Necklace_Sunshower"));
  EXPECT_FALSE(Tales().IsActive());
  On("2027-04-24 09:00");
  EXPECT_FALSE(Tales().BaseEvent()) << "all are hers";
}

// Whichever file operation is the last one before the plug is pulled: all that was paid for in that moment is hers, or none of it. A
// pick for gems, one from the store, a pack and a bundle.
TEST_F(CollectionOffers, APulledPlugNeverSeparatesPriceAndGoods) {
  ReachLevel(13);
  now = now.AddDays(10);
  On("2027-01-30 09:00");
  // Ten days have ended the first stone and the first occasion. They are brought back so that all
  // four purchases can be made at the same moment.
  Stones().ResetForDebugging(1);
  Occasions().ResetForDebugging(1);
  Props().SetItem(PropID::HardCurrency, 50, 1);
  Frames(2);
  const std::string before = Preferences::GetText(StorageManager::DOCUMENT_KEY);
  int cut = 1;
  // Each round starts from the same document and lets the plug be pulled one file operation later,
  // until a round gets through uncut. The limit of 40 stops a loop that would not end.
  for (bool isCut = true; isCut; ++cut) {
    SCOPED_TRACE(cut);
    ASSERT_LT(cut, 40);
    StartAnew(before);
    const PageOfferConfig& moth = *Tales().OnSale().back();
    Files::FailOperation(cut, true);
    // The purchases succeed in memory whatever happens to the files. No frame passes between the
    // four, so they have to be saved together or not at all.
    EXPECT_EQ(Stones().Buy({"birthstone_moonstone_1"}).size(), 1u);
    EXPECT_EQ(Occasions().Buy({"dynamic_cinema_1"}).size(), 1u);
    EXPECT_FALSE(Tales().Buy(*Tales().PackOf(moth), {&moth}).empty());
    EXPECT_FALSE(Tales().Buy(*Tales().PackOfAll(4), Tales().OnSale()).empty());
    Frames(1);
    // The probe fails if the plug was pulled before it, or by the probe itself. If it can be
    // written, everything before it was written too, and then she must have paid.
    isCut = !Files::Write(folder + "/probe", "");
    Files::FailOperation(0);
    StartAnew();
    // Only the stone costs gems: 50 - 19 = 31. The other three are paid for in the store, so their
    // pieces are compared with the gems to show that all four were saved as one.
    const bool isPaid = Gems() == 31;
    EXPECT_TRUE(isPaid || Gems() == 50) << Gems();
    for (const char* piece : {"Earrings_Moonstone", "Dress_FilmStrip", "Dress_MothWings", "Dress_FoxBride"})
      EXPECT_EQ(Has(piece), isPaid) << piece;
    if (!isCut) EXPECT_TRUE(isPaid);
  }
}

// She buys, is declined, forgets what there was, and buys something else. Whatever she has paid for is hers, and nothing else is.
TEST_F(CollectionOffers, AYearOfThem) {
  const std::array<CollectionOffer*, 4> offers{&Stones(), &Occasions(), &Hair(), &Tales()};
  // A dress belongs to these sales by its source, or because its collection is in the tale table,
  // whatever source it has.
  const auto isOfThem = [&](const PropItemConfig_Dress& dress) {
    for (const auto& [id, row] :
         StaticDataService<FantasySaleConfigJson>::Instance().GameData.fantasySaleConfig)
      if (row.CollectionId == dress.collectionId) return true;
    return dress.source == "Birthstone" || dress.source == "DynamicOffer" || dress.source == "FantasySale";
  };
  // The fixed seed makes the same year each time. A draw is skipped when the condition before it
  // fails, so one more draw anywhere changes all the purchases after it.
  std::mt19937 random(7);
  const auto chance = [&](unsigned percent) { return random() % 100 < percent; };
  std::set<std::string> paid;
  std::map<std::string, std::string> begun;  // by the day, what has begun
  const auto remember = [&](const RewardList& goods) {
    for (const Ref<GameReward>& piece : goods)
      EXPECT_TRUE(paid.insert(piece->ID()).second) << piece->ID() << " was sold twice";
  };

  Props().SetItem(PropID::HardCurrency, 300, 1);
  now = DateTime(2026, 12, 20, 12);
  ReachLevel(8);
  for (int day = 0; day < 380; ++day) {
    SCOPED_TRACE(PrintText(now));
    if (day == 5) ReachLevel(13);
    Look();
    for (CollectionOffer* offer : offers) {
      if (!offer->IsActive()) continue;
      const std::string run = offer->BaseEvent()->eventId();
      const std::string start = PrintText(offer->BaseEvent()->startTime().Date());
      // The first run seen with a start date keeps it. The same run finds itself there on its
      // later days; another one with that date fails.
      EXPECT_EQ(begun.try_emplace(start, run).first->second, run) << "both begin on that day";
    }
    StorePurchase::IsDeclined = chance(30);
    if (Stones().IsActive() && chance(25)) {
      std::vector<std::string> packs;
      for (const PickOffer::Piece& piece : Stones().Current()->Pieces())
        if (!Stones().IsBought(piece) && chance(50)) packs.push_back(piece.packId);
      // The cost is asked before the purchase. The choice may be empty or too dear: then nothing
      // is given and the gems must not move.
      const int gems = Gems(), cost = Stones().CostOf(packs).count;
      const RewardList jewels = Stones().Buy(packs);
      EXPECT_EQ(gems - Gems(), jewels.empty() ? 0 : cost);
      remember(jewels);
    }
    if (Occasions().IsActive() && chance(25))
      remember(Occasions().Buy({Occasions().Current()->Pieces()[random() % 5].packId}));
    for (PageOfferModule* pages : std::initializer_list<PageOfferModule*>{&Hair(), &Tales()}) {
      const PageOfferModule::Rows rows = pages->IsActive() ? pages->OnSale() : PageOfferModule::Rows();
      if (rows.empty() || !chance(10)) continue;
      // There may be no pack for this number of rows. Then, or if the draw says so, she buys the
      // first row alone.
      if (ShopItem* all = pages->PackOfAll(rows.size()); all && chance(30))
        remember(pages->Buy(*all, rows));
      else
        remember(pages->Buy(*pages->PackOf(*rows.front()), {rows.front()}));
    }
    now = now.AddDays(1);
  }
  // Without this a year in which nothing was sold would pass.
  EXPECT_GT(paid.size(), 20u);
  for (const PropItemConfig_Dress* dress : Props().GetAllDressConfigList())
    if (isOfThem(*dress)) EXPECT_EQ(Has(dress->id), paid.contains(dress->id)) << dress->id;
}

}  // namespace
