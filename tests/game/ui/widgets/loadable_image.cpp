/*
 * Pictures are loaded into an image while the test decides when each load ends and whether it
 * succeeds. The source of sprites is replaced by one that merely keeps the handles; End later
 * finishes one of them, in whatever order a test wants. Materials are finished at once, and their
 * ids are written down. With that the tests check which picture is shown, which callbacks are
 * heard, and through weak pointers whether sprites no longer needed are let go.
 */
#include "game/ui/widgets/loadable_image.h"

#include "engine/draw/sprites.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/item_icon.h"
#include "tests/game/ui/ui_test.h"

namespace {

// Loads that end when the test says so.
class LoadableImageTest : public UITest {
 protected:
  LoadableImageTest() {
    AssetSourceOf<Sprite>() = [this](const AssetLoadHandle<Sprite>& load) { loads.push_back(load); };
    AssetSourceOf<ImageMaterial>() = [this](const AssetLoadHandle<ImageMaterial>& load) {
      materials += load.AssetId() + " ";
      load.Finish(std::make_shared<ImageMaterial>(ImageMaterial{.color = {1, 0, 0}}));
    };
    object = SceneObject::Create("icon", manager.UIRoot()->Owner());
    object->Add<RectTransform>();
    shown = object->Add<Image>();
    loadable = object->Add<LoadableImage>();
  }
  // The sources are shared by the whole program, so the ones found at the start have to be put
  // back for the tests that follow.
  ~LoadableImageTest() override {
    AssetSourceOf<Sprite>() = sprites;
    AssetSourceOf<ImageMaterial>() = colours;
  }
  void Load(const std::string& id) {
    // The first callback is for success alone, the second tells how the load ended either way. A
    // load of b that works is heard as "b Succeeded ", one that fails as "Failed ".
    loadable->LoadSprite(
        id, [this, id] { heard += id + " "; },
        [this](const AsyncResult<>& result) { heard += NameOf(result.Status) + " "; });
  }
  void End(std::size_t load, bool succeeds = true) {
    // The test itself keeps just a weak pointer, so once this returns the sprite lives on only if
    // somebody else holds it. A failed load hands over nothing, and its sprite is gone at once.
    const auto sprite =
        std::make_shared<Sprite>(Sprite{.name = loads[load].AssetId(), .width = 10, .height = 10});
    living.push_back(sprite);
    loads[load].Finish(succeeds ? sprite : nullptr);
    Frames(1);
  }
  // Whether the sprite of this load is still held by somebody.
  bool IsHeld(std::size_t index) const { return !living[index].expired(); }
  std::string Shown() const { return shown->sprite ? shown->sprite.sprite->name : ""; }

  // Initialised before the constructor's body replaces the sources, so these two hold the ones
  // found at the start.
  const AssetSource<Sprite> sprites = AssetSourceOf<Sprite>();
  const AssetSource<ImageMaterial> colours = AssetSourceOf<ImageMaterial>();
  std::vector<AssetLoadHandle<Sprite>> loads;
  std::vector<std::weak_ptr<Sprite>> living;
  std::string heard, materials;
  Ref<SceneObject> object;
  Ref<Image> shown;
  Ref<LoadableImage> loadable;
};

TEST_F(LoadableImageTest, ShowsOnlyTheNewestRequest) {
  Load("a");
  // With nothing to show yet the element is scaled to nothing, and it comes back to 1 with its
  // first sprite.
  EXPECT_EQ(object->LocalScale().x, 0);
  Load("b");
  End(1);
  EXPECT_EQ(Shown(), "b");
  EXPECT_EQ(object->LocalScale().x, 1);
  End(0);  // the older one comes late
  EXPECT_EQ(Shown(), "b");
  EXPECT_EQ(heard, "b Succeeded ");
  // Index 1 is the late sprite of a, which ended second. It must be neither shown nor kept.
  EXPECT_FALSE(IsHeld(1));

  Load("c");
  End(2);
  EXPECT_EQ(Shown(), "c");
  EXPECT_FALSE(IsHeld(0));  // the sprite before it was given back
  EXPECT_TRUE(IsHeld(2));
  // An empty id asks for nothing and leaves the present picture in place.
  Load("");
  EXPECT_EQ(Shown(), "c");
}

TEST_F(LoadableImageTest, AFailureIsHeardOnlyByWhoStillWaits) {
  Load("a");
  Load("b");
  End(0, false);
  EXPECT_EQ(heard, "");
  End(1, false);
  EXPECT_EQ(heard, "Failed ");
  EXPECT_EQ(object->LocalScale().x, 0);
  Load("c");
  // The object goes while c is still on its way. The load may end later, but it must not call back
  // or keep the sprite.
  object->Destroy();
  Frames(1);
  End(2);
  EXPECT_EQ(heard, "Failed ");
  EXPECT_FALSE(IsHeld(2));
}

TEST_F(LoadableImageTest, APieceOnItsWayShowsTheSignOfItsKind) {
  // The sign stands in, in grey, until the real icon arrives. A failure leaves it there; a later
  // load that succeeds replaces it and takes the grey away.
  const Sprite sign{.name = "category/bag", .width = 10, .height = 10};
  loadable->LoadSpriteMaterial("icons/Bag_StrawSun", "", {}, {}, &sign);
  EXPECT_EQ(Shown(), "category/bag");
  EXPECT_TRUE(shown->material.grey);
  End(0, false);
  EXPECT_EQ(Shown(), "category/bag") << "also without a network";
  loadable->LoadSpriteMaterial("icons/Bag_StrawSun", "", {}, {}, &sign);
  End(1);
  EXPECT_EQ(Shown(), "icons/Bag_StrawSun");
  EXPECT_FALSE(shown->material.grey);
}

TEST_F(LoadableImageTest, ColoursTheIconsOfItems) {
  PropItemConfig_Dress item;
  item.id = "Hair_Long";
  item.icon = "icons/Hair_Long";
  item.clothesType = DressCategory::HairStyle;
  LoadIcon(*loadable, &item, "red");
  End(0);
  EXPECT_EQ(shown->material.color, Color(1, 0, 0));
  item.defaultColor = "brown";
  LoadIcon(*loadable, &item);
  item.clothesType = DressCategory::Bag;
  LoadIcon(*loadable, &item, "red");
  LoadIcon(*loadable, &item);
  // Hair has a material for each item and colour, a bag just one for the colour. Without a colour
  // in the call the item's defaultColor is taken. All four are asked for even though only the
  // first sprite ever arrived.
  EXPECT_EQ(materials, "hairiconmaterials/Hair_Long_red hairiconmaterials/Hair_Long_brown red brown ");
  // An item without an icon clears the picture and calls back at once, as there is no load to wait
  // for.
  item.icon = "";
  bool called = false;
  LoadIcon(*loadable, &item, "", [&] { called = true; });
  EXPECT_TRUE(called);
  EXPECT_EQ(Shown(), "");
}

}  // namespace
