#include "game/common/rewards/gift_box_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(GiftBoxPopup)

std::string GiftBoxPopup::PathOf(const GameReward& reward) {
  if (reward.IsMysteryReward() && reward.propConfig() && IsDressAsset(reward.propConfig()->GetCategory()))
    return "ui/popup_mystery_box";
  if (reward.ID() == "Gift_Pack") return "ui/popup_giftbox1";
  if (reward.ID() == "Gift_Pack1") return "ui/popup_giftbox2";
  return {};
}

Task<> GiftBoxPopup::Open(std::string path, Vector3 from) {
  if (path.empty()) co_return;
  const Ref<GiftBoxPopup> panel = co_await GameEntry::UIManager().OpenUI<GiftBoxPopup>(std::move(path));
  if (!panel) co_return;
  co_await panel->Fly(from);
  if (panel) panel->ClosePanel();
}

Task<> GiftBoxPopup::Fly(Vector3 from) {
  constexpr float flySeconds = 0.6f, shakeSeconds = 0.36f;
  const Ref<GiftBoxPopup> self = this;
  const Vector3 middle = box->Position();
  box->SetPosition(from);
  box->SetLocalScale({0.15f, 0.15f, 1});
  Tween::Move(box.Get(), middle, flySeconds).Easing(Ease::CubicOut);
  Tween::Scale(box.Get(), 1, flySeconds).Easing(Ease::BackOut);
  co_await Seconds(flySeconds);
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
  GameEntry::VibrationModule().GetVibrationService().PlayEmphasis(0.9f, 0.9f);
  co_await Seconds(0.7f);
}
