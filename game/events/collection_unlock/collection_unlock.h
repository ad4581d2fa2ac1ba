// CollectionUnlockPopModule: a collection that she has just been given is a beginning; what is missing of it is offered to her,
// cheaper than piece by piece. The days of an offer begin when she first sees it. Whoever buys a piece while she dresses
// somebody is offered the rest of its collection once she is home, whatever else there is.
#pragma once
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/static_data.h"
#include "game/items/catalogue/prop_category.h"

struct PropItemConfig_Dress;

struct CollectionUnlockPopConfig : GameStaticData {  // by the collection's id
  std::string bgPath, avatarPath;                    // pictures: a place, and who wears the collection there
  int duration = 0;                                  // in seconds
  std::string popName;
  RECORD_OF(GameStaticData, bgPath, avatarPath, duration, popName)
};
struct CollectionUnlockPopConfigJson {
  Dict<std::string, CollectionUnlockPopConfig> collectionUnlockPopConfig;
  RECORD(collectionUnlockPopConfig)
};

struct CollectionUnlockDisplayData {
  std::string _collectionId;
  std::int64_t _expiryDate = 0;  // in ticks of the game's clock
  bool _startCounting = false;   // she has seen it
  SAVED_RECORD(_collectionId, _expiryDate, _startCounting)
};
struct CollectionUnlockSaveData {
  std::vector<CollectionUnlockDisplayData> _collectionDisplayPool, _purchedDuDisplayPool;  // the newest first
  bool _isUnlock = false;  // an offer has come by itself: from then on there is a button
  bool _hasAddDefaultData = false;
  int _autoPopCounting = 0;  // collections since the last offer that came by itself
  bool _showRedDot = false;  // on the button: something has changed since she last looked
  SAVED_RECORD(_collectionDisplayPool, _purchedDuDisplayPool, _isUnlock, _hasAddDefaultData, _autoPopCounting,
               _showRedDot)
};

class CollectionUnlockPopModule : public FrameworkModule {
 public:
  using Ids = std::vector<std::string>;

  void InitModule() override {}
  void LaterInit() override;

  static const CollectionUnlockPopConfig* ConfigOf(std::string_view collection);  // null: it is never offered
  // What she lacks of it and can have, in the order of the collection.
  static std::vector<const PropItemConfig_Dress*> MissingOf(std::string_view collection);

  Ids Offered() const;    // the newest five
  bool HasOffer() const;  // one of them hasn't ended
  DateTime EndOf(std::string_view collection) const;
  void DropExpired();
  void MarkSeen(const Ids& collections);  // their time begins, and the dot goes
  void Remove(const std::string& collection);

  Ids Begun() const;  // of which she has bought a piece, the last time that she dressed somebody
  void ClearBegun();

  // Once after each start of the game, and whenever enough new ones have come.
  bool IsDueByItself() const { return isDue_ || !HasButton(); }
  void MarkCameByItself() { isDue_ = false; }
  const bool& HasButton() const;  // an offer has come by itself
  bool HasDot() const;

 private:
  void OnPropChanged(PropCategory category, const std::string& id);
  void Offer(const std::string& collection);
  void DropBought();
  void FollowPurchase(const std::string& piece);

  bool isDue_ = true;
};
