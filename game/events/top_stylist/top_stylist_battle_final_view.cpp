/*
 * Shows the final as two cards with a light that can follow either stylist. Open waits for the
 * panel and fills both cards, with the winner's parts hidden; ShineOn then moves the light between
 * the two, and PlayWinEffect reveals the winner's parts on one side and the paper for both.
 */
#include "game/events/top_stylist/top_stylist_battle_final_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(TopStylistBattlePkCompetitor)
REGISTER_TYPE(TopStylistBattleFinalView)

void TopStylistBattlePkCompetitor::Init(const TopStylistCompetitor& info) {
  iconImage->texture = info.face;
  nameText->SetText(info.name);
  scoreText->SetText(std::to_string(info.total));
  if (info.isPlayer) face->sprite = mineFace;
  infoGo->SetActive(false);
  winnerGo->SetActive(false);
}

void TopStylistBattlePkCompetitor::PlayWinEffect() {
  constexpr float seconds = 0.35f;
  infoGo->SetActive(true);
  winnerGo->SetActive(true);
  winnerGo->SetLocalScale({0, 0, 1});
  Tween::Scale(winnerGo.Get(), 1, seconds).Easing(Ease::BackOut);
  // The rise is added to where the card stands now, so it is meant for one call per card.
  Tween::MoveAnchoredY(Owner(), Owner()->Rect()->anchoredPosition.y + rises, seconds).Easing(Ease::BackOut);
}

Task<Ref<TopStylistBattleFinalView>> TopStylistBattleFinalView::Open(Ref<TopStylistCompetitor> left,
                                                                     Ref<TopStylistCompetitor> right) {
  const Ref<TopStylistBattleFinalView> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<TopStylistBattleFinalView>(
          "ui/top_stylist/TopStylistBattleFinalView");
  // The panel may fail to open; the caller then gets null and has to check for it.
  if (view) view->leftCompetitor->Init(*left);
  if (view) view->rightCompetitor->Init(*right);
  co_return view;
}

void TopStylistBattleFinalView::ShineOn(const TopStylistCompetitor& one, float seconds) {
  // Without a role or a stage there is no point to aim at, and the light stays where it is.
  if (!one.role || !Stage::Current()) return;
  const Vector3 her = Stage::Current()->eye->camera->WorldToScreen(one.role->Owner()->Position());
  const Vector3 place = light->Position();
  // An earlier sweep must end first, or two would pull the light at once. Only x follows her;
  // height and depth stay.
  Tween::CancelAll(light.Get());
  Tween::Move(light.Get(), {her.x, place.y, place.z}, seconds).Easing(Ease::SineInOut);
}

void TopStylistBattleFinalView::PlayWinEffect(bool isLeft) {
  (isLeft ? leftCompetitor : rightCompetitor)->PlayWinEffect();
  particleGo->SetActive(true);
}
