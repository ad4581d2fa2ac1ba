/*
 * Slides an element along one axis between its own place and a point 1000 units away. Enabling it
 * remembers the place once, starts the slide in and listens for the global show and hide messages;
 * disabling it ends the slide and the listening. A new slide cancels the one in tweenID first, so
 * two never pull at the same element.
 */
#include "game/ui/motion/game_ui_anim.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "game/core/basics/global_event.h"
#include "game/core/basics/transform_util.h"
#include "game/core/log/log_util.h"

REGISTER_TYPE(GameUIAnim)
OPERATIONS(GameUIAnim, OnPlayHide)

void GameUIAnim::OnEnabled() {
  Init();
  PlayShow();
  GlobalEvent::AddEvent<&GameUIAnim::PlayShow>(UIAnimEvent::Show, this);
  GlobalEvent::AddEvent<&GameUIAnim::PlayHide>(UIAnimEvent::Hide, this);
}

void GameUIAnim::OnDisabled() {
  SetHide();
  GlobalEvent::RemoveEvent<&GameUIAnim::PlayShow>(UIAnimEvent::Show, this);
  GlobalEvent::RemoveEvent<&GameUIAnim::PlayHide>(UIAnimEvent::Hide, this);
}

void GameUIAnim::Init() {
  // The place is read only the first time; a later reading could catch a position that a slide has
  // changed.
  if (m_IsInited) return;
  m_IsInited = true;
  originPosition = Place();
}

float GameUIAnim::Place() const {
  const Vector3 position = Owner()->LocalPosition();
  return IsUpright() ? position.y : position.x;
}
void GameUIAnim::SetPlace(float place) {
  if (animType == UIAnimType::None) return;
  if (IsUpright())
    TransformUtil::SetLocalPosY(*Owner(), place);
  else
    TransformUtil::SetLocalPosX(*Owner(), place);
}

float GameUIAnim::Outside() const {
  // MoveDown with a place of y = 200 starts at 1200 and comes down; MoveUp starts at -800.
  const bool comesFromAbove = animType == UIAnimType::MoveDown || animType == UIAnimType::MoveLeft;
  return originPosition + (comesFromAbove ? 1000.0f : -1000.0f);
}

void GameUIAnim::SlideTo(float place) {
  // The tween calls back over several frames, so it checks each time that the component is still
  // there.
  tweenID = Tween::Value(Owner(), Place(), place, 0.3f, [self = Ref<GameUIAnim>(this)](float value) {
              if (self) self->SetPlace(value);
            }).Easing(Ease::QuadOut);
}

void GameUIAnim::PlayShow(const Arguments&) {
  Tween::Cancel(tweenID);
  if (animType == UIAnimType::None) return;
  SetPlace(Outside());
  SlideTo(originPosition);
}

void GameUIAnim::PlayHide(const Arguments&) {
  Tween::Cancel(tweenID);
  // It leaves from wherever it is now, even halfway in. hidePos is a local coordinate on the
  // sliding axis, not a distance.
  if (animType != UIAnimType::None) SlideTo(handleHidePos ? hidePos : Outside());
}

void GameUIAnim::SetHide(const Arguments&) {
  Tween::Cancel(tweenID);
  SetPlace(originPosition);
}

void GameUIAnim::LogPos() const { LogUtil::LogInfo(Format("{0}", Owner()->LocalPosition().x)); }
