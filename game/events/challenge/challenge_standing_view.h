// How the day goes so far: battles, place, best look. Before the first win there is nothing to see.
#pragma once
#include "engine/scene/component.h"

class Text;

class ChallengeStandingView : public Component {
 public:
  Ref<Text> m_TextPlayTimes, m_TextRank, m_TextScore;
  void Show();
  COMPONENT(Component, m_TextPlayTimes, m_TextRank, m_TextScore)
};
