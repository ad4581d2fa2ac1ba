// DARPageNavigation: the numbers of the album's pages, above them. A slider follows the pages as they turn; the numbers near
// it make room. A tap opens a page, and a dot marks one with something to take.
#pragma once
#include <functional>
#include <vector>

#include "engine/base/curve.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class QzButton;
class ScrollView;

class DARPageNavigation : public Component {
 public:
  std::vector<Ref<QzButton>> pageButtons;
  Ref<SceneObject> slider;
  Ref<ScrollView> strip;  // in which it lies
  Color nearColor, farColor;
  float colorPower = 1;    // how soon the colour of the far ones is reached
  float offsetStride = 0;  // how far they make room
  Curve offsetCurve, scaleCurve;

  std::function<void(int page)> onPage;
  void SetPages(int count);
  void ScrollButton(float position);  // of the pages, 0 to 1
  void ShowDots();
  COMPONENT(Component, pageButtons, slider, strip, nearColor, farColor, colorPower, offsetStride, offsetCurve,
            scaleCurve)

 protected:
  void OnCreated() override;

 private:
  void Place(QzButton& button, float distance, float home) const;
  int pages_ = 0;
};
