// RecyclingList: a list of any length that only ever keeps the entries in sight. It stands on the object of a
// ScrollView and fills its content.
//
//   list->provider = [=](int index) {
//     Ref<SceneObject> entry = list->Take("row");       // a copy of the child named "row", or one out of sight
//     entry->Get<RowView>()->Show(items[index]);
//     return entry;
//   };
//   list->SetCount(items.size());
//
// Entries may differ in size: each is measured when it first shows. With more than one column they fill lines.
#pragma once
#include <functional>
#include <vector>

#include "engine/base/dict.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"

class RecyclingList : public Component {
 public:
  std::vector<Ref<SceneObject>> templates;  // inactive originals, by name
  Padding padding;
  Vector2 spacing;
  int columns = 1;                                      // 0: as many as fit beside one another
  std::function<Ref<SceneObject>(int index)> provider;  // null: the entry takes no place

  int Count() const { return count_; }
  void SetCount(int count, bool backToTop = true);
  void RefreshAll();        // asks the provider anew for all in sight
  void Refresh(int index);  // for one, and measures it again
  // Brings it to the top of the view, or as near as the end allows.
  void JumpTo(int index, float fromTop = 0);
  SceneObject* Shown(int index) const;  // null when it is out of sight
  std::vector<int> ShownIndexes() const;
  Ref<SceneObject> Take(const std::string& templateName);
  int Columns() const;

  COMPONENT(Component, templates, padding, spacing, columns)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;
  void OnRectChanged() override;

 private:
  struct Entry {
    int index;
    Ref<SceneObject> object;
  };
  bool IsVertical() const;
  float Along(Vector2 size) const;
  float ViewAcross() const;
  float LineStart(int line) const;
  void Measure();
  void ShowVisible();
  bool TryToShowVisible();
  void Place(const Entry& entry);
  void Return(const Entry& entry);

  Ref<ScrollView> scroll_;
  std::vector<float> lineSizes_;       // below 0: not measured yet
  mutable std::vector<float> starts_;  // of the lines, and the end of the last; made when asked for
  float estimate_ = 100;
  std::vector<Entry> shown_;
  Dict<std::string, std::vector<Ref<SceneObject>>> spare_;
  float filledAcross_ = 0;  // the view's size across its lines, when they were filled
  int count_ = 0;
  int changes_ = 0;      // of the count
  bool inside_ = false;  // the provider is being asked
};
