// CollectionUnlockSinglePanel: what is missing of one collection. It closes with the offer's end, or once she has bought it.
#pragma once
#include <optional>

#include "engine/base/date_time.h"
#include "game/ui/panels/ui_panel.h"

class CollectionUnlockPanel;
class QzButton;

class CollectionUnlockSinglePanel : public AnsweredPanel<bool> {
 public:
  Ref<CollectionUnlockPanel> _panel;
  Ref<QzButton> closeButton;
  Ref<SceneObject> _timeRoot;

  static constexpr const char *path = "ui/CollectionUnlockSinglePop",
                              *pathOfRest = "ui/CollectionUnlockSinglePop_PurchasedDU";
  // Ends when it is closed. Without an end it has no clock.
  static Task<> Show(std::string path, std::string collection, std::optional<DateTime> end,
                     std::string openType);
  COMPONENT(UIPanel, _panel, closeButton, _timeRoot)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Buy();
  void Leave();
  bool isSelling_ = false;
};
