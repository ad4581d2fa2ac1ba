// Price tags on what isn't bought yet.
#include "game/characters/extras/cloth_tags.h"

#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/role/role_factory.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

// Creates a role in a dress that isn't owned and follows the object "tag_dress" below her spine
// through buying and changing clothes. The tag is hidden by the purchase without a frame passing,
// comes back with the next unowned dress, and is missing altogether once the dressing callback
// says false.
TEST_F(WholeGame, WhatSheDoesNotOwnCarriesItsPriceUntilSheBuysIt) {
  bool isDressing = true;
  const Ref<ClothTags> tags = MakeRef<ClothTags>([&] { return isDressing; });
  const Task<Ref<Role>> making = RoleFactory::Create("mila", {"Dress_SatinSlip"}, MorphyType::Normal);
  Frames(60);
  const Ref<Role> mila = making.Result();
  const auto place = [&] { return mila->Bones()->Bone("Spine")->Find("tag_dress"); };
  ASSERT_TRUE(place() && place()->Find("tag"));
  const ModelRenderer& dress = *Scenes::FindObject("Dress_SatinSlip")->Get<ModelRenderer>();
  // The start of 1 is an upper bound; the loop lowers it to the distance of the nearest posed
  // vertex.
  float away = 1;
  for (const Vector3 at : dress.PosedPlaces()) away = std::min(away, Length(at - place()->Position()));
  EXPECT_LT(away, 0.02f) << "it hangs on the cloth";

  GameEntry::GetModule<GamePropManager>().AddItem("Dress_SatinSlip", 1);
  EXPECT_FALSE(place()->IsActive());
  mila->Wear({"Dress_WrapMidi"}).Forget();
  Frames(60);
  EXPECT_TRUE(place() && place()->IsActive());
  // The callback holds this variable by reference, so the next Wear sees the change.
  isDressing = false;
  mila->Wear({"Dress_ModShift"}).Forget();
  Frames(60);
  EXPECT_FALSE(place());
}
