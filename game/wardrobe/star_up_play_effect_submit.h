// StarUpPlayEffect_Submit: a piece's new star without a card: its power counts up above the row of its stars, the new one
// falls into its place, and a wave runs through the others.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class PropBagData;
class StarRow;
class Text;

class StarUpPlayEffect_Submit : public Component {
 public:
  Ref<StarRow> _mStarView;
  Ref<Text> _mScoreSource, _mScoreAdd;
  Task<> Play(const PropBagData& piece);  // ends by itself
  COMPONENT(Component, _mStarView, _mScoreSource, _mScoreAdd)

 private:
  void PlayValueAdd(int from, int to);
};
