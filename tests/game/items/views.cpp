/*
 * Checks the small views that present items, the cache of their icons and the gates that follow
 * the tutorial. The view tests build a scene from a template written in the test, set values on
 * its component and look at which children are active and what they show. Two tests replace the
 * source of sprites, which is shared by the whole program, and put the usual one back at the end.
 * The cache and the gates need no game and stand without the fixture.
 */
#include "engine/base/named_color.h"
#include "engine/draw/sprites.h"
#include "engine/loop/frame.h"
#include "engine/scene/template.h"
#include "game/assets/module/asset_manager.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/items/views/dress_rarity_view.h"
#include "game/items/views/icon_cache_pool.h"
#include "game/items/views/item_info_image_text.h"
#include "tests/game/items/items_test.h"
#include "tests/source_folder.h"

namespace {

class ItemViews : public ItemsTest {
 protected:
  ItemViews() { Start(); }
  // Runs before the card is released and before ItemsTest drops the modules.
  ~ItemViews() override { EndAllFrames(); }

  // Errors in the template become failures of the test with their own text, so a slip in the
  // markup is not mistaken for a fault of the view.
  void Show(const std::string& text) {
    card_ = Template::Parse("card", text);
    for (const std::string& error : card_->errors) ADD_FAILURE() << error;
    card = Instantiate(card_->Roots().front().Get(), nullptr);
  }
  // Gives the names in the order asked for, not in that of the scene. It looks at each object's
  // own switch, so an inactive parent makes no difference.
  std::string Shown(std::initializer_list<const char*> names) const {
    std::string shown;
    for (const char* name : names)
      if (card->Find(name)->IsActiveSelf()) shown += std::string(name) + " ";
    return shown;
  }

  Ref<SceneObject> card;

