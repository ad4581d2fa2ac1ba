// GameLoadingView: the picture with the bar that the player sees until her home is ready.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class Picture2D;
class SceneOperation;
class Slider;
class Text;

class GameLoadingView : public Component {
 public:
  Ref<Picture2D> picture;
  Ref<Slider> progress;
  Ref<Text> userIdTxt, versionTxt;
  float progressAnimationMultiplier = 2.4f;  // the bar's highest speed while a scene loads, in bars a second

  // Over everything. The one of the first scene is there already: panels can't be opened so early.
  static Ref<GameLoadingView> Open();
  void ShowFacts();  // the player's id and the version, once the texts are there
  void Leave();

  // The bar never moves back.
  Task<> Play(float toValue, float time);
  Task<> Play(Ref<SceneOperation> operation);  // ends when it is full
  COMPONENT(Component, picture, progress, userIdTxt, versionTxt, progressAnimationMultiplier)

 protected:
  void OnCreated() override;

 private:
  Task<> ShowPicture();
};
