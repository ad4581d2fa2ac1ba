// SelfiePicturePostPopup: her photo as a picture postcard. The postmark falls on the stamp with her head, and off it flies.
#pragma once
#include <string>

#include "game/photo/photos.h"
#include "game/ui/panels/ui_panel.h"

class LoadablePicture;
class Picture2D;
class QzButton;
class Text;

class SelfiePicturePostPopup : public AnsweredPanel<> {
 public:
  Ref<Picture2D> rawImagePicture, rawImagePlayer;  // rawImagePlayer: her head, on the stamp
  Ref<LoadablePicture> place;
  Ref<Text> textName1, watermarkText;  // textName1: her name
  Ref<SceneObject> card, postmark;
  Ref<QzButton> buttonPost;

  static Task<bool> Send(std::string panel, std::shared_ptr<const Texture> photo, std::string place,
                         std::string words);
  COMPONENT(AnsweredPanel<>, rawImagePicture, rawImagePlayer, place, textName1, watermarkText, card, postmark,
            buttonPost)

 protected:
  void OnCreated() override;

 private:
  void Post();
};
