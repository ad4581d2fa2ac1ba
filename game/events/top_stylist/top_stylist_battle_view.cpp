/*
 * Keeps a card for each stylist in a row, where the index in cards_ decides the place on the
 * screen. ShowCompetitors fills the row and has to come first; CountScore then flies a round's
 * points into a card, and Reorder sorts the cards by total and slides them to their new places.
 * The other calls find cards by their competitor and change how they look.
 */
#include "game/events/top_stylist/top_stylist_battle_view.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/events/top_stylist/top_stylist_battle_competitor.h"
#include "game/events/top_stylist/top_stylist_battle_fly_score.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(TopStylistBattleView)

Task<Ref<TopStylistBattleView>> TopStylistBattleView::Open() {
  return GameEntry::GetModule<UIManager>().OpenUI<TopStylistBattleView>(
      "ui/top_stylist/TopStylistBattleView");
}

void TopStylistBattleView::OnCreated() {
  // Card and points are patterns to copy and stay hidden themselves; that's why the copies are
  // switched on after Instantiate.
  competitor->Owner()->SetActive(false);
  flyScore->Owner()->SetActive(false);
  infoCanvas->SetActive(false);
}

// Centres the row around 0, with index 0 on the right: four cards at 210 stand at 315, 105, -105
// and -315. It depends on the number of cards, so cards_ must be complete.
float TopStylistBattleView::PlaceOf(std::size_t index) const {
  return (float(cards_.size() - 1) / 2 - float(index)) * competitorSpacing;
}

TopStylistBattleCompetitor* TopStylistBattleView::CardOf(const Ref<TopStylistCompetitor>& one) const {
  for (const Ref<TopStylistBattleCompetitor>& card : cards_)
    if (card->Who() == one) return card.Get();
  return nullptr;
}

void TopStylistBattleView::ShowCompetitors(const TopStylists& all) {
  constexpr float below = 420, comes = 0.3f;
  for (const Ref<TopStylistCompetitor>& one : all) {
    cards_.push_back(Instantiate(competitor.Get(), competitorParent.Get()));
    cards_.back()->Owner()->SetActive(true);
    cards_.back()->Init(one);
  }
  // A loop of its own, because PlaceOf gives other results while cards are still being added.
  for (std::size_t i = 0; i < cards_.size(); ++i) cards_[i]->Owner()->Rect()->anchoredPosition.x = PlaceOf(i);
  RectTransform& row = *competitorParent->Rect();
  const float place = row.anchoredPosition.y;
  // The row's authored height is where it ends: it is put 420 below that and rises.
  row.anchoredPosition.y = place - below;
  Tween::MoveAnchoredY(competitorParent.Get(), place, comes).Easing(Ease::CubicOut);
}

void TopStylistBattleView::ShowDressing(bool isDressing) {
  constexpr float fades = 0.15f;
  // The player's card and those of who is Out keep their look.
  for (const Ref<TopStylistBattleCompetitor>& card : cards_)
    if (!card->Who()->isPlayer && card->Who()->status != TopStylistCompetitor::Out)
      card->ShowDressing(isDressing);
  // Has to be active and at 0 before it can fade in. After fading out it stays active, just
  // invisible.
  if (isDressing) infoCanvas->SetActive(true);
  if (isDressing) infoCanvas->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(infoCanvas.Get(), isDressing ? 1 : 0, fades);
}

void TopStylistBattleView::SetCurrent(const Ref<TopStylistCompetitor>& one) {
  constexpr float fades = 0.35f;
  for (const Ref<TopStylistBattleCompetitor>& card : cards_) card->Select(one && card->Who() == one);
  // Stops a fade that still runs, so that quick changes don't leave two working on the light.
  Tween::CancelAll(light.Get());
  Tween::Fade(light.Get(), one ? 1 : 0, fades);
}

// Beside each piece stands what it is worth.
Task<> TopStylistBattleView::CountScore(Ref<TopStylistCompetitor> one) {
  constexpr float each = 0.09f, between = 0.3f;
  const Ref<TopStylistBattleView> self = this;
  const Ref<TopStylistBattleCompetitor> card = CardOf(one);
  // Shared with the landing callbacks, which may come after this coroutine has ended because the
  // panel closed.
  const auto flying = std::make_shared<int>(0);
  // The order of these children is the order in which points fly. A child is used when its name is
  // that of a category with a score above 0.
  for (const Ref<SceneObject>& place : scorePosSet->Children()) {
    // Asked again after each wait, as panel and card may have gone meanwhile.
    if (!self || IsDying() || !card) co_return;
    const auto part = std::ranges::find_if(one->score.datas, [&](const ScoreCategoryData& entry) {
      return entry.score > 0 && NameOf(entry.scoreCategory) == place->name;
    });
    if (part == one->score.datas.end()) continue;
    const Ref<TopStylistBattleFlyScore> points = Instantiate(flyScore.Get(), place.Get());
    points->Owner()->SetActive(true);
    points->Owner()->Rect()->anchoredPosition = {};
    // Counted before Fly, so the count is right however soon she lands them.
    ++*flying;
    // The score is copied, since the entry itself may have changed by the time the points land.
    points->Fly(*part, one->isPlayer, card->ScoreTarget(), [flying, card, score = part->score] {
      --*flying;
      if (card) card->AddScore(score);
      GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
          VibrationPresetType::RigidImpact);
    });
    UISound::PlaySfx("audio/sfx/points");
    co_await Seconds(each);
  }
  // Flights overlap, starting 0.09 seconds apart, so the last start says nothing about the last
  // landing.
  co_await Until([&] { return !self || self->IsDying() || *flying == 0; });
  co_await Seconds(between);
}

Task<> TopStylistBattleView::Reorder(float seconds) {
  // False sorts before true, so whoever still waits goes behind, even behind a counted total of 0;
  // then the highest total leads. Being stable, it leaves equals as they stood.
  std::ranges::stable_sort(cards_, {}, [](const Ref<TopStylistBattleCompetitor>& card) {
    return std::pair(card->Who()->status == TopStylistCompetitor::Waiting, -card->Who()->total);
  });
  bool hasMoved = false;
  // From the back, so that index 0 becomes the last sibling in the end. The index is unsigned and
  // is therefore tested before it is lowered.
  for (std::size_t i = cards_.size(); i-- > 0;) {
    const Ref<TopStylistBattleCompetitor> card = cards_[i];
    card->Owner()->SetAsLastSibling();  // whoever is better passes before the others
    // Must be read before the tween starts. If no card changes place, there is no vibration at the
    // end.
    hasMoved |= card->Owner()->Rect()->anchoredPosition.x != PlaceOf(i);
    // The ranking changes on arrival, so a card doesn't show its new place while still on the way.
    Tween::MoveAnchoredX(card->Owner(), PlaceOf(i), seconds).Easing(Ease::CubicInOut).OnDone([card] {
      if (card) card->RefreshRanking();
    });
  }
  co_await Seconds(seconds);
  if (hasMoved)
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
        VibrationPresetType::MediumImpact);
}

void TopStylistBattleView::RefreshFace(const Ref<TopStylistCompetitor>& one) {
  if (TopStylistBattleCompetitor* card = CardOf(one)) card->RefreshFace();
}

void TopStylistBattleView::RefreshRankings() {
  for (const Ref<TopStylistBattleCompetitor>& card : cards_) card->RefreshRanking();
}
