// RoleLook: what somebody wears, by the ids of the catalogue. Clothes and hair follow the rules of what covers what;
// of make-up and colours there is one of each kind.
#pragma once
#include <string>
#include <vector>

#include "game/items/catalogue/dress_category.h"

struct PropItemConfig_Dress;
const PropItemConfig_Dress* FindDress(std::string_view id);  // null for what nobody can wear

class RoleLook {
 public:
  const std::vector<std::string>& Ids() const { return ids_; }
  bool Has(std::string_view id) const;
  // What fills that place, empty when nothing does.
  std::string Of(DressCategory category) const;
  std::vector<DressCategory> Categories() const;

  void PutOn(const std::string& id);  // takes off what can't be worn with it; unknown ids are ignored
  void TakeOff(std::string_view id);
  friend bool operator==(const RoleLook&, const RoleLook&) = default;

 private:
  std::vector<std::string> ids_;
};

bool CanBeWornTogether(std::string_view a, std::string_view b);
