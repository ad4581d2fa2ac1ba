// GameWardrobeModule: keeps the wardrobe up to date with what the player gains: a piece brings its collection, and both are
// marked as new until she has looked at them. A thing is new once in a player's life.
#pragma once
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/task.h"
#include "game/common/activities.h"
#include "game/common/wardrobe/wardrobe_collections.h"
#include "game/core/start/framework_module.h"

class IPropItemConfig;

class GameWardrobeModule : public FrameworkModule {
 public:
  Event<const std::string&> OnNewAddAction;  // something was marked as new
  Event<> OnWardrobeInfoChanged;             // pieces or collections were gained or lost
  Event<> OnStarUpChanged;                   // coins or boosters: other stars can be paid now
  Event<> OnEventUpdateAction;               // collections of events have come or gone, or go on sale

  void InitModule() override;
  void OnApplicationFocus(bool hasFocus) override;

  // A piece or a collection that the wardrobe brings into sight when it next opens; a piece's card opens, too.
  std::string JumpTargetID;
  ActivityType BackTo = ActivityType::None;  // where its way back leads then, if not home

  const WardrobeCollections& Collections() const { return collections_; }
  void AddNewCollection(const std::string& id);

  // Events call it when their collections have changed. Between their dates it happens by itself.
  void UpdateEvents();

  // ---- new things
  bool IsNew(std::string_view id) const;
  void RemoveNew(std::string_view id);  // she has seen it
  bool HasMenuDot() const;              // something came while the wardrobe was closed
  void ClearMenuDot();
  bool HasDot(WardrobeCollectionType tab) const;
  void ClearDot(WardrobeCollectionType tab);

  // While the wardrobe is open, a new collection keeps its mark although she sees it.
  void BeginVisit();
  void EndVisit();
  bool IsNewInVisit(std::string_view collectionId) const;

 private:
  void OnPropChanged(const IPropItemConfig& config, int count);
  void AddNew(const IPropItemConfig& config);
  void FollowEvents();
  Task<> WaitForNextChange();

  WardrobeCollections collections_;
  std::vector<std::string> newAtVisit_;
  bool isVisited_ = false;
  int waits_ = 0;
};
