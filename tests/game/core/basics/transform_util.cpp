/*
 * Moves and layers a small tree of three objects and removes its children, then builds a
 * dictionary from a list whose keys repeat.
 */
#include "game/core/basics/transform_util.h"

#include <gtest/gtest.h>

#include "engine/loop/frame.h"
#include "game/core/basics/dictionary_util.h"

TEST(TransformUtil, ChangesOneCoordinateAndTheChildrenOnly) {
  const Ref<SceneObject> parent = SceneObject::Create("parent");
  const Ref<SceneObject> child = SceneObject::Create("child", parent.Get());
  const Ref<SceneObject> grandchild = SceneObject::Create("grandchild", child.Get());
  parent->SetPosition({1, 2, 3});
  // The local 5 plus the parent's 2 gives the world height 7; x is then set in world space, and z
  // stays the parent's 3.
  TransformUtil::SetLocalPosY(*child, 5);
  TransformUtil::SetPosX(*child, 10);
  EXPECT_EQ(child->Position(), Vector3(10, 7, 3));
  TransformUtil::SetChildLayer(*parent, 4);
  EXPECT_EQ(parent->layer, 0);
  // The layer reaches all below the parent, not just its direct children, and leaves the parent at
  // 0.
  EXPECT_EQ(grandchild->layer, 4);
  TransformUtil::RemoveAllChildren(*parent);
  // Removal waits for the frame: until RunFrame the child is still listed.
  EXPECT_EQ(parent->Children().size(), 1u);
  RunFrame(0.02);
  EXPECT_TRUE(parent->Children().empty());
  EXPECT_FALSE(grandchild);
  EndAllFrames();
}

TEST(DictionaryUtil, TheFirstOfAKeyCounts) {
  const std::vector<std::string> words{"red", "blue", "tan"};
  const auto byLength = DictionaryUtil::Create(words, [](const std::string& word) { return word.size(); });
  // "red" and "tan" both have length 3, so three words make two entries and the earlier word
  // stays.
  EXPECT_EQ(byLength.size(), 2u);
  EXPECT_EQ(byLength.at(3), "red");
}
