/*
 * Drives one stylist's card from the TopStylistCompetitor it shares with the battle. Init takes
 * over her name, face, score and place; later changes of face and rank show only when the Refresh
 * methods are called. Points are different: AddScore keeps its own goal_ and counts shown_ up to
 * it, without writing to the competitor.
 */
#include "game/events/top_stylist/top_stylist_battle_competitor.h"

#include <algorithm>

#include "engine/base/math.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_look.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(TopStylistBattleCompetitor)

void TopStylistBattleCompetitor::Init(Ref<TopStylistCompetitor> info) {
  info_ = std::move(info);
  nameText->SetText(info_->name);
  RefreshFace();
  shown_ = goal_ = info_->total;
  ShowScore(shown_);
  dressing->SetActive(false);
  chosen->SetActive(false);
  // Set before the refresh, so that a place she already holds appears without the swelling of a
  // better one.
  lastPlace_ = info_->place;
  RefreshRanking();
}

// Nobody has told her shoes yet: some that she might wear.
void TopStylistBattleCompetitor::ShowDressing(bool isDressing) {
  constexpr float opens = 0.5f;
  if (isDressing) {
    for (const std::string& id : info_->dressIds)
      if (const PropItemConfig_Dress* dress = FindDress(id);
          dress && dress->clothesType == DressCategory::Shoes)
        shoes->LoadSprite("icons/" + id);
    dressing->SetActive(true);
  } else if (dressing->IsActiveSelf()) {
    // The curtain rises while the whole cover fades; it is switched off only after that.
    Tween::MoveAnchoredY(curtain.Get(), curtain->Rect()->anchoredPosition.y + 200, opens)
        .Easing(Ease::SineInOut);
    Tween::Fade(dressing.Get(), 0, opens).OnDone([this] { dressing->SetActive(false); });
  }
}

void TopStylistBattleCompetitor::Select(bool isSelected) {
  constexpr float seconds = 0.2f;
  if (chosen->IsActiveSelf() == isSelected) return;
  chosen->SetActive(isSelected);
  Tween::MoveAnchoredY(card.Get(), isSelected ? rises : 0, seconds).Easing(Ease::BackOut);
}

void TopStylistBattleCompetitor::ShowScore(int points) {
  shown_ = points;
  // A 0 shows as a score once points are on their way or she has left Waiting; before that the
  // waiting text stands there.
  const bool isKnown = points > 0 || goal_ > 0 || info_->status != TopStylistCompetitor::Waiting;
  scoreText->Owner()->SetActive(isKnown);
  waitingText->Owner()->SetActive(!isKnown);
  scoreText->SetText(std::to_string(points));
}

// Several may land while it still counts: it goes on from where it is.
void TopStylistBattleCompetitor::AddScore(int points) {
  constexpr float counts = 0.8f;
  // The old count stops where it is. At 30 on the way to 50, 20 more points make it run from 30 to
  // 70.
  Tween::Cancel(tween_);
  goal_ += points;
  tween_ = Tween::Value(Owner(), float(shown_), float(goal_), counts, [this](float value) {
             ShowScore(RoundToInt(value));
           }).Easing(Ease::SineInOut);
  // An earlier pulse is brought to its end first, so that quick landings don't grow from a
  // half-swollen size.
  Tween::FinishAll(scoreBg->Owner());
  Tween::Scale(scoreBg->Owner(), 1.16f, 0.1f).BackAndForth(1);
}

void TopStylistBattleCompetitor::RefreshRanking() {
  const bool isOut = info_->status == TopStylistCompetitor::Out;
  if (isOut || info_->isPlayer) {
    // Being out goes before being the player; all other cards keep the sprites they have.
    face->sprite = isOut ? outFace : mineFace;
    scoreBg->sprite = isOut ? outScore : mineScore;
  }
  iconImage->grey = isOut;
  const bool hasPlace = info_->status != TopStylistCompetitor::Waiting && !isOut && info_->place >= 0;
  rankingFrame->Owner()->SetActive(hasPlace);
  if (!hasPlace) return;
  // Places beyond the last rosette share it: with three of them, place 4 takes index 2.
  rankingFrame->sprite = rosettes[std::min<std::size_t>(std::size_t(info_->place), rosettes.size() - 1)];
  rankingText->SetText(std::to_string(info_->place + 1));
  // A lower place is better: from 2 to 1 the rosette swells, from 1 to 2 it only changes. The
  // first place she gets counts as better too.
  const bool isBetter = lastPlace_ < 0 || info_->place < lastPlace_;
  lastPlace_ = info_->place;
  if (!isBetter) return;
  rankingFrame->Owner()->SetLocalScale({1.5f, 1.5f, 1});
  Tween::Scale(rankingFrame->Owner(), 1, 0.3f).Easing(Ease::BackOut);
}
