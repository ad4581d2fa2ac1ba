// ScrollNavigation: the dots below a paged view. It makes one item for each page, and its effects restyle the
// items whenever the page changes.
//
//   <HorizontalLayout name="dots"><component type="ScrollNavigation" _itemAssetPath="parts/PageDot"/>
//     <component type="ColorFadeEffect" BackgroundColor="line" ActiveColor="teal"/></HorizontalLayout>
#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/ui/scrolling/nav_effect.h"

class RectTransform;

class IScrollNavigation {
 public:
  virtual ~IScrollNavigation() = default;
  virtual int Count() const = 0;
  virtual void SetCount(int count) = 0;
  virtual void SetPage(float normalizedPage) = 0;
};

class ScrollNavigation : public Component, public IScrollNavigation {
 public:
  int _count = 0;
  std::string _itemAssetPath;
  Direction ScrollDirection = Direction::Horizontal;
  std::vector<Ref<NavEffect>> _effects;    // else those beside it
  Ref<RectTransform> _viewPort, _content;  // else its own rectangle

  const std::string& ItemAssetPath() const { return _itemAssetPath; }
  int Count() const override { return _count; }
  void SetCount(int count) override;  // once the items are made, their number stays
  void SetPage(float page) override;
  COMPONENT(Component, _count, _itemAssetPath, ScrollDirection, _effects, _viewPort, _content)

 protected:
  void OnCreated() override;

 private:
  void Build();
  bool _isInited = false;
  float _lastPage = -1;
};
