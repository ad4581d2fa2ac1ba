/*
 * Looks up which box belongs to a reward id, opens that box as a panel and plays one sequence on
 * it: flight, shake, swap from closed to open, a short hold. Open awaits the whole sequence and
 * then closes the panel. The steps are timed by waits as long as their tweens, and the panel can
 * vanish during any of them.
 */
#include "game/common/rewards/gift_box_popup.h"

#include "engine/base/dict.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "game/core/start/game_entry.h"
#include "game/items/flights/flight_path.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(GiftBoxPopup)

std::string GiftBoxPopup::PathOf(std::string_view rewardId) {
  static const Dict<std::string, int> boxes{{"Gift_Pack", 1},  {"progressShop_001", 1}, {"Gift_Pack1", 2},
                                            {"Gift_Gacha", 3}, {"Gift_Pack2", 4},       {"Gift_Pack3", 5}};
  const int* box = boxes.Find(rewardId);
  return box ? Format("ui/popup_giftbox{0}", *box) : std::string();
}

Task<> GiftBoxPopup::Open(std::string path, Vector3 from) {
  if (path.empty()) co_return;
  const Ref<GiftBoxPopup> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<GiftBoxPopup>(std::move(path));
  if (!panel) co_return;
  co_await panel->Fly(from);
  if (panel) panel->ClosePanel();
}

Task<> GiftBoxPopup::Fly(Vector3 from) {
  constexpr float shakeSeconds = 0.36f;
  const Ref<GiftBoxPopup> self = this;
  // The authored place is where the flight ends, so it has to be read before the box is put at its
  // start.
  const Vector3 middle = box->Position();
  box->SetPosition(from);
  box->SetLocalScale({0.35f, 0.35f, 1});
  const float flySeconds = ::Fly(box.Get(), BezierPathMode::EdgeToCenter, middle);
  Tween::Scale(box.Get(), 1, flySeconds).Easing(Ease::BackOut);
  co_await Seconds(flySeconds);
  // The members may be gone after a wait, so self is asked before any of them is touched.
  if (!self) co_return;
  Tween::Rotate(box.Get(), {0, 0, 5}, shakeSeconds / 6).BackAndForth(6);
  co_await Seconds(shakeSeconds);
  if (!self) co_return;
  closed->SetActive(false);
  open->SetActive(true);
  light->SetActive(true);
  open->SetLocalScale({1.12f, 1.12f, 1});
  Tween::Scale(open.Get(), 1, 0.25f).Easing(Ease::BackOut);
  UISound::PlaySfx("audio/sfx/item_unlocks");
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayEmphasis(0.9f, 0.9f);
  co_await Seconds(0.7f);
}
