// Long lists for developers: the whole catalogue of clothes, and ten thousand rows.
#pragma once
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/scrolling/loop_list_control.h"

// Refers to the dress in the tables and doesn't copy it, so the tables have to outlive the list.
struct CatalogueItem : ILoopListItemData {
  const PropItemConfig_Dress& config;
  explicit CatalogueItem(const PropItemConfig_Dress& dress) : config(dress) {}
  std::string templateName() const override { return "cell"; }
};

// Holds one light entry for each dress; the cells are filled from it one at a time.
class GalleryCatalogue : public ILoopGridScrollView<CatalogueItem> {
 public:
  const std::vector<CatalogueItem>& dataList() const override { return items_; }
  void InitItemView(SceneObject& itemView, const CatalogueItem& itemData, int index) override;
  COMPONENT(ILoopListControl)

 protected:
  void OnCreated() override;

 private:
  std::vector<CatalogueItem> items_;
};

// Carries no data, since a row is drawn from its index alone.
struct GalleryRow : ILoopListItemData {
  std::string templateName() const override { return "row"; }
};

class GalleryRows : public ILoopListControl<GalleryRow> {
 public:
  const std::vector<GalleryRow>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& itemView, const GalleryRow& itemData, int index) override;
  COMPONENT(ILoopListControl)

 protected:
  // The rows exist from construction on, so there is nothing to gather before InitUI.
  void OnCreated() override { InitUI(); }

 private:
  std::vector<GalleryRow> rows_ = std::vector<GalleryRow>(10'000);
};
