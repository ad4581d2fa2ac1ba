// PoseSolver: a component beside an animator that turns a text of the game into bones, for states whose clip holds
// one. It fades from text to text by itself, since feet must step; the animator mixes what it shows with other clips.
#pragma once
#include <span>

#include "engine/draw/mesh.h"
#include "engine/scene/component.h"

class PoseSolver : public Component {
 public:
  virtual void Begin(const std::string& text, float fadeSeconds, float start) = 0;
  virtual float Length(const std::string& text) const = 0;  // of one round when it goes on for ever
  virtual void Advance(float seconds) = 0;
  virtual std::vector<BonePose> Pose() const = 0;  // one for each bone of the rig, against its parent
  virtual Vector3 Way() const = 0;                 // how far it went in the last step, as its object sees it
  COMPONENT(Component)
};
