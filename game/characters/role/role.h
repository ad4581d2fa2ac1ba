// Role: a person in a scene: the player, a client, an opponent. She stands, moves, and wears what the catalogue sells.
//
//   const Ref<Role> mila = co_await RoleFactory::Create("mila");
//   if (!mila) ...                                          // she could not be made
//   mila->Owner()->SetPosition({0, 0.08f, 0});
//   if (!co_await mila->Wear({"Dress_TieredBoho"})) ...     // it could not be loaded; she is as she was
//   mila->Play("laugh");
//
// Several changes may run at once. Among those that exclude each other the newest that could be loaded wins, and she
// is never bare in between. What is worn is what one sees.
//
// Others hear of her by messages: "CreateRoleStart", "CreateRoleEnd" (role), "AddedCloth" and "RemovedCloth" (role, id),
// "RoleDestroyed" (role).
#pragma once
#include <map>
#include <optional>
#include <set>

#include "engine/base/enumeration.h"
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/characters/config/dress_cover.h"
#include "game/characters/role/role_look.h"

class Animator;
class Mesh;
class ModelRenderer;
class Rig;
class RoleFace;
class RoleFigure;
class RoleModel;
class RoleMovement;

ENUM(MorphyType, int, None = -1, Normal = 0, Fat = 1, Thin = 2)

class Role : public Component {
 public:
  Event<> onChanged;  // after she looks different

  // Once, by the factory. False when she has no body.
  Task<bool> Build(std::string person, std::vector<std::string> ids, MorphyType shape);

  const std::string& Person() const { return person_; }
  const RoleLook& Look() const { return look_; }
  MorphyType Shape() const { return shape_; }
  DressedParts Covered() const { return PartsCovered(look_.Categories()); }

  // True when all of it is done. Colours and make-up are worn like clothes.
  Task<bool> Wear(std::vector<std::string> ids) { return Change(std::move(ids), {}); }
  Task<bool> TakeOff(std::vector<std::string> ids) { return Change({}, std::move(ids)); }
  Task<bool> WearOnly(std::vector<std::string> ids);  // and nothing else
  Task<> SetShape(MorphyType shape);
  void StopDressing();  // forgets the changes that are still loading
  // What she falls back to when hair or a colour of her body is taken off.
  void SetDefaults(std::vector<std::string> ids) { defaults_ = std::move(ids); }

  // A bow in her hair, wings on a dress: what belongs to a piece and can be left off. None: that piece has nothing such.
  std::optional<bool> ShowsOrnament(DressCategory category) const;
  void ShowOrnament(DressCategory category, bool isShown);  // until she wears one of that kind without any
  bool HidesOrnament(DressCategory category) const { return hiddenOrnaments_.contains(category); }

  bool Play(std::string_view movement, float fade = 0.3f, float start = 0);
  Animator* Motion() const;  // of her own: its states are the movements of content/movement

  Rig* Bones() const;
  COMPONENT(Component)

 protected:
  void OnLateUpdate() override;
  void OnDestroyed() override;

 private:
  using Models = std::map<std::string, std::shared_ptr<const RoleModel>>;
  struct Changing {
    int number;
    std::vector<std::string> on;
  };
  Task<bool> Change(std::vector<std::string> on, std::vector<std::string> off);
  bool EndChange(int number, bool isLoaded);
  std::string DefaultOf(DressCategory category) const;
  std::string HairId() const;
  Task<> Dress();
  Task<> Paint();
  void TellWhatChanged(const std::vector<std::string>& before);
  ModelRenderer* PieceOf(DressCategory category) const;
  void ApplyOrnaments();

  std::string person_;
  RoleLook look_;
  MorphyType shape_ = MorphyType::Normal;
  std::vector<std::string> defaults_;
  std::string ownStyle_;  // her hair while she wears no other
  Models models_;         // of what she wears, with body, head and underwear
  std::vector<Changing> changes_;
  int lastChange_ = 0, lastDress_ = 0, shownDress_ = 0;
  std::set<DressCategory> hiddenOrnaments_;

  Ref<RoleFigure> figure_;
  Ref<ModelRenderer> head_;
  Ref<RoleFace> face_;
  Ref<Animator> motion_;
  Ref<RoleMovement> movement_;
};
