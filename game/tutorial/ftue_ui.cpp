#include "game/tutorial/ftue_ui.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/loop/drive.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/event_system.h"
#include "engine/ui/image.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/dialogue/dialog_text.h"
#include "game/common/home.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FTUEUI)

void FTUEUI::OnCreated() { Clear(); }

Task<bool> FTUEUI::Until(std::string target, float seconds) {
  const double end = FrameClock::Current().time + seconds;
  co_await ::Until(
      [&] { return Drive::FindVisible(target) || FrameClock::Current().time > end || IsDying(); });
  co_return !IsDying() && Drive::FindVisible(target) != nullptr;
}

Task<> FTUEUI::Say(std::string key, std::string target) {
  if (!target.empty() && !co_await Until(target))
    co_return LogWarning("A guide speaks of {0}, which isn't there", target);
  Show(target.empty() ? nullptr : Drive::FindVisible(target), false);
  Speak(key);
  co_await Seconds(0.4f);  // a tap that came too early isn't meant for it
  const auto isTapped = [this] { return IsDying() || Input::PointerWentUp(); };
  co_await ::Until([&] { return !words->IsTyping() || isTapped(); });
  if (IsDying()) co_return;
  words->Reveal();
  rootContinue->SetActive(true);
  co_await Seconds(0.2f);
  co_await ::Until(isTapped);
  if (IsDying()) co_return;
  UISound::PlaySfx("audio/sfx/tap_dialog");
  Clear();
}

Task<> FTUEUI::Point(std::string target, std::string key) {
  if (!co_await Until(target)) co_return LogWarning("A guide points at {0}, which isn't there", target);
  co_await Seconds(0.4f);  // it may still be on its way to its place
  const Ref<SceneObject> thing = IsDying() ? nullptr : Drive::FindVisible(target);
  if (!thing) co_return;
  const auto isPressed = std::make_shared<bool>(false);
  if (QzButton* button = thing->Get<QzButton>())
    button->onClick.Add(this, [isPressed] { *isPressed = true; });
  const bool isSmall = thing->Rect()->Width() <= 240;
  Show(thing.Get(), key.empty() && isSmall);
  if (!key.empty()) Speak(key);
  hand->SetActive(true);
  isPointing_ = true;
  co_await ::Until([&] { return *isPressed || !thing || !thing->IsActive() || IsDying(); });
  if (!IsDying()) Clear();
}

void FTUEUI::Speak(const std::string& key) {
  bubble->SetActive(true);
  if (Home::Player())
    speaker->texture =
        DrawPortrait(*Home::Player(), {.middle = 1.4f, .half = 0.26f, .width = 320, .height = 320});
  rootContinue->SetActive(false);
  // It stands where it hides nothing that it speaks of.
  const float middle = target_ ? Owner()->ToLocal(Vector3(target_->Rect()->WorldBounds().Center())).y : 0;
  const float half = Owner()->Rect()->Height() / 2;
  bubble->Rect()->anchoredPosition.y = middle < -half * 0.3f ? half * 0.9f : 48;
  words->Say(key);
}

void FTUEUI::Show(SceneObject* target, bool isRound) {
  target_ = target;
  isRound_ = isRound;
  dark->SetActive(true);
  PlaceHole();
}

void FTUEUI::Clear() {
  target_ = nullptr;
  isPointing_ = false;
  covered_ = 0;
  for (const Ref<SceneObject>& part : {dark, hand, bubble}) part->SetActive(false);
}

// Something else may come over what the hand points at. Then the player deals with that first.
void FTUEUI::StepAside() {
  constexpr float patience = 0.7f;  // seconds; panels cover one another while they change
  const bool isCovered = !EventSystem::IsOver(*target_, target_->Rect()->WorldBounds().Center());
  covered_ = isCovered ? covered_ + float(FrameClock::Current().realDelta) : 0;
  for (const Ref<SceneObject>& part : {dark, hand}) part->SetActive(covered_ < patience);
}

void FTUEUI::OnLateUpdate() {
  if (isPointing_ && target_) StepAside();
  if (!dark->IsActiveSelf()) return;
  PlaceHole();
  const float wave = 0.5f - 0.5f * std::cos(float(FrameClock::Current().realTime) * 7);
  hand->Get<RectTransform>()->pivot = {0.06f + 0.05f * wave, 0.94f - 0.05f * wave};
}

static void Put(SceneObject& part, float left, float bottom, float right, float top) {
  RectTransform& rect = *part.Rect();
  rect.anchoredPosition = {left, bottom, 0};
  rect.sizeDelta = {std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
}

void FTUEUI::PlaceHole() {
  const Rect screen = Owner()->Rect()->LocalRect();
  Rect hole{screen.x, screen.y, 0, 0};  // without a target all is dark
  if (target_) {
    const Rect world = target_->Rect()->WorldBounds();
    const Vector2 low = Owner()->ToLocal({world.x, world.y, 0}),
                  high = Owner()->ToLocal({world.Right(), world.Top(), 0});
    constexpr float least = 142, around = 6, softness = 40;
    const Vector2 middle = (low + high) / 2;
    Vector2 half = (high - low) / 2 + Vector2{around, around};
    if (isRound_) half = {std::max(least, half.x), std::max(least, half.x)};
    half = half + Vector2{softness, softness};
    hole = {middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
    hand->Rect()->anchoredPosition = {middle.x, middle.y, 0};
    hand->SetLocalScale({middle.x > screen.Right() - 240 ? -1.0f : 1.0f, 1, 1});
  }
  Put(*above, screen.x, hole.Top(), screen.Right(), screen.Top());
  Put(*below, screen.x, screen.y, screen.Right(), hole.y);
  Put(*before, screen.x, hole.y, hole.x, hole.Top());
  Put(*after, hole.Right(), hole.y, screen.Right(), hole.Top());
  edge->SetActive(!isRound_);
  roundEdge->SetActive(isRound_);
  Put(isRound_ ? *roundEdge : *edge, hole.x, hole.y, hole.Right(), hole.Top());
}
