// Gallery3D: a dressed figure in the room of the home, for developers ("open ui/Gallery3D" in a script). She turns under
// the finger; buttons try cameras, light, movements, clothes and a cut-scene.
#pragma once
#include "game/core/device/touch_gesture.h"
#include "game/gallery/gallery_stage.h"

class CutScene;
class PiecePreview;
class QzButton;
class Role;

class Gallery3D : public GalleryStage {
 public:
  Ref<QzButton> whole, shoes, face, light, pose, clothes, play;
  Ref<Text> touched;             // what a tap in the room has met
  Ref<SceneObject> half, ended;  // shown by the markers of the cut-scene
  Ref<PiecePreview> alone;       // her shoes

  void OnDispose() override;
  COMPONENT(GalleryStage, whole, shoes, face, light, pose, clothes, play, touched, half, ended, alone)

 protected:
  void OnCreated() override;
  void OnStage(Stage& stage) override;

 private:
  Task<> BringFigure();
  void OnDrag(const FGDragGesture& drag);
  void OnTapped(const FGTapGesture& tap);
  void TurnLight();
  void NextPose();
  Task<> ChangeShoes();
  void PlayCutScene();

  Ref<Role> figure_;
  Ref<SceneObject> light_;
  Ref<CutScene> scene_;
  bool isLitFromRight_ = false;
  std::size_t pose_ = 0, pair_ = 0;
};
