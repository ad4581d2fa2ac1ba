// ChallengePKFlyScore: what a part of her look is worth. It appears beside the piece, bursts, and flies into the total.
#pragma once
#include <functional>

#include "engine/ui/image.h"

class ParticleEmitter;
class Text;
struct ScoreCategoryData;

class ChallengePKFlyScore : public Component {
 public:
  Ref<Image> dressIcon;
  Ref<SceneObject> makeIconObj, bonusObj, scoreItemObj;
  Ref<Text> scoreText;
  Ref<ParticleEmitter> effectParticle;

  void Fly(const ScoreCategoryData& part, const SceneObject& from, const SceneObject& to,
           std::function<void()> onLanded);
  void Stop();
  COMPONENT(Component, dressIcon, makeIconObj, bonusObj, scoreItemObj, scoreText, effectParticle)

 protected:
  void OnCreated() override { Stop(); }

 private:
  Routine Go(Vector3 to, std::function<void()> onLanded);
};
