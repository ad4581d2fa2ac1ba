/*
 * Shows one message: it pops in while its text is written, and may then invite a tap until Rest
 * takes the invitation away. Whether there is an invitation at all depends on _continueGo being
 * set.
 */
#include "game/events/challenge_dialog_item.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/dialogue/dialog_text.h"
#include "game/common/home.h"

REGISTER_TYPE(ChallengeDialogItem)

void ChallengeDialogItem::Show(const std::string& words) {
  Owner()->SetActive(true);
  _content->Say(words);
  // Only an item with a head icon draws the portrait, and only while there is a player.
  if (_headIcon && Home::Player())
    _headIcon->Get<Picture2D>()->texture = DrawPortrait(*Home::Player(), {.middle = 1.43f, .half = 0.2f});
  _root->SetLocalScale({0.7f, 0.7f, 1});
  Tween::Scale(_root.Get(), 1, 0.2f).Easing(Ease::BackOut);
  Owner()->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(Owner(), 1, 0.12f);
}

void ChallengeDialogItem::Reveal() { _content->Reveal(); }
bool ChallengeDialogItem::IsTyping() const { return _content->IsTyping(); }

void ChallengeDialogItem::InviteTap() {
  if (!_continueGo) return;
  _continueGo->SetActive(true);
  _continueGo->GetOrAdd<CanvasGroup>()->alpha = 0;
  Tween::Fade(_continueGo.Get(), 1, 0.2f);
}

void ChallengeDialogItem::Rest() {
  if (_continueGo) _continueGo->SetActive(false);
}

float ChallengeDialogItem::Height() const {
  // Fits the background to the words now, so that the height is right for a caller who places the
  // next message at once.
  _dialogBg->Get<SizeFitter>()->Fit();
  return _dialogBg->Rect()->Height();
}
