// The studios as the game plays with them: each has places, and each place holds a piece. DecoElements builds them once from the
// tables and from what is saved.
//
//   DecoPlacement* sofa = deco.elements.Placement("studio_001", "sofa");
//   sofa->PutIn(chaise, /*isHers*/ true);       // from now on, also after a restart
//   sofa->PutIn(daybed, /*isHers*/ false);      // only tried on: the saved piece stays the chaise
#pragma once
#include <functional>

#include "engine/base/event.h"
#include "game/decoration/rules/deco_save_data.h"
#include "game/decoration/rules/deco_tables.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/inventory/price.h"

class DecoItem;
class DecoPlacement;
class DecoStudio;

struct DecoEvents {  // what screens refresh on
  Event<> onStudioUnlock, onPlacementUnlock, onPlacementItemChange, onStudioSwitch, onSignTap,
      onKeysPanelClose, onStudioDone;
};

struct DecoCategory;
struct DecoType {
  const DecoTypeConfig* row = nullptr;
  std::vector<DecoCategory*> categories;
};
struct DecoCategory {
  const DecoCategoryConfig* row = nullptr;
  DecoType* type = nullptr;
  std::vector<DecoItem*> items;
  bool HasPieces() const;  // that she may have by now
};

class DecoItem : public IPropItemConfig {
 public:
  const DecoItemConfig* row = nullptr;
  DecoCategory* category = nullptr;

  int Owned() const;                  // copies
  bool IsUnlocked() const;            // with its studio and her level, or once its festival has begun
  bool IsOnSale() const;              // its festival runs, or has just ended
  std::optional<Price> Cost() const;  // now: in the festival's coins while it runs
  bool IsPaint() const { return row->sceneObject.empty(); }
  bool MayStandIn(const DecoStudio& studio) const;
  bool MayStandAt(const DecoPlacement& placement) const;
  const std::vector<DecoPlacement*>& Placements() const {
    return placements_;
  }                                                       // that show it, also on trial
  int Used(const DecoPlacement* except = nullptr) const;  // copies that stand somewhere

  const std::string& ConfigId() const override { return row->id; }
  PropCategory GetCategory() const override { return PropCategory::RoomDecoItem; }
  PropKind Kind() const override { return {category->row->id, category->type->row->id}; }
  std::string GetIcon() const override { return row->icon; }
  std::string GetName() const override;
  std::string GetDescription() const override { return ""; }

 private:
  friend class DecoPlacement;
  std::vector<DecoPlacement*> placements_;
};

class DecoPlacement : public IPropItemConfig {
 public:
  const DecoPlacementConfig* row = nullptr;
  DecoStudio* studio = nullptr;
  const ScenePointInfo* point = nullptr;  // null: it can't be seen
  std::vector<DecoCategory*> categories;  // that it takes
  int keys = 0;                           // that open it
  DecoEvents* events = nullptr;

  DecoUnlockStatus Status() const;
  void Mark(DecoUnlockStatus status);
  bool IsOpen() const { return Status() == DecoUnlockStatus::FullyUnlocked; }

  DecoItem* Item() const { return item_; }  // hers, or on trial
  DecoItem* Shown() const { return item_ ? item_ : defaultItem_; }
  void PutIn(DecoItem* item, bool isHers);  // null empties it
  bool IsOnTrial() const { return isOnTrial_; }  // what stands there, or nothing, isn't saved
  void SetDefault(DecoItem* item) { defaultItem_ = item; }
  void Restore(DecoItem* item);  // as saved: nothing is written

  const std::string& ConfigId() const override { return row->id; }
  PropCategory GetCategory() const override { return PropCategory::RoomDecoPlacement; }
  std::string GetIcon() const override;  // that of the first thing it takes
  std::string GetName() const override;
  std::string GetDescription() const override { return ""; }

 private:
  void Show(DecoItem* item);
  DecoItem *item_ = nullptr, *defaultItem_ = nullptr;
  bool isOnTrial_ = false;
};

class DecoStudio : public IPropItemConfig {
 public:
  const DecoStudioConfig* row = nullptr;
  Vector3 center;
  int keys = -1;  // that open it; -1: no step of the track does
  std::vector<DecoPlacement*> placements;
  DecoEvents* events = nullptr;

  DecoPlacement* Placement(std::string_view id) const;
  DecoUnlockStatus Status() const;
  void Mark(DecoUnlockStatus status);
  bool IsDone() const;
  void MarkDone();
  bool IsFilled() const;  // each place holds a piece
  bool IsAllOpen() const;
  int OpenCount() const;
  int FilledCount() const;  // of the open ones
  bool IsMain() const;      // her home
  void MakeMain();

  const std::string& ConfigId() const override { return row->id; }
  PropCategory GetCategory() const override { return PropCategory::RoomDecoStudio; }
  std::string GetIcon() const override { return row->previewImage; }
  std::string GetName() const override;
  std::string GetDescription() const override { return ""; }
};

class DecoElements {
 public:
  explicit DecoElements(DecoEvents& events) : events_(events) {}
  void Build(const DecoConfigJson& tables, RoomDecoSettings settings);
  void AddToCatalogue() const;  // so that rewards and reports can name them

  const std::vector<DecoStudio*>& Studios() const { return studioList_; }  // in the order of the table
  DecoStudio* Studio(std::string_view id) { return studios_.Find(id); }  // null when there is none, as below
  DecoPlacement* Placement(std::string_view studio, std::string_view id);
  DecoItem* Item(std::string_view id) { return items_.Find(id); }
  const Dict<std::string, DecoItem>& Items() const { return items_; }
  const DecoPaint* PaintOf(const DecoItem& item) const;  // null unless it is paint
  std::vector<DecoStudio*> NewStudios() const;  // her keys have reached them, and she hasn't seen them open
  std::vector<DecoPlacement*> NewPlacements() const;

  // Of several places of a studio that show the same piece: the one from which it is taken.
  static DecoPlacement* Choose(const DecoStudio& studio, const std::vector<DecoPlacement*>& places);

 private:
  void BuildItems(const DecoConfigJson& tables);
  void BuildStudios(const DecoConfigJson& tables);
  void BuildPlacement(DecoStudio& studio, const DecoPlacementConfig& row, int keys);
  void Furnish(const DecoConfigJson& tables);

  DecoEvents& events_;
  RoomDecoSettings settings_;
  Dict<std::string, DecoType> types_;
  Dict<std::string, DecoCategory> categories_;
  Dict<std::string, DecoItem> items_;
  Dict<std::string, DecoStudio> studios_;
  Dict<std::string, DecoPlacement> placements_;  // by "studio|place"
  std::vector<DecoStudio*> studioList_;
};
