/*
 * Plays the show in which rewards leave the popup's own cells, or a place that the caller names,
 * for the money counters or a collect popup. Show waits its turn, filters the rewards, raises the
 * counters and opens the panel. Play then runs detached while Show waits for end_, which
 * OnDestroyed completes, so that a show ends however its panel goes away. Play goes through
 * ShowCells and LetFly, and LetFly starts one Fly for each reward and waits until inAir_ is back
 * at 0. These steps ask IsDying after their waits, since the panel can be closed meanwhile.
 */
#include "game/items/rewards/multiply_reward_pop.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/list_sort_handle.h"
#include "game/core/start/game_entry.h"
#include "game/items/flights/fly_effect_root.h"
#include "game/items/flights/reward_collect_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(MultiplyRewardPop)

static PropCategory CategoryOf(
    const GameReward& reward) {  // of what was drawn, not of the box that it came from
  return reward.propConfig() ? reward.propConfig()->GetCategory() : PropCategory::None;
}
// Decides between the two ways to fly: true goes to a counter through FlyEffectRoot, false to
// RewardCollectPopup. IncomingOf uses the same test, so the counters are told of just those
// rewards that are sent to them.
static bool FliesToCounter(const GameReward& reward) {
  return IsStackable(CategoryOf(reward)) && !IsFlyToDeco(CategoryOf(reward));
}

RewardList MultiplyRewardPop::GetRewards(const RewardList& rewards, bool isSorted) {
  RewardList shown;
  const auto add = [&](const Ref<GameReward>& reward) {
    if (HasCollectAnimation(CategoryOf(*reward))) shown.push_back(reward);
  };
  for (const Ref<GameReward>& reward : rewards) {
    if (!reward->IsGiftPack()) {
      add(reward);
      continue;
    }
    // Packs are opened one level deep. Parts without an item config are left out, and the others
    // become new rewards made for the show, with the source of their pack.
    for (const RewardConfig& part : reward->giftPackProps())
      if (const IPropItemConfig* config =
              GameEntry::GetModule<GamePropManager>().GetItemConfig(part.rewardId))
        add(new GameReward(*config, part.count, reward->Source()));
  }
  if (!isSorted) return shown;
  return ListSortHandle::SortByLevel(shown, [](const Ref<GameReward>& reward) {
    // Arrays compare from the front: first the multiplied flag, 0 for an RvMultiplyCount of 1 or
    // more and 1 for the rest, and the currency bar only between equal flags.
    return std::array{reward->RvMultiplyCount() >= 1 ? 0 : 1, int(ToCurrencyBarType(*reward->propConfig()))};
  });
}

// ---- a show

namespace {

// One flag for all popups, set and cleared by ShowHold alone.
bool isPlaying = false;

// What a show holds, until it ends in whatever way.
class ShowHold {
 public:
  explicit ShowHold(bool freesCounters) : freesCounters_(freesCounters) { isPlaying = true; }
  ShowHold(const ShowHold&) = delete;
  ~ShowHold() {
    // A destructor does this so that an early return from Show also lets the next show in and
    // frees the counters.
    isPlaying = false;
    if (freesCounters_) CurrencyMenuTool::SetAutoChange(true);
  }

 private:
  bool freesCounters_;
};

std::vector<IRewardBars::Incoming> IncomingOf(const RewardList& rewards) {
  std::vector<IRewardBars::Incoming> incoming;
  for (const Ref<GameReward>& reward : rewards)
    if (FliesToCounter(*reward))
      incoming.push_back({ToCurrencyBarType(*reward->propConfig()), reward->Count()});
  return incoming;
}

}  // namespace

bool MultiplyRewardPop::IsPlaying() { return isPlaying; }

// The function keeps its own Ref to the place, as it is called later, during the flight. Where it
// gives null, Fly starts from the popup itself.
std::function<SceneObject*(const GameReward&)> MultiplyRewardPop::From(Ref<SceneObject> place) {
  return [place](const GameReward&) { return place.Get(); };
}
std::function<SceneObject*(const GameReward&)> MultiplyRewardPop::FromCells(Ref<SceneObject> cells) {
  return [cells](const GameReward& reward) { return GameRewardItemView::CellOf(cells.Get(), reward); };
}

// Several shows may wait for the same end. The first to resume sets isPlaying through its hold,
// and the loop sends the others back to wait. Nothing may suspend between the loop and the hold,
// or two shows could get through together.
Task<> MultiplyRewardPop::Show(RewardList rewards, RewardCollectParameter parameter) {
  while (isPlaying) co_await While(&IsPlaying);
  // Sorted only when the popup lays out its own cells; with a source function the caller's order
  // is kept.
  const RewardList shown = GetRewards(rewards, !parameter.GetSourcePositionFunc);
  // Taken before the check for an empty list, so that the counters are freed even when there is
  // nothing to show. Being declared first, it also outlives the RaisedCounters below.
  const ShowHold hold(parameter.freesCounters);
  if (shown.empty()) co_return;
  const RaisedCounters counters(IncomingOf(shown));
  const Ref<MultiplyRewardPop> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<MultiplyRewardPop>("ui/MultiplyRewardPop");
  if (!popup) co_return;
  popup->Play(shown, std::move(parameter)).Forget();
  co_await popup->end_.Task();
}

