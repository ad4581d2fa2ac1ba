// ClothExtras: things that people carry while they wear one particular piece: wings, a price tag, a closer fit. Each
// kind derives from this and says which pieces bring one. It comes with its piece, and goes with it or with her.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/core/basics/arguments.h"

class Role;
class SceneObject;

class ClothExtra : public Object {
 protected:
  static Task<> Load(std::string path,
                     Ref<SceneObject> holder);  // a template, below the holder if that is still there
};

class ClothExtras : public Object {
 public:
  ClothExtras();
  ClothExtra* Of(const Role& role, std::string_view clothId) const;  // null when she carries none for it

 protected:
  virtual Ref<ClothExtra> Make(Role& role,
                               const std::string& clothId) = 0;  // null: it brings none

 private:
  struct Carried {
    std::string clothId;
    Ref<ClothExtra> extra;
  };
  struct Carrier {
    Ref<Role> role;
    std::vector<Carried> things;
  };
  const Carrier* Find(const Role* role) const;
  void OnRoleCreated(const Arguments& arguments);
  void OnRoleDestroyed(const Arguments& arguments);
  void OnAddedCloth(const Arguments& arguments);
  void OnRemovedCloth(const Arguments& arguments);

  std::vector<Carrier> carriers_;
};
