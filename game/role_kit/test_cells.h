// TestCells: things of the wardrobe on cards, each of which is on or off.
#pragma once
#include "game/ui/scrolling/loop_list_control.h"

struct TestCell : ILoopListItemData {
  std::string id;
  explicit TestCell(std::string id) : id(std::move(id)) {}
  std::string templateName() const override { return "cell"; }
};

class TestCells : public ILoopGridScrollView<TestCell> {
 public:
  const std::vector<TestCell>& dataList() const override { return cells_; }
  void InitItemView(SceneObject& view, const TestCell& cell, int index) override;

 protected:
  virtual bool IsOn(const std::string& id) const = 0;
  virtual Task<> Switch(std::string id) = 0;  // then all cards are drawn anew

  std::vector<TestCell> cells_;

 private:
  Task<> Tap(std::string id);
};