 private:
  Ref<Template> card_;
};

TEST_F(ItemViews, ACardShowsStarsAndFrameOnlyForARarity) {
  Show(
      R"(<Object name="card"><component type="DressRarityView" m_ImageRarity="jewels" m_ImageRarityLine="frame"
            m_TextStar="stars" m_RarityDesText="name"/>
          <Image name="jewels"/><Image name="frame"/><Text name="stars"/><Text name="name"/></Object>)");
  DressRarityView& view = *card->Get<DressRarityView>();
  const auto shown = [&] { return Shown({"jewels", "stars", "frame", "name"}); };
  view.SetRarity(DressRarity::Rarity_3);
  view.SetStar(4);
  EXPECT_EQ(shown(), "jewels stars frame name ");
  EXPECT_EQ(card->Find("stars")->Get<Text>()->text, "4");
  EXPECT_EQ(card->Find("name")->Get<Text>()->text, GetDesName(DressRarity::Rarity_3));
  // The frame and the name belong together and go together.
  view.SetLineActive(false);
  EXPECT_EQ(shown(), "jewels stars ");
  // None hides the whole card, and a new rarity alone does not bring it back. SetActive does, but
  // the frame and the name stay off because of SetLineActive above.
  view.SetRarity(DressRarity::None);
  view.SetRarity(DressRarity::Rarity_2);
  EXPECT_EQ(shown(), "");
  view.SetActive(true);
  EXPECT_EQ(shown(), "jewels stars ");
  // The jewels go together with the number of stars.
  view.SetStarActive(false);
  EXPECT_EQ(shown(), "");
}

TEST_F(ItemViews, EveryRequirementHasItsSign) {
  Sprites::Load(SourceFile("/build/content/sprites"));
  // The replacement finishes the load within the call, so the picture is there as soon as a setter
  // returns. Its deleter does nothing, because the sprite belongs to the loaded sheets.
  const auto usual = std::exchange(AssetSourceOf<Sprite>(), [](const AssetLoadHandle<Sprite>& load) {
    load.Finish({Sprites::Find(load.AssetId()), [](const Sprite*) {}});
  });
  Show(R"(<Object name="badge"><component type="ItemInfoImageText" _mImage="sign" text="word"/>
          <Image name="sign"/><Text name="word"/></Object>)");
  ItemInfoImageText& badge = *card->Get<ItemInfoImageText>();
  // Takes the setter as a pointer to a member, so one check serves four setters with different
  // parameter types.
  const auto check = [&](auto value, auto set) {
    // The zero value of an enumeration is passed over here; for the category it is checked
    // separately below.
    if (value == decltype(value)()) return;
    (badge.*set)(value);
    EXPECT_TRUE(badge.image()->sprite) << NameOf(value);
    EXPECT_NE(card->Find("word")->Get<Text>()->text, "") << NameOf(value);
  };
  // These loops go through whole enumerations, so a new value without a picture or a word fails
  // here under its name.
  for (const DressColor color : AllOf<DressColor>()) check(color, &ItemInfoImageText::SetReqColor);
  for (const DressTag2 tag : AllOf<DressTag2>()) check(tag, &ItemInfoImageText::SetReqTag);
  for (const DressTag1 tag : AllOf<DressTag1>()) check(tag, &ItemInfoImageText::SetBonus);
  for (const DressCategory kind : AllOf<DressCategory>()) check(kind, &ItemInfoImageText::SetReqCategory);
  badge.SetReqCategory(DressCategory::None);
  EXPECT_EQ(badge.image()->sprite.sprite->name, "category/any");
  // The replacement looks into the loaded sheets, so it is taken out before they are unloaded.
  AssetSourceOf<Sprite>() = usual;
  Sprites::Unload();
}

TEST(IconCache, LoadsEachIconOnceAndLetsItGo) {
  // Static, so that the replacement can count without capturing anything.
  static int loads = 0;
  const auto usual = std::exchange(AssetSourceOf<Sprite>(), [](const AssetLoadHandle<Sprite>& load) {
    ++loads;
    load.Finish(std::make_shared<const Sprite>());
  });
  // Declared outside the block in order to outlive the pool.
  IconCachePool::Icon bag;
  {
    IconCachePool icons;
    bag = icons.GetIcon("icons/bag");
    // The second request gives the same icon without a load, so the count after the shoes is 2.
    EXPECT_EQ(icons.GetIcon("icons/bag"), bag);
    EXPECT_TRUE(icons.GetIcon("icons/shoes").Content());
    EXPECT_EQ(loads, 2);
    // Disposing makes the pool forget this icon: the next request loads it a third time, while the
    // bag keeps its content.
    icons.DisposeIcon("icons/shoes");
    EXPECT_TRUE(icons.GetIcon("icons/shoes").Content());
    EXPECT_EQ(loads, 3);
    EXPECT_EQ(icons.GetIcon("").Status(), AsyncResultStatus::Failed);
    EXPECT_TRUE(bag.Content());
  }
  // An icon does not keep its picture alive; with the pool gone, the copy held here is empty.
  EXPECT_FALSE(bag.Content());
  AssetSourceOf<Sprite>() = usual;
}

TEST(StageGates, AreOpenAsSavedAndAfterTheTutorialAsTheCallerSays) {
  using enum EFtueStageType;
  NewFTUESaveData tutorial;
  // One stage is saved as open and the other is not saved at all. Until the tutorial is complete,
  // the unsaved one answers the opposite of the second argument; afterwards, true gives true.
  tutorial._stageSave = {{Item_StarDisplay, true}};
  EXPECT_TRUE(tutorial.GetStageData(Item_StarDisplay, true));
  EXPECT_FALSE(tutorial.GetStageData(Home_ShopIconDisplay, true));
  EXPECT_TRUE(tutorial.GetStageData(Home_ShopIconDisplay, false));
  tutorial._ftueComplete = true;
  EXPECT_TRUE(tutorial.GetStageData(Home_ShopIconDisplay, true));
}

}  // namespace
