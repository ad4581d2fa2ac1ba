// StarUpResult: a piece before and after it got new stars. The new star falls, then its power counts up.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class Animator;
class LoadableImage;
class PropBagData;
class QzButton;
class StarRow;
class Text;

class StarUpResult : public Component {
 public:
  Ref<SceneObject> before, after, arrow, burst;
  Ref<LoadableImage> beforeIcon, afterIcon;
  Ref<StarRow> beforeStars, afterStars;
  Ref<Text> beforePower, afterPower;
  Ref<QzButton> m_ButtonClose;

  Task<> Show(const PropBagData& piece, int starsBefore);  // ends with her tap
  void Close() { end_.Succeed(); }
  COMPONENT(Component, before, after, arrow, burst, beforeIcon, afterIcon, beforeStars, afterStars,
            beforePower, afterPower, m_ButtonClose)

 protected:
  void OnCreated() override;
  void OnDestroyed() override { Close(); }

 private:
  void DropStars(int from, int to);
  TaskSource<> end_;
};
