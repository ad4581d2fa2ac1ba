// SelfiePictureSelectPopup: the strip of a photo booth. The photo that she chooses grows out of it.
#pragma once
#include "game/photo/photos.h"
#include "game/ui/panels/ui_panel.h"

class LayoutElement;
class LoadablePicture;
class Picture2D;
class QzButton;

ENUM(SelfiePictureState, int, None = 0, Select = 1, Deselect = 2)

class SelfiePictureSelectItem : public Component {  // one of the three
 public:
  Ref<QzButton> button;
  Ref<Picture2D> rawImage;
  Ref<LoadablePicture> place;  // behind her
  Ref<SceneObject> selectSign, chosenPaper, scaleRoot;
  Vector2 selectSize;  // chosen
  float normalWidth = 0, deselectWidth = 0;

  void SetState(SelfiePictureState state);
  COMPONENT(Component, button, rawImage, place, selectSign, chosenPaper, scaleRoot, selectSize, normalWidth,
            deselectWidth)

 protected:
  void OnCreated() override { SetWidth(normalWidth); }

 private:
  void SetWidth(float width);
  float width_ = 0;
};

class SelfiePictureSelectPopup : public AnsweredPanel<int> {
 public:
  std::vector<Ref<SelfiePictureSelectItem>> items;
  Ref<QzButton> buttonSubmit;
  Ref<SceneObject> submitDisable;

  static Task<int> Choose(std::string panel, Photos photos, std::string place);  // which one
  COMPONENT(AnsweredPanel<int>, items, buttonSubmit, submitDisable)

 protected:
  void OnCreated() override;

 private:
  void Select(int index);
  int chosen_ = -1;
};
