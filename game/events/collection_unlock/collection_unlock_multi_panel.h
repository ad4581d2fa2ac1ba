// CollectionUnlockMultiPanel: a street of shop windows, one for each collection. Who wears them walks along. Each can be bought by
// itself, or all together for less.
#pragma once
#include <string>
#include <vector>

#include "game/ui/panels/ui_panel.h"

class CollectionUnlockPanel;
class LoadablePicture;
class QzButton;
class ScrollRectPage;
class Text;

class CollectionUnlockMultiPanel : public AnsweredPanel<std::vector<std::string>> {
 public:
  Ref<ScrollRectPage> _page;
  Ref<SceneObject> pages, _dotRoot, _timeLimitGo, discountView;
  Ref<LoadablePicture> _avatar;
  Ref<QzButton> closeButton, _buyAllButton;
  Ref<Text> _originPriceText, _discountText;
  Color color, tooDearColor;  // of the price of all

  static constexpr const char *path = "ui/CollectionUnlockMultiPop",
                              *pathOfRest = "ui/CollectionUnlockMultiPop_PurchasedDU";
  // Ends when it is closed, with the collection that is still to be offered: a street with one window is none.
  static Task<std::vector<std::string>> Show(std::string path, std::vector<std::string> collections,
                                             std::string openType);
  COMPONENT(UIPanel, _page, pages, _dotRoot, _timeLimitGo, discountView, _avatar, closeButton, _buyAllButton,
            _originPriceText, _discountText, color, tooDearColor)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void AddWindow(const std::string& collection);
  Task<> StrollIn();
  void OnPage(int page);
  void ShowDots(int page);
  void ShowPriceOfAll();
  Task<> Buy(CollectionUnlockPanel* window);
  Task<> BuyAll();
  void CloseWindow(CollectionUnlockPanel* window);
  void Leave();
  std::vector<std::string> Collections() const;
  bool IsRest() const { return PanelName() == pathOfRest; }
  void NoteResult(const char* result);

  std::vector<Ref<CollectionUnlockPanel>> windows_;
  int shownPage_ = -1;
  bool isSelling_ = false;
};
