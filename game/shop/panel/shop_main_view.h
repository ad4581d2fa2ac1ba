// ShopMainView: the shop. Its sections scroll below a head that stands still; a tap on a shortcut there brings its
// section to the top.
#pragma once
#include <vector>

#include "game/ui/panels/ui_panel.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"

class QzButton;
class RectTransform;
class ScrollView;
class Text;

class ShopShortcut : public Component {
 public:
  Ref<SceneObject> chosen;
  Ref<Text> label;
  Color color, chosenColor;  // of the label
  Ref<RectTransform> section;

  void SetSelect(bool isSelected);
  COMPONENT(Component, chosen, label, color, chosenColor)
};

class ShopMainView : public UIPanel {
 public:
  Ref<QzButton> back;
  Ref<SceneObject> shortcuts, sections;
  Ref<ScrollView> list;

  void ScrollTo(std::string_view group, bool atOnce);
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, back, shortcuts, sections, list)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;
  bool OnBackButtonPress() override;

 private:
  void AddShortcuts();
  std::vector<Ref<ShopShortcut>> shortcuts_;
  Ref<ShopShortcut> tapped_;  // stays chosen until she scrolls: the last sections can't reach the top
  std::unique_ptr<ScrollRectMoveTool> moves_;
};
