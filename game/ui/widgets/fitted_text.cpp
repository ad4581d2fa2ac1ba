/*
 * Sets a text and then sizes its rectangle by what the text prefers. The text has to be set first,
 * as the measuring that follows must see the new words.
 */
#include "game/ui/widgets/fitted_text.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"

REGISTER_TYPE(QzText)
REGISTER_TYPE(TextDialogAdaptation)

void QzText::OnCreated() {
  if (!m_Text) m_Text = Owner()->Get<Text>();
  AdaptWidth();
}

std::string QzText::text() const { return m_Text ? m_Text->text : ""; }

void QzText::SetText(const std::string& text) {
  if (m_Text) m_Text->SetText(text);
  AdaptWidth();
}

void QzText::AdaptWidth() {
  // The 30 is added before the minimum is applied: a preferred width of 80 with a minimum of 100
  // gives 110.
  if (m_AdaptWidth && m_Text)
    m_Text->Owner()->Rect()->SetWidth(std::max(m_MinWidth, m_Text->PreferredWidth() + 30));
}

void TextDialogAdaptation::OnCreated() {
  if (!m_Text) m_Text = Owner()->Get<Text>();
}

void TextDialogAdaptation::SetText(const std::string& text, bool useMin) {
  if (m_Text) m_Text->SetText(text);
  FixSize(useMin);
}

void TextDialogAdaptation::FixSize(bool useMin) {
  if (!m_Text) return;
  const float preferred = m_Text->PreferredWidth();
  // With m_TextMaxWidth 400 and a preferred width of 600, useMin gives 400 and the other case 600.
  // The height is then asked for at that width.
  const float width = useMin ? std::min(m_TextMaxWidth, preferred) : std::max(m_TextMaxWidth, preferred);
  m_Text->Owner()->Rect()->SetSize({width, m_Text->PreferredHeight(width)});
}
