// ClothTags: in a dress-up, what the player doesn't own yet carries a price tag. No mode of the game shows them so far:
// who wants them makes one of these.
#pragma once
#include <functional>

#include "engine/base/math.h"
#include "game/characters/extras/cloth_extras.h"
#include "game/items/catalogue/prop_category.h"

class ClothTags : public ClothExtras {
 public:
  explicit ClothTags(std::function<bool()> isDressing) : isDressing_(std::move(isDressing)) {}

 protected:
  Ref<ClothExtra> Make(Role& role, const std::string& clothId) override;

 private:
  std::function<bool()> isDressing_;
};

// Hangs at the point of the piece that is nearest to the place of tags of its kind, until the piece is hers.
class ClothTag : public ClothExtra {
 public:
  ClothTag(Role& role, std::string clothId, Ref<SceneObject> place, std::string path);
  ~ClothTag() override;

 private:
  static Task<> Hang(Ref<Role> role, std::string clothId, Ref<SceneObject> place, std::string path);
  void OnPropChanged(PropCategory category, const std::string& id, int count);

  std::string clothId_;
  Ref<SceneObject> place_;
};
