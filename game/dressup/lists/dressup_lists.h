// DressupLists: what a dress-up offers, kind by kind: first what is made for the wishes, then what the player owns, then
// what she could buy. What can't be had now is not in it. Each list is built when it is opened.
//
// One recommended piece that isn't hers is cheaper as long as the dress-up runs.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "game/common/dressup.h"

struct PropItemConfig_Dress;
class PropBagData;

struct DressupPiece {
  const PropItemConfig_Dress* dress = nullptr;
  PropBagData* bag = nullptr;
  std::vector<bool> fits;    // for each wish
  int wishes = 0;            // that it fits
  int conditions = 0;        // of those
  int bonus = 0;             // styles that the mission likes
  std::string giver;         // a client from whom it can be won; empty: none
  bool isLent = false;       // not hers, but she may wear it here
  bool isFirst = false;      // everywhere: new hair on sale, a fairy tale that the mission wants
  bool isOnSale = false;     // with its whole collection
  bool isInPack = false;     // costs real money, with other things
  bool isForRubies = false;  // and not for coins or gems
  bool fitsItsKind = false;  // a wish names its kind, and it fits
  int wornInRound = 0;       // an earlier one: it rests now; 0: it doesn't
  int collectionIndex = -1;  // the later she got its collection, the higher
  bool IsOwned() const;
  int Power() const;  // that lists sort by
};

class DressupLists {
 public:
  using Pieces = std::vector<const DressupPiece*>;
  struct Sections {
    Pieces recommended, owned, forSale;
  };
  explicit DressupLists(const DressupOrder& order);
  ~DressupLists();
  DressupLists(const DressupLists&) = delete;

  bool Has(DressCategory category) const;
  // A kind of hair or makeup keeps its recommendations as long as the dress-up runs.
  Sections Of(DressCategory category);
  // Null: none is worth anything.
  const DressupPiece* Best(const std::vector<DressCategory>& kinds,
                           const std::function<int(const DressupPiece&)>& worth);

 private:
  std::optional<DressupPiece> Offer(PropBagData& bag) const;  // none: it isn't in the list
  const std::vector<DressupPiece>& PiecesOf(DressCategory category);
  Pieces Recommend(Pieces all, DressCategory category) const;
  Pieces DrawLooks(const Pieces& all, std::size_t mostPacks) const;
  void MakeOneCheaper(Pieces& recommended, DressCategory category);

  const DressupOrder order_;
  std::string ownStyle_;    // the client's: she came with it
  bool isFantasy_ = false;  // a wish asks for it
  std::map<DressCategory, std::vector<DressupPiece>> pieces_;
  std::map<DressCategory, Pieces> looks_;
  std::map<DressCategory, const DressupPiece*> cheaper_;
};
