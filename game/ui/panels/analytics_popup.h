#pragma once

class UIPanel;

struct AnalyticsPopup {
  static void SendPopupClose(const UIPanel& panel);  // how the player left a popup
};
