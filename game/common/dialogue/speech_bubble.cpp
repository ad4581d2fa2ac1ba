/*
 * Shows a line of dialogue or up to two options, with the name on the speaker's side. Show
 * remembers the line, and the button handlers take the picked option from it for onChoose.
 */
#include "game/common/dialogue/speech_bubble.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/dialogue/dialog_text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SpeechBubble)

void SpeechBubble::OnCreated() {
  // line_ is read at the press, not here, so handlers added once serve each later line.
  button1->onClick.Add(this, [this] { onChoose(line_->option1); });
  button2->onClick.Add(this, [this] { onChoose(line_->option2); });
}

static void ShowChoice(QzButton& button, const DialogSelectionData& choice) {
  button.Owner()->SetActive(choice.IsOffered());
  if (!choice.IsOffered()) return;
  button.Owner()->GetInChildren<Text>()->SetText(
      GameMultilingualModule::GetDialogLocalizationText(choice.text));
}

void SpeechBubble::Show(const DialogConfigData& line, DialogSideType side, const std::string& name) {
  line_ = &line;
  Owner()->SetActive(true);
  // Plays only when the side changes, so several lines of one speaker don't make the bubble enter
  // again.
  if (side != side_) Owner()->Get<Animator>()->Play("show");
  side_ = side;
  leftName->SetActive(side == DialogSideType::Left);
  rightName->SetActive(side == DialogSideType::Right);
  (side == DialogSideType::Left ? leftName : rightName)->GetInChildren<Text>()->SetText(name);
  // Stays off until InviteTap, or the sign from the line before would remain.
  rootContinue->SetActive(false);
  words->SetActive(!line.HasButton());
  ShowChoice(*button1, line.option1);
  ShowChoice(*button2, line.option2);
  if (!line.HasButton()) content->Say(line.text);
}

void SpeechBubble::Hide() { Owner()->SetActive(false); }

void SpeechBubble::Reveal() { content->Reveal(); }
bool SpeechBubble::IsTyping() const { return content->IsTyping(); }

void SpeechBubble::InviteTap() {
  rootContinue->SetActive(true);
  // An earlier fade has left it at 1, so it has to start from nothing again.
  rootContinue->Get<CanvasGroup>()->alpha = 0;
  Tween::Fade(rootContinue.Get(), 1, 0.3f);
}