void MultiplyRewardPop::OnCreated() { _bg->SetActive(false); }

void MultiplyRewardPop::OnDestroyed() {
  end_.Succeed();
  UIPanel::OnDestroyed();
}

// The flag sticks, so a tap between two pauses still cuts the next one short, until ShowCells
// clears it.
void MultiplyRewardPop::OnUpdate() { isHurried_ |= Input::PointerWentDown(); }

Task<> MultiplyRewardPop::Pause(float seconds) {
  const double end = FrameClock::Current().time + seconds;
  co_await Until([this, end] { return isHurried_ || IsDying() || FrameClock::Current().time >= end; });
}

Task<> MultiplyRewardPop::Play(RewardList rewards, RewardCollectParameter parameter) {
  if (parameter.GetSourcePositionFunc) {
    co_await LetFly(rewards, std::move(parameter), 0.2f);
  } else {
    constexpr std::size_t atOnce = 10;
    // 23 rewards come as 10, 10 and 3: end is 10, 20 and then 23, and only the last batch, where
    // end equals the size, fades the background as it leaves.
    for (std::size_t i = 0; i < rewards.size() && !IsDying(); i += atOnce) {
      const std::size_t end = std::min(i + atOnce, rewards.size());
      const RewardList batch(rewards.begin() + std::ptrdiff_t(i), rewards.begin() + std::ptrdiff_t(end));
      co_await ShowCells(batch);
      if (IsDying()) co_return;
      if (end == rewards.size()) Tween::Fade(_bg.Get(), 0, 0.2f);
      RewardCollectParameter fromCells = parameter;
      fromCells.GetSourcePositionFunc = FromCells(layoutParent->Owner());
      co_await LetFly(batch, std::move(fromCells), 0.5f);
    }
  }
  // Landing is not the end: the counters may still be counting up. The bars are looked up anew at
  // each check, and without bars there is nothing to wait for.
  co_await Until([this] {
    const Ref<IRewardBars>& bars = FlyTargets::Current().bars;
    return IsDying() || !bars || !bars->IsCounting();
  });
  co_await Seconds(0.3f);
  if (!IsDying()) ClosePanel();
}

// They come up one after the other, and stay for a moment.
Task<> MultiplyRewardPop::ShowCells(RewardList batch) {
  isHurried_ = false;
  _bg->SetActive(true);
  layoutParent->Init(batch);
  layoutParent->SetRewardActive(false);
  layoutParent->PlayShow(0.05f).Forget();
  // Time for the cells to come up, and a second to look at them: 10 cells get 0.05 * 10 + 1 = 1.5
  // seconds.
  co_await Pause(0.05f * float(batch.size()) + 1);
  if (IsDying()) co_return;
  // A tap may have ended the pause before PlayShow got to the last cells, so the rest are shown
  // now. The flag is then cleared, or the same tap would hurry the flight too.
  layoutParent->ShowAll();
  isHurried_ = false;
}

Task<> MultiplyRewardPop::LetFly(RewardList rewards, RewardCollectParameter parameter, float interval) {
  UISound::PlaySfx("audio/sfx/rewards_flying");
  for (const Ref<GameReward>& reward : rewards) {
    if (IsDying()) co_return;
    if (reward == rewards.front() && parameter.onFirstMoveStartAction) parameter.onFirstMoveStartAction();
    if (reward == rewards.back() && parameter.onFinalMoveStartAction) parameter.onFinalMoveStartAction();
    // Not awaited, so that flights overlap. Fly raises inAir_ before its first wait, which lets
    // the check after the loop count every flight that was started.
    Fly(reward, parameter.GetSourcePositionFunc(*reward), parameter).Forget();
    co_await Pause(interval);
  }
  co_await Until([this] { return IsDying() || inAir_ == 0; });
}

Task<> MultiplyRewardPop::Fly(Ref<GameReward> reward, Ref<SceneObject> from,
                              RewardCollectParameter parameter) {
  if (!from) from = Owner();
  ++inAir_;
  // What flies is the icon, if it is a cell.
  GameRewardItemView* cell = from->Get<GameRewardItemView>();
  const Ref<SceneObject> icon = cell ? cell->ShownIcon()->Owner() : from.Get();
  FlyEffectRoot* counters = GameEntry::GetModule<UIManager>().GetUIByType<FlyEffectRoot>();
  Task<> arrival;
  if (!FliesToCounter(*reward)) {
    arrival = RewardCollectPopup::Fly(reward, icon, parameter);
  } else if (counters) {
    TaskSource<> landed;
    // The callback holds its own copy of landed, because the local one goes out of scope before
    // the flight arrives.
    counters->Play({.reward = reward, .pos = icon->Position(), .onMoveEndAction = [landed]() mutable {
                      landed.Succeed();
                    }});
    arrival = landed.Task();
  }
  // When the popup stands in for a missing source it is not faded, or the whole panel would
  // vanish.
  if (parameter.hidesSource && from.Get() != Owner()) {
    if (cell) cell->StopAnimator();
    from->GetOrAdd<CanvasGroup>();
    Tween::Fade(from.Get(), 0, 0.2f);
  }
  co_await arrival.Ended();
  --inAir_;
}
