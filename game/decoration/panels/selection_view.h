// DecoSelectionView: the sheet of furniture for one place. With each tap another piece stands there; when she closes it, what isn't
// hers is offered once more.
#pragma once
#include "game/decoration/panels/selection_list.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class LoadableImage;
class QzButton;
class Text;
class Toggle;

class DecoSelectionView : public UIPanel {
 public:
  Ref<Text> _titleText;
  Ref<Image> sign;  // of the place, in the studio's colour
  Ref<LoadableImage> signIcon;
  Ref<QzButton> _closeButton, outside, _roleViewButton;  // this one: the whole room, without the sheet
  Ref<SceneObject> _bgRect, categories, categoryTab, _clickMask;
  Ref<DecoSelectionList> list;

  void OnShow(const Arguments& args) override;
  void ClosePanel() override;
  void OnDispose() override;
  COMPONENT(UIPanel, _titleText, sign, signIcon, _closeButton, outside, _roleViewButton, _bgRect, categories,
            categoryTab, _clickMask, list)

 protected:
  bool OnBackButtonPress() override;

 private:
  void BuildTabs();
  void FitSheet();
  void ToggleSheet();
  void Choose(const DecoCategory& category);
  void ShowCoins();
  Task<> Try(DecoItem* item);
  void Tap(DecoItem& item, DecoPieceState state);
  void Tell(const std::string& text);
  Task<> Open(Ref<DecoSelectionView> self, DecoItem* item, DecoPieceState state);
  Task<> Close();

  DecoPlacement* placement_ = nullptr;
  const DecoCategory* category_ = nullptr;
  std::vector<std::pair<const DecoCategory*, Ref<Toggle>>> tabs_;
  bool isSheetDown_ = false, isClosing_ = false, isEnded_ = false;
};
