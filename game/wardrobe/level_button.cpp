/*
 * Shows the wardrobe level with its points and plays what a gain brings. Enabled buttons enter
 * themselves in Running; ShowGain lets the last one present the gain and refreshes the others at
 * once. Present fills the bar level by level and takes rewards out of the gain as it shows them,
 * so ShowGain can hand over the rest if the button goes away. The coroutines hold a Ref to the
 * button and check it after a wait before they touch its members.
 */
#include "game/wardrobe/level_button.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/motion/tween.h"
#include "engine/ui/layout.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/home.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/common/rewards/gift_box_popup.h"
#include "game/common/rewards/stylist_xp_reward_panel.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/inventory/wardrobe_save_data.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "game/wardrobe/star_bar_effect.h"

REGISTER_TYPE(LevelButton)

static std::vector<LevelButton*>& Running() {  // the newest screen's last
  // These are plain pointers, so a button has to leave the list in OnDisabled.
  static std::vector<LevelButton*> running;
  return running;
}

static bool HasAppeared() {
  return GameEntry::GetModule<StorageManager>().StorageData().wardrobe->mapButtonAppear;
}

// All buttons show the new value; the one in front presents it. Without one the presents come in the popup alone.
Task<> LevelButton::ShowGain(WardrobeGain gain) {
  const Ref<LevelButton> presenter = Running().empty() ? nullptr : Running().back();
  for (LevelButton* button : Running())
    if (button != presenter.Get()) button->Refresh();
  if (presenter) {
    // Held only for this block, so it is gone before the popup below opens.
    const TouchLock lock("StarUpgrade_PlayAddExp");
    co_await presenter->Present(gain);
  }
  if (gain.rewards.empty())
    CurrencyMenuTool::SetAutoChange(true);
  else  // it went before it had shown them all
    co_await ClothRewardPopup::OpenAsync(gain.rewards, {.isForced = true});
}

void LevelButton::OnCreated() {
  Owner()->Get<QzButton>()->onClick.Add(
      this, [] { GameEntry::GetModule<UIManager>().OpenUI("ui/popup_starup_exp").Forget(); });
}

void LevelButton::OnEnabled() {
  Running().push_back(this);
  Refresh();
}

void LevelButton::OnDisabled() { std::erase(Running(), this); }

void LevelButton::Refresh() {
  shown->SetActive(HasAppeared());
  // Until it has appeared it takes no room among its neighbours.
  if (LayoutElement* place = Owner()->Get<LayoutElement>()) place->ignoreLayout = !HasAppeared();
  Owner()->Get<QzButton>()->SetInteractable(HasAppeared());
  Show(WardrobeLevel::Current(), float(WardrobeLevel::Exp()));
}

void LevelButton::Show(int newLevel, float exp) {
  const LevelExpConfig* config = WardrobeLevel::Config(newLevel);
  if (!config) return;
  level->SetText(std::to_string(newLevel));
  progress->SetText(Format("{0}/{1}", int(std::lround(exp)), config->needExp));
  // 30 of 120 points give 0.25; a level that needs none shows a full bar.
  bar->SetValue(config->needExp > 0 ? exp / float(config->needExp) : 1);
}

Task<> LevelButton::Present(WardrobeGain& gain) {
  const Ref<LevelButton> self = this;
  Show(gain.startLevel, float(gain.startExp));
  if (HasAppeared())
    co_await Burst(gain.exp);
  else
    co_await Appear();
  int from = gain.startExp;
  // From level 2 with 80 points to level 4 with 30: level 2 fills from 80, level 3 from 0, and the
  // call after the loop fills level 4 from 0 to 30. Within one level the loop is skipped and from
  // stays startExp.
  for (int current = gain.startLevel; self && current < gain.endLevel; ++current, from = 0) {
    co_await FillTo(current, from, WardrobeLevel::Config(current)->needExp);
    if (!self || gain.rewards.empty()) continue;
    const RewardList reward{gain.rewards.front()};
    // Taken out before the waits, so that ShowGain doesn't give it a second time if the button
    // goes meanwhile.
    gain.rewards.erase(gain.rewards.begin());
    // Has to be the name of ShowGain's lock, which would otherwise still hold during the reward
    // panels.
    Home::FreeTouch("StarUpgrade_PlayAddExp");
    co_await GiftBoxPopup::Open("ui/popup_wardrobe_chest", chest->Position());
    co_await StylistXpRewardPanel::Present(
        reward, {.title = GameMultilingualModule::GetLocalizationText("txt_Reward_Title_014"),
                 .subTitle = GameMultilingualModule::GetLocalizationText("txt_Reward_Title_015")});
  }
  if (self) co_await FillTo(gain.endLevel, from, gain.endExp);
  if (self) Refresh();
}

// The first points of all: it comes from the middle of the screen and takes its place.
Task<> LevelButton::Appear() {
  const Ref<LevelButton> self = this;
  // Saved before the animation: it won't play again if it is cut short, and the Refresh at the end
  // finds it true.
  GameEntry::GetModule<StorageManager>().Edit().wardrobe->mapButtonAppear = true;
  // Read before it is moved to the middle, since it flies back to here.
  const Vector3 place = shown->Position();
  shown->SetActive(true);
  shown->SetPosition({Screen::Size().x / 2, Screen::Size().y / 2, 0});
  shown->SetLocalScale({0.3f, 0.3f, 1});
  Tween::Scale(shown.Get(), 2, 0.4f).Easing(Ease::BackOut);
  UISound::PlaySfx("audio/sfx/item_unlocks");
  co_await Seconds(0.8f);
  if (!self) co_return;
  Tween::Move(shown.Get(), place, 0.45f).Easing(Ease::CubicInOut);
  Tween::Scale(shown.Get(), 1, 0.45f).Easing(Ease::CubicInOut);
  // A little longer than the 0.45 s tweens, so Refresh comes after they have arrived.
  co_await Seconds(0.5f);
  if (self) Refresh();
}

Task<> LevelButton::Burst(int exp) {
  const Ref<LevelButton> self = this;
  pointsText->SetText("+" + std::to_string(exp));
  points->SetActive(true);
  points->SetLocalScale({0.4f, 0.4f, 1});
  Tween::Scale(points.Get(), 1, 0.3f).Easing(Ease::BackOut);
  UISound::PlaySfx("audio/sfx/points");
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::RigidImpact);
  // 0.3 s to grow and 0.5 s to be read.
  co_await Seconds(0.8f);
  if (!self) co_return;
  points->SetActive(false);
  shown->SetLocalScale({1.12f, 1.12f, 1});
  // Not waited for: the bar begins to fill while the button settles.
  Tween::Scale(shown.Get(), 1, 0.25f).Easing(Ease::BackOut);
}

Task<> LevelButton::FillTo(int inLevel, int from, int to) {
  constexpr float seconds = 0.5f;
  const Ref<LevelButton> self = this;
  Tween::Value(Owner(), float(from), float(to), seconds, [this, inLevel](float exp) { Show(inLevel, exp); });
  // Each fill gets its own copy, and the template stays for the next level.
  const Ref<StarBarEffect> stars = Instantiate(glitter.Get(), glitter->Owner()->Parent());
  stars->Owner()->SetActive(true);
  stars->Init();
  stars->PlayParticles();
  // The extra 0.05 s lets the tween reach its last value before the next step.
  co_await Seconds(seconds + 0.05f);
  if (stars) stars->PlayDestroy();
  // Silent when nothing was added, as when a gain ends exactly at the start of a level.
  if (self && to > from) UISound::PlaySfx("audio/sfx/points");
}
