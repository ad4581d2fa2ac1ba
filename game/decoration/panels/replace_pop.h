// DecoItemReplacePop: several studios have that piece: from which one shall it move here?
//
//   DecoStudio* from = co_await DecoItemReplacePop::Ask(sofa, {{&morning, 1}, {&sea, 2}}, here);   // null: none
#pragma once
#include "game/decoration/rules/deco_elements.h"
#include "game/ui/panels/ui_panel.h"

class DecoStudioItem;
class LoadableImage;
class QzButton;

using StudiosWithCopies = std::vector<std::pair<DecoStudio*, int>>;

class DecoItemReplacePop : public UIPanel {
 public:
  Ref<SceneObject> pages, page1;
  Ref<DecoStudioItem> here;
  Ref<LoadableImage> pieceIcon;
  Ref<QzButton> _closeMask, _closeBtn, _confirmButton;

  static Task<DecoStudio*> Ask(DecoItem& piece, StudiosWithCopies studios, DecoStudio& to);
  COMPONENT(UIPanel, pages, page1, here, pieceIcon, _closeMask, _closeBtn, _confirmButton)

 protected:
  bool OnBackButtonPress() override;

 private:
  void Show(DecoItem& piece, const StudiosWithCopies& studios, DecoStudio& to);
  void Choose(DecoStudio& studio);
  void End(bool isWished);
  Task<> Drop();
  std::vector<std::pair<DecoStudio*, Ref<SceneObject>>> houses_;
  DecoStudio* chosen_ = nullptr;
  std::shared_ptr<DecoStudio*> answer_ = std::make_shared<DecoStudio*>();
};
