// What a dress-up offers first: what fits the wishes, her own pieces before those for sale.
#include "game/dressup/lists/dressup_lists.h"

#include <set>

#include "game/characters/config/avatar_config.h"
#include "game/common/dress_shops.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/services/experiments/s43_ab_test.h"
#include "tests/game/whole_game.h"

struct DressupListsTest : WholeGame {
  // Every order made here also likes the cute style, which is where the bonus of a piece comes
  // from when the wish itself names no tag.
  static DressupOrder Wishing(RequirementConfig wish) {
    return {.requirements = {wish}, .bonusTags = {DressTag1::Cute}};
  }
  static void Buy(const DressupPiece& piece) {
    GameEntry::GetModule<GamePropManager>().AddItem(piece.dress->id, 1);
  }
};

TEST_F(DressupListsTest, RecommendWhatFitsTheWish) {
  // The wish names a kind and a tag, so a recommended dress has to carry that tag, whether she
  // owns it or not.
  DressupLists lists(Wishing({.category = DressCategory::Dress, .tag = DressTag2::Romantic}));
  const DressupLists::Sections dresses = lists.Of(DressCategory::Dress);
  ASSERT_FALSE(dresses.recommended.empty());
  EXPECT_LE(dresses.recommended.size(), 8u);
  // Turns true at the first piece for sale and stays so; an owned piece after that breaks the
  // order.
  bool wasForSale = false;
  for (const DressupPiece* piece : dresses.recommended) {
    EXPECT_TRUE(piece->dress->Contains(DressTag2::Romantic)) << piece->dress->id;
    EXPECT_FALSE(piece->IsOwned() && wasForSale) << "her own come first";
    wasForSale |= !piece->IsOwned();
    // The three sections share no piece: what is recommended is taken out of the other two.
    for (const auto* rest : {&dresses.owned, &dresses.forSale})
      EXPECT_EQ(std::ranges::count(*rest, piece), 0) << "shown twice";
  }
  EXPECT_TRUE(wasForSale) << "one place is kept for something to buy";
  EXPECT_TRUE(lists.Of(DressCategory::Shoes).recommended.empty()) << "nobody wished for shoes";
}

// Every dress is a dress: only those of a liked style are worth a word.
TEST_F(DressupListsTest, AWishForTheKindAloneRecommendsStyles) {
  DressupLists lists(Wishing({.category = DressCategory::Dress}));
  for (const DressupPiece* piece : lists.Of(DressCategory::Dress).recommended) EXPECT_GT(piece->bonus, 0);
}

TEST_F(DressupListsTest, StrongerPiecesComeFirst) {
  DressupLists lists(Wishing({.category = DressCategory::Shoes}));
  // Refers to the dress's own configuration and not to the sections, which are gone after this
  // statement.
  const PropItemConfig_Dress& last = *lists.Of(DressCategory::Coat).owned.back()->dress;
  GameEntry::GetModule<GamePropManager>().AddItem(&last, 1, 4, PropSource::Default);
  // The same lists are asked again and the coat has moved from last to first, so the owned section
  // follows the inventory at each call.
  EXPECT_EQ(lists.Of(DressCategory::Coat).owned.front()->dress, &last);
}

TEST_F(DressupListsTest, LooksStayTheSameWhileSheIsDressed) {
  DressupLists lists(Wishing({}));
  const DressupLists::Pieces first = lists.Of(DressCategory::Lipstick).recommended;
  ASSERT_FALSE(first.empty());
  // Same pieces in the same order, so the list doesn't jump under her finger between two calls.
  EXPECT_EQ(lists.Of(DressCategory::Lipstick).recommended, first);
}

TEST_F(DressupListsTest, OnlySomeHairStylesAreMadeForALook) {
  DressupLists lists(Wishing({}));
  const DressupLists::Sections hair = lists.Of(DressCategory::HairStyle);
  EXPECT_FALSE(hair.recommended.empty());
  // For hair the recommended section must be a real choice, smaller than what is left in the other
  // two.
  EXPECT_LT(hair.recommended.size(), hair.owned.size() + hair.forSale.size());
}

TEST_F(DressupListsTest, AClientsOwnHairIsNotForSale) {
  DressupOrder order = Wishing({});
  // The order carries a role here, and the style that belongs to that person must be missing from
  // all three sections, not just from the one for sale.
  order.role = Home::Player();  // as if she were a client
  const std::string own = FindAvatar(order.role->Person())->style;
  DressupLists lists(order);
  const DressupLists::Sections hair = lists.Of(DressCategory::HairStyle);
  for (const auto* section : {&hair.recommended, &hair.owned, &hair.forSale})
    EXPECT_TRUE(std::ranges::none_of(*section, [&](const auto* piece) { return piece->dress->id == own; }));
}

