// RoleFactory: the one place where people are made. Each waits far below the game until her owner moves her.
#pragma once
#include "game/characters/role/role.h"

struct RoleFactory {
  // In her own clothes, or in those given; null when she can't be made. Unknown ids are left out.
  static Task<Ref<Role>> Create(std::string person);
  static Task<Ref<Role>> Create(std::string person, std::vector<std::string> ids, MorphyType shape);
  static Task<Ref<Role>> Copy(Ref<Role> role);
  static void Delete(const Ref<Role>& role);  // nothing for none
};

// Somebody who leaves with the flow that has made her, however it ends.
struct Guest {
  const Ref<Role> role;
  explicit Guest(Ref<Role> guest) : role(std::move(guest)) {}
  Guest(const Guest&) = delete;
  ~Guest() { RoleFactory::Delete(role); }
};
