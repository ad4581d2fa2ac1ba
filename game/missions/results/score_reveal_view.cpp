#include "game/missions/results/score_reveal_view.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ScoreRevealView)

Task<> ScoreRevealView::Show(const ClientMissionConfig& mission, const MissionScore& score) {
  const Ref<ScoreRevealView> view =
      co_await GameEntry::UIManager().OpenUI<ScoreRevealView>("ui/MissionResultView");
  if (!view) co_return;
  co_await view->Play(mission, score);
  if (view && !view->IsDying()) view->ClosePanel();
}

void ScoreRevealView::OnCreated() {
  skip->onClick.Add(this, [this] { isSkipped_ = true; });
}

bool ScoreRevealView::OnBackButtonPress() {
  isSkipped_ = true;
  return true;
}

Task<> ScoreRevealView::Play(ClientMissionConfig mission, MissionScore score) {
  mission_ = std::move(mission);
  for (int i = 0; i < 3; ++i) {
    SceneObject* star = stars->Children()[std::size_t(i)].Get();
    star->SetActive(i < mission_.MostStars());
    star->GetInChildren<Text>()->SetText(std::to_string(mission_.ScoreOf(i + 1)));
  }
  ShowTotal(0);
  co_await Seconds(0.5f);
  for (const ScoreCategoryData& part : score.datas) {
    if (part.score <= 0 || isSkipped_ || IsDying()) continue;
    co_await Reveal(part);
  }
  if (IsDying()) co_return;
  ShowTotal(float(score.totalScore));
  co_await Seconds(isSkipped_ ? 0.3f : 0.9f);
}

Task<> ScoreRevealView::Reveal(const ScoreCategoryData& part) {
  const Ref<SceneObject> plate = plates->Find(NameOf(part.scoreCategory));
  const float from = shown_, to = from + float(part.score);
  if (plate) {
    plate->Find("icon")->Get<Image>()->sprite = part.scoreCategory == ScoreCategoryType::Bonus
                                                    ? Sprites::Find("ui/star")
                                                    : DressupUIAsset::GetCategorySprite(part.des);
    plate->Find("label")->Get<Text>()->SetText(std::to_string(part.score));
    plate->SetActive(true);
    plate->SetLocalScale({0.4f, 0.4f, 1});
    Tween::Scale(plate.Get(), 1, 0.26f).Easing(Ease::BackOut);
    UISound::PlaySfx("audio/sfx/points");
  }
  co_await Seconds(0.42f);
  if (IsDying()) co_return;
  if (plate) {  // it flies into the total
    Tween::Move(plate.Get(), total->Owner()->Position(), 0.34f).Easing(Ease::CubicIn);
    Tween::Scale(plate.Get(), 0.3f, 0.34f).Easing(Ease::CubicIn).OnDone([plate] { plate->SetActive(false); });
  }
  co_await Seconds(0.3f);
  if (IsDying()) co_return;
  Tween::Value(Owner(), from, to, 0.3f, [this](float value) { ShowTotal(value); });
  co_await Seconds(0.32f);
}

// Each star has an equal part of the bar, whatever its points.
void ScoreRevealView::ShowTotal(float value) {
  shown_ = value;
  total->SetText(std::to_string(int(value + 0.5f)));
  float share = 1, before = 0;
  const int most = mission_.MostStars();
  int reached = 0;
  for (int star = 1; star <= most; ++star) {
    const auto needed = float(mission_.ScoreOf(star));
    if (value >= needed) {
      before = needed;
      ++reached;
      continue;
    }
    share = (float(star - 1) + (value - before) / std::max(1.f, needed - before)) / float(most);
    break;
  }
  fill->Rect()->SetWidth(std::max(32.f, bar->Rect()->Width() * share));
  for (int i = lit_; i < reached; ++i) {
    SceneObject* star = stars->Children()[std::size_t(i)].Get();
    star->Get<Image>()->sprite = Sprites::Find("ui/star");
    star->SetLocalScale({1.5f, 1.5f, 1});
    Tween::Scale(star, 1.12f, 0.3f).Easing(Ease::BackOut);
    UISound::PlaySfx("audio/sfx/rewards_collected");
  }
  lit_ = std::max(lit_, reached);
}
