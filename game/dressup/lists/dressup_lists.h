// DressupLists: what a dress-up offers, kind by kind: first what is made for the wishes, then what the player owns, then
// what she could buy. What can't be had now is not in it.
#pragma once
#include <map>
#include <vector>

#include "game/common/dressup.h"

struct PropItemConfig_Dress;
class PropBagData;

struct DressupPiece {
  const PropItemConfig_Dress* dress = nullptr;
  const PropBagData* bag = nullptr;
  std::vector<bool> fits;    // for each wish
  int wishes = 0;            // that it fits
  int conditions = 0;        // of those
  int bonus = 0;             // styles that the mission likes
  bool fitsItsKind = false;  // a wish names its kind, and it fits
  bool IsOwned() const;
};

class DressupLists {
 public:
  struct Sections {
    std::vector<const DressupPiece*> recommended, owned, forSale;
  };
  explicit DressupLists(const DressupOrder& order);
  // A kind of hair or makeup keeps its recommendations as long as the dress-up runs.
  Sections Of(DressCategory category);

 private:
  std::vector<const DressupPiece*> Recommend(std::vector<const DressupPiece*> all,
                                             DressCategory category) const;
  std::vector<const DressupPiece*> DrawLooks(const std::vector<const DressupPiece*>& all) const;

  std::vector<RequirementConfig> requirements_;
  bool recommends_;
  std::map<DressCategory, std::vector<DressupPiece>> pieces_;
  std::map<DressCategory, std::vector<const DressupPiece*>> looks_;
};
