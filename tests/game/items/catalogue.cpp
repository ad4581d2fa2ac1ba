/*
 * Checks how props are found by id and kind, how clothes match tags, how enum values get their
 * shown names, how currencies and counters map to each other, and how a price turns into text with
 * sprites. The Catalogue tests call Start() first, because the tables they ask are filled by then.
 * The remaining tests work on plain functions and need no running game; the one for prices loads
 * the fonts and sprites it lays out.
 */
#include "engine/draw/font.h"
#include "engine/draw/sprites.h"
#include "engine/draw/text_layout.h"
#include "game/items/catalogue/currency_bar_type.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/text_sprite.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "tests/game/items/items_test.h"
#include "tests/source_folder.h"

namespace {

using Catalogue = ItemsTest;

TEST_F(Catalogue, FindsEveryPropByItsIdAndKind) {
  Start();
  const GameConfigManager& catalogue = GameEntry::GetModule<GameConfigManager>();
  // Not the plain prop of the same id.
  EXPECT_EQ(catalogue.GetItemConfig("Dress_Red")->GetCategory(), PropCategory::Clothes);
  EXPECT_EQ(catalogue.GetItemConfig("Client_Ann")->GetCategory(), PropCategory::Client);
  EXPECT_EQ(catalogue.GetItemConfig(""), nullptr);
  // The prop exists but is no dress, so the typed lookup gives null instead of a wrong cast.
  EXPECT_EQ(catalogue.GetItemConfig<PropItemConfig_Dress>("SoftCurrency"), nullptr);
  std::string found;
  // Ids that are unknown or of another kind are left out without a gap: "Spring" is a collection
  // and "no" is nothing. The rest keep the order they were asked in.
  for (const auto* item :
       catalogue.GetItemConfigList<PropItemConfig_Dress>({"Hair_Long", "Spring", "no", "Bag_Straw"}))
    found += item->id + " ";
  EXPECT_EQ(found, "Hair_Long Bag_Straw ");
  EXPECT_EQ(catalogue.GetDressConfigData(DressCategory::Dress).size(), 2u);
  EXPECT_TRUE(catalogue.GetDressConfigData(DressCategory::Ring).empty());
}

TEST_F(Catalogue, ACollectionHoldsTheClothesThatNameIt) {
  Start();
  const auto* spring = Props().GetCollectionConfigById("Spring");
  EXPECT_EQ(spring->items, (std::vector<std::string>{"Dress_Red", "Dress_Blue", "Bag_Straw", "Shoes_Party"}));
  // A dress of a collection goes by the collection's name.
  EXPECT_EQ(Props().GetItemConfig("Dress_Red")->GetName(), spring->GetName());
}

TEST_F(Catalogue, AnOwnerMayAddItsOwnProps) {
  Start();
  Dict<std::string, PropItemConfig> rows;
  rows["Sofa"].id = "Sofa";
  GameEntry::GetModule<GameConfigManager>().AddConfigDict(rows);
  // The addresses are the same: the catalogue hands out the owner's row and no copy, so the rows
  // have to live as long as somebody may ask for them.
  EXPECT_EQ(Props().GetItemConfig("Sofa"), &rows["Sofa"]);
}

TEST_F(Catalogue, TellsWhetherAPieceFitsThemesAndStyles) {
  Start();
  using enum DressTag2;
  const PropItemConfig_Dress& dress = *Props().GetDressConfigById("Dress_Red");  // Party and Glam, Cute
  // None asks for nothing and so fits. Two themes must both be there, in either order, and one
  // that is missing is enough to refuse.
  EXPECT_TRUE(dress.IsFitTags(None, None));
  EXPECT_TRUE(dress.IsFitTags(Glam, None));
  EXPECT_TRUE(dress.IsFitTags(Glam, Party));
  EXPECT_FALSE(dress.IsFitTags(Glam, Denim));
  EXPECT_FALSE(dress.IsFitTags(Denim, Glam));
  // Here one match is enough: Cute fits although Sexy doesn't. An empty list fits nothing, the
  // opposite of None above.
  EXPECT_TRUE(dress.IsFitBonus({DressTag1::Sexy, DressTag1::Cute}));
  EXPECT_FALSE(dress.IsFitBonus({}));
}

TEST_F(Catalogue, ShowsValuesWithoutARowByTheirOwnName) {
  Start();
  EXPECT_EQ(GameEnumTool::GetShowName(DressColor::Multicolor), "All colours");
  EXPECT_EQ(GameEnumTool::GetShowName(DressColor::Black), "Black");
  EXPECT_EQ(GameEnumTool::GetCapitalName(DressColor::Black), "BLACK");
  // A number without an enumerator still gives a text, its digits.
  EXPECT_EQ(GameEnumTool::GetShowName(static_cast<DressColor>(42)), "42");
}

TEST(Currency, EachCounterAndItsPropFindEachOther) {
  for (const CurrencyBarType type : AllOf<CurrencyBarType>()) {
    const std::string name = NameOf(type);
    EXPECT_EQ(ToCurrencyBarType(ToPropID(type)), type) << name;
    const bool isBooster = name.starts_with("Booster_");
    // The boosters share one category, so the category alone can't tell which counter is meant and
    // gives None. Their ids can, as the line before shows.
    EXPECT_EQ(ToCurrencyBarType(ToPropCategory(type)), isBooster ? CurrencyBarType::None : type) << name;
    EXPECT_EQ(IsFlyToCurrency(ToPropCategory(type)), type != CurrencyBarType::None) << name;
  }
  // Ids are compared with their case: the prop is called "Spinner".
  EXPECT_EQ(ToCurrencyBarType("spinner"), CurrencyBarType::None);
  PropItemConfig ring;
  ring.id = "Booster_Ring";
  ring.category = PropCategory::WardrobeBooster;
  // With the whole prop at hand its id decides, where its category would have given None.
  EXPECT_EQ(ToCurrencyBarType(ring), CurrencyBarType::Booster_Ring);
  EXPECT_EQ(GetPropId(PropCategory::Spinner), "Spinner");
  EXPECT_EQ(GetPropId(PropCategory::StylistPoint), "");
  EXPECT_EQ(GetPropId(PropCategory::WardrobeBooster), "");
}

TEST(Props, StackUnlessTheyAreOwnedOnce) {
  std::string once;
  // Goes through the categories in the order of the enum, so a new one that is owned once fails
  // here until it is added to the list.
  for (const PropCategory category : AllOf<PropCategory>())
    if (!IsStackable(category)) once += NameOf(category) + " ";
  EXPECT_EQ(once, "Feature Clothes Accessories Customisation Makeup WardrobeCollection Client ProgressShop ");
}

TEST(TextSprite, APriceShowsItsCurrencies) {
  // The first entry has no colour of its own and is followed by a space that parts it from the
  // next. The second has its colour written as red, green and blue, so 1, 0, 0 becomes FF0000 and
  // the alpha of 0.5 is dropped.
  const std::string price = TextSpriteHandle::GetPriceText(
      {{.count = 3, .name = "HardCurrency"},
       {.colorEnable = true, .color = {1, 0, 0, 0.5f}, .count = 20, .name = "SoftCurrency"}});
  EXPECT_EQ(price, R"(<size=+2><sprite="TextSprite" name="HardCurrency"></size>3 )"
                   R"(<size=+2><sprite="TextSprite" name="SoftCurrency"></size><color=#FF0000>20</color>)");
  Fonts::Load(SourceFile("/build/content/fonts"));
  Sprites::Load(SourceFile("/build/content/sprites"));
  // The text names its sprites without a folder; laying it out has to find them among the icons.
  const TextLayout layout = LayOutText(price, {}, {});
  ASSERT_EQ(layout.sprites.size(), 2u);
  EXPECT_EQ(layout.sprites[0].sprite->name, "icons/HardCurrency");
  EXPECT_EQ(layout.sprites[1].sprite->name, "icons/SoftCurrency");
  Sprites::Unload();
}

}  // namespace
