/*
 * Presents a prize and lets the player collect it. Show fills the panel, lets Open run beside it,
 * and waits for end_, which either Claim or the destruction of the panel settles. Open builds the
 * page in steps and sets isOpen_ at its very end; Claim clears it again, so buttons and back work
 * only in between. Both run across waits in which the panel may go, and check for that afterwards.
 */
#include "game/events/challenge_rank_reward_ui.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeRankRewardUI)

Task<bool> ChallengeRankRewardUI::Show(RankPrize prize) {
  const Ref<ChallengeRankRewardUI> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ChallengeRankRewardUI>("ui/ChallengeRankRewardUI");
  if (!panel) co_return false;
  panel->Fill(prize);
  // Not awaited, since the answer may come from a panel that closes before the opening is done.
  panel->Open().Forget();
  const bool goesOn = co_await panel->end_.Task();
  co_return goesOn;
}

void ChallengeRankRewardUI::OnCreated() {
  winClaimBtn->onClick.Add(this, [this] { Claim(false).Forget(); });
  claimNextBtn->onClick.Add(this, [this] { Claim(true).Forget(); });
}

void ChallengeRankRewardUI::OnDestroyed() {
  end_.Succeed(false);  // unless she has answered
  // She may still hold the pose that Open gave her when no look was set.
  if (Home::Player()) Home::Player()->Play("standby");
  UIPanel::OnDestroyed();
}

bool ChallengeRankRewardUI::OnBackButtonPress() {
  // Back collects like the first button; it doesn't refuse the prize.
  if (isOpen_) Claim(false).Forget();
  return true;
}

void ChallengeRankRewardUI::Fill(const RankPrize& prize) {
  constexpr const char* titles[] = {"txt_Challenge_UI_Reward_Win", "txt_Challenge_UI_Reward_Win2",
                                    "txt_Challenge_UI_Reward_Win3"};
  // Place 2 gives index 1. A place past 3 takes the title and rosette of the third, though txtRank
  // still shows the true number.
  const auto medalIndex = std::size_t(std::clamp(prize.place, 1, 3) - 1);
  rewards_ = prize.rewards;
  look_ = prize.look;
  popupResult = "collect";
  winTitle->SetText(GameMultilingualModule::GetLocalizationText(titles[medalIndex]));
  txtRank->SetText(std::to_string(prize.place));
  m_RankStarSp->sprite = m_RankSps[medalIndex];
  m_RankStar->color = m_RankColors[medalIndex];
  if (!prize.masthead.empty()) masthead->SetText(prize.masthead);
  claimNextBtn->Owner()->SetActive(!prize.next.empty());
  claimNextBtn->Owner()->GetInChildren<Text>(true)->SetText(prize.next);
  winRewardItems->Init(prize.rewards);
  // The cells are hidden until Open plays them in.
  winRewardItems->SetRewardActive(false);
}

// A copy of her wears what has won.
Task<Ref<Role>> ChallengeRankRewardUI::Model() {
  // Without a look this is the player's own role, not a copy, so the caller must not delete it.
  if (look_.empty()) co_return Home::Player();
  // Kept apart from the panel, which may be gone by the time the copy is there.
  const std::vector<std::string> look = look_;
  const Ref<Role> copy = co_await RoleFactory::Copy(Home::Player());
  if (copy) co_await copy->WearOnly(look);
  co_return copy;
}

// She is on the page as soon as she stands.
void ChallengeRankRewardUI::PrintPage(const Role& model) {
  person->texture =
      DrawPortrait(model, {.middle = 1.22f, .half = 0.54f, .turn = 0, .width = 680, .height = 900});
  person->Owner()->SetLocalScale({0.9f, 0.9f, 1});
  Tween::Scale(person->Owner(), 1, 0.25f).Easing(Ease::BackOut);
}

// The rosette is pinned on last.
Task<> ChallengeRankRewardUI::Open() {
  constexpr float stands = 0.55f, each = 0.12f, pin = 0.18f;
  const Ref<ChallengeRankRewardUI> self = this;
  medal->SetActive(false);
  winClaimRoot->GetOrAdd<CanvasGroup>()->alpha = 0;
  // Noted before the first wait, because the clean-up below has to know it even when the panel has
  // gone.
  const bool isCopy = !look_.empty();
  const Ref<Role> model = Home::Player() ? co_await Model() : nullptr;
  if (model) model->Play("OOTD_pose03", 0);
  // Gives the pose time to settle before the portrait is drawn from it.
  co_await Seconds(stands);
  if (self && !IsDying() && model) PrintPage(*model);
  // Comes before the check that leaves, so the copy is deleted whether or not the panel is still
  // there.
  if (isCopy) RoleFactory::Delete(model);
  if (!self || IsDying()) co_return;
  co_await winRewardItems->PlayShow(each);
  if (!self || IsDying()) co_return;
  medal->SetActive(true);
  medal->SetLocalScale({1.6f, 1.6f, 1});
  Tween::Scale(medal.Get(), 1, pin).Easing(Ease::CubicIn);
  co_await Seconds(pin);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Success);
  if (!self || IsDying()) co_return;
  Tween::Fade(winClaimRoot.Get(), 1, pin);
  // From here on a claim is accepted; earlier taps have no effect.
  isOpen_ = true;
}

Task<> ChallengeRankRewardUI::Claim(bool goesOn) {
  // Reads and clears the flag in one step: a second tap, or back during the flight, finds it false
  // and collects nothing twice.
  if (!std::exchange(isOpen_, false)) co_return;
  const Ref<ChallengeRankRewardUI> self = this;
  winClaimRoot->SetActive(false);
  co_await MultiplyRewardPop::Show(
      rewards_, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(winRewardItems->Owner())});
  if (!self) co_return;
  // Must come before closing, as OnDestroyed answers false and the choice would be lost.
  end_.Succeed(goesOn);
  if (!IsDying()) ClosePanel();
}
