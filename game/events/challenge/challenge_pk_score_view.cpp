/*
 * Counts both looks side by side, with a number and a bar for each. Begin sets up the two sides at
 * zero, Count sends one group of parts flying, and each landing goes through Add, which moves the
 * number and the bar together by way of ShowCount. ShowTotals ends the counting and brings both
 * sides to their full score, whatever has landed by then.
 */
#include "game/events/challenge/challenge_pk_score_view.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/events/challenge/challenge_pk_fly_score.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengePKScoreView)

static constexpr float leastBar = 30, winnersBar = 520, losersBar = 490;

void ChallengePKScoreView::Begin(Woman player, Woman rival) {
  m_TextPlayerName->SetText(player.name);
  m_TextOpponentName->SetText(rival.name);
  m_PlayerIcon->texture = player.face;
  m_OpponentIcon->texture = rival.face;
  sides_[0] = {.score = player.score, .total = m_TextTotalScorePlayer, .bar = m_ImgProgressPlayer};
  sides_[1] = {.score = rival.score, .total = m_TextTotalScoreOpp, .bar = m_ImgProgressOpp};
  // The 1 keeps the division sound when both looks are worth nothing. The best score gets the full
  // 520 and the other a share of 490, so even a close loser stays visibly lower: 800 against 1000
  // gives 392.
  const int most = std::max({player.score.totalScore, rival.score.totalScore, 1});
  for (Side& side : sides_) {
    side.barHeight =
        side.score.totalScore == most ? winnersBar : losersBar * float(side.score.totalScore) / float(most);
    ShowCount(side, 0);
  }
  Owner()->SetActive(true);
  UISound::PlaySfx("audio/sfx/ootd_start");
}

void ChallengePKScoreView::ShowCount(Side& side, float points) const {
  side.counted = int(points);
  side.total->SetText(std::to_string(side.counted));
  // The least height shows from the start. Halfway to a total whose bar is 520, it stands at 30 +
  // 260 = 290.
  side.bar->SetHeight(leastBar + side.barHeight * points / float(std::max(1, side.score.totalScore)));
}

// Several may land while it still counts: it goes on from where it is.
void ChallengePKScoreView::Add(Side& side, int points) {
  // The goal runs ahead of what shows: at 120 on the way to 200, another 100 points start a new
  // count from 120 to 300. The callback may keep a reference to the side because sides_ is a fixed
  // array in this view.
  Tween::Cancel(side.tween);
  side.goal += points;
  side.tween = Tween::Value(Owner(), float(side.counted), float(side.goal), 0.3f,
                            [this, &side](float value) { ShowCount(side, value); });
}

Task<> ChallengePKScoreView::Count(std::vector<ScoreCategoryType> group) {
  const Ref<ChallengePKScoreView> self = this;
  int flying = 0;
  for (std::size_t side = 0; side < sides_.size(); ++side) {
    const auto& slots = side == 0 ? m_PlayerFlys : m_OpponentFlys;
    const auto& places = side == 0 ? playerPlaces : opponentPlaces;
    // Slots go by the place in the group, and a part without points leaves its slot unused. Parts
    // beyond the last slot don't fly; ShowTotals makes up for them.
    for (std::size_t i = 0; i < group.size() && i < slots.size(); ++i) {
      const ScoreCategoryData* part = sides_[side].score.Find(group[i]);
      if (!part || part->score <= 0) continue;
      ++flying;
      // The landing counts down a local of this coroutine, so no flight may outlive it. That is
      // why ShowTotals stops the slots.
      slots[i]->Fly(*part, *places[std::size_t(group[i]) - 1], *sides_[side].total->Owner(),
                    [this, side, &flying, points = part->score] {
                      Add(sides_[side], points);
                      --flying;
                    });
    }
  }
  UISound::PlaySfx("audio/sfx/points");
  co_await Until([&] { return !self || IsDying() || isSkipped_ || flying == 0; });
}

void ChallengePKScoreView::ShowTotals() {
  isSkipped_ = true;
  for (const auto* slots : {&m_PlayerFlys, &m_OpponentFlys})
    for (const Ref<ChallengePKFlyScore>& slot : *slots) slot->Stop();
  // Adds just what hasn't landed: with a total of 1000 and a goal of 700 that is 300, and after a
  // full count it is 0.
  for (Side& side : sides_) Add(side, side.score.totalScore - side.goal);
}

Task<> ChallengePKScoreView::Celebrate(bool isPlayer) {
  const Ref<SceneObject> winner = isPlayer ? m_PlayerScoreAni : m_OppScoreAni;
  Tween::Scale(winner.Get(), 1.06f, 0.22f).BackAndForth(1);
  co_await Seconds(0.9f);
}
