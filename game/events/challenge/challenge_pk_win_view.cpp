/*
 * Shows the winner twice: on a card in the panel, and on a large page behind the women. The card
 * springs up at once and gets its kiss later, while the page fades in. The background is made by
 * Create before the result is known, and its ShowWin picks the side.
 */
#include "game/events/challenge/challenge_pk_win_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"

REGISTER_TYPE(ChallengePKWinView)
REGISTER_TYPE(ChallengePKBgCanvasView)

void ChallengePKWinView::ShowWin(bool isPlayer, const std::string& name,
                                 std::shared_ptr<const Texture> face) {
  constexpr float untilKiss = 0.5f, lands = 0.14f;
  Owner()->SetActive(true);
  m_PlayerRoot->SetActive(isPlayer);
  m_OpponentRoot->SetActive(!isPlayer);
  (isPlayer ? winPlayerName : winOpponentName)->SetText(name);
  (isPlayer ? winPlayerIcon : winOpponentIcon)->texture = std::move(face);
  // Each of the two cards needs a child called "kiss". It comes after 0.5 seconds, when the card's
  // 0.28 are over, and lands at 0.64 together with the vibration.
  const Ref<SceneObject> card = isPlayer ? m_PlayerRoot : m_OpponentRoot, kiss = card->Find("kiss");
  card->SetLocalScale({0.8f, 0.8f, 1});
  Tween::Scale(card.Get(), 1, 0.28f).Easing(Ease::BackOut);
  kiss->SetActive(false);
  Tween::After(Owner(), untilKiss, [kiss] {
    kiss->SetActive(true);
    kiss->SetLocalScale({1.5f, 1.5f, 1});
    Tween::Scale(kiss.Get(), 1, lands).Easing(Ease::CubicIn).OnDone([] {
      GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
          VibrationPresetType::MediumImpact);
    });
  });
}

Ref<ChallengePKBgCanvasView> ChallengePKBgCanvasView::Create() {
  const Ref<Stage> stage = Stage::Current();
  if (!stage) return nullptr;
  // It becomes a child of the stage and is drawn by the stage's camera, so whoever creates it must
  // also destroy it.
  const Ref<ChallengePKBgCanvasView> view =
      Instantiate<ChallengePKBgCanvasView>("ui/ChallengeBgCanvas", stage->Owner());
  if (view) view->Owner()->Get<Canvas>()->camera = stage->eye->camera;
  return view;
}

void ChallengePKBgCanvasView::ShowWin(bool isPlayer) {
  const Ref<SceneObject> page = isPlayer ? m_PlayerRoot : m_OpponentRoot;
  page->SetActive(true);
  // Made clear before the fade, so that it doesn't flash up in full. The page has to carry a
  // CanvasGroup.
  page->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(page.Get(), 1, 0.5f);
}
