// Long lists of a view: ILoopListControl and ILoopGridScrollView feed a list of data to a RecyclingList,
// which only keeps the entries in sight. Each row of the data names the template of its entry.
//
//   struct LookRow : ILoopListItemData {
//     std::string templateName() const override { return "look"; }   // a child of the list's content
//   };
//   class LookList : public ILoopListControl<LookRow> {
//    public:
//     std::vector<LookRow> looks;
//     const std::vector<LookRow>& dataList() const override { return looks; }
//     void InitItemView(SceneObject& view, const LookRow& look, int index) override;  // draws all of it anew
//     COMPONENT(ILoopListControl)
//   };
//
// Call InitUI when the data is there, and again whenever it has changed: the list then begins at its top.
#pragma once
#include <string>
#include <vector>

#include "engine/ui/recycling_list.h"

struct ILoopListItemData {
  virtual ~ILoopListItemData() = default;
  virtual std::string templateName() const = 0;
};

// What such lists share, whatever their data is.
class LoopViewBase : public Component {
 public:
  Ref<RecyclingList> _mLoopListView;  // the one beside it when none is named
  virtual void InitUI();
  static void SetAnchoredPositionY(RectTransform& rect, float y);
  COMPONENT(Component, _mLoopListView)

 protected:
  virtual int Count() const = 0;
  virtual Ref<SceneObject> MakeEntry(int index) = 0;

 private:
  bool m_Inited = false;
};

template <class T>
class ILoopListControl : public LoopViewBase {
 public:
  virtual const std::vector<T>& dataList() const = 0;
  virtual void InitItemView(SceneObject& itemView, const T& itemData, int index) = 0;
  // None for an index outside the data.
  virtual Ref<SceneObject> OnGetItemByIndex(RecyclingList& list, int index) {
    if (index < 0 || index >= Count()) return nullptr;
    const T& data = dataList()[static_cast<std::size_t>(index)];
    const Ref<SceneObject> view = list.Take(data.templateName());
    if (!view) return nullptr;
    view->SetActive(true);
    InitItemView(*view, data, index);
    return view;
  }

 protected:
  int Count() const final { return static_cast<int>(dataList().size()); }
  Ref<SceneObject> MakeEntry(int index) final { return OnGetItemByIndex(*_mLoopListView, index); }
};

// A RecyclingList with several columns is a grid.
template <class T>
using ILoopGridScrollView = ILoopListControl<T>;
