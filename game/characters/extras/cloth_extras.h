// ClothExtras: things that people carry while they wear one particular piece: wings, a price tag, a closer fit. Each
// kind derives from this and says which pieces bring one. It comes with its piece, and goes with it or with her.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/core/basics/arguments.h"

class Role;

class ClothExtra {
 public:
  virtual ~ClothExtra() = default;
};

class ClothExtras : public Object {
 public:
  ClothExtras();
  ClothExtra* Of(const Role& role, std::string_view clothId) const;  // null when she carries none for it

 protected:
  virtual std::unique_ptr<ClothExtra> Make(Role& role,
                                           const std::string& clothId) = 0;  // null: it brings none

 private:
  struct Carried {
    std::string clothId;
    std::unique_ptr<ClothExtra> extra;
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
