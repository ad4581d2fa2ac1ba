// SettingsNamePopup: before her first photo goes out, she is asked what to write below it. She may leave that open.
#pragma once
#include "game/photo/photos.h"
#include "game/ui/panels/ui_panel.h"

class InputField;
class LoadablePicture;
class Picture2D;
class QzButton;

class SettingsNamePopup : public AnsweredPanel<> {
 public:
  Ref<Picture2D> head;
  Ref<LoadablePicture> place;
  Ref<InputField> input;
  Ref<QzButton> buttonConfirm, buttonClose;
  Ref<SceneObject> confirmDisable;

  static Task<> Ask(std::shared_ptr<const Texture> photo, std::string place);
  COMPONENT(AnsweredPanel<>, head, place, input, buttonConfirm, buttonClose, confirmDisable)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void OnNameChanged(const std::string& name);
  void ConfirmName();
};
