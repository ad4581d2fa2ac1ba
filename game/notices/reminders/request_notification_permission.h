// RequestNotificationPermissionView: a client asks whether she may write in the evening. Only after a yes the phone asks
// its own question.
#pragma once
#include "game/ui/panels/ui_panel.h"

class QzButton;

struct RequestNotificationPermissionSaveData {
  int requestCount = 0;  // she is asked once
  SAVED_RECORD(requestCount)
};

class RequestNotificationPermissionView : public UIPanel {
 public:
  static constexpr const char* path = "ui/RequestNotificationPermission/RequestNotificationPermissionPopup";

  Ref<QzButton> allowButton, thanksButton;
  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, allowButton, thanksButton)

 private:
  void Answer(const char* result);
};
