// A test with a UI root of three layers and panels written in the test itself.
#pragma once
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/loop/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/core/core_test.h"

// Tests write templates into their own folder, open panels from them through the real manager and
// move time on by hand with Frames.
class UITest : public CoreTest {
 protected:
  // The order matters: the root's template has to be written before Instantiate reads it, and the
  // manager needs the inspector with its layers before a panel can be opened. The screen gets the
  // same size as the root.
  UITest() : manager(GameEntry::GetModule<UIManager>()) {
    EndAllFrames();
    Screen::SetSize({886, 1920});
    AddTemplate("root", R"(<Object name="UIRoot" size="886, 1920">
      <component type="Canvas"/><component type="EventSystem"/>
      <component type="UIInspector" _uiCanvas="UIRoot" _defaultLayers="Default" _layers="Low, PopupLayer, TopLayer"
        _popupLayers="PopupLayer"/>
      <Object name="Default" anchor="fill"/><Object name="Low" anchor="fill"/>
      <Object name="PopupLayer" anchor="fill"/><Object name="TopLayer" anchor="fill"/></Object>)");
    manager.Init(Instantiate<UIInspector>("root", nullptr).Get());
  }
  ~UITest() override { EndAllFrames(); }

  // The path is relative to the templates and has no ending: "ui/Buttons" is written to
  // templates/ui/Buttons.xml.
  void AddTemplate(const std::string& path, const std::string& text) {
    Files::Write(folder + "/templates/" + path + ".xml", text);
  }
  // A panel of the given class in the given layer.
  std::string AddPanel(const std::string& name, const std::string& type, const std::string& attributes = "",
                       const std::string& inside = "") {
    // The name serves as file name, object name and popupName alike. The attributes go into the
    // panel's component, and inside is placed after it as the panel's children. The returned path
    // is what Open expects.
    AddTemplate("ui/" + name, "<Object name=\"" + name + "\" anchor=\"fill\"><component type=\"" + type +
                                  "\" popupName=\"" + name + "\" " + attributes + "/>" + inside +
                                  "</Object>");
    return "ui/" + name;
  }
  template <class T = UIPanel>
  Ref<T> Open(const std::string& name, const Arguments& arguments = {}) {
    return manager.OpenUI<T>(name, arguments).Result();
  }
  static void Frames(int count) {
    // Sixty frames make one second, so a test can turn a duration straight into a number of
    // frames.
    for (int i = 0; i < count; ++i) RunFrame(1.0 / 60);
  }
  static void PressBack() {
    // One frame follows the press, so the caller can check its effect at once.
    Input::Feed({.kind = InputEvent::Back});
    Frames(1);
  }

  // The module belongs to GameEntry; the test just refers to it.
  UIManager& manager;
};
