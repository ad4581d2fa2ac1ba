// ContestInfoCollectionView: the collections whose pieces cost rubies, in lights, one after the other. A tap leads to them in the
// wardrobe.
#pragma once
#include <string>
#include <vector>

#include "game/ui/scrolling/carousel_view.h"

class LoadableImage;
class LoadablePicture;
class QzButton;
class Text;

class ContestInfoCollectionItemView : public Component {
 public:
  Ref<LoadablePicture> m_Bg;
  Ref<Text> m_TxtName, m_TxtCount;
  std::vector<Ref<LoadableImage>> m_Icons;
  std::vector<Ref<Image>> m_RarityIcons;  // the cells behind them

  void Show(const std::string& collectionId);
  COMPONENT(Component, m_Bg, m_TxtName, m_TxtCount, m_Icons, m_RarityIcons)
};

class ContestInfoCollectionView : public CarouselView {
 public:
  Ref<ContestInfoCollectionItemView> page;  // the original
  COMPONENT(CarouselView, page)

 protected:
  void OnStart() override;
};
