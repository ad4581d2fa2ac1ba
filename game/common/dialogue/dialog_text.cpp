/*
 * Puts a text into the label on its object and uncovers it letter by letter: Say starts the count
 * at zero, OnUpdate raises it by the time that has passed, and Reveal shows the rest and ends the
 * typing.
 */
#include "game/common/dialogue/dialog_text.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(DialogText)

void DialogText::Say(std::string_view text) {
  Text& label = *Owner()->Get<Text>();
  const bool isKey = text.starts_with("txt_");
  label.SetText(isKey ? GameMultilingualModule::GetDialogLocalizationText(text) : std::string(text));
  label.lettersShown = 0;
  letters_ = 0;
  isTyping_ = true;
}

void DialogText::Reveal() {
  Owner()->Get<Text>()->lettersShown = SIZE_MAX;
  isTyping_ = false;
}

void DialogText::OnUpdate() {
  if (!isTyping_) return;
  const FrameClock& clock = FrameClock::Current();
  // With 0.018 seconds a letter, a frame of 0.045 adds 2.5: two letters show, and the half is kept
  // for the next frame.
  letters_ +=
      (clock.scale < 0.01f ? clock.realDelta : clock.delta) / secondsPerLetter;  // also while all stands
  Text& label = *Owner()->Get<Text>();
  label.lettersShown = std::size_t(letters_);
  if (label.lettersShown >= label.Shown().glyphs.size()) Reveal();
}
