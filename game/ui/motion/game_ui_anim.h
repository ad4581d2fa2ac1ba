// GameUIAnim: slides an element in from outside the screen when it is shown. The message UIAnimEvent::Hide
// slides all of them out, UIAnimEvent::Show in again.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/scene/component.h"
#include "game/core/basics/arguments.h"

ENUM(UIAnimEvent, int, Show, Hide)

ENUM(UIAnimType, int, None, MoveDown, MoveUp, MoveLeft, MoveRight)  // which way it comes in

class GameUIAnim : public Component {
 public:
  UIAnimType animType = UIAnimType::None;
  bool handleHidePos = false;  // it leaves to hidePos
  float hidePos = 0;

  void Init();
  void PlayShow(const Arguments& args = {});
  void PlayHide(const Arguments& args = {});
  void OnPlayHide() { PlayHide(); }
  void SetHide(const Arguments& args = {});  // ends at once, in its place
  void LogPos() const;
  COMPONENT(Component, animType, handleHidePos, hidePos)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool IsUpright() const { return animType == UIAnimType::MoveDown || animType == UIAnimType::MoveUp; }
  float Outside() const;
  float Place() const;
  void SetPlace(float place);
  void SlideTo(float place);

  float originPosition = 0;
  int tweenID = 0;
  bool m_IsInited = false;
};
