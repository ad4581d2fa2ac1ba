// DressupMenu: the groups of things to wear, and the kinds of the chosen one. A second tap on a kind closes it.
#pragma once
#include <functional>
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/tables/static_data.h"
#include "game/items/catalogue/dress_category.h"

struct DressupMenuConfig : GameStaticData {
  std::string desKey;  // of its name
  std::vector<DressCategory> categories, ownOnly, clientsOnly;
  EFtueStageType stage = EFtueStageType::None;  // a guide opens it then
  RECORD_OF(GameStaticData, desKey, categories, ownOnly, clientsOnly, stage)
};
struct DressupKindConfig : GameStaticData {  // by the name of the DressCategory
  std::string view;                          // of the stage, while its list is open
  std::string pose = "standby";
  float height = 1;  // in metres: where it glitters when she puts it on
  RECORD_OF(GameStaticData, view, pose, height)
};
struct DressupMenuConfigJson {
  Dict<std::string, DressupMenuConfig> dressupMenuConfig;
  Dict<std::string, DressupKindConfig> dressupKindConfig;
  RECORD(dressupMenuConfig, dressupKindConfig)
};

class DressupMenu : public Component {
 public:
  Ref<SceneObject> groups, kinds;
  Color color, chosenColor;                      // of a kind's name
  float widest = 183;                            // of the kinds, which share the row
  std::function<void(DressCategory)> onChoose;   // None: all is closed
  std::function<bool(DressCategory)> hasPieces;  // a kind without any is not shown

  void Show(bool isHerself);
  void Choose(DressCategory category);
  DressCategory Chosen() const { return chosen_; }
  // Its own, or its group's while another one shows; empty: it is locked.
  std::string ButtonTo(DressCategory kind) const;
  static const DressupKindConfig& KindOf(DressCategory category);
  COMPONENT(Component, groups, kinds, color, chosenColor, widest)

 private:
  std::vector<DressCategory> KindsOf(const DressupMenuConfig& group) const;
  bool IsLocked(const DressupMenuConfig& group) const;
  void ShowKinds(const DressupMenuConfig& group);
  void ShowLocks();
  bool MarkUnlocked(std::string_view group) const;  // true when she has never seen it open

  bool isHerself_ = false;
  DressCategory chosen_ = DressCategory::None;
};