// The discount belongs to the lists: they give it to a single recommended piece, don't pass it on
// once that piece is bought, and take it back when they are destroyed.
TEST_F(DressupListsTest, OneRecommendedPieceIsCheaperMeanwhile) {
  const DressupPiece* cheaper = nullptr;
  int usual = 0;
  {
    // The block ends the life of these lists, and the check after it depends on that.
    DressupLists lists(Wishing({.category = DressCategory::Dress, .tag = DressTag2::Romantic}));
    const auto isCheaper = [](const DressupPiece* piece) { return piece->bag->IsDiscount(); };
    const DressupLists::Pieces shown = lists.Of(DressCategory::Dress).recommended;
    ASSERT_EQ(std::ranges::count_if(shown, isCheaper), 1);
    cheaper = *std::ranges::find_if(shown, isCheaper);
    // The price under the lock's id is the usual one, while the price asked for the dress itself
    // has the discount in it.
    usual = PriceOf(cheaper->dress->lockId)->count;
    EXPECT_LT(PriceOf(*cheaper->dress)->count, usual);
    Buy(*cheaper);
    const DressupLists::Pieces later = lists.Of(DressCategory::Dress).recommended;
    EXPECT_EQ(
        std::ranges::count_if(later, [&](auto* piece) { return !piece->IsOwned() && isCheaper(piece); }), 0)
        << "one is enough";
  }
  // Goes through every dress, not just the one that was cheaper, so a discount left on any of them
  // would be found.
  for (const PropItemConfig_Dress* other :
       GameEntry::GetModule<GamePropManager>().GetDressConfigData(DressCategory::Dress))
    EXPECT_FALSE(GameEntry::GetModule<GamePropManager>().GetItemBagData(other)->IsDiscount()) << other->id;
}

// The two shops below read these sets each time they are asked, so a test chooses their pieces by
// filling a set. While both are empty, neither shop claims any piece. The transparent comparison
// allows a lookup by string_view.
static std::set<std::string, std::less<>> inPacks, onTrail;
// The value exists only so that both shops are registered before the tests start. They stay
// registered for the whole program, and differ in that only the first lists its pieces when they
// are wished for.
static const bool areShops =
    Registry<DressShop>::Add({.name = "Test",
                              .isActive = [](std::string_view id) { return inPacks.contains(id); },
                              .showPopup = [](std::string_view) { return false; },
                              .isHidingPieces = true,
                              .isListedIfWished = true}) &&
    Registry<DressShop>::Add({.name = "TestTrail",
                              .isActive = [](std::string_view id) { return onTrail.contains(id); },
                              .showPopup = [](std::string_view) { return false; },
                              .isHidingPieces = true});

TEST_F(DressupListsTest, FewPiecesOfPacksAndForRubiesStandInAList) {
  const DressupOrder order = Wishing({.category = DressCategory::Dress});
  std::size_t others = 0;
  // Puts every second dress that has a price and isn't hers into the packs. The counter moves only
  // for those, because the earlier conditions are checked first, so the first goes in, the second
  // doesn't, and so on.
  for (const PropItemConfig_Dress* dress :
       GameEntry::GetModule<GamePropManager>().GetDressConfigData(DressCategory::Dress))
    if (PriceOf(*dress) && GameEntry::GetModule<GamePropManager>().GetItemCount(dress->id) == 0 &&
        others++ % 2 == 0)
      inPacks.insert(dress->id);
  // Builds new lists at each call, so a change of level or test group takes effect, and counts the
  // pack pieces among the recommended ones and among those for sale.
  const auto fromPacks = [](const DressupOrder& order) {
    DressupLists lists(order);
    const DressupLists::Sections dresses = lists.Of(DressCategory::Dress);
    return std::pair(std::ranges::count_if(dresses.recommended, &DressupPiece::isInPack),
                     std::ranges::count_if(dresses.forSale, &DressupPiece::isInPack));
  };
  // Adds just the experience that is missing up to the level.
  const auto reach = [](int level) {
    StylistXpControl& stylist = GameEntry::GetModule<StylistXpControl>();
    stylist.AddXP(StylistLevels::XpOf(level) - stylist.GetXP());
  };
  reach(7);
  // Pack pieces stay out at level 7 and appear from level 8, one in each section; group C raises
  // that to three in each.
  EXPECT_EQ(fromPacks(order), std::pair(0L, 0L));
  reach(8);
  EXPECT_EQ(fromPacks(order), std::pair(1L, 1L));
  ABTestValue::Result_S43 = ABTestGroup::C;
  EXPECT_EQ(fromPacks(order), std::pair(3L, 3L));
  EXPECT_EQ(fromPacks(Wishing({.category = DressCategory::Shoes})), std::pair(0L, 0L))
      << "nobody asks for them";
  // Hands the same dresses from the pack shop to the trail shop and leaves the packs empty. After
  // the clear neither shop has any, so the comparison is between dresses on the trail and no shop
  // at all.
  onTrail.swap(inPacks);
  const auto withTrail = fromPacks(order);
  onTrail.clear();
  EXPECT_EQ(withTrail, fromPacks(order)) << "only the trail leads to them";
  // The group is a global value, and without this the tests that follow would run as group C.
  ABTestValue::Result_S43 = ABTestGroup::None;

  auto& locks = StaticDataService<StoreLockConfigJson>::Instance().GameData.storeLockConfig;
  // Every lock now asks for contest currency, so nothing but the limit itself keeps such pieces
  // out: one may be recommended and two may stand among those for sale.
  for (auto& [id, lock] : locks) lock.storeType = GameLockType::ContestCurrency;
  DressupLists lists(order);
  const DressupLists::Sections dresses = lists.Of(DressCategory::Dress);
  EXPECT_EQ(std::ranges::count_if(dresses.recommended, &DressupPiece::isForRubies), 1);
  EXPECT_EQ(std::ranges::count_if(dresses.forSale, &DressupPiece::isForRubies), 2);
}
