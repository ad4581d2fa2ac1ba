// GalleryPanel: every widget at work on one page, for developers ("open ui/Gallery" in a script).
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class Button;
class Dropdown;
class GameTimeText;
class InputField;
class Slider;
class Text;

class GalleryPanel : public UIPanel {
 public:
  Ref<Dropdown> language;
  Ref<InputField> playerName;
  Ref<Slider> slider;
  Ref<Text> sliderText;
  Ref<SceneObject> days, minutes, ready, active, incomplete, complete, fortune;
  Ref<Button> ask, offline, tips, bubble, daily, layers, talk, reward, flights, scrolling, catalogue,
      longList, carousel, trials, presents, figure, rivals;

  void OnShow(const Arguments& args) override;
  void AddUIEventListener() override;

  COMPONENT(UIPanel, language, playerName, slider, sliderText, days, minutes, ready, active, incomplete,
            complete, fortune, ask, offline, tips, bubble, daily, layers, talk, reward, flights, scrolling,
            catalogue, longList, carousel, trials, presents, figure, rivals)

 protected:
  bool OnBackButtonPress() override;

 private:
  Task<> AskQuestion();
  void QueueTips();
  static void ShowBubble(const Button& above);
  void OpenLayers();
  void Talk();
  void ChangeLanguage(int index);
  void SaveName();
};

// A panel that closes with the back key.
class GallerySample : public UIPanel {
 public:
  COMPONENT(UIPanel)

 protected:
  bool OnBackButtonPress() override;
};

// A small panel that names its layer.
class GalleryLayerSample : public GallerySample {
 public:
  Ref<Text> layerName;
  void OnShow(const Arguments& args) override;
  COMPONENT(GallerySample, layerName)
};
