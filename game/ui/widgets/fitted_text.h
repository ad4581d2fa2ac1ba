// Boxes that take their size from their text.
#pragma once
#include <string>

#include "engine/scene/component.h"

class Text;

// As wide as its text, with 30 to spare.
class QzText : public Component {
 public:
  Ref<Text> m_Text;  // the one beside it when none is named
  bool m_AdaptWidth = false;
  float m_MinWidth = 0;

  std::string text() const;
  void SetText(const std::string& text);
  void AdaptWidth();
  COMPONENT(Component, m_Text, m_AdaptWidth, m_MinWidth)

 protected:
  void OnCreated() override;
};

// As high as its text, and between its own width and a fixed one.
class TextDialogAdaptation : public Component {
 public:
  Ref<Text> m_Text;  // the one beside it when none is named
  float m_TextMaxWidth = 0;

  void SetText(const std::string& text, bool useMin);
  void FixSize(bool useMin);  // the smaller of both widths, else the larger one
  COMPONENT(Component, m_Text, m_TextMaxWidth)

 protected:
  void OnCreated() override;
};
