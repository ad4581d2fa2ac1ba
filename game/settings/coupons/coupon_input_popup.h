// CouponInputPopup: the field for a code. It says at once whether the code is good, and lets her try again.
#pragma once
#include <functional>

#include "engine/base/task.h"
#include "game/settings/coupons/coupon_list.h"
#include "game/ui/panels/ui_panel.h"

class Button;
class InputField;
class QzButton;
class Text;

class CouponInputPopup : public UIPanel {
 public:
  using Verify = std::function<CouponInfoStatus(const std::string& code)>;
  static Task<> Ask(Verify verify);  // ends when the popup has gone

  Ref<QzButton> buttonClose, buttonConfirm;
  Ref<Button> buttonMask;
  Ref<InputField> inputField;
  Ref<SceneObject> problem;  // frames the field
  Ref<Text> messageCorrect, messageError;

  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, buttonClose, buttonConfirm, buttonMask, inputField, problem, messageCorrect,
            messageError)

 protected:
  bool OnBackButtonPress() override;

 private:
  void OnTyped(const std::string& typed);
  void Confirm();
  void Leave();

  Verify verify_;
  bool isAccepted_ = false;
};
